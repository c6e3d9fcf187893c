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
                return await client.Expect(m => m.MessageId is Protocol.S_IGNORE or Protocol.S_DENIED_IGNORE or Protocol.S_NO_SUCH_PLAYER, "answer") switch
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

    /// <summary>Blue at the left and red at the right, as the camera saw it.</summary>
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
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{anna.Uid}"), ("password", credentials.Credential))).GetProperty("accessToken").GetString()!;

        async Task<HttpStatusCode> Send(HttpMethod method, byte[]? file, int? uid = null)
        {
            using var request = new HttpRequestMessage(method, $"users/{uid ?? anna.Uid}/avatar?typesToProcess[0]=square&cropImage=0") { Headers = { { "Orb-Context-Authentication-Token", token } } };
            if (file != null) request.Content = new MultipartFormDataContent { { new ByteArrayContent(file) { Headers = { ContentType = new MediaTypeHeaderValue("image/jpeg") } }, "avatar", "avatar.jpg" } };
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
        Assert.Equal((100, 100, true, true), (picture.Width, picture.Height, top.Blue > 200 && top.Red < 60, bottom.Red > 200 && bottom.Blue < 60));
        using var large = SKBitmap.Decode(await server.Http.GetByteArrayAsync("avatars/300/ANNA.png"));
        Assert.Equal(300, large.Width);

        Assert.Equal(HttpStatusCode.OK, await Send(HttpMethod.Delete, null));
        Assert.Equal(2, (await bert.Expect<SUpdatePlayerAvatar>()).avatarVersion);
        Assert.Equal(HttpStatusCode.NotFound, (await server.Http.GetAsync("avatars/100/anna.png")).StatusCode);
    }
}
