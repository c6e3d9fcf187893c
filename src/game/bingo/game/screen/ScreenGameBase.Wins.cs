using System.Collections;
using Orb.Bingo.BingoParty;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Dialog;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Game;

// The player's wins are celebrated one after the other. Whatever ends the round waits for them, but not longer than until five seconds
// before the next one.
public abstract partial class ScreenGameBase
{
    const int LastSeconds = 5;

    /// <summary>A win below a whole coin doesn't count.</summary>
    const long SmallestWin = 10_000;

    readonly OrderedDictionary<BingoPrizeType, long> WinAnimationsQueue = [];
    readonly List<SLotteryCardSync> roundLotteryCards = [];
    Routine? CurrentWinRoutine, CountDownRoutine, ResultScreenWaitingRoutine;

    [Inject] protected readonly IResultsScreenManager _resultsScreenManager = null!;
    [Inject] protected readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] protected readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] protected readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly IBingoPartyManager _bingoPartyManager = null!;
    [Inject] readonly IBallsManager _ballsManager = null!;
    [Inject] protected readonly IChatManager _chatManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly ShareConfig _shareConfig = null!;

    public SExtraBingoRound? ExtraRoundMessage { get; private set; }
    public bool IsWaitingForWinAnimation { get; private set; }
    public virtual bool IsWinAnimationCurrentlyPlaying => WinAnimationsQueue.Count > 0;

    /// <summary>Without a pause between the rounds, the results come over the new round's sale.</summary>
    public virtual bool IsWaitingForResultScreen
        => ResultScreenWaitingRoutine is { Running: true } && Env.GetInt("NEXT_ROUND_COOLDOWN", 10) == 0;

    /// <summary>The round is over and its prizes are shown.</summary>
    public virtual bool IsResultScreenVisible => false;

    /// <summary>What the player has won is still being counted there.</summary>
    public virtual bool IsCountingWinnings => false;

    void SubscribeToWins()
    {
        _messageSubscriber.Subscribe<SWinnersSync>(Winners);
        _messageSubscriber.Subscribe<SLotteryCardSync>(LotteryCard);
        _messageSubscriber.Subscribe<SJoinSuccessfulSync>(LeaveWinsBehind);
        _resultsScreenManager.OnAcceptedRoundResult += OnAcceptedRoundResult;
    }

    // ---- wins

    void LotteryCard(SLotteryCardSync m) => roundLotteryCards.Add(m.Clone());

    protected virtual void Winners(SWinnersSync m)
    {
        if (_gameManagerConfig.EnablePrizeExplanationAfterFirstPrize && !_gameUserConfig.WonFirstPrize.Value
            && _experienceManager.GetLevelExperienceData().Level <= _gameManager.ExplanationPrizeLevel)
            _gameUserConfig.WonFirstPrize.Value = true;
        if (m.Earlier) return;
        if (m.Winners.Find(w => _currentUserManager.IsCurrentPlayer(w.Name)) is not { } own) return;
        WinAnimationsQueue.TryAdd(m.Type, own.CoinsWon);
        if (CurrentWinRoutine is not { Running: true }) CurrentWinRoutine = Env.StartCoroutine(PlayWinAnimations());
    }

    IEnumerator PlayWinAnimations()
    {
        // Prizes of one ball come together. The voice names only the last and greatest of them.
        yield return null;
        while (WinAnimationsQueue.Count > 0)
        {
            var (type, coins) = WinAnimationsQueue.GetAt(0);
            if (WinAnimationsQueue.Count == 1)
                _bingoSounds.PlayAnnouncementWin(true, type, _superBingoManager.IsSuperBingoRound, _gameManager.GameMode.Value);
            yield return _cardsPanelManager.PlayWinAnimation(type, coins,
                [.. roundLotteryCards.Where(c => c.Type == type).Select(c => c.Id)], isInTutorial: false);
            roundLotteryCards.RemoveAll(c => c.Type == type);
            WinAnimationsQueue.Remove(type);
        }
        TryEndWinAnimations();
    }

    /// <summary>Goes on with what had to wait for the celebrations.</summary>
    void TryEndWinAnimations()
    {
        if (!IsWaitingForWinAnimation) return;
        if (ExtraRoundMessage != null) TryToShowWaitingExtraRoundPanel();
        else TryToShowResultPanelAfterBingo();
    }

    /// <summary>Drops all celebrations: their cards are about to go.</summary>
    public void ForceStopWinAnimations()
    {
        roundLotteryCards.Clear();
        WinAnimationsQueue.Clear();
        if (CurrentWinRoutine is not { Running: true } routine) return;
        routine.Stop();
        TryEndWinAnimations();
    }

    /// <summary>The next round mustn't find celebrations on its screen.</summary>
    IEnumerator StopWinAnimationsBefore(int seconds)
    {
        if (seconds > LastSeconds) yield return Wait.Seconds(seconds - LastSeconds);
        if (IsWinAnimationCurrentlyPlaying) ForceStopWinAnimations();
    }

    void CountDown(int seconds)
    {
        CountDownRoutine?.Stop();
        CountDownRoutine = Env.StartCoroutine(StopWinAnimationsBefore(seconds));
    }

    void ResetWins()
    {
        (IsWaitingForWinAnimation, ExtraRoundMessage) = (false, null);
        ForceStopWinAnimations();
    }

    /// <summary>What the previous room still had to show belongs to nobody here.</summary>
    void LeaveWinsBehind(SJoinSuccessfulSync m)
    {
        CountDownRoutine?.Stop();
        ResultScreenWaitingRoutine?.Stop();
        ResetWins();
    }

    // ---- the end of the round

    protected virtual void OnAcceptedRoundResult()
    {
        _gameManager.PlayedGamesInRow = _gameManager.BoughtCardsCount.Value > 0 ? _gameManager.PlayedGamesInRow + 1 : 0;
        if (Env.GetInt("NEXT_ROUND_COOLDOWN", 10) > 0) CountDown(_resultsScreenManager.RoundResult!.NextRoundDelay);
        if (_gameManager.ExplanationPrizeEnabledAfterFirstRound && !_gameUserConfig.PlayedFirstRound.Value)
        {
            _gameUserConfig.PlayedFirstRound.Value = true;
            ShowExplanationWinnersDialog();
        }
        ShowResults();
    }

    protected virtual void ShowResults() => TryToShowResultPanelAfterBingo();

    protected void TryToShowResultPanelAfterBingo()
    {
        IsWaitingForWinAnimation = IsWinAnimationCurrentlyPlaying;
        if (IsWaitingForWinAnimation) return;
        CountDownRoutine?.Stop();
        // The results forget what the round has brought the player.
        var (result, own) = (_resultsScreenManager.RoundResult!, Env.GetClient().PersonalRoundResultMsg!);
        if (HaveIWon(result) || !Env.GetBoolean("ENABLE_SPLIT_RESULTSCREEN") || _roomManager.GetCurrentRoom()?.IsPartyBingo == true)
            ResultScreenWaitingRoutine = Env.StartCoroutine(ShowResultScreenRoutine(result));
        // A new level, which opens with the results, comes before the round's lesser news.
        TellOfRound(result, own);
    }

    /// <summary>Notices and windows about what the round has brought.</summary>
    void TellOfRound(SRoundResultSync result, SPersonalRoundResultSync own)
    {
        if (result.IsCardRecordingEnabled)
            Delay.Call(3, () => _chatManager.SendAnnouncement(_chatManager.LobbyChannel, ChatAnnouncementType.NOTICE,
                Env.GetString("LB_CARDS_COLLECTED_NOTICE").Replace("<cards>", $"{Env.GetInt("CARDS_COLLECTED", 0)}")));
        if (own.VoucherEarned)
        {
            var signal = _signalSender.GetSignal<VouchersRewardClaimedSignal>();
            (signal.JoinPrice, signal.VoucherText) = (own.VoucherValue > 0 ? own.VoucherValue : _gameManager.BingoCardPrice.Value, "");
            _signalSender.Send(signal);
        }
        _collectionsManager.TryToShowCollectionDialogShare();
        var wins = Own(result).Select(e => (int)e.place).ToArray();
        if (wins.Length > 0 && _shareConfig.EnableWinDialog)
            _windowManager.DeferredOpen<WindowShareController>(enableBlocker: false,
                parameters: new WindowShareParameters { DialogType = DialogType.Win, Type = wins.Min(), OverResults = true });
        if (_ballsManager.IsBallShown(0))
            _windowManager.DeferredOpen<WindowShareController>(parameters: new WindowShareParameters
            { DialogType = DialogType.GoldenBall });
        _membershipManager.CheckMembershipSubscription();
        _bingoPartyManager.ShowNextRoundIsPartyBingoWindow().ReportFailure();
    }

    IEnumerable<SRoundResult.Entry> Own(SRoundResultSync result) => result.Players.Where(e => _currentUserManager.IsCurrentPlayer(e.name));

    bool HaveIWon(SRoundResultSync result)
        => Own(result).Sum(e => e.gainMoney) >= (Env.GetBoolean("ENABLE_ROUND_FOR_RESULTSCREEN") ? SmallestWin : 1);

    IEnumerator ShowResultScreenRoutine(SRoundResultSync result)
    {
        TellEndOfRound(result);
        _cardsPanelManager.ClearHighlight();
        if (Env.GetInt("NEXT_ROUND_COOLDOWN", 10) != 0)
        {
            ShowResultScreen(result);
            yield break;
        }
        if (!_resultsScreenManager.NeedToShowResultPanel()) yield break;
        ShowResultScreen(result);
        yield return Wait.Seconds(Env.GetInt("RESULT_SCREEN_SHOW_TIME", 10));
        yield return _cardsPanelManager.SetMode(_gameManager.GameMode.Value, _gameManager.DaubingMode.Value);
        ShowShoppingPanel();
    }

    void TellEndOfRound(SRoundResultSync result)
    {
        var (own, first) = (Own(result).FirstOrDefault(), !_gameUserConfig.FirstRoundFinishedAlready.Value);
        var signal = _signalSender.GetSignal<EndOfRoundSignal>();
        (signal.FirstTime, signal.CardPrice, signal.BoughtCardsCount) =
            (first, _gameManager.BingoCardPrice.Value, _gameManager.BoughtCardsCount.Value);
        (signal.CurrentPlayerPlayed, signal.CurrentPlayerWon) =
            (own != null, own != null && (result.Money ? own.gainMoney > 0 : own.place == 0));
        (signal.RoundTime, signal.PlayersCount) = (result.RoundTime, result.TotalPlayers);
        _signalSender.Send(signal);
        _gameUserConfig.FirstRoundFinishedAlready.Value = true;
    }

    protected virtual void ShowResultScreen(SRoundResultSync result) { }

    // ---- an extra round for those who have won nothing

    public virtual void ExtraBingoRound(SExtraBingoRound m)
    {
        ExtraRoundMessage = m;
        CountDown(m.delay);
        TryToShowWaitingExtraRoundPanel();
    }

    void TryToShowWaitingExtraRoundPanel()
    {
        IsWaitingForWinAnimation = IsWinAnimationCurrentlyPlaying;
        if (IsWaitingForWinAnimation || ExtraRoundMessage is not { } message) return;
        CountDownRoutine?.Stop();
        ExtraRoundMessage = null;
        ShowWaitingExtraRoundPanel(message.balance);
        _cardsPanelManager.SetCardsClickable(true);
    }

    protected virtual void ShowWaitingExtraRoundPanel(long pot) { }
}
