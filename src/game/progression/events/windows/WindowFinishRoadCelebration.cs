using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.GlobalEvent;

public class WindowFinishRoadCelebrationParameters : IWindowParameters
{
    /// <summary>Of the road that is done.</summary>
    public int Rank { get; init; }
    public bool IsLastRank { get; init; }

    /// <summary>Only tells that there is nothing left to do.</summary>
    public bool ForceShowFinished { get; init; }
}

public class WindowFinishRoadCelebrationModel : ParameterizedWindowModel<WindowFinishRoadCelebrationParameters>;

/// <summary>The road is done. What comes then: the next rank, or the end.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowFinishRoadCelebrationController
    : WindowController<WindowFinishRoadCelebrationView, WindowFinishRoadCelebrationModel>
{
    [Inject] readonly ContentPane _contentPane = null!;

    protected override void OnApplyView(WindowFinishRoadCelebrationView view)
        => view.OnCloseAndLeaveEventDialog += CloseAndLeaveEventDialog;

    void CloseAndLeaveEventDialog()
    {
        Close();
        // Without a further road the screen may have gone by itself.
        if (_contentPane.GetVisibleScreenType() == MainScreenType.EVENT) _contentPane.ShowScreenPrevious();
    }
}

public class WindowFinishRoadCelebrationView : WindowView<WindowFinishRoadCelebrationModel>
{
    /// <summary>
    /// The pages: the medal that was won, the next one, and the end with or without a medal before it.
    /// </summary>
    const string GotRoadShow = "gotroadshow", NewRoadShow = "newroadshow", FinishedRoad = "finishedroad",
        FinishedRoadShow = "finishedroadshow";
    const float Width = 380, StageHeight = 228;

    Page rankGot = null!, rankNext = null!, noMoreRank = null!;
    Animator animator = null!;
    Particles confetti = null!;

    public event Action? OnCloseAndLeaveEventDialog;

    /// <summary>One after the other in the same place.</summary>
    sealed record Page(Node Node, Label Title, MultiImage Medal, Label Description, Button Button);

    [ViewTemplate("globalEvent/dialogs/rank_FinishRoadCelebrationDialog")]
    static Node Build()
    {
        var view = Build<WindowFinishRoadCelebrationView>("", Width + 48, 506, close: false, good: true);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, Width, StageHeight);
        view.confetti = Kit.Confetti(stage);
        (view.rankGot, view.rankNext, view.noMoreRank) =
            (Build(body, "Got"), Build(body, "Next"), Build(body, "NoMore"));
        Kit.Art(view.noMoreRank.Node, "puffin-cheer", shadow: true).At(Width / 2 - 80, 16, 160, 206);

        view.animator = body.Add<Animator>();
        State(GotRoadShow, view.rankGot);
        State(NewRoadShow, view.rankNext);
        State(FinishedRoad, view.noMoreRank);
        State(FinishedRoadShow, view.noMoreRank);
        return view.Node;

        void State(string name, Page page) => view.animator.State(name, .34).OnEnter(_ => view.Turn(page))
            .Scale(page.Medal.Node, Ease.OutBack, (0, .4f), (.34, 1));
    }

    static Page Build(Node body, string name)
    {
        var page = Kit.Group(body, name);
        var medal = new Node("Medal", page).At(Width / 2 - 92, 22, 184, 184).Add<MultiImage>();
        (medal.sprites, medal.KeepAspect) = (EventPictures.Ranks, true);
        var title = Kit.Text(page, "", Fonts.Heading.At(23), Hue.Ink, name: "Title").At(0, StageHeight + 16, Width, 30);
        var description = Kit.Paragraph(page, "", Fonts.Body, Hue.InkSoft, Align.Center, "Description")
            .At(6, StageHeight + 52, Width - 12, 70);
        var button = Kit.Button(page, "", ButtonHue.Green, size: 22, name: "Go");
        button.Node.Dock(0, 0, 0, 0, Width, 58);
        button.Node.Add<EscapeKey>();
        return new(page, title, medal, description, button);
    }

    void Turn(Page to)
    {
        foreach (var page in (Page[])[rankGot, rankNext, noMoreRank]) page.Node.Active = page == to;
        confetti.Celebrate(60);
    }

    protected override void OnApplyModel(WindowFinishRoadCelebrationModel model)
    {
        var (rank, last, finished) = (model.Parameters.Rank, model.Parameters.IsLastRank,
            model.Parameters.ForceShowFinished);
        Look.Title = Text("LB_CONGRATULATIONS");
        Fill(rankGot, rank, "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_CONGRATS_TITLE",
            "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_CONGRATS_DESCRIPTION",
            "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_CONTINUE_BUTTON",
            () => animator.Trigger(last ? FinishedRoad : NewRoadShow));
        Fill(rankNext, rank + 1, "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_NEW_RANK_TITLE",
            "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_NEW_RANK_DESCRIPTION",
            "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_LETS_GO_BUTTON",
            InitiateWindowClosing);
        Fill(noMoreRank, -1, "LB_CONGRATULATIONS", "LB_GLOBAL_EVENT_ROAD_FINISHED_DIALOG_DESCRIPTION",
            "LB_GLOBAL_EVENT_ROAD_RANK_UP_DIALOG_OK_BUTTON", () => OnCloseAndLeaveEventDialog?.Invoke());
        animator.Play(finished ? FinishedRoadShow : GotRoadShow, 0);
    }

    static void Fill(Page page, int medal, string title, string description, string button, Action go)
    {
        page.Medal.SetSpriteIndex(medal);
        (page.Title.Text, page.Description.Text) = (Text(title), Text(description));
        page.Button.SetText(Text(button));
        page.Button.Clicked += go;
    }

    [ViewSample("globalEvent/dialogs/rank_FinishRoadCelebrationDialog")]
    static void Sample(Node node) => Show(node, new WindowFinishRoadCelebrationParameters { Rank = 1 });
}
