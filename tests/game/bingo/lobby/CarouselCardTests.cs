using Orb.Bingo.Resource;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Game.Kit;
using Orb.Game.Tests.Bingo.Rooms;

namespace Orb.Game.Tests.Bingo.Lobby;

public class CarouselCardTests
{
    [Fact]
    public async Task A_card_follows_its_rooms()
    {
        using var stage = new RoomsStage();
        stage.Service<Container>().Install<ResourceInstaller>();
        stage.Service<Container>().Bind<CarouselCardFactory>();
        stage.Room(1, 250_000);
        var group = stage.Service<IRoomsGroupManager>().GetRoomGroups(RoomListTab.Manual).Single();
        using var card = await stage.Service<ICarouselCardFactory>().LoadCarouselCard(group);
        var hut = card.RoomListViewObject!.GetInChildren<HutLook>()!;
        Assert.Equal((250_000, true), (card.JoinPrice, hut.Join.Node.Active));
        stage.Pass(31);
        Assert.False(hut.Join.Node.Active);
    }
}
