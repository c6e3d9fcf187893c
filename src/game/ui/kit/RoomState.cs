namespace Orb.Game.Kit;

/// <summary>What the door of a room says.</summary>
public enum RoomState { Play, PlayTimer, OpensIn, Started, Locked, NotEnoughCoins, VipOnly, Maintenance }
