using System.Collections;
using Orb.Bingo.BoardGame.Dice;
using Orb.Bingo.Game;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.BoardGame;

/// <summary>
/// Where the player stands in the event, as the server has told it. How throws are played is in the other half of the
/// class.
/// </summary>
public partial class BoardGameManager : IBoardGameManager, IInitializable, IClearable, IDisposable
{
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly IBoardGameDiceManager _diceManager = null!;
    [Inject] readonly IMessageNotifySender _messageSender = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IPlatformNetClient _netClient = null!;
    [Inject] readonly IRoundPauses _roundPauses = null!;
    [Inject] protected readonly BoardGameConfig _boardGameConfig = null!;
    [Inject] protected readonly BoardGameResourceManager _boardGameResourceManager = null!;

    readonly ReactiveProperty<long> _power = new();
    readonly ReactiveProperty<short> _position = new();
    readonly ReactiveProperty<BoardGameMap?> _map = new();
    readonly ReactiveProperty<Sprite?> _rewardSprite = new();

    long _currentEventId;
    DateTimeOffset _eventEndDate;
    Routine? _timer;

    /// <summary>A new throw was earned while no board was open. The end of the round tells of it.</summary>
    protected bool _needToShowDiceReward;
    protected IBoardGameCoreController? _boardGameController;

    /// <summary>
    /// What came while a throw was played: it would move the token to another board in the middle of its way.
    /// </summary>
    SBoardGameSync? _waitingData;

    /// <summary>The last balance that the server has told. What is shown in between is a play, and ends here.</summary>
    long _toldPower;

    public event Action<long>? BoardGameDiceRollReceived, BoardGameEnergyUpdate, TimerChange;
    public event Action? ChangeStatus, TimerEnd;

    public ReadOnlyReactiveProperty<long> DicePowerBalance => _power;
    public ReadOnlyReactiveProperty<short> CurrentPosition => _position;
    public ReadOnlyReactiveProperty<BoardGameMap?> CurrentMap => _map;
    public ReadOnlyReactiveProperty<Sprite?> CurrentRewardSprite => _rewardSprite;

    public bool Enabled => _map.Value != null && _eventEndDate >= DateTimeOffset.Now && _boardGameConfig.EnableBoardGame;
    public bool FinishedBoardGame => IsAtGoal && _savedNextMap == null;
    public long DiceThrowPrice => _map.Value?.diceThrowPrice ?? 0;
    public int DiceRoll => Throws(_power.Value);
    public bool CanThrow => DiceRoll > 0 && !IsBusy && !IsAtGoal;
    public long LeftTime => (long)Math.Floor((_eventEndDate - DateTimeOffset.Now).TotalSeconds);
    public virtual bool IsBoardGameWindowOpened => _boardGameController is { IsOpen: true };

    bool IsAtGoal => _map.Value is { } current && _position.Value == current.lastTileIndex;
    int Throws(long balance) => DiceThrowPrice > 0 ? (int)(balance / DiceThrowPrice) : 0;

    public void Initialize()
    {
        _signalSubscriber.Subscribe<EndOfRoundSignal>(OnRoundEnd);
        _messageSubscriber.Subscribe<SBoardGameSync>(BoardGameData);
        _messageSubscriber.Subscribe<SBoardGameDicePowerReceivedSync>(DicePowerReceived);
        _messageSubscriber.Subscribe<SBoardGameEventFinishedSync>(EventFinished);
        _messageSubscriber.Subscribe<SBoardGameMoveSync>(OnBoardGameMoveSync);
    }

    public virtual void Dispose()
    {
        OnBoardGameControllerDisable(_boardGameController);
        _timer?.Stop();
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
    }

    /// <summary>The next player has a board of his own.</summary>
    public virtual void Clear()
    {
        TryCloseBoardGame();
        _answer?.TrySetResult(null);
        _timer?.Stop();
        _waitingData = null;
        _savedNextMap = null;
        _nextRewardSprite = null;
        _needToShowDiceReward = false;
        _celebrating = false;
        _toldPower = 0;
        _power.OnNext(0);
        _map.OnNext(null);
        _position.OnNext(0);
        _rewardSprite.OnNext(null);
        ChangeStatus?.Invoke();
    }

    // ---- what the server tells

    protected virtual void BoardGameData(SBoardGameSync sync)
    {
        if (IsBusy)
        {
            _waitingData = sync.Clone();
            return;
        }
        _currentEventId = sync.EventId;
        _eventEndDate = DateTimeOffset.FromUnixTimeSeconds(sync.EventEndDate);
        _savedNextMap = null;
        _toldPower = sync.DicePowerBalance;
        _power.OnNext(_toldPower);
        // The board draws itself, token and all, when the map changes.
        _position.OnNext(sync.MapPosition);
        _map.OnNext(sync.Map);
        if (sync.Map?.tiles is { Length: > 0 } tiles)
            _boardGameResourceManager.GetRewardSprite(tiles[^1].assetName, _rewardSprite.OnNext);
        OrbLog.Log(LogType.BoardGame, "Receiving BoardGame Data: {0} > {1:g} => {2}", sync.EventId,
            _eventEndDate.LocalDateTime,
            sync.Map?.assetName ?? "Null map");
        _timer?.Stop();
        _timer = Routines.Run(CountDown());
        ChangeStatus?.Invoke();
    }

