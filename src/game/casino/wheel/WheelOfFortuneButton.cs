using Orb.Bingo.Timer;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Gift.Hourly;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.WheelOfFortune;

/// <summary>The way to the wheel: how many spins there are, or when the next one comes. It shows as soon as there is either.</summary>
public class WheelOfFortuneButton : RectTransformPanel
{
    public const string Template = "WheelOfFortune/WheelOfFortuneButton";

    Button button = null!;
    Label buttonText = null!, timerText = null!;
    BadgeLook notificationBadge = null!;
    PictureLook _imgButtonBg = null!, _imgLock = null!;
    SKColor _colorLocked = Hue.Hex(0x8FA6B2);

    [NotCopied] IWheelOfFortuneManager? _manager;
    [NotCopied] IIAPManagerBase? _iapManager;
    WheelOfFortuneConfig _config = null!;
    [NotCopied] IHourlyGiftManager? _hourlyGiftManager;
    long _timeInSec = -1;

    /// <summary>It has come or gone.</summary>
    public event Action? Changed;

    [ViewTemplate(Template)]
    internal static Node BuildTile()
    {
        var view = new Node("WheelOfFortune") { SizeDelta = new(104, 112) }.Add<WheelOfFortuneButton>();
        view.button = Kit.BareButton<Button>(view.Node, ButtonHue.Orange, name: "Wheel");
        var look = view.button.Node.Get<ButtonLook>()!;
        look.Radius = 20;
        view._imgButtonBg = Kit.Icon(look.Face, "wheel", shadow: true);
        view._imgButtonBg.Node.Dock(.5f, 1, 0, -9, 58, 58);
        view.buttonText = Kit.Paragraph(look.Face, "", Fonts.Label.At(14), ButtonHue.Orange.Ink, Align.Center);
        view.buttonText.Upright = Upright.Middle;
        view.timerText = Kit.Text(look.Face, "", Fonts.Strong.At(16), ButtonHue.Orange.Ink, name: "Time");
        foreach (var text in new[] { view.buttonText, view.timerText }) text.Node.Dock(.5f, 0, 0, 5, 94, 36);
        view._imgLock = Kit.Icon(view.Node, "lock", shadow: true, name: "Lock");
        view._imgLock.Node.Dock(1, 1, 4, 4, 32, 32);
        view.notificationBadge = Kit.Badge(view.Node, dx: -8, dy: -6);
        (view.timerText.Node.Active, view._imgLock.Node.Active) = (false, false);
        return view.Node;
    }

    /// <summary>On large screens it stands in a row of buttons.</summary>
    [ViewTemplate(Template + "_windows")]
    static Node BuildWide()
    {
        var view = new Node("WheelOfFortune") { SizeDelta = new(206, 46) }.Add<WheelOfFortuneButton>();
        view.button = Kit.BareButton<Button>(view.Node, ButtonHue.Orange, name: "Wheel");
        var face = view.button.Node.Get<ButtonLook>()!.Face;
        view._imgButtonBg = Kit.Icon(face, "wheel").Centred(25, 20, 30);
        view.buttonText = Kit.Text(face, "", Fonts.Button.At(16), ButtonHue.Orange.Ink);
        view.timerText = Kit.Text(face, "", Fonts.Strong.At(17), ButtonHue.Orange.Ink, name: "Time");
        foreach (var text in new[] { view.buttonText, view.timerText }) text.Inside(44, 0, 14);
        view._imgLock = Kit.Icon(view.Node, "lock", shadow: true, name: "Lock");
        view._imgLock.Node.Dock(1, 1, 4, 6, 28, 28);
        view.notificationBadge = Kit.Badge(view.Node, dx: -6, dy: -6);
        (view.timerText.Node.Active, view._imgLock.Node.Active) = (false, false);
        return view.Node;
    }

    /// <summary>With a spin, without one, and not yet open.</summary>
    [ViewSample(Template)]
    static void Sample(Node node)
    {
        WheelOfFortuneButton Next(float x) => Templates.Build(Template, node.Parent!)!.At(x, 320, 104, 112).Get<WheelOfFortuneButton>()!;
        var (ready, waiting, locked) = (node.At(480, 320, 104, 112).Get<WheelOfFortuneButton>()!, Next(614), Next(748));
        foreach (var one in new[] { ready, waiting, locked }) one.buttonText.Text = Text("LB_WHEEL_OF_FORTUNE");
        ready.notificationBadge.Count = 1;
        (waiting.timerText.Node.Active, waiting.buttonText.Node.Active, waiting.timerText.Text) = (true, false, 13_572L.ConvertToClock());
        locked.ShowLock(true);
    }

