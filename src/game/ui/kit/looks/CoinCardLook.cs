using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>An offer of the coin shop, 230 × 506 units: the pile, the amount on a sign, the reasons for more coins, the price.</summary>
public sealed class CoinCardLook : Component
{
    Caption? coins, before;
    Label? more;
    Node? reasons, line;
    int count;

    public Button Buy { get; private set; } = null!;
    public Button Info { get; private set; } = null!;
    public string Coins { set => coins!.Text = value; }
    public string More { set => more!.Text = value; }

    /// <summary>The amount without the extra coins, struck out; empty for none.</summary>
    public string Before
    {
        set
        {
            before!.Text = value;
            before.Node.Active = line!.Active = value != "";
            line.Size = new(Kit.Measure(value, Fonts.Strong) + 6, 2.4f);
        }
    }

    /// <param name="pile">1 to 5, from a bucket to a boat.</param>
    public CoinCardLook Build(int pile, SKColor tone, bool best)
    {
        Kit.Piece(Node, "Sheet", (c, r) => CoinCard.Sheet(c, r, tone, "coins-" + pile, best), best ? 44 : 24, ("coin card", tone, pile, best));
        coins = Amount(Node, 180, 52);
        before = Kit.Caption(Node, "coin", "", Fonts.Strong, Hue.InkSoft, iconSize: 20, gap: 6, name: "Before").At(14, 238, 202, 22);
        line = Kit.Piece(Node, "Line", static (c, r) => c.Round(r, 1, Hue.Coral), 0, "struck").Node;
        line.Dock(.5f, 1, 13, -248, 10, 2.4f);
        reasons = Kit.Piece(Node, "Reasons", static (c, r) => CoinCard.Reasons(c, r), 0, "reasons").At(10, 266, 210, 166).Node;
        more = Kit.Text(reasons, "", Fonts.Strong.At(18), Hue.Hex(0x9B2420), name: "More").At(10, 3, 166, 30);
        Info = Kit.IconButton(reasons, "info", round: true, fill: .8f, name: "Info").At(177, 4, 28, 28);
        Buy = Kit.Button(Node, "", ButtonHue.Green, size: 25, name: "Buy").At(12, 440, 206, 56);
        Before = "";
        return this;
    }

    internal static Caption Amount(Node card, float top, float height) =>
        Kit.Caption(Kit.Sign(card, "Amount", bolts: false).At(14, top, 202, height), "coin", "", Fonts.Amount.At(31), Hue.SunLight, iconSize: 37, gap: 5).Inside(8, 0, 8);

    /// <summary>One of up to three reasons. Faint: the player could have it.</summary>
    public Node Add(string icon, string percent, string tag = "", bool faint = false)
    {
        var row = Kit.Piece(reasons!, "Reason", static (c, r) => c.Round(r, 9, Hue.Paper0.A(.9f)), 0, "reason").At(5, 36 + count++ * 42, 200, 39).Node;
        Kit.Icon(row, icon).Centred(20, 19.5f, 30).Alpha = faint ? .5f : 1;
        Kit.Text(row, percent, Fonts.Heading, Hue.Ink, Align.Left).At(40, 0, 84, 39);
        if (tag != "") Kit.Tag(row, tag).Node.Dock(1, .5f, -8, 0);
        return row;
    }

    /// <summary>A pennant at the upper left corner, such as "SALE".</summary>
    public void Flag(string text) => Kit.Piece(Node, "Flag", (c, r) => CoinCard.Flag(c, 6, 0, text), 12, ("flag", text)).At(-6, 14, CoinCard.FlagWidth(text) + 6, 30);

    /// <summary>A cockade at the upper right corner with one or two words.</summary>
    public void Sticker(string text) => Kit.Piece(Node, "Sticker", (c, r) => CoinCard.Rosette(c, r.MidX, r.MidY, text), 20, ("sticker", text)).Centred(194, 36, 96);
}
