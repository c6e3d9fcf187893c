using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.ResultScreen;

/// <summary>Who gets to see the results, where the server doesn't leave time for them between the rounds.</summary>
public enum ResultScreenShowSettings { None = 0, EverybodyInTheRoom = 1, BuyersInTheRoom = 2, WinnersInTheRoom = 3 }

public class ResultsScreenManager : IResultsScreenManager
{
    readonly IMessageSubscriber _messageSubscriber;

    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;

    public ResultsScreenManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<SRoundResultSync>(OnRoundResult);
    }

    public event Action? OnAcceptedRoundResult;

    public SRoundResultSync? RoundResult { get; private set; }

    public bool NeedToShowResultPanel() => (ResultScreenShowSettings)Env.GetInt("RESULT_SCREEN_SHOW_SETTINGS", 0) switch
    {
        ResultScreenShowSettings.EverybodyInTheRoom => true,
        ResultScreenShowSettings.BuyersInTheRoom => _gameManager.BoughtCardsCount.Value > 0,
        ResultScreenShowSettings.WinnersInTheRoom => RoundResult?.Players.Exists(p => p.name == _currentUserManager.Name) == true,
        _ => false,
    };

    // Phones have no such dialog.
    public void ShowExplanationWinnersDialog() { }
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnRoundResult(SRoundResultSync m)
    {
        RoundResult = m.Clone();
        Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_END);
        _gameManager.SetTimer(m.NextRoundDelay, true, false);
        _signalSender.SendEmpty<RoundResultSignal>();
        OnAcceptedRoundResult?.Invoke();
    }
}

public class SRoundResultHandler() : PlatformSyncHandler<SRoundResultSync, SBingoRoundResult>(Protocol.S_ROUND_RESULT)
{
    protected override void Fill(SRoundResultSync to, SBingoRoundResult from)
    {
        to.MsgId = from.MessageId;
        to.RoundId = from.roundId;
        to.Gsid = from.gsid;
        to.Pot = from.pot;
        to.Money = from.money;
        to.RoundTime = from.roundTime;
        to.NextRoundDelay = from.nextRoundDelay;
        to.Balls = from.balls;
        to.TotalPlayers = from.totalPlayers;
        (to.Cards, to.Scratched, to.IsCardRecordingEnabled) = (from.cards, from.scratched, from.isCardRecordingEnabled);
        (to.Players, to.PlayerExtras) = (from.players ?? [], from.playerExtras ?? []);
    }
}
