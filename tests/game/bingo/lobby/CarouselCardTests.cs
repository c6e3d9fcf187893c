using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Carousel;
using Orb.Bingo.RoomList.Mobile;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Bingo.Rooms;

namespace Orb.Game.Tests.Bingo.Lobby;

public class CarouselCardTests
{
    static RoomsGroup Group(RoomsStage stage, RoomListTab tab = RoomListTab.Manual)
        => stage.Service<IRoomsGroupManager>().GetRoomGroups(tab).Single();

    static async Task<(ICarouselCardController Card, CarouselCardView View)> Card(RoomsStage stage, RoomsGroup group)
    {
        var factory = stage.Service<ICarouselCardFactory>();
        var card = await (group is ModeRoomGroup mode ? factory.LoadModeManiaCarouselCard(mode) : factory.LoadCarouselCard(group));
        card.RoomListViewObject!.SetParent(World.Current.Root);
        return (card, card.RoomListViewObject.Get<CarouselCardView>()!);
    }

    /// <summary>The state of the card, that of its bar, and what the door says.</summary>
    static string Look(CarouselCardView view) =>
        $"{view.Hut.Node.Get<Animator>()!.Current.Name["PanelRoomlistCard_".Length..]} {view.Hut.Door.Get<Animator>()!.Current.Name["PanelRoomlistCardBar_".Length..]} {view.BarText}";

    static readonly (string When, string Look, Action<RoomsStage, IBingoRoom> Change)[] states =
    [
        ("a countdown of ten seconds", "stateBuyRound show 9LB_TIMER_NOTATION_SEC", (_, r) => r.Settings = "10,3000,False,0,0"),
        ("too short for a countdown", "stateBuyRound show LB_PLAY_NOW", (_, r) => r.Settings = "9,3000,False,0,0"),
        ("between two rounds", "stateBuyRoundIn hide 41LB_TIMER_NOTATION_SEC",
            (_, r) => (r.StartTime, r.Settings) = (RoomsStage.Start - 60, $"30,3000,False,0,{RoomsStage.Start + 42}")),
        ("closed", "stateMaintenance hide LB_MAINTENANCE", (_, r) => r.Maintenance = true),
        ("too rich", "stateTooManyCoins hide LB_CARD_STATE_TOO_MANY_COINS", (s, r) => (s.Coins, r.MaxBalance) = (50, 10)),
        ("full", "stateFull hide LB_ROOM_FULL", (_, r) => r.Players = r.MaxPlayers),
        ("full and too poor", "stateNotEnoughCoins hide LB_CARD_STATE_NOT_ENOUGH_COINS",
            (_, r) => (r.Players, r.MinBalance) = (r.MaxPlayers, 10)),
        ("below its levels", "stateLocked_style2 hide LB_LOCKED", (_, r) => r.MinLevel = 8),
        ("not opened yet, though closed", "stateLocked hide LB_CARD_STATE_LOCKED 8",
            (_, r) => (r.MinLevel, r.UnlockLevel, r.Maintenance) = (8, 8, true)),
        ("opened later than its price", "stateLocked hide LB_CARD_STATE_LOCKED 8", (_, r) => r.UnlockLevel = 8),
        ("about to open", "stateLockedLow hide LB_LEVEL 5–9", (s, r) =>
        {
            (r.MinLevel, r.MaxLevel, r.UnlockLevel) = (5, 9, 5);
            s.Service<IRoomListManager>().LatestUnlockedLevels.Add(5);
        }),
    ];

    [Fact]
    public async Task A_card_shows_whether_one_can_play()
    {
        foreach (var (when, look, change) in states)
        {
            using var stage = new RoomsStage();
            stage.Service<RoomListConfig>().CardsTimerMinValue = 10;
            change(stage, stage.Room(1));
            var (card, view) = await Card(stage, Group(stage));
            Assert.Equal((when, look), (when, Look(view)));
            card.Dispose();
            Assert.Null(card.RoomListViewObject);
        }
    }

