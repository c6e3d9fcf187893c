namespace Orb.Bingo.AutoBuy;

public class CAutoBuyNotify : Message, IMessageNotify
{
    public bool AutoBuyEnabled;
    public override void Clear() => AutoBuyEnabled = false;
}

public class CAutoBuyNotifyHandler() : PlatformNotifyHandler<CAutoBuyNotify, Msg.Bool>(BingoProtocol.C_AUTOBUY)
{
    protected override void Fill(Msg.Bool to, CAutoBuyNotify from) => to.Value = from.AutoBuyEnabled;
}

/// <summary>The server has bought cards for the player. They come one by one, like all others.</summary>
public class SAutoBoughtSync : Message, IMessageSync
{
    public int Count;
}

public class SAutoBoughtSyncHandler() : PlatformSyncHandler<SAutoBoughtSync, Msg.Int>(BingoProtocol.S_AUTOBOUGHT)
{
    protected override void Fill(SAutoBoughtSync to, Msg.Int from) => to.Count = from.Value;
}

/// <summary>The server buys no more cards by itself.</summary>
public class SResetAutoBuySync : EmptyMessageSync;

public class SResetAutoBuySyncHandler() : EmptySyncHandler<SResetAutoBuySync>(BingoProtocol.S_RESET_AUTOBUY);
