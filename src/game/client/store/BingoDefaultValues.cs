using Orb.Common.Client.data;
using Orb.Common.Util;

namespace Orb.Bingo.Client.data;

/// <summary>What bingo's own settings are while nobody has set them.</summary>
public static class BingoDefaultValues
{
    public const int MIN_TIME_TILL_NEXT_ROUND = 5, MIN_TIME_TILL_EXTRA_ROUND = 5;

    const string Numbers = "RESULT_SCREEN_SHOW_SETTINGS 1  RESULT_SCREEN_SHOW_TIME 10  NEXT_ROUND_COOLDOWN 10  EVENT_BG_IMAGE 0";

    const string Enabled = """
        ENABLE_BINGOCARD_DEPOSIT_BUTTON ADMINS_CAN_BUY_CARDS ENABLE_SPLIT_RESULTSCREEN ENABLE_PRIZE_RESULTSCREEN ENABLE_ROUND_FOR_RESULTSCREEN
        ENABLE_HIGHLIGHT_SOUND_BUTTON_USED_BEFORE ENABLE_HIGHLIGHT_BALL_HISTORY_USED_BEFORE ENABLE_WORLDMAP_TUTORIAL ENABLE_ROLLING_BALLS ENABLE_COLLECTIONS_TIMER
        ENABLE_IOS_NATIVE_DIALOG ENABLE_GLOBALMISSION_COLLECTIONS ENABLE_ANNOUNCEMENT_SOUNDS ENABLE_BUY_CARD_DIALOG ENABLE_BUYING_CARDS_AT_ANY_TIME
        BINGO_AUTOSCRATCH_UNLIMITED_ACTIVE_ROOMS ENABLE_FIREWORKS ENABLE_WINLINE_SOUNDS
        """;

    const string Disabled = """
        IGNORE_EXTRA_CARDS_MANUAL ENABLE_KEEP_VOUCHER_DIALOG_OPEN ENABLE_SEPARATE_DOUBLE_BINGO_ROOMLIST ENABLE_ROLLING_EVENT_BALL ENABLE_EVENT_GAMEOVERLAY
        ENABLE_EVENT_LOBBYOVERLAY ENABLE_SHORT_ANNOUNCER ENABLE_DOUBLE_BINGO_BUTTON_WELCOME_SCREEN
        """;

