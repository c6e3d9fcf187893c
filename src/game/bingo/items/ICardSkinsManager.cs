namespace Orb.Bingo.CardSkin;

/// <summary>How the player's cards look.</summary>
public interface ICardSkin { int Id { get; } }

public interface ICardSkinsManager { ICardSkin DefaultActiveCardSkin { get; } }
