using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Region;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.Core.Signals;

namespace Orb.Game.Tests.Bingo.Rooms;

public class JoinTests
{
    /// <summary>What closes a room, and to whom it opens.</summary>
    static readonly Dictionary<string, Action<RoomsStage, IBingoRoom>> cases = new()
    {
        ["open"] = (_, _) => { },
        ["level too low"] = (_, r) => r.MinLevel = 10,
        ["level too high"] = (_, r) => (r.MinLevel, r.MaxLevel) = (2, 4),
        ["highest level"] = (_, r) => r.MaxLevel = 5,
        ["maintenance"] = (_, r) => r.Maintenance = true,
        ["maintenance, allowed"] = (s, r) => (r.Maintenance, s.Service<RoomConfig>().UserCanJoinMaintenanceRooms) = (true, true),
        ["hidden"] = (_, r) => r.Visible = false,
        ["hidden, allowed"] = (s, r) => (r.Visible, s.Service<RoomConfig>().UserCanJoinInvisibleRooms) = (false, true),
        ["full"] = (_, r) => r.Players = 100,
        ["full, VIP"] = (s, r) => (r.Players, s.Membership) = (100, Flags.Vip),
        ["full, super VIP"] = (s, r) => (r.Players, s.Membership) = (100, Flags.SVip),
        ["full, has a seat"] = (s, r) => (r.Players, s.Rooms.CurrentPort) = (100, r.Port),
        ["rich"] = (s, r) => (r.MaxBalance, s.Coins, s.Savings) = (6_000_0000, 5_000_0000, 1_000_0001),
        ["just not rich"] = (s, r) => (r.MaxBalance, s.Coins, s.Savings) = (6_000_0000, 5_000_0000, 1_000_0000),
        ["double"] = (_, r) => r.Type = 0x80,
        ["VIP only"] = (_, r) => r.Type = int.MinValue,
        ["VIP only, super VIP"] = (s, r) => (r.Type, s.Membership) = (int.MinValue, Flags.SVip),
        ["super VIP only, VIP"] = (s, r) => (r.Type, s.Membership) = (1 << 30, Flags.Vip),
        ["price locked"] = (s, _) => s.Service<UnlockRoomsConfig>().RoomValueXUnlockLevel = "100:6;x:y;;200:1",
        ["price unlocked"] = (s, _) => s.Service<UnlockRoomsConfig>().RoomValueXUnlockLevel = "100:5",
        ["automatic locked"] = (s, r) => (s.Service<UnlockRoomsConfig>().AutomaticRoomsUnlockLevel, r.Type) = (6, 1),
        ["admin"] = (s, r) => (r.Maintenance, r.MinLevel, r.Type, s.Membership) = (true, 99, 0x80, Flags.Admin),
        ["admin, VIP only"] = (s, r) => (r.Type, s.Membership) = (int.MinValue, Flags.Admin)
    };

    [Theory]
    [InlineData("open", true), InlineData("highest level", true), InlineData("maintenance, allowed", true),
     InlineData("hidden, allowed", true), InlineData("just not rich", true)]
    [InlineData("full, super VIP", true), InlineData("full, has a seat", true), InlineData("VIP only, super VIP", true),
     InlineData("price unlocked", true), InlineData("admin", true)]
    [InlineData("maintenance", false, "LB_ROOM_MAINTENANCE"), InlineData("hidden", false, "LB_ROOM_LOCKED"),
     InlineData("double", false, "LB_ROOM_LOCKED")]
    [InlineData("level too low", false, "WindowRoomLockedParameters"), InlineData("level too high", false, "WindowRoomLockedParameters")]
    [InlineData("full", false, "LB_INFO_TEXT_SVIP_ONLY_ROOM"), InlineData("full, VIP", false, "LB_INFO_TEXT_SVIP_ONLY_ROOM")]
    [InlineData("rich", false, "LB_INFO_TEXT_BLOCK_TOO_MUCH_COINS"),
     InlineData("VIP only", false, "LB_VIP_ONLY_ROOMS_NO_ACCESS_WINDOW_DESCRIPTION")]
    [InlineData("super VIP only, VIP", false, "LB_SVIP_ONLY_ROOMS_NO_ACCESS_WINDOW_DESCRIPTION"),
     InlineData("admin, VIP only", false, "LB_VIP_ONLY_ROOMS_NO_ACCESS_WINDOW_DESCRIPTION")]
    [InlineData("price locked", false, "LB_ROOM_VALUE_X_UNLOCKED_AT"), InlineData("automatic locked", false, "LB_FEATURE_UNLOCKED_AT")]
    public void Everybody_learns_why_a_room_is_closed(string what, bool joins, string? notice = null)
    {
        using var stage = new RoomsStage();
        var room = stage.Room(7);
        cases[what](stage, room);
        Assert.Equal(joins, stage.Service<BingoFilterByCanEnter>().Validate(room) && !what.StartsWith("admin, ", StringComparison.Ordinal));
        Assert.Empty(stage.Windows.Opened);
        Assert.Equal(joins, stage.Filters.JoinRoom(room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true));
        Assert.Equal(notice, stage.Windows.Opened.SingleOrDefault());
        Assert.Equal(joins ? 7 : 0, stage.Rooms.CurrentPort);
    }

