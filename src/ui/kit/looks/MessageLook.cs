using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>Something said aloud, on a plate as wide as its words and around the middle of its node. A win has bulbs.</summary>
public sealed class MessageLook : Component, IText
{
    Still plate = null!;
    Label label = null!;
    Node? bulbs;
    bool won;

    /// <summary>May have tags: amounts stand behind their coin.</summary>
    public string Text
    {
        get => label.Text;
        set
        {
            if (label.Text == value) return;
            label.Text = value;
            Arrange();
        }
    }

    /// <summary>Words of a wider scale may come: the plate leaves them so much room.</summary>
    public float MaxWidth { get; set; } = 900;

    public MessageLook Build(string text, bool win)
    {
        won = win;
        plate = Kit.Piece(Node, "Plate", (c, r) =>
        {
            if (won) c.Glow(r, r.Height / 2, 2, 26, Hue.Sun);
            Panel.Sign(c, r, r.Height / 2, bolts: false);
        }, won ? 42 : 12, ("message", won));
        if (won) (bulbs = Kit.Group(plate.Node, "Bulbs")).Add<BulbsLook>().Show(Recipes.Kiosk.SignBulbs, "message bulbs");
        label = Kit.Text(plate.Node, text, Fonts.Subtitle.At(won ? 27 : 23), new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950));
        label.Rich = true;
        Arrange();
        return this;
    }

    protected override void OnWake() => Arrange();

    void Arrange()
    {
        if (label == null) return;
        var high = won ? 58 : 46;
        var width = MathF.Ceiling(Math.Min(MaxWidth, label.PreferredSize().X + 62));
        plate.Node.Dock(.5f, .5f, 0, 0, width, high);
        label.Inside(28, 0, 28);
        bulbs?.Stretch(high / 2, 0, high / 2);
    }
}
