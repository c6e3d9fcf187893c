using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;

namespace Orb.Bingo.RoomList.Mobile;

public interface IRoomListCarouselFactory
{
    RoomListCarouselController CreateRoomListCarousel(Node parent);
}

public class RoomListCarouselFactory(Container container, IBingoResourceManager resources) : Factory(container), IRoomListCarouselFactory
{
    const string ROOM_LIST_CAROUSEL_PATH = "Carousel/RoomListCarousel";

    public RoomListCarouselController CreateRoomListCarousel(Node parent) =>
        DiContainer.Create<RoomListCarouselController>(
            CreateObject<RoomListCarouselView>(resources.GetPrefabPath(ROOM_LIST_CAROUSEL_PATH) ?? ROOM_LIST_CAROUSEL_PATH, parent));
}

public interface ICarouselScrollFactory
{
    CarouselScrollController CreateCarouselScroll(Node parent);
}

public class CarouselScrollFactory(Container container, IBingoResourceManager resources) : Factory(container), ICarouselScrollFactory
{
    const string CAROUSEL_SCROLL_PATH = "Carousel/Scroll/ScrollContainer";

    public CarouselScrollController CreateCarouselScroll(Node parent) =>
        DiContainer.Create<CarouselScrollController>(
            CreateObject<CarouselScrollView>(resources.GetPrefabPath(CAROUSEL_SCROLL_PATH) ?? CAROUSEL_SCROLL_PATH, parent));
}
