namespace Orb.Game.Kit;

/// <summary>
/// What the door of a room says. Play: at once. The next three: go in and wait. At all others lies a dark mat with the reason.
/// </summary>
public enum RoomState { Play, OpensIn, Soon, Started, Locked, NotEnoughCoins, TooManyCoins, VipOnly, Full, Maintenance }
