using Orb.Common.Util;
using Orb.Bingo.CurrentUser.Coins;
using MotionBlur = Orb.Bingo.Casino.Slots.SlotsAnimations.MotionBlur;

namespace Orb.Bingo.Casino.Slots;

/// <summary>
/// A slot machine. Each of its moves comes whole from the server and is then shown in phases, one after the other; a tap shortens the
/// present phase. Here are the spin and the end of a move, the phases between them are beside this file.
/// </summary>
public abstract partial class AbstractSlotMachine : Presenter<AbstractSlotMachineView>
{
    const short Finished = CasinoProtocol.C_SLOTS_MOVE_FINISHED, Pick = CasinoProtocol.C_SLOTS_PICK;
    protected const short SpinRequest = CasinoProtocol.C_SLOTS_MOVE;

    protected readonly Slots casinoGame;
    protected readonly ControlPanel controlPanel;
    protected readonly SSlotsConfig cfg;
    protected readonly SlotsConfig _slotsConfig;
    readonly List<Reel> reelNormal = [];
    readonly Queue<SSlotsMove> actions = new();
    readonly bool[] reelStopped;
    readonly int maxTileID;
    List<Reel>? reelCurrent;
    int[] triggers = [];
    bool requested, skipReelAnimation, skipWinAnimation, automove;
    Tween? tween, bonusModeTimer;
    protected SSlotsMove? currentMove;
    protected bool destroyed, freeMode;
    protected long freeModeWinnings;
    protected int freeSpins, lockBonusSymbolIndex = -1, lockFreeSpinSymbolIndex = -1;

    protected AbstractSlotMachine(SSlotsConfig configuration, ControlPanel panel, Slots game, ICurrentUserCoinsManager coins,
        ISlotsFactory factory, SlotsConfig config)
    {
        cfg = configuration;
        controlPanel = panel;
        casinoGame = game;
        CurrentUserCoinsManager = coins;
        Factory = factory;
        _slotsConfig = config;
        casinoGame.ShowGameEvent += Reset;
        BlurMaterials = [.. getCurrentReelSet().Select(_ => new MotionBlur())];
        view = CreateViewFromResources(configuration);
        SlotsAnimations.SetBlurFrames(BlurMaterials);
        CreateModules(configuration);
        reelStopped = new bool[ReelCount];
        maxTileID = 1 + configuration.reels!.Max(set => set!.Max(strip => strip!.Max()));
        AddReels();
        panel.SetEnabledSpinButton(true);
        panel.UpdateBets();
        panel.UnlockBet();
        panel.ShowBet();
        panel.SetUseLines(UseLines);
        SetAnimationData(false);
    }

    void AddReels()
    {
        var (normal, free) = (cfg.GetNormalReel(), cfg.GetFreeReel());
        for (var i = 0; i < normal.Count; i++)
        {
            var reel = new Reel(i, VisibleSymbolCount, normal[i]!, free[i]!, this);
            view!.addReel(i, reel);
            reelNormal.Add(reel);
        }
        foreach (var reel in reelNormal)
            reel.InitializeView(view!.getReelAnimationLayer(reel.Index), view.PreserveSymbolsAspectRatio, BlurMaterials[reel.Index],
                view.SymbolSpacing);
    }

    // ---- what a machine is made of

    public AbstractSlotsFreeSpin? FreeSpin { get; protected set; }
    public AbstractSlotsBonusGame? BonusGame { get; protected set; }
    public BigWinAnimation? BigWin { get; protected set; }
    public MotionBlur[] BlurMaterials { get; }
    protected ICurrentUserCoinsManager CurrentUserCoinsManager { get; }
    public ISlotsFactory Factory { get; }
    public SlotsConfig Config => _slotsConfig;

    /// <summary>The player chooses how many lines he plays.</summary>
    public virtual bool UseLines => false;

