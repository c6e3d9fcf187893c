/*
 * Opens the settings window and fills it with those rows that depend on configuration or belong to
 * other features. The manager asks the window system for the controller, whose OnApplyView then
 * hands the view each slider and switch together with the place where its value lives. The
 * installer registers both, on the web and on Windows only.
 */
using Orb.Bingo.SuperBingo;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Settings.Web;

public interface ISettingsManagerWeb
{
    void ShowSettings();
}

public class SettingsManagerWeb(IWindowManager _windowManager) : ISettingsManagerWeb
{
    public void ShowSettings() => _windowManager.Open<WindowSettingsController>();
}

/// <summary>
/// Empty because the values stay in the user configs and are read from there.
/// </summary>
public class WindowSettingsModel : WindowModel;

/// <summary>Whatever the player changes here counts at once.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowSettingsController : WindowController<WindowSettingsView, WindowSettingsModel>
{
    const string HideDauber = "USER_CFG_DONT_SHOW_ACTIVE_DAUBER_TO_OTHERS";

    [Inject] readonly SuperBingoUserConfig _superBingoUserConfig = null!;
    [Inject] readonly SoundUserConfig _soundUserConfig = null!;

    /// <summary>
    /// The order of the calls is the order in which the rows are added to the view.
    /// </summary>
    protected override void OnApplyView(WindowSettingsView view)
    {
        // This volume has no audio group of its own. With Undefined the slider stores the value
        // and refreshes the master volume, but sets no group.
        if (Env.GetBoolean("ENABLE_ANNOUNCEMENT_SOUNDS"))
            view.AddSoundSettings("LB_SOUND_CONTROL_ANNOUNCEMENT_SOUNDS", _soundUserConfig.SoundAnnouncementVolume, AudioGroup.Undefined);
        view.AddSoundSettings("LB_SOUND_SETTINGS_MENU_MUSIC", _soundUserConfig.SoundMusicVolume, AudioGroup.MusicMain);
        view.AddSoundSettings("LB_SOUND_SETTINGS_MENU_EFFECTS", _soundUserConfig.SoundEffectsVolume, AudioGroup.SfxMain);
        // Passes functions, not the present value, so that the switch can be read again whenever
        // the view is updated.
        view.AddGameSettingsCustomToggle("LB_HIDE_SUPERBINGO_NOTIFICATIONS", () => _superBingoUserConfig.HideSBNotification.Value,
            on => _superBingoUserConfig.HideSBNotification.Value = on);
        // Reads and writes the same key, so the switch shows what was last set with it.
        view.AddGameSettingsCustomToggle("LB_SHOW_DEFAULT_DAUBER", () => Env.GetBoolean(HideDauber, suppressWarning: true),
            on => Env.SetUserValue(HideDauber, on));
    }

    /// <summary>
    /// Needs an applied view; View is null before that.
    /// </summary>
    public void UpdateData() => View!.UpdateData();
}

public class SettingsInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) return;
        Container.Bind<SettingsManagerWeb>().Lazy();
        Container.BindWindow<WindowSettingsController>(WindowSettingsView.Template);
    }
}
