using Orb.Bingo.Logger.Network;
using Orb.Bingo.PlayerList;

namespace Orb.Bingo.Friends.ActiveItems;

/// <summary>Which dauber, avatar frame and card skin the friends use.</summary>
public interface IFriendsActiveItemsManager
{
    /// <summary>The friend, the type, and the item that he uses now.</summary>
    event Action<int, int, long>? FriendActiveItemUpdatedEvent;

    /// <summary>Items by their types; null for somebody unknown.</summary>
    IReadOnlyDictionary<int, long>? GetFriendActiveItems(int userId);

    int DauberTypeId { get; }
    int CommonAvatarFrameTypeId { get; }
    int BingoCardSkinId { get; }

    /// <summary>-1 when there is none.</summary>
    long GetFriendActiveItemByTypeId(int userId, int typeId);
}

public class FriendsActiveItemsManager : ItemsInUse<SUpdateFriendActiveGameItemsSync>, IFriendsActiveItemsManager
{
    public FriendsActiveItemsManager(IMessageSubscriber messageSubscriber) : base(messageSubscriber)
        => MessageSubscriber.Subscribe<SRemoveBuddySync>(OnFriendRemoved);

    public event Action<int, int, long>? FriendActiveItemUpdatedEvent;

    public IReadOnlyDictionary<int, long>? GetFriendActiveItems(int userId) => Of(userId);
    public long GetFriendActiveItemByTypeId(int userId, int typeId) => ItemOf(userId, typeId);

    protected override void OnMessage(SUpdateFriendActiveGameItemsSync m) => Take(m.UserId, m.ActiveGameItems);
    protected override void OnItem(int userId, int type, long item) => FriendActiveItemUpdatedEvent?.Invoke(userId, type, item);

    void OnFriendRemoved(SRemoveBuddySync m) => Forget(m.Id);
}

public class SUpdateFriendActiveGameItemsSync : Message, IBuddyNewsSync, ITraceLogSignal
{
    public int UserId;
    public IReadOnlyList<long> ActiveGameItems = [];

    public void Take(SUpdateBuddy u) => (UserId, ActiveGameItems) = (u.buddyId, u.activeGameItems ?? []);
}

public class SBuddyListHandler : BuddyListHandler<SUpdateFriendActiveGameItemsSync>;

public class SUpdateBuddyHandler : UpdateBuddyHandler<SUpdateFriendActiveGameItemsSync>;

public class FriendsActiveItemsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsActiveItemsManager>();
}
