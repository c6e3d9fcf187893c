using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.FavoriteRooms;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;

namespace Orb.Game.Tests.Bingo.Rooms;

public class RoomTests
{
    [Fact]
    public void Lists_of_the_server_become_rooms_and_changes_reach_those_who_hold_them()
    {
        using var stage = new RoomsStage();
        var (rooms, told) = (stage.Rooms, new List<string>());
        rooms.RoomListUpdated += () => told.Add("list");
        Assert.True(rooms.IsEmpty);
        stage.Send(new SUpdateRoomListSync
        {
            Full = true, Name = new() { [1] = "One", [2] = "Two", [-5] = "Far" }, Type = new() { [1] = 0x2401 },
            Players = new() { [1] = 7 }, Deleted = [2]
        });
        Assert.False(rooms.IsEmpty);
        Assert.Equal([-5, 1], rooms.Data.Keys.Order());
        var one = rooms.GetRoom(1)!;
        Assert.Equal((9, DaubingMode.AutoScratch, false, 7), (one.RuleSetId, one.DaubingMode, rooms.IsRoomVipOnly(one), one.Players));
        Assert.True(rooms.IsRoomVipOnly(rooms.GetRoom(-5)!));

        one.RoomChanged += room => told.Add($"{room.Name} {room.Players}");
        stage.Send(new SUpdateRoomListSync { Players = new() { [1] = 8 } });
        // Another complete list, as after a lost connection: the card that holds the room must go on living.
        stage.Send(new SUpdateRoomListSync { Full = true, Name = new() { [1] = "One" } });
        Assert.Equal(["list", "list", "One 8", "list", "One -1"], told);
        Assert.Same(one, rooms.GetRoom(1));
        Assert.Null(rooms.GetRoom(-5));
    }

    [Theory]
    [InlineData("30,3500,True,x,1800000099", 30, 3500, true, 1800000099, 0)]
    [InlineData("30,3500,false,0", 30, 3500, false, 5, 0)]
    [InlineData("30,3500,TRUE,0,0", 30, 3500, true, 0, 1)]
    [InlineData("0,3500,true,0,0", 0, 3500, true, 0, 0)]
    [InlineData("30", 20, 3000, false, 5, 0), InlineData("a,b,c", 20, 3000, false, 5, 0),
     InlineData("1,1,True,0,soon", 20, 3000, false, 5, 0), InlineData(null, 20, 3000, false, 5, 0)]
    public void Settings_time_the_round_and_nonsense_changes_nothing(string? settings, int shopping, int speed, bool super, int next,
        int notices)
    {
        using var stage = new RoomsStage();
        var seen = 0;
        stage.Service<ISignalSubscriber>().Subscribe<SuperBingoNotifySignal>(s => seen += s.Room!.Port);
        var room = stage.Room(1, but: r => r.Settings = "20,3000,False,0,5");
        room.Settings = settings;
        Assert.Equal((shopping, speed, super, next, notices),
            (room.ShoppingSeconds, room.BallSpeed, room.SuperBingoRound, room.NextRoundStartTime, seen));
    }

    [Fact]
    public void A_round_is_shorter_with_many_players_and_only_newer_times_count()
    {
        using var stage = new RoomsStage();
        var room = stage.Room(1, but: r => (r.Settings, r.Players) = ("30,3500,False,0,0", 50));
        Assert.Equal((180, 30), (room.TimeApproximateRound, room.ShoppingTimeLeft));
        stage.Rooms.Update(new() { port = 1, startTime = RoomsStage.Start, settings = "99,1,True,0,0" });
        stage.Rooms.Update(new() { port = 77, startTime = 5, settings = "" });
        Assert.Equal(30, room.ShoppingSeconds);
        stage.Rooms.Update(new() { port = 1, startTime = RoomsStage.Start + 1, settings = "40,3000,False,0,0" });
        Assert.Equal((40, RoomsStage.Start + 41, 1), (room.ShoppingSeconds, room.TimeWhenBuyRoundEnds, stage.Rooms.Data.Count));
    }

    [Theory]
    [InlineData(250, -1, true), InlineData(249, -1, false), InlineData(40, 40, true)]
    public void Rooms_are_full_at_their_limit(int players, int most, bool full)
    {
        using var stage = new RoomsStage();
        var room = stage.Room(1, but: r => (r.Players, r.MaxPlayers) = (players, most));
        Assert.Equal(full, room.IsFull);
        Assert.Equal(full ? RoomState.SvipOnly : RoomState.Play, stage.Rooms.GetRoomState(room));
        stage.Membership = Flags.SVip;
        Assert.Equal(full ? RoomState.Full : RoomState.Play, stage.Rooms.GetRoomState(room));
        room.Maintenance = true;
        Assert.Equal(RoomState.Maintenance, stage.Rooms.GetRoomState(room));
        stage.Service<RoomConfig>().HiddenPorts = [1];
        Assert.Equal(RoomState.Invisible, stage.Rooms.GetRoomState(room));
    }

