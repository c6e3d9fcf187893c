using Orb.Bingo.IAP;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Sounds;
using Orb.Common.Guest.Registration;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

public class WindowSpinShopModel : ParameterizedWindowModel<WindowSpinShopParameters>;

/// <summary>Three better wheels, for money.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowSpinShopController : WindowController<WindowSpinShopView, WindowSpinShopModel>
{
    [Inject] readonly IWheelOfFortuneManager _manager = null!;
    [Inject] readonly WheelOfFortuneConfig _config = null!;
    [Inject] readonly IJavascriptRequestManager _javascriptRequestManager = null!;
    [Inject] readonly AssetBundleBingoSounds _sounds = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;
    [Inject] readonly IIAPManagerMobile _iapManager = null!;
    bool _showHideCurtainsOnClose = true;

    protected override void OnApplyView(WindowSpinShopView view)
    {
        base.OnApplyView(view);
        view.OnBuySpin += BuySpin;
        view.OnPlaySound += PlaySound;
        _manager.SpinsUpdated += UpdateWheels;
        _iapManager.ProductsUpdated += OnProductsUpdated;
        UpdateWheels();
    }

    /// <summary>Prices may come only after the shop has opened.</summary>
    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products) => UpdateWheels();

    /// <summary>A wheel without a product or without prizes isn't for sale.</summary>
    void UpdateWheels()
    {
        var products = new Dictionary<string, OrbaltProduct>();
        var prizes = new Dictionary<string, IReadOnlyCollection<WOFSector>>();
        foreach (var name in _config.PaidWheels)
        {
            var sectors = _manager.GetSectorsByWheelId(_manager.GetWheelIdByWheelAssetName(name));
            if (_manager.GetProductByWheelType(name) is not { } product || sectors.Count == 0) continue;
            products[product.WheelTypeRaw] = product;
            prizes[product.WheelTypeRaw] = sectors.Values;
        }
        View?.UpdateWheelButtons(products, prizes);
    }

    protected override void OnCloseView(WindowSpinShopView view)
    {
        view.OnPlaySound -= PlaySound;
        _manager.SpinsUpdated -= UpdateWheels;
        _iapManager.ProductsUpdated -= OnProductsUpdated;
        _javascriptRequestManager.CallJsFunction("Orb.Hook.trigger('wofScreenClosed');");
        if (_showHideCurtainsOnClose) view.ShowHideCurtainsOnWindowClosing();
        else view.ShowCurtains();
        base.OnCloseView(view);
    }

    public void BuySpin(string wheelName)
    {
        if (_guestRegistrationManager.MayBuy(() => _manager.BuySpin(wheelName))) _manager.BuySpin(wheelName);
        else Close();
    }

    public void PlaySound(string soundName) => _sounds.PlayWofSound(soundName);

    /// <summary>The curtains stay closed for the wheel that comes next.</summary>
    public void CloseBeforeWheel()
    {
        _showHideCurtainsOnClose = false;
        Close();
    }
}

public class WindowSpinShopView : WindowView<WindowSpinShopModel>
{
    public const string Template = "WheelOfFortune/SpinShop/SpinShop";

    static readonly (string Name, string Title)[] wheels =
    [
        (nameof(WoFType.silver), "LB_WOF_SHOP_SILVER"), (nameof(WoFType.golden), "LB_WOF_SHOP_GOLDEN"),
        (nameof(WoFType.diamond), "LB_WOF_SHOP_DIAMOND"),
    ];

    readonly List<SpinShopItem> shopButtons = [];
    Label titleText = null!;
    Curtains _curtains = null!;
    Node items = null!;
    [NotCopied] Delay? unlockButtonsTween;

