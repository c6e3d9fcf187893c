using System.Collections;
using System.Numerics;
using Orb.Common.Util;

namespace Orb.Common.Client.gui.scripts;

public interface ISnapScrollConfig
{
    /// <summary>Stretches or shortens the time in which pages turn.</summary>
    double SnapScrollTimeFactor { get; }
}

/// <summary>
/// Makes a pager of a scroll view: every active child of its content is a screen, and it always comes to rest on one.
/// A quick swipe, the buttons and the wheel turn one page. The first screen is the left or the lowest one.
/// </summary>
public class SnapScroll : Component, IDragBegin, IDragEnd, IScroll
{
    public enum Direction { PREV, NEXT }

    /// <summary>A swipe that takes longer is a drag.</summary>
    const int MAX_FRAMES_ALLOWED = 30;
    const float Exact = .001f;

    public Button? left, right;

    /// <summary>Seconds for one page.</summary>
    public float snappingTime = 1;
    public bool useForceSnap = true;

    /// <summary>Units that a quick swipe must exceed.</summary>
    public int snapThreshold = 50;

    /// <summary>The one on the same node, unless it is set.</summary>
    public ScrollView? scrollRect;

    Tween? tween;
    Routine? insisting;
    PointerUpDownDispatcher? pointerUpDownDispatcher;
    int screens, framesElapsed;
    float prevScreenOffset;
    bool trackFramesEnabled, isMoving;
    double timeFactor = 1;

    /// <summary>Tells the screen that is current now.</summary>
    public event Action<int>? OnScreenChanged;
    public event Action? OnBeginSwipe, OnForceSnapScreen;

    /// <summary>Makes a node a pager whose pages stand side by side, each as large as it was made.</summary>
    public static SnapScroll On(Node node)
    {
        var view = ScrollView.On(node, sideways: true);
        var pages = view.Content!.Add<RowLayout>();
        (pages.ControlHeight, pages.ExpandHeight) = (true, true);
        view.Content!.Add<FitContent>().Width = Fit.Preferred;
        return node.Add<SnapScroll>();
    }

    // ---- where it stands

    public ScrollView? ScrollRect => scrollRect ??= Get<ScrollView>();
    public int ScreensCount => screens;
    public int Screens => screens;
    public int ChildCount => Content?.Children.Count(c => c.Active) ?? 0;
    Node? Content => ScrollRect.Live()?.Content;
    bool Sideways => ScrollRect is { Horizontal: true };

    /// <summary>0 at the first screen, 1 at the last.</summary>
    public float ScrollOffset
    {
        get => !ScrollRect.Exists() ? 0 : Sideways ? ScrollRect.HorizontalPosition : ScrollRect.VerticalPosition;
        set
        {
            insisting?.Stop();
            Put(value);
            if (MathF.Abs(ScrollOffset - value) > Exact) insisting = StartRoutine(Insist(value));
        }
    }

    void Put(float offset)
    {
        if (!ScrollRect.Exists()) return;
        if (Sideways) ScrollRect.HorizontalPosition = offset;
        else ScrollRect.VerticalPosition = offset;
    }

    /// <summary>New screens may need a few frames until there is a way to scroll.</summary>
    IEnumerator Insist(float offset)
    {
        for (var tries = 0; tries < 10 && MathF.Abs(ScrollOffset - offset) > Exact; tries++)
        {
            yield return Wait.EndOfFrame;
            Put(offset);
        }
    }

    /// <summary>From one screen to the next.</summary>
    public float ScreenOffset => screens > 1 ? 1f / (screens - 1) : 1;
    public float CurrentScreenOffset => Math.Clamp(MathF.Round(ScrollOffset / ScreenOffset) * ScreenOffset, 0, 1);
    public int CurrentScreenIndex => (int)MathF.Round(CurrentScreenOffset * (screens - 1));

    /// <summary>The length of the content in the direction of the pages.</summary>
    public float ScrollWidth => Content is { } c ? Sideways ? c.Width : c.Height : 0;

    // ---- screens

    public void UpdateChildCount() => screens = ChildCount;

    public void AddScreenHolder(Node holder)
    {
        Content?.AddChild(holder);
        UpdateChildCount();
    }

    public Node? GetScreenHolder(int index) => Content?.Children[index];

    public void RemoveScreenHolder(int index)
    {
        GetScreenHolder(index)?.DestroyNow();
        UpdateChildCount();
    }

    public void ClearScreenHolder()
    {
        tween?.Kill();
        (tween, isMoving) = (null, false);
        foreach (var child in Content?.Children.ToArray() ?? []) child.DestroyNow();
        UpdateChildCount();
    }

    // ---- life

    protected override void OnWake()
    {
        if (ScrollRect is { } view)
        {
            view.Inertia = false;
            // The wheel would leave it between two pages.
            view.Sensitivity = 0;
            if ((Sideways ? view.HorizontalBar : view.VerticalBar) is { } bar)
            {
                pointerUpDownDispatcher = bar.Node.GetOrAdd<PointerUpDownDispatcher>();
                pointerUpDownDispatcher.OnDown += OnDragBegin;
                pointerUpDownDispatcher.OnUp += OnDragEnd;
            }
        }
        UpdateChildCount();
    }

