using Orb.Bingo.BuyCards;
using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using R3;

namespace Orb.Bingo.Game;

/// <summary>Follows what the server says about the round. It decides nothing; it only counts down what was announced.</summary>
public class GameManager : IGameManager
{
    const int RoundIntroSeconds = 2;

    readonly GameManagerConfig _config;
    readonly IRuleSetManager _ruleSetManager;
    readonly IBingoRoomManager _roomManager;
    readonly TimerPool _timerPool;
    readonly HashSet<int> _dealtCards = [];
    ITimer? _timer;
    int _time = -1, _currentRoomPort = -1;
    bool _isShoppingStarted, _isRoundIntroShown;

    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly AssetBundleBingoSounds _bingoSounds = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;

    public GameManager(GameManagerConfig config, IRuleSetManager ruleSetManager, IBingoRoomManager roomManager, TimerPool timerPool,
        IRoundSetup roundSetup,
        ISignalSubscriber signalSubscriber, IMessageSubscriber messageSubscriber)
    {
        _config = config;
        _ruleSetManager = ruleSetManager;
        _roomManager = roomManager;
        _timerPool = timerPool;
        signalSubscriber.Subscribe<RoomJoinedSignal>(OnRoomJoined);
        roundSetup.Add(RoundStep.Rules, OnRoundConfig);
        messageSubscriber.Subscribe<SYouMakeMoveSync>(OnRoundStart);
        messageSubscriber.Subscribe<SSetCardSync>(m => SetCard(m.Id));
        messageSubscriber.Subscribe<SNinetyBallSetCardSync>(m => SetCard(m.CardId));
    }

    public event Action<int>? RoundStarts;
    public event Action? TimeOut;
    public event Action? RoundConfigured;
    public event Action? ShowRoundIntro;

    public bool Running => _timer is { TimeLeft: > 0 };
    public bool Playing => Env.GetClient().StateId == Protocol.STATE_GAME_YOU_MOVE;
    public int TimeLeft => _time;

    public bool ExplanationPrizeEnabled => _config.EnabledPrizeExplanation;
    public int ExplanationPrizeLevel => _config.PrizeExplanationLevel;
    public bool ExplanationPrizeEnabledBeforeFirstRound => _config.EnablePrizeExplanationBeforeFirstRound;
    public bool ExplanationPrizeEnabledAfterFirstRound => _config.EnablePrizeExplanationAfterFirstRound;

    public ReactiveProperty<DaubingMode> DaubingMode { get; set; } = new(Game.DaubingMode.None);
    public ReactiveProperty<GameMode> GameMode { get; set; } = new(Room.RuleSet.GameMode.Classic);
    public ReactiveProperty<int> BingoCardPrice { get; set; } = new(0);
    public ReactiveProperty<int> BoughtCardsCount { get; set; } = new(0);
    public ReactiveProperty<int> MaxCardsPlayerCanHave { get; set; } = new(15);
    public ReactiveProperty<bool> ExtraCards { get; set; } = new(false);
    public int PlayedGamesInRow { get; set; }
    public int CardsLeftToBuy => MaxCardsPlayerCanHave.Value - BoughtCardsCount.Value;

    // ---- the round

    Task OnRoundConfig(RoundConfigSync m)
    {
        _dealtCards.Clear();
        BoughtCardsCount.OnNext(0);
        SetRoundConfig(m.MaxNumOfCardsPlayerCanHave, m.ExtraCards, m.CardPrice, m.AutoScratch);
        return Task.CompletedTask;
    }

    /// <param name="cardPrice">Below zero: as before.</param>
    public void SetRoundConfig(short maxNumOfCardsPlayerCanHave, bool extraCards, int cardPrice, bool autoScratch)
    {
        MaxCardsPlayerCanHave.Value = maxNumOfCardsPlayerCanHave;
        ExtraCards.OnNext(extraCards);
        if (cardPrice >= 0) BingoCardPrice.OnNext(cardPrice);
        DaubingMode.Value = autoScratch ? Game.DaubingMode.AutoScratch : Game.DaubingMode.Manual;
        if (_roomManager.GetCurrentRoom() is { } room) GameMode.Value = _ruleSetManager.GetGameMode(room.RuleSetId);
        RoundConfigured?.Invoke();
    }

    /// <summary>A card may be dealt again, and before its place on the screen is there.</summary>
    void SetCard(int cardId)
    {
        // Somebody has set the count back for a new round.
        if (BoughtCardsCount.Value == 0) _dealtCards.Clear();
        _dealtCards.Add(cardId);
        BoughtCardsCount.OnNext(_dealtCards.Count);
    }

    void OnRoomJoined(RoomJoinedSignal signal)
    {
        if (signal.Room is not { } room || room.Port == _currentRoomPort) return;
        _currentRoomPort = room.Port;
        BoughtCardsCount.OnNext(0);
    }

    void OnRoundStart(SYouMakeMoveSync m)
    {
        // The sale may have ended early.
        StopTimer();
        _bingoSounds.PlayGameSound("game_start");
        _soundManager.PlayGroupSound(AudioGroup.SfxMain, "yourturn");
        _screenGame.Value.CheckShowFirstBallDelayTimer();
    }

    // ---- money

    public string GetTotalPrice(int vouchersCount, int freeCardsCount, int cardsCountToBuy)
    {
        var (vouchers, free, wanted) = (Count(vouchersCount, "Vouchers"), Count(freeCardsCount, "Free cards"),
            Count(cardsCountToBuy, "Cards to buy"));
        return CoinsExtensions.MoneyToString(CardsPrice.Of(wanted, CardsLeftToBuy, free, vouchers, BingoCardPrice.Value).Coins);
    }

    static int Count(int count, string what)
    {
        if (count >= 0) return count;
        OrbLog.LogWarning(LogType.Game, what + " count is less than zero");
        return 0;
    }

    // ---- the countdown

    public void SetTimer(int seconds, bool start, bool isShoppingStarted)
    {
        (_time, _isRoundIntroShown, _isShoppingStarted) = (seconds, false, isShoppingStarted);
        RoundStarts?.Invoke(seconds);
        if (start || Running) StartTimer();
    }

    public void StartTimer()
    {
        if (_timer == null)
        {
            _timer = _timerPool.Get();
            _timer.TimeLeftUpdatedEvent += UpdateTimer;
        }
        _timer.StartTimer(Epoch.Nearest + _time);
    }

    public void StopTimer()
    {
        if (_timer is not { } timer) return;
        _timer = null;
        timer.TimeLeftUpdatedEvent -= UpdateTimer;
        _timerPool.Put(timer);
    }

    /// <summary>Frames may have failed to come for some seconds: only the clock is right.</summary>
    void UpdateTimer(long timeLeft)
    {
        // What remains of the second in which it began doesn't count.
        var left = (int)Math.Max(0, Math.Min(timeLeft, _time));
        if (left != _time)
        {
            _time = left;
            RoundStarts?.Invoke(left);
        }
        if (left <= RoundIntroSeconds && _isShoppingStarted) TryToShowRoundIntro();
        if (left > 0) return;
        StopTimer();
        TimeOut?.Invoke();
    }

    void TryToShowRoundIntro()
    {
        if (_isRoundIntroShown) return;
        _isRoundIntroShown = true;
        ShowRoundIntro?.Invoke();
    }

    public void TryPlaySoundOnTime(int time)
    {
        if (time > 0 && time <= Env.GetInt("START_ROUND_COUNTER", 0)) _bingoSounds.PlayAnnouncementTimer(time);
    }
}
