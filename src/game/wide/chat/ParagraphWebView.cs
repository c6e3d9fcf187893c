using Orb.Game.Kit;
using SkiaSharp;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

public class ParagraphWeb : Paragraph
{
    public ParagraphWeb(TextPane textPane) : base(textPane) => view = ParagraphWebView.Create();
}

/// <summary>A line as one text: who, and what he says. The player chooses how large the letters are.</summary>
public class ParagraphWebView : ParagraphView
{
    const float Margin = 5, Smallest = 15, Step = 3;

    public static ParagraphWebView Create()
    {
        var node = new Node("Paragraph") { Pivot = new(0, 1) };
        node.Add<HitArea>();
        var view = node.Add<ParagraphWebView>();
        view.text = Words(node, Fonts.Body, Hue.Ink);
        return view;
    }

    public override void Init(Paragraph paragraph, float width)
        => Write(paragraph, width, Math.Clamp(Service<ChatUserConfig>().ChatFontSize.Value, 0, 2));

    void Write(Paragraph paragraph, float width, int larger)
    {
        var size = Smallest + Step * larger;
        SetSize(Fonts.Body.At(size), MathF.Round(size * 1.25f));
        foreach (var smile in text.Node.Children.ToArray()) smile.Destroy();
        var (_, rows) = Write(paragraph.Segments.SelectMany(Colon), width - 2 * Margin);
        Node.Size = new(width, Math.Max(1, rows) * RowHeight);
        text.At(Margin, 0, width - 2 * Margin + 1, rows * RowHeight);
        Animate();
    }

    static IEnumerable<Segment> Colon(Segment segment)
        => segment is PlayerSegment name ? [name, new TextSegment(": ", name.Color, name.Bold)] : [segment];

    internal static void Say(Node pane, string player, string words)
    {
        var line = new ParagraphWeb(null!);
        line.AddPlayer(player, new(0x1368C5), true, null);
        line.AddText(words, new(0x333333), false);
        ((ParagraphWebView)line.View!).Write(line, 270, 0);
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

    /// <summary>Wins are told on a dark veil, which paper makes dull.</summary>
    protected override Notice Dress(Notice kind) => kind == Notice.Win ? Notice.Game : kind;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("Announcement") { Pivot = new(0, 1) };
        node.Add<AnnouncementParagraphWebView>();
        return node;
    }
}
