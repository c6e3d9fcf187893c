namespace Orb.Bingo.Casino.MoneyWheel;

/// <summary>The player stakes on as many fields as he likes, and the wheel stops at a slot of one of them, or not.</summary>
public class MoneyWheel(CasinoServices services, MoneyWheelConfig config) : CasinoGame(services, 3)
{
    /// <summary>As many as a request can name.</summary>
    const int MostFields = 7;

    readonly List<int> _picks = [];

    public Wheel? Wheel { get; private set; }
    public override CasinoGameConfig CasinoGameConfig => config;
    MoneyWheelView Look => GetView<MoneyWheelView>()!;
    long TotalBet => Bet * _picks.Count;

    protected override CasinoGameView CreateView() => Make<MoneyWheelView>("Moneywheel/Moneywheel");

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        if (msg is SMoneyWheelMiniMove result) move(result);
        else if (msg is SMoneyWheelMiniConfig settings) init(settings);
    }

    void init(SMoneyWheelMiniConfig m)
    {
        gameInProgress = false;
        UnlockBalance(true);
        BetTable = m.bets ?? [];
        Look.UpdatePayoutTable(m.payoutTable ?? []);
        SetBet(Bet);
        if (Wheel == null)
        {
            Wheel = new Wheel(Look);
            Wheel.OnSpinDone += DoneSpinning;
            Wheel.View!.CreateWheel(m.wheel ?? [], m.payoutTable ?? []);
        }
        SetState(_picks.Count == 0 ? CasinoGameState.SELECTING : CasinoGameState.MOVE);
        Look.ShowMessage(CasinoGameState);
    }

    void UpdateGameState()
    {
        var state = _picks.Count == 0 ? CasinoGameState.SELECTING : CasinoGameState.MOVE;
        if (state == CasinoGameState) return;
        SetState(state);
        Look.ShowMessage(state);
    }

    public void ActivateField(int index)
    {
        AutoPlayOn = false;
        if (!_picks.Remove(index)) _picks.Add(index);
        Look.SetFieldActivated(index, _picks.Contains(index));
        UpdateGameState();
        UpdateTotalBet();
    }

    void UpdateTotalBet() => Look.UpdateTotalBet(Coins.CoinsExtensions.MoneyToAbbreviatedString(TotalBet, 0));
    protected override void BetUpdated() => UpdateTotalBet();

    public override void Reset()
    {
        AutoPlayOn = false;
        _picks.Clear();
        Look.ClearFields();
        UpdateTotalBet();
        UpdateGameState();
    }

    public override void Forget()
    {
        base.Forget();
        _picks.Clear();
        Look.ClearFields();
    }

    protected override void DealImpl()
    {
        if (CasinoGameState != CasinoGameState.MOVE || _picks.Count == 0 || !HasEnoughMoney(TotalBet)) return;
        TellSpent(TotalBet);
        addMsg(
            new CMoneyWheelMiniMove
            { bet = Bet, pick = [.. Enumerable.Range(0, MostFields).Select(f => (sbyte)(_picks.Contains(f) ? 1 : 0))] }, true);
        SetState(CasinoGameState.GAME_STARTED);
    }

    void move(SMoneyWheelMiniMove m)
    {
        Look.AnimateBalance(balance - TotalBet);
        LockBalance();
        Winnings = m.winnings;
        Wheel!.Spin(m.sector);
        Look.ShowMessage(CasinoGameState.MOVE_STARTED, animateAway: true, forceShow: true);
        gameInProgress = true;
    }

    void DoneSpinning()
    {
        gameInProgress = false;
        UnlockBalance(true);
        UpdatePlayerStats();
        SetState(CasinoGameState.MOVE);
        Look.ShowScore(Winnings, true, callback: CheckState);
        if (Winnings > 0) PlaySound(CasinoConfig.SF_COLLECT);
        if (AutoPlayOn) Look.PlayAgain();
    }

    void CheckState()
    {
        if (Wheel!.View!.IsSpinning) Look.HideScorePanel();
        else Look.ShowMessage(CasinoGameState);
    }

    /// <summary>A spin that the player left is over when he comes back.</summary>
    public override void Show()
    {
        base.Show();
        Wheel?.KillTween();
    }

    protected override void SetStateImpl(CasinoGameState state)
    {
        if (state is CasinoGameState.LOADING or CasinoGameState.SELECTING) Look.DealButtonSetInteractable(false);
        if (state is CasinoGameState.MOVE or CasinoGameState.GAME_FINISHED or CasinoGameState.GAME_STARTED)
        {
            Look.DealButtonSetInteractable(state != CasinoGameState.GAME_STARTED);
            Look.PlayButtonsSetInteractable(state != CasinoGameState.GAME_STARTED);
        }
    }
}

public class MoneyWheelInstaller : Installer
{
    public override void InstallBindings() => Container.BindCasinoGame<MoneyWheel>(3);
}
