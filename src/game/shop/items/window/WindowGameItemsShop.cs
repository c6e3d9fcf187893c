using Orb.Bingo.Backgrounds;
using Orb.Bingo.Booklets;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Resource;
using Orb.Bingo.Shop;
using Orb.Bingo.CurrentUser;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Core;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.GameItemsShop;

public enum ItemsCategoryType { None = 0, Dauber = 1, Collection = 2, CardSkin = 3, AvatarFrame = 4 }

/// <summary>Which tab opens, and perhaps at which section or item.</summary>
public class WindowGameItemsShopParameters(ItemsCategoryType itemsCategoryType) : IWindowParameters
{
    public ItemsCategoryType ItemsCategoryType => itemsCategoryType;
    public int? DauberCategoryId { get; set; }
    public int? DauberId { get; set; }
    public int? CardSkinCategoryId { get; set; }
    public int? CardSkinId { get; set; }
    public int? AvatarFrameCategoryId { get; set; }
    public int? AvatarFrameId { get; set; }
}

public class WindowGameItemsShopModel : ParameterizedWindowModel<WindowGameItemsShopParameters>;

/// <summary>The player looks closely at a bundle, or at none any more. The shelves make room, and show it as well.</summary>
public class DetailedViewSignal : Signal
{
    public IBundle? Bundle { get; set; }
    public override void Clear() => Bundle = null;
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowGameItemsShopController : WindowController<WindowGameItemsShopView, WindowGameItemsShopModel>
{
    [Inject] readonly Container _container = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly IShopService _shopService = null!;
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IAssetBundleBackgrounds _backgrounds = null!;
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly DaubersShopCategoryManager _daubersShopCategoryManager = null!;
    [Inject] readonly CardSkinsShopCategoryManager _cardSkinsShopCategoryManager = null!;
    [Inject] readonly AvatarFramesShopCategoryManager _avatarFramesShopCategoryManager = null!;
    [Inject] readonly DauberItemViewFactory _dauberItemViewFactory = null!;
    [Inject] readonly CardSkinItemViewFactory _cardSkinItemViewFactory = null!;
    [Inject] readonly AvatarFrameItemViewFactory _avatarFrameItemViewFactory = null!;
    [Inject] readonly WindowFactory _windowFactory = null!;
    [Inject] readonly GameItemsShopConfig _config = null!;

    IItemsCategory? DaubersCategory, CardSkinsCategory, AvatarFramesCategory, current;
    IDisposable? catalogue;

    protected override void OnApplyView(WindowGameItemsShopView view)
    {
        view.OnCoinBalanceClick += OpenCoins;
        view.OnBookletsBalanceClick += OpenBooklets;
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        _membershipManager.CurrentUserMembershipChanged += OnMembership;
        CreateCategories(view);
        Open(Model.Parameters);
        _signalSubscriber.Subscribe<ShopUpdatedSignal>(OnShopUpdated);
        _signalSubscriber.Subscribe<DetailedViewSignal>(OnDetailedView);
        catalogue = _shopService.Initialized.Skip(1).Subscribe(ready =>
        {
            if (ready) Rebuild();
        });
        _currentUserCoinsManager.CoinsAmountChanged += view.UpdateCoinsBalance;
        view.UpdateCoinsBalance(_currentUserCoinsManager.GetCoins());
        _currentUserBookletsManager.BookletsAmountChanged += view.UpdateBookletsBalance;
        view.UpdateBookletsBalance(_currentUserBookletsManager.GetBooklets());
        view.EnableCoinsButton(_config.EnableCoinsButton);
        view.EnableBookletsButton(_config.EnableBookletsButton);
        if (_config.EnableItemShopBackground) _backgrounds.GetBackground(_config.BackgroundId, view.UpdateBackground);
        else view.UpdateBackground(_windowFactory.GetDefaultBackground(view.BackgroundContainer));
    }

    protected override void OnCloseView(WindowGameItemsShopView view)
    {
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
        _membershipManager.CurrentUserMembershipChanged -= OnMembership;
        _signalSubscriber.UnsubscribeAll(this);
        catalogue?.Dispose();
        _currentUserCoinsManager.CoinsAmountChanged -= view.UpdateCoinsBalance;
        _currentUserBookletsManager.BookletsAmountChanged -= view.UpdateBookletsBalance;
        _dauberItemViewFactory.ClearPool();
        _avatarFrameItemViewFactory.ClearPool();
        _cardSkinItemViewFactory.ClearPool();
    }

    protected override void OnDispose() => DisposeCategories();

    void OpenCoins() => _shopManager.ShowShop(ShopTab.Coins);

    void OpenBooklets()
    {
        Close();
        _bookletsManager.OpenBookletPopUp();
    }

    // ---- the tabs

    void CreateCategories(WindowGameItemsShopView view)
    {
        DaubersCategory = _container.Create<DaubersCategory>(this, view.DaubersCategoryView);
        CardSkinsCategory = _container.Create<CardSkinsCategory>(this, view.CardSkinsCategoryView);
        AvatarFramesCategory = _container.Create<AvatarFramesCategory>(this, view.AvatarFramesCategoryView);
    }

    void DisposeCategories()
    {
        DaubersCategory?.Dispose();
        CardSkinsCategory?.Dispose();
        AvatarFramesCategory?.Dispose();
    }

    /// <summary>After the catalogue has changed, the player goes on where he was.</summary>
    void Rebuild()
    {
        if (View is not { } view) return;
        var tab = current == CardSkinsCategory ? 1 : current == AvatarFramesCategory ? 2 : 0;
        current = null;
        DisposeCategories();
        CreateCategories(view);
        SelectCategory(tab switch { 1 => CardSkinsCategory!, 2 => AvatarFramesCategory!, _ => DaubersCategory! });
    }

    void OnShopUpdated(ShopUpdatedSignal signal) => Rebuild();

    public void SelectCategory(IItemsCategory category)
    {
        if (category == current) return;
        // What was seen closely belongs to another tab.
        if (current != null && WindowManager.GetActiveWindow()?.Controller is WindowDetailedController detailed) detailed.Close();
        current?.Hide();
        current = category;
        category.Show();
    }

    static bool IsDauberCategory(WindowGameItemsShopParameters p) => p.ItemsCategoryType == ItemsCategoryType.Dauber;
    static bool IsCardSkinCategory(WindowGameItemsShopParameters p) => p.ItemsCategoryType == ItemsCategoryType.CardSkin;
    static bool IsAvatarFrameCategory(WindowGameItemsShopParameters p) => p.ItemsCategoryType == ItemsCategoryType.AvatarFrame;

    void Open(WindowGameItemsShopParameters? p)
    {
        if (p != null && IsAvatarFrameCategory(p))
            Open(AvatarFramesCategory!, p.AvatarFrameId, _avatarFramesShopCategoryManager.GetBundleByAvatarFrameId,
                p.AvatarFrameCategoryId);
        else if (p != null && IsCardSkinCategory(p))
            Open(CardSkinsCategory!, p.CardSkinId, _cardSkinsShopCategoryManager.GetBundleByCardSkinId, p.CardSkinCategoryId);
        else if (p != null && IsDauberCategory(p))
            Open(DaubersCategory!, p.DauberId, _daubersShopCategoryManager.GetBundleByDauberId, p.DauberCategoryId);
        else SelectCategory(DaubersCategory!);
    }

    void Open(IItemsCategory category, int? item, Func<int, IBundle?> find, int? section)
    {
        SelectCategory(category);
        if (item is { } id)
        {
            if (find(id) is { } bundle) category.CenterOnItemByBundleId(bundle.Id, true);
        }
        else if (section is { } s) category.CenterOnSubCategoryById(s, true);
    }

    // ---- what changes while it is open

    void OnUserInfo(UsersResponse.UserInfo info) => current?.Refresh();
    void OnMembership(Flags membership) => current?.Refresh();

    void OnDetailedView(DetailedViewSignal signal)
    {
        View?.MakeRoom(signal.Bundle != null);
        if (signal.Bundle is { } bundle) current?.Reveal(bundle.Id);
    }
}

public class WindowGameItemsShopView : WindowView<WindowGameItemsShopModel>
{
    const float Right = 14, Beside = 412;

