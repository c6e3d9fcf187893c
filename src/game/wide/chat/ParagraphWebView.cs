using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

public class ParagraphWeb : Paragraph
{
    public ParagraphWeb(TextPane textPane) : base(textPane) => view = ParagraphWebView.Create();
}

/// <summary>
/// A line on a slip of paper: who, and what he says. The player's own slips hang at the right. He chooses how large the letters are.
/// </summary>
public class ParagraphWebView : ParagraphView
{
    const float Inset = 10, Above = 8, Below = 5, Smallest = 15, Step = 3;

    Still paper = null!;

    public static ParagraphWebView Create()
    {
        var node = new Node("Paragraph") { Pivot = new(0, 1) };
        var view = node.Add<ParagraphWebView>();
        view.paper = Kit.Piece(node, "Slip", static (_, _) => { });
        view.paper.HitTarget = true;
        view.text = Words(view.paper.Node, Fonts.Body, Hue.Ink);
        return view;
    }

    public override void Init(Paragraph paragraph, float width)
        => Write(paragraph, width, Math.Clamp(Service<ChatUserConfig>().ChatFontSize.Value, 0, 2));

    void Write(Paragraph paragraph, float width, int larger)
    {
        var size = Smallest + Step * larger;
        // What nobody says is gray, and would be lost in thin letters.
        var style = string.IsNullOrEmpty(paragraph.PlayerName) ? Fonts.Strong : Fonts.Body;
        SetSize(style.At(size), MathF.Round(size * 1.25f));
        var (words, rows) = Write(paragraph.Segments.SelectMany(Colon), width - 2 * Inset);
        var (wide, height) = (words + 2 * Inset, Math.Max(1, rows) * RowHeight + Above + Below);
        // Slips lie nearer to each other than boxes.
        Node.Size = new(width, height - 3);
        var own = paragraph.IsMine;
        paper.Show((c, r) => Recipes.Chat.Slip(c, r, own), 4, ("slip", own));
        paper.At(own ? width - wide : 0, 0, wide, height);
        text.At(Inset, Above, words + Slack, rows * RowHeight);
        Animate();
    }

    static IEnumerable<Segment> Colon(Segment segment)
        => segment is PlayerSegment name ? [name, new TextSegment(": ", name.Color, name.Bold)] : [segment];

    internal static void Say(Node pane, string player, string words, bool own = false)
    {
        var line = new ParagraphWeb(null!) { IsMine = own, PlayerName = player };
        line.AddPlayer(player, new(0x1368C5), true, null);
        line.AddText(words, new(0x333333), false);
        ((ParagraphWebView)line.View!).Write(line, 292, 0);
        line.View.Node.SetParent(pane);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (At(e).Segment is PlayerSegment name) name.OnPlayerNameClick(text.Node);
        else base.OnPointerClick(e);
    }
}

/// <summary>A boxed line in the narrower column.</summary>
public class AnnouncementParagraphWebView : AnnouncementParagraphMobileView
{
    protected override float Margin => 0;

    /// <summary>Wins are golden in this column.</summary>
    protected override Notice Dress(Notice kind) => kind == Notice.Win ? Notice.Game : kind;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("Announcement") { Pivot = new(0, 1) };
        node.Add<AnnouncementParagraphWebView>();
        return node;
    }
}
