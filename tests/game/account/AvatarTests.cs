using Orb.Bingo.Avatar;
using Orb.Bingo.Friends;
using Orb.Bingo.Http;
using Orb.Bingo.PlayerList;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Avatars;
using Orb.Framework.Avatars.Proxy;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.UserConfig.ObjectBased.Config;
using Orb.Game.Kit;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Tests.Kits;
using SkiaSharp;

namespace Orb.Game.Tests.Account;

/// <summary>Players' pictures, with a web that answers when the test says so.</summary>
public sealed class AvatarTests : IDisposable
{
    readonly Stage stage = new();
    readonly Container services = new();
    readonly Dictionary<string, TaskCompletionSource<DownloadDataResult<Sprite>>> asked = [];
    readonly Dictionary<string, BasicPlayer> room = [], friends = [];
    readonly AvatarConfig config = new() { AvatarUrl = "https://pictures/<size>/<name>.png", VipFotosUrl = "vip/<size>/<name>" };

    public AvatarTests()
    {
        Container.Root = services;
        services.BindInstance(Fake.Of<IAssetDownloader<Sprite>>(("Download", a =>
        {
            var answer = new TaskCompletionSource<DownloadDataResult<Sprite>>();
            asked.Add((string)a[0]!, answer);
            return answer.Task;
        }
        )));
        services.BindInstance(Fake.Of<IPlayerListManager>(("GetByName", a => room.GetValueOrDefault((string)a[0]!))));
        services.BindInstance(Fake.Of<IFriendsManager>(("GetFriend", a => a[0] is string name ? friends.GetValueOrDefault(name) : null)));
        services.BindInstance(Fake.Of<IPlatformNetClient>(("ServerUrl", _ => "game")));
        services.BindInstance(Inert.Of<IAvatarService>());
        services.BindInstance(Inert.Of<Orb.Bingo.AvatarFrame.IAvatarFrameManager>());
        services.BindInstance(new HttpConfig { MobileBaseUrl = "http://mobile" });
        services.BindInstance(config);
        services.Bind<AvatarAddresses>();
        services.Bind<AvatarManager>();
        services.Bind<AvatarSquareManager>();
        services.Resolve<IAvatarManager>();
    }

    public void Dispose()
    {
        services.Dispose();
        stage.Dispose();
        Container.Root = new();
    }

    static BasicPlayer Player(string name, int version) => new(1, name) { AvatarVersion = version };

    AvatarImageSquare Image(float size = 60) => Kit.Kit.Avatar(stage.Canvas, "").At(0, 0, size, size).Node.Add<AvatarImageSquare>();
    static SKImage? Picture(AvatarImageSquare image) => image.Node.Get<AvatarLook>()!.Image;
    void Apply(AvatarImageSquare image, string name, int version = 0)
    {
        services.Resolve<IAvatarManager>().ApplyAvatar(image, name, version);
        Run();
    }
    void Run()
    {
        for (var i = 0; i < 5; i++) stage.World.Step(.02);
    }

    /// <summary>The web answers what was asked for last, or a certain address.</summary>
    void Answer(SKColor? colour, int size = 100, string? address = null)
    {
        address ??= asked.Last(a => !a.Value.Task.IsCompleted).Key;
        asked[address].SetResult(colour == null
            ? DownloadDataResult<Sprite>.Failed("404")
            : new(new Sprite(address, size, size, c => c.Clear(colour.Value)), true));
        Run();
    }

    static SKColor? Colour(AvatarImageSquare image) => Picture(image) is { } picture ? SKBitmap.FromImage(picture).GetPixel(5, 5) : null;

    [Theory]
    [InlineData("Player7", "100", 4, "https://pictures/100/player7.png?avatarVersion=4")]
    [InlineData("Player7", "game_full_size", 0, "https://mobile/vip/game_full_size/player7?avatarVersion=0")]
    [InlineData("../a b?", "300", 1, "https://pictures/300/..%2Fa%20b%3F.png?avatarVersion=1")]
    [InlineData("Here", "100", -1, "https://pictures/100/here.png?date=18122026")]
    [InlineData("Both", "100", -1, "https://pictures/100/both.png?avatarVersion=5")]
    [InlineData("", "100", 1, "")]
    public void A_picture_has_an_address_for_each_size_and_version(string name, string size, int version, string address)
    {
        using var clock = new Day();
        room["Here"] = Player("Here", 3);
        (room["Both"], friends["Both"]) = (Player("Both", 2), Player("Both", 5));
        Assert.Equal(address,
            services.Resolve<IAvatarManager>().GetAvatarUrlPath(name, AvatarSize.Values.Single(s => s.Name == size), version));
    }

