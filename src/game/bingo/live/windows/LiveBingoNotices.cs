using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

public class LiveBingoLeaveModel : WindowModel;

/// <summary>Asks whether the player really wants to leave the live game.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class LiveBingoLeaveController : WindowController<LiveBingoLeaveView, LiveBingoLeaveModel>
{
    [Inject] readonly ILiveBingoManager _liveBingoManager = null!;

    protected override void OnApplyView(LiveBingoLeaveView view)
    {
        view.OnLeaveButtonClicked += Leave;
        view.OnStayButtonClicked += Stay;
        view.HasCard = _liveBingoManager.LiveBingoResponse?.userData?.card != null;
    }

    void Leave()
    {
        Close();
        _liveBingoManager.Leave();
    }

    void Stay()
    {
        Close();
        WindowManager.DeferredOpen<LiveBingoMenuController>();
    }
}

public class LiveBingoLeaveView : WindowView<LiveBingoLeaveModel>
{
    Label question = null!;

    public event Action? OnLeaveButtonClicked, OnStayButtonClicked;

    /// <summary>It plays on without him.</summary>
    public bool HasCard { set => question.Localize(value ? "LB_LIVEBINGO_CONFIRMLEAVE" : "LB_LIVEBINGO_CONFIRMLEAVE_NO_CARD"); }

    [ViewTemplate("Prefabs/LiveBingoLeaveWindow")]
    static Node Build()
    {
        var view = Build<LiveBingoLeaveView>("", 470, 300, close: false);
        var body = view.Look.Content;
        Kit.Art(body, "puffin").At(4, 4, 106, 142);
        view.question = Kit.Paragraph(body, "", Fonts.Heading, Hue.Ink).At(128, 4, 288, 130);
        view.question.Upright = Upright.Middle;
        view.HasCard = true;
        var stay = Kit.Button(body, "", ButtonHue.Green, () => view.OnStayButtonClicked?.Invoke(), name: "Stay").At(0, 156, 205, 54);
        stay.Caption().Localize("LB_LIVEBINGO_STAY");
        Kit.Button(body, "", ButtonHue.Red, () => view.OnLeaveButtonClicked?.Invoke(), name: "LeaveNow").At(217, 156, 205, 54).Caption()
            .Localize("LB_LIVEBINGO_LEAVE");
        view.CloseWindowButton = stay;
        return view.Node;
    }

    protected override void CloseButtonClickHandler() { }
    protected override void OnApplyModel(LiveBingoLeaveModel model) => Look.Title = Text("LB_LIVEBINGO_MENU_TITLE");

    [ViewSample("Prefabs/LiveBingoLeaveWindow")]
    static void Sample(Node node) => Show(node);
}

public class LiveBingoHelpModel : WindowModel;

/// <summary>How the live game is played.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class LiveBingoHelpController : WindowController<LiveBingoHelpView, LiveBingoHelpModel>;

public class LiveBingoHelpView : WindowView<LiveBingoHelpModel>
{
    [ViewTemplate("Prefabs/LiveBingoHelpWindow")]
    static Node Build()
    {
        var view = Build<LiveBingoHelpView>("", 560, 400);
        Kit.Art(view.Look.Content, "puffin").At(0, 40, 150, 200);
        var text = Kit.Paragraph(view.Look.Content, "", Fonts.Strong, Hue.Ink).Inside(170, 0, 4);
        text.Upright = Upright.Middle;
        text.Localize("LB_LIVEBINGO_INFO_BODY");
        return view.Node;
    }

    protected override void OnApplyModel(LiveBingoHelpModel model) => Look.Title = Text("LB_LIVEBINGO_INFO_TITLE");

    [ViewSample("Prefabs/LiveBingoHelpWindow")]
    static void Sample(Node node) => Show(node);
}
