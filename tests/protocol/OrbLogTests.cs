/*
 * Tests the static OrbLog by sending its output to a strategy that collects lines in a list. Since
 * levels, excluded types and the logger are shared by the whole process, the constructor installs
 * a mediator for the one test and Dispose puts everything back. The tests then log a few lines and
 * compare the list, in which a dropped line shows by its absence.
 */
using Orb.Framework.Core.Logger;
using Orb.Framework.Core.Logger.Strategies;

namespace Orb.ProtocolTests;

public sealed class OrbLogTests : IDisposable
{
    enum LogType { Cards, Shop }

    sealed class Lines : LogStrategy
    {
        public readonly List<string> Written = [];
        protected override void Log(CommonLogType commonType, string line) => Written.Add(line);
    }

    /// <summary>
    /// Stands still at the given moment, so the time in a log line can be compared literally.
    /// </summary>
    sealed class Clock(DateTimeOffset now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }

    readonly Lines lines = new();
    /// <summary>
    /// Field initializers run before the constructor body, so this catches the logger that was in
    /// place before the test.
    /// </summary>
    readonly ILogMediator before = OrbLog.GetLogger();

    public OrbLogTests()
    {
        OrbLog.Initialize(new LogMediator(lines));
        // Drops whatever the installation itself may have logged.
        lines.Written.Clear();
    }

    public void Dispose()
    {
        OrbLog.ResetMinLogLevel();
        OrbLog.SetExcludeTypes(null);
        OrbLog.Initialize(before);
    }

    /// <summary>
    /// Without settings, Trace is dropped and a call without a level passes. Under a common minimum
    /// of Info that call is dropped as well, but Cards, set to Trace, lets everything through. The
    /// reset removes both settings, the one for Cards included.
    /// </summary>
    [Fact]
    public void Levels_of_a_type_win_over_the_common_one()
    {
        OrbLog.Log(LogType.Cards, LogLevel.Trace, "dropped");
        OrbLog.Log(LogType.Cards, "debug");
        OrbLog.SetMinLogLevel(LogLevel.Info);
        OrbLog.SetMinLogLevel(LogType.Cards, LogLevel.Trace);
        OrbLog.Log(LogType.Cards, LogLevel.Trace, "trace");
        OrbLog.Log(LogType.Shop, "dropped");
        OrbLog.ResetMinLogLevel();
        OrbLog.Log(LogType.Cards, LogLevel.Trace, "dropped");
        OrbLog.Log(LogType.Shop, "again");

        Assert.Equal(["debug", "trace", "again"], lines.Written);
    }

    /// <summary>
    /// An error passes the exclusion of its type, but not LogEnabled = false; an exception passes
    /// both. Warnings and assertions are held back by the exclusion. An inner exception adds its
    /// message behind an arrow on a new line.
    /// </summary>
    [Fact]
    public void Errors_and_exceptions_get_past_every_filter()
    {
        OrbLog.AddExcludeType(LogType.Shop);
        OrbLog.Log(LogType.Shop, LogLevel.Info, "dropped");
        OrbLog.LogWarning(LogType.Shop, "dropped");
        OrbLog.LogAssertion(LogType.Shop, "dropped");
        OrbLog.LogError(LogType.Shop, "error");
        OrbLog.GetLogger().LogEnabled = false;
        OrbLog.LogError(LogType.Shop, "dropped");
        OrbLog.LogException(new InvalidOperationException("boom"));
        OrbLog.LogException(new InvalidOperationException("call failed", new IOException("disk full")));

        Assert.Equal(["error", " : boom", " : call failed\n ---> disk full"], lines.Written);
    }

    sealed class Unspeakable
    {
        public override string ToString() => throw new InvalidOperationException();
    }

    /// <summary>
    /// Values without a format are joined by spaces, and a format with too few arguments is kept as
    /// it is, with the arguments in brackets. The object whose ToString throws leaves no line and
    /// must not disturb the caller: five calls, four lines.
    /// </summary>
    [Fact]
    public void Formats_are_filled_only_when_arguments_follow()
    {
        OrbLog.Log(LogType.Cards, "{0} of {1:00}", 3, 6);
        OrbLog.Log(LogType.Cards, "{0} stays");
        OrbLog.Log(LogType.Cards, 1, "x", 2.5);
        OrbLog.Log(LogType.Cards, "{0} of {1}", 3);
        OrbLog.Log(LogType.Cards, "{0}", new Unspeakable());

        Assert.Equal(["3 of 06", "{0} stays", "1 x 2.5", "{0} of {1} [3]"], lines.Written);
    }

    /// <summary>
    /// The month has no leading zero, while day, hour, minute and second have two digits and
    /// milliseconds three. "Log" and its spaces fill eleven columns, as "Exception" does with two
    /// of its three; the third belongs to " : boom".
    /// </summary>
    [Theory]
    [InlineData("2025-01-07T08:04:09.005", "2025-1-07 08-04-09.005 Log        Cards hello")]
    [InlineData("2025-12-07T18:04:09.050", "2025-12-07 18-04-09.050 Log        Cards hello")]
    public void A_line_begins_with_date_time_and_types(string now, string line)
    {
        // The Z marks the time as UTC; without it, Parse would assume the time zone of the
        // machine.
        lines.With(LogBuilder.All(new Clock(DateTimeOffset.Parse(now + "Z"))));
        OrbLog.Log(LogType.Cards, "hello");
        OrbLog.LogException(new InvalidOperationException("boom"));

        Assert.Equal(line, lines.Written[0]);
        Assert.EndsWith(" Exception   : boom", lines.Written[1]);
    }
}
