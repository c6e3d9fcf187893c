using System.Text;
using Orb.Bingo.Prizes;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Smiles;
using Orb.Common.Util.support;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>
/// Shows a line. All its parts are in one text, which wraps as a whole; smiles that move lie over their characters. A press means
/// the part below it, a long press copies it.
/// </summary>
public abstract class ParagraphView : RectTransformPanel, IPointerClick, IPointerHold
{
    protected const float Row = 20;

    /// <summary>Texts stand in a little more room than they take.</summary>
    protected const float Slack = 1;
    const float Near = 4;

    protected Label text = null!;

    /// <summary>It follows the size of the letters.</summary>
    protected float RowHeight { get; private set; } = Row;
    [NotCopied] readonly List<(int Start, Segment Segment)> parts = [];

    public float Height => Node.Height;

    public abstract void Init(Paragraph paragraph, float width);

    protected static Label Words(Node parent, TextStyle style, Ink ink)
    {
        var label = Kit.Paragraph(parent, "", style, ink, name: "Message");
        (label.Rich, label.Leading, label.Overflow) = (true, Row / style.Size, Overflow.Spill);
        return label;
    }

    protected void SetSize(TextStyle style, float row) => (text.Style, text.Leading, RowHeight) = (style, row / style.Size, row);

    /// <summary>For another ground.</summary>
    protected virtual string Dress(string markup) => markup;

    /// <summary>Returns the room that the text takes.</summary>
    protected (float Width, int Rows) Write(IEnumerable<Segment> segments, float width)
    {
        var markup = new StringBuilder();
        parts.Clear();
        foreach (var segment in segments)
        {
            parts.Add((markup.Length, segment));
            markup.Append(Dress(segment.Markup));
        }
        text.Text = markup.ToString();
        var size = text.PreferredSize(width + Slack);
        return (MathF.Min(width, MathF.Ceiling(size.X)), text.Text == "" ? 0 : Math.Max(1, (int)MathF.Round(size.Y / RowHeight)));
    }

    /// <summary>The part under the pointer, and the smile if it is one.</summary>
    protected (Segment? Segment, SmileData? Smile) At(PointerEvent e)
    {
        if (text.Text == "" || text.NearestCharacter(e.Position) is not (>= 0 and var nearest)) return default;
        var (box, at) = (text.CharacterBox(nearest), text.Node.ToLocal(e.Position));
        if (at.X < box.Left - Near || at.X > box.Right + Near || at.Y < box.Bottom - Near || at.Y > box.Top + Near) return default;
        var index = text.TextLayout.Characters[nearest].Index;
        var c = text.Text[index];
        return (parts.FindLast(p => p.Start <= index).Segment,
            SmilesTextMeshProUtility.IsCharacterWithinUnicodeRange(c) ? SmilesTextMeshProUtility.CharToSmileData(c) : null);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        var (segment, smile) = At(e);
        if (smile != null) Chats.OnSmileyClick(smile);
        else segment?.OnClick();
    }

    /// <summary>Whoever presses slowly still means a press.</summary>
    public double HoldTime => 1;

    public virtual void OnPointerHold(PointerEvent e)
    {
        if (At(e).Segment is { } segment) Copy(segment.ToString());
    }

    protected static void Copy(string text)
    {
        text = SmilesTextMeshProUtility.ReplaceUnicodeWithTags(text).Trim();
        if (text == "") return;
        var signal = Signals.GetSignal<TextCopiedSignal>();
        signal.copiedText = text;
        Signals.Send(signal);
    }
}

/// <summary>What a player says: his picture and name, and his words in a bubble. His next lines show only the bubble.</summary>
public class ParagraphMobileView : ParagraphView
{
    internal const string Template = "Chat/Paragraph";
    const float Left = 58, Right = 12, Inset = 13;

