namespace Orb.Server;

/// <summary>Names the server's lines in the log.</summary>
enum ServerLog { Server, Network, Traffic, Web }

/// <summary>Every message in both directions, secrets masked; the console's command "log" switches it on.</summary>
static class Traffic
{
    static readonly Enum type = ServerLog.Traffic;

    public static bool IsShown => OrbLog.IsLogIncluded(type, LogLevel.Trace);
    public static void Show(string line) => OrbLog.Log(type, LogLevel.Trace, (object)line);
}
