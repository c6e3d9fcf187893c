using System.Net;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Facebook;
using Orb.Common.Guest.Registration;
using Orb.Common.Room;
using Orb.Framework.Login.Browser;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>Coming in with another company's account.</summary>
public class CompanyPlay
{
    static void Save(Play play, string name) => Services.Save(play, name, 1.5);

    static string Player => Service<ICurrentUserManager>().Name ?? "";

    static void SeeLobbyAs(Play play, string name)
    {
        play.Until(() => Env.GetClient()?.StateId is not (null or Protocol.STATE_LOADING or Protocol.STATE_RELOADING) && Player == name,
            $"the lobby as {name}");
    }

    /// <summary>The player signs in on the page that has just opened.</summary>
    static async Task SignIn(Play play, string button, string name)
    {
        var before = play.Opened.Count;
        play.Click(button);
        play.Until(() => play.Opened.Count > before, "the browser to open");
        play.See("Over to your browser");
        using var browser = new HttpClient();
        Assert.Contains("Sign in", await browser.GetStringAsync(play.Opened[^1]));
        Assert.Contains("go back to the game", await browser.GetStringAsync($"{play.Opened[^1]}&name={Uri.EscapeDataString(name)}"));
    }

    static void OpenRegistration(Play play)
    {
        Service<IGuestRegistrationManager>().ShowRegistrationDialogIfGuest(logoutOnClose: false);
        play.See("Keep your place");
    }

    static void ConnectFromFriends(Play play)
    {
        play.Server.Command("param Annabel ENABLE_FRIENDS_DIALOG_FB_CONNECT_BUTTON true");
        play.Until(() => Service<FriendsConfig>().EnableFriendsDialogFBConnectButton, "the setting");
        play.Click("friends");
        play.Click("Connect Facebook");
        play.See("Keep your place");
    }

    [Theory]
    [InlineData("Sign in with Apple", "NewUser")]
    [InlineData("Continue with Facebook", "AnnaB")]
    public async Task A_player_comes_in_with_an_identity_chooses_a_name_and_is_in_by_himself_next_time(string button, string proposed)
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        play.See("Play as a guest");
        Save(play, "signin");
        await SignIn(play, button, "Anna Berg");
        play.See("Is this your name?");
        play.See(proposed);
        Save(play, "signin-name");
        play.Click("Terms");
        play.Click("Play");
        SeeLobbyAs(play, proposed);
        play.Restart();
        SeeLobbyAs(play, proposed);
        Assert.Single(play.Opened);