    AvatarLook avatar = null!;
    Still bubble = null!;
    Label player = null!;
    [NotCopied] PlayerSegment? speaker;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("Paragraph") { Pivot = new(0, 1) };
        var view = node.Add<ParagraphMobileView>();
        view.avatar = Kit.Avatar(node, "", shadow: false, name: "Avatar");
        view.bubble = Kit.Bubble(node);
        view.bubble.HitTarget = view.avatar.HitTarget = true;
        view.player = Kit.Text(view.bubble.Node, "", Fonts.Label.At(14), Hue.Sea200, Align.Left, "Player");
        view.player.Rich = true;
        view.text = Words(view.bubble.Node, Fonts.Body.At(16), Hue.Cream);
        return node;
    }

    public override void Init(Paragraph paragraph, float width)
    {
        Write(paragraph, width);
        if (avatar.Node.Active) avatar.Show(paragraph.PlayerName!);
    }

    void Write(Paragraph paragraph, float width)
    {
        // Icons before the name belong to it.
        var name = paragraph.Segments.FindIndex(s => s is PlayerSegment);
        speaker = name < 0 ? null : (PlayerSegment)paragraph.Segments[name];
        var own = paragraph.IsMine;
        var inner = width - Left - Right - 4 - 2 * Inset;
        player.Node.Active = speaker != null;
        avatar.Node.Active = speaker != null && !own;
        if (speaker != null)
        {
            player.Text = string.Concat(paragraph.Segments.Take(name).Select(s => s.Markup + " ")) + ChatMarkup.Escape(speaker.Text);
            player.Ink = speaker.Color.ToEngineColor();
        }
        if (string.IsNullOrEmpty(paragraph.PlayerName))
        {
            Remark(paragraph, width);
            return;
        }

        var (words, rows) = Write(paragraph.Segments.Skip(name + 1), inner);
        float head = speaker == null ? 0 : 19, height = head + 13 + Math.Max(1, rows) * Row;
        var wide = MathF.Max(speaker == null ? 0 : MathF.Min(inner, MathF.Ceiling(player.PreferredWidth)), words) + 2 * Inset;
        // A line that goes on stands nearer to the one above.
        var above = speaker == null ? -4 : 0;
        Node.Size = new(width, height + above);
        bubble.At(own ? width - Right - wide : Left, above, wide, height);
        if (own) bubble.Show(static (c, r) => Orb.Game.Kit.Recipes.Chat.Bubble(c, r, true), 0, ("bubble", true, false));
        player.At(Inset, 6, wide - 2 * Inset, 18);
        text.At(Inset, head + 10, wide - 2 * Inset + Slack, rows * Row);
        avatar.Centred(32, 21, 40);
        AnimatedSmileView.PlayIn(text);
    }

    /// <summary>A line that nobody says.</summary>
    void Remark(Paragraph paragraph, float width)
    {
        const float inset = 4;
        var wide = width - 2 * Right;
        SetSize(Fonts.Label, Row);
        text.Ink = Hue.CreamSoft;
        var (_, rows) = Write(paragraph.Segments, wide - 2 * inset - Slack);
        bubble.Show(static (_, _) => { }, 0, "remark");
        bubble.At(Right, 0, wide, rows * Row);
        text.Inside(inset, 3, inset);
        Node.Size = new(width, rows * Row);
        AnimatedSmileView.PlayIn(text);
    }

    bool OnName(PointerEvent e)
        => speaker != null && (avatar.Node.ActiveInTree && avatar.Node.Contains(e.Position) || player.Node.Contains(e.Position));

    public override void OnPointerClick(PointerEvent e)
    {
        if (OnName(e)) speaker!.OnPlayerNameClick(player.Node);
        else base.OnPointerClick(e);
    }

    public override void OnPointerHold(PointerEvent e)
    {
        if (OnName(e)) Copy(speaker!.Text);
        else base.OnPointerHold(e);
    }

    [ViewSample(Template)]
    static void Sample(Node line)
    {
        TalkSample.Begin(line);
        Say(line, "Jonas", "One more for the row, come on");
        Say(TalkSample.Add(line, Template), "Jonas", "47 would do", again: true);
        Say(TalkSample.Add(line, Template), "Marlene", "47, please!", own: true);
        Say(TalkSample.Add(line, Template), "Captain_Bo", "Diamond pattern today, my favourite of them all");
        Say(TalkSample.Add(line, Template), "", Text("LB_CHAT_RECONNECT_MESSAGE"));
    }

    internal static void Say(Node line, string player, string words, bool again = false, bool own = false, float width = TalkSample.Width)
    {
        var paragraph = new ParagraphMobile(null!) { PlayerName = player, IsMine = own };
        if (player != "" && !again) paragraph.AddPlayer(player, own ? Hue.SunLight : Hue.Sea200, false, null);
        paragraph.AddText(words, Hue.Cream, false);
        var view = line.Get<ParagraphMobileView>()!;
        view.Write(paragraph, width);
        view.avatar.Player = player;
    }
}

public class AnnouncementParagraphMobileView : ParagraphView
{
    internal const string Template = "Chat/announcement/AnnouncementParagraph";
    const float After = 12;

    /// <summary>Seconds in which a win glitters.</summary>
    const double Shine = 3;

    /// <summary>At both sides.</summary>
    protected virtual float Margin => 12;

