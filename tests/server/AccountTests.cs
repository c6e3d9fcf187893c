/*
 * Follows accounts through a running server: names, sign-in, bans, registration, web services,
 * gifts, payments and membership. Each test starts a TestServer of its own, creates guests and
 * talks to it through game connections, web requests, console commands or code run inside the game
 * by Server.Run. Expect waits for an answer, while Seen keeps what a client has received. To show
 * that something was not answered, a test sends a Ping first and then looks through Seen.
 */
using System.Net;

namespace Orb.Server.Tests;

public class AccountTests
{
    [Fact]
    public async Task Names_are_checked_and_free_ones_proposed()
    {
        await using var server = await TestServer.Start();
        await server.CreateGuest("Anna");
        // The answer 1 means free; 0 comes with proposals for a taken name or with invalidchars.
        // "anna" collides with Anna despite its case, and the proposals add 1 to 3 to the spelling
        // that was asked for. Captain_Bo is taken although no guest here has that name. "Anna"
        // with a line break at its end is a case of its own, since $ in a regular expression also
        // matches before a final line break.
        foreach (var (name, answer) in new[]
            {
                ("Bert", "1"), ("anna", "0:anna:anna1,anna2,anna3"), ("Captain_Bo", "0:Captain_Bo:Captain_Bo1,Captain_Bo2,Captain_Bo3"),
                ("1st", "0:invalidchars"), ("Al", "0:invalidchars"), ("Bert Smith", "0:invalidchars"), ("Bert:1", "0:invalidchars"),
                ("Anna\n", "0:invalidchars"), ("", "0:invalidchars"),
            })
            Assert.Equal(answer,
                await server.Http.GetStringAsync("scripts/checkNickname.php?lang=en&nickname=" + Uri.EscapeDataString(name)));

        using var client = await server.Connect();
        // Creating a guest over the game connection must apply the same rule as the web script;
        // its result comes by way of a call that the client is told to fetch.
        client.Send(new CCreateGuest { userName = "ANNA" });
        Assert.Equal("0", (await server.Fetch(await client.Expect<SIngamecomCall>())).Element("result")!.Value);
    }

    [Fact]
    public async Task Only_the_credential_opens_an_account_and_only_once()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using var stranger = await server.Connect();
        stranger.RequestSignIn(("Anna", "guess"));
        Assert.Equal(Protocol.LOGIN_FAILED_ACCESS_DENIED, (await stranger.Expect<SLoginFailed>()).reason);
        stranger.Send(new Msg.Int(Protocol.C_STATISTICS, 1001)); // nothing for strangers
        // The ping gives the server time to deal with the request before it; without it, the
        // missing answer would prove nothing.
        await stranger.Ping();
        Assert.DoesNotContain(stranger.Seen, m => m is SStatistics);

        using var first = await server.Enter(anna);
        using var second = await server.Connect();
        // The right credential does not push out the open session by itself. That takes a
        // CForceLogout with the same credential, or a sign-in with force, as the third client
        // does.
        second.RequestSignIn(anna);
        Assert.Equal(Protocol.LOGIN_FAILED_NAME_IN_USE, (await second.Expect<SLoginFailed>()).reason);
        second.Send(new CForceLogout { user = "Anna", password = "guess" });
        await second.Ping();
        second.Send(new CForceLogout { user = anna.Name, password = anna.Credential });
        Assert.False(((Msg.Bool)await first.Expect(Protocol.S_PLZ_DIE)).Value);
        await second.SignIn(anna);

