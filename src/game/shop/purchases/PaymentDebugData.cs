namespace Orb.Bingo.IAP;

/// <summary>Tells the game server's people how a purchase goes on; never with a receipt.</summary>
public class CMobilePaymentDebugDataNotify : Message, IMessageNotify
{
    /// <summary>-1 without one.</summary>
    public string TransactionId = "", Message = "";
    public override void Clear() => TransactionId = Message = "";
}

public class MobilePaymentDebugDataHandler()
    : PlatformNotifyHandler<CMobilePaymentDebugDataNotify, CMobilePaymentDebugData>(Protocol.C_MOBILE_PAYMENT_DEBUG_DATA)
{
    protected override void Fill(CMobilePaymentDebugData to, CMobilePaymentDebugDataNotify from)
        => (to.transactionId, to.message) = (from.TransactionId, from.Message);
}
