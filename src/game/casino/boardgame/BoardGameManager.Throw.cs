using Orb.Bingo.BoardGame.Dice;
using Orb.Bingo.Coins;
using Orb.Framework.Core.Network;

namespace Orb.Bingo.BoardGame;

// A throw: asked for, played on the open board, and celebrated on the last field.
public partial class BoardGameManager
{
    const int MILLISECONDS_DELAY_BEFORE_FILLING_ENERGY = 200;

    /// <summary>
    /// Seconds after which an answer is given up. The server may have thrown all the same; its next word settles it.
    /// </summary>
    const double Patience = 15;

    const sbyte NoEvent = 11, TooLittlePower = 12, Over = 13;

    TaskCompletionSource<SBoardGameMoveSync?>? _answer;
    CancellationTokenSource? _moveToken;
    bool _playing, _celebrating;

    /// <summary>The board that follows the current one, once its last field is reached.</summary>
    protected BoardGameMap? _savedNextMap;
    Sprite? _nextRewardSprite;

    bool IsBusy => _answer != null || _playing || _celebrating;

    public virtual void ThrowDice(DiceThrowType type)
    {
        if (CanThrow) Throw().ReportFailure();
    }

    async Task Throw()
    {
        try
        {
            if (await Ask() is { } answer) await ProcessMove(answer);
            else OrbLog.LogWarning(LogType.BoardGame, "No answer to a throw");
        }
        catch (Exception e) { World.Report(e, this); }
        BecomeReady();
    }

    async Task<SBoardGameMoveSync?> Ask()
    {
        var answer = _answer = new TaskCompletionSource<SBoardGameMoveSync?>();
        UpdateDiceButton();
        void GiveUp(DisconnectReason reason) => answer.TrySetResult(null);
        _netClient.Disconnected += GiveUp;
        var late = Delay.Call(Patience, () => answer.TrySetResult(null));
        _messageSender.Send(_messageSender.GetMessage<CBoardGameMoveNotify>());
        try { return await answer.Task; }
        finally
        {
            late.Cancel();
            _netClient.Disconnected -= GiveUp;
            _answer = null;
        }
    }

    void OnBoardGameMoveSync(SBoardGameMoveSync sync)
    {
        // The message is used again as soon as this returns.
        var answer = sync.Clone();
        if (_answer?.TrySetResult(answer) == true) return;
        if (answer.StatusCode == 0 && answer.Moves is { Count: > 0 } moves && !IsBusy) Settle(answer, moves);
    }

    /// <summary>Nobody waits for it any more, but it counts.</summary>
    void Settle(SBoardGameMoveSync answer, List<SBoardGameMove.Move> moves)
    {
        _savedNextMap = answer.NextMap;
        _toldPower = answer.DicePowerBalance;
        _power.OnNext(_toldPower);
        _position.OnNext(moves[^1].to);
        _map.OnNext(_map.Value);
        if (IsBoardGameWindowOpened) ShowWhatWaits();
    }

    /// <summary>Everything is played and all windows are closed.</summary>
    void BecomeReady()
    {
        if (!IsBusy && _waitingData is { } data)
        {
            _waitingData = null;
            BoardGameData(data);
        }
        UpdateDiceButton();
    }

    // ---- playing an answer

    async Task ProcessMove(SBoardGameMoveSync answer)
    {
        if (answer.StatusCode != 0)
        {
            Refuse(answer);
            return;
        }
        if (_position.Value != answer.FromMapPosition)
        {
            OrbLog.LogWarning(LogType.BoardGame, "Player was not placed at the right tile: {0} | Expected: {1}",
                _position.Value,
                answer.FromMapPosition);
            _position.OnNext(answer.FromMapPosition);
        }
        if (answer.Moves is not { Count: > 0 } moves || _map.Value == null) return;

        _playing = true;
        using var source = _moveToken = new CancellationTokenSource();
        _toldPower = answer.DicePowerBalance;
        _power.OnNext(_power.Value - DiceThrowPrice);
        _savedNextMap = answer.NextMap;
        try
        {
            if (IsBoardGameWindowOpened && _boardGameController is { } board)
                foreach (var move in moves)
                {
                    await Play(move, board, source);
                    source.Token.ThrowIfCancellationRequested();
                }
        }
        catch (OperationCanceledException) { } // the board was closed: the token is already where it belongs
        finally
        {
            _playing = false;
            if (_moveToken == source) _moveToken = null;
            if (_position.Value != moves[^1].to) _position.OnNext(moves[^1].to);
            _power.OnNext(_toldPower);
        }
        if (IsAtGoal && IsBoardGameWindowOpened) ShowRewardWindowFlow();
    }

    void Refuse(SBoardGameMoveSync answer)
    {
        OrbLog.LogError(LogType.BoardGame, "Received wrong status code for BoardGame Move: {0}", answer.StatusCode);
        if (answer.StatusCode is NoEvent or Over) TryCloseBoardGame();
        if (answer.StatusCode != TooLittlePower) return;
        _toldPower = answer.DicePowerBalance;
        _power.OnNext(_toldPower);
    }

    async Task Play(SBoardGameMove.Move move, IBoardGameCoreController board, CancellationTokenSource source)
    {
        // A field that moves the player throws no dice.
        if (move is { die1: >= 1, die2: >= 1 }) await _diceManager.Throw(move.die1, move.die2, board.Dice, source);
        await board.MovePlayerTo(move.to, source);
        source.Token.ThrowIfCancellationRequested();
        _position.OnNext(move.to);
        if (IsAtGoal || _map.Value!.tiles!.FirstOrDefault(t => t.index == move.to) is not { } tile) return;
        if (board.GetSpecificTiles(tile) is not BoardGameSpecificTileView view)
        {
            OrbLog.LogError(LogType.BoardGame, "Didn't find SpecificTile for {0} at index {1}", tile.type, tile.index);
            return;
        }
        await Act(tile.type, move.value, view, source);
    }