    public void Init(WheelOfFortuneConfig config, IHourlyGiftManager hourlyGiftManager)
    {
        Node.Active = false;
        if (!config.Enabled || _manager != null) return;
        (_config, _hourlyGiftManager, _manager, _iapManager) =
            (config, hourlyGiftManager, Features.Service<IWheelOfFortuneManager>(), Features.Service<IIAPManagerMobile>());
        buttonText.Text = Text("LB_WHEEL_OF_FORTUNE");
        _manager.TimerUpdated += ShowTime;
        _manager.SpinsUpdated += ShowSpins;
        _manager.SpinReceived += OnSpin;
        _manager.WindowIsReady += OnWindowIsReady;
        _manager.OnUnlockEvent += ShowLock;
        _iapManager.ProductsUpdated += OnProducts;
        hourlyGiftManager.TimedGiftIsReadyToClaim += ShowGift;
        button.Clicked += OnClick;
        ShowLock(_manager.IsLockedByLevel);
        ShowSpins();
    }

    protected override void OnDestroy()
    {
        if (_manager == null) return;
        _manager.TimerUpdated -= ShowTime;
        _manager.SpinsUpdated -= ShowSpins;
        _manager.SpinReceived -= OnSpin;
        _manager.WindowIsReady -= OnWindowIsReady;
        _manager.OnUnlockEvent -= ShowLock;
        _iapManager!.ProductsUpdated -= OnProducts;
        _hourlyGiftManager!.TimedGiftIsReadyToClaim -= ShowGift;
        button.Clicked -= OnClick;
    }

    void OnSpin(long wheel, long spin, int sector) => ShowSpins();
    void OnProducts(IReadOnlyList<OrbaltProduct> products) => ShowSpins();
    void OnWindowIsReady() => button.Interactable = true;

    void ShowSpins()
    {
        var (total, forSale) = (_manager!.GetTotalNumberOfSpins(), _manager.IsAnyProductAvailableForBuying());
        OrbLog.Log(LogType.WheelOfFortune, LogLevel.Debug, "SpinsNumber - {0} || BuyProducts: {1}", total, forSale);
        notificationBadge.Count = _manager.IsLockedByLevel ? 0 : total;
        if (Node.Active != (total >= 1 || forSale))
        {
            Node.Active = !Node.Active;
            Changed?.Invoke();
        }
        ShowTime(_timeInSec);
    }

    void ShowTime(long seconds)
    {
        _timeInSec = seconds;
        var shown = _config.EnableEntryButtonTimer && seconds != -1 && !_manager!.IsLockedByLevel
            && !_manager.IsSpinAvailable(_manager.GetWheelIdByTypeId((long)WOFType.classic));
        (timerText.Node.Active, buttonText.Node.Active) = (shown, !shown);
        if (shown) timerText.Text = Math.Max(0, seconds).ConvertToClock();
    }

    /// <summary>A gift of spins is waiting.</summary>
    void ShowGift()
    {
        if (_hourlyGiftManager!.TimerGiftType == HourlyGiftType.WofTimed) notificationBadge.Text = "!";
    }

    void ShowLock(bool locked)
    {
        _imgButtonBg.Tint = locked ? _colorLocked : SKColors.White;
        (_imgLock.Node.Active, notificationBadge.Node.Active) = (locked, !locked);
    }

    void OnClick()
    {
        button.Interactable = false;
        if (!_manager!.IsLockedByLevel)
        {
            _manager.ShowWheelDialog(true);
            return;
        }
        static string Strong(string text) => $"<b>{text}</b>";
        Features.Windows.Open<WindowFeatureUnlockDialogController>(new WindowFeatureUnlockParameters
        {
            Title = Text("LB_WHEEL_OF_FORTUNE"), ButtonConfirmText = Text("LB_OK"), OnConfirm = _manager.CloseCurrentWheel,
            IsUnlock = false, ShowClose = false,
            Info = Text("LB_FEATURE_UNLOCKED_AT").Replace("<level>", Strong($"{_config.UnlockLevel}"))
                .Replace("<feature>", Strong(Text("LB_WHEEL_OF_FORTUNE"))),
        });
        button.Interactable = true;
    }
}
