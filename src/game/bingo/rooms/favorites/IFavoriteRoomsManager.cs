namespace Orb.Common.FavoriteRooms;

/// <summary>The rooms that the player has marked.</summary>
public interface IFavoriteRoomsManager
{
    bool IsFavorite(int port);

    /// <summary>Tells whether the room is a favourite now.</summary>
    bool ToggleFavorites(int port);
}
