using Orb.Framework.WindowSystem;

namespace Orb.Common.Guest;

public class GuestInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GuestEngine>();
        Container.BindWindow<WindowConfirmInfoController>("LoginScreen/ConfirmInfoDialog");
        Container.BindWindow<WindowForgotPasswordRequestController>("LoginScreen/WindowForgotPasswordRequestDialog");
    }
}
