using Orb.Bingo.Profile;

namespace Orb.Game.Tests.Plays;

/// <summary>What the player tells the operator, and how he takes it back.</summary>
public class AccountSettingsPlay
{
    static void Fill(Play play, string field, string text)
    {
        play.Click(field);
        play.Press(Key.A, KeyModifiers.Control);
        play.Type(text);
    }

    static void Choose(Play play, string shown, string option)
    {
        play.Click(shown);
        play.Click(option);
    }

    [Fact]
    public async Task After_some_days_players_confirm_their_address_and_fill_in_their_profile()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        await play.Server.Run(game =>
        {
            game.Accounts.Register(game.Accounts.Find("Lena")!, null, "lena@pier.example", Server.Accounts.HashPassword("secret"));
            game.Db.Run("UPDATE accounts SET created = 0");
            return true;
        });
        await play.StopServer();
        await play.StartServer();
        play.Restart();

        // Whoever has no time is left in peace for some days.
        play.See("Your e-mail address");
        play.Click("Close");
        play.See("Your address");
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees("Your address") || play.Sees("Your e-mail address"));
        await play.Server.Run(game =>
        {
            game.Accounts.SetSetting(game.Accounts.Find("Lena")!, "USER_CFG_DISPLAYED_INFORMATION_DIALOGS", "0|0");
            return true;
        });
        play.Restart();

        play.See("We'll send you an e-mail. Follow its link to confirm the address.");
        play.Wait(1);
        Save(play, "letter");
        Fill(play, "Email", "nowhere");
        play.Press(Key.Tab);
        play.See("This doesn't look like an e-mail address.");
        Fill(play, "Email", "lena@quay.example");
        play.Click("Confirm");
        play.See("The e-mail is on its way. Please check your inbox.");
        play.Click("OK");

        play.See("Tell us a little more about yourself. We'll keep it to ourselves.");
        play.Wait(1);
        Save(play, "form-1");
        play.Click("Continue");
        Fill(play, "LB_COMPLETE_PROFILE_FIRST_NAME", "Lena");
        Fill(play, "LB_COMPLETE_PROFILE_LAST_NAME", "Pier");
        Fill(play, "LB_COMPLETE_PROFILE_BIRTHDAY", "31");
        Fill(play, "Month", "2");
        Choose(play, "Year", $"{DateTime.UtcNow.Year - 98}");
        Choose(play, "T-shirt size", "XL");
        play.Click("Female");
        play.Click("Continue");
        play.See("There is no such day.");
        Save(play, "form-2");
        Fill(play, "LB_COMPLETE_PROFILE_BIRTHDAY", "5");
        play.Click("Continue");
        Choose(play, "Country*", "Albania");
        Fill(play, "LB_COMPLETE_PROFILE_STREET", "Quay");
        Fill(play, "LB_COMPLETE_PROFILE_HOUSE", "7");
        Fill(play, "LB_COMPLETE_PROFILE_CITY", "Harbour");
        Fill(play, "LB_COMPLETE_PROFILE_ZIPCODE", "1234");
        Save(play, "form-3");
        play.Click("Continue");
        play.See("Thank you! Now we know each other better.");
        play.Wait(1);
        Save(play, "form-4");
        play.Click("Continue");
        play.SeeNoMore("Your address");
        Assert.Equal("AL", await play.Server.Run(game => game.Db.Value<string>("SELECT value FROM profiles WHERE field = 'countryCode'")));
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees("Your address") || play.Sees("Your e-mail address"));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_player_parts_from_other_companies_with_a_password_and_then_leaves()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command("link Lena facebook");
        play.Server.Command("link Lena apple");
        await play.Server.Run(game =>
        {
            game.Accounts.Register(game.Feature<Server.Entrance>().Create("Otto").Account, null, "otto@pier.example", "");
            return true;
        });
        void OpenSettings()
        {
            Service<ICurrentUserProfileManager>().ShowProfile();
            play.Click("Account settings");
            play.See("Which information would you like us to forget?");
        }

        OpenSettings();
        play.Wait(1);
        Save(play, "settings-open");
        play.Click("Unlink All Accounts");
        play.Click("Yes");
        play.Click("Unlink");
        Fill(play, "Email", "otto@pier.example");
        Fill(play, "Password", "secret");
        Fill(play, "RepeatPassword", "secret");
        play.Click("Terms");
        Save(play, "sign-up");
        play.Click("Play");
        play.See("This e-mail address already has an account.");
        Save(play, "sign-up-refused");
        Fill(play, "Email", "lena@pier.example");
        play.Click("Play");
        play.See("SSO unlinking succeeded");
        play.Click("Continue");
        play.Restart();
        play.SeeLobby();

        OpenSettings();
        Assert.False(play.Sees("Unlink Facebook"));
        play.Click("Delete account");
        play.Click("Yes");
        // The red button appears under the finger.
        var yes = play.See("Delete").WorldBounds.Center;
        for (var i = 0; i < 5; i++) play.Click(yes);
        Assert.True(play.Sees("Delete"), "Quick presses have deleted the account.");
        play.Click("Delete");
        play.See("Sorry to see you go, your account has been deleted");
        play.Click("Continue");
        play.See("Play as a guest");
        Assert.Empty(play.Failures);
    }
}
