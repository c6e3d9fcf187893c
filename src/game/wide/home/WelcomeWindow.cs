using Orb.Bingo.Backgrounds;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Header;
using Orb.Bingo.Javascript.Request;
using Orb.Common.News;
using Orb.Common.Client.content.header;
using Orb.Bingo.Pomby;
using Orb.Bingo.Room;
using Orb.Bingo.Support;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Banners;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Common.Guest.Registration;
using Orb.Common.SoundEngine;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Welcome;

/// <summary>What the home screen shows. The last four buttons belong to operators with a web page.</summary>
public class WelcomeConfig : Config, IBackgroundConfig, IPombyConfig
{
    [Config(Name = "LOBBY_THEME_BG")] public int BackgroundId { get; set; }
    [Config(Name = "ENABLE_WELCOME_POMBY")] public bool EnableWelcomePomby { get; set; }
    [Config(Name = "WELCOME_THEME_POMBY")] public int PombyId { get; set; }
    [Config(Name = "ENABLE_WEBGL_FEEDBACK")] public bool EnableFeedback { get; set; }
    [Config(Name = "ENABLE_REVERT_TO_FLASH_BUTTON")] public bool EnableRevertToFlashButton { get; set; }
    [Config(Name = "REVERT_TO_FLASH_JS")] public string RevertToFlashJavascriptEvent { get; set; } = "";
    [Config(Name = "ENABLE_DOUBLE_BINGO_BUTTON_WELCOME_SCREEN")] public bool EnableDoubleBingoButtonScreen { get; set; }
    [Config(Name = "DOUBLE_BINGO_FLASH_PORT")] public int DoubleBingoFlashPort { get; set; }
}

public class WelcomeManager(IWindowManager _windowManager) : IWelcomeManager
{
    WelcomeWindowController? _window;

    public void OpenWindow()
    {
        // It may still wait for its turn.
        if (_window is not { State: WindowState.None or WindowState.Open }) _window = _windowManager.Open<WelcomeWindowController>();
    }

    public void CloseWindow()
    {
        _window?.Close();
        _window = null;
    }
}

public class WelcomeWindowModel : WindowModel;

/// <summary>Home: the way to the rooms, and what is new today.</summary>
[WindowLayer(WindowLayer.Screen)]
public class WelcomeWindowController : WindowController<WelcomeWindowView, WelcomeWindowModel>, IPlace
{
    [Inject] readonly WelcomeConfig _welcomeConfig = null!;
    [Inject] readonly IBannersManager _bannersManager = null!;
    [Inject] readonly INewsManager _newsManager = null!;
    [Inject] readonly IAssetBundlePomby _assetBundlePomby = null!;
    [Inject] readonly IAssetBundleBackgrounds _assetBundleBackgrounds = null!;
    [Inject] readonly WheelOfFortuneConfig _wheelOfFortuneConfig = null!;
    [Inject] readonly IHourlyGiftManager _hourlyGiftManager = null!;
    [Inject] readonly IGiftManager _giftManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IJavascriptRequestManager _page = null!;
    [Inject] readonly IBingoSupportManager _supportManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;
    [Inject] readonly Lazy<ContentPane> _contentPane = null!;
    [Inject] readonly Lazy<HeaderBase> _header = null!;

    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;

    List<BannerController> _banners = [];
    GiftTimer? _giftTimer;

    protected override void OnApplyView(WelcomeWindowView view)
    {
        // Among the windows, it would cover the header.
        if (_contentPane.Value.GetView<ContentPaneWebView>() is { } pane) view.Node.SetParent(pane.HomePanel);
        view.PlayPressed += Play;
        _bannersManager.OnBannersUpdated += UpdateBanners;
        UpdateBanners();
        view.Offer(view.feedback, _welcomeConfig.EnableFeedback, _supportManager.SendFeedback);
        view.Offer(view.revertToFlash, _welcomeConfig.EnableRevertToFlashButton,
            () => _page.CallJsFunction(_welcomeConfig.RevertToFlashJavascriptEvent));
        view.Offer(view.playDouble, _welcomeConfig.EnableDoubleBingoButtonScreen, PlayDouble);
        view.Offer(view.buttonNews, _newsManager.Enabled, () => _newsManager.ShowNewsDialog(0));
        _newsManager.NewArticlesCountChanged += view.ShowNewArticles;
        view.ShowNewArticles(_newsManager.NewArticles);
        if (_welcomeConfig.EnableWelcomePomby) _assetBundlePomby.GetPomby(_welcomeConfig.PombyId, view.SetPomby);
        _assetBundleBackgrounds.GetBackground(_welcomeConfig.BackgroundId, view.SetBackground);
        view.buttonWheelOfFortune.Init(_wheelOfFortuneConfig, _hourlyGiftManager);
        _soundManager.SetMuted(false, AudioGroup.SfxLobby);
        _header.Value.Show();
        (_header.Value as HeaderWeb)?.Rise(true);
        _giftTimer = new(view.FrameGiftTimer, _membershipManager, _hourlyGiftManager, _guestRegistrationManager, withSeconds: false);
        _hourlyGiftManager.UpdateTimer();
    }

    protected override void OnCloseView(WelcomeWindowView view)
    {
        _soundManager.SetMuted(true, AudioGroup.SfxLobby);
        (_header.Value as HeaderWeb)?.Rise(false);
        _bannersManager.OnBannersUpdated -= UpdateBanners;
        _newsManager.NewArticlesCountChanged -= view.ShowNewArticles;
        foreach (var banner in _banners) banner.Dispose();
        _giftTimer?.Dispose();
        _giftManager.ShowGiftsIfNeeded();
    }

    void Play()
    {
        Close();
        _contentPane.Value.ShowScreenLobby();
    }

    void UpdateBanners() => _bannersManager.Create(_bannersManager.AllowedBannerModels, banners =>
    {
        foreach (var banner in _banners) banner.Dispose();
        _banners = banners;
        View?.SetBanners(banners);
    });

    void PlayDouble()
    {
        if (_roomManager.GetRoom(_welcomeConfig.DoubleBingoFlashPort) is not { } room) return;
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = _texts.GetTextValue("LB_DOUBLE_BINGO_WARNING"), Width = 260,
            Buttons =
            [
                new()
                {
                    Label = _texts.GetTextValue("LB_YES"), Color = ConfirmationButtonColor.Green,
                    Action = () => _page.CallJsFunction($"roomJump({room.Port})")
                },
                new() { Label = _texts.GetTextValue("LB_NO"), Color = ConfirmationButtonColor.Red },
            ],
        });
    }
}

public class WelcomeWindowInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) return;
        Container.Bind<WelcomeManager>().Lazy();
        Container.BindWindow<WelcomeWindowController>("lobby/background_main");
    }
}
