using Orb.Common.SoundEngine;

namespace Orb.Game.Tests.Bingo;

public sealed class SoundManagerTests : IDisposable
{
    readonly World world = new(10, 10);
    readonly SoundUserConfig config = new();
    readonly SoundManager sounds;
    readonly AudioClip press;

    public SoundManagerTests()
    {
        SoundPlayer.Clips = new AudioLibrary(Assets.Find("sounds"));
        press = SoundPlayer.Clips.Find("audio/common/ui/press")!;
        sounds = new(config, new());
        sounds.SetupGroupSound();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Loudness_is_the_product_of_all_groups()
    {
        sounds.CreateGroup(AudioGroup.CasinoMain, .5f, true);
        var clip = sounds.PlayGroupSound(AudioGroup.CasinoMain, "ui/press", .1f)!;
        Assert.Equal((.05f, press), (clip.volume, clip.Clip));
        sounds.SetMuted(true, AudioGroup.CasinoMain);
        Assert.Equal(0, clip.volume);
        sounds.SetMuted(false, AudioGroup.CasinoMain);
        sounds.SetSoundLimiter(.5f);
        Assert.Equal(.025f, clip.volume);
        sounds.SetSoundLimiter(1);
        sounds.SetSoundVolume(AudioGroup.CasinoMain, "press", .2f);
        Assert.Equal(.1f, clip.volume);
        sounds.MuteTopGroups(true);
        Assert.Equal(0, clip.volume);
    }

    [Fact]
    public void Settings_keep_the_level_that_unmuting_restores()
    {
        config.SoundEffectsVolumeMobile.Value = .7f;
        sounds.SfxMuted = true;
        Assert.Equal((-.7f, 0), (config.SoundEffectsVolumeMobile.Value, sounds.VolumeSfx));
        var silent = sounds.PlayGroupSound(AudioGroup.SfxBingo, press)!;
        Assert.Equal(0, silent.originalVolume);
        sounds.SfxMuted = false;
        Assert.Equal(.7f, sounds.PlayGroupSound(AudioGroup.SfxBingo, press)!.volume);
        config.SoundMusicVolumeMobile.Value = 0;
        sounds.MusicMuted = false;
        Assert.Equal(1, sounds.VolumeMusic);
        Assert.Equal(1, config.SoundMasterVolumeMobile.Value);
    }

    [Fact]
    public void Limits_hold_for_a_group_or_all_below_it()
    {
        bool Play(AudioGroup group, int limit, string? all = null, int most = int.MaxValue)
            => sounds.PlayGroupSound(group, press, 1, 1, limit, all, maxInstances: most) != null;
        Assert.Equal((true, true, true, false),
            (Play(AudioGroup.SfxBingo, 3), Play(AudioGroup.SfxBingo, 3), Play(AudioGroup.SfxBingo, 3), Play(AudioGroup.SfxBingo, 3)));
        Assert.Equal((true, false, true),
            (Play(AudioGroup.SfxMain, 3), Play(AudioGroup.SfxMain, 4, "all"), Play(AudioGroup.SfxMain, int.MaxValue, most: 0)));
        Assert.Equal((true, true, false),
            (Play(AudioGroup.SfxWof, 9, most: 1), Play(AudioGroup.SfxWof, 9, most: 1), Play(AudioGroup.SfxWof, 9, most: 1)));
    }

    [Fact]
    public void A_passing_group_leaves_the_tree_with_its_last_sound()
    {
        using var log = new LogCapture();
        sounds.CreateGroup(AudioGroup.SfxSlotMain, 1, false, AudioGroup.SfxMain);
        sounds.CreateGroup(AudioGroup.SfxSlotReel, 1, false, AudioGroup.SfxSlotMain);
        var clip = sounds.PlayGroupSound(AudioGroup.SfxSlotReel, press, loops: 3)!;
        for (var i = 0; i < 8; i++) world.Step(.1);
        Assert.True(clip.Playing);
        world.Step(.1);
        Assert.False(clip.Playing);
        Assert.Null(sounds.PlayGroupSound(AudioGroup.SfxSlotReel, press));
        Assert.Single(log.Of(CommonLogType.Warning));
        sounds.CreateGroup(AudioGroup.SfxSlotMain, 1, true, AudioGroup.SfxMain);
        var stopped = sounds.PlayGroupSound(AudioGroup.SfxSlotMain, press, loops: 999)!;
        sounds.StopGroup(AudioGroup.SfxMain);
        Assert.False(stopped.Playing);
    }

    [Fact]
    public void A_silenced_group_stays_silent_while_it_fades_and_a_fade_can_end_a_sound()
    {
        var group = sounds.CreateGroup(AudioGroup.MusicSlotMain, -.8f, true, AudioGroup.MusicMain);
        var music = sounds.PlayGroupSound(AudioGroup.MusicSlotMain, press, 1, 99)!;
        sounds.SetGroupVolumeTo(AudioGroup.MusicSlotMain, .2f, .5f);
        world.Step(.25);
        Assert.InRange(group.Volume, -.8f, -.2f);
        world.Step(.5);
        Assert.Equal((-.2f, 0), (group.Volume, music.volume));
        var second = sounds.PlayGroupSound(AudioGroup.MusicSlotMain, press, 1, 99)!;
        Assert.NotNull(sounds.SetSoundVolumeTo(AudioGroup.MusicSlotMain, "press", 0, .5f, killOnComplete: true));
        world.Step(.6);
        Assert.Equal((false, false), (music.Playing, second.Playing));
    }

    [Fact]
    public void Controls_and_windows_can_be_heard()
    {
        using var heard = new InterfaceSounds(sounds);
        heard.Initialize();
        var canvas = new Node("Canvas").Stretch();
        canvas.Add<CanvasRoot>();
        var tabs = Kit.Kit.Tabs(canvas, Kit.TabKind.Paper, "One", "Two");
        var light = Kit.Kit.Toggle(canvas);
        var window = Kit.Kit.Window(canvas, "Friends", 300, 200, close: () => { });
        canvas.SetParent(world.Root);
        world.Step(.02);
        Assert.Equal("window_open", Last());
        window.Close!.Click();
        Assert.Equal("press", Last());
        tabs.Tabs[1].OnSubmit();
        Assert.Equal("tab", Last());
        tabs.Tabs[1].OnSubmit();
        light.OnSubmit();
        Assert.Equal("toggle_on", Last());
        Assert.Equal(4, world.Sounds.Voices.Count);
        // What the game itself sets makes no noise.
        light.On = false;
        Assert.Equal("toggle_on", Last());

        string Last() => Path.GetFileName(world.Sounds.Voices[^1].Clip.Name);
    }
}
