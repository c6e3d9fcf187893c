using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Client.Logger;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Winners;

/// <summary>What prizes are called.</summary>
public class PrizesLocalizationManager(ILocalizationManager texts)
{
    /// <param name="isChatAnnouncement">The name stands in a sentence about a winner.</param>
    public string GetPrizeName(GameMode gameMode, BingoPrizeType prizeType, bool isChatAnnouncement) => gameMode switch
    {
        GameMode.Classic or GameMode.Millionaire or GameMode.Turbo => GetClassicBingoPrizeName(prizeType),
        GameMode.SinglePrize or GameMode.NinetyBall => GetNonClassicBingoPrizeName(prizeType, isChatAnnouncement),
        _ => "",
    };

    /// <summary>A line for the chat; names, amount and number of cards are still to be put in.</summary>
    public string GetPrizeText(GameMode gameMode, BingoPrizeType prizeType, bool isMultipleWinners, bool isMultipleCards)
    {
        var text = texts.GetTextValue((isMultipleWinners, isMultipleCards) switch
        {
            (false, false) => "LB_WIN_PRIZE_CHAT",
            (true, false) => "LB_WIN_PRIZE_M_CHAT",
            (false, true) => "LB_WIN_PRIZE_N_CHAT",
            _ => "LB_WIN_PRIZE_M_N_CHAT",
        });
        var name = GetPrizeName(gameMode, prizeType, true);
        // Where prizes have no names, the line does without.
        return name == "" ? text.Replace(" <prize>", "").Replace("<prize>", "") : text.Replace("<prize>", name);
    }

    public string GetClassicBingoPrizeName(BingoPrizeType prizeType)
        => Word(prizeType) is { } word ? texts.GetTextValue($"LB_{word}_WINNING") : Unknown(prizeType);

    public string GetNonClassicBingoPrizeName(BingoPrizeType prizeType, bool isChatAnnouncement)
    {
        var key = prizeType switch
        {
            BingoPrizeType.NinetyBall1Line => "LB_NINETY_BALL_1_LINE",
            BingoPrizeType.NinetyBall2Line => "LB_NINETY_BALL_2_LINE",
            BingoPrizeType.NinetyBall3Line => "LB_NINETY_BALL_3_LINE",
            BingoPrizeType.ExtraBingo or BingoPrizeType.ColorBingo => null,
            _ => Word(prizeType) is { } word ? "LB_SINGLE_PRIZE_BINGO_" + word : null,
        };
        return key == null ? Unknown(prizeType) : texts.GetTextValue(isChatAnnouncement ? key + "_WINNING" : key);
    }

    static string Unknown(BingoPrizeType prizeType)
    {
        OrbLog.LogError(OrbLogType.GamePlay, "Win type not supported: " + prizeType);
        return "";
    }

    static string? Word(BingoPrizeType prizeType) => prizeType switch
    {
        BingoPrizeType.Bingo => "BINGO",
        BingoPrizeType.Pattern => "PATTERN",
        BingoPrizeType.Vertical => "VERTICAL",
        BingoPrizeType.Horizontal => "HORIZONTAL",
        BingoPrizeType.DiagonalLR => "DIAGONAL_LR",
        BingoPrizeType.DiagonalRL => "DIAGONAL_RL",
        BingoPrizeType.DiagonalX => "DIAGONAL_X",
        BingoPrizeType.ExtraBingo => "EXTRA_BINGO",
        BingoPrizeType.ColorBingo => "COLOR_BINGO",
        _ => null,
    };
}
