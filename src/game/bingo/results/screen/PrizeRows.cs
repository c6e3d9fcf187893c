using Orb.Bingo.Winners;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>Which prizes a round has, the greatest first, and to which the entries of its result belong.</summary>
public static class PrizeRows
{
    public static IReadOnlyList<BingoPrizeType> Of(SRuleSets.RuleSet? rules) => rules switch
    {
        SRuleSets.ClassicBingoRuleSet r =>
        [
            .. Where(r.bingoEnabled, BingoPrizeType.Bingo), .. Where(r.patternEnabled, BingoPrizeType.Pattern),
            .. Where(r is { diagonalEnabled: true, diagonalSplittingEnabled: true, diagonalLREnabled: true }, BingoPrizeType.DiagonalLR),
            .. Where(r is { diagonalEnabled: true, diagonalSplittingEnabled: true, diagonalRLEnabled: true }, BingoPrizeType.DiagonalRL),
            .. Where(r.verticalEnabled, BingoPrizeType.Vertical), .. Where(r.horizontalEnabled, BingoPrizeType.Horizontal),
        ],
        SRuleSets.NinetyBallRuleSet r =>
        [
            .. Where(r.threeLinesPrizeEnabled, BingoPrizeType.NinetyBall3Line),
            .. Where(r.twoLinesPrizeEnabled, BingoPrizeType.NinetyBall2Line),
            .. Where(r.oneLinePrizeEnabled, BingoPrizeType.NinetyBall1Line),
        ],
        null =>
        [
            BingoPrizeType.Bingo, BingoPrizeType.Pattern, BingoPrizeType.DiagonalLR, BingoPrizeType.DiagonalRL, BingoPrizeType.Vertical,
            BingoPrizeType.Horizontal
        ],
        _ => [],
    };

    static BingoPrizeType[] Where(bool enabled, BingoPrizeType type) => enabled ? [type] : [];

    /// <summary>By the server's number of the prize. Who wins the round after the bingo stands beside those who won that.</summary>
    public static BingoPrizeType Of(short place) => new PrizeTypeManager().ConvertServerPrizeType(place) switch
    {
        BingoPrizeType.ExtraBingo => BingoPrizeType.Bingo,
        BingoPrizeType.ColorBingo or BingoPrizeType.DiagonalX => BingoPrizeType.None,
        var type => type,
    };
}
