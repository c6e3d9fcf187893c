using Orb.Bingo.Factories;
using Orb.Bingo.Resource;
using Orb.Bingo.Room.RoomsGroup;

namespace Orb.Bingo.RoomList.Mobile;

public class CarouselCardFactory(Container container, IAddressableManager addressableManager, IBingoResourceManager _bingoResourceManager) : FactoryBase(container, addressableManager), ICarouselCardFactory
{
    const string CARD_BASE_PATH = "Carousel/Card/";

    protected override string FeatureName => "RoomListCarouselCard";

    public Task PreloadAllModeCards() => Task.CompletedTask;

    public Task<ICarouselCardController> LoadCarouselCard(RoomsGroup roomsGroup)
    {
        var node = Templates.Build(_bingoResourceManager.GetPrefabPath(CARD_BASE_PATH + "RoomListCarouselCard")!)!;
        DiContainer.InjectTree(node);
        var card = new CarouselCardController<CarouselCardView>(node.Get<CarouselCardView>()!, roomsGroup);
        DiContainer.Inject(card);
        card.Init();
        return Task.FromResult<ICarouselCardController>(card);
    }

    public Task<ICarouselCardController> LoadModeManiaCarouselCard(ModeRoomGroup modeRoomGroup) => LoadCarouselCard(modeRoomGroup);
}
