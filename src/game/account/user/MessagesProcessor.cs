using Orb.Bingo.CurrentUser.Statistics;
using Orb.Common.Client;
using Orb.Framework.Login.PlatformClient.Messages.Sync;

namespace Orb.Common.CurrentUser;

/// <summary>Keeps the current player's record as the game server has it.</summary>
class MessagesProcessor(CurrentUserManager _currentUserManager, Container container)
{
    ICurrentUserStatisticsManager Statistics => container.Resolve<ICurrentUserStatisticsManager>();

    public void Listen(IMessageSubscriber bus)
    {
        bus.Subscribe<LoginOkSync>(OnLoginOk);
        bus.Subscribe<SUpdatePlayersSync>(OnUpdatePlayers);
        bus.Subscribe<SAddPlayerSync>(OnAddPlayer);
        bus.Subscribe<SUpdatePlayerGameSync>(OnUpdatePlayerGame);
    }

    /// <summary>The server knows the player: now his own settings can be asked for.</summary>
    void OnLoginOk(LoginOkSync m)
    {
        _currentUserManager.Id = m.UserId;
        Env.Put("SESSION_ROOM_LANGUAGE", m.Lang);
        var client = Env.GetClient();
        client.SetLoadingStatus(Text("LB_CREATING_APPLICATION"));
        client.SetThisGameID(m.GameId);
        client.SaveUserData();
        client.QueryParams(forceLightMode: true);
        client.SaveLastLoginId(m.UserId.ToString());
    }

    void OnAddPlayer(SAddPlayerSync m)
    {
        if (m.Player is not { } player || player.uid != _currentUserManager.Id) return;
        var me = _currentUserManager.Me;
        if (me.HasBirthdayIcon) BasicPlayer.PlayBirthdaySound();
        SetRating(player.rating);
        me.NormalSet(player);
        _currentUserManager.SetMe(me);
    }

    void OnUpdatePlayers(SUpdatePlayersSync m)
    {
        if (m.Players?.FirstOrDefault(p => p.uid == _currentUserManager.Id) is { } me) SetRating(me.rating);
    }

    void OnUpdatePlayerGame(SUpdatePlayerGameSync m)
    {
        if (m.Id == _currentUserManager.Id) _currentUserManager.GameId = m.GameId;
    }

    void SetRating(long rating) => Statistics.SetStatistic(Protocol.STAT_RATING, rating.ToString());
}

/// <summary>A player has come into the room, perhaps the current one.</summary>
public class SAddPlayerSync : Message, IMessageSync
{
    public SPlayerList.Entry? Player;
}

public class SAddPlayerHandler() : PlatformSyncHandler<SAddPlayerSync, SAddPlayer>(Protocol.S_ADD_PLAYER)
{
    protected override void Fill(SAddPlayerSync to, SAddPlayer from) => to.Player = from.info;
}

/// <summary>A player has sat down at a table or left it.</summary>
public class SUpdatePlayerGameSync : Message, IMessageSync
{
    public int Id, GameId;
}

public class SUpdatePlayerGameHandler() : PlatformSyncHandler<SUpdatePlayerGameSync, SUpdatePlayerGame>(Protocol.S_UPDATE_PLAYER_GAME)
{
    protected override void Fill(SUpdatePlayerGameSync to, SUpdatePlayerGame from) => (to.Id, to.GameId) = (from.uid, from.gameId);
}

/// <summary>Ratings and balances of several players.</summary>
public class SUpdatePlayersSync : Message, IMessageSync
{
    public List<SUpdatePlayers.User>? Players;
}

public class SUpdatePlayersHandler() : PlatformSyncHandler<SUpdatePlayersSync, SUpdatePlayers>(Protocol.S_UPDATE_PLAYERS)
{
    protected override void Fill(SUpdatePlayersSync to, SUpdatePlayers from) => to.Players = from.users;
}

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

    protected override void Fill(SLoadedSync to, Msg.Bool from)
    {
        (to.Reconnection, to.IsReloading) = (from.Value, _isReloading);
        _isReloading = true;
    }
}
