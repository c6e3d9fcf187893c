using Orb.Bingo.Window;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

public class WindowForceLogoutView : WindowView<WindowForceLogoutModel>
{
    Node puffin = null!;
    Label logoutText = null!;
    Button reconnect = null!, exit = null!;

    public event Action? OnReconnect, OnExit;

    [ViewTemplate("network/window_force_logout")]
    static Node Build()
    {
        var view = Build<WindowForceLogoutView>("", 460, 300, close: false);
        var body = view.Look.Content;
        view.puffin = Kit.Art(body, "puffin").Node;
        view.logoutText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        view.logoutText.Upright = Upright.Middle;
        view.reconnect = Kit.Button(body, "");
        view.exit = Kit.Button(body, "", ButtonHue.Red);
        return view.Node;
    }

    protected override void OnApplyModel(WindowForceLogoutModel model)
    {
        var texts = LocalizationManager.Instance;
        Look.Title = texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_TITLE");
        logoutText.Text = texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_TEXT");
        reconnect.SetText(texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_RECONNECT"));
        exit.SetText(texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_EXIT_GAME"));
        reconnect.Clicked = () => OnReconnect?.Invoke();
        exit.Clicked = () => OnExit?.Invoke();
        SetLogOutEnabled(true);
    }

    public void SetLogOutEnabled(bool enabled)
    {
        exit.Node.Active = enabled;
        MessageLayout.Arrange(Look, puffin, logoutText, enabled ? [reconnect, exit] : [reconnect]);
    }

    [ViewSample("network/window_force_logout")]
    static void Sample(Node view) => Show(view);
}
