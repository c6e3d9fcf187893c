namespace Orb.Bingo.Casino.Slots;

// The symbols at rest.
public sealed partial class ReelView
{
    readonly List<Node> symbols = [], activeSymbols = [];
    Tween?[] activeSymbolTween = [];
    Node?[]? lockedSymbols;
    ReelAnimationState currentActiveTrigger;

    static readonly Dictionary<ReelAnimationState, string> triggers = new()
    {
        [ReelAnimationState.EMPTY] = "", [ReelAnimationState.FREEZE] = "freeze", [ReelAnimationState.IDLE] = "idle",
        [ReelAnimationState.WIN] = "win",
        [ReelAnimationState.ANTICIPATION] = "anticipation", [ReelAnimationState.TRANSITION] = "transition",
    };

    bool IsLocked(Node symbol) => lockedSymbols != null && Array.IndexOf(lockedSymbols, symbol) >= 0;

    public void showActiveSymbols()
    {
        activeSymbols.Clear();
        activeSymbolTween = new Tween?[numOfVisibleSymbols];
        for (var row = 0; row < numOfVisibleSymbols; row++)
        {
            if (lockedSymbols?[row] is { } held)
            {
                activeSymbols.Add(held);
                continue;
            }
            var symbol = presenter.getSymbol(workingSymbols[row + 1]);
            symbol.SetParent(symbolsContainer);
            Place(symbol, row * symbolHeight);
            symbols.Add(symbol);
            activeSymbols.Add(symbol);
        }
    }

    void Trigger(Node symbol, ReelAnimationState state)
    {
        if (!symbol.Destroyed && triggers[state] != "" && presenter.Config.IsSlotsSymbolAnimationEnabled(presenter.SlotID))
            symbol.All<Animator>().FirstOrDefault()?.Trigger(triggers[state]);
    }

    public void TriggerTileAnimation(int row, ReelAnimationState state) => Trigger(activeSymbols[row], state);

    /// <summary>It keeps its place on the screen.</summary>
    void Lift(Node symbol)
    {
        if (animationLayer != null && symbol.Parent != animationLayer) symbol.SetParent(animationLayer, true);
    }

    void Return(Node symbol)
    {
        if (symbol.Destroyed || symbol.Parent == null || symbol.Parent == presenter.SymbolsCache || IsLocked(symbol)) return;
        symbol.SetParent(symbolsContainer, true);
        ResetAnimationChild(symbol);
    }

    static void ResetAnimationChild(Node symbol)
    {
        if (symbol.Find("animation") is not { } child) return;
        symbol.Get<Picture>()!.Enabled = true;
        child.Active = false;
    }

    /// <summary>A bonus or free-spin symbol counts, or doesn't. Null: there is nothing to wait for.</summary>
    public Tween? setActive(int row, bool active, Action? completed, bool enterMode, bool animate, ReelAnimationState state)
    {
        var symbol = activeSymbols[row];
        if (active)
        {
            if (animationLayer != null && symbol.Parent != animationLayer)
            {
                Lift(symbol);
                SlotsAnimations.symbolActivate(symbol);
                completed?.Invoke();
            }
            else if (enterMode) return SlotsAnimations.symbolEnterMode(symbol, completed);
        }
        else if (symbol.Parent != null)
            return SlotsAnimations.symbolDeactivate(symbol, () =>
            {
                if (!IsLocked(symbol))
                {
                    Return(symbol);
                    completed?.Invoke();
                }
                Trigger(symbol, ReelAnimationState.FREEZE);
            });
        if (animate && state != currentActiveTrigger)
        {
            currentActiveTrigger = state;
            TriggerTileAnimation(row, state);
        }
        return null;
    }

    /// <summary>A symbol rejoices with the others. Null when it already does.</summary>
    public Tween? showAnimation(int row)
    {
        var symbol = activeSymbols[row];
        Lift(symbol);
        ResetAnimationChild(symbol);
        TriggerTileAnimation(row, ReelAnimationState.WIN);
        if (activeSymbolTween[row] != null) return null;
        var running = activeSymbolTween;
        return running[row] = SlotsAnimations.symbolWin(symbol, () =>
        {
            running[row] = null;
            Return(symbol);
        });
    }

    public Node showWinSymbol(int row)
    {
        var symbol = activeSymbols[row];
        Lift(symbol);
        TriggerTileAnimation(row, ReelAnimationState.WIN);
        return symbol;
    }

    public void hideWinSymbol(int row) => Return(activeSymbols[row]);

    public void lockSymbol(int row)
    {
        if (row >= activeSymbols.Count || lockedSymbols?[row] != null) return;
        (lockedSymbols ??= new Node?[numOfVisibleSymbols])[row] = activeSymbols[row];
        Lift(activeSymbols[row]);
    }

    public void unlockSymbols()
    {
        if (lockedSymbols is not { } held) return;
        lockedSymbols = null;
        foreach (var symbol in held)
        {
            if (symbol == null) continue;
            if (!symbols.Contains(symbol)) symbols.Add(symbol);
            symbol.SetParent(symbolsContainer, true);
        }
    }

    public void skipSymbolAnimations()
    {
        var running = activeSymbolTween;
        activeSymbolTween = new Tween?[numOfVisibleSymbols];
        foreach (var t in running) t?.Complete();
    }

    public void killAllAnimations()
    {
        foreach (var t in activeSymbolTween) t?.Kill();
        activeSymbolTween = new Tween?[numOfVisibleSymbols];
        tween?.Kill();
    }

    public bool hasActiveAnimation() => Array.Exists(activeSymbolTween, t => t != null);
}
