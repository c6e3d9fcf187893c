using Orb.Bingo.Casino.Settings;
using Orb.Bingo.Coins;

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

    /// <summary>An amount in full where there is room for it.</summary>
    public static string Pay(long coins, TextStyle style, float room)
    {
        var full = CoinsExtensions.MoneyToString(coins, 2, optionalCents: true);
        return style.Measure(full) <= room ? full : CoinsExtensions.MoneyToAbbreviatedString(coins, optionalCents: true);
    }

    /// <summary>The name of a game in the player's language; empty for a game that doesn't exist.</summary>
    public static string GetTitle(int gameId, int slotId)
        => CasinoSettings.Find(gameId, slotId) is { } game ? Text(game.Title) : "";
}
