namespace Orb.Bingo.BoardGame.Dice;

public enum DiceThrowType { FullScreen = 0, DualPlay = 1 }

public enum LogType { BoardGameDice = 0 }

/// <summary>Shows throws whose values the server has decided.</summary>
public interface IBoardGameDiceManager
{
    /// <summary>The table of the large board.</summary>
    void SetContainer(DiceTable table);

    /// <summary>The dice of the board beside the cards.</summary>
    void SetDualPlayDiceController(DualPlayDices dice);

    /// <summary>Ends when the throw has been seen.</summary>
    Task Throw(int die1, int die2, DiceThrowType type, CancellationTokenSource source);

    /// <summary>A board has closed, and its dice with it.</summary>
    void DisposeLogic(DiceThrowType type);
}

public class BoardGameDiceManager(DiceThrowLogicFullScreen _fullScreen, DiceThrowLogicDualPlay _dualPlay)
    : IBoardGameDiceManager
{
    public void SetContainer(DiceTable table) => _fullScreen.SetContainer(table);
    public void SetDualPlayDiceController(DualPlayDices dice) => _dualPlay.Dices = dice;

    public Task Throw(int die1, int die2, DiceThrowType type, CancellationTokenSource source)
    {
        if (type == DiceThrowType.DualPlay) return _dualPlay.Throw(die1, die2, source.Token);
        // The small dice lie behind the large board.
        _dualPlay.Dices?.Show(die1, die2);
        return _fullScreen.Throw(die1, die2, source.Token);
    }

    public void DisposeLogic(DiceThrowType type)
    {
        if (type == DiceThrowType.FullScreen) _fullScreen.Dispose();
        else _dualPlay.Dices = null;
    }
}

public class BoardGameDiceInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DiceThrowLogicFullScreen>().Lazy();
        Container.Bind<DiceThrowLogicDualPlay>().Lazy();
        Container.Bind<BoardGameDiceManager>().Lazy();
    }
}
