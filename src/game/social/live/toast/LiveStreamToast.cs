using Orb.Bingo.Toast;
using Orb.Common.Client.content;
using Orb.Common.Core;
using Orb.Common.LiveStream.Hosted.Mobile;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Toast.Mobile;

public class LiveStreamToastConfig : Config
{
    /// <summary>Seconds.</summary>
    [Config(Name = "LIVESTREAM_NOTIFICATION_SHOWNTIME")] public int ToasterShowTime { get; set; } = 5;
    [Config(Name = "ENABLE_LIVESTREAM_NOTIFICATION")] public bool EnableNotification { get; set; }
}

public interface ILiveStreamToastManager : IClearable, IDisposable;

/// <summary>Tells of each show once. One that runs already when the game starts is told of as soon as the player can see it.</summary>
public class LiveStreamToastManager : ILiveStreamToastManager
{
    readonly IToastManager _toastManager;
    readonly ILiveStreamManager _liveStreamManager;
    readonly LiveStreamToastConfig _config;
    readonly IMessageSubscriber _messageSubscriber;
    [Inject] readonly Lazy<ContentPane> _contentPane = null!;
    bool _liveStreamStartedToastAlreadyShownOnce, _gameLoaded, _toastWasTriggeredDuringLoading;

    public LiveStreamToastManager(IToastManager toastManager, ILiveStreamManager liveStreamManager, LiveStreamToastConfig config,
        IMessageSubscriber messageSubscriber)
    {
        _toastManager = toastManager;
        _liveStreamManager = liveStreamManager;
        _config = config;
        _messageSubscriber = messageSubscriber;
        _liveStreamManager.OnRegularLiveStreamStart += ShowLiveStreamToast;
        _liveStreamManager.OnHostedLiveStreamReceived += OnHosted;
        _liveStreamManager.OnLiveStreamFinished += SetLiveStreamNotifyNotDisplayed;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose()
    {
        _liveStreamManager.OnRegularLiveStreamStart -= ShowLiveStreamToast;
        _liveStreamManager.OnHostedLiveStreamReceived -= OnHosted;
        _liveStreamManager.OnLiveStreamFinished -= SetLiveStreamNotifyNotDisplayed;
        _messageSubscriber.UnsubscribeAll(this);
    }

    public void Clear() => SetLiveStreamNotifyNotDisplayed();

    void SetLiveStreamNotifyNotDisplayed()
        => _liveStreamStartedToastAlreadyShownOnce = _toastWasTriggeredDuringLoading = false;

    /// <summary>In the room itself it begins before the player's eyes.</summary>
    void OnHosted(LiveStreamResponse.LiveData live, LiveStreamResponse.HostData? hosts)
    {
        if (!_contentPane.Value.IsScreenGameVisible) ShowLiveStreamToast();
    }

    void ShowLiveStreamToast()
    {
        if (_liveStreamStartedToastAlreadyShownOnce || !_config.EnableNotification) return;
        if (!_gameLoaded)
        {
            _toastWasTriggeredDuringLoading = true;
            return;
        }
        (_liveStreamStartedToastAlreadyShownOnce, _toastWasTriggeredDuringLoading) = (true, false);
        _toastManager.OpenToast(new LiveStreamStartedToastOpenData());
    }

    void OnLoaded(SLoadedSync m)
    {
        if (m.IsReloading) return;
        _gameLoaded = true;
        if (_toastWasTriggeredDuringLoading) ShowLiveStreamToast();
    }
}

public class LiveStreamStartedToastOpenData : ToastOpenData;

public class LiveStreamStartedToastView : ToastView<ToastModel<LiveStreamStartedToastOpenData>, LiveStreamStartedToastOpenData>;

public class LiveStreamStartedToastController
    : ToastController<LiveStreamStartedToastView, ToastModel<LiveStreamStartedToastOpenData>, LiveStreamStartedToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ILiveStreamManager _liveStreamManager = null!;
    [Inject] readonly IHostedLiveStreamManagerMobile _hostedLiveStreamManager = null!;
    [Inject] readonly LiveStreamToastConfig _config = null!;

    protected override void OnApplyView(LiveStreamStartedToastView view)
    {
        Model.LifeTime = _config.ToasterShowTime;
        Model.Icon.Value = Pictures.Get("icons/stage");
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_LIVESTREAM_NOTIFICATION_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_LIVESTREAM_NOTIFICATION_DEFAULT_MESSAGE");
        (Model.GreenButtonEnabled.Value, Model.GreenButtonText.Value) =
            (true, _localizationManager.GetTextValue("LB_LIVESTREAM_NOTIFICATION_WATCH_BUTTON_TEXT"));
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        // The player may have gone to the room meanwhile, where it plays above the chat.
        if (!_hostedLiveStreamManager.HostStreamRunning) _liveStreamManager.ShowDialogMode();
        base.ButtonGreenClick();
        Close();
    }
}

public class LiveStreamToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<LiveStreamStartedToastController, LiveStreamStartedToastView, LiveStreamStartedToastOpenData>();
        Container.Bind<LiveStreamToastManager>();
    }
}
