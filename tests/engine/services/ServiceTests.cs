using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Orb.Engine.Tests.Services;

public sealed class ServiceTests : IDisposable
{
    readonly string before = DataFolder.Location, folder = Directory.CreateTempSubdirectory("orb-services").FullName;

    public ServiceTests() => DataFolder.Location = folder;
    public void Dispose()
    {
        Preferences.Flush();
        DataFolder.Location = before;
        Directory.Delete(folder, true);
    }

    /// <summary>As after a restart.</summary>
    void Reopen()
    {
        Preferences.Flush();
        DataFolder.Location = Path.Combine(folder, "elsewhere");
        Preferences.Has("");
        DataFolder.Location = folder;
    }

    [Fact]
    public void Preferences_outlast_a_restart()
    {
        Preferences.Set("name", "Zoë \"7\"");
        Preferences.Set("count", 7);
        Preferences.Set("volume", .3f);
        Preferences.Set("on", true);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Reopen();
        Assert.Equal("Zoë \"7\"", Preferences.GetText("name"));
        Assert.Equal(7, Preferences.GetInt("count"));
        Assert.Equal(.3f, Preferences.GetFloat("volume"));
        Assert.True(Preferences.GetBool("on"));
        Assert.False(Preferences.Has("gone"));
        Assert.Equal(5, Preferences.GetInt("name", 5));
        Assert.Equal(["preferences.json"], Directory.GetFiles(folder).Select(Path.GetFileName));
    }

    [Fact]
    public async Task What_somebody_is_reading_is_written_all_the_same()
    {
        var file = DataFolder.Of("read");
        DataFolder.Write(file, "old");
        var reader = File.OpenRead(file);
        var done = Task.Delay(100).ContinueWith(_ => reader.Dispose());
        DataFolder.Write(file, "new");
        await done;
        Assert.Equal("new", File.ReadAllText(file));
    }

    [Fact]
    public void A_folder_that_was_copied_back_write_protected_is_written_all_the_same()
    {
        for (var start = 1; start <= 3; start++)
        {
            foreach (var file in Directory.GetFiles(folder)) File.SetAttributes(file, FileAttributes.ReadOnly);
            using (OneProgram.Take(folder)) Preferences.Set("start", start);
            Reopen();
            Assert.Equal(start, Preferences.GetInt("start"));
        }
    }

    [Fact]
    public void A_second_program_on_the_same_file_takes_nothing_away()
    {
        Preferences.Set("name", "Anna");
        Preferences.Set("old", 1);
        Preferences.Flush();
        File.WriteAllText(DataFolder.Of("preferences.json"), """{"name":"Anna","old":1,"login":"Otto"}""");
        Preferences.Set("name", "Zoë");
        Preferences.Delete("old");
        Reopen();
        Assert.Equal(("Zoë", "Otto", false), (Preferences.GetText("name"), Preferences.GetText("login"), Preferences.Has("old")));
    }

    [Fact]
    public void Nothing_is_lost_while_the_disk_takes_nothing()
    {
        var (former, reports) = (World.Report, 0);
        World.Report = (_, _) => reports++;
        var full = Path.Combine(folder, "full");
        File.WriteAllText(full, "");
        DataFolder.Location = full;
        Preferences.Set("coins", 5);
        Preferences.Flush();
        var secret = ProtectedStorage.Protect([1, 2, 3]);
        Assert.Equal((5, true), (Preferences.GetInt("coins"), reports > 0));
        Assert.Equal([1, 2, 3], ProtectedStorage.Unprotect(secret));

        File.Delete(full);
        Preferences.Flush();
        ProtectedStorage.Protect([]);
        Assert.Contains("\"coins\": 5", File.ReadAllText(DataFolder.Of("preferences.json")));
        Assert.True(File.Exists(DataFolder.Of("storage.key")));
        World.Report = former;
    }

    [Fact]
    public void A_damaged_preferences_file_is_set_aside()
    {
        var report = World.Report;
        World.Report = (_, _) => { };
        try
        {
            File.WriteAllText(DataFolder.Of("preferences.json"), "{\"a\": 1");
            Assert.Equal(2, Preferences.GetInt("a", 2));
            Preferences.Set("a", 3);
            Reopen();
            Assert.Equal(3, Preferences.GetInt("a"));
            Assert.True(File.Exists(DataFolder.Of("preferences.json.damaged")));
        }
        finally { World.Report = report; }
    }

