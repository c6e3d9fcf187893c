using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarWelcomeWindowModel : WindowModel;

/// <summary>Explains the calendar in five steps.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class RetentionCalendarWelcomeWindowController
    : WindowController<RetentionCalendarWelcomeWindowView, RetentionCalendarWelcomeWindowModel>
{
    protected override void OnApplyView(RetentionCalendarWelcomeWindowView view) => view.OnSkip += view.SkipTutorial;
}

public class RetentionCalendarWelcomeWindowView : WindowView<RetentionCalendarWelcomeWindowModel>
{
    const float Left = 236, Width = 460, Step = 78;
    const double Pause = .6, Fade = .3;

    static readonly (string Icon, string Text)[] said =
    [
        ("calendar", "LB_RETENTION_CALENDAR_HELP_COME_ONLINE_1"), ("gift", "LB_RETENTION_CALENDAR_HELP_CLAIM_GIFT_2"),
        ("ball", "LB_RETENTION_CALENDAR_HELP_PLAY_BINGO_3"), ("clock", "LB_RETENTION_CALENDAR_HELP_COME_BACK_4"),
        ("chest", "LB_RETENTION_CALENDAR_HELP_MORE_GIFTS_5"),
    ];

    Animator animator = null!;
    Button skip = null!;

    public event Action? OnSkip;

    [ViewTemplate("RetentionCalendarWelcomePopup")]
    static Node Build()
    {
        var view = Build<RetentionCalendarWelcomeWindowView>("", Left + Width + 48, said.Length * Step + 164,
            close: false);
        var body = view.Look.Content;
        Kit.Art(Kit.Outlook(body).At(0, 0, 212, said.Length * Step + 68), "puffin-cheer", name: "Host").Node
            .Dock(.5f, 0, 3, 21, 212, 283);
        var next = view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Continue");
        next.Node.Dock(0, 0, Left, 0, Width, 56);
        next.Caption().Localize("LB_CONTINUE");
        view.skip = Kit.Button(body, "", ButtonHue.Gray, size: 18, name: "Skip");
        view.skip.Node.Dock(0, 0, Left, 0, Width, 56);
        view.skip.Caption().Localize("LB_SKIP");

        // The steps come one after the other.
        view.animator = body.Add<Animator>();
        view.animator.RealTime = true;
        var end = said.Length * Pause;
        var introduction = view.animator.State("Introduction", end).Then("Skip").Active(next.Node, false)
            .Active(view.skip.Node);
        view.animator.State("Skip").Active(next.Node).Active(view.skip.Node, false);
        view.animator.Intro("Introduction");
        for (var i = 0; i < said.Length; i++)
        {
            var step = Kit.Paper(body, "Step" + (i + 1)).At(Left, i * Step, Width, Step - 10);
            Kit.Icon(step, said[i].Icon, shadow: true).Centred(42, (Step - 10) / 2, 48);
            var words = Kit.Paragraph(step, "", Fonts.Strong, Hue.Ink).Inside(82, 6, 14, 6);
            words.Upright = Upright.Middle;
            words.Localize(said[i].Text);
            introduction.Fade(step, Ease.Linear, (0, 0), (i * Pause, 0), (i * Pause + Fade, 1));
        }
        return view.Node;
    }

    protected override void OnApplyModel(RetentionCalendarWelcomeWindowModel model)
    {
        Look.Title = Text("LB_RETENTION_CALENDAR_HELP_TITLE");
        skip.Clicked = () => OnSkip?.Invoke();
    }

    public void SkipTutorial() => animator.Trigger("Skip");

    [ViewSample("RetentionCalendarWelcomePopup")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<RetentionCalendarWelcomeWindowView>()!.SkipTutorial();
    }
}
