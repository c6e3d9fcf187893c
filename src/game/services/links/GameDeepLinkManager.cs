using System.Globalization;
using Orb.Bingo.Collections;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.News;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.DeepLinks;
using Orb.Game;
using LogType = Orb.Framework.DeepLinks.LogType;

namespace Orb.Bingo.DeepLinks;

/// <summary>A campaign has brought the player back.</summary>
public class ReEngagedSignal : Signal
{
    public string Url { get; set; } = "";
    public override void Clear() => Url = "";
}

/// <summary>Leads the player where a link promises: into a room, to the news or the collections, to a gift at his next sign-in.</summary>
public class DeepLinkManager
{
    readonly ISignalSender _signalSender;
    [Inject] readonly Lazy<IBingoRoomsFilterManager> _roomsFilterManager = null!;
    [Inject] readonly Lazy<ICollectionsManager> _collectionsManager = null!;
    [Inject] readonly Lazy<INewsManager> _newsManager = null!;

    public DeepLinkManager(IDeepLinkManager links, ISignalSender signalSender)
    {
        _signalSender = signalSender;
        links.SetOnDeepLinkAction(OnDeepLink);
    }

    /// <summary>Another company has let the player in: its code, and the address that belongs to it.</summary>
    public event Action<string, string>? OnAuthLinkReceived;

    public void OnDeepLink(IReadOnlyDictionary<string, string>? parameters)
    {
        if (parameters == null)
        {
            OrbLog.Log(LogType.DeepLinks, LogLevel.Info, "Received parameters are null");
            return;
        }
        string code = "", address = "";
        foreach (var (name, value) in parameters)
        {
            bool Is(string word) => name.Contains(word, StringComparison.Ordinal);
            OrbLog.Log(LogType.DeepLinks, LogLevel.Info, "Received key: {0}, value: {1}", name, DeepLinkParameters.Shown(name, value));
            if (Is("campaignId"))
            {
                var signal = _signalSender.GetSignal<ReEngagedSignal>();
                signal.Url = value;
                _signalSender.Send(signal);
            }
            if (Is("action")) Perform(value);
            if (Is("giftId"))
            {
                Env.Put("INGAMECOM_GIFT_PARAM", "&giftId=" + Uri.EscapeDataString(value));
                break;
            }
            if (Is("authorizationCode")) code = value;
            else if (Is("redirectUri")) address = value;
        }
        if (code != "" && address != "") OnAuthLinkReceived?.Invoke(code, address);
    }

    void Perform(string value)
    {
        var at = value.IndexOf('(');
        var (action, words) = at < 0 ? (value, "") : (value[..at], value[(at + 1)..].Split(')')[0]);
        OrbLog.Log(LogType.DeepLinks, LogLevel.Info, "action: {0}, params: {1}", action, words);
        var client = Env.GetClient();
        switch (action)
        {
            case "collections":
                client.RunAfterPostActions(() => _collectionsManager.Value.ShowCollectionInventory(-1, null, -1)); break;
            case "news": client.RunAfterPostActions(() => _newsManager.Value.ShowNewsDialog(0)); break;
            case "joinRoomValue" when words.Split(',') is [var price, var mode, ..]
                && long.TryParse(price, CultureInfo.InvariantCulture, out var wanted):
                var daubing = mode.Contains("auto", StringComparison.OrdinalIgnoreCase) ? DaubingMode.AutoScratch : DaubingMode.Manual;
                client.RunAfterPostActions(()
                    => client.RunInLobby(() => _roomsFilterManager.Value.JoinRecommendedRoom(daubing, needToSwitchRoom: true, [wanted])));
                break;
            default: OrbLog.LogWarning(LogType.DeepLinks, "Can't process action {0}", value); break;
        }
    }
}

/// <summary>Hands out the link with which the program was started, once there is a client that can follow it.</summary>
public class StartLinkAdapter(IDeepLinkManager _links) : ITickable
{
    public void Tick()
    {
        var app = GameApp.Current;
        if (app == null || app.LinkOpened || app.Options.Link is not { } link || Env.GetClient() == null) return;
        app.LinkOpened = true;
        _links.OnDeepLink(DeepLinkParameters.Read(link));
    }
}

public class DeepLinksInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<Framework.DeepLinks.DeepLinkManager>();
        Container.Bind<DeepLinkManager>();
        Container.Bind<StartLinkAdapter>();
    }
}
