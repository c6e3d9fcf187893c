using Orb.Bingo.Toast;
using Orb.Common.CallToAction;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.Announcement;

public class AnnouncementToastConfig : Config
{
    [Config(Name = "ANNOUNCEMENT_TOAST_DELAY_SEC")] public int AnnouncementToastDelay { get; set; } = 5;
}

public interface IAnnouncementToastManager;

/// <summary>Shows the announcements that are meant for everybody's eyes.</summary>
public class AnnouncementToastManager : IAnnouncementToastManager, IDisposable
{
    const string Kind = "toaster";

    readonly IMessageSubscriber _messageSubscriber;
    readonly IToastManager _toastManager;

    public AnnouncementToastManager(IMessageSubscriber messageSubscriber, IToastManager toastManager)
    {
        (_messageSubscriber, _toastManager) = (messageSubscriber, toastManager);
        _messageSubscriber.Subscribe<SAnnouncementSync>(ShowAnnouncementToast);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void ShowAnnouncementToast(SAnnouncementSync message)
    {
        if (message.Announcement.type == Kind) _toastManager.OpenToast(new AnnouncementToastOpenData(message.Announcement));
    }
}

public class AnnouncementToastOpenData(AnnouncementDTO announcement) : ToastOpenData
{
    public readonly AnnouncementDTO AnnouncementDto = announcement;
}

public class AnnouncementToastModel : ToastModel<AnnouncementToastOpenData>;

public class AnnouncementToastView : ToastView<AnnouncementToastModel, AnnouncementToastOpenData>;

public class AnnouncementToastController : ToastController<AnnouncementToastView, AnnouncementToastModel, AnnouncementToastOpenData>
{
    [Inject] readonly ICallToActionManager _callToActionManager = null!;
    [Inject] readonly AnnouncementToastConfig _config = null!;
    [Inject] readonly IAssetDownloader<Sprite> _loader = null!;

    AnnouncementDTO Announcement => Model.OpenData.AnnouncementDto;

    protected override void OnApplyView(AnnouncementToastView view)
    {
        (Model.TitleText.Value, Model.DescriptionText.Value) = (Announcement.title ?? "", Announcement.description ?? "");
        Model.GreenButtonEnabled.Value = Announcement.callToAction?.buttonAction != null;
        if (Model.GreenButtonEnabled.Value) Model.GreenButtonText.Value = Announcement.callToAction!.buttonText ?? "";
        Model.RedButtonEnabled.Value = false;
        if (string.IsNullOrEmpty(Announcement.imageURL)) Model.Icon.Value = Pictures.Get("icons/bell");
        else ShowIcon(view, Load(Announcement.imageURL));
        Model.LifeTime = _config.AnnouncementToastDelay;
        base.OnApplyView(view);
    }

    async Task<Sprite?> Load(string address) => (await _loader.Download(address)).Data;

    protected override void ButtonGreenClick()
    {
        base.ButtonGreenClick();
        _callToActionManager.PerformAction(Announcement.callToAction!.buttonAction, Close, Close);
    }
}

public class AnnouncementToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<AnnouncementToastController, AnnouncementToastView, AnnouncementToastOpenData>();
        Container.Bind<AnnouncementToastManager>();
    }
}
