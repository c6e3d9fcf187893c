using Orb.Bingo.Javascript.Response;
using Orb.Framework.Core.ApplicationInfo;
using Data = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Orb.Bingo.SessionId.Web;

/// <summary>The hosting page has a session of its own, which the game joins.</summary>
public class SessionIdManagerWeb : SessionIdManager
{
    const int LongestId = 36;

    readonly ISessionInfo sessionInfo;
    readonly IJavascriptResponseManager javascriptResponse;

    public SessionIdManagerWeb(ISessionInfo sessionInfo, IJavascriptResponseManager javascriptResponse)
    {
        (this.sessionInfo, this.javascriptResponse) = (sessionInfo, javascriptResponse);
        javascriptResponse.EventDispatched += OnPageEvent;
    }

    public override void Dispose() => javascriptResponse.EventDispatched -= OnPageEvent;

    void OnPageEvent(string name, Data data)
    {
        SessionState? state = name switch
        {
            "updateAWSMASession" => SessionState.Resumed,
            "pauseAWSMASession" => SessionState.Paused,
            _ => null,
        };
        if (state is { } next && data.GetValueOrDefault("sessionID") is string { Length: <= LongestId } id)
            sessionInfo.ChangeState(next, id);
    }
}
