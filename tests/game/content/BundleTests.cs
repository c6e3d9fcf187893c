/*
 * Tests how a bundle user finds an asset among language and platform forms, how it uses its cache
 * and time limit, and how a panel takes a theme that arrives late. Shelf replaces the static
 * bundle source and can hold loads back at a gate; Hats opens the loading methods of its base
 * class to the tests. Source and cache are static, so both are reset around each test.
 */
using Orb.Bingo.AssetBundles;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Content;

public sealed class BundleTests : IDisposable
{
    readonly World world = new();
    readonly IBundleSource before = BundleInfo.Source;
    readonly Shelf shelf = new();

    public BundleTests()
    {
        BundleInfo.Source = shelf;
        BundleRequest.LoadedAssetsCache.Clear();
    }
    public void Dispose()
    {
        BundleInfo.Source = before;
        BundleRequest.LoadedAssetsCache.Clear();
        // Setting null takes the variable away again, so the language chosen by one case does not
        // reach the next test.
        Env.Put("GAME_LANGUAGE", null);
        world.Dispose();
    }

    /// <summary>
    /// A bundle that exists but lacks the asset does not end the search: "de/common! en/common"
    /// goes on to English. French finds nothing in "de/common", since German is no fallback for it.
    /// "EN" keeps its capitals in the path.
    /// </summary>
    [Theory]
    [InlineData("de", "de/mobile de/common en/mobile en/common", "de/mobile/hats/felt")]
    [InlineData("de", "de/common!", null), InlineData("de", "de/common! en/common", "en/common/hats/felt")]
    [InlineData("EN", "de/common EN/common", "EN/common/hats/felt"), InlineData("fr", "de/common", null)]
    public void The_form_nearest_to_the_player_comes_first(string language, string forms, string? found)
    {
        Env.Put("GAME_LANGUAGE", language);
        // Bundles with "!" lack the asset.
        foreach (var form in forms.Split(' '))
            shelf.Bundles[$"Bingo/{form.TrimEnd('!')}/hats"] = form.EndsWith('!') ? [] : new() { ["felt"] = form };
        var answers = new List<string?>();
        new Hats().Wanted("felt", (asset, info) => answers.Add(info == null ? null : info + "=" + asset));
        // Cutting the ten characters of "/hats/felt" leaves the form, which the shelf stored as
        // the asset: "de/mobile/hats/felt" gives "de/mobile". A list with one entry also shows
        // that the callback ran once.
        Assert.Equal([found == null ? null : $"Bingo/{found}={found[..^10]}"], answers);
    }

    [Fact]
    public async Task What_was_prepared_is_at_hand_and_what_is_late_counts_as_missing()
    {
        shelf.Bundles["Bingo/en/common/hats"] = new() { ["felt"] = "soft" };
        var hats = new Hats();
        await hats.Prepare();
        // The gate closes after the preparation, so "felt" can arrive at once only from the cache.
        shelf.Gate = new();
        string? felt = null;
        hats.Wanted("felt", (asset, _) => felt = asset);
        Assert.Equal("soft", felt);

        shelf.Bundles["Bingo/en/common/hats"]["straw"] = "light";
        var late = hats.WithPatience("straw", 5);
        // 49 steps of 0.1 stay under the limit of 5 seconds; three more reach 5.2, and the load
        // then answers null instead of waiting on.
        for (var i = 0; i < 49; i++) world.Step(.1);
        Assert.False(late.IsCompleted);
        for (var i = 0; i < 3; i++) world.Step(.1);
        Assert.Null(await late);
        shelf.Gate.SetResult();
        // The earlier timeout must not be remembered as a missing asset: once the gate is open,
        // the same name is found.
        hats.Wanted("straw", (asset, _) => felt = asset);
        Assert.Equal("light", felt);
    }

