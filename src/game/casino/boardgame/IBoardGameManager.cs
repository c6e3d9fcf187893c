using Orb.Framework.Core.Signals.Domain;
using R3;

namespace Orb.Bingo.BoardGame;

public interface IBoardGameCoreController;

public interface IBoardGameManager
{
    /// <summary>There is a board, and its event still runs.</summary>
    bool Enabled { get; }

    /// <summary>What the player has to throw the dice with.</summary>
    ReadOnlyReactiveProperty<long> DicePowerBalance { get; }

    /// <summary>Null when it is switched off or open already.</summary>
    IBoardGameCoreController? OpenBoardGame(bool force);
}

/// <summary>A board stands on the screen, large or beside the cards. The event's screen makes way for it.</summary>
public class BoardGameOpenedSignal : Signal;
