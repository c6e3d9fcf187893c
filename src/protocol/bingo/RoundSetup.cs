namespace com.orbalt.bingo.nio.cmd;

public class SJoinSuccessful() : Msg(BingoProtocol.S_JOIN_SUCCESSFUL, 2)
{
    public int state, buyRoundCountdown, shoppingTime, numberOfSets;
    public bool shoppingStarted, superBingoRound;
    public long balanceSB;
    public sbyte[]? bingoColor;

    public override void Fields(Codec c)
    {
        c.F(ref state); c.F(ref buyRoundCountdown); c.F(ref shoppingTime); c.F(ref shoppingStarted); c.F(ref balanceSB);
        c.F(ref superBingoRound); c.F(ref bingoColor);
        if (!c.Since(2)) return;
        c.F(ref numberOfSets);
    }
}

public class SRoundConfig() : Msg(BingoProtocol.S_ROUND_CONFIG, 13)
{
    public bool superBingoRound, autoscratch, colorBingoEnabled, diagonalEnabled, diagonalSplittingEnabled, extraCards, grayedout,
        collectionsEnabled, multiBingoEnabled, multiBingoSingleBallMode, doubleBingoEnabled, goldenBallEnabled, horizontalEnabled,
        verticalEnabled, patternEnabled, bingoEnabled, diagonalLREnabled, diagonalRLEnabled;
    public int cardPrice, howManyTimesSameCardCanBeDealed, freeCardsPackSize, freeCardsPerPack, numberOfSets, ballSpeed;
    public string?[]? patterns;
    public List<BallSpeed>? ballSpeeds;
    public short maxNumOfCardsPlayerCanHave;
    public BingoBetConfig? bingoBetConfig;
    public bool[]? goldenBallDrawnThisRound;

    protected internal override string LogOrder => "superBingoRound autoscratch colorBingoEnabled diagonalEnabled diagonalSplittingEnabled "
        + "diagonalLREnabled diagonalRLEnabled horizontalEnabled verticalEnabled patternEnabled bingoEnabled";

    public override void Fields(Codec c)
    {
        c.F(ref superBingoRound); c.F(ref autoscratch); c.F(ref colorBingoEnabled); c.F(ref diagonalEnabled);
        c.F(ref diagonalSplittingEnabled); c.F(ref cardPrice); c.F(ref extraCards); c.F(ref howManyTimesSameCardCanBeDealed);
        c.F(ref grayedout); c.F(ref freeCardsPackSize); c.F(ref freeCardsPerPack); c.F(ref collectionsEnabled);
        c.F(ref multiBingoEnabled); c.F(ref multiBingoSingleBallMode); c.F(ref numberOfSets); c.F(ref patterns, full: true); c.F(ref ballSpeed);
        if (!c.Since(7)) return;
        c.List(ref ballSpeeds);
        if (!c.Since(8)) return;
        c.F(ref doubleBingoEnabled);
        if (!c.Since(9)) return;
        c.F(ref maxNumOfCardsPlayerCanHave);
        if (!c.Since(10)) return;
        c.Opt(ref bingoBetConfig);
        if (!c.Since(11)) return;
        c.F(ref goldenBallEnabled); c.F(ref goldenBallDrawnThisRound);
        if (!c.Since(12)) return;
        c.F(ref horizontalEnabled); c.F(ref verticalEnabled); c.F(ref patternEnabled); c.F(ref bingoEnabled);
        if (!c.Since(13)) return;
        c.F(ref diagonalLREnabled); c.F(ref diagonalRLEnabled);
    }

    public class BallSpeed : IRecord
    {
        public sbyte ball;
        public int speed;

        public void Fields(Codec c)
        {
            c.F(ref ball); c.F(ref speed);
        }
    }
}

public class SNinetyBallRoundConfig() : Msg(BingoProtocol.S_NINETY_BALL_ROUND_CONFIG, 13)
{
    public bool autoscratch, oneLinePrizeEnabled, twoLinesPrizeEnabled, threeLinesPrizeEnabled, extraCards, grayedout,
        collectionsEnabled, goldenBallEnabled;
    public int cardPrice, howManyTimesSameCardCanBeDealed, freeCardsPackSize, freeCardsPerPack, ballSpeed;
    public short maxNumOfCardsPlayerCanHave;
    public bool[]? goldenBallDrawnThisRound;
    public List<SRoundConfig.BallSpeed>? ballSpeeds;
    public BingoBetConfig? bingoBetConfig;

    public override void Fields(Codec c)
    {
        c.F(ref autoscratch); c.F(ref oneLinePrizeEnabled); c.F(ref twoLinesPrizeEnabled); c.F(ref threeLinesPrizeEnabled);
        c.F(ref cardPrice); c.F(ref extraCards); c.F(ref howManyTimesSameCardCanBeDealed); c.F(ref grayedout);
        c.F(ref freeCardsPackSize); c.F(ref freeCardsPerPack); c.F(ref collectionsEnabled); c.F(ref ballSpeed);
        c.F(ref maxNumOfCardsPlayerCanHave); c.F(ref goldenBallEnabled); c.F(ref goldenBallDrawnThisRound);
        if (!c.Since(7)) return;
        c.List(ref ballSpeeds);
        if (!c.Since(10)) return;
        c.Opt(ref bingoBetConfig);
    }
}