    [Fact]
    public void Joining_leads_to_the_room_and_the_present_one_is_asked_for_a_seat()
    {
        using var stage = new RoomsStage();
        var (joined, asked) = (new List<int>(), 0);
        stage.Service<IMessageSubscriber>().Subscribe<CJoinNotify>(_ => asked++);
        stage.Service<ISignalSubscriber>().Subscribe<RoomJoinedSignal>(s => joined.Add(s.Room!.Port));
        Assert.True(stage.Rooms.JoinRoom(stage.Room(3), hideGlassPane: true));
        Assert.Equal((3, true, 0), (stage.Rooms.CurrentPort, Env.GetClient().SendJoinFirstRoomEvent, asked));
        stage.Rooms.JoinRoom(stage.Rooms.GetCurrentRoom(), hideGlassPane: false);
        Assert.Equal(1, asked);
        Assert.Equal([3, 3], joined);
    }

    [Fact]
    public void Rooms_group_by_price_whatever_it_is()
    {
        using var stage = new RoomsStage();
        var groups = stage.Rooms.GroupRoomsByStake([stage.Room(1, 500), stage.Room(2), stage.Room(3, -1), stage.Room(4)]);
        Assert.Equal(["3", "2,4", "1"], groups.Select(g => string.Join(',', g.Select(r => r.Port).Order())));
    }

    // Each room: buying ends in this many seconds; next start in; players; super bingo.
    [Theory]
    [InlineData("5 0 10 F", "30 0 2 F", 2), InlineData("30 0 9 F", "30 0 10 F", 2), InlineData("30 0 1 T", "30 0 90 F", 1),
     InlineData("-5 0 9 F", "1 0 9 F", 2)]
    [InlineData("-5 20 9 F", "-5 10 9 F", 2), InlineData("-5 60 9 F", "-200 0 9 F", 1), InlineData("-5 0 9 F", "-60 0 9 F", 2)]
    public void The_round_that_can_be_joined_soonest_comes_first(string a, string b, int first)
    {
        using var stage = new RoomsStage();
        var rooms = new[] { a, b }.Select((text, i) => stage.Room(i + 1, but: r =>
        {
            var v = text.Split(' ');
            var next = int.Parse(v[1]) is > 0 and var n ? RoomsStage.Start + n : 0;
            (r.StartTime, r.Settings, r.Players) = (RoomsStage.Start + int.Parse(v[0]), $"0,3000,{v[3] == "T"},0,{next}", int.Parse(v[2]));
        })).ToList();
        rooms.Sort(new SortBySoonestRoundStartComparer());
        Assert.Equal(first, rooms[0].Port);
        rooms.Reverse();
        rooms.Sort(new SortBySoonestRoundStartComparer());
        Assert.Equal(first, rooms[0].Port);
    }

    [Fact]
    public void Rules_come_before_what_rooms_say_themselves()
    {
        using var stage = new RoomsStage();
        var (rooms, rules) = (stage.Rooms, stage.Service<IRuleSetManager>());
        var room = stage.Room(1, 300, r => (r.Type, r.ThemeId) = (9 << 10 | 0x3, 4));
        Assert.Equal((300, "4", 0, true, DaubingMode.AutoScratch, true), All());
        stage.Send(new SRuleSetsSync
        {
            ClassicBingoRuleSets = [new() { ruleSetId = 9, groupId = 3, cardPrice = 500, assetName = "" }],
            groups = [new() { groupId = 3, sortWeight = 8 }]
        });
        Assert.Equal((500, "0", 8, false, DaubingMode.Manual, false), All());
        Assert.Equal((GameMode.SinglePrize, GameMode.Classic), (rules.GetGameMode(9), rules.GetGameMode(10)));

        (int, string, int, bool, DaubingMode, bool) All() =>
            (rooms.GetCardPrice(room), rooms.GetRoomAssetName(room), rooms.GetSortingWeight(room), rooms.IsExtraCards(room),
                rooms.GetDaubingMode(room), rooms.IsClassicRoom(room));
    }

    [Fact]
    public void Rule_sets_have_a_mode_and_a_prize()
    {
        using var stage = new RoomsStage();
        var rules = stage.Service<IRuleSetManager>();
        Assert.True(rules.IsPatternEnabled(3));
        stage.Send(new SRuleSetsSync
        {
            ClassicBingoRuleSets =
            [
                new() { ruleSetId = 0, groupId = 5 }, new() { ruleSetId = 1, groupId = 5, patternEnabled = true },
                new() { ruleSetId = 2, groupId = 7, diagonalEnabled = true },
                new() { ruleSetId = 3, diagonalEnabled = true, diagonalSplittingEnabled = true, diagonalLREnabled = true },
                new() { ruleSetId = 4, horizontalEnabled = true }
            ],
            Bingo90BallRuleSets = [new() { ruleSetId = 6, groupId = 5 }]
        });
        Assert.Equal([1, 6], rules.GetRuleSetIdsByGameMode(GameMode.NinetyBall));
        Assert.Equal((GameMode.Classic, GameMode.Unknown, false, null),
            (rules.GetGameMode(0), rules.GetGameMode(2), rules.IsPatternEnabled(6), rules.GetRuleSetGroup(1)));
        Assert.Equal(
            [
                BingoPrizeType.None, BingoPrizeType.Pattern, BingoPrizeType.DiagonalX, BingoPrizeType.DiagonalLR, BingoPrizeType.Horizontal,
                BingoPrizeType.None
            ],
            new[] { 0, 1, 2, 3, 4, 6 }.Select(rules.GetSinglePrizeBingoPrizeType));
    }

