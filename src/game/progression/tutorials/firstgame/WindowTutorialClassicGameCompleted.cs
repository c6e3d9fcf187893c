using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Tutorial.ClassicGame;

public class WindowTutorialClassicGameCompletedModel : WindowModel;

/// <summary>The first game is won.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowTutorialClassicGameCompletedController
    : WindowController<WindowTutorialClassicGameCompletedView, WindowTutorialClassicGameCompletedModel>;

public class WindowTutorialClassicGameCompletedView : WindowView<WindowTutorialClassicGameCompletedModel>
{
    [ViewTemplate("Mobile/Tutorials/GameCore/TutorialCompletedDialog")]
    static Node Build()
    {
        var view = Build<WindowTutorialClassicGameCompletedView>("", 520, 356, close: false, good: true);
        var body = view.Look.Content;
        Kit.Art(body, "puffin-cheer").At(0, 6, 138, 184);
        var words = Kit.Speech(body, "", 46);
        words.Localize("LB_TUTORIAL_COMPLETED_DIALOG_DESCRIPTION1");
        words.Node.Parent!.At(166, 8, 300, 92);
        Kit.Paragraph(body, "", Fonts.Strong, Hue.InkSoft, Align.Center).At(166, 122, 300, 66)
            .Localize("LB_TUTORIAL_COMPLETED_DIALOG_DESCRIPTION2");
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Green, size: 23).At(90, 206, 292, 54);
        view.CloseWindowButton.Caption().Localize("LB_CONTINUE");
        return view.Node;
    }

    protected override void OnApplyModel(WindowTutorialClassicGameCompletedModel model)
        => Look.Title = Text("LB_TUTORIAL_COMPLETED_DIALOG_TITLE");

    protected override bool Closes(Key key) => key is Key.Escape or Key.Enter;

    [ViewSample("Mobile/Tutorials/GameCore/TutorialCompletedDialog")]
    static void Sample(Node node) => Show(node);
}
