using Orb.Framework.Core.Signals;
using Orb.Framework.NativeSharePlugin;
using Orb.Framework.SharedSignals.AnalyticsSignals;

namespace Orb.Framework.DeepLinks;

public enum LogType { DeepLinks = 0 }

public interface IDeepLinkManager
{
    /// <summary>Where links lead is the game's own affair.</summary>
    void SetOnDeepLinkAction(Action<IReadOnlyDictionary<string, string>?> action);

    void OnDeepLink(IReadOnlyDictionary<string, string>? parameters);

    void RegisterCreator(IDeepLinkCreator creator);

    /// <summary>By the creators' classes. Links that take their time are added later.</summary>
    IReadOnlyDictionary<string, string>? CreateDeepLinks(IReadOnlyDictionary<string, string> parameters);

    /// <param name="creator">Its class with the namespace.</param>
    /// <param name="share">Hands the link to the player, too.</param>
    void CreateDeepLink(string creator, IReadOnlyDictionary<string, string> parameters, bool share, Action<string>? success);
}

/// <summary>Hands out what links say, and has links made. The game itself makes none.</summary>
public class DeepLinkManager(ISignalSender _signalSender, Lazy<IShareMediator> _share) : IDeepLinkManager
{
    readonly Dictionary<string, IDeepLinkCreator> _creators = [];
    Action<IReadOnlyDictionary<string, string>?>? _onDeepLinkAction;

    public void SetOnDeepLinkAction(Action<IReadOnlyDictionary<string, string>?> action) => _onDeepLinkAction = action;

    public void OnDeepLink(IReadOnlyDictionary<string, string>? parameters)
    {
        foreach (var (name, value) in parameters ?? new Dictionary<string, string>())
        {
            if (!name.Contains("campaignId", StringComparison.Ordinal)) continue;
            var signal = _signalSender.GetSignal<ReEngagedSignal>();
            signal.Url = value;
            _signalSender.Send(signal);
        }
        OrbLog.Log(LogType.DeepLinks, LogLevel.Info, "Received deep link with parameters {0}",
            string.Join(';', parameters?.Select(p => $"{p.Key}={DeepLinkParameters.Shown(p.Key, p.Value)}") ?? []));
        _onDeepLinkAction?.Invoke(parameters);
    }

    public void RegisterCreator(IDeepLinkCreator creator) => _creators[creator.GetType().FullName!] = creator;

    public IReadOnlyDictionary<string, string>? CreateDeepLinks(IReadOnlyDictionary<string, string> parameters)
    {
        if (_creators.Count == 0)
        {
            OrbLog.LogError(LogType.DeepLinks, "DynamicLinkManager: Unable to create dynamic link - no link creators were registered!");
            return null;
        }
        var links = new Dictionary<string, string>();
        foreach (var (name, creator) in _creators) creator.CreateDeepLink(parameters, link => links[name] = link);
        return links;
    }

    public void CreateDeepLink(string creator, IReadOnlyDictionary<string, string> parameters, bool share, Action<string>? success)
    {
        if (_creators.TryGetValue(creator, out var found))
            found.CreateDeepLink(parameters, link =>
            {
                if (share) _share.Value.Share(new ShareData { Text = link });
                success?.Invoke(link);
            });
        else
            OrbLog.LogError(LogType.DeepLinks, "DynamicLinkManager: Unable to create dynamic link - no creator was registered with name{0}",
                creator);
    }
}
