using System.Net;
using System.Net.Http.Headers;
using SkiaSharp;

namespace Orb.Server.Tests;

/// <summary>What players do with other players.</summary>
public class PeopleTests
{
    [Fact]
    public async Task An_ignored_player_stays_on_the_list_until_he_is_forgiven()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using (var client = await server.Enter(anna))
        {
            using var bert = await server.Enter("Bert");
            using var carla = await server.Enter("Carla");
            server.Server.Command("staff Carla admin");
            async Task<string> Ask(int uid, string name, int kinds)
            {
                client.Send(new CIgnore { uid = uid, name = name, attributes = kinds });
                return await client.Expect(m => m.MessageId is Protocol.S_IGNORE or Protocol.S_DENIED_IGNORE or Protocol.S_NO_SUCH_PLAYER,
                        "answer") switch
                {
                    SIgnore m => $"{m.name} {m.attributes} {m.changes} {m.total}",
                    Msg.Bool denied => $"staff: {denied.Value}",
                    _ => "nobody",
                };
            }

            Assert.Equal("Bert 2 2 1", await Ask(bert.Uid, "", 2));
            Assert.Equal("Bert 27 25 1", await Ask(0, "bert", 27));
            Assert.Equal("Captain_Bo 16 16 2", await Ask(0, "Captain_Bo", 16));
            Assert.Equal("Captain_Bo 0 -16 1", await Ask(0, "Captain_Bo", -27));
            Assert.Equal("Bert 25 -2 1", await Ask(bert.Uid, "", -2));
            Assert.Equal("staff: True", await Ask(carla.Uid, "", 27));
            Assert.Equal("nobody", await Ask(0, "Nobody", 27));
        }
        await server.Restart();
        using var again = await server.Enter(anna);
        Assert.Equal(("Bert", 25), again.Seen.OfType<SBuddyList>().Single().ignoreList!.Select(i => (i.name, i.attributes)).Single());
        again.Send(new Msg(Protocol.C_STOP_IGNORE_ALL));
        Assert.True(((Msg.Int)await again.Expect(Protocol.S_STOP_IGNORE_ALL)).Value > 0);
    }

    /// <summary>Tells the camera's program which side is up: the picture must be turned a quarter to the right.</summary>
    static readonly byte[] turned =
    [
        0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0,
    ];

    /// <summary>Blue on the left and red on the right, as the camera saw it.</summary>
    static byte[] Photo()
    {
        using var surface = SKSurface.Create(new SKImageInfo(400, 200));
        surface.Canvas.Clear(SKColors.Red);
        surface.Canvas.DrawRect(0, 0, 200, 200, new SKPaint { Color = SKColors.Blue });
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Jpeg, 95);
        byte[] jpeg = data.ToArray();
        return [.. jpeg[..2], .. turned, .. jpeg[2..]];
    }

    [Fact]
    public async Task A_players_picture_is_drawn_anew_upright_and_in_its_sizes()
    {
        await using var server = await TestServer.Start();
        var credentials = await server.CreateGuest("Anna");
        using var anna = await server.Enter(credentials);
        using var bert = await server.Enter("Bert");
        string token =
            (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{anna.Uid}"), ("password", credentials.Credential)))
            .GetProperty("accessToken").GetString()!;

        async Task<HttpStatusCode> Send(HttpMethod method, byte[]? file, int? uid = null)
        {
            using var request = new HttpRequestMessage(method, $"users/{uid ?? anna.Uid}/avatar?typesToProcess[0]=square&cropImage=0")
            { Headers = { { "Orb-Context-Authentication-Token", token } } };
            if (file != null)
                request.Content = new MultipartFormDataContent
                {
                    {
                        new ByteArrayContent(file) { Headers = { ContentType = new MediaTypeHeaderValue("image/jpeg") } }, "avatar",
                        "avatar.jpg"
                    }
                };
            return (await server.Http.SendAsync(request)).StatusCode;
        }

        Assert.Equal(HttpStatusCode.NotFound, (await server.Http.GetAsync("avatars/100/anna.png")).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, await Send(HttpMethod.Post, "no picture"u8.ToArray()));
        Assert.Equal(HttpStatusCode.Unauthorized, await Send(HttpMethod.Post, Photo(), bert.Uid));
        Assert.Equal(HttpStatusCode.OK, await Send(HttpMethod.Post, Photo()));
        Assert.Equal((anna.Uid, 1), (await bert.Expect<SUpdatePlayerAvatar>()) is var told ? (told.uid, told.avatarVersion) : default);

        using var answer = await server.Http.GetAsync("avatars/100/anna.png");
        using var picture = SKBitmap.Decode(await answer.Content.ReadAsByteArrayAsync());
        var (top, bottom) = (picture.GetPixel(50, 5), picture.GetPixel(50, 95));
        Assert.Equal((100, 100, true, true),
            (picture.Width, picture.Height, top.Blue > 200 && top.Red < 60, bottom.Red > 200 && bottom.Blue < 60));
        using var large = SKBitmap.Decode(await server.Http.GetByteArrayAsync("avatars/300/ANNA.png"));
        Assert.Equal(300, large.Width);

        // Now only she herself sees it.
        anna.Send(new CSetUserValue { key = "USER_CFG_DONT_ALLOW_TO_SHARE_PROFILE_PICTURE", value = "True" });
        Assert.Equal(2, (await bert.Expect<SUpdatePlayerAvatar>()).avatarVersion);
        foreach (var (viewer, status) in new[] { (anna, HttpStatusCode.OK), (bert, HttpStatusCode.NotFound) })
        {
            var address = await server.Server.Run(game => game.Feature<Parameters>().Values(game.Players[viewer.Uid])["SQUARE_PHOTO_URL"]);
            using var seen = await server.Http.GetAsync(address.Replace("<size>", "100").Replace("<name>", "anna"));
            Assert.Equal(status, seen.StatusCode);
        }

        Assert.Equal(HttpStatusCode.OK, await Send(HttpMethod.Delete, null));
        Assert.Equal(3, (await bert.Expect<SUpdatePlayerAvatar>()).avatarVersion);
        Assert.Equal(HttpStatusCode.NotFound, (await server.Http.GetAsync("avatars/100/anna.png")).StatusCode);
    }

    [Fact]
    public async Task Others_see_the_plain_dauber_of_a_player_who_wants_it_so()
    {
        const long Plain = 11, Starfish = 12;
        await using var server = await TestServer.Start();
        using var anna = await server.Enter("Anna");
        using var bert = await server.Enter("Bert");
        async Task See(long annas, long berts)
        {
            Assert.Contains(annas, (await anna.Expect<SUpdatePlayerActiveGameItems>()).activeGameItems!);
            Assert.Contains(berts, (await bert.Expect<SUpdatePlayerActiveGameItems>()).activeGameItems!);
        }

        anna.Send(new CActivateGameItem { gameItemId = Starfish });
        await See(Starfish, Starfish);
        anna.Send(new CSetUserValue { key = "USER_CFG_DONT_SHOW_ACTIVE_DAUBER_TO_OTHERS", value = "True" });
        await See(Starfish, Plain);
    }

    static async Task<string> Token(TestServer server, int uid, string credential) =>
        (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{uid}"), ("password", credential)))
        .GetProperty("accessToken").GetString()!;

    [Fact]
    public async Task Players_are_asked_for_their_profile_and_address_until_both_are_known()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        int uid = await server.Server.Run(game =>
        {
            var account = game.Accounts.Find("Anna")!;
            game.Accounts.Register(account, null, "anna@pier.example", Accounts.HashPassword("secret"));
            game.Db.Run("UPDATE accounts SET created = 0");
            return account.Id;
        });
        await server.Restart();
        string token = await Token(server, uid, anna.Credential);
        async Task<string> Wants()
        {
            var user = (await server.Rest(HttpMethod.Get, $"users/{uid}", token)).GetProperty("users")[0];
            var ask = user.GetProperty("completeYourProfile");
            string? Field(string name) => user.TryGetProperty(name, out var value) ? value.GetString() : null;
            return
                $"{ask.GetProperty("shouldDisplayCompleteProfileDialog")} {ask.GetProperty("shouldDisplayEmailVerificationDialog")} {Field("number")} {Field("postalCode")} {Field("countryCode")}"
                    .TrimEnd();
        }
        Assert.Equal("True True", await Wants());

        var refused = (await server.Rest(HttpMethod.Put, $"users/{uid}", token, ("firstName", " "), ("birthDate", "31-02-1980"),
            ("email", "nowhere"))).GetProperty("error");
        Assert.Equal(["firstName", "birthDate", "email"], refused.EnumerateObject().Select(e => e.Name));
        (string, string)[] profile =
        [
            ("firstName", "Anna"), ("lastName", "Pier"), ("birthDate", "05-03-1980"), ("gender", "F"), ("shirtSize", "m"),
            ("email", "anna@pier.example"),
            ("street", "Quay"), ("houseNumber", "7"), ("zipCode", "1234 AB"), ("city", "Harbour"), ("country", "NL"),
        ];
        Assert.True((await server.Rest(HttpMethod.Put, $"users/{uid}", token, profile)).GetProperty("result").GetBoolean());
        Assert.Equal("False True 7 1234 AB NL", await Wants());

        Assert.True((await server.Rest(HttpMethod.Post, $"users/{uid}/emailtemplate/default", token, ("email", "anna@quay.example")))
            .GetProperty("result").GetBoolean());
        string letter = File.ReadAllText(Assert.Single(Directory.GetFiles(server.Addresses.Outbox)));
        Assert.Equal("False True 7 1234 AB NL", await Wants());
        await server.Http.GetStringAsync(new Uri(letter[letter.IndexOf("http://", StringComparison.Ordinal)..].Trim()));
        Assert.Equal("False False 7 1234 AB NL", await Wants());
        Assert.Equal("anna@quay.example", await server.Server.Run(game => game.Accounts.Find(uid)!.Email));
    }

    [Fact]
    public async Task A_player_gets_a_password_parts_from_other_companies_and_leaves_for_good()
    {
        await using var server = await TestServer.Start();
        var credentials = await server.CreateGuest("Anna");
        await server.CreateGuest("Bert");
        using var anna = await server.Enter(credentials);
        string token = await Token(server, anna.Uid, credentials.Credential), user = $"users/{anna.Uid}";
        server.Server.Command("link Anna facebook");
        async Task<string> Companies() => (await server.Rest(HttpMethod.Get, user + "/sso", token)).GetProperty("sso").ToString();
        async Task<bool> Part() => (await server.Rest(HttpMethod.Post, user + "/sso/disconnect", token, ("ssoProvider", "facebook")))
            .GetProperty("success").GetBoolean();
        Task<System.Text.Json.JsonElement> Change(string email, string password, string old) =>
            server.Rest(HttpMethod.Put, "users", token, ("userId", $"{anna.Uid}"), ("email", email), ("password", password),
                ("oldPassword", old));
        Task<System.Text.Json.JsonElement> SignIn(string password)
            => server.Rest(HttpMethod.Post, "login", null, ("login", "anna"), ("password", password));

        Assert.Equal("""{"facebook":true,"apple":false}""", await Companies());
        Assert.False(await Part());
        Assert.True((await Change("nowhere", "secret", credentials.Credential)).GetProperty("error").TryGetProperty("email", out _));
        Assert.True((await Change("anna@pier.example", "secret", "guess")).GetProperty("error").TryGetProperty("oldPassword", out _));
        Assert.True((await Change("anna@pier.example", "secret", credentials.Credential)).GetProperty("result").GetBoolean());
        Assert.False((await SignIn("guess")).GetProperty("result").GetBoolean());
        var entry = await SignIn("secret");
        Assert.Equal(("Anna", true),
            (entry.GetProperty("userName").GetString(),
                await server.Server.Run(game
                    => game.Accounts.Owns(game.Accounts.Find("Anna")!, entry.GetProperty("encryptedPassword").GetString()))));
        Assert.True(await Part());
        Assert.Equal("""{"facebook":false,"apple":false}""", await Companies());

        Assert.True(
            (await server.Rest(HttpMethod.Post, user + "/account/cancel", token)).GetProperty("accountMarkedForCancel").GetBoolean());
        Assert.False((await SignIn("secret")).GetProperty("result").GetBoolean());
        Assert.False((await server.Rest(HttpMethod.Get, user, token)).GetProperty("result").GetBoolean());
        Assert.StartsWith("0", await server.Http.GetStringAsync("scripts/checkNickname.php?nickname=Anna"));

        // Damage may take an account and leave what opened it, which can open another then.
        Assert.Equal("Done.", server.Server.Command("link Bert facebook"));
        await server.Server.Run(game =>
        {
            game.Db.Script("PRAGMA foreign_keys = OFF; DELETE FROM accounts");
            return true;
        });
        await server.Restart();
        await server.CreateGuest("Bert");
        Assert.Equal("Done.", server.Server.Command("link Bert facebook"));
    }
}
