using Orb.Bingo.Coins;
using Orb.Bingo.IAP;
using Orb.Common.Guest.Registration;
using Orb.Common.Util;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Shop.Mobile;

public class WheelsShopPageModel : Model, IShopPageModel;

public class WheelsShopPageView : ShopPageView<WheelsShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "WheelsShopPage";

    public Node ItemContainerRectTransform => Items;

    [ViewTemplate(Template)] static Node Make() => Build<WheelsShopPageView>().Node;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<WheelsShopPageView>()!;
        foreach (var (product, times) in SampleProducts.Spins.Zip([4, 20, 100]))
        {
            var item = Templates.Build(WheelShopItemView.ITEM_PATH, view.Items)!.Get<WheelShopItemView>()!;
            item.Setup(product, WindowWheelOfFortuneView.SampleSectors(times), product.WheelTypeRaw);
            if (times == 20) item.SetSpinInventoryInfo(2);
            else item.SetNonSpinInventoryInfo();
        }
        view.Arrange();
    }
}

/// <summary>Spins of the wheels that are for sale, and the way to those that the player has.</summary>
public class WheelsShopPageController : Controller<WheelsShopPageView, WheelsShopPageModel>, IFullScreenShopTabManipulation
{
    [Inject] readonly WheelOfFortuneConfig _config = null!;
    [Inject] readonly IWheelOfFortuneManager _manager = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;
    [Inject] readonly WheelShopItemManager _itemManager = null!;
    [Inject] readonly IIAPManagerMobile _iapManager = null!;
    readonly List<WheelShopItemController> _items = [];

    public ShopTab ShopPageType => ShopTab.Wheel;
    public Action? CloseShop { get; set; }

    protected override void OnApplyView(WheelsShopPageView? view)
    {
        CreateItems();
        _iapManager.ProductsUpdated += OnProductsUpdated;
    }

    protected override void OnCloseView(WheelsShopPageView view)
    {
        _iapManager.ProductsUpdated -= OnProductsUpdated;
        _manager.SpinsUpdated -= OnSpinsUpdated;
        ClearItems();
        view.Dispose();
    }

    public void CreateItems()
    {
        foreach (var wheel in _config.PaidWheels)
        {
            var item = _itemManager.CreateItem(View!.ItemContainerRectTransform);
            item.Setup(wheel);
            item.BuyButtonClicked += OnBuyButtonClicked;
            _items.Add(item);
        }
        Arrange();
    }

    void Arrange()
    {
        View!.Arrange();
        View.Tell(_iapManager.Products.Count > 0 ? "" : Text("LB_STORE_CLOSED"));
    }

    /// <summary>The store may answer only after the page has opened.</summary>
    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products)
    {
        for (var i = 0; i < _items.Count; i++) _items[i].Setup(_config.PaidWheels[i]);
        Arrange();
    }

    public void OnBuyButtonClicked(string wheelType, long wheelId, bool fromInventory)
    {
        if (fromInventory)
        {
            _manager.ShowWheelDialog(wheelId, false);
            CloseShop?.Invoke();
        }
        else if (_guestRegistrationManager.MayBuy(() => _manager.BuySpin(wheelType)))
        {
            _manager.SpinsUpdated -= OnSpinsUpdated;
            _manager.SpinsUpdated += OnSpinsUpdated;
            _manager.BuySpin(wheelType);
        }
        else CloseShop?.Invoke();
    }

    /// <summary>The bought wheel waits behind the shop. After a lost connection news of other spins come first.</summary>
    public void OnSpinsUpdated()
    {
        if (!_manager.IsWheelWindowDeferredOpened) return;
        _manager.SpinsUpdated -= OnSpinsUpdated;
        CloseShop?.Invoke();
    }

    public void ClearItems()
    {
        foreach (var item in _items)
        {
            item.BuyButtonClicked -= OnBuyButtonClicked;
            item.Close();
        }
        _items.Clear();
    }
}

// ---- one wheel

public class WheelShopItemManager(IControllerFactory controllerFactory, IWindowManagerFactory windowManagerFactory)
    : ViewManager(controllerFactory, windowManagerFactory)
{
    public WheelShopItemController CreateItem(Node parent) => Open<WheelShopItemController>(null, parent);
}

public class WheelShopItemFactory(Container container) : Factory(container)
{
    public WheelShopItemView CreateItem(Node parent) => CreateObject<WheelShopItemView>(WheelShopItemView.ITEM_PATH, parent);
}

public class WheelShopItemMapper(WheelShopItemManager items, WheelShopItemFactory factory) : IInitializable
{
    public void Initialize() => items.Register<WheelShopItemController>((parent, _, ready) => ready(factory.CreateItem(parent)));
}

public class WheelShopItemModel : Model;

