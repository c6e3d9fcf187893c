namespace Orb.Bingo.Game;

/// <summary>The player has a seat in the room.</summary>
public class SJoinSuccessfulSync : Message, IMessageSync
{
    /// <summary>The phase of the room's round, as the server numbers it.</summary>
    public int State;
    public int BuyRoundCountdown, ShoppingTime;
    public bool ShoppingStarted, SuperBingoRound;
    public long BalanceSB;
    public sbyte[]? BingoColor;
}

/// <summary>What the round has brought the player.</summary>
public class SPersonalRoundResultSync : Message, IMessageSync;
