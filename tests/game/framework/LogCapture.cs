using Orb.Framework.Core.Logger;
using Orb.Framework.Core.Logger.Strategies;

namespace Orb.Game.Tests;

/// <summary>Collects what is logged until it is disposed: severity, type and text of each line.</summary>
sealed class LogCapture : LogStrategy, IDisposable
{
    readonly ILogMediator before = OrbLog.GetLogger();
    readonly List<string> lines = [];

    /// <summary>What has been logged so far; other threads go on logging.</summary>
    public IReadOnlyList<string> Lines
    {
        get
        {
            lock (lines) return [.. lines];
        }
    }

    public LogCapture()
    {
        With(new CommonTypeLogBuilder(), new CustomTypeLogBuilder());
        OrbLog.Initialize(new LogMediator(this));
        Clear();
    }

    public void Clear()
    {
        lock (lines) lines.Clear();
    }

    public IEnumerable<string> Of(CommonLogType type) => Lines.Where(l => l.StartsWith(type.ToString()));
    protected override void Log(CommonLogType commonType, string line)
    {
        lock (lines) lines.Add(line);
    }
    public void Dispose() => OrbLog.Initialize(before);
}
