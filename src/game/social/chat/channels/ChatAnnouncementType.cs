using System.Globalization;
using System.Numerics;
using Orb.Common.Client;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

/// <summary>A kind of boxed line: which view draws it, its icon, its ground and the colour of its text.</summary>
public class ChatAnnouncementType
{
    public enum AnnouncementTheme
    {
        None = -1, Green = 0, LightBlue = 1, RedLight = 2, BeigeLight = 3, DarkBlue = 4, Yellow = 5, Beige = 6, Purple = 7, Gold = 8
    }

    public const string WELCOME_PATH = "chatannounce_welcome", ADMIN_PATH = "chatannounce_admin", SYSTEM_PATH = "chatannounce_system",
        WIN_PATH = "chatannounce_win_common",
        GAME_PATH = "chatannounce_gameevent", GAME_PLAY_PATH = "chatannounce_gameevent_gameplay", NOTICE_PATH = "chatannounce_chatspam",
        CLAN_PATH = "chatannounce_clan",
        STICKY_PATH = "chatannounce_sticky", STICKY_WITH_BUTTON_PATH = "chatannounce_button_sticky";

    static readonly bool wide = Env.IsWebOrWindows;

    public static readonly ChatAnnouncementType
        WELCOME = new(WELCOME_PATH, wide ? 25 : 48, 27, "welcome", wide ? AnnouncementTheme.LightBlue : AnnouncementTheme.Green,
            wide ? "1F3C64FF" : "FFFFFFFF"),
        ADMIN = new(ADMIN_PATH, AnnouncementTheme.Green, "0D5000FF"),
        SYSTEM = new(SYSTEM_PATH, AnnouncementTheme.Green, "FFFFFFFF"),
        WIN = new(WIN_PATH, AnnouncementTheme.Green, "21570CFF"),
        GAME_EVENT = new(GAME_PATH, wide ? 25 : 48, 27, "welcome", wide ? AnnouncementTheme.Purple : AnnouncementTheme.Yellow, "FFFFFFFF"),
        GAME_PLAY_EVENT = new(GAME_PLAY_PATH, AnnouncementTheme.Green, "FFFFFFFF"),
        NOTICE = new(NOTICE_PATH, wide ? 25 : 48, 25, "medewerker", AnnouncementTheme.DarkBlue, "FFFFFFFF"),
        CLAN_JOIN = new(CLAN_PATH, AnnouncementTheme.Green, "000000FF"),
        CLAN_LEFT = new(CLAN_PATH, AnnouncementTheme.RedLight, "000000FF"),
        CLAN_BADGE_CHANGED = new(CLAN_PATH, AnnouncementTheme.LightBlue, "000000FF"),
        CLAN_DESCRIPTION_CHANGED = new(CLAN_PATH, AnnouncementTheme.LightBlue, "000000FF"),
        CLAN_MISSION_REWARD_READY =
            new(CLAN_PATH, wide ? 25 : 32, 17, "common_dialogs_clans_chest", AnnouncementTheme.DarkBlue, "000000FF"),
        CLAN_MILESTONE_REACHED = new(CLAN_PATH, wide ? 25 : 32, 17, "common_dialogs_clans_chest", AnnouncementTheme.DarkBlue, "000000FF");

    public ChatAnnouncementType(string prefabName, AnnouncementTheme theme, string colour, string buttonText = "") : this(prefabName, 0, 0,
        "", theme, colour, buttonText)
    { }

    public ChatAnnouncementType(string prefabName, float iconWidth, float iconHeight, string icon, AnnouncementTheme theme, string colour,
        string buttonText = "")
    {
        PrefabName = prefabName;
        Icon = icon;
        IconSize = new(iconWidth, iconHeight);
        ThemeIndex = (int)theme;
        ButtonText = buttonText;
        FontColor = uint.TryParse(colour, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgba) && colour.Length == 8
            ? new Color(rgba >> 24, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255)
            : Color.transparent;
    }

    public string PrefabName { get; }
    public string Icon { get; }
    public Vector2 IconSize { get; }
    public Color FontColor { get; }
    public int ThemeIndex { get; }
    public string ButtonText { get; set; }


    public override string ToString() => $"{PrefabName} - {ThemeIndex} {Icon}";
}

/// <summary>Somebody has won a prize.</summary>
public class BingoChatAnnouncementType(string prefabName, string icon) : ChatAnnouncementType(prefabName, wide ? 30 : 48, 27, icon,
    wide ? AnnouncementTheme.Beige : AnnouncementTheme.Gold, wide ? "21570CFF" : "6A3321FF")
{
    const string View = "chatannounce_win_bingo", Picture = "_ingame_icon_chatannouncement_winner_";
    static readonly bool wide = Env.IsWebOrWindows;

    public static readonly BingoChatAnnouncementType
        SUPERBINGO = new(View, "ingame_icon_chatannouncement_winner_bingo"), HORIZONTAL = new(View, Picture + "horiz"),
        VERTICAL = new(View, Picture + "vert"),
        DIAGONAL_LR = new(View, Picture + "diag1"), DIAGONAL_RL = new(View, Picture + "diag2"), DIAGONAL_X = new(View, ""),
        PATTERN = new(View, Picture + "pattern"),
        BINGO = new(View, Picture + "bingo"), EXTRA_BINGO = new(View, Picture + "bingo"),
        COLOR_BINGO = new(View, "_ingame_icon_colorbingo_small"),
        NINETY_BALL_1_LINE = new(View, Picture + "ninety_ball_1_line"), NINETY_BALL_2_LINE = new(View, Picture + "ninety_ball_2_line"),
        NINETY_BALL_3_LINE = new(View, Picture + "ninety_ball_3_line");
}
