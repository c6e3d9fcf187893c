using Orb.Bingo.Winners;

namespace Orb.Bingo.Game;

// What the server tells about the round of the joined room. All features share these messages.

public class SBallSync : Message, IMessageSync
{
    public sbyte Ball, Total, CardSet;
}

/// <summary>The balls that were drawn before the player came.</summary>
public class SBallsSync : Message, IMessageSync
{
    public sbyte[][]? Balls;
}

public class SGsidSync : Message, IMessageSync
{
    public long RoundId;
}

/// <summary>A card is nearly won: these of its cells are the ones.</summary>
public class SHighlightPatternSync : Message, IMessageSync
{
    public int Id;
    public string? Pattern;
}

public class SLastBallSync : Message, IMessageSync
{
    public int Seconds;
}

/// <summary>One of the player's own cards has won.</summary>
public class SLotteryCardSync : Message, IMessageSync
{
    public sbyte Id;
    public BingoPrizeType Type;
}

/// <summary>Marks the rules of a round. <see cref="IRoundSetup"/> subscribes to it, for subscribers of an interface come first.</summary>
public interface IRoundConfig : IMessageSync;

/// <summary>The rules of the coming round.</summary>
public abstract class RoundConfigSync : Message, IRoundConfig
{
    public bool AutoScratch, ColorBingoEnabled, DiagonalEnabled, DiagonalSplittingEnabled, ExtraCards, GoldenBallEnabled, GrayOutEnabled,
        SuperBingoRound;
    public int CardPrice, HowManyTimesSameCardCanBeDealed, FreeCardsPackSize, FreeCardsPerPack;
    public short MaxNumOfCardsPlayerCanHave;
    public string[]? Patterns;

    /// <summary>Which bets the first ball takes; null for none.</summary>
    public BingoBetConfig? BingoBetConfig;
}

public class SRoundConfigSync : RoundConfigSync;

public class SNinetyBallRoundConfigSync : RoundConfigSync;

/// <summary>The player has a card of 75 balls.</summary>
public class SSetCardSync : Message, IMessageSync
{
    public int Id, Rest, Item, Exp;
    public int[][]? Data;

    /// <summary>What is already daubed.</summary>
    public bool[][]? Pattern;
    public long ItemPattern;
}

/// <summary>The player has a card of 90 balls.</summary>
public class SNinetyBallSetCardSync : Message, IMessageSync
{
    public int CardId, Rest, Item, Exp;
    public sbyte[]? Data;

    /// <summary>What is already daubed, a bit for each cell.</summary>
    public int Scratched;
    public long ItemPattern;
}

/// <summary>A cell is daubed, or a card needs another number of balls.</summary>
public class SUpdateCardSync : Message, IMessageSync
{
    /// <summary>Row and column; -1 when no cell is meant.</summary>
    public int X, Y;
    public int Id, Rest, PiecesCollected;
    public bool PieceCollected;
}

/// <summary>What the round has brought the player.</summary>
public class SPersonalRoundResultSync : Message, IMessageSync
{
    public int GainExp, Bonuses, Place;
    public Dictionary<int, int>? StatChanges;
    public int[]? Drop;
    public bool VoucherEarned;
    public long VoucherValue;
}

/// <summary>What can be won.</summary>
public class SPotBalanceSync : Message, IMessageSync
{
    public Dictionary<BingoPrizeType, long[]> Balances = [];
    public long BalanceColorBingo;

    public override void Clear() => Balances = [];
}

public class SShoppingSync : Message, IMessageSync
{
    public int Seconds;
}

public class SShoppingWillStartInSync : Message, IMessageSync
{
    public int Seconds;
}

public class SStartShoppingSync : Message, IMessageSync
{
    public int Seconds;
}

public class SStopShoppingSync : EmptyMessageSync;

public class SWaitForPlayersSync : EmptyMessageSync;

/// <summary>The first ball comes.</summary>
public class SYouMakeMoveSync : EmptyMessageSync;
