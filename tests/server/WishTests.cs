using System.Text.Json;
using SkiaSharp;

namespace Orb.Server.Tests;

public class WishTests
{
    /// <summary>Noise can't be packed: about three bytes for each pixel.</summary>
    static byte[] Photo(int side)
    {
        using var bitmap = new SKBitmap(side, side, SKColorType.Rgb888x, SKAlphaType.Opaque);
        new Random(1).NextBytes(bitmap.GetPixelSpan());
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    [Fact]
    public async Task A_form_is_looked_at_field_by_field_and_may_bring_a_large_photo()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        using var anna = await server.Enter(who);
        string token = (await server.Rest(HttpMethod.Post, "accesstokens", null, ("userId", $"{anna.Uid}"), ("password", who.Credential)))
            .GetProperty("accessToken").GetString()!;

        async Task<string> Send(string message, string email, byte[]? photo, int? uid = null)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, $"users/{uid ?? anna.Uid}/communityevent/wish1")
            { Headers = { { "Orb-Context-Authentication-Token", token } } };
            var form = new MultipartFormDataContent { { new StringContent(message), "eventMessage" }, { new StringContent(email), "email" } };
            form.Add(new StringContent("True"), "subscribeToNewsletter");
            if (photo != null) form.Add(new ByteArrayContent(photo), "file", "wish.png");
            request.Content = form;
            using var response = await server.Http.SendAsync(request);
            var answer = JsonDocument.Parse(await response.Content.ReadAsStringAsync()).RootElement;
            return answer.GetProperty("result").GetBoolean() ? "accepted"
                : answer.GetProperty("errorData").TryGetProperty("messageData", out var fields)
                    ? string.Join(' ', fields.EnumerateObject().Select(f => f.Name))
                    : "refused";
        }

        Assert.Equal("eventMessage email file", await Send("Sun", "anna", "no picture"u8.ToArray()));
        Assert.Equal("file", await Send("Sunshine", "anna@pier.example", Photo(1400)));
        Assert.Equal("refused", await Send("Sunshine", "anna@pier.example", null, uid: anna.Uid + 1));
        Assert.Equal("", server.Server.Command("wishes"));
        Assert.Equal("accepted", await Send("Sunshine", "anna@pier.example", Photo(1100)));
        Assert.Equal("Anna: Sunshine (anna@pier.example, with a photo)", server.Server.Command("wishes"));
        Assert.InRange(await server.Server.Run(g => g.Db.Value<int>("SELECT length(photo) FROM wishes")), 1, 1 << 20);

        var user = await server.Rest(HttpMethod.Get, $"users/{anna.Uid}", token);
        Assert.True(user.GetProperty("users")[0].GetProperty("subscribedForNewsletter").GetBoolean());
    }
}
