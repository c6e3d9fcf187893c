namespace Orb.Bingo.Lobby;

/// <summary>Where the room lists were left: the card price of the last room.</summary>
public interface ILobbyManager
{
    int LobbyScrollSavedPriceManual { get; set; }
    int LobbyScrollSavedPriceAuto { get; set; }
}
