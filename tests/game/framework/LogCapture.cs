using Orb.Framework.Core.Logger;
using Orb.Framework.Core.Logger.Strategies;

namespace Orb.Game.Tests;

/// <summary>Collects what is logged until it is disposed: severity, type and text of each line.</summary>
sealed class LogCapture : LogStrategy, IDisposable
{
    readonly ILogMediator before = OrbLog.GetLogger();
    public List<string> Lines { get; } = [];

    public LogCapture()
    {
        With(new CommonTypeLogBuilder(), new CustomTypeLogBuilder());
        OrbLog.Initialize(new LogMediator(this));
        Lines.Clear();
    }

    public IEnumerable<string> Of(CommonLogType type) => Lines.Where(l => l.StartsWith(type.ToString()));
    protected override void Log(CommonLogType commonType, string line) { lock (Lines) Lines.Add(line); }
    public void Dispose() => OrbLog.Initialize(before);
}
