namespace Orb.Server;

/// <summary>What clients report, for the log: what new players do in their first session, and when each one goes on or rests.</summary>
public sealed class SessionReports(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.Anyone<CUserSessionEvent>(Protocol.C_USER_SESSION_EVENT, Keep);
        on.Anyone<Msg.Str>(Protocol.C_UPDATE_AWSMA_SESSION, Keep);
        on.Anyone<Msg.Str>(Protocol.C_PAUSE_AWSMA_SESSION, Keep);
    }

    static void Keep(Connection from, Msg report)
        => OrbLog.Log(ServerLog.Server, LogLevel.Info, "{0} reports {1}", from, report.ToLogText().ReplaceLineEndings(" "));
}
