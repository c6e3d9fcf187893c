namespace Orb.Engine;

/// <summary>How a change runs over its time. Each family has a slow start, a slow end, or both.</summary>
public enum Ease
{
    /// <summary>Whatever the thing uses by itself: a slow end for values, a steady run for sequences.</summary>
    Default, Linear,
    InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce
}

public static class Easing
{
    static readonly Func<double, double>[] rises =
    [
        t => 1 - Math.Cos(t * Math.PI / 2), t => t * t, t => t * t * t, t => t * t * t * t, t => t * t * t * t * t,
        t => Math.Pow(2, 10 * (t - 1)), t => 1 - Math.Sqrt(1 - t * t), t => t * t * (2.70158 * t - 1.70158),
        t => -Math.Pow(2, 10 * (t - 1)) * Math.Sin((t - 1.075) * Math.PI * 2 / .3), t => 1 - Bounce(1 - t)
    ];

    static readonly Func<double, double>[] all = Enum.GetValues<Ease>().Select(Make).ToArray();

    /// <summary>The curve itself: 0 leads to 0 and 1 to 1, in between some go beyond.</summary>
    public static Func<double, double> Of(Ease ease) => all[(int)ease];

    public static double At(this Ease ease, double t) => all[(int)ease](t);

    static Func<double, double> Make(Ease ease)
    {
        if (ease == Ease.Default) ease = Ease.OutQuad;
        if (ease == Ease.Linear) return t => t;
        var place = ease - Ease.InSine;
        var rise = rises[place / 3];
        return (place % 3) switch
        {
            0 => t => t <= 0 ? 0 : t >= 1 ? 1 : rise(t),
            1 => t => t <= 0 ? 0 : t >= 1 ? 1 : 1 - rise(1 - t),
            _ => t => t <= 0 ? 0 : t >= 1 ? 1 : t < .5 ? rise(t * 2) / 2 : 1 - rise(2 - t * 2) / 2
        };
    }

    static double Bounce(double t) => t switch
    {
        < 1 / 2.75 => 7.5625 * t * t,
        < 2 / 2.75 => 7.5625 * (t -= 1.5 / 2.75) * t + .75,
        < 2.5 / 2.75 => 7.5625 * (t -= 2.25 / 2.75) * t + .9375,
        _ => 7.5625 * (t -= 2.625 / 2.75) * t + .984375
    };
}
