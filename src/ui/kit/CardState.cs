namespace Orb.Game.Kit;

public enum CardState { Play, Buy, Voucher, Free, Locked }

/// <summary>Waiting: its number was called. Goal: the one number that is still missing for a prize.</summary>
public enum CellState { Plain, Waiting, Goal, Daubed }
