using System.Globalization;
using Orb.Bingo.Client.Logger;
using Orb.Common.Util;
using Orb.Common.Util.support;

namespace Orb.Common.Client.data;

/// <summary>
/// What settings are while nobody has set them. Texts here only stand in for those that the server and the language files bring.
/// </summary>
public static class DefaultValues
{
    public const int APPLET_WIDTH = 1014, APPLET_HEIGHT = 664, GAME_SCREEN_WIDTH = 710, GAME_HEADER_HEIGHT = 40;

    /// <summary>Sorting orders of canvases.</summary>
    public const int LAYER_GAME_OBJECT = 900, LAYER_TOP_BAR_PHONE = 1000, LAYER_PUPUP_PANEL_WEB = 1100, LAYER_LANDING_SCREEN_PHONE = 2000,
        LAYER_OVERLAY_PANEL_WEB = 2000,
        LAYER_CARD_CELL_COLLECTION_ITEM = 2900, LAYER_MENU_PANEL_WEB = 3000, LAYER_KEYBOARD_PHONE = 4000,
        LAYER_FLYING_POING_GLOBAL_EVENT = 4500,
        LAYER_TUTORIAL_OBJECT = 4998, LAYER_TUTORIAL_BASE = 4999, LAYER_VIDEO = 11000, LAYER_FULLSCREEN_FRAME = 20000;
    public const string LAYER_NAME_FLYING_POING_GLOBAL_EVENT = "Tooltip";

    const string Host = "https://example.com/orb-bingo";

    const string Numbers = """
        MAX_SWITCH_ROOM_RECONNECT_TRIES 2  FRIEND_LIST_MIN_BUDDIES_TO_SHOW_RECENT_OPPONENTS 6  CLAN_DISBAND_MAX_MEMBERS 5
        WALLET_INGAME_MAX_GAMES 100  WALLET_INGAME_MAX_DAYS 7
        ADD_ENERGY_DIALOG_ITEM_0_AMOUNT 20  ADD_ENERGY_DIALOG_ITEM_0_PRICE 5  ADD_ENERGY_DIALOG_ITEM_1_AMOUNT 50  ADD_ENERGY_DIALOG_ITEM_1_PRICE 10
        ADD_ENERGY_DIALOG_ITEM_2_AMOUNT 200  ADD_ENERGY_DIALOG_ITEM_2_PRICE 30
        FACEBOOK_SEND_GIFT_PERIOD 24  FACEBOOK_SEND_GIFT_DIALOG_COOLDOWN 12  FACEBOOK_SEND_GIFT_AMOUNT 5  FACEBOOK_SEND_GIFT_IN_RETURN_AMOUNT 2
        USERNAME_MAX_LENGTH 25  PASSWORD_MAX_LENGTH 20  EMAIL_MAX_LENGTH 255  SETTINGS_MIN_PASSWORD 6
        BADGES_CATEGORY_ID 1  TUTORIAL_BUY_FIRST_CARD_ARROW_CARD_NUMBER 2  SHARE_PURCHASE_RECAST_TIME_SEC 10
        CREATE_GAME_HINT_NUM_OF_CREATED_GAMES 0  CREATE_GAME_HINT_NUM_OF_GAMES_PLAYER_SHOULD_CREATE 3
        RESULT_DIALOG_XP_GAIN_TIME_MSEC 1000  RESULT_DIALOG_XP_GAIN_INITIAL_DELAY_MSEC 500  RESULT_DIALOG_XP_BONUS_INITIAL_DELAY_MSEC 2900
        RESULT_DIALOG_XP_BONUS_PLACE_DELAY_MSEC 300  RESULT_DIALOG_XP_GAUGE_FILL_TIME_MSEC 1000  MAX_SHOWING_WINNERS_RESULT_SCREEN 50
        ACHIEVEMENT_NOTIFY_AUTOHIDE_DELAY 5  CMD_ADMIN_WANTED_RECAST_TIME 3  REAL_TIME_GAME_MAX_NUMBER 10
        GESTURE_TIMEFRAME_COUNT_LIMIT 3  GESTURE_TIMEFRAME_TIME_LIMIT_MSEC 10000  GESTURE_TIME_TO_SHOW_INGAME_MSEC 2000
        WOF_VIP_BONUS 50  WOF_SVIP_BONUS 100
        """;

    const string Enabled = """
        ENABLE_REPORT_USER_PUBLIC_CHAT ENABLE_REPORT_USER_PRIVATE_CHAT ENABLE_INGAME_ROOMLIST_IN_HEADER SHOW_HOME_SCREEN_BY_DEFAULT ENABLE_FACEBOOK_INVITATION
        SHOW_BECOME_VIP_DIALOG ENABLE_TUTORIAL_BUY_FIRST_CARD_ARROW ENABLE_USER_TOOLTIP_ON_GAME_TILE USER_CFG_ENABLE_CREATE_GAME_HINT CHAT_LINKS_ON
        REMOVE_CENTS_FROM_PLAYERLIST ENABLE_GLOBAL_MISSION ENABLE_GESTURES
        """;

