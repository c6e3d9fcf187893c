namespace Orb.Game.Kit;

/// <summary>Membership or office of a player, as far as it shows: on avatars, names and items.</summary>
public enum Rank { Plain, Vip, Super, Admin, Employee }
