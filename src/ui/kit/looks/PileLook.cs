using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>An offer of some bingo cards with its button; about 287 × 233 units, higher and wider if there is room.</summary>
public sealed class PileLook : Component
{
    Still? ground, fan;
    Label? count;
    Caption? price;
    int tone, cards = 1, free;
    bool wide;

    public Button Buy { get; private set; } = null!;

    /// <summary>"6X", or whatever tells how many cards there are.</summary>
    public string Text { get => count!.Text; set => count!.Text = value; }

    /// <summary>What the button says; its icon says what the player pays with.</summary>
    public string Price { get => price!.Text; set => price!.Text = value; }
    public string Icon { get => price!.Icon; set => price!.Icon = value; }

    /// <summary>The colour of the ground, from the smallest offer (0) to the largest.</summary>
    public int Tone
    {
        get => tone;
        set
        {
            tone = Math.Clamp(value, 0, CardPile.Tones.Length - 1);
            Dress();
        }
    }

    /// <summary>The pictured cards, and how many of them are free.</summary>
    public (int Cards, int Free) Pictured
    {
        get => (cards, free);
        set
        {
            if ((cards, free) == value) return;
            (cards, free) = value;
            Dress();
        }
    }

    /// <summary>Cards of ninety balls.</summary>
    public bool Wide { get => wide; set { if (SetField(ref wide, value)) Dress(); } }

    public PileLook Build()
    {
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        fan = Kit.Piece(Node, "Cards", static (_, _) => { });
        count = Kit.Text(Node, "", Fonts.Display.At(54), default, name: "Count");
        Buy = Kit.Button(Node, "", ButtonHue.Green, icon: "coin", size: 25, name: "Buy");
        price = Buy.Caption();
        Dress();
        Arrange();
        return this;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Dress()
    {
        if (ground == null) return;
        var (colour, all, gift) = (CardPile.Tones[tone], cards, free);
        Recipe picture = wide ? (c, r) => CardPile.Heap(c, r, all, gift) : (c, r) => CardPile.Fan(c, r, all, gift);
        ground.Show((c, r) => CardPile.Ground(c, r, colour, gift > 0), gift > 0 ? 30 : 16, ("card pile", tone, gift > 0));
        fan!.Show(picture, 24, ("card fan", wide, Math.Min(all, 6), gift == 0 ? 0 : gift * 100 / all));
        count!.Ink = new Ink(Hue.Paper0, Edge: colour.Darker(.62f), EdgeWidth: 3, Drop: 2.5f);
    }

    void Arrange()
    {
        if (ground == null) return;
        float w = Node.Size.X, h = Node.Size.Y, k = Math.Clamp(Math.Min(w / 287, h / 233), .5f, 1.6f), button = Math.Clamp(54 * k, 44, 62);
        // Cards and number stay together in the middle of what the button leaves.
        float left = w / 2 - 143.5f * k, middle = (h - button - 12) / 2 + 1;
        fan!.Node.Place(left, middle - 85 * k, 200 * k, 168 * k);
        count!.Style = Fonts.Display.At(54 * k);
        count.Node.Place(left + 190 * k, middle - 33 * k, 88 * k, 66 * k);
        Buy.Node.Place(14, h - button - 12, w - 28, button);
    }
}
