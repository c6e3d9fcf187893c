using Orb.Common.Client;
using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.ActiveItems;

/// <summary>Which dauber, avatar frame, card skin and so on the player uses: one item of each type.</summary>
public interface ICurrentUserActiveItemsManager : IClearable, IDisposable
{
    /// <summary>The type, and the item that is in use now.</summary>
    event Action<int, long>? ActiveItemUpdatedEvent;
    IReadOnlyDictionary<int, long> ActiveItems { get; }

    int DauberTypeId { get; }
    int CommonAvatarFrameTypeId { get; }
    int BingoCardSkinId { get; }

    /// <summary>-1 when there is none.</summary>
    long GetActiveItemByTypeId(int typeId);
}

public class CurrentUserActiveItemsManager : ICurrentUserActiveItemsManager
{
    readonly ICurrentUserManager _currentUserManager;
    readonly IMessageSubscriber _messageSubscriber;
    Dictionary<int, long> _activeItems = [];

    public CurrentUserActiveItemsManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    {
        (_currentUserManager, _messageSubscriber) = (currentUserManager, messageSubscriber);
        _messageSubscriber.Subscribe<SInventorySync>(OnInventory);
        _messageSubscriber.Subscribe<SUpdateCurrentUserActiveGameItemsSync>(OnItems);
    }

    public event Action<int, long>? ActiveItemUpdatedEvent;
    public IReadOnlyDictionary<int, long> ActiveItems => _activeItems;

    public int DauberTypeId => 2;
    public int CommonAvatarFrameTypeId => 5;
    public int BingoCardSkinId => 8;

    public long GetActiveItemByTypeId(int typeId) => _activeItems.GetValueOrDefault(typeId, -1);

    public void Clear() => _activeItems = [];

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    /// <summary>All items in use.</summary>
    void OnInventory(SInventorySync m)
    {
        _activeItems = m.ActiveItemsByType;
        foreach (var (type, item) in m.ActiveItemsByType) ActiveItemUpdatedEvent?.Invoke(type, item);
    }

    /// <summary>Those that have changed, without their types.</summary>
    void OnItems(SUpdateCurrentUserActiveGameItemsSync m)
    {
        if (m.UserId != _currentUserManager.Id) return;
        foreach (var item in m.ActiveGameItems)
        {
            if (Env.GetCollections().GetItemType((int)item) is not (> 0 and var type)) continue;
            _activeItems[type] = item;
            ActiveItemUpdatedEvent?.Invoke(type, item);
        }
    }
}

public class SInventorySync : Message, IMessageSync
{
    public Dictionary<int, long> ActiveItemsByType = [];
}

public class SInventoryHandler() : PlatformSyncHandler<SInventorySync, SInventory>(Protocol.S_INVENTORY)
{
    protected override void Fill(SInventorySync to, SInventory from)
        => to.ActiveItemsByType = (from.activeItemsByType ?? []).ToDictionary(i => i.Key, i => (long)i.Value);
}

public class SUpdateCurrentUserActiveGameItemsSync : Message, IMessageSync
{
    public long UserId;
    public List<long> ActiveGameItems = [];
}

public class SUpdatePlayerActiveGameItemsHandler()
    : PlatformSyncHandler<SUpdateCurrentUserActiveGameItemsSync, SUpdatePlayerActiveGameItems>(Protocol.S_UPDATE_PLAYER_ACTIVE_GAME_ITEMS)
{
    protected override void Fill(SUpdateCurrentUserActiveGameItemsSync to, SUpdatePlayerActiveGameItems from)
        => (to.UserId, to.ActiveGameItems) = (from.uid, [.. from.activeGameItems ?? []]);
}

public class CurrentUserActiveItemsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserActiveItemsManager>();
}
