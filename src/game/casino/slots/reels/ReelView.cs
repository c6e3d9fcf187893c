/*
 * Moves a strip of pictures through the reel's window by turning one tweened position into places
 * for a small pool of images. Initialize comes first, then setWorkingSymbols lays down the strip
 * and spin starts a tween whose steps redraw it. When the tween ends, onComplete hides the strip,
 * tells the presenter and sets the active symbols idle. forceStop cuts a running spin short
 * through the same ending, or puts the symbols of a resting reel away.
 */
using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Casino.Slots;

/// <summary>
/// Shows one reel: while it spins, pictures that pass; at rest, symbols that can be animated. These may leave for a layer above all
/// reels for as long as something happens to them.
/// </summary>
public sealed partial class ReelView : RectTransformPanel
{
    public enum ReelAnimationState { EMPTY, FREEZE, IDLE, WIN, ANTICIPATION, TRANSITION }

    Reel presenter = null!;
    /// <summary>
    /// symbolHeight is the full step from one row to the next, gap included; Place takes the gap
    /// off again to get the height of the picture.
    /// </summary>
    int numOfVisibleSymbols, symbolWidth, symbolHeight, spacing;
    IReadOnlyList<int> workingSymbols = [];
    SmearedPicture[] canvasDataImages = [];
    /// <summary>
    /// The spin tweens write its position and render reads it, so the two share no other state
    /// about where the strip is.
    /// </summary>
    readonly SlotsAnimations.ReelHelper tweenTarget = new();
    SlotsAnimations.MotionBlur material = null!;
    Node symbolsContainer = null!;
    Node? animationLayer, anticipationAnim;
    float positionEnd, maxH;
    Tween? tween;
    /// <summary>
    /// ignoreEvents mutes onComplete while forceStop swaps tweens; forced lets only the first
    /// forceStop of a spin through.
    /// </summary>
    bool ignoreEvents, forced;

    public void Initialize(int rows, Node? layer, Reel reel, bool preserveAspect, SlotsAnimations.MotionBlur blur, int gap)
    {
        numOfVisibleSymbols = rows;
        animationLayer = layer;
        presenter = reel;
        material = blur;
        spacing = gap;
        (symbolWidth, symbolHeight) = (reel.getSymbolWidth(), gap + reel.getSymbolHeight());
        Node.Height = reel.getReelHeight();
        // A reel lower than its rows is shifted by half of what is missing: three rows of 110 in a
        // height of 300 give 15.
        if (Node.Height < rows * symbolHeight)
            Node.AnchoredPosition += new System.Numerics.Vector2(0, (rows * symbolHeight - Node.Height) / 2);
        anticipationAnim = reel.createAnticipationMC();
        symbolsContainer = new Node("symbols", Node).Stretch();
        // The sizes and the container must be set by now, as SpinSymbol uses them. At most rows +
        // 1 pictures touch the window at once, so one image is spare.
        canvasDataImages = [.. Enumerable.Range(0, rows + 2).Select(_ => SpinSymbol(preserveAspect))];
        activeSymbolTween = new Tween?[rows];
    }

    SmearedPicture SpinSymbol(bool preserveAspect)
    {
        var image = new Node("spinSym", symbolsContainer).Add<SmearedPicture>();
        Place(image.Node, 0);
        image.KeepAspect = preserveAspect;
        image.Node.Active = false;
        return image;
    }

    /// <summary>Puts something into the reel, so far below its upper edge.</summary>
    void Place(Node node, float y) => node.Place(0, spacing / 2 + y, symbolWidth, symbolHeight - spacing);

    // ---- the strip that passes

    public void setWorkingSymbols(IReadOnlyList<int> symbols)
    {
        workingSymbols = symbols;
        maxH = symbolHeight * symbols.Count;
        tweenTarget.position = symbolHeight * (symbols.Count - 1);
        render(false);
    }

