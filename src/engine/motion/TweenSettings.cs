namespace Orb.Engine;

/// <summary>What can be set on every tween and sequence, in a row.</summary>
public static class TweenSettings
{
    public static T Delay<T>(this T tween, double seconds) where T : Tween
    {
        tween.Delay = (float)seconds;
        return tween;
    }
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        tween.Curve = ease == Engine.Ease.Default && tween is Sequence ? null : Easing.Of(ease);
        return tween;
    }
    public static T Ease<T>(this T tween, Func<double, double> curve) where T : Tween
    {
        tween.Curve = curve;
        return tween;
    }
    public static T Ease<T>(this T tween, Curve curve) where T : Tween
    {
        tween.Curve = curve.At;
        return tween;
    }

    /// <summary>Runs several times, each time from the start; forever by default.</summary>
    public static T Loop<T>(this T tween, int times = -1) where T : Tween
    {
        tween.Loops = times;
        tween.Mirrored = false;
        return tween;
    }

    /// <summary>Runs to and fro: two times are once there and once back.</summary>
    public static T PingPong<T>(this T tween, int times = -1) where T : Tween
    {
        tween.Loops = times;
        tween.Mirrored = true;
        return tween;
    }

    /// <summary>Keeps its pace when the game's time is slowed or stopped.</summary>
    public static T RealTime<T>(this T tween, bool real = true) where T : Tween
    {
        tween.Real = real;
        return tween;
    }

    public static T Id<T>(this T tween, object id) where T : Tween
    {
        tween.Id = id;
        return tween;
    }
    public static T Tag<T>(this T tween, object tag) where T : Tween
    {
        tween.Tag = tag;
        return tween;
    }

    /// <summary>Whose change it is. It ends by itself when this node or component is destroyed.</summary>
    public static T On<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>After the delay.</summary>
    public static T OnStart<T>(this T tween, Action? action) where T : Tween
    {
        tween.Begun += action;
        return tween;
    }
    public static T OnStep<T>(this T tween, Action? action) where T : Tween
    {
        tween.Stepped += action;
        return tween;
    }
    public static T OnComplete<T>(this T tween, Action? action) where T : Tween
    {
        tween.Ended += action;
        return tween;
    }
}
