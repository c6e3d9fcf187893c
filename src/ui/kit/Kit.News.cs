using SkiaSharp;

namespace Orb.Game.Kit;

// What articles and events are marked with.
public static partial class Kit
{
    /// <summary>The teal of what leads on.</summary>
    static readonly SKColor lead = Hue.Hex(0x0F6A86);

    /// <summary>A heart and how many there are. Green: the player's own is among them.</summary>
    public static Button Like(Node parent, Action? clicked = null, string name = "Like")
    {
        var node = new Node(name, parent);
        var ground = Piece(node, "Ground", static (_, _) => { }).Inside();
        ground.HitTarget = true;
        Text(node, "", Fonts.Strong, Hue.Ink, name: "Count");
        var button = node.Add<Button>();
        button.Clicked = clicked;
        return button;
    }

    public static void ShowLikes(this Button like, int count, bool liked)
    {
        like.Node.Find("Ground")!.Get<Still>()!.Show((c, r) =>
        {
            c.Shadow(r, r.Height / 2, 2, 4, .3f);
            c.Round(r, r.Height / 2, liked ? [Hue.Hex(0xD9FA9C), Hue.Hex(0xB0F437)] : [SKColors.White, Hue.Paper200]);
            c.Rim(r, r.Height / 2, 1.8f, liked ? Hue.Hex(0x5E9A12) : Hue.Paper500.A(.8f));
            c.Icon("heart", r.Left + r.Height * .56f, r.MidY, r.Height * .74f, liked ? 1 : .45f);
        }, 10, ("like", liked));
        var label = like.Node.Find("Count")!.Get<Label>()!;
        label.Text = count.ToString();
        label.Inside(like.Node.Size.Y * .95f, 0, 8);
    }

    /// <summary>A red ribbon over the left edge of a card, with a word such as "New".</summary>
    public static Still Ribbon(Node card, string text, float y = 14, string name = "Ribbon") =>
        Piece(card, name, (c, r) => Recipes.CoinCard.Flag(c, 6, 0, text), 12, ("flag", text))
            .At(-6, y, Recipes.CoinCard.FlagWidth(text) + 6, 30);

    /// <summary>Something happens right now. Its right upper corner is given.</summary>
    public static Node Live(Node parent, string text, float right, float top, string name = "Live")
    {
        var width = MathF.Ceiling(Measure(text, Fonts.Button.At(16))) + 38;
        var badge = Piece(parent, name, static (c, r) =>
        {
            c.Shadow(r, 14, 2, 5, .4f);
            c.Round(r, 14, Hue.Danger);
            c.Disc(r.Left + 15, r.MidY, 5, SKColors.White);
        }, 10, "live").Node.Dock(1, 1, -right, -top, width, 28);
        Text(badge, text, Fonts.Button.At(16), SKColors.White).Inside(25, 0, 8);
        return badge;
    }

    /// <summary>Words that lead on, without being a button of their own.</summary>
    public static Label Lead(Node parent, string text, float size = 15, string name = "Lead")
        => Text(parent, text, Fonts.Strong.At(size), lead, Align.Right, name);

    /// <summary>A card of paper that can be pressed as a whole.</summary>
    public static Button PaperCard(Node parent, float radius = 16, bool raised = true, string name = "Card")
    {
        var node = new Node(name, parent);
        var ground = Piece(node, "Ground", (c, r) =>
        {
            if (raised) c.Shadow(r, radius, 4, 9, .35f);
            c.Round(r, radius, raised ? SKColors.White : Hue.Paper0, Hue.Paper100);
            c.Rim(r, radius, 1.6f, Hue.Paper300);
        }, raised ? 20 : 0, ("paper card", radius, raised)).Inside();
        ground.HitTarget = true;
        return node.Add<Button>();
    }
}
