using Orb.Bingo.Javascript.Request.Web;
using Orb.Bingo.Login;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Javascript.Request;

public enum LogType { JavascriptRequest = 0 }

/// <summary>Calls functions of the web page that hosts the game.</summary>
public interface IJavascriptRequestManager
{
    void CallJsFunction(string f);
    void InvokeOpenWindow(string arg);

    /// <summary>The page answers with the parameters of the start.</summary>
    void GetAppletParamsCall();
    void AddFullScreenChangedListener();
}

/// <summary>This build has no page around it: the calls show up in the log.</summary>
public class JavascriptRequestManager : IJavascriptRequestManager
{
    public JavascriptRequestManager(IMessageSubscriber messages, ISignalSubscriber signals)
    {
        AddFullScreenChangedListener();
        messages.Subscribe<CallJavascriptSyncWeb>(m => CallJsFunction(m.JavascriptFunction));
        signals.Subscribe<LogoutSignal>(_ => CallJsFunction("logout()"));
    }

    public void CallJsFunction(string f) => OrbLog.LogWarning(LogType.JavascriptRequest, "CallJSFunction: " + f.TrimEnd(';'));
    public void InvokeOpenWindow(string arg) { }
    public void GetAppletParamsCall() => OrbLog.Log(LogType.JavascriptRequest, "getAppletParams");
    public void AddFullScreenChangedListener() => OrbLog.Log(LogType.JavascriptRequest, "InitFullScreenChangedListener");
}

public class JavascriptRequestInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<JavascriptRequestManager>();
}
