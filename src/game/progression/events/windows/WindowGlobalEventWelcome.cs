using Orb.Bingo.Timer;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.GlobalEvent;

public class WindowGlobalEventWelcomeParameters : IWindowParameters
{
    /// <summary>Seconds.</summary>
    public int TimeLeft { get; set; }
}

public class WindowGlobalEventWelcomeModel : ParameterizedWindowModel<WindowGlobalEventWelcomeParameters>;

/// <summary>Tells the player of a new event.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class
    WindowGlobalEventWelcomeController : WindowController<WindowGlobalEventWelcomeView, WindowGlobalEventWelcomeModel>
{
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;

    protected override void OnApplyView(WindowGlobalEventWelcomeView view)
    {
        view.OnActionClicked += OnActionClickedHandler;
        if (Model.Parameters.TimeLeft < 1) Close();
        else view.SetTimer(Model.Parameters.TimeLeft.ConvertToNotatedTime());
    }

    void OnActionClickedHandler()
    {
        Close();
        _globalEventManager.OpenEventScreen();
    }
}

public class WindowGlobalEventWelcomeView : WindowView<WindowGlobalEventWelcomeModel>
{
    const float Width = 420;

    Label timer = null!;

    public event Action? OnActionClicked;

    [ViewTemplate("globalEvent/dialogs/eventGreeting")]
    static Node Build()
    {
        var view = Build<WindowGlobalEventWelcomeView>("", Width + 48, 520);
        var body = view.Look.Content;
        Kit.Piece(body, "Picture", static (c, r) => Stage.Draw(c, r, () =>
        {
            Stage.Waves(c, r, 62);
            Sail.Draw(c, r.Left + 74, r.Bottom - 44, .8f, Hue.Hex(0x2380CF));
            Sail.Draw(c, r.MidX + 4, r.Bottom - 36, 1.6f, crew: "puffin-cheer");
            Sail.Draw(c, r.Right - 70, r.Bottom - 48, .72f, Hue.Hex(0x27A348), flip: true);
        }), 24, "event greeting").At(0, 0, Width, 216);
        Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Description").At(10, 232, Width - 20, 72)
            .Localize("LB_GLOBAL_MISSION_EVENT_WELCOME_DIALOG_DESC");
        var time = Kit.Sea(body, "Time", 19).At(Width / 2 - 120, 310, 240, 38);
        Kit.Icon(time, "clock").Centred(24, 19, 26);
        view.timer = Kit.Text(time, "", Fonts.Strong, Hue.Cream, name: "Left").Inside(42, 0, 14);
        Kit.Button(body, "", ButtonHue.Green, () => view.OnActionClicked?.Invoke(), size: 22, name: "Go")
            .At(0, 368, Width, 60)
            .Caption().Localize("LB_GLOBAL_MISSION_EVENT_GO_TO_EVENT");
        return view.Node;
    }

    protected override void OnApplyModel(WindowGlobalEventWelcomeModel model)
        => Look.Title = Text("LB_GLOBAL_MISSION_EVENT_WELCOME_DIALOG_TITLE");

    public void SetTimer(string left) => timer.Text = $"{Text("LB_COLLECTIONS_TIMER_ENDS_IN")} {left}";

    [ViewSample("globalEvent/dialogs/eventGreeting")]
    static void Sample(Node node)
    {
        Show(node, new WindowGlobalEventWelcomeParameters());
        node.Get<WindowGlobalEventWelcomeView>()!.SetTimer((3 * 86400 + 4 * 3600).ConvertToNotatedTime());
    }
}