    /// <summary>What a line is played for. Where lines can't be chosen, the bet is for all of them.</summary>
    public long LineStake => UseLines ? controlPanel.GetBet() : controlPanel.GetBet() / AllLines;
    const int AllLines = 20;

    public void ShowPrizes() => view.Live()?.ShowPrizes(LineStake);

    /// <summary>A bonus game picks by itself when the player doesn't.</summary>
    protected virtual bool AutoMoveBonusGame => true;
    public virtual int getPickerType() => 1;
    protected abstract void CreateModules(SSlotsConfig configuration);
    protected abstract AbstractSlotMachineView CreateViewFromResources(SSlotsConfig configuration);
    public abstract WindowSlotPayTableController? OpenPayTable(WindowSlotPaytableParameters parameters);

    public int ReelCount => getCurrentReelSet().Count;
    public int SlotID => cfg.index;
    public int VisibleSymbolCount => cfg.numOfVisibleSymbols;
    public bool FreeMode => freeMode;
    public SSlotsMove? CurrentMove => currentMove;
    public SSlotsConfig getCfg() => cfg;
    public int getPickerLength() => cfg.pickerLength;
    public List<sbyte[]?> getCurrentReelSet() => cfg.GetNormalReel();
    public IReadOnlyList<Reel> getCurrentReels() => reelNormal;
    public Node GetReelViewByReelID(int reel) => reelNormal[reel].View!.Node;
    protected bool EnableLockSpecialSymbols => lockBonusSymbolIndex >= 0 || lockFreeSpinSymbolIndex >= 0;

    protected void debug(string name, string? detail = null) => OrbLog.Log(LogType.Casino, LogLevel.Debug, "SlotMachine {0}: {1}", name,
        detail == null ? "" : $"{detail}, [{skipReelAnimation}, {skipWinAnimation}], destroyed = {destroyed}");

    // ---- asking for a move

    public void spinButtonPressed()
    {
        debug("spinButtonPressed", $"{currentMove == null}");
        if (destroyed || currentMove != null && !forceNextPhase()) return;
        // One tap may have ended a whole move, and with it have asked for the next one.
        if (requested) return;
        if (!freeMode && !HaveEnoughMoney())
        {
            controlPanel.StopAutoMode();
            casinoGame.ShowOutOfMoney();
            return;
        }
        requested = true;
        casinoGame.AddMsg(createMove(controlPanel.GetBet()));
        setEnabledSpinButton(false);
    }

    protected virtual bool HaveEnoughMoney() => CurrentUserCoinsManager.GetCoins() - controlPanel.GetBet() >= 0;

    protected virtual Msg createMove(long bet)
    {
        Spend(bet);
        return new Msg.LongM(SpinRequest, bet);
    }

    /// <summary>Free spins cost nothing, and look so.</summary>
    protected void Spend(long price)
    {
        if (freeMode) return;
        casinoGame.Spend(price);
        casinoGame.View!.AnimateBalance(CurrentUserCoinsManager.GetCoins() - price);
    }

    /// <summary>The server has refused the request.</summary>
    public void Refused() => requested = false;

    public void setAutoMove(bool on)
    {
        automove = on;
        if (!view.Exists()) return;
        SetAnimationData(on);
        if (currentMove == null && on) spinButtonPressed();
    }

    void SetAnimationData(bool auto)
    {
        var id = casinoGame.getSubType();
        SlotsAnimations.SetData((auto ? _slotsConfig.AutoSpinReelAnimationDurations : _slotsConfig.ReelAnimationDurations)[id],
            _slotsConfig.GetReelAnimationDurationBasePercentage(id),
            _slotsConfig.ReelAnimationDurationAdditionAnticipation[id], auto ? view!.AutoSpeed : view!.Speed, view.MaxBlur);
    }

