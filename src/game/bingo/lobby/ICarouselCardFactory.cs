using Orb.Bingo.Room.RoomsGroup;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Makes the cards of the lobby's carousel. They may come on a later frame.</summary>
public interface ICarouselCardFactory
{
    /// <summary>Ends when the cards of all game modes can be made without a wait.</summary>
    Task PreloadAllModeCards();
    Task<ICarouselCardController> LoadCarouselCard(RoomsGroup roomsGroup);
    Task<ICarouselCardController> LoadModeManiaCarouselCard(ModeRoomGroup modeRoomGroup);
}