public class SRuleSets() : Msg(BingoProtocol.S_RULE_SETS)
{
    public List<Group>? groups;
    public List<ClassicBingoRuleSet>? classicBingoRuleSets;
    public List<NinetyBallRuleSet>? ninetyBallRuleSets;

    public override void Fields(Codec c)
    {
        c.List(ref groups, full: true); c.List(ref classicBingoRuleSets, full: true); c.List(ref ninetyBallRuleSets, full: true);
    }

    public class Group : IRecord
    {
        public int groupId, name, description, sortWeight;
        public string? assetName;

        public void Fields(Codec c)
        {
            c.F(ref groupId); c.F(ref name); c.F(ref description); c.F(ref assetName); c.F(ref sortWeight);
        }
    }

    public class RuleSet : IRecord
    {
        public short ruleSetId, maxNumOfCardsPlayerCanHave;
        public int gameModeId, name, description, groupId, minPlayersInGame, cardPrice, ballSpeed, howManyTimesSameCardCanBeDealed,
            freeCardsPackSize, freeCardsPerPack;
        public string? assetName;
        public bool autoscratch, collectionsEnabled, megabingoEnabled, megabingoNormalGameMode, megabingoTournamentMode, extraCards;
        public List<BallSpeed>? ballSpeeds;

        public virtual void Fields(Codec c)
        {
            c.F(ref ruleSetId); c.F(ref gameModeId); c.F(ref name); c.F(ref description); c.F(ref assetName); c.F(ref groupId);
            c.F(ref minPlayersInGame); c.F(ref autoscratch); c.F(ref cardPrice); c.F(ref collectionsEnabled); c.F(ref ballSpeed);
            c.List(ref ballSpeeds); c.F(ref megabingoEnabled); c.F(ref megabingoNormalGameMode); c.F(ref megabingoTournamentMode);
            c.F(ref maxNumOfCardsPlayerCanHave); c.F(ref howManyTimesSameCardCanBeDealed); c.F(ref extraCards);
            c.F(ref freeCardsPackSize); c.F(ref freeCardsPerPack);
        }
    }

    public class ClassicBingoRuleSet : RuleSet
    {
        public bool diagonalEnabled, diagonalLREnabled, diagonalRLEnabled, diagonalSplittingEnabled, horizontalEnabled, verticalEnabled,
            patternEnabled, bingoEnabled, multiBingoEnabled, multiBingoSingleBallMode, doubleBingoEnabled;
        public int numberOfSets;

        public override void Fields(Codec c)
        {
            base.Fields(c);
            c.F(ref diagonalEnabled); c.F(ref diagonalLREnabled); c.F(ref diagonalRLEnabled);
            c.F(ref diagonalSplittingEnabled); c.F(ref horizontalEnabled); c.F(ref verticalEnabled); c.F(ref patternEnabled);
            c.F(ref bingoEnabled); c.F(ref multiBingoEnabled); c.F(ref multiBingoSingleBallMode); c.F(ref doubleBingoEnabled);
            c.F(ref numberOfSets);
        }
    }

    public class NinetyBallRuleSet : RuleSet
    {
        public bool oneLinePrizeEnabled, twoLinesPrizeEnabled, threeLinesPrizeEnabled;

        public override void Fields(Codec c)
        {
            base.Fields(c);
            c.F(ref oneLinePrizeEnabled); c.F(ref twoLinesPrizeEnabled); c.F(ref threeLinesPrizeEnabled);
        }
    }

    public class BallSpeed : SRoundConfig.BallSpeed;
}

public class SWaitingForRooms() : Msg(BingoProtocol.S_WAITING_FOR_ROOMS)
{
    public int time;
    public int[]? rooms;
    public bool[]? status;

    public override void Fields(Codec c)
    {
        c.F(ref time); c.F(ref rooms); c.F(ref status);
    }
}

public class SExtraBingoRound() : Msg(BingoProtocol.S_EXTRA_BINGO_ROUND)
{
    public int delay;
    public long balance;

    public override void Fields(Codec c)
    {
        c.F(ref delay); c.F(ref balance);
    }
}

public class SDisco() : Msg(BingoProtocol.S_DISCO)
{
    public int ball;
    public bool newBall;

    public override void Fields(Codec c)
    {
        c.F(ref ball); c.F(ref newBall);
    }
}

/// <summary>Cells to highlight on the player's card at this position: 25 characters, "1" for such a cell.</summary>
public class SHighlightPattern() : Msg(BingoProtocol.S_HIGHLIGHT_PATTERN)
{
    public int id;
    public string? pattern;

    public override void Fields(Codec c)
    {
        c.F(ref id); c.F(ref pattern);
    }
}

public class SBingoColor() : Msg(BingoProtocol.S_BINGO_COLOR)
{
    public sbyte cardSet, color;

    public override void Fields(Codec c)
    {
        c.F(ref cardSet); c.F(ref color);
    }
}

/// <summary>The pots of the round by prize code.</summary>
public class SPotBalance() : Msg(BingoProtocol.S_POT_BALANCE, 1)
{
    public Dictionary<int, long[]?>? balances;
    public long balanceColorBingo;

    public override void Fields(Codec c)
    {
        c.Map(ref balances, Item.Int32, Item.Int64s, full: true); c.F(ref balanceColorBingo);
    }
}
