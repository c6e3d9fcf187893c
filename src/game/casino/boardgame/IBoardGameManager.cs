namespace Orb.Bingo.BoardGame;

public interface IBoardGameCoreController;

public interface IBoardGameManager
{
    /// <summary>Null when it is switched off or open already.</summary>
    IBoardGameCoreController? OpenBoardGame(bool force);
}
