namespace Orb.Bingo.Javascript.Request;

/// <summary>Calls functions of the web page that hosts the game, if there is one.</summary>
public interface IJavascriptRequestManager
{
    void CallJsFunction(string call);
}

/// <summary>Without a page, the calls only show up in the log.</summary>
public class LoggedJavascriptRequests : IJavascriptRequestManager
{
    public void CallJsFunction(string call) => OrbLog.LogWarning(Framework.Network.NetworkLogType.NetClient, "CallJSFunction: " + call.TrimEnd(';'));
}
