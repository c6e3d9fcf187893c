using Orb.Common.Client;
using Orb.Common.SoundEngine;

namespace Orb.Game.Tests.Plays;

/// <summary>The menus behind the header.</summary>
public class MenuPlay
{
    [Fact]
    public async Task Settings_are_kept_and_help_leads_through_the_game()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.Click("menu");
        play.Click("Help");
        play.Click("How to play");
        play.See("Buy one card or many before the balls start rolling.");
        play.Click("Next");
        play.See("Bigger prizes");
        play.Click("Close");

        play.Click("menu");
        play.Click("Settings");
        play.Click("Sound");
        play.Until(() => Service<ISoundManager>() is { SfxMuted: true, MusicMuted: true }, "silence");
        play.Click("Return");
        play.See("Menu");
        play.Click("Close");
        play.Wait(1);

        play.Restart();
        play.SeeLobby();
        Assert.True(Service<ISoundManager>() is { SfxMuted: true, MusicMuted: true, AnnouncementMuted: false });
        play.Click("menu");
        play.Click("Settings");
        play.Click("Sound");
        play.Until(() => play.World.Sounds.Voices.Any(v => v.Gain > 0 && v.Clip.Name.EndsWith("ui/ambience")), "the lobby");
        Assert.Empty(play.Failures);
    }
}
