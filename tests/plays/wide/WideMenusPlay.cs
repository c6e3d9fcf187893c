using Orb.Bingo.Settings.Web;

namespace Orb.Game.Tests.Plays;

/// <summary>The menus of the presentation for large screens, by pointer.</summary>
public class WideMenusPlay
{
    [Fact]
    public async Task Settings_count_at_once_and_are_found_again()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        Service<ISettingsManagerWeb>().ShowSettings();
        play.Wait(1);
        play.Save("/tmp/wm/settings-chat.png");
        play.Click("LB_POPUP_COLORS_YOUR_NAME");
        play.Wait(.5);
        play.Save("/tmp/wm/settings-colours.png");
        play.Click("Back");
        play.Click("gameButton");
        play.Wait(.5);
        play.Save("/tmp/wm/settings-game.png");
        play.Click("soundButton");
        play.Wait(.5);
        play.Save("/tmp/wm/settings-sound.png");
        play.Click("privacyButton");
        play.Wait(.5);
        play.Save("/tmp/wm/settings-privacy.png");
        Assert.Empty(play.Failures);
    }
}