        Service<Orb.Bingo.Login.ILoginManager>().SendLogoutSignal();
        play.See("Play as a guest");
        play.Restart();
        play.See("Play as a guest");
        await SignIn(play, button, "anna berg");
        SeeLobbyAs(play, proposed);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_page_that_answers_before_the_game_speaks_of_it_leaves_no_window_behind()
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        play.Click("Continue with Facebook");
        play.Until(() => play.Opened.Count > 0, "the browser to open");
        using var browser = new HttpClient();
        await browser.GetStringAsync(play.Opened[0] + "&name=Anna");
        play.Click("Terms");
        play.Click("Play");
        play.SeeLobby();
        play.Wait(2);
        Assert.False(play.Sees("Over to your browser"));
    }

    [Fact]
    public async Task A_guest_who_comes_in_with_an_identity_elsewhere_is_himself_again_at_home()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.Restart(game => game with { Away = true });
        await SignIn(play, "Continue with Facebook", "Anna Berg");
        play.Click("Terms");
        play.Click("Play");
        SeeLobbyAs(play, "AnnaB");
        play.Restart();
        SeeLobbyAs(play, "Annabel");
        Assert.Null(Service<IFacebookManager>().UserAccessToken);
    }

    [Theory, InlineData(true), InlineData(false)]
    public async Task A_friends_link_leads_to_his_room_and_into_the_shop_but_to_no_strange_server(bool known)
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        await SignIn(play, "Continue with Facebook", "Anna Berg");
        play.Click("Terms");
        play.Click("Play");
        SeeLobbyAs(play, "AnnaB");
        var here = Service<IRoomsManager<IBingoRoom>>().CurrentPort;
        var there = play.Server.Addresses.RoomPorts.First(p => p != here);
        var machine = known ? play.Server.Addresses.Host : "elsewhere.example";
        var link = $"https://orb.example/?openShop=membership&giftToken=7&port={there}&machine={machine}";
        play.Restart(game => game with { Link = link });
        play.See("Coin boosters");
        Assert.Equal(known ? there : here, Service<IRoomsManager<IBingoRoom>>().CurrentPort);
        Assert.Equal("7", Service<IFacebookManager>().AppLinkGiftToken);
        Assert.Empty(play.Failures);
    }

    [Theory]
    [InlineData("Sign in with Apple")]
    [InlineData("Continue with Facebook")]
    public async Task A_guest_keeps_his_place_with_an_identity(string button)
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.Server.Command("coins Annabel 777");
        play.Server.Command("experience Annabel 50");
        if (button.Contains("Apple")) OpenRegistration(play);
        else ConnectFromFriends(play);
        Save(play, "register");
        await SignIn(play, button, "Anna");
        play.See("Congratulations!");
        play.Click("OK");
        SeeHerGains();
        Assert.False(await play.Server.Run(game => game.Accounts.Find("Annabel")!.Guest));

        Service<Orb.Bingo.Login.ILoginManager>().SendLogoutSignal();
        play.ChooseName("Bob");
        SeeLobbyAs(play, "Bob");
        OpenRegistration(play);
        await SignIn(play, button, "Anna");
        play.See("You have been here before");
        Save(play, "switch");
        play.Click("No");
        Assert.Equal("Bob", Player);
        play.Restart();
        SeeLobbyAs(play, "Bob");
        OpenRegistration(play);
        await SignIn(play, button, "Anna");
        play.See("You have been here before");
        play.Click("Yes");
        SeeLobbyAs(play, "Annabel");
        play.See("Welcome back! You are playing as Annabel.");
        SeeHerGains();
        Assert.Empty(play.Failures);

        void SeeHerGains() => play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() == 5777 * 10_000
            && Service<ICurrentUserExperienceManager>().GetExperienceTotal() == 50, "the coins and the experience of Annabel");
    }

    [Fact]
    public async Task Whoever_parts_from_Facebook_is_still_himself_next_time()
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        await SignIn(play, "Continue with Facebook", "Anna Berg");
        play.Click("Terms");
        play.Click("Play");
        SeeLobbyAs(play, "AnnaB");
        Service<Orb.Bingo.Profile.ICurrentUserProfileManager>().ShowProfile();
        play.Click("Account settings");
        play.Click("Unlink Facebook");
        play.Click("Yes");
        play.Click("Unlink");
        foreach (var (field, text) in new[] { ("Email", "anna@pier.example"), ("Password", "secret"), ("RepeatPassword", "secret") })
        {
            play.Click(field);
            play.Type(text);
        }
        play.Click("Terms");
        play.Click("Play");
        play.See("SSO unlinking succeeded");
        play.Click("Continue");
        Service<Orb.Bingo.Profile.ICurrentUserProfileManager>().ShowProfile();
        play.Click("Account settings");
        play.See("Delete account");
        Assert.False(play.Sees("Unlink Facebook"));
        play.Restart();
        SeeLobbyAs(play, "AnnaB");
        Assert.False(Service<IFacebookManager>().IsLoggedIn);
        Assert.Empty(play.Failures);
    }

    [Theory]
    [InlineData("Sign in with Apple")]
    [InlineData("Continue with Facebook")]
    public async Task Whoever_cancels_comes_back_empty_handed_or_is_refused_stays_where_he_was(string button)
    {
        await using var play = await Play.Start();
        play.Click("Accept");
        foreach (var playing in new[] { false, true })
        {
            if (playing)
            {
                play.ChooseName("Annabel");
                SeeLobbyAs(play, "Annabel");
            }
            Begin();
            Save(play, "browser-" + playing);
            play.Click("Cancel");
            SeeStill();

            Begin();
            Service<BrowserSignIn>().Patience = TimeSpan.FromMilliseconds(50);
            AppState.Focused = true;
            AppState.Focused = false;
            play.Wait(.1);
            AppState.Focused = true;
            play.SeeNoMore("Over to your browser");
            if (button.Contains("Apple")) play.Click("OK");
            AppState.Focused = false;
            SeeStill();

            // A stranger's link knows the port at best; a page may bring what nobody has issued.
            Begin();
            var back = WebUtility.UrlDecode(play.Opened[^1].Split("return=")[1]);
            const string Forged = "?authorizationCode=forged&redirectUri=http://localhost/&accessToken=forged&expiresIn=600&name=Anna";
            using var browser = new HttpClient();
            Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync(new Uri(new Uri(back), "/0" + Forged))).StatusCode);
            play.Wait(.2);
            play.See("Over to your browser");
            await browser.GetStringAsync(back + Forged);
            play.Click("OK");
            SeeStill();

            void Begin()
            {
                if (playing) OpenRegistration(play);
                play.Click(button);
                play.See("Over to your browser");
            }

            void SeeStill()
            {
                if (!playing)
                {
                    play.See("Play as a guest");
                    return;
                }
                play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
                Assert.Equal("Annabel", Player);
                Service<IWindowManager>().CloseWindows(WindowLayer.PopUp);
                play.SeeNoMore("Keep your place");
            }
        }
        Assert.Empty(play.Failures);
    }
}
