using System.Text.Json;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Room;
using Orb.Common.CallToAction;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Update;
using Orb.Common.WebCommand;
using Orb.Framework.HttpClient;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>What the server and its web side bring about in the running client.</summary>
public class WindowsPlay
{
    [Fact]
    public async Task The_server_opens_windows_and_has_things_fetched_anew()
    {
        await using var play = await Play.Start();
        using var log = new LogCapture();
        play.Enter("Wanda");
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        // Whoever reads the log can't go and fetch the answers, which hold the player's credentials.
        Assert.DoesNotMatch("ticket=[^*]", string.Join('\n', log.Lines));

        play.Server.Command(
            """js Orb.GiveAway.Overlay.openDialog({"topMessage":"Your name was drawn: you win!","prizeText":"A beach towel","prizeImage":"https://example.com/i/gift_v2.png"})""");
        play.See("Your name was drawn: you win!");
        play.Click("Thank you");
        play.SeeNoMore("A beach towel");
        play.Until(() => Service<IWindowManager>().GetActiveWindow() == null, "the window to be gone");

        List<string?> commands = [];
        Service<IMessageSubscriber>().Subscribe<WebCommandSync>(m => commands.Add(m.Action));
        play.Server.Command("""web '{"action":"reloadGifts"}'""");
        play.Until(() => commands is ["reloadGifts"], "the web command");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Access_tokens_run_out_and_are_renewed()
    {
        await using var play = await Play.Start();
        play.Enter("Wanda");
        // The game asks for the same: only the answers to this one count.
        var proxy = Service<Container>().Create<CurrentUserProxy>();
        var auth = Service<WebAuthInfo>();
        var (answers, refusals) = (0, new List<string?>());
        proxy.UserInfoRequestSuccess += _ => answers++;
        proxy.UserInfoRequestFail += e => refusals.Add(e.Message);

        proxy.UsersRequest();
        play.Until(() => answers == 1, "the first answer");
        var first = auth.AccessToken;

        // The server forgets the token while the client still trusts it: the call is refused, and repeated with a new one.
        play.Server.Command("forget-tokens");
        answers = 0;
        proxy.UsersRequest();
        play.Until(() => answers == 1, "the answer to the repeated call");
        Assert.NotEqual(first, auth.AccessToken);
        Assert.Empty(refusals);

        // Without a credential that counts there is no new one, and the caller learns why his call was refused.
        auth.Password = "worn out";
        answers = 0;
        play.Server.Command("forget-tokens");
        proxy.UsersRequest();
        play.Until(() => refusals.Count == 1, "the refusal");
        Assert.Equal(("The token is not valid", 0), (refusals[0], answers));
    }

    [Fact]
    public async Task A_newer_version_is_offered_or_demanded()
    {
        await using var play = await Play.Start();
        play.Server.Command("version 1 Version 2 is here.");
        play.See("Version 2 is here.");
        play.Click("Play without the update");
        play.Enter("Wanda");

        play.Server.Command("version 0 Version 3 is needed.");
        play.Restart();
        play.See("Version 3 is needed.");
        Assert.False(play.Sees("Play without the update"));
        play.Click("Update");
        play.SeeNoMore("Version 3 is needed.");
        // The download may not have worked.
        play.See("Version 3 is needed.");
        // Nor is a lost connection a way past it.
        play.Server.Command("drop");
        play.Wait(15);
        Assert.True(play.Sees("Version 3 is needed."));
        Assert.Single(play.World.Root.All<WindowUpdateView>());
        Assert.Equal([Service<UpdateConfig>().AndroidUpdateUrl], play.Opened);
    }

    [Fact]
    public async Task Terms_and_policy_open_in_the_players_browser()
    {
        await using var play = await Play.Start();
        foreach (var button in new[] { "TermsOfUse", "PrivacyNotice", "Accept", "Policy", "Play as a guest", "Terms" }) play.Click(button);
        Assert.Equal(4, play.Opened.Count);
        // A browser trusts the usual certificates alone.
        using var browser = new HttpClient();
        foreach (var address in play.Opened) Assert.Contains("<h1>", await browser.GetStringAsync(address));
    }

    [Fact]
    public async Task Buttons_in_the_servers_content_lead_somewhere()
    {
        await using var play = await Play.Start();
        play.Enter("Wanda");
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        var done = 0;
        void Press(string action)
            => Service<ICallToActionManager>().PerformAction(JsonSerializer.Deserialize<ButtonAction>(action), () => done++);

        Press("""{"openCarousel":{"type":"gameMode","id":3}}""");
        play.Click("Mode Mania");
        Press("""{"joinRoomByStake":{"stake":"5000000","roomType":"all"}}""");
        Assert.Equal(1, done);
        play.Wait(1);
        Assert.Equal(Protocol.STATE_FREE, Env.GetClient().StateId);

        Press("""{"joinRoomByStake":{"stake":"250000","roomType":"all"}}""");
        Assert.Equal(2, done);
        play.Until(
            () => Service<IBingoRoomManager>() is var rooms && rooms.GetCardPrice(rooms.GetCurrentRoom()) == 250_000
                && Env.GetClient().StateId != Protocol.STATE_FREE, "a seat in the room");
        Assert.Empty(play.Failures);
    }
}
