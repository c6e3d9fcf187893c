namespace Orb.Bingo.RoomList.Mobile;

public interface ICarouselCardFactory
{
    Task PreloadAllModeCards();
}