    IEnumerator CountDown()
    {
        long left;
        do
        {
            left = LeftTime;
            TimerChange?.Invoke(left);
            yield return Wait.RealSeconds(1);
        } while (left >= 0);
    }

    void EventFinished(SBoardGameEventFinishedSync sync)
    {
        if (sync.EventId == _currentEventId) TimerEnd?.Invoke();
    }

    void DicePowerReceived(SBoardGameDicePowerReceivedSync sync)
    {
        if (_waitingData != null) _waitingData.DicePowerBalance = sync.Balance;
        if (!Enabled || FinishedBoardGame)
        {
            OrbLog.LogWarning(LogType.BoardGame, "No BoardGame setup");
            return;
        }
        _toldPower = sync.Balance;
        if (!IsBoardGameWindowOpened) TellOfPower(Throws(sync.Balance), sync.Received);
        // A throw that is being played ends with it.
        if (!_playing) _power.OnNext(_toldPower);
        UpdateDiceButton();
    }

    void TellOfPower(int throws, long received)
    {
        if (throws == DiceRoll)
        {
            BoardGameEnergyUpdate?.Invoke(received);
            return;
        }
        _needToShowDiceReward = true;
        BoardGameDiceRollReceived?.Invoke(throws);
    }

    protected virtual void OnRoundEnd(EndOfRoundSignal signal)
    {
        if (_needToShowDiceReward && !IsBoardGameWindowOpened) _roundPauses.Run(ShowDiceReward);
        _needToShowDiceReward = false;
    }

    void ShowDiceReward()
    {
        if (!Enabled || IsBoardGameWindowOpened) return;
        if (_boardGameConfig.EnableBoardGameAutoOpensOnRoundEnd) DeferredOpenBoardGame();
        else _windowManager.DeferredOpen<BoardGameDiceRewardWindowController>();
    }

    // ---- the board on the screen

    public void GetEventSprite(Action<Sprite?> callback, bool inHeader)
        => _boardGameResourceManager.GetEventSprite(callback, inHeader);

    public virtual IBoardGameCoreController? OpenBoardGame(bool force)
    {
        if (!Enabled)
        {
            OrbLog.LogWarning(LogType.BoardGame, "BoardGame is not enabled");
            return null;
        }
        if (_boardGameController is { IsOpen: true } or IWindowController { State: WindowState.None }) return null;
        return Hold(_windowManager.Open<BoardGameWindowController>(executeImmediately: force));
    }

    void DeferredOpenBoardGame() => Hold(_windowManager.DeferredOpen<BoardGameWindowController>());

    IBoardGameCoreController? Hold(IBoardGameCoreController? controller)
    {
        if (controller != null) BoardGameCreated(controller);
        return controller;
    }

    protected virtual void BoardGameCreated(IBoardGameCoreController controller)
    {
        _boardGameController = controller;
        controller.ControllerClosed += BoardGameClosed;
        if (controller.IsOpen) ShowWhatWaits();
        else controller.ControllerOpened += OnBoardControllerOpened;
    }

    void OnBoardControllerOpened(IBoardGameCoreController controller)
    {
        controller.ControllerOpened -= OnBoardControllerOpened;
        ShowWhatWaits();
    }

    /// <summary>The board was closed between the last field and its prize, or there is nothing more to come.</summary>
    void ShowWhatWaits()
    {
        if (!IsAtGoal || _celebrating) return;
        if (_savedNextMap != null) ShowRewardWindowFlow();
        else ShowEndWindow();
    }

    protected void TryCloseBoardGame()
    {
        var controller = _boardGameController;
        _boardGameController = null;
        controller?.Close();
    }

    void BoardGameClosed(IBoardGameCoreController controller)
    {
        controller.ControllerClosed -= BoardGameClosed;
        TryDisableMovement();
        if (_boardGameController == controller) OnBoardGameControllerDisable(controller);
    }

    protected virtual void OnBoardGameControllerDisable(IBoardGameCoreController? controller)
    {
        if (controller == null) return;
        controller.ControllerClosed -= BoardGameClosed;
        controller.ControllerOpened -= OnBoardControllerOpened;
        TryDisableMovement();
        if (_boardGameController == controller) _boardGameController = null;
    }

    void UpdateDiceButton()
    {
        if (IsBoardGameWindowOpened) _boardGameController?.EnableDiceButton(CanThrow);
    }
}
