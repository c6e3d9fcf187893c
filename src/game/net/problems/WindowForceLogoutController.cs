using Orb.Bingo.Javascript.Request;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Network;

public class WindowForceLogoutModel : WindowModel;

/// <summary>The server has ended the session: the player may take it up again here, or leave.</summary>
[WindowLayer(WindowLayer.System)]
public class WindowForceLogoutController : WindowController<WindowForceLogoutView, WindowForceLogoutModel>
{
    [Inject] readonly NetworkConfig _networkConfig = null!;
    [Inject] readonly IReconnectingClient _client = null!;
    [Inject] readonly IJavascriptRequestManager _jsRequestManager = null!;

    protected override void OnApplyView(WindowForceLogoutView view)
    {
        view.SetLogOutEnabled(!_networkConfig.LogoutDisabled);
        view.OnReconnect += OnReconnect;
        view.OnExit += OnExit;
    }

    void OnReconnect()
    {
        Close();
        if (_client.IsLoadingWindowOpen)
        {
            _client.Reload();
            return;
        }
        _jsRequestManager.CallJsFunction("Orb.Hook.trigger('seamlessPlayReconnect')");
        _client.SwitchToCurrentRoom();
    }

    void OnExit()
    {
        Close();
        if (Env.IsWeb) _jsRequestManager.CallJsFunction("Orb.Hook.trigger('seamlessPlayExit')");
        else _client.ReturnToLoginScreen();
    }
}
