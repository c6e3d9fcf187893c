namespace Orb.Bingo.CurrentUser.Status;

public class CPersonalStatusNotify : Message, IMessageNotify
{
    public int PersonalStatus;
}

public class CPersonalStatusNotifyHandler() : PlatformNotifyHandler<CPersonalStatusNotify, Msg.Int>(Protocol.C_PERSONAL_STATUS)
{
    protected override void Fill(Msg.Int to, CPersonalStatusNotify from) => to.Value = from.PersonalStatus;
}

public class SUpdatePlayerStatusSync : Message, IMessageSync
{
    public int UserId, Status, PersonalStatus;
}

public class SUpdatePlayerStatusHandler()
    : PlatformSyncHandler<SUpdatePlayerStatusSync, SUpdatePlayerStatus>(Protocol.S_UPDATE_PLAYER_STATUS)
{
    protected override void Fill(SUpdatePlayerStatusSync to, SUpdatePlayerStatus from)
        => (to.UserId, to.Status, to.PersonalStatus) = (from.uid, from.status, from.personalStatus);
}

public class SLoadedSync : Message, IMessageSync
{
    /// <summary>The server took up an earlier session.</summary>
    public bool Reconnection;

    /// <summary>It isn't the first time in this scene.</summary>
    public bool IsReloading;
}

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    bool isReloading;

    protected override void Fill(SLoadedSync to, Msg.Bool from)
    {
        (to.Reconnection, to.IsReloading) = (from.Value, isReloading);
        isReloading = true;
    }
}
