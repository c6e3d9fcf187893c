using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Asks whether the player knows it all, over what was on the screen.</summary>
public class TutorialObjectWindowSkipConfirm : TutorialObject<TutorialObjectTransform>
{
    Button buttonOk = null!, buttonCancel = null!;

    [ViewTemplate("tutorial/TutorialObjectWindowSkipConfirm")]
    static Node Build()
    {
        var node = new Node("SkipConfirm") { Active = false }.Stretch();
        var confirm = node.Add<TutorialObjectWindowSkipConfirm>();
        confirm.behindHighlight = false;
        // Above what the player was to press.
        node.Add<Canvas>().Sort(TutorialScreenView.Layer, 5000);
        var ground = new Node("Background", node).Stretch();
        ground.Add<HitArea>();
        ground.Add<Blur>().Veil = Hue.Sea950.A(.45f);
        var window = Kit.Window(Kit.Group(node, "Body"), "", 460, 320);
        window.Node.Name = "Window";
        Kit.Art(window.Content, "puffin").At(-4, 4, 118, 157);
        var words = Kit.Speech(window.Content, "", 60);
        words.Localize("LB_SKIP_TUTORIAL_QUESTION");
        words.Node.Parent!.At(136, 20, 276, 110);
        confirm.buttonCancel = Kit.Button(window.Content, "", ButtonHue.Green, name: "Cancel").At(0, 176, 200, 52);
        confirm.buttonCancel.Caption().Localize("LB_CONTINUE");
        confirm.buttonOk = Kit.Button(window.Content, "", ButtonHue.Red, name: "Ok").At(212, 176, 200, 52);
        confirm.buttonOk.Caption().Localize("LB_SKIP_TUTORIAL");
        confirm.animator = TutorialPieces.Motion(node);
        return node;
    }

    /// <summary>It always fills the screen.</summary>
    public override void SetupTransform(TutorialObjectTransform record) { }

    public Routine PlayAnimationShow(Action confirm, Action cancel)
    {
        Node.GetInChildren<WindowLook>(inactive: true)!.Title = Text("LB_GAME_NAME");
        Answer(buttonOk, confirm);
        Answer(buttonCancel, cancel);
        Node.Index = int.MaxValue;
        return Play(showAnimation, stay: true, realtime: true);
    }

    /// <summary>Counts once.</summary>
    static void Answer(Button button, Action answer)
    {
        button.Interactable = true;
        button.Clicked = () =>
        {
            button.Interactable = false;
            answer();
        };
    }

    public override Routine PlayAnimationHide() => Play(hideAnimation, stay: false, realtime: true);
}
