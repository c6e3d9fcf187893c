using System.Collections;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Bingo.Rooms;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Lobby;

public sealed class CarouselTests : IDisposable
{
    readonly SynchronizationContext? former = SynchronizationContext.Current;
    readonly RoomsStage stage = new();
    readonly Cards cards = new();
    readonly RoomListCarouselController carousel;

    public CarouselTests()
    {
        // Cards come on the scene's thread, not on one of the tests'.
        SynchronizationContext.SetSynchronizationContext(World.Current.Thread);
        var container = stage.Service<Container>();
        container.BindInstance<ICarouselCardFactory>(cards).OnlyFor<CarouselScrollController>();
        stage.Room(1);
        stage.Room(2, 250);
        stage.Room(3, 100, r => r.Type = 1);
        var lobby = stage.Service<ScreenLobbyBase>();
        lobby.Init();
        lobby.View!.Node.SetParent(World.Current.Root);
        carousel = stage.Service<IRoomListCarouselFactory>()
            .CreateRoomListCarousel(new Node("Lobby", World.Current.Root) { SizeDelta = new(1334, 600) });
    }

    public void Dispose()
    {
        stage.Dispose();
        SynchronizationContext.SetSynchronizationContext(former);
    }

    CardStrip Strip => World.Current.Root.GetInChildren<CardStrip>()!;
    IEnumerable<string> Shown => Strip.Content!.All<Graphic>(true).Select(g => g.Name);

    static void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += 1 / 60.0) World.Current.Step(1 / 60.0);
    }

    [Fact]
    public void The_newest_tab_wins()
    {
        carousel.SetTab(RoomListTab.Auto);
        carousel.SetTab(RoomListTab.Manual);
        cards.Finish();
        Run(.1);
        Assert.Equal(["100", "250"], Shown);
        Assert.Equal(2, cards.Made.Count(c => !c.Disposed));
    }

    [Theory]
    [InlineData("opens"), InlineData("breaks"), InlineData("hangs"), InlineData("goes")]
    public void Nothing_can_be_touched_while_padlocks_open_but_always_afterwards(string what)
    {
        carousel.SetTab(RoomListTab.Manual);
        cards.Finish();
        var opened = 0;
        cards.Unlock = () =>
        {
            opened++;
            Assert.False(World.Current.Input.Enabled);
            if (what == "breaks") throw new InvalidOperationException("This padlock is rusty.");
            if (what == "goes") carousel.Dispose();
            return what == "hangs";
        };
        stage.Service<IRoomListManager>().LatestUnlockedLevels.Add(0);
        Env.StartCoroutine(carousel.PlayUnlockRoomsAnimation());
        Run(what == "hangs" ? 14 : 3);
        Assert.Equal(what == "opens" ? 2 : 1, opened);
        Assert.True(World.Current.Input.Enabled);
        Assert.Empty(stage.Service<IRoomListManager>().LatestUnlockedLevels);
    }

    [Fact]
    public void A_window_that_opens_while_padlocks_open_can_be_used()
    {
        carousel.SetTab(RoomListTab.Manual);
        cards.Finish();
        cards.Unlock = () => true;
        stage.Service<IRoomListManager>().LatestUnlockedLevels.Add(0);
        Env.StartCoroutine(carousel.PlayUnlockRoomsAnimation());
        Run(1);
        Assert.False(World.Current.Input.Enabled);
        stage.Windows.Active = Fake.Of<IWindowOpenInfo>();
        Run(.1);
        Assert.True(World.Current.Input.Enabled);
        stage.Windows.Active = null;
        Run(.1);
        Assert.False(World.Current.Input.Enabled);
    }

    /// <summary>Cards that come when they are told to.</summary>
    sealed class Cards : ICarouselCardFactory
    {
        readonly List<Action> waiting = [];
        public List<Card> Made { get; } = [];

        /// <summary>Whether the padlock never gets open.</summary>
        public Func<bool> Unlock { get; set; } = () => false;

        public Task PreloadAllModeCards() => Task.CompletedTask;
        public Task<ICarouselCardController> LoadModeManiaCarouselCard(ModeRoomGroup modeRoomGroup) => LoadCarouselCard(modeRoomGroup);

        public Task<ICarouselCardController> LoadCarouselCard(RoomsGroup group)
        {
            var done = new TaskCompletionSource<ICarouselCardController>();
            waiting.Add(() =>
            {
                Made.Add(new Card(group, this));
                done.SetResult(Made[^1]);
            });
            return done.Task;
        }

        public void Finish()
        {
            while (waiting.Count > 0)
            {
                waiting[0]();
                waiting.RemoveAt(0);
                Run(.02);
            }
        }
    }

    sealed class Card(RoomsGroup group, Cards all) : ICarouselCardController
    {
        public event Action? ButtonJoinPressed { add { } remove { } }
        public bool Disposed { get; private set; }
        public Node? RoomListViewObject { get; } = new Node($"{group.Rooms[0].JoinPrice}").Add<HitArea>().Node;
        public int JoinPrice => group.Rooms[0].JoinPrice;
        public IBingoRoom RecommendedRoom => group.Rooms[0];
        public IBingoRoom? FirstRoom => group.Rooms[0];
        public IEnumerator Unlock()
        {
            for (var hangs = all.Unlock(); hangs;) yield return null;
        }
        public void UpdateLiveStreamHostBadge() { }
        public void EnableButtonInfo(bool enabled) { }
        public void InitForTutorial(RoomsGroup rooms, string friends, string vouchers, RoomsGroup.RoomState roomState) { }
        public void Dispose()
        {
            Disposed = true;
            RoomListViewObject!.Destroy();
        }
    }
}
