using System.Collections;
using Orb.Bingo.Friends;
using Orb.Bingo.Http;
using Orb.Bingo.InGameCom;
using Orb.Common.Build;
using Orb.Common.Client.gui;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Client.nio.ingamecom;
using Orb.Framework.Core.Url;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Small services for features and for messages of the server.
public sealed partial class Client
{
    RectTransformPanel? _resourceLoader;

    /// <summary>
    /// By the ban's number: who silenced the player, and until when (<see cref="SSilenced2.timeRemaining"/> is the end in Unix
    /// milliseconds).
    /// </summary>
    public readonly Dictionary<int, SSilenced2> silence = [];
    public readonly Dictionary<int, bool> silenceUnread = [];

    // ---- silences in the chat

    public void SetSilenced(SSilenced2 m) => RunWhenStarted(() =>
    {
        var left = m.timeRemaining;
        m.timeRemaining += Now;
        (silence[m.banId], silenceUnread[m.banId]) = (m, true);
        if (m.stealthMode || m.lang != 0 && (m.lang & Chats.GetLangID(Env.GetString("SESSION_ROOM_LANGUAGE"))) == 0) return;
        if (m.stillSilenced) Tell("LB_STILL_SILENCED", $"{left / 60000}:{left / 1000 % 60:00}", m.reason);
        else if (Env.GetBoolean("ENABLE_INGAME_SILENCED_NOTIFY")) Tell("LB_SILENCED", (left / 60000).ToString(), m.reason);
        CallPage($"game_error_silenced_user({m.banId});");
    });

    static void Tell(string key, string time, string? reason)
        => Notice.Open(key + "_TITLE", UIUtils.insert(Text(key), time, reason), 220, Notice.Ok());

    public void StopSilenced(int banId)
    {
        if (!silence.Remove(banId, out var record)) throw new KeyNotFoundException($"There is no silence {banId}.");
        silenceUnread.Remove(banId);
        if (!record.stealthMode) ChatHistory.AddInfoMessage(Chats.LobbyChannel, Text("LB_STOP_SILENCE"));
    }

    public bool IsSilenceUnRead(int banId) => silenceUnread.GetValueOrDefault(banId);

    // ---- players

    public void updatePlayerAvatar(int uid, int avatarVersion) => Env.StartCoroutine(updatePlayerAvatarCoroutine(uid, avatarVersion));

    /// <summary>The picture's server needs a moment.</summary>
    static IEnumerator updatePlayerAvatarCoroutine(int uid, int avatarVersion)
    {
        yield return Wait.Seconds(1);
        if (Players.GetById(uid) is not { } player) yield break;
        player.AvatarVersion = avatarVersion;
        if (Service<IFriendsManager>().GetFriend(uid) is { } friend) friend.AvatarVersion = avatarVersion;
    }

    // ---- screens

    public bool ShowScreen(ScreenType type)
    {
        _covering?.Stop();
        return rootPane.ShowPanel(type.ToString());
    }
    public void AddScreen(Node screen, ScreenType type, Node? parent) => rootPane.AddPanel(screen, type.ToString(), parent);

    /// <summary>The last third of the loading window's progress, in percent.</summary>
    public void SetSliderValue(int value) => Loading.SetProgressValue((int)(value * .3 + 70));

    public void RemoveGameContentPane()
    {
        Header.Hide();
        OpenLoadingWindow();
    }

    /// <summary>Routines of the loading run on it.</summary>
    public RectTransformPanel ResourceLoader
    {
        get
        {
            if (!_resourceLoader.Exists())
                _resourceLoader = new Node(nameof(ResourceLoader), Env.GetMainCanvasRectTransform()).Add<RectTransformPanel>();
            _resourceLoader.Node.Active = true;
            return _resourceLoader;
        }
    }

    internal void StopLoadingPanel()
    {
        if (!_resourceLoader.Exists()) return;
        _resourceLoader.StopRoutines();
        _resourceLoader.Node.Active = false;
    }

    /// <summary>The scene's name, under which the game's own content is found.</summary>
    public string GameNamePrefix => "bingo";

    /// <summary>Whether a gift of the older kind waits. Nobody sends them any more.</summary>
    public bool HasGenericGift => false;

    // ---- the web

    /// <summary>The server's answer lies on the web. It waits while its address is not known yet.</summary>
    void DoIngameComCall(SIngameComCallSync m)
    {
        if (!string.IsNullOrEmpty(Service<InGameComConfig>().InGameComUrl)) Service<Ingamecom>().run(m);
        else if (StateId == Protocol.STATE_LOADING) _savedIngameComCallMsg = m.Clone();
    }

    /// <summary>Opens a letter to the support.</summary>
    public void SendFeedback()
    {
        var body = $"[{Text("LB_GAME_NAME")}] - [{BuildConfig.ReleaseInfo}] - [{Environment.OSVersion.Platform}] - [{UserName.Name}]";
        var address = Service<HttpConfig>().GetFeedbackAddress(Language);
        Service<IUrlHelper>().OpenUrl($"mailto:{address}?subject=EmailSubject&body={Uri.EscapeDataString(body)}");
    }

    // ---- end

    internal void OnDestroy()
    {
        Net.Shell = null;
        Net.Disconnect(Framework.Core.Network.DisconnectReason.Regular);
        ConnectionMonitor.Stop();
        Pane.OnDestroy();
    }
}