    protected override void OnStart()
    {
        left.AddOnClickListenerSafe(() => ForceSnapScreen(Direction.PREV));
        right.AddOnClickListenerSafe(() => ForceSnapScreen(Direction.NEXT));
        timeFactor = Container.Root?.TryResolve<ISnapScrollConfig>()?.SnapScrollTimeFactor ?? 1;
    }

    protected override void OnUpdate()
    {
        if (trackFramesEnabled) framesElapsed++;
    }

    protected override void OnDestroy()
    {
        if (pointerUpDownDispatcher == null) return;
        pointerUpDownDispatcher.OnDown -= OnDragBegin;
        pointerUpDownDispatcher.OnUp -= OnDragEnd;
    }

    // ---- the player

    public virtual void OnDragBegin(PointerEvent e)
    {
        KillTween();
        (framesElapsed, trackFramesEnabled, prevScreenOffset) = (0, true, CurrentScreenOffset);
        OnBeginSwipe?.Invoke();
    }

    public virtual void OnDragEnd(PointerEvent e)
    {
        var moved = MathF.Abs(ScrollOffset - prevScreenOffset);
        trackFramesEnabled = false;
        SnapScreen(moved, useForceSnap && framesElapsed <= MAX_FRAMES_ALLOWED && moved * ScrollWidth > snapThreshold);
    }

    public void OnScroll(PointerEvent e)
    {
        var way = e.Scroll.X;
        // Up and down turns pages only where nothing around them goes up and down.
        if (way == 0 && Node.Parent?.GetInParents<ScrollView>() == null) way = Sideways ? -e.Scroll.Y : e.Scroll.Y;
        if (way != 0) ForceSnapScreen(way > 0 ? Direction.NEXT : Direction.PREV);
    }

    // ---- moving

    public double ApplyTimeFactor(double duration) => timeFactor > 0 ? duration * timeFactor : duration;

    /// <summary>Comes to rest after a drag: on the nearest screen, or on the next one if it was a quick swipe.</summary>
    public void SnapScreen(float moved, bool quick)
    {
        if (screens <= 1) return;
        var (target, duration) = (CurrentScreenOffset, snappingTime);
        if (quick) target = Math.Clamp(prevScreenOffset + (ScrollOffset > prevScreenOffset ? ScreenOffset : -ScreenOffset), 0, 1);
        else duration *= 2 * MathF.Abs(target - ScrollOffset) / ScreenOffset;
        Move(target, duration, null);
    }

    /// <summary>Goes to a page, the last one if there are fewer.</summary>
    public void SnapScreen(int page)
    {
        KillTween();
        page = Math.Clamp(page, 0, Math.Max(0, screens - 1));
        if (page == CurrentScreenIndex) return;
        isMoving = true;
        OnForceSnapScreen?.Invoke();
        Move(Math.Clamp(ScreenOffset * page, 0, 1), snappingTime, () => isMoving = false);
    }

    void Move(float target, float duration, Action? arrived) =>
        tween = Tween.To(() => ScrollOffset, v => ScrollOffset = v, target, ApplyTimeFactor(duration)).Ease(Ease.OutExpo).On(this)
            .OnComplete(arrived).OnComplete(() => OnScreenChanged?.Invoke(CurrentScreenIndex));

    /// <summary>One page on or back, unless a page is being turned.</summary>
    public void ForceSnapScreen(Direction direction)
    {
        if (isMoving) return;
        tween?.Complete();
        SnapScreen(CurrentScreenIndex + (direction == Direction.NEXT ? 1 : -1));
    }

    public void KillTween()
    {
        if (tween is not { Alive: true }) return;
        tween.Kill();
        (tween, isMoving) = (null, false);
        OnScreenChanged?.Invoke(CurrentScreenIndex);
    }

    /// <summary>Shows a screen at once.</summary>
    public void SetCurrentScreen(int index)
    {
        KillTween();
        ScrollOffset = ScreenOffset * index;
        OnScreenChanged?.Invoke(index);
    }
}

/// <summary>For a view whose owner shifts the content: its buttons ask for a direction, -1 or 1.</summary>
public class SnapShift : Component
{
    public enum Direction { PREV, NEXT }

    public Button? left, right;
    ScrollView? scrollRect;

    public Action<int>? OnScreenChanged { get; set; }
    public Button? Left => left;
    public Button? Right => right;
    public ScrollView? GetScrollRect() => scrollRect ??= Get<ScrollView>();
    public Node? GetContentHolder() => GetScrollRect()?.Content;

    public Vector2 ContentPosition
    {
        get => GetContentHolder()?.AnchoredPosition ?? default;
        set
        {
            if (GetContentHolder() is { } content) content.AnchoredPosition = value;
        }
    }

    /// <summary>The owner shows the buttons when there is somewhere to go.</summary>
    public void Init()
    {
        left.AddOnClickListenerSafe(() => OnScreenChanged?.Invoke(-1));
        right.AddOnClickListenerSafe(() => OnScreenChanged?.Invoke(1));
        foreach (var button in new[] { left, right })
            if (button.Exists())
                button.Node.Active = false;
    }

    public void SetContentPosition(float x) => ContentPosition = new(x, 0);

    /// <summary>Backwards moves the content forwards, so the signs are those of the content.</summary>
    public void ShiftScreen(Direction direction) => OnScreenChanged?.Invoke(direction == Direction.PREV ? 1 : -1);
}
