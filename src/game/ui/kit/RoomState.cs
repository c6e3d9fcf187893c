namespace Orb.Game.Kit;

/// <summary>What the door of a room says. In front of all but the first one lies a dark mat with the reason.</summary>
public enum RoomState { Play, OpensIn, Soon, Started, Locked, NotEnoughCoins, TooManyCoins, VipOnly, Maintenance }