    protected void LockBets() => controlPanel.LockBet(currentMove!.bet);
    protected void setEnabledSpinButton(bool on) => controlPanel.SetEnabledSpinButton(on);
    public void UpdateWinnings(long value) => casinoGame.UpdateWinnings(cfg.index, value);
    public void AddWinnings(long won) => UpdateWinnings(casinoGame.Winnings + won);
    protected void SetLastWin() => casinoGame.UpdateLastWin();

    // ---- a move begins

    public void move(SSlotsMove move)
    {
        requested = false;
        var reels = move.stop?.Length ?? 0;
        move.specialSymbol ??= [.. Enumerable.Repeat((sbyte)-1, reels)];
        move.anticipation ??= new bool[reels];
        move.winLine ??= [];
        move.winSymbol ??= [];
        actions.Enqueue(move);
        if (actions.Count == 1 && currentMove == null) nextMove();
    }

    void nextMove()
    {
        if (destroyed)
        {
            currentMove = null;
            return;
        }
        if (actions.TryDequeue(out var next))
        {
            skipReelAnimation = skipWinAnimation = false;
            (currentMove, reelCurrent) = (next, reelNormal);
            setEnabledSpinButton(true);
            if (next.stop == null)
            {
                debug("reconnect");
                checkBonus();
                return;
            }
            Array.Clear(reelStopped);
            checkTriggers();
            if (freeMode)
            {
                FreeSpin!.View!.setFreeSpins(freeSpins >= 1 ? freeSpins - 1 : next.freeSpins);
                LockBets();
            }
            spin();
            return;
        }
        var skipped = skipWinAnimation && currentMove is not { bonus: true };
        currentMove = null;
        if (automove || skipped) spinButtonPressed();
    }

    int SpecialSymbol(int reel) => currentMove!.specialSymbol![reel] is >= 0 and var row
        ? getCurrentReelSet()[reel]![(currentMove.stop![reel] + row) % getCurrentReelSet()[reel]!.Length]
        : -1;

    void checkTriggers()
    {
        triggers = new int[maxTileID];
        for (var reel = 0; reel < ReelCount; reel++)
            if (SpecialSymbol(reel) is >= 0 and var symbol)
                triggers[symbol]++;
    }

    void spin()
    {
        LockBets();
        if (EnableLockSpecialSymbols) UnlockAllSymbols();
        int sum = 0, waiting = 0;
        foreach (var reel in reelNormal)
        {
            var anticipation = currentMove!.anticipation![reel.Index];
            sum += SlotsAnimations.getRelativeSpinLength(reel.Index) + (anticipation ? SlotsAnimations.getAnticipationLength() : 0);
            reel.spin(currentMove.stop![reel.Index], anticipation ? sum - SlotsAnimations.getAnticipationLength() / 2 : sum, anticipation,
                waiting);
            if (anticipation) waiting++;
        }
    }

    public virtual void onReelStop(int reel)
    {
        debug("onReelStop", $"{reel}");
        if (destroyed || currentMove is not { } move) return;
        var waits = move.anticipation!;
        reelStopped[reel] = true;
        if (waits[reel]) reelNormal[reel].View!.hideAnticipationAnim();
        if (reel + 1 < ReelCount && waits[reel + 1] && !reelStopped[reel + 1] && !skipReelAnimation)
        {
            reelNormal[reel + 1].View!.showAnticipationAnim();
            if (move.specialSymbol![reel] >= 0)
                setSpecialSymbolsActive(2, reel + 1, null, SpecialSymbol(reel), false, true, ReelView.ReelAnimationState.ANTICIPATION);
        }
        if (Array.TrueForAll(reelStopped, s => s))
        {
            if (reelNormal.Exists(r => r.View!.hasActiveAnimation())) return;
            if (!freeMode) controlPanel.UnlockBet();
            showFreeSpinsRetrigger();
            postSpinActions();
        }
        else if (reel >= 1 && waits[reel - 1] && !waits.Skip(reel).Any(w => w))
            setSpecialSymbolsActive(3, ReelCount, null, -1, false, true, ReelView.ReelAnimationState.ANTICIPATION);
    }

