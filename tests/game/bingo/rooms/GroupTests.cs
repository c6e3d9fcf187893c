using Orb.Bingo.Game;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Common.Room;
using State = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;

namespace Orb.Game.Tests.Bingo.Rooms;

public class GroupTests
{
    static string Ports(IEnumerable<RoomsGroup>? groups) => groups == null
        ? "none"
        : string.Join(' ', groups.Select(g => string.Join(',', g.Rooms.Select(r => r.Port).Order())));

    [Fact]
    public void Rooms_of_one_kind_and_price_form_a_group()
    {
        using var stage = new RoomsStage();
        var groups = stage.Service<IRoomsGroupManager>();
        Assert.Equal(("", "none"), (Ports(groups.GetRoomGroups(RoomListTab.Manual)), Ports(groups.GetRoomGroups(GameMode.Turbo))));
        stage.Rules((9, 2), (10, 5), (11, 77));
        stage.Room(1, 500);
        stage.Room(2);
        stage.Room(3);
        stage.Room(4, but: r => r.Type = 1);
        stage.Room(5, but: r => r.Visible = false);
        stage.Room(6, but: r => r.Type = 9 << 10);
        stage.Room(7, but: r => r.Type = 10 << 10);
        stage.Room(8, but: r => r.Type = 11 << 10);

        Assert.Equal("2,3 1", Ports(groups.GetRoomGroups(RoomListTab.Manual)));
        Assert.Equal("4", Ports(groups.GetRoomGroups(DaubingMode.AutoScratch)));
        Assert.Equal("2,3 1 4", Ports(groups.GetRoomGroups(DaubingMode.None)));
        Assert.Equal(("6", "7", "6 7"),
            (Ports(groups.GetRoomGroups(GameMode.Turbo)), Ports(groups.GetRoomGroups(RoomListTab.NinetyBall)),
                Ports(groups.GetRoomGroups(RoomListTab.Favorites))));
        Assert.Equal([(GameMode.Turbo, 10), (GameMode.NinetyBall, 10)],
            groups.GetRoomGroups(RoomListTab.ModeMania).Cast<ModeRoomGroup>().Select(g => (g.GameMode, g.AllPlayers)));
        stage.Membership = Flags.Admin;
        Assert.Equal("2,3,5 1", Ports(groups.GetRoomGroups(RoomListTab.Manual)));
    }

    [Fact]
    public void A_card_follows_the_round_without_jumping()
    {
        using var stage = new RoomsStage();
        stage.Room(1);
        stage.Room(2, but: r => (r.StartTime, r.Settings) = (RoomsStage.Start - 60, $"30,3000,False,0,{RoomsStage.Start + 41}"));
        var (group, seen) = (stage.Service<IRoomsGroupManager>().GetRoomGroups(RoomListTab.Manual).Single(), new List<string>());
        group.OnRoomStateChanged += _
            => seen.Add($"{group.Recommended!.Room!.Port} {group.Recommended.CurrentRoomState} {group.Recommended.Time}");

        stage.Pass(29);
        Assert.Equal((29, "1 BUYROUND 1"), (seen.Count, seen[^1]));
        seen.Clear();
        stage.Pass(6);
        Assert.Equal(["1 ROUND_STARTED 0", "2 BUYROUND_IN 6"], seen);
        seen.Clear();
        stage.Pass(7);
        Assert.Equal(
        [
            "2 BUYROUND_IN 5", "2 BUYROUND_IN 4", "2 BUYROUND_IN 3", "2 BUYROUND_IN 2", "2 BUYROUND_IN 1", "2 ROUND_COMING_SOON 0",
            "2 ROUND_COMING_SOON 0"
        ], seen);
        seen.Clear();
        stage.Rooms.Update(new() { port = 2, startTime = RoomsStage.Start + 42, settings = "30,3000,False,0,0" });
        stage.Pass(1);
        Assert.Equal(["2 BUYROUND 29"], seen);
    }

    [Fact]
    public void Closed_rooms_are_recommended_only_where_there_are_no_others()
    {
        using var stage = new RoomsStage();
        var (_, b) = (stage.Room(1, but: r => (r.Maintenance, r.Players) = (true, 90)), stage.Room(2, but: r => r.Players = 1));
        Assert.Equal(2, Recommended());
        b.Maintenance = true;
        stage.Pass(1);
        Assert.Equal(1, Recommended());

        int Recommended() => stage.Service<IRoomsGroupManager>().GetRoomGroups(RoomListTab.Manual).Single().Recommended!.Room!.Port;
    }

    [Fact]
    public void Cards_stay_alive_whoever_asks_for_groups_or_clears_them()
    {
        using var stage = new RoomsStage();
        stage.Room(1);
        var (groups, seen) = (stage.Service<IRoomsGroupManager>(), 0);
        var card = groups.GetRoomGroups(RoomListTab.Manual).Single();
        card.OnRoomStateChanged += _ => seen++;
        groups.ClearRoomLists();
        stage.Pass(1);
        Assert.Equal(1, seen);
        // As after a lost connection.
        stage.Send(new SUpdateRoomListSync
        {
            Full = true, Visible = new() { [1] = true }, Lang = new() { [1] = "en" }, Type = new() { [1] = 0 },
            JoinPrice = new() { [1] = 100 }, StartTime = new() { [1] = RoomsStage.Start + 10 },
            Settings = new() { [1] = "50,3000,False,0,0" }
        });
        Assert.Same(card, groups.GetRoomGroups(RoomListTab.Manual).Single());
        stage.Pass(1);
        Assert.Equal((3, 58), (seen, card.Recommended!.Time));
    }

    [Fact]
    public void Whoever_comes_back_from_a_room_sees_what_the_others_do_now()
    {
        using var stage = new RoomsStage();
        stage.Room(1, but: r => (r.StartTime, r.Settings) = (RoomsStage.Start - 60, $"30,3000,False,0,{RoomsStage.Start + 5}"));
        var groups = stage.Service<IRoomsGroupManager>();
        Assert.Equal(State.BUYROUND_IN, Now());
        stage.Pass(6);
        Assert.Equal(State.ROUND_COMING_SOON, Now());
        groups.ClearRoomLists();
        stage.Rooms.Update(new() { port = 1, startTime = RoomsStage.Start + 7, settings = $"30,3000,False,0,{RoomsStage.Start + 200}" });
        stage.Pass(60);
        Assert.Equal(State.BUYROUND_IN, Now());

        State Now() => groups.GetRoomGroups(RoomListTab.Manual).Single().Recommended!.CurrentRoomState;
    }

    [Fact]
    public void A_vanished_room_is_no_longer_recommended()
    {
        using var stage = new RoomsStage();
        stage.Room(1, but: r => r.Players = 50);
        stage.Room(2);
        var card = stage.Service<IRoomsGroupManager>().GetRoomGroups(RoomListTab.Manual).Single();
        card.OnRoomStateChanged += _ => { };
        Assert.Equal(1, card.Recommended!.Room!.Port);
        stage.Send(new SUpdateRoomListSync { Deleted = [1] });
        stage.Pass(1);
        Assert.Equal((2, State.BUYROUND), (card.Recommended.Room.Port, card.Recommended.CurrentRoomState));
    }
}