    [Fact]
    public async Task A_card_follows_its_rooms()
    {
        using var stage = new RoomsStage();
        stage.Service<RoomListConfig>().CardsTimerMinValue = 10;
        stage.Room(1, 250_000);
        stage.Room(2, 250_000,
            r => (r.Players, r.StartTime, r.Settings) = (7, RoomsStage.Start - 60, $"30,3000,False,0,{RoomsStage.Start + 41}"));
        var (card, view) = await Card(stage, Group(stage));
        var digits = "0123456789s".ToCharArray();
        var seen = new List<string>();
        for (var second = 0; second < 45; second++)
        {
            var look = Look(view).Replace("LB_TIMER_NOTATION_SEC", "s", StringComparison.Ordinal);
            if (seen.Count == 0 || seen[^1].Trim(digits) != look.Trim(digits)) seen.Add(look);
            stage.Pass(1);
            World.Current.Step(1);
        }
        Assert.Equal(("25", "17", 250_000), (view.Hut.Price.Text, view.Hut.Players.Text, card.JoinPrice));
        Assert.Equal(
        [
            "stateBuyRound show 29s", "stateBuyRound show LB_PLAY_NOW", "stateRoundStarted hide LB_CARD_STATE_ROUND_STARTED",
            "stateBuyRoundIn hide 5s", "stateRoundComingSoon hide LB_CARD_STATE_ROUND_COMING_SOON"
        ], seen);
    }

    [Fact]
    public async Task The_countdown_is_that_of_the_recommended_room()
    {
        using var stage = new RoomsStage();
        stage.Service<RoomListConfig>().CardsTimerMinValue = 10;
        var first = stage.Room(1);
        stage.Room(2, but: r => (r.Players, r.Settings) = (5, "90,3000,False,0,0"));
        var (_, view) = await Card(stage, Group(stage));
        Assert.Equal("29LB_TIMER_NOTATION_SEC", view.BarText);
        first.Maintenance = true;
        for (var i = 0; i < 2; i++)
        {
            stage.Pass(1);
            World.Current.Step(1.01);
        }
        Assert.Equal("1LB_TIMER_NOTATION_MIN", view.BarText);
    }

    [Fact]
    public async Task Each_game_mode_has_cards_of_its_own()
    {
        using var stage = new RoomsStage();
        stage.Rules((2, 2), (3, 3), (5, 5));
        foreach (var id in new[] { 2, 3, 5 }) stage.Room(id, but: r => r.Type = id << 10);
        var groups = stage.Service<IRoomsGroupManager>();
        var kinds = new List<string>();
        foreach (var group in groups.GetRoomGroups(RoomListTab.ModeMania)
            .Concat(new[] { GameMode.Turbo, GameMode.SinglePrize, GameMode.NinetyBall }.SelectMany(mode => groups.GetRoomGroups(mode)!)))
            kinds.Add((await Card(stage, group)).View.GetType().Name);
        Assert.Equal(
            ["ModeCardView", "ModeCardView", "ModeCardView", "TurboCarouselCardView", "SinglePrizeCarouselCardView", "CarouselCardView"],
            kinds);

        var asked = new List<GameMode>();
        stage.Service<ISignalSubscriber>().Subscribe<ModeCarouselShowCardsSignal>(signal => asked.Add(signal.GameMode));
        var (card, mode) = await Card(stage, groups.GetRoomGroups(RoomListTab.ModeMania)[2]);
        Assert.False(card.Unlock().MoveNext()); // new levels open rooms, not modes
        mode.Hut.Join.Click();
        Assert.Equal([GameMode.NinetyBall], asked);
    }

    [Fact]
    public async Task A_padlock_opens_before_the_room_does()
    {
        using var stage = new RoomsStage();
        stage.Room(1, but: r => r.UnlockLevel = 5);
        stage.Service<IRoomListManager>().LatestUnlockedLevels.Add(5);
        var (card, view) = await Card(stage, Group(stage));
        Assert.StartsWith("stateLockedLow", Look(view));
        var opening = view.StartRoutine(card.Unlock());
        Assert.StartsWith("unlock", Look(view));
        for (var i = 0; i < 40 && opening.Running; i++) World.Current.Step(.1);
        Assert.Equal(("stateBuyRound show LB_PLAY_NOW", true), (Look(view), view.Hut.Shining));
    }
}
