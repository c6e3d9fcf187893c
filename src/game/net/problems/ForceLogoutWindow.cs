using Orb.Bingo.Javascript.Request;

namespace Orb.Bingo.Network;

/// <summary>The server has ended the session: the player may take it up again here, or leave.</summary>
public class ForceLogoutWindow(NetworkWindows _windows, NetworkConfig _networkConfig, NetworkMonitor _monitor, IReconnectingClient _client, IJavascriptRequestManager _javascript)
{
    public void Open()
    {
        var view = _windows.Show<WindowForceLogoutView>("network/window_force_logout", dim: true);
        view.SetLogOutEnabled(!_networkConfig.LogoutDisabled);
        view.OnReconnect += () => { view.Node.Destroy(); Reconnect(); };
        view.OnExit += () => { view.Node.Destroy(); _client.ReturnToLoginScreen(); };
    }

    void Reconnect()
    {
        if (_client.IsLoadingWindowOpen)
        {
            _client.Reload();
            return;
        }
        (_monitor.SessionEnableReconnectSystem, _monitor.SessionsIsDisconnectedByServerRequest) = (true, false);
        _javascript.CallJsFunction("Orb.Hook.trigger('seamlessPlayReconnect')");
        _client.SwitchToCurrentRoom();
    }
}
