using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

/// <summary>The server has ended the session: play on here, or leave.</summary>
public class WindowForceLogoutView : Component
{
    WindowLook window = null!;
    Label logoutText = null!;
    Button reconnect = null!, exit = null!;

    public event Action? OnReconnect, OnExit;

    [ViewTemplate("network/window_force_logout")]
    static Node Build()
    {
        var root = new Node("window_force_logout").Stretch();
        var view = root.Add<WindowForceLogoutView>();
        view.window = Kit.Window(root, "", 440, 330);
        var body = view.window.Content;
        Kit.Art(body, "puffin").At(0, 14, 112, 149);
        view.logoutText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(132, 36, 250, 112);
        view.logoutText.Upright = Upright.Middle;
        view.reconnect = Kit.Button(body, "", ButtonHue.Green, () => view.OnReconnect?.Invoke());
        view.exit = Kit.Button(body, "", ButtonHue.Red, () => view.OnExit?.Invoke()).At(0, 184, 150, 54);
        view.SetLogOutEnabled(true);
        return root;
    }

    [Inject]
    void SetTexts(ILocalizationManager texts) => SetTexts(texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_TITLE"), texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_TEXT"),
        texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_RECONNECT"), texts.GetTextValue("LB_FORCED_LOGOUT_DIALOG_EXIT_GAME"));

    void SetTexts(string title, string text, string reconnectLabel, string exitLabel) =>
        (window.Title, logoutText.Text, reconnect.Caption().Text, exit.Caption().Text) = (title, text, reconnectLabel, exitLabel);

    public void SetLogOutEnabled(bool enabled)
    {
        exit.Node.Active = enabled;
        if (enabled) reconnect.At(162, 184, 230, 54);
        else reconnect.At(0, 184, 392, 54);
    }

    [ViewSample("network/window_force_logout")]
    static void Sample(Node root) =>
        root.Get<WindowForceLogoutView>()!.SetTexts("Signed out", "You are playing on another device now.", "Play here", "Leave");
}
