using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>A stage with the host, a word of joy, and what was won on a sign.</summary>
public sealed class TriumphLook : Component
{
    const float PuffinRatio = 229 / 172f;

    Node? stage, sign, puffin;
    Label? word, said;
    Caption? coins;
    Particles? confetti;

    public string Word { set => word!.Text = value; }

    /// <summary>On the sign before the coins; alone, it stands in the middle.</summary>
    public string Said { set { said!.Text = value; Arrange(); } }
    public string Coins { set { coins!.Text = value; coins.Node.Active = value != ""; Arrange(); } }

    public TriumphLook Build()
    {
        stage = Kit.Stage(Node, radius: 20);
        puffin = Kit.Art(stage, "puffin").Node;
        confetti = Kit.Confetti(stage);
        word = Kit.Text(stage, "", Fonts.Display.At(46), new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4, Drop: 4, DropColor: Hue.Sea950), name: "Word");
        sign = Kit.Sign(stage, "Sign", 16, bolts: false);
        said = Kit.Text(sign, "", Fonts.Heading, Hue.Cream, Align.Left, "Said");
        coins = Kit.Caption(sign, "coin", "", Fonts.Amount.At(42), Hue.SunLight, Align.Left, 46, 7, "Coins");
        Arrange();
        return this;
    }

    /// <summary>Word and sign spring up, confetti flies.</summary>
    public void Play()
    {
        confetti!.Celebrate(90);
        word!.Node.ScaleTo(1, .5).From(new(.2f)).Ease(Ease.OutBack).RealTime();
        sign!.ScaleTo(1, 1).From(new(.5f)).Ease(Ease.OutElastic).RealTime();
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (sign == null) return;
        float w = Node.Size.X, h = Node.Size.Y, high = h - 124;
        word!.At(14, 10, w - 28, 54);
        puffin!.Place((w - high / PuffinRatio) / 2, 64, high / PuffinRatio, high);
        sign.Place(18, h - 88, w - 36, 72);
        var (room, gap) = (w - 36 - 32, 12f);
        float text = Math.Min(Kit.Measure(said!.Text, said.Style) + 1, room), amount = coins!.Node.Active ? Math.Min(Kit.Measure(coins.Text, coins.Style) + 54, room - text - gap) : 0;
        var left = (w - 36 - text - amount - (amount > 0 ? gap : 0)) / 2;
        said.At(left, 0, text, 72);
        coins.At(left + text + gap, 0, Math.Max(0, amount), 72);
    }
}
