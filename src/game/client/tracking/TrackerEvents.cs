namespace Orb.Common.Client.data.tracking;

/// <summary>The kinds of tracked events.</summary>
public sealed class TrackerEvents(int id, string name, string category = TrackerEvents.INGAME, params TrackerEvents[] kinds)
{
    public const string INGAME = "INGAME", TOURNAMENT_MENU = "TOURNAMENT_MENU", TOURNAMENT_INFO = "TOURNAMENT_INFO",
        LOCATION_TOURNAMENT_LAUNCH_DIALOG = "TOURNAMENT_LAUNCH_DIALOG";

    public static readonly TrackerEvents
        FIRST_OUT_OF_COINS = new(101, "FIRST_OUT_OF_COINS"), OUT_OF_COINS = new(102, "OUT_OF_COINS"),
        FIRST_SESSION_WIN = new(204, "FIRST_SESSION_WIN"), CLICK = new(110, "CLICK"),
        BUY_COINS = new(103, "BUY_COINS"), COMMUNITY = new(121, "COMMUNITY"), FU_CHAT = new(130, "FU_CHAT"), REPORT = new(122, "REPORT"),
        WIN_PRIZE = new(205, "WIN_PRIZE"),
        WELCOME_SCREEN = new(111, "WELCOME_SCREEN"), BUY_AUTO = new(200, "BUY_AUTO"), BUY_MANUAL = new(201, "BUY_MANUAL"),
        BUY_AUTO_SUPER = new(202, "BUY_AUTO_SUPER"),
        BUY_MANUAL_SUPER = new(203, "BUY_MANUAL_SUPER"), CHAT = new(131, "CHAT"), FRIEND_REQUEST = new(132, "FRIEND_REQUEST"),
        USER_IGNORE = new(133, "USER_IGNORE"),
        SEND_EMOTICON = new(134, "SEND_EMOTICON"), TOASTER = new(135, "TOASTER"), WAITING_SCREEN = new(136, "WAITING_SCREEN"),
        PLAYER = new(301, "PLAYER", INGAME, new TrackerEvents(1, "GIFT"),
            new TrackerEvents(2, "WIN", INGAME, new TrackerEvents(1, "BONUS_PICKER"))),
        SLOT = new(302, "SLOT"), PROGRESSION = new(304, "PROGRESSION"), OrbCHAT = new(137, "OrbCHAT"),
        ROUND_STARTED = new(401, "ROUND_STARTED"), ROUND_ENDED = new(402, "ROUND_ENDED"),
        START_SEARCH = new(405, "START_SEARCH"), TOURNAMENT_MENU_CLAIM = new(406, "CLAIM"), TOURNAMENT_MENU_ENTER = new(407, "ENTER"),
        TOURNAMENT_MENU_CONTINUE = new(408, "CONTINUE"),
        TOURNAMENT_MENU_LEAVE = new(409, "LEAVE"), TOURNAMENT_MENU_RESULTS = new(410, "RESULTS"), TOURNAMENT_INFO_CLOSE = new(411, "CLOSE"),
        TOURNAMENT_INFO_ENTER = new(412, "ENTER"),
        TOURNAMENT_INFO_SWITCH_SCREEN = new(413, "SWITCH_SCREEN"),
        TOURNAMENTS_LAUNCH_DIALOG_ENTER = new(0, "ENTER", LOCATION_TOURNAMENT_LAUNCH_DIALOG),
        TOURNAMENTS_LAUNCH_DIALOG_CLOSE = new(0, "CLOSE", LOCATION_TOURNAMENT_LAUNCH_DIALOG);

    /// <summary>The kinds that have a number. Of those that share a name, the last goes by it.</summary>
    public static readonly IReadOnlyDictionary<int, TrackerEvents> eventById =
        typeof(TrackerEvents).GetFields().Select(f => f.GetValue(null)).OfType<TrackerEvents>().Where(e => e.Id != 0)
            .ToDictionary(e => e.Id);
    public static readonly IReadOnlyDictionary<string, TrackerEvents> eventByName =
        eventById.Values.GroupBy(e => e.Name).ToDictionary(g => g.Key, g => g.Last());

    public int Id => id;
    public string Name => name;
    public string Category => category;
    public IReadOnlyList<TrackerEvents> Kinds => kinds;
}

/// <summary>Whom an event about friendship names.</summary>
public sealed record TrackerFriendRequest(string Name, string PlayerString)
{
    public static readonly TrackerFriendRequest
        SEND_FRIEND_REQUEST = new("SEND_FRIEND_REQUEST", "ID_RECEIVER"), ACCEPT_FRIEND_REQUEST = new("ACCEPT_FRIEND_REQUEST", "ID_SENDER"),
        DECLINE_FRIEND_REQUEST = new("DECLINE_FRIEND_REQUEST", "ID_SENDER"), REMOVE_FRIEND = new("REMOVE_FRIEND", "ID_RECEIVER"),
        ADD_IGNORE = new("ADD_IGNORE", "ID_RECEIVER"),
        REMOVE_IGNORE = new("REMOVE_IGNORE", "ID_RECEIVER");
}
