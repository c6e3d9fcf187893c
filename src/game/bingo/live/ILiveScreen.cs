using Orb.Bingo.Game;

namespace Orb.Bingo.LiveBingo;

/// <summary>The screen of a game with a presenter.</summary>
public interface ILiveScreen : IScreenBase;
