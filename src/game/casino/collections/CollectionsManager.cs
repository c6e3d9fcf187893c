using System.Collections;
using System.Globalization;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Dialog;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Collections;

/// <summary>What there is to find, what the player has found of it, and the windows that show it.</summary>
public partial class CollectionsManager : ICollectionsManager, IClearable, IDisposable
{
    readonly Dictionary<int, BingoCollectionItem> _items = [];

    /// <summary>Nothing is ever taken out, so it stays in the order of arrival.</summary>
    readonly Dictionary<int, BingoCollection> _collections = [];

    /// <summary>Found since the player was last congratulated.</summary>
    readonly List<int> _notifyNewItemsId = [], _notifyNewCollectionsId = [];

    readonly IRoomsManager<IBingoRoom> _roomsManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly IWindowManager _windowManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly CollectionsConfig _config;
    readonly CollectionsUserConfig _userConfig;
    readonly IAssetDownloader<Sprite> _loader;

    bool _isCollectionDataSetup, _isPlayerDataSetup;
    WindowCollectionsInventoryController? _collectionsController;
    readonly List<WindowShareController> _dialogShares = [];

    public event Action<BingoCollection>? CollectionCompleted;
    public event Action<BingoCollectionItem>? CollectionItemCollected;
    public event Action? OnUpdateCollections, OnUpdateCollectionItems;

    public CollectionsManager(IRoomsManager<IBingoRoom> roomsManager, ICurrentUserMembershipManager membershipManager,
        IWindowManager windowManager, IMessageSubscriber messageSubscriber, CollectionsConfig config, CollectionsUserConfig userConfig,
        IAssetDownloader<Sprite> loader)
    {
        _roomsManager = roomsManager;
        _membershipManager = membershipManager;
        _windowManager = windowManager;
        _messageSubscriber = messageSubscriber;
        (_config, _userConfig, _loader) = (config, userConfig, loader);
        _messageSubscriber.Subscribe<BingoCollectionsSync>(UpdateData);
        _messageSubscriber.Subscribe<SBingoCollectionsInfoSync>(SetData);
        _messageSubscriber.Subscribe<ItemCollectedSync>(ItemCollected);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    // ---- what the server tells

    public void SetData(SBingoCollectionsInfoSync info)
    {
        foreach (var item in info.Items) _items.TryAdd(item.id, new(item.id, item.collectionId));
        foreach (var record in info.Collections)
            if (!_collections.ContainsKey(record.id))
                _collections.Add(record.id,
                    new(record, [.. (record.items ?? []).Select(GetCollectionItem).OfType<BingoCollectionItem>()]));
        _isCollectionDataSetup = true;
    }

    public void UpdateData(BingoCollectionsSync progress)
    {
        var (itemsChanged, collectionsChanged) = (false, false);
        foreach (var id in progress.Items)
            if (GetCollectionItem(id) is { } item)
                Collect(item);
        foreach (var id in progress.Collections)
        {
            if (GetCollection(id) is not { } collection) continue;
            collectionsChanged |= !collection.Completed;
            collection.Completed = true;
            collection.Items.ForEach(Collect);
        }
        // A claim may have died with the connection. Asked for twice, a reward is paid once.
        foreach (var claimed in _collections.Values.Where(c => c.Completed && !progress.Collections.Contains(c.Id)))
            Env.GetClient().AddMsgAfterLoading(new Msg.Int(BingoProtocol.C_CLAIM_COLLECTION_REWARD, claimed.Id));
        _isPlayerDataSetup = true;
        if (itemsChanged) OnUpdateCollectionItems?.Invoke();
        if (collectionsChanged) OnUpdateCollections?.Invoke();

        void Collect(BingoCollectionItem item)
        {
            itemsChanged |= !item.Collected;
            item.Collected = true;
        }
    }

    public void ItemCollected(ItemCollectedSync message)
    {
        if (!_config.Enable) return;
        var id = message.Id;
        OrbLog.Log(LogType.Collections, "ItemCollected {0}", id);
        if (GetCollectionItem(id) is not { } item) return;
        item.Collected = true;
        SetItemClaimedState(id, add: true);
        _notifyNewItemsId.Add(id);
        CollectionItemCollected?.Invoke(item);
        if (GetCollection(item.CollectionId) is not { AllFound: true } collection) return;
        OrbLog.Log(LogType.Collections, "CollectionCompleted {0}", collection.Id);
        CollectionCompleted?.Invoke(collection);
        _notifyNewCollectionsId.Add(collection.Id);
    }

    /// <summary>The next player has found other things.</summary>
    public void Clear()
    {
        foreach (var item in _items.Values) item.Collected = false;
        foreach (var collection in _collections.Values) collection.Completed = false;
        _notifyNewItemsId.Clear();
        _notifyNewCollectionsId.Clear();
    }

    // ---- what there is

    public IReadOnlyDictionary<int, BingoCollectionItem> GetItems() => _items;
    public BingoCollectionItem? GetCollectionItem(int itemId) => _items.GetValueOrDefault(itemId);
    public IReadOnlyDictionary<int, BingoCollection> GetCollections() => _collections;
    public BingoCollection? GetCollection(int collectionId) => _collections.GetValueOrDefault(collectionId);

    public BingoCollection? GetCollectionByRewardItemId(int itemId) => _collections.Values.FirstOrDefault(c
        => ParseCollectionRewardType(c.RewardType) == CollectionRewardType.GameItem
        && c.Reward == itemId.ToString(CultureInfo.InvariantCulture));

    public CollectionRewardType ParseCollectionRewardType(string rewardType) => CollectionReward.TypeOf(rewardType);

    bool IsAdmin => _membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);
    public bool IsCollectionVisible(int collectionId) => !_config.HiddenCollections.Contains(collectionId);
    bool IsListed(BingoCollection collection) => !collection.ReadOnly && IsCollectionVisible(collection.Id);
    public IEnumerable<BingoCollection> GetVisibleCollections() => IsAdmin ? _collections.Values : _collections.Values.Where(IsListed);