    /// <summary>Above and below the words.</summary>
    protected virtual float Pad => 12;
    protected virtual float Letters => 16;
    protected virtual float IconSize => 33;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("Announcement") { Pivot = new(0, 1) };
        node.Add<AnnouncementParagraphMobileView>();
        return node;
    }

    /// <summary>When the latest win came. Those that come together have waited until somebody looks, and needn't all glitter.</summary>
    static double latest = -1;

    Still? box;
    [NotCopied] Particles? glitter;

    public override void Init(Paragraph paragraph, float width)
    {
        var kind = Dress(Kind(((AnnouncementParagraphMobile)paragraph).AnnouncementType));
        box?.Node.Destroy();
        box = Kit.Notice(Node, kind, icon: IconSize);
        box.HitTarget = true;
        text = Words(box.Node, Fonts.Strong.At(Letters), Kit.NoticeInk(kind));
        var before = IconSize + 19;
        var inner = width - 2 * Margin - before - After;
        var (_, rows) = Write(paragraph.Segments, inner);
        var height = 2 * Pad + Math.Max(1, rows) * Row;
        Node.Size = new(width, height);
        box.At(Margin, 0, width - 2 * Margin, height);
        text.At(before, Pad + 4, inner + Slack, rows * Row);
        AnimatedSmileView.PlayIn(text);
        if (kind != Notice.Win || !Lively.On) return;
        if (glitter == null)
        {
            glitter = Kit.Twinkle(Node);
            if (latest != Clock.RealNow) glitter.Play(Shine);
            latest = Clock.RealNow;
        }
        glitter.Area = box.Node.Size - new System.Numerics.Vector2(12, 8);
        glitter.Node.Index = int.MaxValue;
    }

    /// <summary>For another ground.</summary>
    protected virtual Notice Dress(Notice kind) => kind;

    static Notice Kind(ChatAnnouncementType type) => type switch
    {
        BingoChatAnnouncementType => Notice.Win,
        { PrefabName: ChatAnnouncementType.CLAN_PATH } => (ChatAnnouncementType.AnnouncementTheme)type.ThemeIndex switch
        {
            ChatAnnouncementType.AnnouncementTheme.Green => Notice.Joined,
            ChatAnnouncementType.AnnouncementTheme.RedLight => Notice.Left,
            ChatAnnouncementType.AnnouncementTheme.LightBlue => Notice.Changed,
            _ => Notice.Reward,
        },
        { PrefabName: ChatAnnouncementType.GAME_PATH or ChatAnnouncementType.GAME_PLAY_PATH } => Notice.Game,
        {
            PrefabName: ChatAnnouncementType.NOTICE_PATH or ChatAnnouncementType.ADMIN_PATH or ChatAnnouncementType.SYSTEM_PATH
        } => Notice.Staff,
        _ => Notice.Welcome,
    };

    [ViewSample(Template)]
    static void Sample(Node box)
    {
        TalkSample.Begin(box);
        Announce(box, ChatAnnouncementType.WELCOME, Text("LB_CHAT_WELCOME"));
        Announce(TalkSample.Add(box, Template), ChatAnnouncementType.GAME_EVENT, Text("LB_GOLDEN_BALL_CHAT_MSG"));
        Announce(TalkSample.Add(box, Template), BingoChatAnnouncementType.HORIZONTAL,
            Text("LB_WIN_PRIZE_CHAT").Replace("<name>", "Jonas").Replace("<prize>", Text("LB_HORIZONTAL_WINNING"))
                .Replace("<amount>", "120"));
        Announce(TalkSample.Add(box, Template), ChatAnnouncementType.NOTICE, Text("LB_CHAT_SORRY_YOUR_MESSAG_DID_NOT_ARRIVE"));
        Announce(TalkSample.Add(box, Template), ChatAnnouncementType.CLAN_JOIN,
            Text("LB_CLAN_CHAT_ANNOUNCEMENTS_JOIN").Replace("<username>", "Felix"));
        Announce(TalkSample.Add(box, Template), ChatAnnouncementType.CLAN_BADGE_CHANGED, Text("LB_CLAN_CHAT_ANNOUNCEMENTS_BADGE"));
        Announce(TalkSample.Add(box, Template), ChatAnnouncementType.CLAN_LEFT,
            Text("LB_CLAN_CHAT_ANNOUNCEMENTS_LEFT").Replace("<username>", "Lars"));
    }

    internal static void Announce(Node box, ChatAnnouncementType type, string words, float width = TalkSample.Width)
    {
        var paragraph = new AnnouncementParagraphMobile(null!, type);
        paragraph.AddText(words, Color.white, false);
        box.Get<ParagraphView>()!.Init(paragraph, width);
    }
}

/// <summary>Lines to look at, without a chat behind them.</summary>
static class TalkSample
{
    public const float Width = 360;

    /// <summary>Puts the first line where the chat stands.</summary>
    public static void Begin(Node line)
    {
        var pane = TextPaneView.Create(line.Parent!).Node;
        pane.Active = true;
        Showcase.InSidePanel(pane, "chat");
        line.SetParent(pane);
    }

    public static Node Add(Node first, string path) => Templates.Build(path, first.Parent!)!;
}
