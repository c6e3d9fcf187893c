using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.UnlockRooms;
using Orb.Game.Kit;
using Orb.Game.Tests.Bingo.Rooms;

namespace Orb.Game.Tests.Bingo.Lobby;

public sealed class RoomListTests : IDisposable
{
    readonly RoomsStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("LB_JOIN")]
    [InlineData("LB_INVISIBLE", false, true)]
    [InlineData("LB_MAINTENANCE", true, true, 20)]
    [InlineData("LB_LOCKED", true, false, 20, 100)]
    [InlineData("LB_ROOM_FULL", true, false, 1, 100)]
    public void A_room_says_what_keeps_the_player_out(string label, bool visible = true, bool maintenance = false, int minLevel = 1,
        int players = 10)
    {
        var room = stage.Room(7001,
            but: r => (r.Visible, r.Maintenance, r.MinLevel, r.Players) = (visible, maintenance, minLevel, players));
        var row = stage.Service<IRoomListFactoryMobile>().CreateRoomListRowView();
        row.Init(new BingoRoomWrapper(room, BingoRoomWrapper.Type.Item, BingoRoomWrapper.MaskType.Normal, updatable: false));
        Assert.Equal(label, row.Node.FindDeep("Join")!.GetInChildren<Caption>(true)!.Text);
    }

    [Theory, InlineData(25, ""), InlineData(5000, "LB_ITEM_FROM_LEVEL")]
    public void Rooms_that_are_locked_name_the_level_that_opens_them(int price, string text)
    {
        stage.Service<UnlockRoomsConfig>().RoomValueXUnlockLevel = "5000:6";
        var header = stage.Service<IRoomListFactoryMobile>().CreateRoomListHeaderView();
        header.Init(new BingoRoomWrapper(stage.Room(7001, price), BingoRoomWrapper.Type.Header, BingoRoomWrapper.MaskType.Normal,
            updatable: false));
        Assert.Equal(text, header.Node.FindDeep("PrizeName")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_dearest_rooms_come_first_and_of_one_price_the_liveliest_with_a_free_seat()
    {
        var list = Templates.Build("Window/Roomlist")!.Get<RoomListWindowView>()!.RoomListController;
        list.Init(new RoomListDynamicStorageMobile(stage.Service<IRoomListFactoryMobile>()));
        (int Port, int Price, int Players)[] rooms = [(1, 100, 5), (2, 500, 3), (3, 100, 100), (4, 100, 50)];
        list.Synchronize(rooms.Select(r => stage.Room(r.Port, r.Price, but: room => room.Players = r.Players)));
        Assert.Equal(["500", "2", "100", "4", "1", "3"],
            list.Data.Select(row => row.IsHeader ? $"{row.GetJoinPrice()}" : $"{row.getId()}"));
    }
}
