using Orb.Bingo.Friends;
using Orb.Bingo.Logger.Network;
using Orb.Bingo.PlayerList;

namespace Orb.Common.Clan.ActiveItems;

/// <summary>Which dauber, avatar frame and card skin the members of the player's clan use.</summary>
public interface IClanMemberActiveItemsManager
{
    /// <summary>The member, the type, and the item that he uses now.</summary>
    event Action<int, int, long>? ClanMemberActiveItemUpdatedEvent;

    int DauberTypeId { get; }
    int CommonAvatarFrameTypeId { get; }
    int BingoCardSkinId { get; }

    /// <summary>Items by their types; null for somebody unknown.</summary>
    IReadOnlyDictionary<int, long>? GetUserActiveItems(int userId);

    /// <summary>-1 when there is none.</summary>
    long GetUserActiveItemByTypeId(int userId, int typeId);
}

public class ClanMemberActiveItemsManager(IMessageSubscriber messageSubscriber, IClansManager _clansManager)
    : ItemsInUse<SUpdateClanMemberActiveGameItemsSync>(messageSubscriber), IClanMemberActiveItemsManager
{
    public event Action<int, int, long>? ClanMemberActiveItemUpdatedEvent;

    public IReadOnlyDictionary<int, long>? GetUserActiveItems(int userId) => Of(userId);
    public long GetUserActiveItemByTypeId(int userId, int typeId) => ItemOf(userId, typeId);

    protected override void OnMessage(SUpdateClanMemberActiveGameItemsSync m)
    {
        if (_clansManager.GetClanByUser(m.UserId) == _clansManager.MyClan) Take(m.UserId, m.ActiveGameItems);
    }

    protected override void OnItem(int userId, int type, long item) => ClanMemberActiveItemUpdatedEvent?.Invoke(userId, type, item);
}

public class SUpdateClanMemberActiveGameItemsSync : Message, IBuddyNewsSync, ITraceLogSignal
{
    public int UserId;
    public IReadOnlyList<long> ActiveGameItems = [];

    public void Take(SUpdateBuddy u) => (UserId, ActiveGameItems) = (u.buddyId, u.activeGameItems ?? []);
}

public class SUpdateClanMemberListActiveGameItemsHandler : BuddyListHandler<SUpdateClanMemberActiveGameItemsSync>;

public class SUpdateClanMemberActiveGameItemsHandler : UpdateBuddyHandler<SUpdateClanMemberActiveGameItemsSync>;

public class ClanActiveItemsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ClanMemberActiveItemsManager>();
}
