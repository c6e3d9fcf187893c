using Orb.Bingo.Casino.Settings;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Casino;

/// <summary>What the side games say.</summary>
public static class CasinoUtils
{
    public const string LEVEL_TAG = "<level>", FEATURE_TAG = "<feature>", WIN_TAG = "<win>";

    public static string GetColoredText(string text) => $"<font=\"01-VAGRounded\" material=\"01-VAGRounded_gold5\">{text}</font>";

    public static string GetFeatureUnlockedAt(string text, string levelWord, int level, string feature)
    {
        text = text.Replace(LEVEL_TAG, GetColoredText($"{level}"));
        return (levelWord == "" ? text : text.Replace(levelWord, GetColoredText(levelWord))).Replace(FEATURE_TAG, GetColoredText(feature));
    }

    public static string GetFeatureUnlockedInfo(string text, string feature) => text.Replace(FEATURE_TAG, GetColoredText(feature));
    public static string GetMoneyWon(string text, string money) => text.Replace(WIN_TAG, money);

    /// <summary>The name of a game in the player's language; empty for a game that doesn't exist.</summary>
    public static string GetTitle(int gameId, int slotId)
    {
        var key = (gameId, slotId) switch
        {
            (1, _) => "LB_KENO_CLUB_MINI_TITLE",
            (2, _) => "LB_VIDEO_POKER_MINI_TITLE",
            (3, _) => "LB_MONEY_WHEEL_MINI_TITLE",
            (4, _) => "LB_HI_LOW_MINI_TITLE",
            (5, _) => "LB_BLACKJACK_MINI_TITLE",
            (CasinoSettings.Slots, 13) => "LB_ZUVO_DUDE_MINI_TITLE",
            (CasinoSettings.Slots, 3) => "LB_DUZI_VI_ZOVUVER_MINI_TITLE",
            (CasinoSettings.Slots, _) => "LB_SLOTS_MINI_TITLE",
            _ => null,
        };
        return key == null ? "" : LocalizationManager.Instance.GetTextValue(key);
    }
}