    /// <summary>Bonus and free-spin symbols come forward when there are enough of their kind, and step back otherwise.</summary>
    /// <param name="symbol">-1 for all kinds.</param>
    protected void setSpecialSymbolsActive(int minimum, int reels, Action? callback, int symbol, bool enterMode, bool animate,
        ReelView.ReelAnimationState state)
    {
        tween = null;
        if (destroyed) return;
        Sequence? sequence = null;
        for (var reel = 0; reel < reels && reel < currentMove!.specialSymbol!.Length; reel++)
        {
            // A reel that still spins has given its symbols away, and others may show them by now.
            if (!reelStopped[reel]) continue;
            if (SpecialSymbol(reel) is not (>= 0 and var id) || symbol != -1 && symbol != id) continue;
            if (reelNormal[reel].View!.setActive(currentMove.specialSymbol[reel], triggers[id] >= minimum, null, enterMode, animate, state)
                is not { } shown) continue;
            sequence ??= Phase(callback);
            sequence.Insert(0, shown);
        }
        debug("setSpecialSymbolsActive", $"{minimum}, {reels}, {enterMode}{(sequence == null ? "" : $", {sequence.Duration}")}");
        if (sequence == null) callback?.Invoke();
    }

    /// <summary>What the player waits for, unless he taps.</summary>
    Sequence Phase(Action? then)
    {
        var phase = new Sequence();
        if (then != null)
            tween = phase.OnComplete(() =>
            {
                tween = null;
                then();
            });
        return phase;
    }

    void postSpinActions() => setSpecialSymbolsActive(3, ReelCount, showAllWinSymbols, -1, false, true, ReelView.ReelAnimationState.WIN);

    // ---- a move ends

    public virtual void finishMove()
    {
        debug("finishMove");
        if (destroyed) return;
        if (currentMove != null) freeSpins = currentMove.freeSpins;
        casinoGame.AddMsg(new Msg(Finished));
        setEnabledSpinButton(true);
        nextMove();
    }

    /// <summary>A tap ends what is being shown. True when with it the whole move has ended.</summary>
    protected bool forceNextPhase()
    {
        if (destroyed) return false;
        var (landed, completed) = (true, false);
        if (currentMove is { stop: not null } && reelCurrent != null)
            foreach (var reel in reelCurrent)
                if (reelStopped[reel.Index]) reel.View!.skipSymbolAnimations();
                else
                {
                    if (!skipReelAnimation) reel.View!.forceStop();
                    landed = false;
                }
        if (!landed) skipReelAnimation = true;
        else
        {
            skipWinAnimation = true;
            if (tween is { Alive: true } running)
            {
                tween = null;
                running.Complete();
                running.Kill();
                completed = true;
            }
        }
        debug("forceNextPhase", $"{landed}, {completed}");
        return currentMove == null;
    }

    /// <summary>The player doesn't wait for the end of the show. His win shouldn't wait either.</summary>
    public virtual void CloseMove()
    {
        if (currentMove != null) casinoGame.AddMsg(new Msg(Finished));
    }

    public void ClearMove() => currentMove = null;

    /// <summary>The game comes onto the screen again.</summary>
    public void Reset()
    {
        foreach (var reel in reelCurrent ?? []) reel.View!.killAllAnimations();
        reelCurrent = null;
        tween?.Kill();
        bonusModeTimer?.Kill();
        view.Live()?.darkOut();
    }

    public virtual void leave()
    {
        debug("leave", $"{SlotID}");
        destroyed = true;
        tween?.Kill();
        bonusModeTimer?.Kill();
        foreach (var reel in reelNormal) reel.View!.killAllAnimations();
        reelNormal.Clear();
        reelCurrent = null;
        ForgetSymbols();
        view!.Dispose();
        casinoGame.ShowGameEvent -= Reset;
    }
}
