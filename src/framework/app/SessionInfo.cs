namespace Orb.Framework.Core.ApplicationInfo;

public enum SessionState { Stopped = 0, Started = 1, Paused = 2, Resumed = 3 }

/// <summary>The new state, the session id, and whether the id changed.</summary>
public delegate void SessionStateChangedHandler(SessionState state, string sessionId, bool idChanged);

/// <summary>The current run of the application, as servers and logs know it.</summary>
public interface ISessionInfo
{
    string SessionId { get; }
    SessionState SessionState { get; }
    event SessionStateChangedHandler? SessionStateChanged;
    void ChangeState(SessionState state, string sessionId);
}

public class SessionInfo : ISessionInfo
{
    /// <summary>A random number of 19 digits.</summary>
    public string SessionId { get; private set; } = BitConverter.ToInt64(Guid.NewGuid().ToByteArray()).ToString();
    public SessionState SessionState { get; private set; }
    public event SessionStateChangedHandler? SessionStateChanged;

    public void ChangeState(SessionState state, string sessionId)
    {
        var (idChanged, changed) = (sessionId != SessionId, sessionId != SessionId || state != SessionState);
        (SessionState, SessionId) = (state, sessionId);
        if (changed) SessionStateChanged?.Invoke(state, sessionId, idChanged);
    }
}
