namespace Orb.Bingo.Casino.Keno;

/// <summary>The player picks numbers; the more of them are drawn, the more he wins. After some wins he may buy one more ball.</summary>
public class Keno(CasinoServices services, KenoConfig config) : CasinoGame(services, 1)
{
    const int MIN_BALLS = 2;
    const short ExtraBallRequest = CasinoProtocol.C_KENO_EXTRA_BALL;

    List<double[]?>? _paytable;
    KenoBalls? _kenoBalls;
    List<sbyte> _thrownBallIndices = [];
    bool _extraBallsAvailable, _inRestoreMode;

    /// <summary>A draw whose outcome the player hasn't been told yet.</summary>
    bool _open;

    /// <summary>Places on the board, in the order of the player's choice.</summary>
    public List<int> ActivatedFields { get; } = [];

    KenoView Look => GetView<KenoView>()!;
    int MostPicks => (_paytable?.Count ?? 1) - 1;
    public override CasinoGameConfig CasinoGameConfig => config;

    protected override CasinoGameView CreateView() => Make<KenoView>("Keno/KenoLive");

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        if (msg is SKenoClubMiniMove move) Move(move);
        else if (msg is SKenoClubMiniConfig settings) SetConfig(settings);
    }

    void SetConfig(SKenoClubMiniConfig m)
    {
        gameInProgress = false;
        if (!_open) Winnings = 0;
        UpdatePlayerStats();
        UnlockBalance(!_open);
        Look.DealButtonSetInteractable(false);
        Look.SetDealButtonActive();
        if (_kenoBalls == null)
        {
            _kenoBalls = new KenoBalls(Look, this);
            _kenoBalls.OnBallsThrowDone += ThrownDone;
            Look.GetKenoBallsView().Init();
        }
        else if (_thrownBallIndices.Count > 0)
        {
            _inRestoreMode = true;
            _kenoBalls.ForceEndState(_thrownBallIndices);
        }
        _paytable = m.payoutTable ?? [];
        BetTable = m.bets ?? [];
        UpdatePaytable();
        CheckState();
    }

    /// <summary>With too few picks there is nothing to play for yet.</summary>
    void CheckState()
    {
        SetState(ActivatedFields.Count < MIN_BALLS ? CasinoGameState.SELECTING : CasinoGameState.MOVE);
        Look.ShowMessage(CasinoGameState);
    }

    // ---- picking

    public void FieldClicked(int index)
    {
        if (!IsFieldClickable(index)) return;
        AutoPlayOn = false;
        ActivateField(index);
        CheckState();
    }

    bool IsFieldClickable(int index) => !_inRestoreMode && CasinoGameState is CasinoGameState.SELECTING or CasinoGameState.MOVE
        && (ActivatedFields.Contains(index) || ActivatedFields.Count < MostPicks);

    void ActivateField(int index)
    {
        ShowPicks();
        _kenoBalls?.ResetThrows(true);
        _thrownBallIndices = [];
        if (!ActivatedFields.Remove(index)) ActivatedFields.Add(index);
        Look.SetFieldActivated(index, ActivatedFields.Contains(index));
        Look.DealButtonSetInteractable(ActivatedFields.Count >= MIN_BALLS);
        UpdatePaytable();
    }

    /// <summary>Without the hits of the last draw.</summary>
    void ShowPicks()
    {
        foreach (var field in ActivatedFields) Look.SetFieldActivated(field, true);
    }

    public void QuickPick()
    {
        if (_inRestoreMode) return;
        AutoPlayOn = false;
        Clear();
        while (ActivatedFields.Count < Math.Min(MostPicks, Look.GetFieldsCount()))
            if (Random.Shared.Next(Look.GetFieldsCount()) is var field && !ActivatedFields.Contains(field))
                ActivateField(field);
        CheckState();
    }

    public override void Reset()
    {
        AutoPlayOn = false;
        Clear();
        CheckState();
    }

    void Clear()
    {
        base.Reset();
        ActivatedFields.Clear();
        UpdatePaytable();
        _kenoBalls?.ResetThrows(true);
        _thrownBallIndices = [];
    }

    public override void Forget()
    {
        base.Forget();
        _open = _extraBallsAvailable = _inRestoreMode = false;
        Clear();
    }

    double[] PayRow => _paytable?.ElementAtOrDefault(ActivatedFields.Count) ?? [];
    void UpdatePaytable() => Look.UpdatePaytable(PayRow, Bet);
    protected override void BetUpdated() => UpdatePaytable();

    // ---- a draw

    protected override void DealImpl()
    {
        if (CasinoGameState != CasinoGameState.MOVE || _inRestoreMode || !HasEnoughMoney(Bet)) return;
        ShowPicks();
        TellSpent(Bet);
        Look.AnimateBalance(balance - Bet);
        addMsg(new CKenoClubMiniMove { bet = Bet, pick = [.. ActivatedFields.Select(f => (sbyte)(f + 1))] }, true);
        SetState(CasinoGameState.GAME_STARTED);
    }

    void Move(SKenoClubMiniMove m)
    {
        LockBalance();
        (Winnings, _extraBallsAvailable, _open) = (m.winnings, m.extraBalls, true);
        Look.ShowMessage(CasinoGameState.MOVE_STARTED);
        var extra = CasinoGameState == CasinoGameState.EXTRA_BALL;
        if (!extra) _thrownBallIndices = [];
        _thrownBallIndices.AddRange(m.balls ?? []);
        gameInProgress = true;
        _kenoBalls!.Deal(m.balls ?? [], extra);
    }

    /// <summary>All balls lie on the board.</summary>
    void ThrownDone()
    {
        if (_inRestoreMode || !_open) return;
        if (CasinoGameState == CasinoGameState.EXTRA_BALL || GetWinIndex() + 1 == ActivatedFields.Count)
        {
            _extraBallsAvailable = false;
            Collect();
        }
        else if (Winnings == 0) Lose();
        else if (Winnings > Bet && _extraBallsAvailable)
        {
            Look.ShowMessage(CasinoGameState.EXTRA_BALL);
            SetState(CasinoGameState.GAME_FINISHED);
        }
        else Collect();
    }

    void Lose()
    {
        _open = gameInProgress = false;
        Look.ShowScore(0, true, callback: () => Look.ShowMessage(CasinoGameState));
        SetState(CasinoGameState.MOVE);
        UnlockBalance(true);
        UpdatePlayerStats();
        if (AutoPlayOn) Look.PlayAgain();
    }

    /// <summary>The row of the pay table that the draw has reached, or -1.</summary>
    int GetWinIndex() => Winnings == 0 || Bet == 0 ? -1 : Array.IndexOf(PayRow, Winnings / (double)Bet);

    public void CollectButtonPressed() => Collect();

    void Collect()
    {
        _open = gameInProgress = false;
        Look.ShowScore(Winnings, true, callback: () => Look.ShowMessage(CasinoGameState));
        SetState(CasinoGameState.MOVE);
        UnlockBalance(true);
        UpdatePlayerStats();
        if (Winnings > 0) PlaySound(CasinoConfig.SF_COLLECT);
        Winnings = 0;
        if (AutoPlayOn) Look.PlayAgain();
    }

    public void ExtraBall()
    {
        if (CasinoGameState != CasinoGameState.GAME_FINISHED || !HasEnoughMoney(Bet)) return;
        addMsg(new Msg(ExtraBallRequest), true);
        SetState(CasinoGameState.EXTRA_BALL);
        TellSpent(Bet);
        Look.AnimateBalance(balance - Winnings - Bet);
    }

    /// <summary>The board shows again what was on it when the player left; a draw that he didn't see to its end, ends now.</summary>
    public void ResetTubeDone()
    {
        if (!_inRestoreMode) return;
        _inRestoreMode = false;
        if (_open) ThrownDone();
        else CheckState();
    }

    protected override void SetStateImpl(CasinoGameState state)
    {
        switch (state)
        {
            case CasinoGameState.LOADING:
                Look.SetButtonsInteractable(false);
                Look.ResetWinLineColors();
                break;
            case CasinoGameState.MOVE when showing:
                if (Winnings > 0) Look.SetWinline(GetWinIndex());
                Look.SetButtonsInteractable(true);
                Look.SetDealButtonActive();
                break;
            case CasinoGameState.GAME_STARTED:
                Winnings = 0;
                Look.SetButtonsInteractable(false);
                Look.ResetWinLineColors();
                break;
            case CasinoGameState.GAME_FINISHED when Winnings >= 1:
                Look.SetWinline(GetWinIndex());
                Look.SetCollectExtraButtonsActive();
                break;
            case CasinoGameState.EXTRA_BALL or CasinoGameState.SELECTING:
                Look.SetButtonsInteractable(state == CasinoGameState.SELECTING);
                Look.SetDealButtonActive();
                Look.DealButtonSetInteractable(false);
                break;
            case CasinoGameState.CLOSED: _kenoBalls?.StopThrowing(); break;
        }
    }
}

public class KenoInstaller : Installer
{
    public override void InstallBindings() => Container.BindCasinoGame<Keno>(1);
}
