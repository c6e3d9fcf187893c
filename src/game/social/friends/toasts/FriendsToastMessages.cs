namespace Orb.Bingo.Friends.Toast;

/// <summary>The player congratulates a friend.</summary>
public class CGratsNotify : Message, IMessageNotify
{
    public int UserId;

    public override void Clear() => UserId = 0;
}

public class CGratsNotifyHandler() : PlatformNotifyHandler<CGratsNotify, Msg.Int>(Protocol.C_GRATS)
{
    protected override void Fill(Msg.Int to, CGratsNotify from) => to.Value = from.UserId;
}

/// <summary>Somebody congratulates the player.</summary>
public class SGratsSync : Message, IMessageSync
{
    public int SenderUserId;
}

public class SGratsSyncHandler() : PlatformSyncHandler<SGratsSync, SGrats>(Protocol.S_GRATS)
{
    protected override void Fill(SGratsSync to, SGrats from) => to.SenderUserId = from.sender;
}

public class SShareThatIWonGameSync : Message, IMessageSync
{
    public int UserId;

    /// <summary>The statistic that the win counts for.</summary>
    public int Type;
}

public class SShareThatIWonCollectionSync : Message, IMessageSync
{
    public int UserId, CollectionId;
}

public class SShareThatIWonSyncHandler() : PlatformMultipleSyncHandler<SShareThatIWon>(Protocol.S_SHARE_THAT_I_WON)
{
    public override void Handle(SShareThatIWon msg)
    {
        if (msg.type == Protocol.STAT_BINGO_COLLECTION_COMPLETED)
        {
            var collection = GetMessage<SShareThatIWonCollectionSync>();
            (collection.UserId, collection.CollectionId) = (msg.uid, (int)msg.itemId);
            Send(collection);
            return;
        }
        var game = GetMessage<SShareThatIWonGameSync>();
        (game.UserId, game.Type) = (msg.uid, msg.type);
        Send(game);
    }
}