    [Fact]
    public void Preferences_outlive_one_damage_after_the_other()
    {
        var report = World.Report;
        World.Report = (_, _) => { };
        try
        {
            foreach (var key in new[] { "guest", "room", "sound" })
            {
                Preferences.Set(key, 5);
                Preferences.Flush();
                if (key == "guest") continue;
                File.WriteAllBytes(DataFolder.Of("preferences.json"), new byte[40]);
                Reopen();
                Assert.Equal(5, Preferences.GetInt("guest"));
            }
            File.Delete(DataFolder.Of("preferences.json"));
            Reopen();
            Assert.Equal(5, Preferences.GetInt("guest"));
        }
        finally { World.Report = report; }
    }

    [Fact]
    public void Protected_content_comes_back_to_its_owner_alone()
    {
        var secret = "my password"u8.ToArray();
        var stored = ProtectedStorage.Protect(secret);
        Assert.Equal(secret, ProtectedStorage.Unprotect(stored));
        Assert.Equal(-1, stored.AsSpan().IndexOf("password"u8));
        Assert.NotEqual(stored, ProtectedStorage.Protect(secret));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(DataFolder.Of("storage.key")));

        Assert.ThrowsAny<CryptographicException>(() => ProtectedStorage.Unprotect([.. stored[..^1], (byte)(stored[^1] ^ 1)]));
        Assert.ThrowsAny<CryptographicException>(() => ProtectedStorage.Unprotect(secret));
        DataFolder.Location = Path.Combine(folder, "another");
        Assert.ThrowsAny<CryptographicException>(() => ProtectedStorage.Unprotect(stored));
    }

    [Theory]
    [InlineData("half")]
    [InlineData("zeros")]
    [InlineData("an older version's")]
    public void A_damaged_key_costs_nothing(string key)
    {
        if (OperatingSystem.IsWindows()) return; // the system finds damage there
        var stored = ProtectedStorage.Protect([1, 2, 3]);
        var file = DataFolder.Of("storage.key");
        var content = File.ReadAllBytes(file);
        for (var start = 0; start < 2; start++)
        {
            File.WriteAllBytes(file, key switch
            {
                "half" => content[..(content.Length / 2)],
                "zeros" => new byte[content.Length],
                _ => content[..32],
            });
            // Another folder's key takes its place in memory.
            DataFolder.Location = Path.Combine(folder, "another");
            ProtectedStorage.Protect([]);
            DataFolder.Location = folder;
            Assert.Equal([1, 2, 3], ProtectedStorage.Unprotect(stored));
            Assert.Equal(content, File.ReadAllBytes(file));
        }
    }

    [Fact]
    public void A_key_that_the_system_refuses_once_stays_until_something_new_is_protected()
    {
        var stored = ProtectedStorage.Protect([1, 2, 3]);
        var (file, another) = (DataFolder.Of("storage.key"), Path.Combine(folder, "another"));
        var key = File.ReadAllBytes(file);
        Start([0]);
        Assert.ThrowsAny<CryptographicException>(() => ProtectedStorage.Unprotect(stored));
        DataFolder.Write(DataFolder.Of("settings"), "");
        Assert.Equal([0], File.ReadAllBytes(file));
        Start(key);
        Assert.Equal([1, 2, 3], ProtectedStorage.Unprotect(stored));

        Start([0]);
        stored = ProtectedStorage.Protect([4]);
        Start(File.ReadAllBytes(file));
        Assert.Equal([4], ProtectedStorage.Unprotect(stored));

        void Start(byte[] found)
        {
            DataFolder.Location = another;
            ProtectedStorage.Protect([]);
            DataFolder.Location = folder;
            foreach (var place in new[] { file, DataFolder.Former(file) }) File.WriteAllBytes(place, found);
        }
    }

    [Theory]
    [InlineData("https://example.com/a?b=c d", "https://example.com/a?b=c%20d")]
    [InlineData(" mailto:help@example.com", "mailto:help@example.com")]
    [InlineData("HTTP://example.com", "http://example.com/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/id", null)]
    [InlineData("calculator:", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("example.com", null)]
    [InlineData(null, null)]
    public void Only_web_and_mail_addresses_are_opened(string? address, string? opened)
    {
        var (launch, seen) = (AddressOpener.Launch, (string?)null);
        AddressOpener.Launch = uri => seen = uri.AbsoluteUri;
        try { Assert.Equal(opened != null, AddressOpener.Open(address)); }
        finally { AddressOpener.Launch = launch; }
        Assert.Equal(opened, seen);
    }

    [Theory]
    [InlineData("en-GB", SystemLanguage.English)]
    [InlineData("pt-BR", SystemLanguage.Portuguese)]
    [InlineData("nb-NO", SystemLanguage.Norwegian)]
    [InlineData("zh-TW", SystemLanguage.ChineseTraditional)]
    [InlineData("zh-CN", SystemLanguage.ChineseSimplified)]
    [InlineData("sw", SystemLanguage.Unknown)]
    public void The_system_language_is_known(string culture, SystemLanguage language)
        => Assert.Equal(language, Device.LanguageOf(new CultureInfo(culture)));

    static void Play(World world, Func<bool> until)
    {
        for (var i = 0; i < 1000 && !until(); i++)
        {
            world.Step(.01);
            Thread.Sleep(5);
        }
        Assert.True(until());
    }

    [Fact]
    public void Requests_arrive_and_answer_on_the_main_thread()
    {
        using var server = new SmallServer(request
            => request.StartsWith("GET /missing")
                ? "404 Not Found\r\nX-Why: gone|no"
                : "200 OK\r\nX-Length: " + request.Length + "|" + request);
        using var world = new World();
        var answers = new Dictionary<string, WebResponse>();
        var thread = 0;
        void Ask(string name, WebRequest request) => request.Send(r =>
        {
            answers[name] = r;
            thread = Environment.CurrentManagedThreadId;
        });

        var get = WebRequest.Get(server.Address + "/get?a=1");
        get.Headers["X-Id"] = "7";
        Ask("get", get);
        Ask("form", WebRequest.Post(server.Address, new Dictionary<string, string> { ["a b"] = "ü&" }));
        Ask("parts",
            WebRequest.Post(server.Address, [new FormPart("text", "hello"), new FormPart("file", [65, 66], "p.png", "image/png")]));
        var put = WebRequest.Put(server.Address, "{}");
        put.Headers["Content-Type"] = "application/json";
        Ask("put", put);
        Ask("delete", WebRequest.Delete(server.Address + "/it"));
        Ask("missing", WebRequest.Get(server.Address + "/missing"));
        Ask("nobody", WebRequest.Get("http://127.0.0.1:1/"));
        Ask("nonsense", WebRequest.Get("no address"));
        Play(world, () => answers.Count == 8);

        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        Assert.Contains("X-Id: 7", answers["get"].Text);
        Assert.EndsWith("a+b=%C3%BC%26", answers["form"].Text);
        Assert.Contains("name=text\r\n\r\nhello", answers["parts"].Text);
        Assert.Contains("image/png", answers["parts"].Text);
        Assert.Contains("Content-Type: application/json", answers["put"].Text);
        Assert.StartsWith("DELETE /it", answers["delete"].Text);
        Assert.Equal((WebOutcome.ProtocolError, 404, "gone", "no"),
            (answers["missing"].Outcome, answers["missing"].Status, answers["missing"].Headers["x-why"], answers["missing"].Text));
        Assert.Equal(WebOutcome.ConnectionError, answers["nobody"].Outcome);
        Assert.Equal(WebOutcome.ConnectionError, answers["nonsense"].Outcome);
    }

    [Fact]
    public async Task One_folder_serves_one_program()
    {
        var folder = Directory.CreateTempSubdirectory("orb-one-").FullName;
        for (var i = 0; i < 20; i++)
        {
            var calls = 0;
            var started = await Task.WhenAll(Enumerable.Range(0, 2).Select(_ => Task.Run(() =>
            {
                var one = OneProgram.Take(folder);
                if (one != null) one.Called = () => Interlocked.Increment(ref calls);
                return one;
            })));
            using var first = Assert.Single(started.OfType<OneProgram>());
            Assert.Null(OneProgram.Take(OperatingSystem.IsWindows() ? folder.ToUpperInvariant() : folder));
            Assert.True(SpinWait.SpinUntil(() => calls > 0, 5000));
            // Who closes and starts again at once gets a program, as soon as all is written.
            first.Leave();
            var next = Task.Run(() => OneProgram.Take(folder));
            await Task.Delay(20);
            Assert.False(next.IsCompleted);
            first.Dispose();
            Assert.NotNull(await next);
            (await next)!.Dispose();
        }
    }

    [Fact]
    public void Requests_can_be_aborted_and_time_out()
    {
        using var server = new SmallServer(_ =>
        {
            Thread.Sleep(2000);
            return "200 OK|";
        });
        using var world = new World();
        WebResponse? late = null, aborted = null;
        var slow = WebRequest.Get(server.Address);
        slow.Timeout = .1;
        slow.Send(r => late = r);
        var unwanted = WebRequest.Get(server.Address).Send(r => aborted = r);
        unwanted.Abort();
        Play(world, () => late != null && aborted != null);
        Assert.Equal((WebOutcome.ConnectionError, "Request timeout"), (late!.Outcome, late.Error));
        Assert.Equal(WebOutcome.Aborted, aborted!.Outcome);
    }

    [Fact]
    public async Task Only_the_known_certificate_is_trusted_on_this_machine()
    {
        using X509Certificate2 ours = Certificate(), other = Certificate();
        using var server = new SmallServer(_ => "200 OK|fine", ours);
        try
        {
            Assert.Equal(WebOutcome.ConnectionError, (await WebRequest.Get(server.Address).Send()).Outcome);
            ServerTrust.Local = other;
            Assert.Equal(WebOutcome.ConnectionError, (await WebRequest.Get(server.Address).Send()).Outcome);
            ServerTrust.Local = ours;
            Assert.Equal("fine", (await WebRequest.Get(server.Address).Send()).Text);
            // Elsewhere the same certificate proves nothing.
            Assert.False(ServerTrust.Check(new object(), ours, null, SslPolicyErrors.RemoteCertificateChainErrors));
        }
        finally { ServerTrust.Local = null; }

        static X509Certificate2 Certificate()
        {
            using var key = RSA.Create(2048);
            var made = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1).CreateSelfSigned(
                DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
            return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
        }
    }

    /// <summary>Answers each request with what a function makes of its text: status line and headers, a bar, the body.</summary>
    sealed class SmallServer : IDisposable
    {
        readonly TcpListener listener = new(IPAddress.Loopback, 0);
        public string Address { get; }

        public SmallServer(Func<string, string> answer, X509Certificate2? certificate = null)
        {
            listener.Start();
            Address = $"{(certificate == null ? "http" : "https")}://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
            _ = Task.Run(async () =>
            {
                while (true)
                {
                    var client = await listener.AcceptTcpClientAsync();
                    _ = Task.Run(() => Serve(client, answer, certificate));
                }
            });
        }

        static void Serve(TcpClient client, Func<string, string> answer, X509Certificate2? certificate)
        {
            using var _ = client;
            Stream stream = client.GetStream();
            if (certificate != null)
            {
                var tls = new SslStream(stream);
                tls.AuthenticateAsServer(certificate);
                stream = tls;
            }
            var buffer = new byte[65536];
            var text = "";
            do text += Encoding.UTF8.GetString(buffer, 0, stream.Read(buffer));
            while (!Whole(text));
            var parts = answer(text).Split('|', 2);
            stream.Write(Encoding.UTF8.GetBytes(
                $"HTTP/1.1 {parts[0]}\r\nContent-Length: {Encoding.UTF8.GetByteCount(parts[1])}\r\nConnection: close\r\n\r\n{parts[1]}"));
        }

        static bool Whole(string text)
        {
            var end = text.IndexOf("\r\n\r\n", StringComparison.Ordinal);
            if (end < 0) return false;
            var at = text.IndexOf("Content-Length: ", StringComparison.Ordinal);
            return at < 0 || text.Length - end - 4 >= int.Parse(text[(at + 16)..text.IndexOf('\r', at)]);
        }

        public void Dispose() => listener.Stop();
    }
}
