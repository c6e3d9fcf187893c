namespace Orb.Game.Kit;

public enum FieldState { Normal, Focus, Error, Disabled }
