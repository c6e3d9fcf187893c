using Orb.Framework.Core.Signals;
using Orb.Framework.SharedSignals.AnalyticsSignals;

namespace Orb.Framework.DeepLinks;

public enum LogType { DeepLinks = 0 }

public interface IDeepLinkManager
{
    /// <summary>Where links lead is the game's own affair.</summary>
    void SetOnDeepLinkAction(Action<IReadOnlyDictionary<string, string>?> action);

    void OnDeepLink(IReadOnlyDictionary<string, string>? parameters);
}

/// <summary>Hands out what links say.</summary>
public class DeepLinkManager(ISignalSender _signalSender) : IDeepLinkManager
{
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
}
