using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.GlobalEvent;

public class WindowMissionsInfoModel : WindowModel;

/// <summary>How to get points.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowMissionsInfoController : WindowController<WindowMissionsInfoView, WindowMissionsInfoModel>;

public class WindowMissionsInfoView : WindowView<WindowMissionsInfoModel>
{
    const float Width = 430, RowHeight = 62, Gap = 8;
    static readonly string[] icons = ["card", "trophy", "regatta", "gift"];

    [ViewTemplate("globalEvent/dialogs/eventMissions")]
    static Node Build() => Build<WindowMissionsInfoView>("", Width + 48, 300).Node;

    protected override void OnApplyModel(WindowMissionsInfoModel model)
    {
        Look.Title = Text("LB_GLOBAL_MISSION_EVENT_HOW_TO_GET_DIALOG_TITLE");
        // One way after the other, with semicolons between them.
        var ways = Text("LB_GLOBAL_MISSION_EVENT_HOW_TO_GET_DIALOG_DESC").Split(';', StringSplitOptions.TrimEntries);
        for (var i = 0; i < ways.Length; i++)
        {
            var row = Kit.Row(Look.Content, i, RowHeight, name: "Way").At(0, i * (RowHeight + Gap), Width, RowHeight)
                .Node;
            Kit.Icon(row, icons[i % icons.Length], shadow: true).Centred(38, RowHeight / 2, 42);
            var text = Kit.Paragraph(row, ways[i], Fonts.Body, Hue.Ink).Inside(72, 4, 14, 4);
            text.Upright = Upright.Middle;
        }
        Look.Node.SizeDelta = new(Width + 48, 88 + ways.Length * (RowHeight + Gap) - Gap);
    }

    [ViewSample("globalEvent/dialogs/eventMissions")]
    static void Sample(Node node) => Show(node);
}
