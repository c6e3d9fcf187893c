using Orb.Bingo.Game;
using Orb.Bingo.Toast;
using Orb.Common.Gift.Hourly;
using Orb.Common.Push;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.Gift.Notifications;

public class GiftToastConfig : Config
{
    [Config(Name = "CLAIM_HOURLY_GIFT_DELAY_SEC")] public int ClaimHourlyGiftDelaySec { get; set; } = 10;
}

public interface IHourlyGiftToastManager : IClearable;

/// <summary>Tells the player that a gift waits for him, once for each gift: its time starts over in every room.</summary>
public class HourlyGiftToastManager : IHourlyGiftToastManager, IDisposable
{
    readonly IToastManager _toastManager;
    readonly IHourlyGiftManager _hourlyGiftManager;
    [Inject(Optional = true)] readonly OneSignalManager? _push = null;
    bool _told;

    public HourlyGiftToastManager(IToastManager toastManager, IHourlyGiftManager hourlyGiftManager)
    {
        (_toastManager, _hourlyGiftManager) = (toastManager, hourlyGiftManager);
        _hourlyGiftManager.TimedGiftIsReadyToClaim += ShowHourlyGiftToast;
        _hourlyGiftManager.GiftAvailableIn += OnTime;
    }

    public void Dispose()
    {
        _hourlyGiftManager.TimedGiftIsReadyToClaim -= ShowHourlyGiftToast;
        _hourlyGiftManager.GiftAvailableIn -= OnTime;
    }

    public void Clear() => _told = false;
    void OnTime(int seconds) => _told &= seconds <= 0;

    void ShowHourlyGiftToast()
    {
        if (!_hourlyGiftManager.GiftNeedsToBeClaimed) return;
        // Nobody needs to be called back to a game that he plays.
        _push?.CancelNotifications(ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID);
        if (_told) return;
        _told = true;
        _toastManager.OpenToast(new HourlyGiftReadyToastOpenData(collected: () => !_told));
    }
}

public class HourlyGiftReadyToastOpenData(Func<bool> collected) : ToastOpenData
{
    public override bool IsOver => collected();
}

public class HourlyGiftReadyToastModel : ToastModel<HourlyGiftReadyToastOpenData>;

public class HourlyGiftReadyToastView : ToastView<HourlyGiftReadyToastModel, HourlyGiftReadyToastOpenData>;

public class HourlyGiftReadyToastController : ToastController<HourlyGiftReadyToastView, HourlyGiftReadyToastModel,
    HourlyGiftReadyToastOpenData>
{
    [Inject] readonly ILocalizationManager _texts = null!;
    [Inject] readonly IHourlyGiftManager _hourlyGiftManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ScreenGameBase _screenGame = null!;
    [Inject] readonly GiftToastConfig _config = null!;

    protected override void OnApplyView(HourlyGiftReadyToastView view)
    {
        // Where the cards daub themselves, nobody looks for buttons.
        var collects = _hourlyGiftManager.GiftNeedsToBeClaimed
            && (!_screenGame.IsVisible || _gameManager.DaubingMode.Value == DaubingMode.Manual);
        Model.LifeTime = _config.ClaimHourlyGiftDelaySec;
        Model.Icon.Value = Pictures.Get("icons/gift");
        (Model.GreenButtonEnabled.Value, Model.RedButtonEnabled.Value) = (collects, false);
        Model.TitleText.Value = _texts.GetTextValue("LB_HOURLY_GIFT_NOTIFY_TITLE");
        var spins = _hourlyGiftManager.TimerGiftType == HourlyGiftType.WofTimed;
        Model.DescriptionText.Value =
            _texts.GetTextValue("LB_HOURLY_GIFT_NOTIFY_" + (spins ? "SPINS" : collects ? "MANUAL" : "AUTO") + "_TEXT");
        if (collects) Model.GreenButtonText.Value = _texts.GetTextValue("LB_COLLECT");
        base.OnApplyView(view);
        // Collected elsewhere: the next one is on its way.
        _hourlyGiftManager.TimedGiftUpdated += Close;
    }

    protected override void OnCloseView(HourlyGiftReadyToastView view)
    {
        base.OnCloseView(view);
        _hourlyGiftManager.TimedGiftUpdated -= Close;
    }

    protected override void ButtonGreenClick()
    {
        _hourlyGiftManager.CollectTimedGift();
        Close();
    }
}

public class GiftToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<HourlyGiftReadyToastController, HourlyGiftReadyToastView, HourlyGiftReadyToastOpenData>();
        Container.Bind<HourlyGiftToastManager>();
    }
}
