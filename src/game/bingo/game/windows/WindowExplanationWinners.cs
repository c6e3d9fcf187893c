using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Game;

public class WindowExplanationWinnersModel : WindowModel;

/// <summary>Explains how to read the results of a round.</summary>
[WindowLayer(WindowLayer.Default)]
public class WindowExplanationWinnersController : WindowController<WindowExplanationWinnersView, WindowExplanationWinnersModel>;

public class WindowExplanationWinnersView : WindowView<WindowExplanationWinnersModel>
{
    [ViewTemplate("dialogs/explanation/ExplanationWinnersDialog")]
    static Node Build()
    {
        var view = Build<WindowExplanationWinnersView>("", 500, 290);
        var body = view.Look.Content;
        void Row(float y, string icon, string key)
        {
            var row = Kit.Row(body, 0, 88).At(0, y, 452, 88).Node;
            Kit.Icon(row, icon).Centred(46, 44, 56);
            var text = Kit.Paragraph(row, "", Fonts.Strong, Hue.Ink).Inside(92, 8, 16, 8);
            text.Upright = Upright.Middle;
            text.Localize(key);
        }
        Row(4, "trophy", "LB_PRIZE_EXPLANATION_LABEL");
        Row(104, "coin", "LB_PRIZE_EXPLANATION_LABEL_COIN");
        return view.Node;
    }

    protected override void OnApplyModel(WindowExplanationWinnersModel model)
        => Look.Title = Text("LB_RESULT_DIALOG_TITLE");

    [ViewSample("dialogs/explanation/ExplanationWinnersDialog")]
    static void Sample(Node node) => Show(node);
}
