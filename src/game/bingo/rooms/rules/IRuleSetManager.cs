using Orb.Bingo.Winners;

namespace Orb.Bingo.Winners
{
    /// <summary>What can be won in a round.</summary>
    public enum BingoPrizeType
    {
        None = -1, Bingo = 0, Pattern = 1, Vertical = 2, Horizontal = 3, DiagonalLR = 4, DiagonalRL = 5, DiagonalX = 6,
        ExtraBingo = 7, ColorBingo = 8, NinetyBall1Line = 9, NinetyBall2Line = 10, NinetyBall3Line = 11
    }
}

namespace Orb.Bingo.Room.RuleSet
{
    /// <summary>The kind of bingo that a room plays. The numbers are those of the rule sets' groups.</summary>
    public enum GameMode { Unknown = -1, Classic = 0, Millionaire = 1, Turbo = 2, SinglePrize = 3, Party = 4, NinetyBall = 5 }

    /// <summary>The rules by which the rooms play, by the number that each room names.</summary>
    public interface IRuleSetManager : IDisposable
    {
        SRuleSets.RuleSet? GetRuleSet(int ruleSetId);

        /// <summary>Classic as long as nothing else is known.</summary>
        GameMode GetGameMode(int ruleSetId);

        /// <summary>These rules count as classic for a while: the explained first game has no room of its own.</summary>
        int PlayedAsClassic { set; }
        SRuleSets.Group? GetRuleSetGroup(int ruleSetId);

        /// <summary>The one prize of a room that has only one.</summary>
        BingoPrizeType GetSinglePrizeBingoPrizeType(int ruleSetId);
        bool IsPatternEnabled(int ruleSetId);
        List<int> GetRuleSetIdsByGameMode(GameMode gameMode);
    }
}
