using System.Diagnostics;
using System.Net.Http.Headers;
using System.Text.Json;
using System.Xml.Linq;

namespace Orb.Server.Tests;

/// <summary>A server of its own for one test, with an empty data folder.</summary>
public sealed class TestServer : IAsyncDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("orb-server-").FullName;
    ServerOptions options = null!;

    public LocalServer Server { get; private set; } = null!;
    public HttpClient Http { get; private set; } = null!;
    public ServerAddresses Addresses => Server.Addresses;

    public static async Task<TestServer> Start(Func<ServerOptions, ServerOptions>? change = null)
    {
        var test = new TestServer();
        test.options = ServerOptions.Beside(test.folder);
        if (change != null) test.options = change(test.options);
        await test.Start();
        return test;
    }

    async Task Start()
    {
        Server = await LocalServer.StartAsync(options);
        Http = Pinned(Addresses);
    }

    public async Task Restart()
    {
        await Server.StopAsync();
        await Start();
    }

    /// <summary>Waits for what the server does by itself.</summary>
    public async Task Until(Func<Game, bool> condition, string what)
    {
        for (var watch = Stopwatch.StartNew(); !await Server.Run(condition); await Task.Delay(10))
            Assert.True(watch.Elapsed < TestClient.Patience, $"Waited in vain for {what}.");
    }

    /// <summary>Lets the room do one thing after the other until it sells cards.</summary>
    public void AwaitSale()
        => Assert.True(SpinWait.SpinUntil(() => Server.Command("next").Contains("Buying"), TestClient.Patience), "No sale begins.");

    /// <summary>Trusts the server's certificate and no other.</summary>
    public static HttpClient Pinned(ServerAddresses addresses)
    {
        var known = addresses.ReadCertificate();
        return new HttpClient(new HttpClientHandler
        { ServerCertificateCustomValidationCallback = (_, offered, _, _) => offered?.Equals(known) == true })
        {
            BaseAddress = addresses.Https,
        };
    }

    public Task<TestClient> Connect(int? port = null) => TestClient.Connect(Addresses, port ?? Addresses.RoomPorts[0]);

    /// <summary>Fetches what the server sent the client to the web for.</summary>
    public Task<XElement> Fetch(SIngamecomCall call) => Fetch(Http, call);

    public static async Task<XElement> Fetch(HttpClient http, SIngamecomCall call) =>
        XDocument.Parse(await http.GetStringAsync("scripts/gameserver/ingamecom.php?" + call.url)).Root!.Element("action")!;

    /// <summary>A new guest, as the client makes one.</summary>
    public async Task<(string Name, string Credential)> CreateGuest(string name)
    {
        using var client = await Connect();
        client.Send(new CCreateGuest { userName = name });
        var result = await Fetch(await client.Expect<SIngamecomCall>());
        Assert.Equal("1", result.Element("result")!.Value);
        return (name, result.Element("encryptedPassword")!.Value);
    }

    /// <summary>A guest who is in the lobby.</summary>
    public async Task<TestClient> Enter(string name, int? port = null) => await Enter(await CreateGuest(name), port);

    public async Task<TestClient> Enter((string Name, string Credential) who, int? port = null)
    {
        var client = await Connect(port);
        // The server may not have noticed yet that the player's last client has gone.
        await client.SignIn(who, force: true);
        await client.Load();
        return client;
    }

    public async Task<JsonElement> Rest(HttpMethod method, string path, string? token, params (string, string)[] form)
    {
        using var request = new HttpRequestMessage(method, path);
        if (token != null) request.Headers.Add("Orb-Context-Authentication-Token", token);
        if (form.Length > 0)
            request.Content = new FormUrlEncodedContent(form.Select(f => new KeyValuePair<string, string>(f.Item1, f.Item2)));
        using var response = await Http.SendAsync(request);
        var body = JsonDocument.Parse(await response.Content.ReadAsStringAsync()).RootElement;
        return body;
    }

    public async ValueTask DisposeAsync()
    {
        await Server.StopAsync();
        Http.Dispose();
        Directory.Delete(folder, true);
    }
}
