using System.Collections;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>One card of the carousel, for a group of rooms. Whoever asked for it disposes it.</summary>
public interface ICarouselCardController : IDisposable
{
    /// <summary>The player asked to join.</summary>
    event Action? ButtonJoinPressed;

    /// <summary>The card's node, until it is disposed.</summary>
    Node? RoomListViewObject { get; }
    int JoinPrice { get; }
    IBingoRoom RecommendedRoom { get; }
    IBingoRoom? FirstRoom { get; }

    /// <summary>Opens the padlock before the player's eyes.</summary>
    IEnumerator Unlock();
    void UpdateLiveStreamHostBadge();
    void EnableButtonInfo(bool enabled);
    void InitForTutorial(RoomsGroup group, string friends, string vouchers, RoomsGroup.RoomState roomState);
}
