using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.energy.inventory.data;

namespace Orb.Bingo.GameItemsShop;

/// <summary>An item of the catalogue that the player may use.</summary>
public abstract class UsableItem(IGameItemExt item)
{
    public int Id => item.Data.id;
    public string Name => Text("LB_" + item.Data.name);
    public bool IsAvailable { get; set; } = true;
    protected IGameItemExt Item => item;
}

/// <summary>
/// All items of one type, and the one that the player uses. The server owns all of it: a change is a wish until the server tells of it.
/// </summary>
public abstract class ItemsOfType<TItem> : IDisposable where TItem : UsableItem
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly List<TItem> _items = [];
    long _activeId;

    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] protected ICurrentUserExperienceManager ExperienceManager { get; private set; } = null!;

    protected ItemsOfType(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<CollectionInfoPackSync>(OnCatalogue);
        _messageSubscriber.Subscribe<SInventorySync>(OnInventory);
        _messageSubscriber.Subscribe<SUpdateCurrentUserActiveGameItemsSync>(OnActiveItems);
    }

    public virtual void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    /// <summary>The next player has his own.</summary>
    public void Clear() => _activeId = 0;

    protected abstract GameItemType Type { get; }
    protected abstract int DefaultId { get; }
    protected abstract TItem Make(IGameItemExt item);
    protected abstract void OnActiveChanged(TItem? from, TItem to);

    /// <summary>In the server's order.</summary>
    protected IReadOnlyList<TItem> Items => _items;
    protected TItem? Find(long id) => _items.Find(i => i.Id == id);
    protected TItem? Active => Find(_activeId) ?? Find(DefaultId);
    protected long ActiveId => _activeId;

    protected static void Activate(int id) => Env.GetCollections().activateItem(id);

    void OnCatalogue(CollectionInfoPackSync m)
    {
        foreach (var item in m.GameItemsAll)
            if (GameItemTypes.Of(item.typeId) == Type && Find(item.id) == null)
                _items.Add(Make(new GameItemExt(item, _membershipManager, ExperienceManager)));
    }

    void OnInventory(SInventorySync m)
    {
        foreach (var item in _items) item.IsAvailable = m.Items.Exists(i => i.gameItemId == item.Id);
        if (m.ActiveItemsByType.GetValueOrDefault(Type) is not 0 and var active) _activeId = active;
        else Activate(DefaultId);
    }

    void OnActiveItems(SUpdateCurrentUserActiveGameItemsSync m)
    {
        if (!_currentUserManager.IsCurrentPlayer(m.UserId) || _items.Find(i => m.ActiveGameItems.Contains(i.Id)) is not { } now) return;
        var before = Find(_activeId);
        _activeId = now.Id;
        OnActiveChanged(before, now);
    }
}
