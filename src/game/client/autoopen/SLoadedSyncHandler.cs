using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.AutoOpen;

public class SLoadedSync : Message, IMessageSync
{
    /// <summary>The server took up an earlier session.</summary>
    public bool Reconnection;

    /// <summary>It isn't the first time since the player signed in.</summary>
    public bool IsReloading;
}

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    /// <summary>Cleared whenever somebody has to sign in.</summary>
    public static bool IsReloading { get; set; }

    public override void Handle(Msg.Bool msg)
    {
        var message = GetMessage();
        (message.Reconnection, message.IsReloading) = (msg.Value, IsReloading);
        Send(message);
        IsReloading = true;
    }
}

/// <summary>It is the calendar's turn.</summary>
public class AllowToShowRetentionCalendarSignal : Signal;
