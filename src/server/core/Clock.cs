namespace Orb.Server;

static class Clock
{
    public static long Seconds => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    public static long Milliseconds => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    const int Slack = 2;
    static long ahead;

    /// <summary>By how much it is ahead of the machine's running time: that changes when somebody sets it, and after a sleep.</summary>
    public static long Ahead
    {
        get
        {
            long now = Seconds - Environment.TickCount64 / 1000;
            if (Math.Abs(now - ahead) > Slack) ahead = now;
            return ahead;
        }
    }
}
