namespace Orb.Common.GlobalEvent;

/// <summary>Points for whoever taps their bubble.</summary>
public class SMissionSurprisePointsSync : Message, IMessageSync
{
    public long SurpriseId, Amount;
}

public class SMissionSurprisePointsHandler()
    : PlatformSyncHandler<SMissionSurprisePointsSync, SMissionSurprisePoints>(Protocol.S_MISSION_SURPRISE_POINTS)
{
    protected override void Fill(SMissionSurprisePointsSync to, SMissionSurprisePoints from) =>
        (to.SurpriseId, to.Amount) = (from.surpriseId, from.amount);
}

public class CMissionClaimSurprisePointsNotify : Message, IMessageNotify
{
    public long SurpriseId;
}

public class CMissionClaimSurprisePointsNotifyHandler()
    : PlatformNotifyHandler<CMissionClaimSurprisePointsNotify, CMissionClaimSurprisePoints>(Protocol
        .C_MISSION_CLAIM_SURPRISE_POINTS)
{
    protected override void Fill(CMissionClaimSurprisePoints to, CMissionClaimSurprisePointsNotify from)
        => to.surpriseId = from.SurpriseId;
}
