using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>An offer on a bright tile, about 284 × 240 units: its picture, what there is on top, the amount on a sign, the price.</summary>
public sealed class OfferTileLook : Component
{
    const float Margin = 12;

    Still? ground, line;
    Node? sign;
    Caption? amount, before;
    Label? more;
    int tone;
    bool glows, stuck, flagged;

    /// <summary>Where the picture hangs.</summary>
    public Node Picture { get; private set; } = null!;
    public Button Buy { get; private set; } = null!;
    public Button Info { get; private set; } = null!;

    public string Amount
    {
        get => amount!.Text;
        set
        {
            amount!.Text = value;
            Arrange();
        }
    }

    /// <summary>For whoever changes the amount later.</summary>
    public IText Sum => amount!;

    /// <summary>Stands before the amount; empty for none.</summary>
    public string Icon { set => amount!.Icon = value; }

    /// <summary>"+50%", or what else makes it good.</summary>
    public string More
    {
        get => more!.Text;
        set
        {
            more!.Text = value;
            Arrange();
        }
    }

    /// <summary>The amount without what there is on top, struck out; empty for none.</summary>
    public string Before
    {
        get => before!.Text;
        set
        {
            before!.Text = value;
            Arrange();
        }
    }

    /// <summary>The colour, from the smallest offer (0) to the largest.</summary>
    public int Tone
    {
        get => tone;
        set
        {
            tone = Math.Clamp(value, 0, CardPile.Tones.Length - 1);
            Dress();
        }
    }

    /// <summary>The best one shines.</summary>
    public bool Glows { get => glows; set { if (SetField(ref glows, value)) Dress(); } }

    public OfferTileLook Build(string icon)
    {
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        Picture = new Node("Picture", Node);
        more = Kit.Text(Node, "", Fonts.Display, default, name: "More");
        before = Kit.Caption(Node, icon, "", Fonts.Strong, Hue.Ink, iconSize: 20, gap: 5, name: "Before");
        line = Kit.Piece(Node, "Line", static (c, r) => c.Round(r, 1, Hue.CoralDeep), 0, "struck tile");
        sign = Kit.Sign(Node, "Amount", bolts: false);
        amount = Kit.Caption(sign, icon, "", Fonts.Amount.At(26), Hue.SunLight, iconSize: icon == "" ? 0 : 32, gap: 6).Inside(10, 0, 10);
        Buy = Kit.Button(Node, "", ButtonHue.Green, size: 22, name: "Buy");
        Info = Kit.IconButton(Node, "info", round: true, fill: .8f, name: "Info");
        Dress();
        Arrange();
        return this;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Dress()
    {
        if (ground == null) return;
        var (colour, shines) = (CardPile.Tones[tone], glows);
        ground.Show((c, r) => CardPile.Ground(c, r, colour, shines), shines ? 30 : 16, ("offer tile", tone, shines));
        more!.Ink = new Ink(Hue.Paper0, Edge: colour.Darker(.62f), EdgeWidth: 3, Drop: 2);
    }

    void Arrange()
    {
        if (ground == null) return;
        float w = Node.Size.X, h = Node.Size.Y, button = h < 220 ? 44 : 50, plate = 44, top = h - button - plate - 24,
            half = w * (w < 250 ? .42f : .48f);
        // A sticker hangs over the corner; the words stand below it.
        var words = (stuck ? top - 30 : top / 2 + 2) + (before!.Text == "" ? 10 : 0);
        var alone = more!.Text == "" && before!.Text == "";
        Picture.Place(alone ? (w - half) / 2 : Margin, 8, half, top - 14);
        more.Style = Fonts.Display.At(w < 250 ? 27 : 36);
        amount!.Style = Fonts.Amount.At(Kit.Measure(amount.Text, Fonts.Amount.At(26)) > w - 60 ? 19 : 26);
        more.Node.Place(half + 10, words - 40, w - half - 18, 44);
        before.Node.Place(half + 10, words + 2, w - half - 18, 24);
        before.Node.Active = line!.Node.Active = before.Text != "";
        var struck = Kit.Measure(before.Text, Fonts.Strong) + 6;
        line.Node.Place(half + 10 + (w - half - 18 - struck) / 2 + 12, words + 13, struck, 2.4f);
        sign!.Place(Margin, top - 2, w - Margin * 2, plate);
        Buy.Node.Place(Margin, h - button - 10, w - Margin * 2, button);
        Info.Node.Place(8, flagged ? 48 : 8, 30, 30);
    }

    /// <summary>A pennant at the left edge, such as "SALE".</summary>
    public void Flag(string text)
    {
        flagged = true;
        Kit.Piece(Node, "Flag", (c, r) => CoinCard.Flag(c, 6, 0, text), 12, ("flag", text)).At(-6, 10, CoinCard.FlagWidth(text) + 6, 30);
        Arrange();
    }

    /// <summary>A cockade at the upper right corner with one or two words.</summary>
    public void Sticker(string text)
    {
        stuck = true;
        var sticker = Kit.Piece(Node, "Sticker", (c, r) =>
        {
            c.Save();
            c.Scale(.82f, .82f, r.MidX, r.MidY);
            CoinCard.Rosette(c, r.MidX, r.MidY, text);
            c.Restore();
        }, 20, ("small sticker", text)).Node;
        sticker.Dock(1, 1, 12, 20, 80, 80);
        Arrange();
    }
}
