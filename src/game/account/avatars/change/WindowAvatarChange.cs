using Orb.Bingo.Window.Confirmation;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Avatar.Change;

public interface IAvatarChangeManagerMobile
{
    /// <summary>Lets the player choose another picture, or none.</summary>
    void ShowChangeAvatar();
}

public class AvatarChangeManagerMobile(IWindowManager _windowManager) : IAvatarChangeManagerMobile
{
    public void ShowChangeAvatar() => _windowManager.Open<WindowAvatarChangeController>();
}

public class WindowAvatarChangeModel : WindowModel;

[WindowLayer(WindowLayer.Dialog)]
public class WindowAvatarChangeController : WindowController<WindowAvatarChangeView, WindowAvatarChangeModel>
{
    [Inject] readonly IAvatarManager _avatarManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(WindowAvatarChangeView view)
    {
        view.TakeCameraPhoto += TakeCameraPhoto;
        view.TakeExistingPhoto += TakeExistingPhoto;
        view.RemovePhoto += RemovePhoto;
    }

    void TakeCameraPhoto() => _avatarManager.TakeCameraPhoto(Close, OnFailed);
    void TakeExistingPhoto() => _avatarManager.TakeExistingPhoto(Close, OnFailed);

    void RemovePhoto()
    {
        _avatarManager.RemovePhoto(OnFailed);
        Close();
    }

    void OnFailed(string reason) => WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
    {
        Title = _localizationManager.GetTextValue("LB_PHOTO_FAILED_TITLE"),
        Content = reason != "" ? reason : _localizationManager.GetTextValue("LB_PHOTO_FAILED"),
        Buttons = [new() { Label = _localizationManager.GetTextValue("LB_OK") }],
    });
}

public class AvatarChangeInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AvatarChangeManagerMobile>();
        Container.BindWindow<WindowAvatarChangeController>(WindowAvatarChangeView.Template);
        Container.BindWindow<WindowPhotoController>(WindowPhotoView.Template);
    }
}
