using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.VideoPoker;

/// <summary>Five cards, and one chance to exchange some. What already wins is kept for the player, who may think otherwise.</summary>
public class VideoPoker(CasinoServices services, VideoPokerConfig config) : CasinoGame(services, 2)
{
    public const int HAND_CARDS_COUNT = 5;
    static readonly CardData defCard = new(CardData.Suit.BACK, 0);

    CardData[] _cards = [.. Enumerable.Repeat(defCard, HAND_CARDS_COUNT)];
    short[] _payTable = [];
    VideoPokerPrizes _winType = VideoPokerPrizes.None;
    bool _firstTimeInit = true;

    VideoPokerView Look => GetView<VideoPokerView>()!;
    public override CasinoGameConfig CasinoGameConfig => config;

    protected override CasinoGameView CreateView() => Make<VideoPokerView>("Videopoker/videopoker");

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        switch (msg)
        {
            case SVideoPokerMiniConfig settings: SetConfig(settings); break;
            case SVideoPokerMiniDeal deal: Draw(deal); break;
            case SVideoPokerMiniResult result: Result(result); break;
        }
    }

    void SetConfig(SVideoPokerMiniConfig m)
    {
        UnlockBalance(true);
        Reset();
        BetTable = m.bets ?? [];
        _payTable = m.payoutTable ?? [];
        BetUpdated();
        SetState(CasinoGameState.LOADING);
        if (_firstTimeInit) Look.Animate(_cards);
        else AnimationsFinished(false);
        _firstTimeInit = false;
    }

    public override void Reset()
    {
        base.Reset();
        if (BetTable.Length == 0) return;
        ResetBet();
        UpdateBalance(Services.Coins.GetCoins());
        SetState(CasinoGameState.LOADING);
    }

    /// <summary>All five cards lie where they belong.</summary>
    public void AnimationsFinished(bool holdedCards)
    {
        switch (CasinoGameState)
        {
            case CasinoGameState.DRAW_STARTED:
                Complete();
                return;
            case CasinoGameState.MOVE_STARTED:
                if (!holdedCards && VideoPokerWinChecker.WinningHand(_cards) is { } winning)
                    foreach (var card in Look.Cards)
                        if (winning.Contains(card.CardInterface))
                            card.Hold();
                SetState(CasinoGameState.DRAW);
                break;
            case CasinoGameState.LOADING:
                SetState(CasinoGameState.MOVE);
                Look.ShowMessage(CasinoGameState.MOVE);
                break;
        }
        Look.DealButtonSetInteractable(true);
    }

    protected override void DealImpl()
    {
        if (CasinoGameState == CasinoGameState.DRAW)
        {
            LockBalance();
            SetState(CasinoGameState.DRAW_STARTED);
            addMsg(new CVideoPokerMiniMove { pick = Look.GetCards() }, true);
        }
        else if (CasinoGameState == CasinoGameState.MOVE && HasEnoughMoney(Bet))
        {
            SetState(CasinoGameState.MOVE_STARTED);
            TellSpent(Bet);
            Look.AnimateBalance(balance - Bet);
            addMsg(new Msg.LongM(CasinoProtocol.C_VIDEO_POKER_DEAL, Bet), true);
        }
    }

    /// <summary>Also a hand that was left open comes this way.</summary>
    void Draw(SVideoPokerMiniDeal m)
    {
        Look.AnimateBalance(Services.Coins.GetCoins());
        if (CasinoGameState == CasinoGameState.DRAW) return;
        SetState(CasinoGameState.MOVE_STARTED);
        Look.ShowMessage(CasinoGameState.DRAW);
        _cards = [.. m.hand!.Select(c => c ?? defCard)];
        ShowBet(m.bet);
        Look.Animate(_cards);
        PlaySound(CasinoConfig.SF_CARD_DRAW);
    }

    void Result(SVideoPokerMiniResult m)
    {
        SetState(CasinoGameState.DRAW_STARTED);
        (Winnings, _winType, _cards) = (m.winnings, (VideoPokerPrizes)m.winType, [.. m.hand!.Select(c => c ?? defCard)]);
        Look.Animate(_cards);
        PlaySound(CasinoConfig.SF_CARD_DRAW);
    }

    void Complete()
    {
        Look.SetWinLine(_winType);
        if (Winnings > 0) PlaySound(CasinoConfig.SF_COLLECT);
        UnlockBalance(true);
        Look.SetCardsDisabled(true);
        Look.AnimateBalance(Services.Coins.GetCoins());
        Look.MarkWinning(VideoPokerWinChecker.WinningHand(_cards) ?? []);
        Look.ShowScore(Winnings, true, callback: () => Look.ShowMessage(CasinoGameState.MOVE));
        SetState(CasinoGameState.MOVE);
        Look.DealButtonSetInteractable(true);
    }

    protected override void SetStateImpl(CasinoGameState state)
    {
        switch (state)
        {
            case CasinoGameState.LOADING:
                Look.SetWinLine(VideoPokerPrizes.None);
                Look.SetButtonsInteractable(false);
                Look.SetCardsInteractable(false);
                Look.SetCardsDisabled(false);
                break;
            case CasinoGameState.MOVE: Look.SetButtonsInteractable(true); break;
            case CasinoGameState.MOVE_STARTED:
                Look.SetWinLine(VideoPokerPrizes.None);
                Look.SetButtonsInteractable(false);
                break;
            case CasinoGameState.DRAW: Look.SetCardsInteractable(true); break;
            case CasinoGameState.DRAW_STARTED:
                Look.SetCardsInteractable(false);
                Look.DealButtonSetInteractable(false);
                break;
        }
    }

    protected override void BetUpdated() => Look.UpdatePayTable(_payTable, Bet);
}

public class VideoPokerInstaller : Installer
{
    public override void InstallBindings() => Container.BindCasinoGame<VideoPoker>(2);
}
