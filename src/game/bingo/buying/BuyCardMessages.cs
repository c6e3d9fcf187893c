namespace Orb.Bingo.BuyCards;

/// <summary>The player buys the card of one place.</summary>
public class CBuyCardNotify : Message, IMessageNotify
{
    public int Id;
}

public class CBuyCardNotifyHandler() : PlatformNotifyHandler<CBuyCardNotify, Msg.Int>(BingoProtocol.C_BUY_CARD)
{
    protected override void Fill(Msg.Int to, CBuyCardNotify from) => to.Value = from.Id;
}

/// <summary>The player buys some cards, those against vouchers included and free ones not.</summary>
public class CBuyCardsNotify : Message, IMessageNotify
{
    public int Count;
}

public class CBuyCardsNotifyHandler() : PlatformNotifyHandler<CBuyCardsNotify, Msg.Int>(BingoProtocol.C_BUY_CARDS)
{
    protected override void Fill(Msg.Int to, CBuyCardsNotify from) => to.Value = from.Count;
}
