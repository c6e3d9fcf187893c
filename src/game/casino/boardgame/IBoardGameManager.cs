using Orb.Bingo.BoardGame.Dice;
using Orb.Framework.Core.Signals.Domain;
using R3;

namespace Orb.Bingo.BoardGame;

public enum LogType { BoardGame = 0 }

/// <summary>A board that is or will be on the screen, large or beside the cards. Throws are played on it.</summary>
public interface IBoardGameCoreController
{
    event Action<IBoardGameCoreController>? ControllerOpened;
    event Action<IBoardGameCoreController>? ControllerClosed;

    bool IsOpen { get; }

    /// <summary>Which dice belong to it.</summary>
    DiceThrowType Dice { get; }

    void Close();

    /// <summary>Ends when the token has reached the field.</summary>
    Task MovePlayerTo(short tile, CancellationTokenSource source);

    /// <summary>The view of a field that does something.</summary>
    BoardGameTileBaseView? GetSpecificTiles(BoardGameMap.Tile tile);
    void EnableDiceButton(bool enabled);
    void EnablePowerParticles(bool enabled);
}

/// <summary>One of the windows that follow the last field.</summary>
public interface IBoardGameWindowController
{
    event Action<IBoardGameWindowController>? WindowClosed;
}

public interface IBoardGameManager
{
    /// <summary>Power has brought another throw; how many there are now.</summary>
    event Action<long>? BoardGameDiceRollReceived;

    /// <summary>So much power has come, which isn't enough for another throw.</summary>
    event Action<long>? BoardGameEnergyUpdate;

    /// <summary>There is another event, or none, or the player is through with it.</summary>
    event Action? ChangeStatus;

    /// <summary>Seconds left, once a second; below zero when it is over.</summary>
    event Action<long>? TimerChange;

    /// <summary>The server has ended the event.</summary>
    event Action? TimerEnd;

    /// <summary>What the player has to throw the dice with.</summary>
    ReadOnlyReactiveProperty<long> DicePowerBalance { get; }

    /// <summary>The field on which the token stands.</summary>
    ReadOnlyReactiveProperty<short> CurrentPosition { get; }
    ReadOnlyReactiveProperty<BoardGameMap?> CurrentMap { get; }
    ReadOnlyReactiveProperty<Sprite?> CurrentRewardSprite { get; }

    /// <summary>There is a board, and its event is still running.</summary>
    bool Enabled { get; }

    /// <summary>The last board is done.</summary>
    bool FinishedBoardGame { get; }

    /// <summary>How many throws the power is enough for.</summary>
    int DiceRoll { get; }

    /// <summary>There is a throw, and none is on its way.</summary>
    bool CanThrow { get; }
    long DiceThrowPrice { get; }
    long LeftTime { get; }

    /// <summary>Null when it is switched off or open already.</summary>
    IBoardGameCoreController? OpenBoardGame(bool force);

    /// <summary>Asks the server for a throw and plays it.</summary>
    void ThrowDice(DiceThrowType type);
    void GetEventSprite(Action<Sprite?> callback, bool inHeader);
}

/// <summary>A board stands on the screen, large or beside the cards. The event's screen makes way for it.</summary>
public class BoardGameOpenedSignal : Signal;