    [Fact]
    public void Whoever_would_leave_cards_behind_is_asked_first()
    {
        using var stage = new RoomsStage { AsksBeforeLeaving = true };
        Assert.True(stage.Filters.JoinRoom(stage.Room(2), needToSwitchRoom: true, hideGlassPane: true, callBackOnFalse: true));
        Assert.Equal((0, true), (stage.Rooms.CurrentPort, stage.Calls.Contains("asks")));
    }

    [Fact]
    public void A_player_who_just_wants_to_play_gets_another_room()
    {
        using var stage = new RoomsStage();
        var (closed, other) = (stage.Room(1, but: r => r.MinLevel = 9), stage.Room(2));
        Assert.True(stage.Filters.JoinRoom(closed, needToSwitchRoom: true, hideGlassPane: true, callBackOnFalse: false));
        Assert.Equal(2, stage.Rooms.CurrentPort);
        stage.Rooms.CurrentPort = 0;
        other.Maintenance = true;
        Assert.False(stage.Filters.JoinRoom(closed, needToSwitchRoom: true, hideGlassPane: true, callBackOnFalse: false));
    }

    [Fact]
    public void Signals_join_by_room_or_port_and_may_force()
    {
        using var stage = new RoomsStage();
        var (closed, ended, wrong) = (stage.Room(7, but: r => r.MinLevel = 9), 0, new List<int>());
        stage.Service<ISignalSubscriber>().Subscribe<WrongPortSignal>(s => wrong.Add(s.Port));
        stage.Signal(new JoinRoomSignal { Port = 7, Callback = () => ended++ });
        Assert.Equal((0, 1), (stage.Rooms.CurrentPort, ended));
        stage.Signal(new JoinRoomSignal { Room = closed, ForceJoin = true, Callback = () => ended++ });
        Assert.Equal((7, 2), (stage.Rooms.CurrentPort, ended));
        stage.Signal(new JoinRoomSignal { Port = 8, Callback = () => ended++ });
        stage.Signal(new JoinRoomSignal());
        Assert.Equal(2, ended);
        Assert.Equal([8, 0], wrong);
    }

    [Fact]
    public void The_recommended_room_plays_soon_is_lively_and_speaks_the_players_language()
    {
        using var stage = new RoomsStage();
        Assert.Null(stage.Filters.GetRecommendedRoom(DaubingMode.None, null, []));
        stage.Room(1, but: r => r.Players = 1);
        stage.Room(2, 500, r => r.Players = 50);
        stage.Room(3, but: r => r.Lang = "de");
        stage.Room(4, but: r => r.Type = 1);
        stage.Room(5, but: r => r.Settings = "5,3000,False,0,0");
        stage.Room(6, but: r => r.MinLevel = 50);

        Assert.Equal(2, Recommended(DaubingMode.None));
        Assert.Equal(5, Recommended(DaubingMode.Manual, 100));
        Assert.Equal(4, Recommended(DaubingMode.AutoScratch, 100, 500));
        stage.Service<IRegionManager>().RegionLanguage = "de";
        Assert.Equal(3, Recommended(DaubingMode.Manual, 100));
        Assert.Equal(2, Recommended(DaubingMode.Manual, 500));
        Assert.Null(Recommended(DaubingMode.AutoScratch, 500));
        // The next player speaks another language.
        stage.Service<RegionUserConfig>().SelectedRegionLanguage.Value = "";
        Assert.Equal(5, Recommended(DaubingMode.Manual, 100));

        int? Recommended(DaubingMode mode, params long[] prices) => stage.Filters.GetRecommendedRoom(mode, null, prices)?.Port;
    }

    [Fact]
    public void Forced_rooms_are_the_only_ones()
    {
        using var stage = new RoomsStage();
        var (a, b, hidden) = (stage.Room(1), stage.Room(2), stage.Room(3, but: r => r.Visible = false));
        Assert.Equal([a, b], stage.Filters.GetList(null));
        Assert.Equal(20, stage.Filters.GetPlayersCountByRegion("en"));
        stage.Membership = Flags.Admin;
        Assert.Equal([a, b, hidden], stage.Filters.GetList(null));
        stage.Service<RoomConfig>().ForcePorts = [3, 99];
        Assert.Equal([hidden], stage.Filters.GetList(null));
    }

