/*
 * Runs a small HTTP host on a free local port and checks what a content store, and the bundle
 * manager above it, make of good, broken and absent downloads. Tests fill "files" with what the
 * host serves and a list of hashes and sizes, then open a store on a temporary folder. "asked"
 * records the requests, which shows whether something came from the network or from disk.
 */
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using AssetBundles;
using Orb.Bingo.AssetBundles;
using Orb.Content;
using SkiaSharp;

namespace Orb.Game.Tests.Content;

/// <summary>A content host that isn't always good.</summary>
public sealed class DownloadTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("orb-bundles-").FullName;
    readonly HttpListener host;
    readonly string url;
    readonly Dictionary<string, byte[]> files = [];
    /// <summary>
    /// Written by the serving loop and read by tests; the loop locks it for each entry.
    /// </summary>
    readonly List<string> asked = [];

    public DownloadTests()
    {
        host = FreePort.Listen(out url);
        // Not awaited: the loop runs beside the test until the host is closed or stopped.
        _ = Serve();
    }

    public void Dispose()
    {
        host.Close();
        Directory.Delete(folder, recursive: true);
    }

    async Task Serve()
    {
        while (host.IsListening)
        {
            HttpListenerContext context;
            // Closing or stopping the listener makes the pending wait throw, which is how the loop
            // ends.
            try { context = await host.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            // The leading slash is dropped so that the path matches a key of "files", as in
            // "Android/Android". Requests answered with 404 are recorded too.
            var name = context.Request.Url!.AbsolutePath[1..];
            lock (asked) asked.Add(name);
            if (files.TryGetValue(name, out var data)) await context.Response.OutputStream.WriteAsync(data);
            else context.Response.StatusCode = 404;
            context.Response.Close();
        }
    }

    static byte[] Zip(params (string Name, string Text)[] entries)
    {
        var memory = new MemoryStream();
        // The archive must be disposed before the bytes are taken, because its directory is
        // written at that point; leaveOpen keeps the memory stream usable.
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in entries)
                using (var to = new StreamWriter(zip.CreateEntry(name).Open()))
                    to.Write(text);
        return memory.ToArray();
    }

    /// <summary>
    /// Hash and size in the list are those of "bundle", whatever the host really sends. Passing
    /// "arrives" therefore makes a download that does not match its list.
    /// </summary>
    void Offer(byte[] bundle, byte[]? arrives = null)
    {
        files["hats"] = arrives ?? bundle;
        files["list"] = new ContentList(new() { ["hats"] = new(Convert.ToHexStringLower(SHA256.HashData(bundle)), bundle.Length) }).Write();
    }

    /// <summary>The names of the views that a new start finds.</summary>
    async Task<string> Start()
    {
        // A new store on the same cache folder acts like a restart: what it still knows must come
        // from disk or from the host.
        var store = new ContentStore(Path.Combine(folder, "cache"));
        await store.Open(url, "list");
        return string.Join(' ', (await store.Get("hats")).Names(typeof(Node)));
    }

    [Fact]
    public async Task Each_bundle_is_fetched_once()
    {
        Offer(Zip(("felt.json", "{}")));
        Assert.Equal("felt", await Start());
        Assert.Equal("felt", await Start());
        Offer(Zip(("straw.json", "{}")));
        Assert.Equal("straw", await Start());
        // Three starts, but two requests: the second start is served from disk, and the third
        // fetches because the hash changed.
        Assert.Equal(2, asked.Count(a => a == "hats"));
        // The replaced version must not stay behind in the cache.
        Assert.Single(Directory.GetFiles(folder, "*.zip", SearchOption.AllDirectories));
    }

    /// <summary>
    /// Each fault strikes after a first good start, so a copy with "felt" is on disk. The second
    /// start must fall back to it, whether the list, the bundle or the whole host lets it down.
    /// </summary>
    [Theory]
    [InlineData("cut"), InlineData("changed"), InlineData("missing"), InlineData("no zip"), InlineData("no list"),
     InlineData("a list that leads elsewhere"), InlineData("no host")]
    public async Task What_was_there_outlives_a_bad_download(string fault)
    {
        Offer(Zip(("felt.json", "{}")));
        await Start();
        var next = Zip(("straw.json", "{}"));
        switch (fault)
        {
            // Without its last 20 bytes the file matches neither the size nor the hash in the
            // list.
            case "cut": Offer(next, next[..^20]); break;
            // Both entry names have ten characters, so the two archives are equally long and the
            // hash alone tells them apart.
            case "changed": Offer(next, Zip(("virus.json", "{}"))); break;
            case "missing":
                Offer(next);
                files.Remove("hats");
                break;
            // Size and hash are right here; the fault shows when the bytes are opened as an
            // archive.
            case "no zip": Offer("MZ"u8.ToArray()); break;
            case "no list": files["list"] = "<html>"u8.ToArray(); break;
            case "a list that leads elsewhere":
                // The hash is a path that climbs out of the folder, so it must not be used as a
                // file name.
                files["list"] =
                    """{"bundles": {"hats": {"hash": "../../../../../../../../../../../../../../../../../../../../tmp/x", "size": 5}}}"""u8
                        .ToArray(); break;
            case "no host": host.Stop(); break;
        }
        Assert.Equal("felt", await Start());
    }

    [Fact]
    public async Task A_damaged_copy_is_fetched_anew()
    {
        Offer(Zip(("felt.json", "{}")));
        await Start();
        // The list is unchanged, so the store has to notice that the file on disk no longer fits
        // its entry.
        File.WriteAllText(Directory.GetFiles(folder, "*.zip", SearchOption.AllDirectories).Single(), "rust");
        Assert.Equal("felt", await Start());
    }

    [Fact]
    public async Task Names_in_a_bundle_lead_nowhere()
    {
        // Two entries point outside the bundle by a relative and an absolute path. Nothing may be
        // written beyond the cache folder, while "felt" beside them must still be usable.
        Offer(Zip(("../../escaped.json", "{}"), ("/tmp/escaped.json", "{}"), ("run.exe", "MZ"), ("felt.json", "{}")));
        Assert.Contains("felt", await Start());
        Assert.All(Directory.EnumerateFileSystemEntries(folder, "*", SearchOption.AllDirectories),
            f => Assert.StartsWith(Path.Combine(folder, "cache"), f));
        Assert.False(File.Exists("/tmp/escaped.json"));
    }

    [Fact]
    public async Task A_bundle_uses_the_pictures_of_others()
    {
        Templates.Register("bundled/frame", () =>
        {
            var n = new Node();
            n.Add<Frame>();
            return n;
        });
        using var surface = SKSurface.Create(new SKImageInfo(4, 2));
        var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        using (var to = zip.CreateEntry("dot.png").Open())
            to.Write(surface.Snapshot().Encode().ToArray());
        (files["hats"], files["dots"]) = (
            Zip(("felt.json", """{"view": "bundled/frame", "picture": "dot"}"""), ("odd.json", """{"view": "Background"}""")),
            memory.ToArray());
        // Comes after both files are set, because Entry hashes their bytes. "hats" names "dots" as
        // a need, which is how the picture gets within its reach.
        files["list"] = new ContentList(new() { ["hats"] = Entry("hats", "dots"), ["dots"] = Entry("dots") }).Write();
        var store = new ContentStore(folder);
        await store.Open(url, "list");
        var hats = await store.Get("hats");
        // The picture drawn above is 4 by 2, so a width of 4 shows that it came from the other
        // bundle.
        Assert.Equal(4, ((Node)(await hats.Load("felt", typeof(Node)))!).Get<Frame>()!.Picture!.Size.X);
        Assert.Null(await hats.Load("odd", typeof(Node)));
    }

    sealed class Frame : Component, IFilledByBundle
    {
        public Sprite? Picture;
        /// <summary>
        /// "picture" is the key in felt.json; its value "dot" leads to dot.png.
        /// </summary>
        public void Fill(BundleLooks looks) => Picture = looks.Picture("picture");
    }

    [Fact]
    public async Task Where_a_download_fails_the_programs_own_content_serves()
    {
        Templates.Register("bundled/caps/felt", () => new Node("own"));
        const string caps = "Bingo/en/common/bundled/caps";
        // The list promises a bundle that the host does not have, so the request for it ends in
        // 404.
        files["Android/Android"] = new ContentList(new() { [caps] = new(new string('0', 64), 5) }).Write();
        var bundles = new AssetBundleManager(new BuiltInBundles(), new ContentStore(folder));
        bundles.SetSourceAssetBundleURL(url);
        // The manager still knows the bundle from the list. Loading all of it gives an empty
        // result, while a single load falls back to the program's own template.
        Assert.Null(await bundles.Initialize());
        Assert.True(bundles.ManifestContainBundleByName(caps));
        Assert.Empty(await bundles.LoadAll(caps, typeof(Node)));
        Assert.Equal("own", ((Node)(await bundles.Load(caps, "felt", typeof(Node)))!).Name);
    }

    [Fact]
    public async Task A_set_of_pictures_may_bring_a_few_of_many()
    {
        static Sprite Dot(string name) => new(name, 1, 1, _ => { });
        BuiltInBundles.Add("bundled/stamps", new SpriteAtlas("stampsBig", [Dot("star"), Dot("shell")]));
        const string stamps = "Bingo/en/common/bundled/stamps";
        // The download repeats "shell", adds "moon" and leaves out "star". The joined set must
        // hold each name once and still find "star" among the program's own pictures.
        files["Android/" + stamps] = Zip(("stampsBig.atlas/shell.png", ""), ("stampsBig.atlas/moon.png", ""));
        files["Android/Android"] = new ContentList(new() { [stamps] = Entry("Android/" + stamps) }).Write();
        var bundles = new AssetBundleManager(new BuiltInBundles(), new ContentStore(folder));
        bundles.SetSourceAssetBundleURL(url);
        await bundles.Initialize();
        var all = await bundles.LoadAll(stamps, typeof(SpriteAtlas));
        Assert.Equal(["moon", "shell", "star"], ((SpriteAtlas)all["stampsBig"]).Names.Order());
        Assert.NotNull(((SpriteAtlas)all["stampsBig"]).Find("star"));
    }

    /// <summary>
    /// The program's own bundles answer for English or common content on the common platform, and
    /// the case of the first word does not matter. Contains and Load have to agree for each place.
    /// </summary>
    [Theory]
    [InlineData("Bingo/en/common/", true), InlineData("bingo/common/", true), InlineData("common/common/", true)]
    [InlineData("common/mobile/", false), InlineData("Bingo/de/common/", false)]
    public async Task What_the_program_brings_serves_all_languages_and_platforms(string place, bool found)
    {
        BuiltInBundles.Add("bundled/boards", new SpriteAtlas("signs", [new("door", 1, 1, _ => { })]));
        Assert.Equal(found, new BuiltInBundles().Contains(place + "bundled/boards"));
        // "door" is found inside the atlas although the atlas is named "signs".
        Assert.Equal(found, await new BuiltInBundles().Load(place + "bundled/boards", "door", typeof(Sprite)) is Sprite);
    }

    /// <summary>
    /// Reads the bytes from "files", so the file must be put there before its entry is made.
    /// </summary>
    BundleEntry Entry(string name, params string[] needs)
        => new(Convert.ToHexStringLower(SHA256.HashData(files[name])), files[name].Length, needs);

    [Fact]
    public async Task A_retry_after_a_failure_starts_afresh()
    {
        var hats = Zip(("felt.json", "{}"));
        Offer(hats);
        files.Remove("hats");
        var store = new ContentStore(folder);
        await store.Open(url, "list");
        // The list knows the bundle but the host answers 404.
        await Assert.ThrowsAsync<IOException>(() => store.Get("hats"));
        files["hats"] = hats;
        // The file is back, yet the store repeats the remembered failure; asking afresh makes it
        // try again.
        await Assert.ThrowsAsync<IOException>(() => store.Get("hats"));
        Assert.Equal(["felt"], (await store.Get("hats", afresh: true)).Names(typeof(Node)));
    }
}
