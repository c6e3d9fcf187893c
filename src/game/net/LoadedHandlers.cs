namespace Orb.Common.Core;

/// <summary>The server has loaded the player's session.</summary>
public class SLoadedSync : Message, IMessageSync
{
    /// <summary>The server took up an earlier session.</summary>
    public bool Reconnection;

    /// <summary>It isn't the first time in this scene.</summary>
    public bool IsReloading;
}

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    bool _isReloading;

    public override void Handle(Msg.Bool msg)
    {
        var message = GetMessage();
        (message.Reconnection, message.IsReloading) = (msg.Value, _isReloading);
        Send(message);
        _isReloading = true;
    }
}

/// <summary>The server has taken the player's leave.</summary>
public class SLogoutSync : EmptyMessageSync;

public class SLogoutHandler() : EmptySyncHandler<SLogoutSync>(Protocol.S_LOGOUT);
