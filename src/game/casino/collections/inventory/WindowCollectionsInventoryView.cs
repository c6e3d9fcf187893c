using System.Collections;
using Orb.Bingo.Coins;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Timer;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Collections;

public class WindowCollectionsInventoryView : WindowView<WindowCollectionsInventoryModel>
{
    const int ITEMS_PAGE_SIZE = 6, Slots = 10;
    const float Left = 234, AreaWidth = 616, Gap = 10, SlotSize = (AreaWidth - 4 * Gap) / 5;

    readonly List<DialogCollectionsInventoryGroupButton> _collectionsButtons = [];
    readonly List<FindLook> ItemsViews = [];

    TabsLook tabs = null!;
    Button _leftBtn = null!, _rightBtn = null!, _findItemsBtn = null!, _infoBtn = null!;
    ScrollView _itemsTypeContainer = null!;
    Label _collectionName = null!, _rewardText = null!, membership = null!;
    Caption _timer = null!, _itemsCostHeader = null!;
    Node _completedHolder = null!, prize = null!, rewardPicture = null!;

    [NotCopied] IReadOnlyList<CollectionsTab> headers = [];
    [NotCopied] ICollectionsManager _collectionsManager = null!;
    [NotCopied] BingoCollection? selected;
    [NotCopied] Routine? ticking;
    [NotCopied] int _currentPage, currentHeader = -1;

    public event Action<BingoCollection>? OnSelectCollection;
    public event Action? OnFindItems, OnHelp;

    /// <summary>Seconds until the selected collection ends.</summary>
    public Func<long> RemainingTime { get; set; } = () => 0;

    // ---- building