public class WheelShopItemController : Controller<WheelShopItemView, WheelShopItemModel>
{
    [Inject] readonly IWheelOfFortuneManager manager = null!;
    [Inject] readonly WheelOfFortuneConfig config = null!;
    string wheel = "";
    OrbaltProduct? product;
    bool inInventory;

    /// <summary>The wheel's name and id, and whether the player has spins of it.</summary>
    public event Action<string, long, bool>? BuyButtonClicked;

    protected override void OnApplyView(WheelShopItemView? view)
    {
        view!.BuyButtonClicked += OnBuyButtonClicked;
        manager.SpinsUpdated += OnSpinUpdated;
    }

    protected override void OnCloseView(WheelShopItemView view)
    {
        view.BuyButtonClicked -= OnBuyButtonClicked;
        manager.SpinsUpdated -= OnSpinUpdated;
        view.Close();
    }

    public void Setup(string wheelType)
    {
        (wheel, product) = (wheelType, manager.GetProductByWheelType(wheelType));
        UpdateView();
    }

    public void UpdateView()
    {
        var id = manager.GetWheelIdByWheelAssetName(wheel);
        var spins = manager.GetNumberOfSpin(id);
        inInventory = config.EnableSpinInventory && spins > 0;
        View!.Setup(product, manager.GetSectorsByWheelId(id).Values, wheel);
        if (product == null) return;
        if (inInventory) View.SetSpinInventoryInfo(spins);
        else View.SetNonSpinInventoryInfo();
    }

    /// <summary>A wheel that is about to open covers the shop anyway.</summary>
    public void OnSpinUpdated()
    {
        if (!manager.IsWheelWindowDeferredOpened) UpdateView();
    }

    public void OnBuyButtonClicked()
    {
        if (product is { WheelTypeRaw: var name })
            BuyButtonClicked?.Invoke(name, manager.GetWheelIdByWheelAssetName(name), inInventory);
    }
}

public class WheelShopItemView : View<WheelShopItemModel>
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "WheelShopItem";
    const float Wide = 300, High = 506;

    Still booth = null!, picture = null!;
    Label winUpTo = null!;
    Caption winUpToValue = null!;
    Button buyButton = null!;
    BadgeLook spinCounter = null!;
    OrbaltProduct? product;

    public event Action? BuyButtonClicked;

    [ViewTemplate(ITEM_PATH)]
    static Node Build()
    {
        var view = new Node("Wheel") { SizeDelta = new(Wide, High) }.Add<WheelShopItemView>();
        view.booth = Kit.Piece(view.Node, "Booth", static (_, _) => { });
        view.picture = Kit.Piece(view.Node, "Picture", static (_, _) => { }).At(0, 26, Wide, 268);
        view.winUpTo = Kit.Text(view.Node, "", Fonts.Heading, new Ink(SkiaSharp.SKColors.White, Edge: Hue.Sea950, EdgeWidth: 4),
                name: "WinUpTo")
            .At(16, High - 206, Wide - 32, 30);
        view.winUpToValue = Kit.Caption(Kit.Sign(view.Node, "Value", bolts: false).At(20, High - 170, Wide - 40, 68), "coin", "",
            Fonts.Amount.At(36), Hue.SunLight, iconSize: 42, gap: 7).Inside(8, 0, 8);
        view.buyButton = Kit.Button(view.Node, "", ButtonHue.Green, size: 24, name: "Buy").At(20, High - 78, Wide - 40, 58);
        view.buyButton.Clicked += () => view.BuyButtonClicked?.Invoke();
        view.spinCounter = Kit.Badge(view.buyButton.Node, name: "SpinCounter");
        return view.Node;
    }

    /// <param name="sectors">Empty while the game server hasn't told of the wheel.</param>
    public void Setup(OrbaltProduct? ofWheel, IReadOnlyCollection<WOFSector> sectors, string wheelType)
    {
        product = ofWheel;
        Node.Active = ofWheel != null;
        if (ofWheel == null) return;
        SpinShopItem.ShowWheel(picture, wheelType, sectors, 96);
        var metal = WheelMetal.Of(wheelType);
        booth.Show((c, r) => FortuneWheel.Booth(c, r, metal, best: false), 40, ("shop booth", metal.Name));
        winUpTo.Text = Text("LB_WHEEL_OF_FORTUNE_WIN_UP_TO");
        winUpToValue.Text = sectors.Count == 0 ? "" : CoinsExtensions.MoneyToString(SpinShopItem.TopPrize(sectors));
    }

    /// <summary>The player has spins: the button leads to the wheel.</summary>
    public void SetSpinInventoryInfo(int spins)
    {
        buyButton.SetText(Text("LB_WHEEL_OF_FORTUNE_WHEEL_ARROW"));
        spinCounter.Text = "x" + spins;
    }

    public void SetNonSpinInventoryInfo()
    {
        spinCounter.Text = "";
        buyButton.SetText(product?.ProductMetadata?.LocalizedPriceString ?? "");
    }
}
