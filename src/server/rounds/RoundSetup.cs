using com.orbalt.bingo.nio.cmd.data;

namespace Orb.Server;

/// <summary>What clients learn about a round before it begins.</summary>
static class RoundSetup
{
    public static Msg Describe(Room room, BingoBetConfig? bet)
    {
        var (rules, data) = (room.Rules, room.Data);
        var (pack, free) = data.FreeCards is [var bought, var given] ? (bought, given) : (-1, -1);
        return rules.NinetyBall
            ? new SNinetyBallRoundConfig
            {
                autoscratch = rules.Auto, cardPrice = (int)room.CardPrice, grayedout = data.GreyOut, freeCardsPackSize = pack,
                freeCardsPerPack = free, collectionsEnabled = true,
                ballSpeed = rules.BallTime, ballSpeeds = [], bingoBetConfig = bet, maxNumOfCardsPlayerCanHave = (short)rules.MaxCards,
                goldenBallDrawnThisRound = [],
                oneLinePrizeEnabled = rules.Has(Prize.Line1), twoLinesPrizeEnabled = rules.Has(Prize.Line2),
                threeLinesPrizeEnabled = rules.Has(Prize.Line3),
            }
            : new SRoundConfig
            {
                superBingoRound = room.Phase != Phase.Waiting && room.Round.Super,
                autoscratch = rules.Auto, cardPrice = (int)room.CardPrice, grayedout = data.GreyOut, freeCardsPackSize = pack,
                freeCardsPerPack = free, collectionsEnabled = true,
                ballSpeed = rules.BallTime, ballSpeeds = [], bingoBetConfig = bet, maxNumOfCardsPlayerCanHave = (short)rules.MaxCards,
                goldenBallDrawnThisRound = [],
                extraCards = rules.ExtraCards, numberOfSets = 1, patterns = [room.Round.Pattern], diagonalEnabled = rules.HasDiagonals,
                diagonalSplittingEnabled = rules.HasDiagonals,
                diagonalLREnabled = rules.Has(Prize.DiagonalDown), diagonalRLEnabled = rules.Has(Prize.DiagonalUp),
                horizontalEnabled = rules.Has(Prize.Row),
                verticalEnabled = rules.Has(Prize.Column), patternEnabled = rules.Has(Prize.Pattern), bingoEnabled = rules.Has(Prize.Bingo),
            };
    }
}