    [Fact]
    public void Few_players_start_a_round_only_where_the_server_says_so()
    {
        using var stage = new RoomsStage();
        var (filter, room) = (stage.Filters.GetFilter<BingoFilterByEnoughPlayersToStart>(), stage.Room(1, but: r => r.Players = 2));
        stage.Service<RoomConfig>().MinimumPlayersToStartGame = 1;
        Assert.False(filter.Validate(room));
        room.Players = 3;
        Assert.True(filter.Validate(room));
        room.Players = 0;
        stage.Rooms.JoinRoom(room, false);
        Assert.True(filter.Validate(room));
    }

    [Fact]
    public void A_new_level_opens_rooms()
    {
        using var stage = new RoomsStage();
        var (config, unlocking) = (stage.Service<UnlockRoomsConfig>(), stage.Service<IBingoUnlockRoomsManager>());
        (config.RoomValueXUnlockLevel, config.ExcludedToLockCoinRooms, config.AutomaticRoomsUnlockLevel) =
            ("100:5;500:5;700:5;900:6;900:2", "700", 5);
        Assert.Equal([true, true, false], new[] { 500, 700, 900 }.Select(unlocking.CanJoinByPrice));
        stage.Room(1, 500);
        stage.Signal(new ShowUnlockDialogSignal());
        Assert.Equal(["LB_ROOM_VALUE_X_UNLOCKED_INFO", "LB_AUTOMATIC_ROOMS_UNLOCKED_INFO"], stage.Windows.Opened);
        // Nobody is led to a table that he can't pay.
        foreach (var (coins, port) in new[] { (499, 0), (500, 1) })
        {
            stage.Coins = coins;
            stage.Windows.Features[0].OnConfirm!();
            Assert.Equal(port, stage.Rooms.CurrentPort);
        }
    }

    [Theory]
    [InlineData("BE", true, "", "nl"), InlineData("ad", true, "", "es"), InlineData("JP", true, "", "international"),
     InlineData("", true, "", "en"), InlineData("be", true, "fr", "fr")]
    public void Players_begin_in_the_region_of_their_country(string country, bool enabled, string chosen, string region)
    {
        using var stage = new RoomsStage();
        Orb.Common.Client.Env.Put("USER_GEOIP_LOCATION", country);
        (stage.Service<RegionConfig>().Enabled, stage.Service<RegionUserConfig>().SelectedRegionLanguage.Value) = (enabled, chosen);
        Assert.Equal(region, stage.Service<IRegionManager>().RegionLanguage);
    }

    [Fact]
    public void A_press_on_another_flag_changes_the_region()
    {
        using var stage = new RoomsStage();
        stage.Room(1);
        stage.Room(2, but: r => r.Lang = "de");
        var region = stage.Service<IRegionManager>();
        var strip = new RegionSelector(region, stage.Filters).View!.Node;
        strip.SetParent(World.Current.Root);
        string Press(string language)
        {
            strip.Find("Region_" + language)!.Get<Button>()!.Clicked!();
            return string.Join(' ', strip.All<RegionButtonView>().Select(b => b.Language));
        }
        Assert.Equal("en de", Press("en"));
        Assert.Equal(("de", "de"), (Press("de"), region.RegionLanguage));
    }

    [Fact]
    public void A_region_has_its_rooms()
    {
        using var stage = new RoomsStage();
        var (region, changes) = (stage.Service<IRegionManager>(), new List<string>());
        region.OnRegionChanged += changes.Add;
        region.OnRegionRoomsUpdated += () => changes.Add("rooms");
        stage.Send(new SUpdateRoomListSync
        {
            Full = true, Lang = new() { [1] = "en", [2] = "de", [3] = "de" }, VisibleLanguages = new() { [3] = "fr,en" },
            Visible = new() { [1] = true, [2] = true, [3] = true }
        });
        Assert.Equal([1, 3], region.DataByRegionLanguage.Keys.Order());
        region.RegionLanguage = "en";
        region.RegionLanguage = "de";
        Assert.Equal([2, 3], region.DataByRegionLanguage.Keys.Order());
        Assert.Equal(["rooms", "de"], changes);
        Assert.Equal("de", stage.Service<RegionUserConfig>().SelectedRegionLanguage.Value);
        stage.Send(new SUpdateRoomListSync { Deleted = [2] });
        Assert.Equal([3], stage.Filters.GetRoomsByRegion().Select(r => r.Port));
        // The player's own choice comes from the server, after the first rooms.
        stage.Service<RegionUserConfig>().SelectedRegionLanguage.Value = "en";
        Assert.Equal([1, 3], region.DataByRegionLanguage.Keys.Order());
        stage.Service<RegionUserConfig>().SelectedRegionLanguage.Value = "";
        Assert.Equal("en", region.RegionLanguage);
    }
}
