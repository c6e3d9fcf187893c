namespace Orb.Bingo.Casino.HiLo;

/// <summary>
/// The player guesses how the next card compares with the last. After a right guess he takes the win, or stakes it on the next card.
/// </summary>
public class HiLo(CasinoServices services, HiLoConfig config) : CasinoGame(services, 4)
{
    const long LUCKY_COIN = Protocol.COIN;
    const int Highest = 13, Lowest = 1, Ace = 14;
    const string NoWin = "- -";

    HiLoSettings _settings;
    double[] _payouts = [];
    bool _gameOver, _luckyCoin;
    long _bet, _winning;

    /// <summary>Where the game goes on once the player has chosen.</summary>
    CasinoGameState cacheState = CasinoGameState.MOVE;

    HiLoView Look => GetView<HiLoView>()!;
    HiLoCardsView Cards => Look.GetCardsView();
    public override CasinoGameConfig CasinoGameConfig => config;

    protected override CasinoGameView CreateView()
    {
        var made = Make<HiLoView>("Hilo/Hilo");
        made.GetCardsView().OnCardDrawn += OnCardDrawn;
        return made;
    }

    // ---- the server

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        if (msg is SHiLoMiniMove move) Move(move);
        else if (msg is SHiLoMiniConfig settings) SetConfig(settings);
    }

    /// <summary>Whatever was open has been paid out: a new game begins.</summary>
    void SetConfig(SHiLoMiniConfig m)
    {
        UnlockBalance(true);
        _winning = 0;
        Reset();
        BetTable = m.bets ?? [];
        Cards.RemoveCurrentCards();
        SetState(CasinoGameState.MOVE);
        SetBet(Bet);
        Look.ShowMessage(CasinoGameState.MOVE);
    }

    void Move(SHiLoMiniMove m)
    {
        UnlockBalance(true);
        Look.AnimateBalance(Services.Coins.GetCoins());
        Cards.DrawCard(m.card!, CasinoGameState is CasinoGameState.MOVE or CasinoGameState.MOVE_STARTED);
        PlaySound(CasinoConfig.SF_CARD_DRAW);
        _payouts = m.payouts ?? [];
        _gameOver = m.gameOver;
        _luckyCoin = m.luckyCoin > 0;
        _winning = m.winnings;
        Look.DealButtonSetInteractable(false);
        Look.BetButtonsSetInteractable(false);
    }

    /// <summary>The card lies where it belongs.</summary>
    void OnCardDrawn()
    {
        if (_gameOver)
        {
            ResetOptionsButtons();
            SetState(CasinoGameState.GAME_FINISHED);
        }
        else if (cacheState is CasinoGameState.MOVE or CasinoGameState.COLLECTING)
        {
            ResetOptionsButtons();
            cacheState = CasinoGameState.DRAW;
            SetState(CasinoGameState.SELECTING);
        }
        else SetState(CasinoGameState.COLLECTING);
    }

    // ---- the guess

    public void Higher()
    {
        _settings.Higher();
        Chosen();
    }
    public void Lower()
    {
        _settings.Lower();
        Chosen();
    }
    public void Red()
    {
        _settings.Red();
        Chosen();
    }
    public void Black()
    {
        _settings.Black();
        Chosen();
    }

    void Chosen()
    {
        Look.SetOptionButtonsActive(_settings);
        if (_settings.AnythingSelected)
        {
            SetState(cacheState);
            Look.DealButtonSetInteractable(true);
        }
        else SetState(CasinoGameState.SELECTING);
        UpdatePossibleWin();
    }

    void UpdatePossibleWin() => Look.UpdatePossibleWinText(_settings.BetType is >= 0 and var guess && guess < _payouts.Length
        ? HiLoView.Sum((long)Math.Round(_payouts[guess] * _bet, MidpointRounding.ToEven))
        : NoWin);

    void ResetOptionsButtons()
    {
        _settings.Reset();
        Look.SetOptionButtonsActive(_settings);
    }

    protected override void DealImpl()
    {
        Look.HideScorePanel();
        switch (CasinoGameState)
        {
            case CasinoGameState.MOVE or CasinoGameState.GAME_FINISHED:
                if (!HasEnoughMoney(Bet)) return;
                Cards.ResetCards();
                TellSpent(Bet);
                addMsg(new Msg.LongM(CasinoProtocol.C_HI_LO_START, Bet), true);
                SetState(CasinoGameState.MOVE_STARTED);
                break;
            case CasinoGameState.DRAW when _settings.AnythingSelected:
                addMsg(new Msg.Int(CasinoProtocol.C_HI_LO_GUESS, _settings.BetType), true);
                SetState(CasinoGameState.DRAW_STARTED);
                break;
            case CasinoGameState.COLLECTING:
                ResetOptionsButtons();
                _bet = _winning;
                SetState(CasinoGameState.DRAW_STARTED);
                Look.ActivateCollect(false);
                Cards.MoveCurrentCard(enableAction: true);
                break;
            default: return;
        }
        Winnings = 0;
    }

    public void Collect(bool playSound)
    {
        if (CasinoGameState != CasinoGameState.COLLECTING) return;
        var coins = Services.Coins.GetCoins();
        var won = Winnings = _winning;
        _winning = 0;
        addMsg(new Msg(CasinoProtocol.C_HI_LO_COLLECT), false);
        if (playSound) PlaySound(CasinoConfig.SF_COLLECT);
        SetState(CasinoGameState.GAME_FINISHED);
        UnlockBalance(true);
        Look.AnimateBalance(coins + won);
        Cards.ResetCards();
        ResetOptionsButtons();
    }

    protected override void BetUpdated() => _bet = _winning != 0 ? _winning : Bet;

    public override void Reset()
    {
        ResetOptionsButtons();
        Look.SetOptionButtonsInteractable(false);
        Look.ActivateCollect(false);
        Look.UpdatePossibleWinText(NoWin);
        _bet = Bet;
    }

    /// <summary>A win that waits is taken along.</summary>
    public override void Hide()
    {
        Collect(false);
        base.Hide();
    }

    // ---- states

    /// <summary>Nothing is above the king or below the ace, which some servers count as 14.</summary>
    void LetChoose()
    {
        Look.SetOptionButtonsInteractable(true);
        if (Cards.CurrentCardWorth == Highest) Look.SetHighButtonInteractable(false);
        if (Cards.CurrentCardWorth is Lowest or Ace) Look.SetLowButtonInteractable(false);
    }

    protected override void SetStateImpl(CasinoGameState state)
    {
        switch (state)
        {
            case CasinoGameState.MOVE:
                Idle();
                Look.UpdatePossibleWinText(NoWin);
                (cacheState, _bet) = (CasinoGameState.MOVE, Bet);
                break;
            case CasinoGameState.DRAW:
                LetChoose();
                Look.BetButtonsSetInteractable(false);
                Look.ActivateCollect(false);
                Look.ShowMessage(CasinoGameState.DRAW);
                cacheState = CasinoGameState.DRAW;
                break;
            case CasinoGameState.SELECTING:
                LetChoose();
                Look.ActivateCollect(false);
                Look.BetButtonsSetInteractable(false);
                Look.UpdatePossibleWinText(NoWin);
                Look.ShowMessage(CasinoGameState.SELECTING);
                break;
            case CasinoGameState.COLLECTING:
                Look.SetOptionButtonsInteractable(false);
                Look.BetButtonsSetInteractable(false);
                var shown = _winning - (_luckyCoin ? LUCKY_COIN : 0);
                Look.ActivateCollect(true);
                Look.UpdatePossibleWinText(HiLoView.Sum(shown));
                Look.ShowCollectMessage(shown);
                cacheState = CasinoGameState.COLLECTING;
                break;
            case CasinoGameState.GAME_FINISHED: Finish(); break;
            case CasinoGameState.EXTRA_BALL or CasinoGameState.CLOSED: break;
            default:
                Look.SetOptionButtonsInteractable(false);
                Look.BetButtonsSetInteractable(false);
                Look.DealButtonSetInteractable(false);
                break;
        }
    }

    void Idle()
    {
        Look.SetOptionButtonsInteractable(false);
        Look.ActivateCollect(false);
        Look.DealButtonSetInteractable(true);
        Look.BetButtonsSetInteractable(true);
    }

    void Finish()
    {
        Idle();
        Look.UpdatePossibleWinText(NoWin);
        var won = Winnings;
        if (_luckyCoin && won > 0) Look.ShowLuckyCoin(Score);
        else Score();
        ResetOptionsButtons();
        (cacheState, _bet, _winning, _luckyCoin) = (CasinoGameState.MOVE, Bet, 0, false);

        void Score() => Look.ShowScore(won, true, callback: () => Look.ShowMessage(CasinoGameState.MOVE));
    }
}

public class HiLoInstaller : Installer
{
    public override void InstallBindings() => Container.BindCasinoGame<HiLo>(4);
}