    static readonly (string, object?)[] values =
    [
        ("GLOBAL_ROOMS", "7047,7312"),
        ("LB_FORCE_OPEN_ROOM_TITLE", "A new room!"), ("LB_FORCE_OPEN_ROOM_DESC", "Try your luck in this room."), ("LB_FORCE_OPEN_ROOM_BTN_PLAY", "Play"),
        ("LB_GAME_STARTS_IN", "Game starts in"), ("LB_SKIP_TUTORIAL", "Skip"), ("LB_READY_TUTORIAL", "Ready"),
        ("LB_CARDS_COLLECTED_NOTICE", "You currently have <cards> cards, keep on playing to increase your chances!"),
        ("LB_SOUND_SETTINGS_MENU_MUSIC", "Music"), ("LB_SOUND_SETTINGS_MENU_MASTER", "All sounds"), ("LB_SOUND_SETTINGS_MENU_ANNOUNCEMENT", "Announcer"), ("LB_SOUND_CONTROL_MUSIC", "Music"),
        ("LB_MEGA_BINGO_INFO_SCREEN_TITLE", "Super Bingo"), ("LB_MEGA_BINGO_INFO_SCREEN_TEXT", "The pot of all rounds goes to whoever has bingo first."),
        ("LB_MEGA_BINGO_INFO_SCREEN_TITLE_TOURNAMENT", "Super Bingo Tournament"), ("LB_MEGA_BINGO_INFO_SCREEN_TEXT_TOURNAMENT", "Several rooms play for one pot."),
        ("LB_MEGA_BINGO_INFO_SCREEN_COUNTDOWN", "Starts in"), ("LB_HIDE_SUPERBINGO_NOTIFICATIONS", "Hide super bingo notices"), ("LB_SHOW_DEFAULT_DAUBER", "Show the standard dauber"),
        ("LB_YOU_HAVE_CLAIMED_DAUBER", "You have a new dauber!"), ("LB_YOU_HAVE_CLAIMED_DAUBER_TUTORIAL", "You have your first dauber!"),
        ("LB_COMPLETED_COLLECTION", "Collection complete"), ("LB_COLLECTION_REWARD", "Reward"),
        ("LB_WAITING_FOR_NEXT_ROUND_TITLE", "One moment"), ("LB_WAITING_FOR_NEXT_ROUND_MESSAGE", "The next round starts soon."),
        ("LB_ROOMLIST_MORE", "More"), ("LB_ROOM_LIST_COLLAPSE", "Less"), ("LB_ROOMLIST", "Rooms"), ("LB_UPCOMING_SUPER_BINGOS", "Upcoming super bingos"),
        ("LB_CARD_EXTRA_CHANCE", "Extra chance"), ("LB_PARTICIPATE_IN_SB_ROUND", "Join the super bingo"), ("LB_PARTICIPATE_IN_ROUND", "Join the round"),
        ("LB_WAIT_NEXT_ROUND", "Wait for the next round"), ("LB_FIND_ITEMS", "Find items"), ("LB_SELECT_GAME_OPTIONS", "Choose your game"),
        ("LB_ROOMLIST_MANU_HEADER", "Daub yourself"), ("LB_ROOMLIST_AUTO_HEADER", "Automatic"), ("LB_AUTOSCRATCH_ROOMS", "Automatic rooms"), ("LB_MANUALSCRATCH_ROOMS", "Manual rooms"),
        ("LB_USER_STATS_BINGO_STATISTICS", "Bingo"), ("LB_USER_STATS_AUTOSCRATCH_STATISTICS", "Automatic bingo"), ("LB_USER_STATS_BINGO_SOCIAL_STATISTICS", "Together"),
        ("LB_USER_STATS_BINGO_LUCKY_NUMBERS_STATISTICS", "Lucky numbers"),
        ("LB_STAT_BINGO_NUMBER_OF_BINGO", "Num of Bingo's"), ("LB_STAT_BINGO_NUMBER_OF_HLINE", "Rows"), ("LB_STAT_BINGO_NUMBER_OF_VLINE", "Columns"), ("LB_STAT_BINGO_NUMBER_OF_DLINE", "Diagonals"),
        ("LB_STAT_BINGO_NUMBER_OF_PATTERN", "Patterns"), ("LB_STAT_BINGO_NUMBER_OF_EXTRA_BINGO", "Extra bingos"), ("LB_STAT_BINGO_NUMBER_OF_SHARED_BINGO", "Shared bingos"),
        ("LB_STAT_BINGO_NUMBER_OF_QUICKBINGO", "Quick bingos"), ("LB_STAT_BINGO_NUMBER_OF_SUPER_BINGO", "Super bingos"),
        ("LB_STAT_BINGO_WON_BINGO_WITH_1_CARD", "Bingo with 1 card"), ("LB_STAT_BINGO_WON_BINGO_WITH_3_CARD", "Bingo with 3 cards"), ("LB_STAT_BINGO_WON_BINGO_WITH_6_CARD", "Bingo with 6 cards"),
        ("LB_STAT_BINGO_WON_BINGO_WITH_10_CARD", "Bingo with 10 cards"), ("LB_STAT_BINGO_WON_BINGO_WITH_15_CARD", "Bingo with 15 cards"), ("LB_STAT_BINGO_MAX_PLAYERS_IN_GAME", "Most players in a round"),
        ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW", "5 balls in a row"), ("LB_STAT_BINGO_TEN_BALLS_IN_A_ROW", "10 balls in a row"),
        ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_RED", "5 red balls in a row"), ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_BLUE", "5 blue balls in a row"),
        ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_GREEN", "5 green balls in a row"), ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_PURPLE", "5 purple balls in a row"),
        ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_YELLOW", "5 yellow balls in a row"), ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_ODD", "5 odd balls in a row"), ("LB_STAT_BINGO_FIVE_BALLS_IN_A_ROW_EVEN", "5 even balls in a row"),
        ("LB_BUY_CARD_FAILED_TITLE", "Info."),
        ("LB_BUY_CARD_FAILED_CONTENT", "You've bought a card at the moment someone else had Bingo.|The money will be transferred back to your bank."),
        ("LB_NEXT_ROUND_WILL_BE_SB_ROUND", "The next round is a super bingo!"), ("LB_ITS_SB_ROUND", "This round is a super bingo!"), ("LB_SB_ROUND_GET_READY", "Get ready for the super bingo!"),
        ("LB_SHOPPING_RAUND_WILL_START_IN", "De koopronde begin over:"),
        ("LB_MIN_PLAYERS_WARNING", "<html>Dit spel heeft minimaal 4 spelers nodig<br><p align=center>(wachten op de andere spelers)</p></html>"),
    ];

    // These come after what the program was told at its start, which stays text where it names one of them.
    const string LateNumbers = """
        BALLS_DRAWN_TO_BLOCK_JOINING 150  BINGOCARDS_INVENTORY_ITEMS_COUNT 4  ENABLE_INFO_LOTTO_PANE_LEVEL 5  START_ROUND_COUNTER 5  AUTO_SCRATCH_MIN_LEVEL 0
        FREE_CARDS_INFO_CARDS_INVENTORY_LEVEL 10  FREE_CARDS_INFO_COLLECTIONS_LEVEL 10
        """;

    const string LateEnabled = """
        ENABLE_SUPERBINGO_EXPLANATION ENABLE_SUPERBINGO_INFO ENABLE_HELP_INFO_ROOMLIST ENABLE_HELP_INFO_LOTTO_PANE ENABLE_FREE_CARDS_INFO_CARDS_INVENTORY
        ENABLE_FREE_CARDS_INFO_COLLECTIONS ENABLE_SHARE_THAT_I_COMPLETED_COLLECTION
        """;

    const string LateDisabled = "USER_CFG_PLAYED_FIRST_ROUND USER_CFG_WON_FIRST_PRIZE";

    static readonly (string, object?)[] lateValues =
    [
        ("BINGOCARDS_INVENTORY_ITEM_COLORS", "2,5,7"),
        ("LB_TOO_LATE_TO_JOIN_THIS_ROUND", "It's too late to start playing this round!"), ("LB_TOO_LATE_TITLE", "We are sorry!"),
        ("LB_WAITING_PLAYERS_DESCRIPTION", "Card buying will start automatically\nwhen there are enough players."), ("LB_WAITING_FOR_PLAYERS", "Waiting for players"),
        ("LB_WAITING_FOR_NEXT_ROUND_DESCRIPTION", "You can buy cards for the next round."), ("LB_VOUCHER_PLAY", "Play"),
        ("LB_BINGOCARDS_PLAY", "Play"), ("LB_BINGOCARDS_TITLE", "Your Bingocards"), ("LB_BINGOCARDS_BUY", "Buy Bingocards"), ("LB_PLEASE_WAIT", "Please\nwait"),
        ("LB_INFO_TITLE_TOOLTIP_SUPERBINGO_ROOMLIST", "Super bingo"), ("LB_INFO_TEXT_TOOLTIP_SUPERBINGO_ROOMLIST", "Every round adds to the super bingo's pot."),
        ("LB_INFO_TITLE_TOOLTIP_RIGHT", "Super bingo pot"), ("LB_INFO_TEXT_TOOLTIP_RIGHT", "The super bingo starts when the pot has reached %sbLimit%."),
        ("LB_EXCLUSIVE_DAUBER", "Exclusive dauber"), ("LB_COLLECTION_EVENTS", "Events"), ("LB_COLLECTION_DESTINATIONS", "Destinations"), ("LB_COLLECTION_GLOBALMISSION", "Global event"),
        ("LB_GRATS_FINISHED_COLLECTION_TEXT", "You have completed a collection!"), ("LB_REWARD_LEVEL_UP_CARD", "Level-up card"), ("LB_REWARD_HOURLY_CARD", "Hourly card"),
        ("LB_REWARD_UNLOCK_ROOM_CARD", "New-room card"), ("LB_LEVEL_UP_DIALOG_BUTTON_CONTINUE", "Continue"), ("LB_LEVELUP_CONGRATULATIONS_TEXT", "Congratulations!"),
        ("LB_LEVEL_UP_DIALOG_TEXT_YOUR_REWARDS", "Your rewards"),
    ];

    /// <summary>Registers all defaults, and what the program was told at its start.</summary>
    public static void setDefaultValues(Defaults store)
    {
        DefaultValues.setDefaultValues(store);
        DefaultValues.Register(store, Numbers, Enabled, Disabled, values);
        DefaultValues.loadAppletParams(store);
        DefaultValues.Register(store, LateNumbers, LateEnabled, LateDisabled, lateValues);
    }
}

public static class BingoDefaultValuesMobile
{
    public static void setDefaultValues(Defaults store) => store.putDefault("ENABLE_OPEN_CARDSHOP_BUTTONS", true);
}