    [Fact]
    public void Sounds_and_views_of_the_program_are_bundles()
    {
        // Back to the source that was set before the test, which finds registered templates under
        // "bundled/".
        BundleInfo.Source = before;
        Templates.Register("bundled/hats/felt", () =>
        {
            var n = new Node();
            n.Add<HitArea>();
            return n;
        });
        var hats = new Hats { BundleName = "bundled/hats" };
        HitArea? view = null;
        hats.Wanted<HitArea>("felt", (asset, _) => view = asset);
        Assert.NotNull(view);
        // The asset is a template's component, handed over without being placed in the world.
        Assert.False(view.Node.InWorld);
    }

    [Fact]
    public void A_theme_that_comes_late_finds_its_room_or_stays_away()
    {
        var theme = 0;
        // The fake room reads the variable at each call, so changing "theme" changes the room's
        // theme.
        var room = Fake.Of<IBingoRoom>(("ThemeId", _ => theme));
        var container = new Container();
        container.BindInstance(new AssetBundleThemeGame(Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => room))));
        container.BindInstance(new GameManagerConfig());
        Templates.Register("plain/Background", () => new Node("plain"));
        foreach (var number in (int[])[1, 2])
            shelf.Bundles[$"Bingo/en/common/game/themes/{number}"] = new() { ["Background"] = new Node("theme " + number) };
        var panel = new Node().Add<Panel>();
        container.Inject(panel);
        panel.Node.SetParent(world.Root);

        Assert.Equal("plain", Show(1));
        shelf.Gate!.SetResult();
        Assert.Equal("theme 1", panel.Shown);
        Assert.Equal("plain", Show(2));
        // Theme 2 is still waiting at this gate when the room returns to theme 1, which now comes
        // from the cache without waiting. Opening the gate afterwards must leave theme 1 in place.
        var late = shelf.Gate;
        Assert.Equal("theme 1", Show(1));
        late.SetResult();
        Assert.Equal("theme 1", panel.Shown);

        // Each call sets a new gate and returns what is visible before that gate opens.
        string Show(int number)
        {
            (theme, shelf.Gate) = (number, new());
            panel.UpdateBackground("Background", "plain/");
            return panel.Shown;
        }
    }

    sealed class Panel : GamePanelBaseView
    {
        public Panel() => _themeContainer = new Node();
        /// <summary>
        /// Names of all existing children are joined, so a background left behind would show up as
        /// a second name.
        /// </summary>
        public string Shown => string.Join(' ', _themeContainer.Children.Where(c => c.Exists()).Select(c => c.Name));
    }

    sealed class Hats : AssetBundleBase
    {
        public Hats() => BundleName = "hats";
        public void Wanted(string name, Action<string?, AssetInfo?> callback) => Wanted<string>(name, callback);
        public void Wanted<T>(string name, Action<T?, AssetInfo?> callback) where T : class => LoadAsset(callback, name);
        public Task Prepare() => PreloadBundle<string>("hats");
        public Task<string?> WithPatience(string name, float seconds) => LoadAssetAsync<string>(name, "hats", seconds);
    }

    /// <summary>
    /// Single loads wait at the gate, LoadAll does not. A load keeps waiting on the gate it met,
    /// even if the field is replaced meanwhile. A missing asset gives null, a missing bundle
    /// throws.
    /// </summary>
    sealed class Shelf : IBundleSource
    {
        public readonly Dictionary<string, Dictionary<string, object>> Bundles = [];
        public TaskCompletionSource? Gate;

        public bool Contains(string bundleName) => Bundles.ContainsKey(bundleName);
        public async Task<object?> Load(string bundleName, string assetName, Type type)
        {
            if (Gate != null) await Gate.Task;
            return Bundles[bundleName].GetValueOrDefault(assetName);
        }
        public Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type)
            => Task.FromResult<IReadOnlyDictionary<string, object>>(Bundles[bundleName]);
        public Task LoadDependencies(string bundleName) => Task.CompletedTask;
    }
}
