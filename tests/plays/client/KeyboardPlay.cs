using System.Numerics;
using Orb.Bingo.Game;
using Orb.Framework.WindowSystem;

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
            play.Wait(.5); // it is still opening
            play.Press(Key.Enter);
            play.Press(Key.Escape);
            play.SeeNoMore("Leave the pier for today?");

            play.Click("Orb account");
            play.See("Your name or e-mail");
            Assert.Equal(["Name", "Password", "Play", "Back", "ForgotPassword", "HidePassword"], Stops(6));
            play.Click("Sign in");
            play.See("Please enter your name or e-mail address.");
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

        // Where the Tab key leads, from the control that has the focus.
        string[] Stops(int count) =>
        [
            .. Enumerable.Range(0, count).Select(_ =>
            {
                var name = Selection.Current!.Name;
                play.Press(Key.Tab);
                return name;
            })
        ];
    }

    [Fact]
    public async Task A_player_without_a_mouse_comes_through_windows_and_into_a_round()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        var windows = Service<IWindowManager>();
        foreach (var opener in new[] { "menu", "News", "AllRooms", "dauber", "Avatar", "Info" })
        {
            Press(opener);
            play.Until(() => windows.GetActiveWindow() != null, $"the window behind {opener}");
            play.Wait(.5);
            var window = windows.GetActiveWindow()!.Controller;
            for (var i = 0; i < 5; i++) play.Press(Key.Tab);
            Assert.NotNull(Selection.Current?.GetInParents<IWindowView>());
            play.Press(Key.Escape);
            play.Until(() => windows.GetActiveWindow() == null, $"{window} to close");
            play.Until(() => Selection.Current?.Name == opener, $"the keyboard to be back at {opener}");
        }

        Press("RoomListCarouselCard");
        play.AwaitSale();
        play.Until(() => play.Controls().Any(c => c.Name == "Buy2"), "cards to buy");
        To("Buy2");
        var place = Selection.Current!.WorldBounds.Center;
        play.Press(Key.Enter);
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 2, "two cards");
        play.Wait(1);
        play.Press(Key.Tab);
        // The button has gone; the way goes on from what stands there now.
        Assert.InRange(Vector2.Distance(place, Selection.Current!.WorldBounds.Center), 0, 150);

        // What is typed under a notice isn't said in the chat.
        To("ChatLine");
        play.Type("Ahoy");
        play.Server.Command("""js Orb.GiveAway.Overlay.openDialog({"topMessage":"You win!","prizeText":"A beach towel"})""");
        play.See("You win!");
        play.Wait(.5);
        play.World.Input.Text("secret");
        play.Press(Key.Enter);
        play.Wait(1);
        play.Press(Key.Escape);
        play.SeeNoMore("You win!");
        play.Until(() => Selection.Current?.Name == "ChatLine", "the chat to have the keyboard again");
        play.Type("!");
        Assert.Equal("Ahoy!", Selection.Current!.Get<InputField>()!.Text);
        Assert.Empty(play.Failures);

        void To(string name)
        {
            for (var i = 0; i < 90 && Selection.Current?.Name != name; i++) play.Press(Key.Tab);
            Assert.Equal(name, Selection.Current?.Name);
        }
        void Press(string name)
        {
            To(name);
            play.Press(Key.Enter);
        }
    }
}
