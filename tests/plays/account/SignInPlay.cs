using System.Diagnostics;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Guest;

namespace Orb.Game.Tests.Plays;

/// <summary>The way into the game and out of it, with the real client and the real server.</summary>
public class SignInPlay
{
    static int Launches => Service<LoginUserConfig>().AppLaunchCount.Value;

    /// <summary>From the lobby a returning player soon goes on to the table of his room.</summary>
    static void SeeLobbyAs(Play play, string name)
    {
        play.Until(() => Env.GetClient()?.StateId is not (null or Protocol.STATE_LOADING or Protocol.STATE_RELOADING), "the lobby");
        Assert.Equal(name, Service<ICurrentUserManager>().Name);
    }

    [Fact]
    public async Task A_new_player_is_in_and_next_time_without_a_question()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.Until(() => Launches == 1, "the first start to count");
        Env.GetClient().Reload();
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_LOADING, "a new scene");
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby on the screen");
        Assert.Equal(1, Launches); // a new scene is no new start
        play.Restart();
        SeeLobbyAs(play, "Annabel");
        play.Until(() => Launches == 2, "the second start to count");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_guest_hears_that_his_account_is_ready_before_a_new_level_is_celebrated()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.SeeLobby();
        play.Click("RegisterGuest");
        play.See("Sign up with e-mail");
        play.Server.Command("experience 300");
        play.SignUpWithEmail("annabel@pier.example");
        play.See("Your account is ready. Your seat stays yours.");
        play.Wait(1);
        Assert.False(play.Sees("Level up!"));
        play.Click("Play now");
        play.See("Level up!");
    }

    [Fact]
    public async Task Whoever_is_refused_is_told_why_and_finds_another_way()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");

        play.Server.Command("refuse-login 5");
        play.Restart();
        play.See("You are playing Orb Bingo on another device. Do you want to play here?");
        // Nobody is signed in unasked when the machine wakes up.
        AppState.Slept(DateTime.UtcNow);
        var awake = Stopwatch.StartNew();
        play.Until(() => awake.Elapsed.TotalSeconds > 3, "a new connection that nobody wants");
        Assert.Equal(0, play.Server.Run(game => game.Players.Count).Result);
        play.Click("Cancel");
        play.See("Play as a guest");

        // That was no reason to forget her.
        play.Server.Command("refuse-login 5");
        play.Restart();
        play.Click("Play here");
        SeeLobbyAs(play, "Annabel");

        Service<ILoginManager>().PasswordEncrypted = "worn out";
        Env.GetClient().SaveUserData();
        play.Restart();
        play.See("Wrong name or password.");
        play.Until(() =>
        {
            play.Press(Key.Escape);
            return play.Sees("Play as a guest");
        }, "the way back");

        play.ChooseName("Annabel");
        play.See("Annabel is taken. These are free: Annabel1, Annabel2, Annabel3");
        play.Type("Annabel1");
        play.Press(Key.Enter);
        SeeLobbyAs(play, "Annabel1");
    }

    [Fact]
    public async Task Whoever_comes_with_an_identity_from_elsewhere_is_asked_for_a_name_and_may_think_better_of_it()
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        play.See("Play as a guest");
        var sender = Service<IMessageSyncSender>();
        sender.Send(sender.GetMessage<SSOLoginResultSync>());
        play.See("Is this your name?");
        sender.Send(sender.GetMessage<SSORegisterResultSync>()); // refused, without a reason
        play.See("Play as a guest");

        sender.Send(sender.GetMessage<SSOLoginResultSync>());
        play.See("Is this your name?");
        play.Click("Play");
        play.See("Please agree to the terms of use first.");
        play.Press(Key.Escape);
        play.ChooseName("Annabel");
        SeeLobbyAs(play, "Annabel");
    }

    [Fact]
    public async Task A_start_without_a_server_can_be_tried_again()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        await play.StopServer();
        play.Restart();
        play.See("The game can't be reached right now. Please try again later.");
        await play.StartServer();
        play.Click("Try again");
        SeeLobbyAs(play, "Annabel");
    }

    [Fact]
    public async Task A_start_in_which_the_web_or_the_connection_fails_still_leads_in()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.Restart();
        play.Until(() => Service<ILoginManager>().PasswordEncrypted != "", "the sign-in");
        Env.Put("URL_INGAMECOM", "https://localhost:1/?");
        play.Click("Try again");
        SeeLobbyAs(play, "Annabel");

        play.Restart();
        play.Until(() => Service<ContentPane>().Initialized, "the screens to be built");
        play.Server.Command("drop");
        SeeLobbyAs(play, "Annabel");
    }

    [Fact]
    public async Task Players_who_sign_in_elsewhere_can_come_back_or_make_room_for_others()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Parameters["CONNECTION_PROBLEM_LEVEL_ONE_SEC"] = "4";
                content.Parameters["CONNECTION_PROBLEM_LEVEL_TWO_SEC"] = "2";
            },
        });
        play.Enter("Annabel");
        play.Server.Command("elsewhere");
        play.Click("Play here");
        play.Until(() => play.Server.Run(game => game.Players.Count).Result == 1, "the way back");
        SeeLobbyAs(play, "Annabel");

        // Somebody else came while the connection was lost: the question stays, even if the machine sleeps for a night.
        play.Server.Command("refuse-login 5");
        play.Server.Command("drop");
        play.See("You are playing on another device now.");
        AppState.Slept(DateTime.UtcNow.AddHours(-8));
        var awake = Stopwatch.StartNew();
        play.Until(() => awake.Elapsed.TotalSeconds > 6, "a new connection that nobody wants");
        play.See("You are playing on another device now.");
        Assert.Equal(0, play.Server.Run(game => game.Players.Count).Result);
        play.Click("Play here");
        SeeLobbyAs(play, "Annabel");

        // The next loss is mended as ever.
        var lost = play.Server.Run(game => game.Players.Values.Single().Connection).Result;
        Assert.Equal("1 clients.", play.Server.Command("drop"));
        play.Until(() => play.Server.Run(game => game.Players.Values.Any(p => p.Connection != lost)).Result, "the way back");
        SeeLobbyAs(play, "Annabel");

        play.Server.Command("elsewhere");
        play.Click("Leave");
        play.ChooseName("Bob");
        SeeLobbyAs(play, "Bob");

        Service<ILoginManager>().Logout();
        play.Click("Yes");
        play.See("Play as a guest");
        play.Restart();
        play.See("Play as a guest");
    }

    [Fact]
    public async Task A_guest_makes_an_account_and_comes_back_with_its_password()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        SignOut(play);
        play.Click("Sign up with e-mail");
        Fill(play, "Email", "anna@example.org");
        Fill(play, "Password", "secret");
        Fill(play, "RepeatPassword", "secre");
        play.Press(Key.Enter);
        play.See("The two passwords differ.");
        play.Type("t");
        play.Press(Key.Enter);
        play.See("Please agree to the terms of use first.");
        play.Click("Terms");
        // What is said at the moment of a loss is heard late or never: it can be said again.
        play.Server.Command("drop");
        play.Click("Play");
        play.Until(() =>
        {
            if (play.Sees("Congratulations!")) return true;
            if (play.Controls().FirstOrDefault(c => c.Name == "Play") is { } again) play.Click(again);
            return false;
        }, "the account");
        play.Restart();
        SeeLobbyAs(play, "Annabel");

        SignOut(play);
        play.See("Your coins and levels wait for you here.");
        play.Click("Yes");
        SignIn(play, "Annabel", "wrong");
        play.See("Wrong name or password.");
        play.Click("Forgot your password?");
        play.See("Name or e-mail address");
        play.Type("Annabel");
        play.Press(Key.Enter);
        play.Click("OK");
        await SetPassword(play, "better");
        play.Click("Back");
        SignIn(play, "anna@example.org", "better");
        SeeLobbyAs(play, "Annabel");
        play.Restart();
        SeeLobbyAs(play, "Annabel");
        Assert.Empty(play.Failures);
    }

    static void SignOut(Play play)
    {
        play.Click("menu");
        play.Click("Settings");
        play.Click("Sign out");
    }

    static void Fill(Play play, string field, string text)
    {
        play.Click(field);
        play.Type(text);
    }

    static void SignIn(Play play, string name, string password)
    {
        play.Click("Orb account");
        play.See("Your name or e-mail");
        play.Type(name);
        play.Press(Key.Enter);
        play.Type(password);
        play.Press(Key.Enter);
    }

    /// <summary>Follows the link of the letter that the server has written.</summary>
    static async Task SetPassword(Play play, string password)
    {
        var addresses = play.Server.Addresses;
        var letter = File.ReadAllText(Assert.Single(Directory.GetFiles(addresses.Outbox)));
        using var http = new HttpClient(new HttpClientHandler
        { ServerCertificateCustomValidationCallback = (_, offered, _, _) => offered?.Equals(addresses.ReadCertificate()) == true });
        await http.PostAsync(letter.Split('\n').Single(l => l.StartsWith("http")),
            new FormUrlEncodedContent([new("password", password)]));
    }

    [Fact]
    public async Task A_server_that_dies_during_the_sign_in_costs_nothing_but_time()
    {
        await using var play = await Play.Start();
        play.See("Accept");
        await Interrupt(play);
        play.Click("Accept");

        play.Click("Play as a guest");
        play.See("Choose a name");
        play.Type("Annabel");
        await Interrupt(play, () =>
        {
            play.Press(Key.Enter);
            play.Until(() => !LoginScreen.Instance.chooseNameDialog.IsWaiting(), "the end of the question");
        });
        play.ChooseName("Annabel");
        SeeLobbyAs(play, "Annabel");

        play.Server.Command("ban 60");
        play.Restart();
        play.See("You are banned");
        play.Click("OK");
        play.ChooseName("Bob");
        SeeLobbyAs(play, "Bob");
    }

    [Fact]
    public async Task A_guest_whose_name_is_accepted_while_the_connection_comes_back_is_in()
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        play.Click("Play as a guest");
        play.See("Choose a name");
        var asked = false;
        Service<IMessageSubscriber>().Subscribe<SQueryLoginSync>(_ =>
        {
            if (!asked) Service<IGuestEngine>().CreateGuest("Annabel");
            asked = true;
        });
        play.Server.Command("drop");
        play.Until(() => asked, "the new connection");
        SeeLobbyAs(play, "Annabel");
    }

    static async Task Interrupt(Play play, Action? meanwhile = null)
    {
        await play.StopServer();
        meanwhile?.Invoke();
        play.See("Restoring the connection…");
        await play.StartServer();
        play.SeeNoMore("Restoring the connection…", 60);
    }
}
