/*
 * Covers the choice of bundle version, the preload with its time limit, readable sizes, and the
 * lookup of resources by device and language. The version tests depend on static state and on a
 * data folder, so the constructor points that folder at a temporary one and Dispose puts it back.
 * Start stands for a new program start: it forgets the static state and builds another manager
 * over the same folder.
 */
using Orb.Bingo.AssetBundles;
using Orb.Bingo.DataSizes;
using Orb.Common.Util.support;
using Orb.Framework.AssetsManager;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Content;

public sealed class AssetBundlesManagerTests : IDisposable
{
    readonly World world = new();
    readonly string former = DataFolder.Location, folder = Directory.CreateTempSubdirectory("orb-versions-").FullName;
    readonly List<IAssetBundleBase> loaders = [];

    public AssetBundlesManagerTests()
    {
        DataFolder.Location = folder;
        Configuration.Set("ASSET_BUNDLES_ROOT_URL", "https://host/bundles/");
        AssetBundlesManager.Forget();
    }

    public void Dispose()
    {
        AssetBundlesManager.Forget();
        // Preferences are flushed while the data folder is still the temporary one, and that
        // folder is deleted after the location has moved back.
        Preferences.Flush();
        DataFolder.Location = former;
        Directory.Delete(folder, recursive: true);
        world.Dispose();
    }

    AssetBundlesManager Start()
    {
        AssetBundlesManager.Forget();
        return new(new(), Fake.Of<IWindowManager>(), Fake.Of<ILocalizationManager>(), new(() => loaders));
    }

    /// <summary>
    /// "now" is the path at the first start and "later" at the second. A plain choice such as 2.0.0
    /// lasts for one start and then gives way to 1.260.3, while " f" makes it last. Versions
    /// holding path characters, such as "2/0", are not taken up at all.
    /// </summary>
    [Theory]
    [InlineData("", "", "Bingo/1.260.3/", "Bingo/1.260.3/"), InlineData("2.0.0", "test", "Bingo_test/2.0.0/", "Bingo/1.260.3/"),
     InlineData("2.0.0 f", "test", "Bingo_test/2.0.0/", "Bingo_test/2.0.0/")]
    [InlineData("../../secret f", "", "Bingo/1.260.3/", "Bingo/1.260.3/"), InlineData("2/0", "", "Bingo/1.260.3/", "Bingo/1.260.3/")]
    public void The_staff_choose_a_version(string version, string test, string now, string later)
    {
        var forever = version.EndsWith(" f");
        if (version != "") AssetBundlesManager.Forced.Set(version.Replace(" f", ""), test != "", forever);
        Assert.Equal("https://host/bundles/" + now, Start().AssetBundlesUrl);
        var next = Start();
        Assert.Equal("https://host/bundles/" + later, next.AssetBundlesUrl);
        Assert.Equal($"{later.Split('/')[1]} | Test : {later.Contains("_test")}", next.AssetBundleVersion);
    }

    [Fact]
    public void One_that_hangs_or_fails_keeps_nobody_waiting_for_ever()
    {
        var told = new List<string>();
        // The first loader never finishes, the second throws before it returns a task, and the
        // third succeeds.
        loaders.AddRange([
            new Loader(() => new TaskCompletionSource().Task), new Loader(() => throw new IOException("gone")),
            new Loader(() => Task.CompletedTask) { Order = 0 }
        ]);
        var manager = Start();
        manager.OnAssetBundlesPreloaded += () => told.Add("preloaded");
        Task preload = null!;
        // The preload starts on the main thread during the next Step, so the variable stays null
        // until then.
        MainThread.Post(() => preload = manager.PreloadAssetBundles(step => told.Add("step " + step)));
        world.Step(.1);
        Assert.Equal(["step 8"], told);
        // 531 steps of 0.1 make 53.1 seconds, when the hanging loader is still waited for. Thirty
        // more make 56.1, by which time the manager has given up on it and reports itself as
        // preloaded.
        for (var i = 0; i < 530; i++) world.Step(.1);
        Assert.False(preload.IsCompleted);
        for (var i = 0; i < 30; i++) world.Step(.1);
        Assert.True(preload.IsCompletedSuccessfully && manager.AssetBundlesPreloaded);
        Assert.Equal(["step 8", "preloaded"], told);
    }

    sealed class Loader(Func<Task> preload) : AssetBundleBase
    {
        public override Task Preload() => preload();
    }

    /// <summary>
    /// 1536 &lt;&lt; 10 bytes are 1.5 MB, which rounds to "2 MB" without decimals. long.MinValue
    /// has no positive counterpart, so a plain negation would overflow there.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "0 B"), InlineData(1023, 0, "1023 B"), InlineData(-2048, 0, "-2 KB"), InlineData(1536 << 10, 0, "2 MB"),
     InlineData(1536 << 10, 1, "1.5 MB"), InlineData(long.MinValue, 0, "-8 EB")]
    public void Sizes_can_be_read(long bytes, int decimals, string text) => Assert.Equal(text, bytes.ToReadableDataSize(decimals));

    [Fact]
    public async Task What_cannot_be_told_is_not_ready()
    {
        Templates.Register("ready/view", () => new Node());
        var resources = new ResourceManager(new());
        Assert.True(await resources.IsReadyToUse("ready/view"));
        Assert.False(await resources.IsReadyToUse("nobody/knows"));
        Assert.Equal(0, await resources.GetSize("nobody/knows"));
    }

    /// <summary>
    /// The bundle file among a location's dependencies decides, not the location's own id:
    /// "mobile_de_b" depends on "mobile_de_builtin_assets_all.bundle". With device and language
    /// given, that pair wins over "de" alone; French without a bundle falls back to the device's or
    /// the English one. "-" has no dependencies and "x" no fitting file name, so neither matches.
    /// </summary>
    [Theory]
    [InlineData(null, "de", "en_b de_b", "de_b"), InlineData(null, "fr", "en_b de_b", "en_b"),
     InlineData("mobile", "de", "de_b mobile_de_b", "mobile_de_b")]
    [InlineData("mobile", "fr", "webgl_b mobile_b", "mobile_b"), InlineData(null, "en", "- x", null)]
    public void The_bundle_for_language_and_device_comes_first(string? device, string language, string bundles, string? found)
    {
        ResourceLocation[] places =
        [
            .. bundles.Split(' ').Select(b => new ResourceLocation("Popup", b, typeof(Node),
                b == "-" ? null : [new(b, b.Replace("_b", "_builtin_assets_all.bundle"), typeof(object))]))
        ];
        Assert.Equal(found,
            ResourceManager.GetResourceLocationFromBundle("Popup", places, device, language, "builtin_assets_all.bundle")?.InternalId);
    }
}
