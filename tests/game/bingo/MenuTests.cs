using Orb.Bingo.Login;
using Orb.Bingo.MainMenu;
using Orb.Bingo.Vibration;
using Orb.Common.Client;
using Orb.Common.Guest.Registration;
using Orb.Common.SoundEngine;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Bingo;

public sealed class MenuTests : IDisposable
{
    readonly List<string> calls = [];
    readonly WindowStage stage;
    readonly ISoundManager sounds = Inert.Of<ISoundManager>();
    readonly IVibrationManager vibration;

    public MenuTests()
    {
        vibration = ClientStage.Notes.Of<IVibrationManager>(calls);
        stage = new(container =>
        {
            container.BindInstance(sounds);
            container.BindInstance(vibration);
            container.BindInstance(ClientStage.Notes.Of<ILoginManager>(calls));
            container.BindInert<IGuestRegistrationManager>();
            container.Install<MainMenuInstaller>();
        });
    }

    public void Dispose() => stage.Dispose();

    Node Open(Action<MainMenuManagerMobile> open)
    {
        open(stage.Container.Resolve<MainMenuManagerMobile>());
        stage.Run();
        return stage.Windows.GetActiveWindow()!.Controller is WindowSettingsMenuController
            ? stage.World.Root.FindDeep("Rows")!
            : stage.World.Root;
    }

    [Fact]
    public void Settings_show_and_change_what_the_services_keep()
    {
        sounds.MusicMuted = true;
        var rows = Open(m => m.ShowSettings());
        Toggle Switch(string row) => rows.Find(row)!.GetInChildren<Toggle>(true)!;

        Assert.Equal((false, true), (Switch("sound-on").On, Switch("ball").On));
        stage.Click(rows.Find("sound-on")!);
        Assert.Equal((true, false, false), (Switch("sound-on").On, sounds.SfxMuted, sounds.MusicMuted));
        stage.Click(Switch("ball").Node);
        Assert.True(sounds.AnnouncementMuted);
        // This device can't vibrate.
        Assert.False(rows.Find("bell")!.Active);
    }

    [Fact]
    public void A_guest_is_asked_to_register_before_he_signs_out()
    {
        Open(m => m.ShowSettings());
        stage.Click(stage.World.Root.FindDeep("Rows")!.Parent!.Children[1]);
        Assert.Empty(calls);
        Assert.False(stage.Windows.IsOpened<WindowSettingsMenuController>());
    }
}
