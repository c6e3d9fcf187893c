using Orb.Common.Client;

namespace Orb.Game.Tests.Plays;

/// <summary>A player who leaves the mouse alone, and the ways out of the game.</summary>
public class KeyboardPlay
{
    [Fact]
    public async Task Keys_lead_through_forms_and_out_of_questions()
    {
        await using var play = await Play.Start();
        var (quit, before) = (0, AppState.Quit);
        AppState.Quit = () => quit++;
        try
        {
            play.Click("Accept");
            play.Click("Quit");
            play.See("Leave the pier for today?");
            play.Wait(.5); // it still opens
            play.Press(Key.Enter);
            play.Press(Key.Escape);
            play.SeeNoMore("Leave the pier for today?");

            play.Click("Orb account");
            play.See("Your name");
            Assert.Equal(["Name", "Password", "Play", "Back", "ForgotPassword", "HidePassword"], Stops(6));
            play.Press(Key.Escape);

            play.ChooseName("a b");
            play.See("3 to 15 characters: A–Z, 0–9 or _, with a letter first");
            play.Type("Anna");
            play.SeeNoMore("3 to 15 characters: A–Z, 0–9 or _, with a letter first");
            play.Press(Key.Enter);
            play.SeeLobby();

            play.Press(Key.F11);
            Assert.True(AppState.FullScreen);
            play.Click("menu");
            play.Click("Leave the game");
            play.Click("No");
            play.SeeNoMore("No");
            Assert.Equal(0, quit);
            play.Click("menu");
            play.Click("Leave the game");
            play.Click("OK");
            Assert.Equal(1, quit);
            play.Press(Key.Enter, KeyModifiers.Alt);
            Assert.False(AppState.FullScreen);
            Assert.Empty(play.Failures);
        }
        finally { (AppState.Quit, AppState.FullScreen) = (before, false); }

        // Where the Tab key leads, from the control that has the keyboard.
        string[] Stops(int count) => [.. Enumerable.Range(0, count).Select(_ =>
        {
            var name = Selection.Current!.Name;
            play.Press(Key.Tab);
            return name;
        })];
    }
}