    public bool IsCollectionHighlighted(int collectionId) => (IsAdmin || IsCollectionVisible(collectionId))
        && _config.HighlightedCollections.Contains(collectionId) && !_userConfig.VisitedCollectionsList.Contains(collectionId);
    public bool HasHighLightedCollections => _collections.Values.Any(c => !c.ReadOnly && IsCollectionHighlighted(c.Id));

    public bool AnyUnclaimedItems => _collections.Values.Any(c => IsListed(c) && HasCollectionUnclaimedItems(c));
    public bool HasCollectionUnclaimedItems(BingoCollection collection)
        => _userConfig.NotClaimedCollectionItemsList is { Count: > 0 } found && collection.Items.Exists(i => found.Contains(i.Id));
    public bool IsItemClaimed(int itemId) => !_userConfig.NotClaimedCollectionItemsList.Contains(itemId);

    public void SetItemClaimedState(int itemId, bool add)
    {
        if (add == IsItemClaimed(itemId))
        {
            if (add) _userConfig.AddNotClaimedCollectionItems(itemId);
            else _userConfig.RemoveNotClaimedCollectionItems(itemId);
        }
        OnUpdateCollectionItems?.Invoke();
    }

    // ---- what to show first

    public int GetFirstCollectionToShow(int collectionId, string? stake)
    {
        if (GetCollection(collectionId) is { } asked && IsListed(asked)) return collectionId;
        var visible = GetVisibleCollections().ToArray();
        if (!string.IsNullOrEmpty(stake)) return Array.Find(visible, Fits(stake))?.Id ?? collectionId;
        if (GetCollection(_config.DisplayedOnInventoryOpen) is { } usual && (IsAdmin || IsListed(usual))) return usual.Id;

        var price = _roomsManager.GetCurrentRoom()?.JoinPrice ?? -1L;
        bool IsHere(BingoCollection c) => c.Stakes.Contains(price);
        var first = _config.EnableDefaultEventDestinationCollection
            ? visible.Where(c => (c.IsEvent || c.IsDestination) && IsHere(c)).MaxBy(c => c.Id)
            : null;
        first ??= Array.Find(visible, HasCollectionUnclaimedItems)
            ?? Array.Find(visible, c => !c.ReadOnly && IsCollectionHighlighted(c.Id))
            ?? Array.Find(visible, IsHere)
            ?? Array.Find(visible, c => !c.IsEvent && !c.IsDestination)
            ?? _collections.Values.FirstOrDefault();
        return first?.Id ?? -1;
    }

    static Predicate<BingoCollection> Fits(string filter) => filter switch
    {
        "event" => c => c.IsEvent,
        "globalMission" => c => c.IsGlobalMission,
        "destination" => c => c.IsDestination,
        _ => c => int.TryParse(filter, CultureInfo.InvariantCulture, out var price) && !c.IsEvent && !c.IsDestination
            && c.Stakes.Contains(price),
    };

    // ---- windows

    public bool ShowCollectionInventory(int collectionId, string? filter, int itemId)
    {
        if (collectionId == -1 && itemId != -1) collectionId = GetCollectionByRewardItemId(itemId)?.Id ?? -1;
        if (!_config.Enable) return false;
        Env.StartCoroutine(ShowInventory(new() { CollectionId = collectionId, Filter = filter ?? "" }));
        return true;
    }

    IEnumerator ShowInventory(WindowCollectionsInventoryParameters parameters)
    {
        while (!_isCollectionDataSetup || !_isPlayerDataSetup) yield return null;
        _collectionsController = _windowManager.ForceOpen<WindowCollectionsInventoryController>(parameters);
    }

    public void HideCollectionInventory()
    {
        _collectionsController?.Close();
        _collectionsController = null;
    }

    public void ShowFindRoom(BingoCollection collection)
        => _windowManager.Open<WindowFindRoomController>(new WindowFindRoomParameters { Collection = collection });

    public void TryToShowCollectionDialogShare()
    {
        if (!_config.Enable) return;
        Share(_notifyNewItemsId, DialogType.CollectionItem);
        Share(_notifyNewCollectionsId, DialogType.Collection);
    }

    void Share(List<int> found, DialogType type)
    {
        foreach (var id in found)
        {
            var about = new WindowShareParameters { DialogType = type, Id = id, OverResults = true };
            if (_windowManager.DeferredOpen<WindowShareController>(enableBlocker: false, parameters: about) is { } dialog)
                _dialogShares.Add(dialog);
        }
        found.Clear();
    }

    /// <summary>Those that still wait for their turn go first, or each would come up for a moment.</summary>
    public void HideDialogShare()
    {
        for (var i = _dialogShares.Count - 1; i >= 0; i--) _windowManager.Close(_dialogShares[i]);
        _dialogShares.Clear();
    }
}
