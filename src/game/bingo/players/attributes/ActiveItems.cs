using Orb.Bingo.CurrentUser;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList.ActiveItems;

/// <summary>Which dauber, avatar frame and card skin the players use.</summary>
public interface IPlayerListActiveItemsManager
{
    /// <summary>The player, the type, and the item that he uses now.</summary>
    event Action<int, int, long>? PlayerActiveItemUpdatedEvent;

    int DauberTypeId { get; }
    int CommonAvatarFrameTypeId { get; }
    int BingoCardSkinId { get; }

    /// <summary>Items by their types; null for players who aren't known.</summary>
    IReadOnlyDictionary<int, long>? GetUserActiveItems(int userId);

    /// <summary>-1 when there is none.</summary>
    long GetUserActiveItemByTypeId(int userId, int typeId);
}

public class PlayerListActiveItemsManager : ItemsInUse<SUpdatePlayerActiveGameItemsSync>, IPlayerListActiveItemsManager
{
    public PlayerListActiveItemsManager(IMessageSubscriber messageSubscriber) : base(messageSubscriber)
        => MessageSubscriber.Subscribe<SRemovePlayerSync>(OnPlayerRemoved);

    public event Action<int, int, long>? PlayerActiveItemUpdatedEvent;

    public IReadOnlyDictionary<int, long>? GetUserActiveItems(int userId) => Of(userId);
    public long GetUserActiveItemByTypeId(int userId, int typeId) => ItemOf(userId, typeId);

    protected override void OnMessage(SUpdatePlayerActiveGameItemsSync m) => Take(m.UserId, m.ActiveGameItems);
    protected override void OnItem(int userId, int type, long item) => PlayerActiveItemUpdatedEvent?.Invoke(userId, type, item);

    void OnPlayerRemoved(SRemovePlayerSync m) => Forget(m.UserId);
}

public class SUpdatePlayerActiveGameItemsSync : Message, IPlayerValueSync, ITraceLogSignal
{
    public int UserId;
    public IReadOnlyList<long> ActiveGameItems = [];

    public void Take(SPlayerList.Entry player) => (UserId, ActiveGameItems) = (player.uid, player.activeGameItems ?? []);
}

public class SAddPlayerHandler : AddPlayerHandler<SUpdatePlayerActiveGameItemsSync>;

public class SPlayerListHandler : PlayerListHandler<SUpdatePlayerActiveGameItemsSync>;

public class SUpdatePlayerActiveGameItemsHandler()
    : PlatformSyncHandler<SUpdatePlayerActiveGameItemsSync, SUpdatePlayerActiveGameItems>(Protocol.S_UPDATE_PLAYER_ACTIVE_GAME_ITEMS)
{
    protected override void Fill(SUpdatePlayerActiveGameItemsSync to, SUpdatePlayerActiveGameItems from)
        => (to.UserId, to.ActiveGameItems) = ((int)from.uid, from.activeGameItems ?? []);
}

public class PlayerListActiveItemsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListActiveItemsManager>();
}