    Button coins = null!, booklets = null!;
    Node shelves = null!, secondContainer = null!;
    bool hasDetail;

    public event Action? OnCoinBalanceClick, OnBookletsBalanceClick;

    public DaubersCategoryView DaubersCategoryView { get; private set; } = null!;
    public CardSkinsCategoryView CardSkinsCategoryView { get; private set; } = null!;
    public AvatarFramesCategoryView AvatarFramesCategoryView { get; private set; } = null!;
    public Node BackgroundContainer { get; private set; } = null!;

    [ViewTemplate("GameItemInventory")]
    static Node Build()
    {
        var view = Build<WindowGameItemsShopView>();
        var screen = view.Node;
        (view.BackgroundContainer, view.secondContainer) = (Kit.Group(screen, "Background"), Kit.Group(screen, "Theme"));
        view.BackgroundContainer.Add<HitArea>();
        var sign = Kit.Kiosk(screen, 300);
        Kit.Text(sign, "", Fonts.Title, new Ink(Hue.Cream, Drop: 2, DropColor: Hue.Sea950)).Inside(24, 0, 24).Localize("LB_ITEM_SHOP");
        var tabs = Kit.Tabs(screen, TabKind.Pill).At(14, 82, 560, 50);
        var toggles = ((string Icon, string Name)[])[("dauber", "Daubers"), ("skin", "Card skins"), ("frame", "Avatar frames")];
        CategoryToggle[] kinds = [.. toggles.Select(t => tabs.Add<CategoryToggle>(t.Name, t.Icon))];
        view.coins = Balance("coin", "Coins", () => view.OnCoinBalanceClick?.Invoke()).At(596, 82, 176, 50);
        view.booklets = Balance("booklet", "Booklets", () => view.OnBookletsBalanceClick?.Invoke()).At(784, 82, 124, 50);
        view.shelves = Kit.Group(screen, "Shelves").Inside(14, 146, Right, 8);
        view.DaubersCategoryView = ItemsCategoryView.Build<DaubersCategoryView>(view.shelves, kinds[0]);
        view.CardSkinsCategoryView = ItemsCategoryView.Build<CardSkinsCategoryView>(view.shelves, kinds[1]);
        view.AvatarFramesCategoryView = ItemsCategoryView.Build<AvatarFramesCategoryView>(view.shelves, kinds[2]);
        view.CloseWindowButton =
            Kit.IconButton(screen, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close").Centred(1300, 33, 46);
        return screen;

        Button Balance(string icon, string name, Action clicked) => Kit.Button(screen, "", ButtonHue.DarkBlue, clicked, icon, 20, name);
    }

    public void UpdateCoinsBalance(long balance) => coins.Caption().Text = CoinsExtensions.MoneyToString(balance);
    public void UpdateBookletsBalance(long balance) => booklets.Caption().Text = $"{Math.Max(0, balance)}";
    public void EnableCoinsButton(bool on) => coins.Node.Active = on;
    public void EnableBookletsButton(bool on) => booklets.Node.Active = on;

    public void UpdateBackground(BackgroundView background)
    {
        background.SetLogoActive(false);
        if (background.Node.Parent == BackgroundContainer) return;
        background.Node.SetParent(secondContainer);
        background.Node.Stretch();
    }

    /// <summary>For the window on the right.</summary>
    public void MakeRoom(bool on)
    {
        hasDetail = on;
        shelves.Inside(14, 146, on ? Beside : Right, 8);
    }

    /// <summary>A key closes that window first.</summary>
    protected override bool Closes(Key key) => !hasDetail && base.Closes(key);

    [ViewSample("GameItemInventory")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowGameItemsShopView>()!;
        foreach (var category in (ItemsCategoryView[])[view.CardSkinsCategoryView, view.AvatarFramesCategoryView, view.DaubersCategoryView])
        {
            category.ApplyModel(new());
            category.Node.Active = category == view.DaubersCategoryView;
        }
        foreach (var path in new[] { "Daubers/DaubersSubCategory", "CardSkins/CardSkinsSubCategory" })
            Templates.FillSample(path, Templates.Build(path, view.DaubersCategoryView.SubCategoryHolder)!);
        Templates.FillSample("Core/SubcategoryToggle",
            Templates.Build("Core/SubcategoryToggle", view.DaubersCategoryView.SubCategoryToggleManager.TogglesContainer)!);
        view.UpdateBackground(Templates.Build("DefaultBackground")!.Get<BackgroundView>()!);
        view.UpdateCoinsBalance(482_500_000);
        view.UpdateBookletsBalance(7);
    }
}

/// <summary>Makes the shop's windows and what stands behind them.</summary>
public class WindowFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public WindowGameItemsShopView CreateGameItemsShopView(Node parent) => Make<WindowGameItemsShopView>("GameItemInventory", parent);
    public WindowDetailedView CreateDetailedView(Node parent) => Make<WindowDetailedView>("WindowDetailedView", parent);

    public BackgroundView GetDefaultBackground(Node parent)
    {
        var background = Make<BackgroundView>("DefaultBackground", parent);
        background.Node.Stretch();
        return background;
    }

    T Make<T>(string name, Node parent) where T : class => CreateObject<T>(resources.GetPrefabPath(name) ?? name, parent);

    [ViewTemplate("DefaultBackground")]
    static Node Build()
    {
        var node = new Node("DefaultBackground").Stretch();
        var background = node.Add<BackgroundView>();
        background.animations = Kit.Scenery(node, Orb.Game.Kit.View.Lobby).Node;
        return node;
    }
}

public class WindowMapper(IWindowRegistration windowRegistration, WindowFactory factory) : IInitializable
{
    public void Initialize()
    {
        windowRegistration.Register<WindowGameItemsShopController>((parent, ready) => ready(factory.CreateGameItemsShopView(parent)));
        windowRegistration.Register<WindowDetailedController>((parent, ready) => ready(factory.CreateDetailedView(parent)));
    }
}
