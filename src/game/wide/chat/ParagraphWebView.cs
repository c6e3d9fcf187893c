using System.Text.RegularExpressions;
using Orb.Bingo.Prizes;
using Orb.Common.Smiles;
using Orb.Game.Kit;
using SkiaSharp;
using Recipes = Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

public class ParagraphWeb : Paragraph
{
    public ParagraphWeb(TextPane textPane) : base(textPane) => view = ParagraphWebView.Create();
}

/// <summary>
/// What a player says, in a bubble that begins with his name, and his face before it. The player's own bubbles hang on the right. He
/// chooses how large the letters are.
/// </summary>
public partial class ParagraphWebView : ParagraphView
{
    const float Inset = 11, Above = 7, Below = 5, Face = 34, Gap = 7, Smallest = 15, Step = 3;

    AvatarLook face = null!;
    Still bubble = null!;
    [NotCopied] PlayerSegment? speaker;

    [GeneratedRegex("(?<=<color=#)[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();

    public static ParagraphWebView Create()
    {
        var node = new Node("Paragraph") { Pivot = new(0, 1) };
        var view = node.Add<ParagraphWebView>();
        view.face = Kit.Avatar(node, "", shadow: false, name: "Face").At(0, 0, Face, Face);
        view.bubble = Kit.Piece(node, "Bubble", static (_, _) => { });
        view.bubble.HitTarget = view.face.HitTarget = true;
        view.text = Words(view.bubble.Node, Fonts.Body, Hue.Cream);
        return view;
    }

    public override void Init(Paragraph paragraph, float width)
    {
        Write(paragraph, width, Math.Clamp(Service<ChatUserConfig>().ChatFontSize.Value, 0, 2));
        if (face.Node.Active) face.Show(paragraph.PlayerName!);
    }

    void Write(Paragraph paragraph, float width, int larger)
    {
        var (own, said) = (paragraph.IsMine, !string.IsNullOrEmpty(paragraph.PlayerName));
        var size = Smallest + Step * larger;
        SetSize((said ? Fonts.Body : Fonts.Label).At(size), MathF.Round(size * 1.25f));
        speaker = paragraph.Segments.OfType<PlayerSegment>().FirstOrDefault();
        face.Node.Active = said && !own;
        var left = face.Node.Active ? Face + Gap : 0;
        var (words, rows) = Write(paragraph.Segments.SelectMany(Colon), width - left - 2 * Inset);
        var (wide, height) = (words + 2 * Inset, Math.Max(1, rows) * RowHeight + Above + Below);
        Node.Size = new(width, MathF.Max(height, left > 0 ? Face : 0));
        // What nobody says has no bubble.
        if (said) bubble.Show((c, r) => Recipes.Chat.Bubble(c, r, own), 0, ("bubble", own, false));
        else bubble.Show(static (_, _) => { }, 0, "remark");
        bubble.At(own ? width - wide : left, 0, wide, height);
        text.At(Inset, Above, words + Slack, rows * RowHeight);
        AnimatedSmileView.PlayIn(text);
    }

    static IEnumerable<Segment> Colon(Segment segment)
        => segment is PlayerSegment name ? [name, new TextSegment(": ", name.Color, name.Bold)] : [segment];

    /// <summary>Colours are chosen for paper. On the dark bubble each has its light twin.</summary>
    protected override string Dress(string markup) => Colour().Replace(markup, m =>
    {
        Hue.Hex(Convert.ToUInt32(m.Value, 16)).ToHsl(out var hue, out var strength, out var light);
        return SKColor.FromHsl(hue, strength, MathF.Max(light, 100 - light / 4)).ToString()[3..];
    });

    internal static void Say(Node pane, string player, string words, bool own = false)
    {
        var line = new ParagraphWeb(null!) { IsMine = own, PlayerName = player };
        line.AddPlayer(player, new(0x1368C5), true, null);
        line.AddText(words, new(0x333333), false);
        var view = (ParagraphWebView)line.View!;
        view.Write(line, 292, 0);
        view.face.Player = player;
        view.Node.SetParent(pane);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (speaker != null && face.Node.ActiveInTree && face.Node.Contains(e.Position)) speaker.OnPlayerNameClick(face.Node);
        else if (At(e).Segment is PlayerSegment name) name.OnPlayerNameClick(text.Node);
        else base.OnPointerClick(e);
    }
}

/// <summary>A boxed line in the narrower column. A lively round has many, which leave room for what players say.</summary>
public class AnnouncementParagraphWebView : AnnouncementParagraphMobileView
{
    protected override float Margin => 0;
    protected override float Pad => 6;
    protected override float Letters => 14;
    protected override float IconSize => 24;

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
