using Orb.Common.Client;
using Orb.Framework.WindowSystem;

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

public class SJoinSuccessfulSyncHandler() : PlatformSyncHandler<SJoinSuccessfulSync, SJoinSuccessful>(BingoProtocol.S_JOIN_SUCCESSFUL)
{
    [Inject] readonly IWindowManager _windowManager = null!;

    public override void Handle(SJoinSuccessful msg)
    {
        base.Handle(msg);
        if (Env.GetClient().StateId == Protocol.STATE_FREE) _windowManager.CloseWindows(WindowLayer.System);
    }

    protected override void Fill(SJoinSuccessfulSync to, SJoinSuccessful from)
    {
        to.State = from.state;
        to.BuyRoundCountdown = from.buyRoundCountdown;
        to.ShoppingTime = from.shoppingTime;
        to.ShoppingStarted = from.shoppingStarted;
        (to.BalanceSB, to.SuperBingoRound, to.BingoColor) = (from.balanceSB, from.superBingoRound, from.bingoColor);
    }
}