    async Task Act(BoardGameMap.TileType type, long value, BoardGameSpecificTileView view,
        CancellationTokenSource source)
    {
        var seconds = view.SetAnimation(type.ToString());
        var shown = _boardGameConfig.TileAddDicePowerAmountDisplayed;
        switch (type)
        {
            case BoardGameMap.TileType.dicePower:
                view.SetAmountContainer(shown, value.ToString(), 0);
                await AddEnergyPower(value, seconds, source);
                break;
            case BoardGameMap.TileType.diceThrow:
                view.SetAmountContainer(shown, "1", 1);
                await Pause.For(seconds, source.Token);
                break;
            case BoardGameMap.TileType.moveForward or BoardGameMap.TileType.moveBackward:
                await Pause.For(seconds, source.Token);
                break;
            default:
                OrbLog.LogWarning(LogType.BoardGame, "Nothing to do with special tile of type {0}", type);
                break;
        }
        view.HideAmountContainer();
    }

    /// <summary>Fills the gauge while the field's bolts fly to it.</summary>
    async Task AddEnergyPower(long addedEnergy, double duration, CancellationTokenSource tokenSource)
    {
        _boardGameController?.EnablePowerParticles(true);
        var baseEnergy = _power.Value;
        const double before = MILLISECONDS_DELAY_BEFORE_FILLING_ENERGY / 1000.0;
        await Pause.For(before, tokenSource.Token);
        var begun = Clock.Now;
        while (Clock.Now - begun < duration - before)
        {
            _power.OnNext(baseEnergy + (long)((Clock.Now - begun) / (duration - before) * addedEnergy));
            await Pause.For(0, tokenSource.Token);
        }
        _power.OnNext(baseEnergy + addedEnergy);
        _boardGameController?.EnablePowerParticles(false);
    }

    /// <summary>Ends a throw that nobody sees any more; what it brings stays.</summary>
    protected void TryDisableMovement()
    {
        var source = _moveToken;
        _moveToken = null;
        source?.Cancel();
    }

    // ---- the last field

    void ShowRewardWindowFlow()
    {
        if (_celebrating) return;
        _celebrating = true;
        var label = DescribeReward(_map.Value!.tiles![^1]);
        if (_savedNextMap?.tiles is not { Length: > 0 } next)
        {
            ShowCelebrationWindow(label);
            return;
        }
        _boardGameResourceManager.GetRewardSprite(next[^1].assetName, sprite =>
        {
            _nextRewardSprite = sprite;
            ShowCelebrationWindow(label);
        });
    }

    string DescribeReward(BoardGameMap.Tile prize)
    {
        switch (prize.type)
        {
            case BoardGameMap.TileType.coins:
                return Amount(CoinsExtensions.MoneyToAbbreviatedString(prize.valueMax, 0), "LB_INGAME_COINS");
            case BoardGameMap.TileType.stamps: return Amount($"{prize.valueMax}", "LB_INGAME_STAMPS");
            case BoardGameMap.TileType.vouchers: return Amount($"{prize.valueMax}", "LB_INGAME_BINGO_VOUCHER");
            case BoardGameMap.TileType.wofSpins: return Amount($"{prize.valueMax}", "LB_INGAME_WOF_SPINS");
            case BoardGameMap.TileType.booklets or BoardGameMap.TileType.gameShopProduct: return "";
            default:
                OrbLog.LogWarning(LogType.BoardGame, "Wrong cell type for last tile: {0}", prize.type);
                return "";
        }

        string Amount(string number, string key) => $"{number} {_localizationManager.GetTextValue(key)}";
    }

    protected virtual void ShowCelebrationWindow(string label) => Then(
        _windowManager.Open<BoardGameCelebrationWindowController>(
            new BoardGameCelebrationWindowParameters { RewardSprite = _rewardSprite.Value, RewardLabel = label }),
        ShowKeepGoingWindow);

    protected virtual void ShowKeepGoingWindow(IBoardGameWindowController? closed)
    {
        if (_savedNextMap == null) ShowEndWindow();
        else
            Then(_windowManager.Open<BoardGameKeepGoingWindowController>(
                new BoardGameKeepGoingWindowParameters { RewardSprite = _nextRewardSprite }), ResetOnClose);
    }

    protected virtual void ShowEndWindow()
    {
        _celebrating = true;
        Then(_windowManager.Open<BoardGameEndWindowController>(), UnregisterAndClose);
    }

    /// <summary>Goes on once the window has closed, or at once without one.</summary>
    protected static void Then(IBoardGameWindowController? window, Action<IBoardGameWindowController?> next)
    {
        if (window == null)
        {
            next(null);
            return;
        }
        window.WindowClosed += Once;

        void Once(IBoardGameWindowController closed)
        {
            window.WindowClosed -= Once;
            next(closed);
        }
    }

    /// <summary>The next board begins.</summary>
    protected void ResetOnClose(IBoardGameWindowController? closed)
    {
        _celebrating = false;
        if (_savedNextMap is not { } next) return;
        _savedNextMap = null;
        _position.OnNext(0);
        _map.OnNext(next);
        _rewardSprite.OnNext(_nextRewardSprite);
        BecomeReady();
    }

    protected void UnregisterAndClose(IBoardGameWindowController? closed)
    {
        _celebrating = false;
        TryCloseBoardGame();
        BecomeReady();
        ChangeStatus?.Invoke();
    }

    /// <summary>
    /// The windows of the last field went with the board on which they lay; they come again on the next one.
    /// </summary>
    protected void ForgetCelebration()
    {
        _celebrating = false;
        BecomeReady();
    }
}
