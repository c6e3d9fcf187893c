namespace Orb.Bingo.Client.Logger;

/// <summary>What the lines of the client shell and its neighbours are about.</summary>
public enum OrbLogType
{
    AccountManagement = 0, AGet = 1, App = 2, Audio = 3, Avatar = 4, Client = 5, Core = 6, ConfigParam = 7, Events = 8,
    GamePlay = 9, Network = 10, RoomList = 11, Server = 12, Support = 13, Tracking = 14, Ui = 15, Utils = 16, Locked = 17,
    RoomsFilter = 18
}