    [Fact]
    public void The_first_tab_is_that_of_the_present_room()
    {
        using var stage = new RoomsStage();
        stage.Room(7, but: r => r.Type = 1);
        stage.Rooms.CurrentPort = 7;
        var (list, told) = (stage.Service<IRoomListManager>(), new List<RoomListTab>());
        list.RoomListTabChanged += told.Add;
        Assert.Equal((RoomListTab.Auto, RoomListTab.Auto), (list.CurrentCarouselTab, list.CurrentRoomListTab));
        list.RoomListWindowTabChangedTrigger(RoomListTab.Favorites);
        list.RoomListWindowTabChangedTrigger(RoomListTab.None);
        Assert.Equal(RoomListTab.Favorites, list.CurrentRoomListTab);
        Assert.Equal((RoomListTab.Auto, RoomListTab.Auto), (list.CurrentCarouselTab, list.CurrentRoomListTab));
        Assert.Equal([RoomListTab.Favorites, RoomListTab.None], told);

        // Somebody else signs in.
        list.LatestUnlockedLevels.Add(5);
        stage.Service<Container>().All<IClearable>().OfType<IRoomListManager>().Cast<IClearable>().Single().Clear();
        stage.Room(8);
        stage.Rooms.CurrentPort = 8;
        Assert.Equal((RoomListTab.Manual, 0), (list.CurrentCarouselTab, list.LatestUnlockedLevels.Count));
    }

    [Fact]
    public void Rows_of_a_block_are_ordered_and_tinted()
    {
        using var stage = new RoomsStage();
        var block = new RoomListBlockInfo(100, BingoRoomWrapper.MaskType.Normal, 0, DaubingMode.Manual, 0);
        var names = new (string Name, int Players, string Lang)[]
            { ("a", 5, "en"), ("full", 100, "en"), ("B", 5, "en"), ("busy", 9, "en"), ("far", 7, "de"), ("shared", 6, "de") };
        foreach (var ((name, players, lang), i) in names.Select((n, i) => (n, i)))
            block.Items.add(new(
                stage.Room(i + 1,
                    but: r => (r.Name, r.Players, r.Lang, r.VisibleLanguages) = (name, players, lang, name == "shared" ? "fr,en" : null)),
                BingoRoomWrapper.Type.Item, BingoRoomWrapper.MaskType.Normal, false));
        block.UpdateHighlighting("en", isAdmin: false);
        Assert.Equal(["busy False True", "far False False", "shared True True", "B False True", "a True False", "full False False"],
            Enumerable.Range(0, 6).Select(block.Items.get).Select(r => $"{r.GetName()} {r.IsHighlighting} {r.IsExpanded}"));
    }

    [Fact]
    public void A_row_tells_of_its_room_until_it_is_destroyed()
    {
        using var stage = new RoomsStage();
        var room = stage.Room(1, but: r => (r.Jackpot, r.JackpotLimit) = (300, 200));
        var (row, told) = (new BingoRoomWrapper(room, BingoRoomWrapper.Type.Header, BingoRoomWrapper.MaskType.Normal, true), 0);
        row.addListener(new Orb.Common.Client.data.list.CustomListener<BingoRoomWrapper>(_ => told++));
        room.RaiseChangedEvent();
        Assert.Equal((1, 100), (told, row.GetSliderPercent()));
        row.Destroy();
        room.RaiseChangedEvent();
        Assert.Equal(1, told);
    }

    [Fact]
    public void Favourites_are_kept_in_the_players_settings()
    {
        using var stage = new RoomsStage();
        var (favorites, ports) = (stage.Service<FavoriteRoomsManager>(), stage.Service<FavoriteRoomsUserConfig>().FavoritePorts);
        Assert.True(favorites.ToggleFavorites(9050));
        Assert.True(favorites.IsFavorite(9050));
        Assert.Equal("|9050", ports.Value);
        Assert.False(favorites.ToggleFavorites(9050));
        ports.Value = "1|2|1";
        favorites.Clear();
        favorites.RemoveFromFavorites(1);
        Assert.Equal(("2|1", true), (ports.Value, favorites.IsFavorite(1)));
    }
}
