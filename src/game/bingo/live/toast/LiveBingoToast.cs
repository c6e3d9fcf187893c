using Orb.Bingo.Toast;
using Orb.Common.CallToAction;
using Orb.Common.Client;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo.Toast;

public class LiveBingoToastConfig : Config
{
    /// <summary>Seconds.</summary>
    [Config(Name = "LIVEBINGO_NOTIFICATION_SHOWNTIME")] public int ToasterShowTime { get; set; } = 5;
}

public interface ILiveBingoToastManager : IDisposable, IClearable;

/// <summary>Tells the player that a live game begins, once until he signs out.</summary>
public class LiveBingoToastManager : ILiveBingoToastManager
{
    readonly ILiveBingoManager _liveBingoManager;
    readonly IToastManager _toastManager;
    readonly Lazy<ILiveScreen> _liveScreen;
    bool _liveBingoNotifyIsDisplayed;
    ButtonAction? _liveBingoButtonAction;

    public LiveBingoToastManager(ILiveBingoManager liveBingoManager, IToastManager toastManager, Lazy<ILiveScreen> liveScreen)
    {
        (_liveBingoManager, _toastManager, _liveScreen) = (liveBingoManager, toastManager, liveScreen);
        _liveBingoManager.OnAPIUpdated += StoreLiveBingoCallToActionAPI;
        _liveBingoManager.OnCMUpdated += StoreLiveBingoCallToActionCM;
        _liveBingoManager.OnStatusChanged += OnLiveBingoStatusChanged;
        _liveBingoManager.OnTimerFinished += ShowLiveBingoStartedToast;
    }

    public void Dispose()
    {
        _liveBingoManager.OnAPIUpdated -= StoreLiveBingoCallToActionAPI;
        _liveBingoManager.OnCMUpdated -= StoreLiveBingoCallToActionCM;
        _liveBingoManager.OnStatusChanged -= OnLiveBingoStatusChanged;
        _liveBingoManager.OnTimerFinished -= ShowLiveBingoStartedToast;
    }

    public void Clear() => _liveBingoNotifyIsDisplayed = false;

    void StoreLiveBingoCallToActionAPI(LiveBingoResponse response) => _liveBingoButtonAction = new() { openLiveBingo = "true" };
    void StoreLiveBingoCallToActionCM(LiveBingoFeature feature) => _liveBingoButtonAction = feature.CallToAction?.buttonAction;
    void OnLiveBingoStatusChanged(string status)
    {
        if (status == "started") ShowLiveBingoStartedToast();
    }

    void ShowLiveBingoStartedToast()
    {
        if (_liveBingoNotifyIsDisplayed || _liveBingoButtonAction == null) return;
        _liveBingoNotifyIsDisplayed = true;
        // Only phones have the stage; and whoever waits before its curtain sees it rise.
        if (Env.IsWebOrWindows && _liveBingoButtonAction.openLiveBingo != null || _liveScreen.Value.IsVisible) return;
        _toastManager.OpenToast(new LiveBingoStartedToastOpenData(_liveBingoButtonAction));
    }
}

public class LiveBingoStartedToastOpenData(ButtonAction callToAction) : ToastOpenData
{
    public ButtonAction CallToAction => callToAction;
}

public class LiveBingoStartedToastView : ToastView<ToastModel<LiveBingoStartedToastOpenData>, LiveBingoStartedToastOpenData>;

public class LiveBingoStartedToastController : ToastController<LiveBingoStartedToastView, ToastModel<LiveBingoStartedToastOpenData>,
    LiveBingoStartedToastOpenData>
{
    [Inject] readonly LiveBingoToastConfig _config = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ICallToActionManager _callToActionManager = null!;

    protected override void OnApplyView(LiveBingoStartedToastView view)
    {
        Model.LifeTime = _config.ToasterShowTime;
        Model.Icon.Value = Pictures.Get("icons/live");
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_LIVEBINGO_NOTIFICATION_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_LIVEBINGO_NOTIFICATION_DEFAULT_MESSAGE");
        (Model.GreenButtonEnabled.Value, Model.GreenButtonText.Value) =
            (true, _localizationManager.GetTextValue("LB_LIVEBINGO_NOTIFICATION_WATCH_BUTTON_TEXT"));
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        _callToActionManager.PerformAction(Model.OpenData.CallToAction, Close);
        Close();
    }
}

public class LiveBingoToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<LiveBingoStartedToastController, LiveBingoStartedToastView, LiveBingoStartedToastOpenData>();
        Container.Bind<LiveBingoToastManager>();
    }
}
