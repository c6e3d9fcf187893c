using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarLostStreakWindowModel : WindowModel;

/// <summary>The player has missed a day, and starts over.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class RetentionCalendarLostStreakWindowController
    : WindowController<RetentionCalendarLostStreakWindowView, RetentionCalendarLostStreakWindowModel>;

public class RetentionCalendarLostStreakWindowView : WindowView<RetentionCalendarLostStreakWindowModel>
{
    const float Width = 430;

    [ViewTemplate("RetentionCalendarLostStreakWindow")]
    static Node Build()
    {
        var view = Build<RetentionCalendarLostStreakWindowView>("", Width + 48, 330, close: false);
        var body = view.Look.Content;
        Kit.Art(body, "puffin", shadow: true, name: "Host").At(0, 4, 126, 168);
        var words = Kit.Speech(body, "", 60, "Message");
        words.Node.Parent!.At(138, 16, Width - 138, 136);
        words.Localize("LB_RETENTION_CALENDAR_BROKEN_STREAK_DESCRIPTION");
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Continue");
        view.CloseWindowButton.Node.Dock(0, 0, 0, 0, Width, 56);
        view.CloseWindowButton.Caption().Localize("LB_CONTINUE");
        return view.Node;
    }

    protected override void OnApplyModel(RetentionCalendarLostStreakWindowModel model)
        => Look.Title = Text("LB_RETENTION_CALENDAR_BROKEN_STREAK_TITLE");

    [ViewSample("RetentionCalendarLostStreakWindow")]
    static void Sample(Node node) => Show(node);
}
