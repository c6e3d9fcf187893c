namespace Orb.Engine;

/// <summary>The current world's time: scaled, and as it really passes.</summary>
public static class Clock
{
    public static float Delta => World.Current.Delta;
    public static float RealDelta => World.Current.RealDelta;
    public static double Now => World.Current.Now;
    public static double RealNow => World.Current.RealNow;
    public static long Frame => World.Current.Frame;
    public static float Scale { get => World.Current.TimeScale; set => World.Current.TimeScale = value; }
}
