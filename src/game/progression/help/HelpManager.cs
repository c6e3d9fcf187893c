using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Help;

public class HelpManager(IWindowManager _windowManager) : IHelpManager
{
    public void ShowDialog(int page) => _windowManager.Open<WindowHelpController>(new WindowHelpParameters { Page = page });
}

public class HelpInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<HelpManager>().Lazy();
        Container.BindWindow<WindowHelpController>("HelpDialog");
    }
}