    sealed class Day : TimeProvider, IDisposable
    {
        readonly TimeProvider before = Epoch.Device;
        public Day() => Epoch.Device = this;
        public override DateTimeOffset GetUtcNow() => new(2026, 12, 18, 12, 0, 0, TimeSpan.Zero);
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public void Dispose() => Epoch.Device = before;
    }

    [Fact]
    public void A_small_picture_is_fetched_once_for_all_who_show_it_and_again_when_it_changes()
    {
        var (first, second) = (Image(), Image());
        Apply(first, "Anna");
        Apply(second, "ANNA");
        Assert.Single(asked);
        Answer(SKColors.Red);
        Assert.Equal((SKColors.Red, SKColors.Red), (Colour(first), Colour(second)));

        Apply(second, "Ben");
        Assert.Null(Picture(second));
        Answer(SKColors.Blue, size: 120); // not the size that was asked for
        Assert.Null(Picture(second));

        Player("Anna", 2);
        Run();
        Answer(SKColors.Green);
        Assert.Equal((SKColors.Green, null), (Colour(first), Colour(second)));
    }

    [Fact]
    public void A_late_picture_never_replaces_that_of_another_player()
    {
        var large = Image(200);
        Apply(large, "Anna", 1);
        Apply(large, "Ben", 1);
        Answer(SKColors.Blue, 300);
        Answer(SKColors.Red, 300, "https://pictures/300/anna.png?avatarVersion=1");
        Assert.Equal(SKColors.Blue, Colour(large));

        // It hears of a new version, and an older answer doesn't count any more.
        var ben = Player("Ben", 2);
        ben.AvatarVersion = 3;
        Answer(SKColors.Green, 300, "https://pictures/300/ben.png?avatarVersion=3");
        Answer(SKColors.Red, 300, "https://pictures/300/ben.png?avatarVersion=2");
        Assert.Equal(SKColors.Green, Colour(large));
    }

    [Fact]
    public void Few_pictures_come_at_a_time_and_room_is_made_when_nobody_shows_one_any_more()
    {
        AvatarImageSquare[] images = [.. Enumerable.Range(0, 101).Select(_ => Image())];
        for (var i = 0; i < 100; i++) Apply(images[i], "p" + i);
        Assert.Equal(2, asked.Count);
        while (asked.Values.FirstOrDefault(a => !a.Task.IsCompleted) is not null) Answer(SKColors.Red);
        Assert.Equal(100, asked.Count);

        Apply(images[100], "late");
        Assert.Equal(("late", null, 100), (images[100].PlayerName, Picture(images[100]), asked.Count));
        images[7].Node.Destroy();
        Apply(images[100], "late");
        Answer(SKColors.Blue);
        Assert.Equal(SKColors.Blue, Colour(images[100]));
        Assert.False(services.Resolve<IAvatarSquareManager>().IsCached("p7"));
    }

    [Theory]
    [InlineData(TypeToProcess.Square, false, "typesToProcess[0]=square&cropImage=0")]
    [InlineData(TypeToProcess.All, false, "typesToProcess[0]=raw&typesToProcess[1]=square&typesToProcess[2]=votw&cropImage=0")]
    [InlineData(TypeToProcess.None, true, "cropImage=1&startX=10&startY=20&width=300&height=300")]
    public void The_operator_is_told_what_to_make_of_a_picture(TypeToProcess types, bool crop, string query) =>
        Assert.Equal(query, AvatarProxy.Query(new(types, crop ? new SKRectI(10, 20, 310, 320) : null)));

    [Fact]
    public async Task A_picture_is_made_smaller_to_be_sent_however_thin_it_is()
    {
        using var server = new FakeServer();
        server.Container.BindInstance(Inert.Of<IAssetDownloader<Sprite>>());
        server.Container.BindInstance(Inert.Of<IObjectUserConfig<AvatarData>>());
        server.Container.BindInstance(Inert.Of<Orb.Bingo.CurrentUser.ICurrentUserManager>());
        server.Container.BindInstance(services.Resolve<AvatarAddresses>());
        server.Container.Bind<AvatarService>();
        var sent = new TaskCompletionSource<byte[]>();
        server.Container.Resolve<ISignalSubscriber>().Subscribe<UploadAvatarRequest>(r => sent.TrySetResult(r.Avatar!));
        using var surface = SKSurface.Create(new SKImageInfo(4000, 1));
        server.Container.Resolve<IAvatarService>().UploadAvatar(surface.Snapshot(), new(), new(TypeToProcess.Square));
        using var picture = SKImage.FromEncodedData(await sent.Task.WaitAsync(TimeSpan.FromSeconds(30)));
        Assert.Equal((1024, 1), (picture.Width, picture.Height));
    }
}
