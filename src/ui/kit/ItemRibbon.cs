namespace Orb.Game.Kit;

/// <summary>Where an item comes from, or who may have it.</summary>
public enum ItemRibbon { None, Event, Collection, Booster, Vip, Super }