    /// <summary>
    /// With false nothing is drawn and the whole pool is hidden. With true the strip is laid out
    /// from the position, wrapped at its full height, and images left over are hidden.
    /// </summary>
    void render(bool animation)
    {
        var used = 0;
        if (animation)
        {
            var p = tweenTarget.position % maxH;
            float visible = numOfVisibleSymbols * symbolHeight;
            // Entries from the wrapped position downwards come first; the next loop goes upwards
            // from it, beginning with the last entry, which closes the ring. With 10 symbols of
            // 100, 3 rows and position 900, only that second loop draws: entries 1 to 4 at 0, 100,
            // 200 and 300.
            for (int i = 0; i < workingSymbols.Count && p + i * symbolHeight <= visible; i++) Draw(i, p + i * symbolHeight);
            for (int i = workingSymbols.Count - 1, above = 1; i >= 0 && p - above * symbolHeight > -symbolHeight; i--, above++)
                if (p - above * symbolHeight <= visible)
                    Draw(i, p - above * symbolHeight);
        }
        for (; used < canvasDataImages.Length; used++) canvasDataImages[used].Node.Active = false;

        void Draw(int entry, float y)
        {
            if (used == canvasDataImages.Length) return;
            var image = canvasDataImages[used++];
            image.Sprite = presenter.getBitmapData(workingSymbols[entry]);
            image.Smear = material.Size;
            image.Node.Active = true;
            Place(image.Node, y);
        }
    }

    // ---- spinning

    /// <summary>All symbols go back to where others can use them, but for those that are held.</summary>
    public void stopAnimation()
    {
        tween?.Kill();
        // Symbols are frozen and their animations skipped before the list is emptied. Those that
        // are destroyed, locked or parented elsewhere stay where they are, yet they leave the list
        // too.
        foreach (var symbol in activeSymbols) Trigger(symbol, ReelAnimationState.FREEZE);
        skipSymbolAnimations();
        foreach (var symbol in symbols)
        {
            if (symbol.Destroyed || symbol.Parent != symbolsContainer && symbol.Parent != animationLayer || IsLocked(symbol)) continue;
            symbol.Active = false;
            symbol.SetParent(presenter.SymbolsCache);
        }
        symbols.Clear();
        render(true);
    }

    public void spin(bool anticipation, int anticipationIndex)
    {
        currentActiveTrigger = ReelAnimationState.EMPTY;
        var start = tweenTarget.position;
        // With 10 symbols of 100, 3 rows and no gap, a spin from 900 ends at 1400. That wraps to
        // 400 and leaves entries 6, 7 and 8 in the window.
        positionEnd = start + symbolHeight * (workingSymbols.Count - numOfVisibleSymbols - 2) + spacing / 2;
        tween = (anticipation
                ? SlotsAnimations.anticipationSpinReel(tweenTarget, presenter.Index, presenter.ReelCount, anticipationIndex, start,
                    positionEnd,
                    symbolHeight, onComplete)
                : SlotsAnimations.spinReel(tweenTarget, presenter.Index, presenter.ReelCount, start, positionEnd, symbolHeight, onComplete))
            .OnStep(Step).On(Node);
    }

    void Step() => render(true);

    void onComplete()
    {
        if (ignoreEvents) return;
        render(false);
        (forced, tween) = (false, null);
        // The tween is forgotten before this call, so the presenter already meets a reel at rest.
        // The active symbols are read only after it has returned.
        presenter.onComplete(true);
        foreach (var symbol in activeSymbols) Trigger(symbol, ReelAnimationState.IDLE);
    }

    /// <summary>Stops soon, where it would have stopped anyway.</summary>
    public void forceStop()
    {
        if (tween == null)
        {
            stopAnimation();
            return;
        }
        if (forced || tween is not Sequence running) return;
        OrbLog.Log(LogType.Casino, LogLevel.Debug, "[SlotMachine] [Reel]  {0} - force stop", presenter.Index);
        // Set before the helper runs, so that a completion raised during the swap doesn't end the
        // spin early.
        forced = ignoreEvents = true;
        hideAnticipationAnim();
        var now = SlotsAnimations.forceStop(tweenTarget, presenter.Index, positionEnd, symbolHeight, onComplete, running);
        // A tween that is new needs its own step handler, or the strip would stand still; the
        // running one already has it.
        if (now != running) tween = now.OnStep(Step).On(Node);
        ignoreEvents = false;
    }

    // ---- the reel that keeps the player waiting

    public void showAnticipationAnim()
    {
        if (anticipationAnim is not { Destroyed: false } effect) return;
        // The effect gets its parent before it is stretched, because it has to fill that parent.
        effect.SetParent(animationLayer ?? Node);
        effect.Stretch();
        effect.Active = true;
        effect.Get<Animator>()?.Play("wait");
    }

    public void hideAnticipationAnim()
    {
        if (anticipationAnim is not { Destroyed: false } effect) return;
        effect.Get<Animator>()?.Play("deactivated");
        effect.Active = false;
    }
}
