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
    public string Said
    {
        set
        {
            said!.Text = value;
            Arrange();
        }
    }
    public string Coins
    {
        set
        {
            coins!.Text = value;
            coins.Node.Active = value != "";
            Arrange();
        }
    }

    public TriumphLook Build()
    {
        stage = Kit.Stage(Node, radius: 20);
        puffin = Kit.Art(stage, "puffin").Node;
        confetti = Kit.Confetti(stage);
        word = Kit.Text(stage, "", Fonts.Display.At(46),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4, Drop: 4, DropColor: Hue.Sea950),
            name: "Word");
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
        const float gap = 12, icon = 54;
        float room = w - 36 - 32, text = Kit.Measure(said!.Text, Fonts.Heading) + 1,
            amount = coins!.Node.Active ? Kit.Measure(coins.Text, Fonts.Amount.At(42)) + icon + gap : 0;
        // Long words and great amounts share the sign as well.
        var k = Math.Min(1, room / (text + amount));
        said.Style = Fonts.Heading.At(Fonts.Heading.Size * k);
        coins.Style = Fonts.Amount.At(42 * k);
        coins.IconSize = 46 * k;
        coins.Gap = 7 * k;
        (text, amount) = (text * k + 1, amount * k);
        var left = (w - 36 - text - amount) / 2;
        said.At(left, 0, text, 72);
        coins.At(left + text + gap * k, 0, Math.Max(0, amount - gap * k), 72);
    }
}