    [ViewTemplate("dialogs/collectionsInventory/WindowCollectionsView")]
    static Node Build()
    {
        var view = Build<WindowCollectionsInventoryView>("", 904, 680);
        var body = view.Look.Content;
        view.tabs = Kit.Tabs(body).At(-4, -2, 864, 598);
        var sheet = view.tabs.Sheet;
        view._itemsTypeContainer = Kit.Scroll(sheet, Gap).Inside(4, 4, 624, 4);
        view._itemsTypeContainer.Content!.Get<ColumnLayout>()!.Padding = new(10, 1, 10, 10);
        view._itemsTypeContainer.Content!.Add<ToggleGroup>();

        view._collectionName = Kit.Text(sheet, "", Fonts.Title, Hue.Ink, Align.Left, "Name").At(Left, 12, AreaWidth - 220, 38);
        view._timer = Kit.Caption(sheet, "clock", "", Fonts.Heading, Hue.Ink, Align.Right, iconSize: 29, name: "Timer")
            .At(Left + AreaWidth - 220, 12, 220, 38);
        for (var i = 0; i < Slots; i++)
            view.ItemsViews.Add(Kit.Find(sheet)
                .At(Left + i % 5 * (SlotSize + Gap), 60 + i / 5 * (SlotSize + Gap), SlotSize, SlotSize));

        var top = 60 + 2 * SlotSize + 24;
        var harbour = view.prize = Kit.Harbour(sheet).At(Left, top, AreaWidth, 544 - top);
        view.rewardPicture = Kit.Group(harbour, "Reward").At(18, 34, 160, 160);
        var bright = new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2.4f);
        view._rewardText = Kit.Text(harbour, "", Fonts.Heading, bright, Align.Left).At(192, 34, 220, 30);
        view._itemsCostHeader = Kit.Caption(harbour, "", "", Fonts.Amount.At(40), new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 3.5f),
            Align.Left, iconSize: 46, name: "Amount").At(190, 70, 204, 60);
        view.membership = Kit.Text(harbour, "", Fonts.Heading, bright, Align.Left, "Membership").At(192, 130, 200, 30);
        view._findItemsBtn = Kit.Button(harbour, "", ButtonHue.Green, icon: "search", size: 20, name: "Find").At(404, 83, 194, 62);
        view._completedHolder = Kit.Caption(harbour, "check", "", Fonts.Heading, bright, iconSize: 34, name: "Complete")
            .At(404, 83, 194, 62).Node;
        view._infoBtn = Kit.IconButton(harbour, "info", ButtonHue.DarkBlue, round: true, fill: .74f, name: "Info").At(562, 12, 42, 42);

        // Only for more tabs than fit side by side.
        view._leftBtn = Kit.IconButton(body, "back", ButtonHue.DarkBlue, round: true, name: "Left").At(-32, 2, 34, 34);
        view._rightBtn = Kit.IconButton(body, "next", ButtonHue.DarkBlue, round: true, name: "Right").At(854, 2, 34, 34);
        return view.Node;
    }

    protected override void OnApplyModel(WindowCollectionsInventoryModel model)
    {
        Look.Title = Text("LB_COLLECTIONS");
        _rewardText.Text = Text("LB_COLLECTION_REWARD");
        _completedHolder.Get<Caption>()!.Text = Text("LB_COMPLETED_COLLECTION");
        tabs.Changed += SelectHeader;
        _leftBtn.Clicked = () => SelectCurrentPage(_currentPage - 1);
        _rightBtn.Clicked = () => SelectCurrentPage(_currentPage + 1);
        _findItemsBtn.Clicked = () => OnFindItems?.Invoke();
        _infoBtn.Clicked = () => OnHelp?.Invoke();
        _timer.Node.Active = _leftBtn.Node.Active = _rightBtn.Node.Active = _infoBtn.Node.Active = false;
        _completedHolder.Active = prize.Active = false;
    }

    public void AddHeaders(IReadOnlyList<CollectionsTab> headers, ICollectionsManager collectionsManager)
    {
        (this.headers, _collectionsManager, currentHeader) = (headers, collectionsManager, -1);
        tabs.Clear();
        foreach (var tab in headers) tabs.Add(tab.Header, tab.OfPrice ? "coin" : "");
        SelectCurrentPage(0);
    }

    void SelectCurrentPage(int page)
    {
        _currentPage = page;
        for (var i = 0; i < tabs.Tabs.Count; i++) tabs.Tabs[i].Node.Active = i / ITEMS_PAGE_SIZE == page;
        tabs.Refresh();
        _leftBtn.Node.Active = page > 0;
        _rightBtn.Node.Active = (page + 1) * ITEMS_PAGE_SIZE < tabs.Tabs.Count;
    }

    // ---- choosing

    void SelectHeader(int header)
    {
        if (header == currentHeader) return;
        ShowGroup(header);
        if (selected == null || !headers[header].Collections.Contains(selected)) OnSelectCollection?.Invoke(headers[header].Collections[0]);
    }

    void ShowGroup(int header)
    {
        currentHeader = header;
        var collections = headers[header].Collections;
        while (_collectionsButtons.Count < collections.Count)
            _collectionsButtons.Add(
                DialogCollectionsInventoryGroupButton.Create(_itemsTypeContainer.Content!, c => OnSelectCollection?.Invoke(c)));
        for (var i = 0; i < _collectionsButtons.Count; i++)
        {
            _collectionsButtons[i].Node.Active = i < collections.Count;
            if (i < collections.Count) _collectionsButtons[i].Init(_collectionsManager, collections[i], collections[i] == selected);
        }
        _itemsTypeContainer.VerticalPosition = 1;
    }

    /// <param name="fresh">Things that the player sees for the first time.</param>
    public void SelectCollection(BingoCollection collection, IReadOnlyCollection<int> fresh)
    {
        selected = collection;
        var header = headers.ToList().FindIndex(h => h.Collections.Contains(collection));
        if (header >= 0 && header != currentHeader)
        {
            ShowGroup(header);
            SelectCurrentPage(header / ITEMS_PAGE_SIZE);
            tabs.Chosen = header;
        }
        _collectionName.Text = collection.DisplayName;
        for (var i = 0; i < Slots; i++)
        {
            ItemsViews[i].Node.Active = i < collection.Items.Count;
            if (i >= collection.Items.Count) continue;
            var item = collection.Items[i];
            var isNew = item.Collected && fresh.Contains(item.Id);
            ItemsViews[i].Show(item.Collected, isNew);
            if (isNew) ItemsViews[i].Picture.Node.Pop(delay: .15);
            ShowPicture(ItemsViews[i].Picture, _collectionsManager.GetCollectionItemIcon(item.Id, CollectionsIconSize.SmallIcon),
                () => selected == collection);
        }
        prize.Active = true;
        ticking?.Stop();
        ticking = StartRoutine(Tick());
    }

    /// <summary>It may come when something else has its place.</summary>
    internal static async void ShowPicture(Picture to, Task<Sprite?> loading, Func<bool> wanted)
    {
        if (!loading.IsCompleted) to.Sprite = null;
        var picture = await loading;
        if (to.Exists() && wanted()) to.Sprite = picture;
    }

    /// <summary>After a collection was looked at, or its reward claimed.</summary>
    public void Refresh(BingoCollection collection)
    {
        foreach (var button in _collectionsButtons)
            if (button.Node.Active)
                button.Init(_collectionsManager, button.CurrentCollection, button.CurrentCollection == collection);
        _completedHolder.Active = collection.Completed;
    }

    // ---- what it brings

    public static string AmountText(CollectionReward reward) => reward.Type switch
    {
        CollectionRewardType.Coins => CoinsExtensions.MoneyToString(reward.Amount),
        CollectionRewardType.Vip or CollectionRewardType.SuperVip => $"{reward.Amount} {Text("LB_DAYS")}",
        CollectionRewardType.GameItem => Text("LB_EXCLUSIVE_DAUBER"),
        CollectionRewardType.None => "",
        _ => $"x {reward.Amount}",
    };

    public void SetReward(CollectionReward reward)
    {
        foreach (var old in rewardPicture.Children.ToArray()) old.Destroy();
        _itemsCostHeader.Text = AmountText(reward);
        _itemsCostHeader.Icon = reward.Type == CollectionRewardType.Coins ? "coin" : "";
        _itemsCostHeader.Style = Fonts.Amount.At(reward.Type == CollectionRewardType.GameItem ? 22 : 40);
        membership.Text = reward.Type switch
        {
            CollectionRewardType.Vip => Text("LB_VIP"),
            CollectionRewardType.SuperVip => Text("LB_SVIP"),
            _ => "",
        };
        switch (reward.Type)
        {
            case CollectionRewardType.Coins: Kit.Art(rewardPicture, "coins-3", shadow: true).Inside(-6, 14, -6, 14); break;
            case CollectionRewardType.Vip: Kit.Icon(rewardPicture, "vip", shadow: true).Inside(12, 12, 12, 12); break;
            case CollectionRewardType.SuperVip: Kit.Icon(rewardPicture, "crown", shadow: true).Inside(12, 12, 12, 12); break;
            case CollectionRewardType.GameItem: Kit.Ware(rewardPicture).Inside(-4, 18, -4, 18).ShowDauber((int)reward.Amount); break;
            case CollectionRewardType.Voucher:
                Kit.Voucher(rewardPicture, CoinsExtensions.MoneyToString(reward.Price), -6).Inside(-6, 36, 14, 36); break;
        }
    }

    public void SetCurrency(Sprite? currency)
    {
        if (Destroyed) return;
        var picture = Kit.Group(rewardPicture, "Currency").Add<Picture>();
        (picture.KeepAspect, picture.Sprite) = (true, currency);
    }

    public void SetHelp(bool shown) => _infoBtn.Node.Active = shown;

    /// <param name="locked">All such rooms wait for a higher level.</param>
    public void SetFindItems(bool shown, bool locked)
    {
        _findItemsBtn.Node.Active = shown;
        _findItemsBtn.SetText(Text(locked ? "LB_LOCKED" : "LB_FIND_ITEMS"));
        _findItemsBtn.Node.Get<ButtonLook>()!.Colour = locked ? ButtonHue.Gray : ButtonHue.Green;
        _findItemsBtn.Caption().Icon = locked ? "lock" : "search";
    }

    [ViewSample("dialogs/collectionsInventory/WindowCollectionsView")]
    static void Sample(Node node)
    {
        Show(node);
        BingoCollection Of(int id, string rarity, long coins, int found)
        {
            var items = Enumerable.Range(1, Slots).Select(i => new BingoCollectionItem(id * 100 + i, id) { Collected = i <= found });
            return new(new() { id = id, name = id, rarity = rarity, stakes = [coins * 10_000] }, [.. items]) { Completed = found == Slots };
        }
        var view = node.Get<WindowCollectionsInventoryView>()!;
        BingoCollection[] all = [Of(1, "event", 25, 3), Of(2, "common", 100, 7), Of(3, "common", 100, 10), Of(4, "common", 100, 1)];
        view.RemainingTime = static () => 200_000;
        view.AddHeaders(WindowCollectionsInventoryModel.GetTabs(all), Inert.Of<ICollectionsManager>());
        view.SelectCollection(all[1], [205]);
        view.SetReward(new(CollectionRewardType.Coins, 50_000_000));
        view.SetFindItems(shown: true, locked: false);
        view.Refresh(all[1]);
        foreach (var item in view.ItemsViews) item.Picture.Sprite = Pictures.Get("icons/anchor");
    }

    // ---- time

    IEnumerator Tick()
    {
        for (long left; (left = RemainingTime()) > 0;)
        {
            (_timer.Node.Active, _timer.Text) = (true, $"{Text("LB_COLLECTIONS_TIMER_ENDS_IN")} {left.ConvertToNotatedTime()}");
            yield return Wait.RealSeconds(1);
        }
        _timer.Node.Active = false;
    }
}
