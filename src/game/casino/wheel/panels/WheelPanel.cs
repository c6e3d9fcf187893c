using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>A plate beside the wheel, which comes down on its ropes and fades away.</summary>
public abstract class WheelPanel : RectTransformPanel
{
    protected const float Wide = 380, High = 478, Side = 34, Within = Wide - 2 * Side;
    const string Shown = "Shown", Hidden = "hide";

    static readonly Ink joy = new(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4.5f, Drop: 4,
        DropColor: Hue.Sea950);

    protected Animator animator = null!;
    protected Node plate = null!;
    [NotCopied] Delay? gone;

    protected static T Build<T>(Node parent, string name) where T : WheelPanel, new()
    {
        var panel = new Node(name, parent).Place(840, 150, Wide, High).Add<T>();
        panel.plate = Kit.Piece(panel.Node, "Plate", static (c, r) => FortuneWheel.Plate(c, r, rays: true), 92, "wheel plate").Node;
        panel.animator = panel.Node.Add<Animator>();
        panel.animator.State("Rest");
        var home = panel.plate.AnchoredPosition;
        panel.animator.State(Shown, .42).Move(panel.plate, Ease.OutBack, (0, home + new Vector2(0, 130)), (.42, home))
            .Fade(panel.plate, Ease.OutQuad, (0, 0), (.2, 1));
        panel.animator.State(Hidden, .16).Fade(panel.plate, Ease.InQuad, (0, 1), (.16, 0));
        panel.Node.Active = false;
        return panel;
    }

    protected static Label Title(Node plate, string name = "Title", float size = 46) =>
        Kit.Text(plate, "", Fonts.Display.At(size), joy, name: name).At(16, 22, Wide - 32, 64);

    protected static Button Press(Node plate, string name, ButtonHue hue, float top) =>
        Kit.Button(plate, "", hue, size: 24, name: name).At(Side, top, Within, 62);

    /// <summary>A button whose words have a coin among them.</summary>
    protected static (Button Button, Label Label) CoinButton(Node plate, string name, ButtonHue hue, float top)
    {
        var button = Kit.BareButton<Button>(plate, hue, name: name).At(Side, top, Within, 62);
        var label = Kit.Text(button.Node.Get<ButtonLook>()!.Face, "", Fonts.Button.At(24), hue.Ink).Inside(12, 0, 12);
        label.Rich = true;
        return (button, label);
    }

    protected void Appear()
    {
        gone?.Cancel();
        Node.Active = true;
        animator.Play(Shown, 0);
    }

    /// <summary>Its buttons must not be pressed any more.</summary>
    protected void Leave(double seconds = 1)
    {
        if (!Node.Active) return;
        animator.Trigger(Hidden);
        gone?.Cancel();
        gone = Delay.Call(seconds, () =>
        {
            if (!Destroyed) Node.Active = false;
        });
    }

    protected override void OnDestroy() => gone?.Cancel();

    /// <summary>"Collect" with the amount.</summary>
    internal static string CollectText(long value) => Text("LB_WOF_COLLECT_COINS")
        .Replace("<coins>", " <sprite name=\"coin\">" + Bingo.Coins.CoinsExtensions.MoneyToString(value));
}