    const string Disabled = """
        ENABLE_ROOM_THEME SESSION_THEME_SELECTION_MODE STORE_YOUR_TURN_MESSAGE SESSION_DONT_SHOW_WHO_TURNS ENABLE_GAME_RESULTS ENABLE_INGAME_WALLET
        ENABLE_ROOM_LIST ENABLE_HINTS ENABLE_TUTORIAL_BUTTON ENABLE_TUTORIAL WOF_ALTERNATE_LOGO
        """;

    static readonly (string, object?)[] values =
    [
        ("CHAT_NAME_FOREGROUND", Color.red), ("CHAT_SENTENCE_FOREGROUND", Color.blue), ("CHAT_MY_NAME_FOREGROUND", Color.red),
        ("CHAT_MY_SENTENCE_FOREGROUND", Color.black),
        ("SMILE_BUNDLES_BASE", "regular_smilies,animated_smilies"), ("SMILE_BUNDLES_EVENT", "regular_smilies_event,animated_smilies_event"),
        ("FACEBOOK_APP_ID", "000000000000"),
        ("PLAYER_NAME_REGEX", "^(([a-zA-Z]{1})([a-zA-Z0-9_]{2,14}))$"), ("PASSWORD_REGEX", "^(?!openid-).{3,60}$"),
        ("SETTINGS_PROFILE_LANGUAGE_LIST", "en,ru"), ("SETTINGS_PROFILE_COUNTRY_LIST", "nl,ru"), ("ADMIN_CHANNEL_LANG_LIST", "en,de"),
        ("VIP_CHANNEL_LANG_LIST", "en,de"),
        ("LANGUAGELOBBY_IRC_CHANNEL_PREFIX", "#orb.lang."), ("LANGUAGELOBBY_LANG_LIST", "en,nl,da,fr,lb"),
        ("LANGUAGELOBBY_DEFAULT_LANG", "nl"),
        ("URL_CHECK_PLAYER_NAME", Host + "/scripts/checkNickname.php?nickname=<name>&lang=<lang>"),
        ("GENERAL_CONDITIONS_JSFUNCTION", "algemenevoorwaarden"), ("JS_NOT_ENOUGH_MONEY", "game_error_not_enough_money()"),
        ("VIP_FOTOS_PATH", Host + "//orbalt/avatars/<size>/<name>.gif"), ("SQUARE_PHOTO_URL", Host + "//orbalt/avatars/<size>/<name>.png"),
        ("CHAT_TIMESTAMP_PATTERN", "dd.MM.yyyy mm ss SSS HH"), ("RES_SMILES", Smiles()), ("BAN_DURATION", "1 Minute,Two 2 minuts,60 Hour"),
        ("OMNIPRESENT", "zived"), ("CHAT_CHECK_IS_ENABLED", "true"), ("CHAT_CHECK_DELAY", "32"), ("ASSET_BUNDLES_URL", Host + "/bundles/"),
        // Secrets come from whoever runs the game, or from the server.
        ("ADMIN_CHAT_PASSWORD", Environment.GetEnvironmentVariable("ORB_ADMIN_CHAT_PASSWORD")),
        ("ADMIN_CHAT_PASSWORD_FALLBACK", Environment.GetEnvironmentVariable("ORB_ADMIN_CHAT_PASSWORD_FALLBACK")),
        ("GAME_SERVER", ""), ("PASSWORD", ""), ("GAME_PLATFORM", "pc"), ("HOULRY_GIFT_VIP_BONUS", "50"),
        ("HOULRY_GIFT_SUPERVIP_BONUS", "100"),
    ];

    static string Smiles()
        => string.Join(',', ["§0p", ":)§1p", .. Codes(2, 67, 'p'), .. Codes(68, 79, 'g'), .. Codes(81, 84, 'g'), "§97g"]);
    static IEnumerable<string> Codes(int first, int last, char kind)
        => Enumerable.Range(first, last - first + 1).Select(i => $"§{i}{kind}");

    public static void setDefaultValues(Defaults store)
    {
        Register(store, Numbers, Enabled, Disabled, values);
        store.putDefault("SESSION_PING_LAST_TIME", DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
    }

    internal static void Register(Defaults store, string numbers, string enabled, string disabled,
        IEnumerable<(string Key, object? Value)> values)
    {
        foreach (var pair in Words(numbers).Chunk(2)) store.putDefault(pair[0], int.Parse(pair[1], CultureInfo.InvariantCulture));
        foreach (var key in Words(enabled)) store.putDefault(key, true);
        foreach (var key in Words(disabled)) store.putDefault(key, false);
        foreach (var (key, value) in values) store.putDefault(key, value);
    }

    static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>What the program was told at its start counts as values. One that can't be read is passed over.</summary>
    public static void loadAppletParams(Defaults store)
    {
        foreach (var (key, value) in Configuration.AppletParameters)
            try { store.put(key, value); }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                OrbLog.LogError(OrbLogType.ConfigParam, "Start parameter {0} can't be \"{1}\".", key, Secrets.Hide(key, value));
            }
    }
}