    public event Action<string>? OnBuySpin, OnPlaySound;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowSpinShopView>();
        // What lies behind the curtains isn't there for the player.
        view.Node.Add<HitArea>();
        var scene = Kit.Group(view.Node, "Scene");
        Templates.Build("background/87/Background", scene);
        view.items = Kit.Group(scene, "Wheels");
        for (var i = 0; i < wheels.Length; i++)
        {
            var (name, title) = wheels[i];
            view.shopButtons.Add(SpinShopItem.Build(view.items, name, title, best: i == 1));
        }
        view.Arrange();
        view.titleText = Kit.Text(Kit.Kiosk(scene, 360, bulbs: true), "", Fonts.Title.At(32),
            new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), name: "Title").Inside(22, 0, 22);
        view.CloseWindowButton = WheelScene.Close(scene);
        view._curtains = Curtains.Build(view.Node, scene);
        WindowWOFTransitionController.Build(view.Node, Curtains.Whole, Curtains.Whole);
        return view.Node;
    }

    void Arrange()
    {
        const float gap = 36;
        var shown = shopButtons.FindAll(i => i.Node.Active);
        var x = 667 - (shown.Count * (SpinShopItem.Wide + gap) - gap) / 2;
        foreach (var item in shown)
        {
            item.At(x, 122, SpinShopItem.Wide, SpinShopItem.High);
            x += SpinShopItem.Wide + gap;
        }
    }

    protected override void OnStartEvent()
    {
        base.OnStartEvent();
        titleText.Text = Text("LB_WHEEL_OF_FORTUNE_SPIN_SHOP_TITLE");
    }

    protected override void OnShowBeginEvent()
    {
        base.OnShowBeginEvent();
        CloseWindowButton!.Interactable = false;
        if (Model.Parameters.FullCurtainsAnimation) ShowHideCurtainsOnWindowOpening();
        else HideCurtains();
    }

    protected override void OnShowEndEvent()
    {
        base.OnShowEndEvent();
        CloseWindowButton!.Interactable = true;
    }

    protected override void OnDestroyEvent()
    {
        base.OnDestroyEvent();
        unlockButtonsTween?.Cancel();
    }

    public void UpdateWheelButtons(IReadOnlyDictionary<string, OrbaltProduct> products,
        IReadOnlyDictionary<string, IReadOnlyCollection<WOFSector>> prizes)
    {
        for (var i = 0; i < wheels.Length; i++)
            shopButtons[i].Init(products.GetValueOrDefault(wheels[i].Name), prizes.GetValueOrDefault(wheels[i].Name) ?? [],
                BuyButtonClicked);
        Arrange();
    }

    public void BuyButtonClicked(string wheelName)
    {
        LockAllButtons();
        unlockButtonsTween?.Cancel();
        unlockButtonsTween = Delay.Call(2, UnLockAllButtons);
        OnBuySpin?.Invoke(wheelName);
    }

    public void LockAllButtons() => Enable(false);
    public void UnLockAllButtons() => Enable(true);

    void Enable(bool on)
    {
        if (!Destroyed) items.GetOrAdd<CanvasGroup>().Interactive = on;
    }

    public void PlayAnimationSound(string soundName) => OnPlaySound?.Invoke(soundName);
    public void ShowCurtains() => _curtains.ShowCurtains();
    public void HideCurtains() => _curtains.HideCurtains();
    public void ShowHideCurtainsOnWindowOpening() => _curtains.ShowHideCurtainsOnWindowOpening();
    public void ShowHideCurtainsOnWindowClosing() => _curtains.ShowHideCurtainsOnWindowClosing();

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new WindowSpinShopParameters());
        var products = SampleProducts.Spins.ToDictionary(p => p.WheelTypeRaw);
        node.Get<WindowSpinShopView>()!.UpdateWheelButtons(products, new Dictionary<string, IReadOnlyCollection<WOFSector>>
        {
            ["silver"] = WindowWheelOfFortuneView.SampleSectors(4), ["golden"] = WindowWheelOfFortuneView.SampleSectors(20),
            ["diamond"] = WindowWheelOfFortuneView.SampleSectors(100),
        });
    }
}
