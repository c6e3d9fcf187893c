using Orb.Framework.WindowSystem;

namespace Orb.Bingo.MainMenu;

/// <summary>Opens the menu and the two that lie behind it.</summary>
public class MainMenuManagerMobile(IWindowManager _windowManager)
{
    bool _isQuickMenu;

    /// <param name="quickMenu">The form for the game, from which a room can be left. Without it the last form comes again.</param>
    public void ShowMainMenu(bool? quickMenu = null)
    {
        _isQuickMenu = quickMenu ?? _isQuickMenu;
        _windowManager.Open<WindowMainMenuController>(new WindowMainMenuParameters { IsQuickMenu = _isQuickMenu });
    }

    public void ShowSettings() => _windowManager.Open<WindowSettingsMenuController>();
    public void ShowHelpMenu() => _windowManager.Open<WindowHelpMenuController>();
}

public class MainMenuInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MainMenuManagerMobile>().Lazy();
        Container.BindWindow<WindowMainMenuController>("MainMenu");
        Container.BindWindow<WindowSettingsMenuController>("SettingsMenu");
        Container.BindWindow<WindowHelpMenuController>("HelpMenu");
    }
}
