namespace Orb.Game.Kit;

/// <summary>A player's membership, as far as it shows: on avatars, names and items.</summary>
public enum Rank { Plain, Vip, Super }
