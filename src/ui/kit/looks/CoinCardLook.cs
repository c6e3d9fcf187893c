using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>An offer of the coins shop, 230 × 506 units: the goods on a stage, how many on a sign, words, the price.</summary>
public class ShopCardLook : Component
{
    Caption? amount, before;
    Label? words;
    Node? line;

    Button? ground;

    public Button Buy { get; private set; } = null!;

    /// <summary>The whole card can be pressed, if anybody asks for this.</summary>
    public Button Ground
    {
        get
        {
            if (ground != null) return ground;
            var sheet = Node.Find("Sheet")!;
            sheet.Get<Still>()!.HitTarget = true;
            return ground = sheet.Add<Button>();
        }
    }

    public string Amount { set => amount!.Text = value; }

    /// <summary>Below the sign, up to four lines.</summary>
    public string Words { set => words!.Text = value; }

    /// <summary>What it was before, struck out; empty for none.</summary>
    public string Before
    {
        set
        {
            before!.Text = value;
            before.Node.Active = line!.Active = value != "";
            line.Size = new(Kit.Measure(value, Fonts.Strong) + 6, 2.4f);
        }
    }

    /// <param name="icon">On the sign.</param>
    /// <param name="beforeAt">Where the previous amount or price stands.</param>
    internal void Build(SKColor tone, bool best, object key, Action<SKCanvas, SKRect> goods, string icon, float beforeAt)
    {
        Kit.Piece(Node, "Sheet", (c, r) => CoinCard.Sheet(c, r, tone, best, stage => goods(c, stage)), best ? 44 : 24,
            ("shop card", tone, best, key));
        amount = Kit.Caption(Kit.Sign(Node, "Amount", bolts: false).At(14, 180, 202, 52), icon, "", Fonts.Amount.At(31), Hue.SunLight,
            iconSize: 37, gap: 5).Inside(8, 0, 8);
        words = Kit.Paragraph(Node, "", Fonts.Strong, Hue.Ink, Align.Center, "Words").At(16, 248, 198, 92);
        before = Kit.Caption(Node, icon == "coin" ? icon : "", "", Fonts.Strong, Hue.InkSoft, iconSize: 20, gap: 6, name: "Before")
            .At(14, beforeAt, 202, 22);
        line = Kit.Piece(Node, "Line", static (c, r) => c.Round(r, 1, Hue.Coral), 0, "struck").Node;
        line.Dock(.5f, 1, icon == "coin" ? 13 : 0, -beforeAt - 10, 10, 2.4f);
        Buy = Kit.Button(Node, "", ButtonHue.Green, size: 25, name: "Buy").At(12, 440, 206, 56);
        Before = "";
    }

    /// <summary>A pennant at the upper left corner, such as "SALE".</summary>
    public void Flag(string text) => Kit.Piece(Node, "Flag", (c, r) => CoinCard.Flag(c, 6, 0, text), 12, ("flag", text))
        .At(-6, 14, CoinCard.FlagWidth(text) + 6, 30);

    /// <summary>A cockade at the upper right corner with one or two words.</summary>
    public void Sticker(string text)
        => Kit.Piece(Node, "Sticker", (c, r) => CoinCard.Rosette(c, r.MidX, r.MidY, text), 20, ("sticker", text)).Centred(194, 36, 96);
}

/// <summary>Coins, and the reasons why there are more of them.</summary>
public sealed class CoinCardLook : ShopCardLook
{
    readonly List<(Label Percent, Node Details, Node? Tag)> rows = [];
    Label? more;
    Node? reasons;
    bool open;

    public Button Info { get; private set; } = null!;
    public string Coins { set => Amount = value; }
    public string More { set => more!.Text = value; }

    /// <summary>The reasons say what they are and how many coins they bring.</summary>
    public bool Open
    {
        get => open;
        set
        {
            open = value;
            foreach (var row in rows) Dress(row);
        }
    }

    /// <param name="pile">1 to 5, from a bucket to a boat.</param>
    public CoinCardLook Build(int pile, SKColor tone, bool best)
    {
        Build(tone, best, pile, (c, stage) => c.Art("coins-" + pile, Brush.Rect(stage.MidX - 95, stage.Top + 26, 190, 152)), "coin", 238);
        reasons = Kit.Piece(Node, "Reasons", static (c, r) => CoinCard.Reasons(c, r), 0, "reasons").At(10, 266, 210, 166).Node;
        more = Kit.Text(reasons, "", Fonts.Strong.At(18), Hue.Hex(0x9B2420), name: "More").At(10, 3, 166, 30);
        Info = Kit.IconButton(reasons, "info", round: true, fill: .8f, name: "Info").At(177, 4, 28, 28);
        return this;
    }

    /// <summary>One of up to three reasons. Faint: the player could have it.</summary>
    public void Add(string icon, string percent, string tag = "", bool faint = false, string text = "", string coins = "")
    {
        var row = Kit.Piece(reasons!, "Reason", static (c, r) => c.Round(r, 9, Hue.Paper0.A(.9f)), 0, "reason")
            .At(5, 36 + rows.Count * 42, 200, 39).Node;
        Kit.Icon(row, icon).Centred(20, 19.5f, 30).Alpha = faint ? .5f : 1;
        var details = Kit.Group(row, "Details");
        Kit.Text(details, text, Fonts.Small, Hue.InkSoft, Align.Left).At(94, coins == "" ? 8 : 3, 103, coins == "" ? 22 : 17);
        Kit.Text(details, coins, Fonts.Label.At(14), Hue.Ink, Align.Left, "Coins").At(94, 19, 103, 17);
        rows.Add((Kit.Text(row, percent, Fonts.Heading, Hue.Ink, Align.Left), details,
            tag == "" ? null : Kit.Tag(row, tag).Node.Dock(1, .5f, -8, 0)));
        Dress(rows[^1]);
    }

    void Dress((Label Percent, Node Details, Node? Tag) row)
    {
        (row.Percent.Style, row.Details.Active) = (Fonts.Heading.At(open ? 18 : 21), open);
        row.Percent.At(open ? 38 : 40, 0, open ? 54 : 84, 39);
        if (row.Tag != null) row.Tag.Active = !open;
    }
}
