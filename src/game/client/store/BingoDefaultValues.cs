using Orb.Common.Client.data;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;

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

    /// <summary>Texts that are also read as settings. They come in the player's language; a few have a text even without one.</summary>
    static readonly string[] labels =
    [
        .. typeof(BingoKeySet).GetFields().Select(f => (string)f.GetRawConstantValue()!)
            .Where(key => key.StartsWith("LB_", StringComparison.Ordinal))
    ];

    static readonly (string, object?)[] values =
    [
        ("GLOBAL_ROOMS", "7047,7312"),
        ("LB_CARDS_COLLECTED_NOTICE", "You currently have <cards> cards, keep on playing to increase your chances!"),
        ("LB_STAT_BINGO_NUMBER_OF_BINGO", "Num of Bingo's"),
        ("LB_BUY_CARD_FAILED_TITLE", "Info."),
        ("LB_BUY_CARD_FAILED_CONTENT",
            "You've bought a card at the moment someone else had Bingo.|The money will be transferred back to your bank."),
        ("LB_SHOPPING_RAUND_WILL_START_IN", "De koopronde begin over:"),
        ("LB_MIN_PLAYERS_WARNING",
            "<html>Dit spel heeft minimaal 4 spelers nodig<br><p align=center>(wachten op de andere spelers)</p></html>"),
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
        ("LB_WAITING_PLAYERS_DESCRIPTION", "Card buying will start automatically\nwhen there are enough players."),
        ("LB_BINGOCARDS_PLAY", "Play"), ("LB_BINGOCARDS_TITLE", "Your Bingocards"), ("LB_BINGOCARDS_BUY", "Buy Bingocards"),
        ("LB_PLEASE_WAIT", "Please\nwait"),
    ];

    /// <summary>Registers all defaults, and what the program was told at its start.</summary>
    public static void setDefaultValues(Defaults store)
    {
        DefaultValues.setDefaultValues(store);
        DefaultValues.Register(store, Numbers, Enabled, Disabled, values);
        DefaultValues.loadAppletParams(store);
        DefaultValues.Register(store, LateNumbers, LateEnabled, LateDisabled, lateValues);
        foreach (var label in labels)
            if (LocalizationManager.Instance.HasKey(label))
                store.putDefault(label, Text(label));
    }
}

public static class BingoDefaultValuesMobile
{
    public static void setDefaultValues(Defaults store) => store.putDefault("ENABLE_OPEN_CARDSHOP_BUTTONS", true);
}
