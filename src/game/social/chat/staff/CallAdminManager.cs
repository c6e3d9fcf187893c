using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Util.support;
using Orb.Framework.Configs.Configs;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.CallAdmin;

public class CallAdminConfig : Config
{
    /// <summary>Minutes until a player can call again; 0 for none.</summary>
    [Config(Name = "CMD_ADMIN_WANTED_RECAST_TIME")] public int RecastTime { get; set; } = 3;
    [Config(Name = "CHAT_IRC_ADMIN_REQUESTS_CHANNEL")] public string AdminRequestsChannelName { get; set; } = "#orb.adminrequests";

    /// <summary>Some languages have a channel of their own for this.</summary>
    [Config(Name = "ENABLE_EXPANDABLE_ADMIN_CHAT")] public bool EnableExpandableAdminChat { get; set; } = true;
}

public interface ICallAdminManager
{
    /// <summary>Asks somebody of the staff into the player's room.</summary>
    void CallAdmin();

    /// <summary>Tells the staff of another player. False when nothing has gone out; the player knows why.</summary>
    bool Report(string playerName);
}

public class CallAdminManager(CallAdminConfig _config, IChatManager _chatManager) : ICallAdminManager
{
    static readonly Color Called = new(0u, 64, 255);

    readonly long recast = _config.RecastTime * 60_000L;
    long last;

    public void CallAdmin()
    {
        Tracker.CallAdminButton();
        Tracker.ButtonPressed(TrackingButton.HELP_REQUEST_HELP);
        Tracker.ButtonPressed(TrackingButton.BUTTON_CONTACT);
        if (!MayCall()) return;
        AdminWanted(null);
        Show("LB_ADMIN_WANTED_OVERLAY_TEXT");
        ChatHistory.AddInfoMessage(Text("LB_POPUP_ADMIN_WANTED_USER_TEXT"), Called);
    }

    public bool Report(string playerName)
    {
        if (!MayCall()) return false;
        AdminWanted(playerName);
        return true;
    }

    /// <summary>Whoever is silenced without knowing it isn't told now either.</summary>
    bool MayCall()
    {
        var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        if (recast != 0 && now - last <= recast)
        {
            Show("LB_POPUP_ADMIN_WANTED_RECAST_TEXT", new KeyValuePair("num", (recast / 60_000).ToString()));
            return false;
        }
        if (!_chatManager.IsSilenced(null))
        {
            if (_chatManager.Irc is { IsConnected: true })
            {
                last = now;
                return true;
            }
            Show("LB_CHAT_NOT_CONNECTED");
            return false;
        }
        last = now;
        if (_chatManager.IsSilenceStealth(null)) ChatHistory.AddInfoMessage(Text("LB_POPUP_ADMIN_WANTED_USER_TEXT"));
        else Show("LB_SILENCED_PLAYER_ADMIN_WANTED");
        return false;
    }

    static void Show(string key, params KeyValuePair[] values) => Windows.Open<WindowConfirmationController>(
        new WindowConfirmationParameters { Content = Text(key, values), Width = 310, Buttons = [new() { Label = Text("LB_OK") }] });

    void AdminWanted(string? about)
    {
        var room = Rooms.GetCurrentRoom()?.Name is { Length: > 0 } name ? name : Text("LB_CURRENT_ROOM_NAME");
        var text = Text("LB_POPUP_ADMIN_WANTED_ADMIN_TEXT", new("name", UserName.Name ?? ""), new("room", room),
            new("game", Text("LB_GAME_NAME")));
        if (about != null) text += " " + Text("LB_ADMIN_WANTED_ABOUT", new KeyValuePair("name", about));
        var own = _config.EnableExpandableAdminChat && Language != "en"
            && Env.GetString("ADMIN_CHANNEL_LANG_LIST", "en,de")!.ToLowerInvariant().Split(',').Contains(Language);
        _chatManager.Irc!.DoMsg(_config.AdminRequestsChannelName + (own ? "." + Language : ""), ChatQuery.AdminWanted.Of(text));
    }
}

public class CallAdminInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CallAdminManager>().Lazy();
}
