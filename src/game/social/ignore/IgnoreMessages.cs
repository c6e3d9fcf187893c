namespace Orb.Bingo.Ignore;

public class CIgnoreNotify : Message, IMessageNotify
{
    /// <summary>Below 1 where only the name is known.</summary>
    public int UserId;
    public string Name = "";

    /// <summary>Kinds to ignore from now on; negative to end them.</summary>
    public int Attributes;
}

public class CIgnoreNotifyHandler() : PlatformNotifyHandler<CIgnoreNotify, CIgnore>(Protocol.C_IGNORE)
{
    protected override void Fill(CIgnore to, CIgnoreNotify from)
        => (to.uid, to.name, to.attributes) = (Math.Max(0, from.UserId), from.Name, from.Attributes);
}

public class CStopIgnoreAllNotify : EmptyMessageNotify;

public class CStopIgnoreAllNotifyHandler() : EmptyNotifyHandler<CStopIgnoreAllNotify>(Protocol.C_STOP_IGNORE_ALL);

/// <summary>How a player is ignored now.</summary>
public class SIgnoreSync : Message, IMessageSync
{
    public int UserId, Attributes;
    public string? Name;

    /// <summary>Kinds that are new; negative if they have ended.</summary>
    public int Changes;

    /// <summary>How many players can be ignored; 0 when the server didn't say.</summary>
    public int Max;

    /// <summary>It is news and not the list after the sign-in.</summary>
    public bool ShowUpdate;
}

public class SIgnoreSyncHandler() : PlatformSyncHandler<SIgnoreSync, SIgnore>(Protocol.S_IGNORE)
{
    protected override void Fill(SIgnoreSync to, SIgnore from)
    {
        to.UserId = from.uid;
        to.Name = from.name;
        to.Attributes = from.attributes;
        to.Max = from.max;
        to.Changes = from.changes;
        to.ShowUpdate = true;
    }
}

public class SBuddyListSyncHandler() : PlatformSyncHandler<SIgnoreSync, SBuddyList>(Protocol.S_BUDDY_LIST)
{
    public override void Handle(SBuddyList msg)
    {
        foreach (var player in msg.ignoreList ?? [])
        {
            var message = GetMessage();
            message.UserId = player.uid;
            message.Name = player.name;
            message.Attributes = player.attributes;
            message.Max = 0;
            message.Changes = 0;
            message.ShowUpdate = false;
            Send(message);
        }
    }
}

public class SDeniedIgnoreSync : Message, IMessageSync
{
    /// <summary>The player belongs to the staff; otherwise the list is full.</summary>
    public bool Admin;
}

public class SDeniedIgnoreSyncHandler() : PlatformSyncHandler<SDeniedIgnoreSync, Msg.Bool>(Protocol.S_DENIED_IGNORE)
{
    protected override void Fill(SDeniedIgnoreSync to, Msg.Bool from) => to.Admin = from.Value;
}

public class SStopIgnoreAllSync : Message, IMessageSync
{
    public int Limit;
}

public class SStopIgnoreAllSyncHandler() : PlatformSyncHandler<SStopIgnoreAllSync, Msg.Int>(Protocol.S_STOP_IGNORE_ALL)
{
    protected override void Fill(SStopIgnoreAllSync to, Msg.Int from) => to.Limit = from.Value;
}
