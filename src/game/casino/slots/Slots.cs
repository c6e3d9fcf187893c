namespace Orb.Bingo.Casino.Slots;

/// <summary>The game of all slot machines. It makes the machine that the server describes, and hands it what comes.</summary>
public class Slots : CasinoGame
{
    const short WrongBet = CasinoProtocol.S_SLOTS_WRONG_BET;

    readonly Container _container;
    readonly ControlPanel _controlPanel;
    readonly Dictionary<int, long> _lastWinByMachine = [], _winningsByMachine = [];
    List<SSlotsMove> _restoredMoves = [];
    SSlotsConfig? _cfg;
    AbstractSlotMachine? _slotMachine;

    public Slots(Container container, CasinoServices services, int slotTypeId) : base(services, Settings.CasinoSettings.Slots)
    {
        _container = container;
        setSubType(slotTypeId);
        _controlPanel = container.Create<ControlPanel>(this);
        View.SetControlPanel(_controlPanel);
    }

    /// <summary>The player began to play by himself, or stopped it.</summary>
    public event Action<bool>? AutoSpinToggledEvent;

    public new SlotsView View => (SlotsView)base.View!;
    public AbstractSlotMachine? SlotMachine => _slotMachine;
    public int GetSlotsId() => _cfg!.index;
    protected override CasinoGameView CreateView() => SlotsView.Create(this);
    protected override bool UseCommonHUD => false;
    public override bool IsBusy => _slotMachine?.CurrentMove != null;
    protected override bool HasDelayedLoading => true;

    /// <summary>The bets are the control panel's.</summary>
    public override CasinoGameConfig CasinoGameConfig => null!;

    // ---- the server

    public void AddMsg(Msg msg) => addMsg(msg, false);

    public override void processMessage(Msg msg)
    {
        base.processMessage(msg);
        switch (msg)
        {
            case SSlotsBonus bonus: Bonus(bonus); break;
            case SSlotsConfig config: SetSlotMachine(config); break;
            case SSlotsSettings settings: SlotsSettings.Instance.setSettings(settings); break;
            case SSlotsMove move: Move(move); break;
            case { MessageId: WrongBet }:
                _slotMachine?.Refused();
                _controlPanel.StopAutoMode();
                _controlPanel.UpdateBets();
                _controlPanel.SetEnabledSpinButton(true);
                break;
        }
    }

    /// <summary>What the player left open may come before its machine is there.</summary>
    public void Move(SSlotsMove move)
    {
        if (_slotMachine == null)
        {
            _restoredMoves.Add(move);
            return;
        }
        UpdateWinnings(_slotMachine.SlotID, move.winnings);
        _slotMachine.move(move);
    }

    public void Bonus(SSlotsBonus bonus)
    {
        if (_slotMachine == null) return;
        UpdateWinnings(_slotMachine.SlotID, Winnings);
        _slotMachine.setBonus(bonus);
    }

    // ---- machines

    public void SetSlotMachine(SSlotsConfig config)
    {
        _cfg = config;
        _controlPanel.SetBets(config.bets ?? []);
        InvokeGameLoadedEvent();
        CreateSlotMachine();
    }

    public void CreateSlotMachine()
    {
        OrbLog.Log(LogType.Casino, LogLevel.Debug, "createSlotMachine: {0}", _cfg!.index);
        if (SlotMachineBinding.Of(_container, _cfg.index) is not { } binding)
        {
            OrbLog.LogError(LogType.Casino, "Unknown slot machine: ", _cfg.index);
            return;
        }
        _slotMachine ??= binding.Create(_container, [_cfg, _controlPanel, this]);
        SetSlotMachineView(_slotMachine.View);
        _controlPanel.UpdateBets();
        Winnings = _winningsByMachine.GetValueOrDefault(_slotMachine.SlotID);
        lastWin = _lastWinByMachine.GetValueOrDefault(_slotMachine.SlotID);
        UnlockBalance(true);
        var waiting = _restoredMoves;
        _restoredMoves = [];
        foreach (var move in waiting) Move(move);
    }

    public void SetSlotMachineView(AbstractSlotMachineView? machineView)
    {
        View.SetSlotMachine(machineView);
        SlotsAnimations.init(Services.Sounds, _slotMachine, machineView == null || _cfg == null ? -1 : _cfg.index);
        SlotsAnimations.worldmapExit();
    }

    protected override void LeaveImpl()
    {
        if (_slotMachine is not { } machine) return;
        SlotsAnimations.Clear();
        machine.CloseMove();
        machine.ClearMove();
        machine.leave();
        _controlPanel.StopAutoMode();
        View.Leave();
        _slotMachine = null;
        SlotsAnimations.worldmapReturn();
    }

    public override void Hide()
    {
        Leave();
        base.Hide();
    }

    public override void Forget()
    {
        base.Forget();
        _lastWinByMachine.Clear();
        _winningsByMachine.Clear();
        _controlPanel.Forget();
    }

    // ---- the control panel

    public void SpinButtonPressed() => _slotMachine?.spinButtonPressed();

    public void SetAutoMove(bool on)
    {
        _slotMachine?.setAutoMove(on);
        AutoSpinToggledEvent?.Invoke(on);
    }

    public WindowSlotPayTableController? OpenPayTable(WindowSlotPaytableParameters parameters) => _slotMachine?.OpenPayTable(parameters);
    public void UpdateBet() => _controlPanel.UpdateBets();

    /// <summary>The prizes follow the bet.</summary>
    public void BetChanged() => _slotMachine?.ShowPrizes();

    // ---- coins

    public void Spend(long price) => TellSpent(price);
    public void ShowOutOfMoney() => Services.Shop.ShowShopOutOfMoney(null, null);

    public void UpdateWinnings(int slotId, long winnings) => Winnings = _winningsByMachine[slotId] = winnings;
    public void UpdateLastWin() => UnlockBalance(true);
    public void UpdateLastWin(int slotId, long win) => _lastWinByMachine[slotId] = win;

    public override void UnlockBalance(bool updateLastWin)
    {
        base.UnlockBalance(updateLastWin);
        if (_slotMachine != null) UpdateLastWin(_slotMachine.SlotID, lastWin);
    }
}

/// <summary>Says how one machine is made.</summary>
public sealed record SlotMachineBinding(int SlotId, Func<Container, object[], AbstractSlotMachine> Create)
{
    public static SlotMachineBinding? Of(Container container, int slotId)
        => container.All<SlotMachineBinding>().FirstOrDefault(b => b.SlotId == slotId);
}
