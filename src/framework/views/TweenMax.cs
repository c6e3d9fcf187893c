using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Orb.Common.Util.support;

/// <summary>
/// Starts one animation in one call: a target, seconds, end values that may be missing, an ease and callbacks. The result
/// takes further settings or ends it; it is null when nothing was given to animate, and the callbacks are then dropped.
/// </summary>
public static class TweenMax
{
    /// <summary>Ends all pending delayed sounds at once, given to <see cref="Tween.Kill(object, bool)"/>.</summary>
    public const string DelayCallTargetId = "DelayedSound";

    /// <summary>Any value of the caller's own.</summary>
    public sealed class AnimValue<T>(Func<T> getter, Action<T> setter)
    {
        public readonly Func<T> getter = getter;
        public readonly Action<T> setter = setter;
    }

    static T Set<T>(T tween, double delay, Ease ease, Action? onStart, Action? onComplete) where T : Tween
        => tween.Delay(delay).Ease(ease).OnStart(onStart).OnComplete(onComplete);

    // ---- values

    public static Tween to(AnimValue<int> target, double duration, double endValue, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        Set(Tween.To(target.getter, target.setter, (int)endValue, duration), delay, ease, onStart, onComplete);

    public static Tween to(AnimValue<long> target, double duration, double endValue, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        Set(Tween.To(target.getter, target.setter, (long)endValue, duration), delay, ease, onStart, onComplete);

    /// <summary>Ends at a whole number.</summary>
    public static Tween to(AnimValue<float> target, double duration, double endValue, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        Set(Tween.To(target.getter, target.setter, (float)Math.Truncate(endValue), duration), delay, ease, onStart, onComplete);

    [OverloadResolutionPriority(-1)]
    public static Tween to(AnimValue<int> target, double duration, double endValue, double delay = 0, Func<double, double>? ease = null,
        Action? onStart = null, Action? onComplete = null) =>
        Curved(to(target, duration, endValue, delay, Ease.Default, onStart, onComplete), ease);

    public static Tween from(AnimValue<int> target, double duration, double endValue, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        Set(Tween.To(target.getter, target.setter, (int)endValue, duration).From(), delay, ease, onStart, onComplete);

    [OverloadResolutionPriority(-1)]
    public static Tween from(AnimValue<int> target, double duration, double endValue, double delay = 0, Func<double, double>? ease = null,
        Action? onStart = null, Action? onComplete = null) =>
        Curved(from(target, duration, endValue, delay, Ease.Default, onStart, onComplete), ease);

    static Tween Curved(Tween tween, Func<double, double>? ease) => ease == null ? tween : tween.Ease(ease);

    // ---- fades

    /// <summary>With <paramref name="autoAlpha"/> the node is active exactly while something of it can be seen.</summary>
    public static Tween to(Graphic target, double duration, double? autoAlpha = null, double? alpha = null, double delay = 0,
        Ease ease = default, Action? onStart = null, Action? onComplete = null) =>
        Fade(target.FadeTo(End(autoAlpha, alpha), duration), autoAlpha != null ? target.Node : null, () => target.Alpha, delay, ease,
            onStart, onComplete);

    public static Tween to(CanvasGroup target, double duration, double? autoAlpha = null, double? alpha = null, double delay = 0,
        Ease ease = default, Action? onStart = null, Action? onComplete = null) =>
        Fade(target.FadeTo(End(autoAlpha, alpha), duration), autoAlpha != null ? target.Node : null, () => target.Alpha, delay, ease,
            onStart, onComplete);

    public static Tween from(Graphic target, double duration, double? autoAlpha = null, double? alpha = null, double delay = 0,
        Ease ease = default, Action? onStart = null, Action? onComplete = null) =>
        Fade(target.FadeTo(End(autoAlpha, alpha), duration).From(), autoAlpha != null ? target.Node : null, () => target.Alpha, delay, ease,
            onStart, onComplete);

    public static Tween from(CanvasGroup target, double duration, double? autoAlpha = null, double? alpha = null, double delay = 0,
        Ease ease = default, Action? onStart = null, Action? onComplete = null) =>
        Fade(target.FadeTo(End(autoAlpha, alpha), duration).From(), autoAlpha != null ? target.Node : null, () => target.Alpha, delay, ease,
            onStart, onComplete);

    static float End(double? autoAlpha, double? alpha) => (float)(autoAlpha ?? alpha ?? 1);

    static Tween Fade(Tween tween, Node? switched, Func<float> alpha, double delay, Ease ease, Action? onStart, Action? onComplete)
    {
        if (switched != null) tween.OnStep(() => switched.Active = alpha() > 0);
        return Set(tween, delay, ease, onStart, onComplete);
    }

    // ---- places

    public static Tween? to(Node transform, double duration, int? x = null, int? y = null, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null)
    {
        Tween? tween = x is { } toX && y is { } toY ? transform.MoveTo(new(toX, toY), duration) :
            x != null ? transform.MoveXTo(x.Value, duration) :
            y != null ? transform.MoveYTo(y.Value, duration) : null;
        return tween == null ? null : Set(tween, delay, ease, onStart, onComplete);
    }

    /// <summary>Texts are distances from the current place in the scene, towards the left and down.</summary>
    public static Tween? to(Node transform, double duration, string? x = null, string? y = null, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        MoveInWorld(transform, duration, -Offset(x), -Offset(y), false, delay, ease, onStart, onComplete);

    public static Tween? from(Node transform, double duration, int? x = null, int? y = null, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        World(transform, duration, x, y, true, delay, ease, onStart, onComplete);

    public static Tween? from(Node transform, double duration, string? x = null, string? y = null, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null) =>
        MoveInWorld(transform, duration, Offset(x), Offset(y), true, delay, ease, onStart, onComplete);

    static Tween? MoveInWorld(Node node, double duration, int? dx, int? dy, bool from, double delay, Ease ease, Action? onStart,
        Action? onComplete)
    {
        var p = node.WorldPosition;
        // A single coordinate is cut to a whole number, two together are not.
        return dx != null && dy != null
            ? World(node, duration, p.X + dx, p.Y + dy, from, delay, ease, onStart, onComplete)
            : World(node, duration, dx == null ? null : (int)(p.X + dx.Value), dy == null ? null : (int)(p.Y + dy.Value), from, delay, ease,
                onStart, onComplete);
    }

    static Tween? World(Node node, double duration, float? x, float? y, bool from, double delay, Ease ease, Action? onStart,
        Action? onComplete)
    {
        if (x is { } toX && y is { } toY)
        {
            var both = node.MoveWorldTo(new(toX, toY), duration);
            return Set(from ? both.From() : both, delay, ease, onStart, onComplete);
        }
        if (x == null && y == null) return null;
        var one = x != null
            ? Tween.To(() => node.WorldPosition.X, v => node.WorldPosition = node.WorldPosition with { X = v }, x.Value, duration)
            : Tween.To(() => node.WorldPosition.Y, v => node.WorldPosition = node.WorldPosition with { Y = v }, y!.Value, duration);
        return Set((from ? one.From() : one).On(node), delay, ease, onStart, onComplete);
    }

    /// <summary>An axis moves only when both its ends are given.</summary>
    public static Tween? fromTo(Node transform, double duration, int? xFrom = null, int? xTo = null, int? yFrom = null, int? yTo = null,
        double delay = 0, Ease ease = default, Action? onStart = null, Action? onComplete = null)
    {
        bool x = xFrom != null && xTo != null, y = yFrom != null && yTo != null;
        if (!x && !y) return null;
        var tween = x && y ? Tween.To(() => new Vector2(xFrom!.Value, yFrom!.Value), v => transform.AnchoredPosition = v,
                new Vector2(xTo!.Value, yTo!.Value), duration).On(transform)
            : x ? Along(transform, xFrom!.Value, xTo!.Value, duration, MoveX)
            : (Tween)Along(transform, yFrom!.Value, yTo!.Value, duration, MoveY);
        return Set(tween, delay, ease, onStart, onComplete);
    }

    static readonly Action<Node, float> MoveX = (n, v) => n.AnchoredPosition = n.AnchoredPosition with { X = v },
        MoveY = (n, v) => n.AnchoredPosition = n.AnchoredPosition with { Y = v },
        ScaleX = (n, v) => n.Scale = n.Scale with { X = v }, ScaleY = (n, v) => n.Scale = n.Scale with { Y = v };

    static Tween<float> Along(Node node, double start, double end, double duration, Action<Node, float> set)
        => Tween.To(() => (float)start, v => set(node, v), (float)end, duration).On(node);

    /// <summary>Texts are distances to the left and down; the scales are plain numbers.</summary>
    public static Sequence fromTo(Node transform, double duration, string? xFrom, string? xTo, string? yFrom = null, string? yTo = null,
        double? scaleXFrom = null, double? scaleXTo = null, double? scaleYFrom = null, double? scaleYTo = null,
        double delay = 0, Ease ease = default, Action? onStart = null, Action? onComplete = null)
    {
        int? x0 = Offset(xFrom), x1 = Offset(xTo), y0 = Offset(yFrom), y1 = Offset(yTo);
        bool x = x0 != null && x1 != null, y = y0 != null && y1 != null;
        var (first, second) = (new Vector2(x ? x0!.Value : 0, y ? y0!.Value : 0), new Vector2(x ? x1!.Value : 0, y ? y1!.Value : 0));
        Tween? move = !x && !y
            ? null
            : Tween.To(() => Whole(transform.AnchoredPosition - first), Write, Whole(transform.AnchoredPosition - first - second), duration)
                .On(transform);
        return Together([move, .. Scales(transform, duration, scaleXFrom, scaleXTo, scaleYFrom, scaleYTo)], delay, ease, onStart,
            onComplete);

        // A coordinate that doesn't move is kept, but cut to a whole number like the other.
        void Write(Vector2 v)
        {
            var kept = Whole(transform.AnchoredPosition);
            transform.AnchoredPosition = new(x ? v.X : kept.X, y ? v.Y : kept.Y);
        }
    }

    static Vector2 Whole(Vector2 v) => new((int)v.X, (int)v.Y);

    static int? Offset(string? text) => text == null ? null : int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    // ---- scales

    public static Tween? to(Node transform, double duration, bool transformAroundCenter = false, double? scale = null,
        double? scaleX = null, double? scaleY = null, double delay = 0, Ease ease = default, Action? onStart = null,
        Action? onComplete = null) =>
        Scale(transform, duration, false, transformAroundCenter, scale, scaleX, scaleY, delay, ease, onStart, onComplete);

    public static Tween? from(Node transform, double duration, bool transformAroundCenter = false, double? scale = null,
        double? scaleX = null, double? scaleY = null, double delay = 0, Ease ease = default, Action? onStart = null,
        Action? onComplete = null) =>
        Scale(transform, duration, true, transformAroundCenter, scale, scaleX, scaleY, delay, ease, onStart, onComplete);

    static Tween? Scale(Node node, double duration, bool from, bool centred, double? scale, double? x, double? y, double delay, Ease ease,
        Action? onStart, Action? onComplete)
    {
        if ((scale ?? x ?? y) == null) return null;
        Tween tween;
        if ((scale ?? x) != null && (scale ?? y) != null)
        {
            var both = node.ScaleTo(new Vector2((float)(scale ?? x)!, (float)(scale ?? y)!), duration);
            tween = from ? both.From() : both;
        }
        else
        {
            var one = x != null ? node.ScaleXTo((float)x, duration) : node.ScaleYTo((float)y!, duration);
            tween = from ? one.From() : one;
        }
        var pivot = node.Pivot;
        if (centred)
        {
            node.Pivot = new(.5f);
            tween.OnComplete(() => node.Pivot = pivot);
        }
        return Set(tween, delay, ease, onStart, onComplete);
    }

    static IEnumerable<Tween?> Scales(Node node, double duration, double? xFrom, double? xTo, double? yFrom, double? yTo) =>
    [
        xFrom != null && xTo != null ? Along(node, xFrom.Value, xTo.Value, duration, ScaleX) : null,
        yFrom != null && yTo != null ? Along(node, yFrom.Value, yTo.Value, duration, ScaleY) : null
    ];

    static Sequence Together(IEnumerable<Tween?> tweens, double delay, Ease ease, Action? onStart, Action? onComplete)
    {
        var all = new Sequence();
        foreach (var t in tweens)
            if (t != null)
                all.Insert(0, t);
        return Set(all, delay, ease, onStart, onComplete);
    }

    // ---- pictures

    public static Sequence fromTo(Graphic target, double duration, double? autoAlphaFrom = null, double? autoAlphaTo = null,
        double? alphaFrom = null, double? alphaTo = null, double? scaleXFrom = null, double? scaleXTo = null, double? scaleYFrom = null,
        double? scaleYTo = null,
        double delay = 0, Ease ease = default, Action? onStart = null, Action? onComplete = null)
    {
        var end = End(autoAlphaTo, alphaTo);
        var start = (float)(autoAlphaFrom ?? alphaFrom ?? end);
        var fade = Tween.To(() => start, v => target.Alpha = v, end, duration).On(target.Node);
        if (autoAlphaFrom != null && autoAlphaTo != null) fade.OnStep(() => target.Node.Active = target.Alpha > 0);
        return Together([fade, .. Scales(target.Node, duration, scaleXFrom, scaleXTo, scaleYFrom, scaleYTo)], delay, ease, onStart,
            onComplete);
    }

    /// <summary>Colours the target over, as far as <paramref name="tintAmount"/> says.</summary>
    public static Tween to(Graphic target, double duration, Color tint, double tintAmount = 0, double delay = 0, Ease ease = default,
        Action? onStart = null, Action? onComplete = null)
    {
        ArgumentNullException.ThrowIfNull(tint);
        (target.WashTone, target.Wash) = (tint, 0);
        return Set(Tween.To(() => target.Wash, v => target.Wash = v, (float)tintAmount, duration), delay, ease, onStart, onComplete);
    }

    // ---- delayed calls, in real time

    public static Tween delayedCall(double delay, Action? onComplete) => Tween.Call(delay, onComplete).RealTime();
    public static Tween delayedCallSound(double delay, Action? onComplete) => delayedCall(delay, onComplete).Id(DelayCallTargetId);
}

public static class Linear
{
    public const Ease easeIn = Ease.Linear;
}

public static class Sine
{
    public const Ease easeIn = Ease.InSine, easeOut = Ease.OutSine;
}

public static class Quint
{
    public const Ease easeIn = Ease.InQuint, easeOut = Ease.OutQuint, easeInOut = Ease.InOutQuint;
}

public static class Expo
{
    public const Ease easeIn = Ease.InExpo, easeOut = Ease.OutExpo, easeInOut = Ease.InOutExpo;
}

public static class Circ
{
    public const Ease easeIn = Ease.InCirc, easeOut = Ease.OutCirc, easeInOut = Ease.InOutCirc;
}

public static class SequenceExtentions
{
    public static Sequence insert(this Sequence s, Tween t, double time) => s.Insert(time, t);
    public static Sequence append(this Sequence s, Tween t) => s.Append(t);

    /// <summary>Starts all of them together after everything so far.</summary>
    public static Sequence appendMultiple(this Sequence s, params Tween[] tweens) => s.insertMultiple(s.duration(), tweens);

    public static Sequence insertMultiple(this Sequence s, float currentPos, params Tween[] tweens)
    {
        foreach (var t in tweens) s.Insert(currentPos, t);
        return s;
    }

    public static float duration(this Sequence s) => (float)s.Duration;
    public static float currentTime(this Sequence s) => (float)s.Elapsed;
}
