using Orb.Bingo.Login;
using Orb.Bingo.Vibration;
using Orb.Common.Guest.Registration;
using Orb.Common.SoundEngine;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.MainMenu;

public class WindowSettingsMenuModel : WindowModel;

/// <summary>Sound, the announcer's voice and vibration, and the way to sign out.</summary>
public class WindowSettingsMenuView : WindowView<WindowSettingsMenuModel>
{
    const float Width = 400, RowHeight = 62, Gap = 8;

    Node rows = null!;
    Button returnButton = null!, logoutButton = null!;
    Toggle soundCheckBox = null!, announcementCheckBox = null!, hapticCheckBox = null!;

    public event Action? ReturnClicked, LogoutClicked;
    public event Action<bool>? SoundToggled, AnnouncementToggled, HapticToggled;

    [ViewTemplate("SettingsMenu")]
    static Node Build()
    {
        var view = Build<WindowSettingsMenuView>("", Width + 48, 400);
        view.rows = Kit.Group(view.Look.Content, "Rows");
        view.soundCheckBox = Row(view.rows, "sound-on", "Sound", on => view.SoundToggled?.Invoke(on));
        view.announcementCheckBox =
            Row(view.rows, "ball", "LB_SOUND_CONTROL_ANNOUNCEMENT_SOUNDS", on => view.AnnouncementToggled?.Invoke(on));
        view.hapticCheckBox = Row(view.rows, "bell", "LB_HAPTIC", on => view.HapticToggled?.Invoke(on));
        view.logoutButton = Kit.Button(view.Look.Content, "", ButtonHue.Red, () => view.LogoutClicked?.Invoke(), "leave");
        view.logoutButton.Caption().Localize("LB_LOGOUT");
        view.returnButton = Kit.Button(view.Look.Content, "", ButtonHue.Blue, () => view.ReturnClicked?.Invoke(), "back");
        view.returnButton.Caption().Localize("LB_MENU_RETURN");
        return view.Node;
    }

    /// <summary>A press anywhere on the row switches.</summary>
    static Toggle Row(Node parent, string icon, string key, Action<bool> changed)
    {
        var row = Kit.Row(parent, parent.Children.Count, RowHeight, name: icon);
        row.HitTarget = true;
        Kit.Icon(row.Node, icon, shadow: true).Node.Dock(0, .5f, 12, 0, 40, 40);
        Kit.Text(row.Node, "", Fonts.Strong.At(19), Hue.Ink, Align.Left).Inside(66, 0, 86).Localize(key);
        var toggle = Kit.Toggle(row.Node, changed: changed);
        toggle.Node.Dock(1, .5f, -14, 0);
        row.Node.Add<Button>().Clicked = () => toggle.On = !toggle.On;
        return toggle;
    }

    protected override void OnApplyModel(WindowSettingsMenuModel model) => Look.Title = Text("LB_GAME_SETTINGS");
    protected override void OnStartEvent() => Arrange();

    void Arrange()
    {
        var y = 0f;
        foreach (var row in rows.Children.Where(r => r.Active))
        {
            row.At(0, y, Width, RowHeight);
            y += RowHeight + Gap;
        }
        y += Gap;
        returnButton.At(0, y, Width / 2 - 6, 52);
        logoutButton.At(Width / 2 + 6, y, Width / 2 - 6, 52);
        Look.Node.SizeDelta = new(Width + 48, y + 52 + 92);
    }

    public void SetSound(bool on) => soundCheckBox.SetWithoutEvent(on);
    public void SetAnnouncements(bool on) => announcementCheckBox.SetWithoutEvent(on);
    public void SetHaptic(bool on) => hapticCheckBox.SetWithoutEvent(on);
    public void SetVibrationButtonEnabled(bool enabled) => hapticCheckBox.Node.Parent!.Active = enabled;

    [ViewSample("SettingsMenu")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowSettingsMenuView>()!.SetSound(true);
    }
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowSettingsMenuController : WindowController<WindowSettingsMenuView, WindowSettingsMenuModel>
{
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;
    [Inject] readonly IVibrationManager _vibrationManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;

    protected override void OnApplyView(WindowSettingsMenuView view)
    {
        view.SetHaptic(_vibrationManager.HapticsEnabled);
        view.SetSound(!_soundManager.MusicMuted && !_soundManager.SfxMuted);
        view.SetAnnouncements(!_soundManager.AnnouncementMuted);
        view.SetVibrationButtonEnabled(_vibrationManager.HapticsButtonEnabled);

        view.ReturnClicked += () =>
        {
            Close();
            _mainMenuManager.ShowMainMenu();
        };
        view.SoundToggled += on =>
        {
            (_soundManager.SfxMuted, _soundManager.MusicMuted) = (!on, !on);
            // What plays already obeys as well.
            _soundManager.SetGroupVolume(AudioGroup.SfxMain, _soundManager.VolumeSfx);
            _soundManager.SetGroupVolume(AudioGroup.MusicMain, _soundManager.VolumeMusic);
        };
        view.AnnouncementToggled += on =>
        {
            _soundManager.AnnouncementMuted = !on;
            _soundManager.SetGroupVolume(AudioGroup.Announcement, _soundManager.VolumeAnnouncement);
        };
        view.HapticToggled += on =>
        {
            _vibrationManager.HapticsEnabled = on;
            view.SetHaptic(_vibrationManager.HapticsEnabled);
            if (_vibrationManager.HapticsEnabled) _vibrationManager.CreateWeakOneShot();
        };
        view.LogoutClicked += OnLogoutClicked;
    }

    /// <summary>A guest would lose the game: first he may make an account of it.</summary>
    void OnLogoutClicked()
    {
        Close();
        _guestRegistrationManager.CanShowDialog = true;
        if (_guestRegistrationManager.ShowRegistrationDialogIfGuest(logoutOnClose: true)) _loginManager.Logout();
    }
}
