namespace Orb.Bingo.CurrentUser;

/// <summary>
/// Something of one player that the server tells in several messages: each feature has its own class and handlers for it.
/// </summary>
public interface IPlayerValueSync : IMessageSync
{
    void Take(SPlayerList.Entry player);
}

/// <summary>The same, for what also changes while the player is in the room.</summary>
public interface IPlayerRatingSync : IPlayerValueSync
{
    void Take(SUpdatePlayerRating rating);
}

/// <summary>What is told of a player is known before the list of players tells that he is there.</summary>
[HandlesFirst]
public abstract class AddPlayerHandler<T>() : PlatformSyncHandler<T, SAddPlayer>(Protocol.S_ADD_PLAYER) where T : IPlayerValueSync
{
    public override void Handle(SAddPlayer msg)
    {
        if (msg.info != null) base.Handle(msg);
    }
    protected override void Fill(T to, SAddPlayer from) => to.Take(from.info!);
}

/// <summary>Sends one message for each player of the list.</summary>
[HandlesFirst]
public abstract class PlayerListHandler<T>() : PlatformSyncHandler<T, SPlayerList>(Protocol.S_PLAYER_LIST) where T : IPlayerValueSync
{
    public override void Handle(SPlayerList msg)
    {
        foreach (var player in msg.players ?? [])
        {
            var message = GetMessage();
            message.Take(player);
            Send(message);
        }
    }
}

public abstract class PlayerRatingHandler<T>()
    : PlatformSyncHandler<T, SUpdatePlayerRating>(Protocol.S_UPDATE_PLAYER_RATING) where T : IPlayerRatingSync
{
    protected override void Fill(T to, SUpdatePlayerRating from) => to.Take(from);
}