        using var third = await server.Connect();
        await third.SignIn(anna, force: true);
        await second.Expect(Protocol.S_PLZ_DIE);
    }

    /// <summary>
    /// Begin counts a try before its outcome is known, so guesses under way at the same time cannot
    /// exceed the limit: of 30 calls, 10 are allowed.
    /// </summary>
    [Fact]
    public async Task Passwords_tried_at_once_count_as_those_tried_one_after_the_other()
    {
        await using var server = await TestServer.Start();
        await server.Server.Run(game =>
        {
            var guessing = game.Feature<Guessing>();
            bool Begin(string name) => guessing.Begin(IPAddress.Loopback, name);
            Assert.Equal(10, Enumerable.Range(0, 30).Count(_ => Begin("Anna")));
            // A right password gives back one try and does not clear the count, so Anna may begin
            // once more and then no further. The name counts whatever its case, and Ben has a
            // count of his own at the same address.
            guessing.Right(IPAddress.Loopback, "anna");
            Assert.Equal((true, false, true), (Begin("Anna"), Begin("Anna"), Begin("Ben")));
            return true;
        });
    }

    [Fact]
    public async Task Only_staff_can_ban()
    {
        await using var server = await TestServer.Start();
        using var anna = await server.Enter("Anna");
        var bert = await server.CreateGuest("Bert");
        using var victim = await server.Enter(bert);
        // The same message is sent twice, before and after Anna becomes staff, so her rank makes
        // the difference.
        var ban = new CReqBan { ban = true, playerName = "Bert", duration = 5, reason = "Spam" };
        anna.Send(ban);
        await anna.Ping();
        Assert.DoesNotContain(anna.Seen, m => m is AckBan);

        Assert.StartsWith("There is no player Ana", server.Server.Command("kick Ana")); // and nobody else goes
        server.Server.Command("staff Anna admin");
        anna.Send(ban);
        // False also shows that the first, unanswered request did not ban Bert after all.
        Assert.False((await anna.Expect<AckBan>()).alreadyBanned);
        await victim.Expect(Protocol.S_BANNED_2);
        using var again = await server.Connect();
        // Bert's credential is the right one, so the refusal comes from the ban, and it must carry
        // the reason that staff gave.
        again.RequestSignIn(bert);
        Assert.Equal((Protocol.LOGIN_FAILED_BANNED, "Spam"),
            ((await again.Expect<SLoginFailed>()) is var m ? (m.reason, m.banReason) : default));
    }

    /// <summary>
    /// Goes through the life of an account: registration, sign-in by password, a letter with a
    /// link, and a new password. The credential from the registration is kept as stolen, to show at
    /// the end that a new password makes it worthless.
    /// </summary>
    [Fact]
    public async Task A_guest_registers_signs_in_by_password_and_sets_a_new_one()
    {
        var written = new List<Uri>();
        // Collects the address of each letter as the server writes it; Single below relies on
        // there being one.
        await using var server = await TestServer.Start(o => o with { LetterWritten = written.Add });
        string stolen;
        using (var client = await server.Enter("Anna"))
        {
            // A refused address leaves the guest as she was, and she can register under her own
            // name right after.
            client.Send(new CGuestRegister { newName = "Anna", email = "no address", password = "secret" });
            Assert.False((await client.Expect<SGuestRegisterResult>()).success);
            client.Send(new CGuestRegister { newName = "Anna", email = "anna@example.org", password = "secret" });
            var result = await client.Expect<SGuestRegisterResult>();
            stolen = result.encryptedPassword!;
            using var again = await server.Connect();
            // The first client is still connected, hence force. The credential returned by the
            // registration opens the account, which no longer counts as a guest.
            Assert.False((await again.SignIn(("Anna", stolen), force: true)).guest);
        }

        Assert.False((await Login("anna@example.org", "wrong")).success);
        // Half of a surrogate pair is not valid text and cannot be encoded faithfully; it must be
        // answered like any wrong password.
        Assert.False((await Login("anna@example.org", "half a sign: \ud83d")).success);
        Assert.True((await Login("anna@example.org", "secret")).success);

        using var forgetful = await server.Connect();
        forgetful.Send(new CRequestCredentials { userName = "Anna" });
        Assert.True((await forgetful.Expect<SRequestCredentialsResult>()).success);
        // Exactly one letter may lie in the outbox, and one of its lines has to start with the
        // link.
        string letter = File.ReadAllText(Assert.Single(Directory.GetFiles(server.Addresses.Outbox)));
        var link = new Uri(letter.Split('\n').Single(l => l.StartsWith("http")));
        // Any browser on this machine shows the letter, and what it leads to.
        using var browser = new HttpClient();
        // In HTML the ampersands of the link are escaped, so the expected text has to be as well.
        Assert.Contains($"<a href=\"{link.AbsoluteUri.Replace("&", "&amp;")}\">", await browser.GetStringAsync(written.Single()));
        // Opening the form does not use up the link; the first password posted does.
        Assert.Contains("type=\"password\"", await browser.GetStringAsync(link));
        // The responses are not looked at: the two logins that follow show that other0 was set and
        // other1 was not.
        for (int i = 0; i < 2; i++) // the link works once
            await server.Http.PostAsync(link, new FormUrlEncodedContent([KeyValuePair.Create("password", "other" + i)]));
        Assert.True((await Login("Anna", "other0")).success);
        Assert.False((await Login("Anna", "other1")).success);
        using var thief = await server.Connect();
        thief.RequestSignIn(("Anna", stolen));
        Assert.Equal(Protocol.LOGIN_FAILED_ACCESS_DENIED, (await thief.Expect<SLoginFailed>()).reason);

        // Uses a fresh connection for each attempt and takes the e-mail address or the player name
        // as login.
        async Task<SIngameLoginResult> Login(string name, string password)
        {
            using var client = await server.Connect();
            client.Send(new CIngameLogin { login = name, password = password });
            return await client.Expect<SIngameLoginResult>();
        }
    }

    /// <summary>
    /// Thirty guests use up what one address may create, and registering draws on the same
    /// allowance, so it is refused too. The name check at the end shows that Greta is still free:
    /// the name was not the reason, and the refusal left no account behind.
    /// </summary>
    [Fact]
    public async Task One_address_gets_so_many_accounts_a_minute_on_whatever_way()
    {
        await using var server = await TestServer.Start();
        using var greedy = await server.Connect();
        for (int i = 0; i < 30; i++) greedy.Send(new CCreateGuest { userName = "Guest" + i });
        greedy.Send(new CGuestRegister { newName = "Greta", email = "greta@example.org", password = "secret" });
        Assert.False((await greedy.Expect<SGuestRegisterResult>()).success);
        Assert.Equal("1", await server.Http.GetStringAsync("scripts/checkNickname.php?nickname=Greta"));
    }

    [Fact]
    public async Task Web_services_serve_the_player_of_the_token_alone()
    {
        await using var server = await TestServer.Start();
        // The order matters: Anna gets the id 1001 and Bert 1002, and the paths below use these
        // numbers.
        var who = await server.CreateGuest("Anna");
        await server.CreateGuest("Bert");

        Assert.Equal(1000, (await Token("wrong")).GetProperty("errorData").GetProperty("code").GetInt32());
        string token = (await Token(who.Credential)).GetProperty("accessToken").GetString()!;
        var user = (await server.Rest(HttpMethod.Get, "users/1001?lang=en", token)).GetProperty("users")[0];
        Assert.Equal((1001, "Anna", "normal"),
            (user.GetProperty("userID").GetInt32(), user.GetProperty("name").GetString(),
                user.GetProperty("membership").GetProperty("status").GetString()));

        // Three ways to fail: a good token for another player's id, a text that is no token, and
        // none.
        foreach (var (path, bad) in new[] { ("users/1002", token), ("users/1001", "EmptyAccessToken"), ("users/1001", null) })
            Assert.False((await server.Rest(HttpMethod.Get, path, bad)).GetProperty("result").GetBoolean());

        // The refused name differs from Bert's in case alone. The successful rename reports under
        // "success", the refusals under "result".
        Assert.False((await server.Rest(HttpMethod.Get, "users/1001/rename?username=bert", token)).GetProperty("result").GetBoolean());
        Assert.True((await server.Rest(HttpMethod.Put, "users/1001/rename", token, ("username", "Annabel"))).GetProperty("success")
            .GetBoolean());
        // The request mixes a field that players may set with one they may not; the first is
        // stored and the second passed over.
        await server.Rest(HttpMethod.Put, "users/1001", token, ("firstName", "Ann"), ("isEmployee", "true"));
        user = (await server.Rest(HttpMethod.Get, "users/1001", token)).GetProperty("users")[0];
        Assert.Equal(("Annabel", "Ann", false),
            (user.GetProperty("name").GetString(), user.GetProperty("firstName").GetString(), user.GetProperty("isEmployee").GetBoolean()));

        // Affects tokens issued from now on, so a new one is fetched with the right credential and
        // must still be refused.
        server.Server.Command("token -1");
        token = (await Token(who.Credential)).GetProperty("accessToken").GetString()!;
        Assert.False((await server.Rest(HttpMethod.Get, "users/1001", token)).GetProperty("result").GetBoolean());

        Task<System.Text.Json.JsonElement> Token(string password) =>
            server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"), ("userId", "1001"), ("password", password));
    }

    /// <summary>
    /// Each claim pays for one level, from level 2 up to the player's own. At level 3 the first
    /// claim brings 300 and the second another 300; the third and fourth are answered with level 3
    /// again and the balance stays at 600.
    /// </summary>
    [Fact]
    public async Task A_level_pays_once_however_often_it_is_claimed()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        server.Server.Command("experience 300"); // level 3
        // The balance before the first claim, from which the gains are measured.
        long coins = (await client.Expect<SUpdatePlayerRating>()).balance;
        var claimed = new List<(int, long)>();
        for (int i = 0; i < 4; i++)
        {
            // Emptied each round, so that Single finds the statistic and the balance of this
            // claim. Both must arrive before the claim's own answer, because Seen is read as soon
            // as that is there.
            client.Seen.Clear();
            client.Send(new Msg(Protocol.C_CLAIM_LEVEL_UP_GIFT));
            int level = ((Msg.Int)await client.Expect(Protocol.S_LEVEL_UP_GIFT_CLAIMED)).Value;
            // The client looks at the statistic when it hears of the gift.
            Assert.Equal(level.ToString(), client.Seen.OfType<SStatistics>().Single().stats![Protocol.STAT_LAST_CLAIMED_LEVEL]);
            claimed.Add((level, (client.Seen.OfType<SUpdatePlayerRating>().Single().balance - coins) / 10_000));
        }
        Assert.Equal([(2, 300), (3, 600), (3, 600), (3, 600)], claimed);
    }

    [Fact]
    public async Task A_refused_payment_leaves_no_trace_in_the_transaction_around_it()
    {
        await using var server = await TestServer.Start();
        await server.CreateGuest("Anna");
        var booked = await server.Server.Run(game =>
        {
            // The amount is far more than a new guest owns. Both calls use the key "wish:1", so
            // anything the refused booking left behind would show in the answer to the second.
            Booked Pay() => game.Db.Transaction(()
                => game.Ledger.Book(game.Accounts.Find("Anna")!, "wish:1", [(Unit.Coins, -10_000 * Ledger.Coin)]));
            return (Pay(), Pay());
        });
        Assert.Equal((Booked.NotEnough, Booked.NotEnough), booked);
    }

    [Fact]
    public async Task A_membership_that_ends_in_play_lasts_until_the_player_leaves()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        // The port of a room for super members, needed at the end to see whether he is still let
        // in as one.
        int lounge = await server.Server.Run(game => game.Rooms.First(r => r.Data.SuperVip).Port);
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("environment", "frontend"), ("userId", "1001"),
            ("password", who.Credential))).GetProperty("accessToken").GetString()!;
        using var client = await server.Enter(who);
        // So short a membership runs out while the test is waiting. It is granted after the
        // sign-in, so that its end falls into play.
        server.Server.Command("member 2 0.00001");
        Assert.True((await client.Expect<SUpdatePlayerVIPStatus>()).svip);
        // The end makes the client ask the web service, which tells it at once.
        Assert.True((await client.Expect<SUpdatePlayerVIPStatus>()).svip);
        // The web service already reports the true state, while the game connection still counts
        // him as a super member.
        Assert.Contains("\"normal\"", (await server.Rest(HttpMethod.Get, "users/1001", token)).ToString());

        client.Send(new Msg(Protocol.C_LOGOUT));
        await client.Expect(Protocol.S_LOGOUT);
        // Logging out of one room and signing in at the next still finds him a super member;
        // changing rooms does not end what he had.
        using var next = await server.Connect(lounge);
        Assert.True((await next.SignIn(who)).svip);
    }

    /// <summary>
    /// Level 0 is no member, 1 a member, 2 a super member. The number of gifts compares the second
    /// row of hourly gifts with the first: twice as much without membership and for members, three
    /// times for super members.
    /// </summary>
    [Theory, InlineData(0, "", 2), InlineData(1, "vip", 2), InlineData(2, "vip svip", 3)]
    public async Task A_super_member_has_what_members_have(int level, string rooms, int gifts)
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter(await server.CreateGuest("Anna"));
        server.Server.Command($"member {level} 10");
        var told = await client.Expect<SUpdatePlayerVIPStatus>();
        // Keeps the member rooms that admit Anna and reduces them to their kinds. Distinct keeps
        // the order of first appearance, so the expected "vip svip" relies on a vip room coming
        // first in the list.
        var open = await server.Server.Run(game => game.Rooms.Where(r => r.Data.Vip || r.Data.SuperVip)
            .Where(r => game.Feature<RoomList>().Admits(r, game.Accounts.Find("Anna"))).Select(r => r.Data.Vip ? "vip" : "svip").Distinct());
        // A super member must be told that he is vip as well as svip.
        Assert.Equal((rooms, level > 0, level > 1), (string.Join(' ', open), told.vip, told.svip));
        // His client looks for his hourly gifts among those of members.
        var hourly = (await client.Expect<SLpsData>()).segments![1].levels![0].hourlyGifts!;
        Assert.Equal(hourly[0]![0].amount * gifts, hourly[1]![0].amount);
    }

    [Fact]
    public async Task Free_cards_are_counted_and_kept()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using (var client = await server.Enter(who))
        {
            server.Server.Command("voucher 25 3");
            // Taking four from three is refused as a whole and sends no update, so the two answers
            // below are 3 and then 2.
            server.Server.Command("voucher 25 -4");
            server.Server.Command("voucher 25 -1");
            Assert.Equal(3, (await client.Expect<SUpdateVouchers>()).amount);
            Assert.Equal(2, (await client.Expect<SUpdateVouchers>()).amount);
        }
        using var later = await server.Enter(who);
        // The first client is gone, so this count comes from what the server kept. The card value
        // 25 appears as 250,000, in units of a ten-thousandth.
        Assert.Equal([KeyValuePair.Create(250_000L, 2)], later.Seen.OfType<SVouchers>().Single().all!);
    }
}
