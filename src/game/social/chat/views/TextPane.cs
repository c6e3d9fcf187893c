using Orb.Common.Chat.History;
using Orb.Common.Chat.Parser;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

/// <summary>
/// The text of one conversation: the newest lines, in a view that the chat's window shows while the conversation is chosen.
/// </summary>
public abstract class TextPane : Presenter<TextPaneView>
{
    public const int MAX_PARAGRAPHS_COUNT = 60;

    /// <summary>Seconds in which a new line comes.</summary>
    const double APPEARING = .15;

    readonly IChatParserManager ChatParser;
    string _lastTalkingPlayer = "";

    /// <param name="size">As wide as its lines are while nobody sees them.</param>
    protected TextPane(IChatParserManager parser, IChatColorManager colors, int size)
    {
        (ChatParser, ChatColorManager, ChatSize) = (parser, colors, size);
        view = TextPaneView.Create();
    }

    protected IChatColorManager ChatColorManager { get; }
    public int ChatSize { get; }
    public HistoryTracker History { get; } = new();
    public LinkedList<Paragraph> Paragraphs { get; } = [];

    /// <summary>Set by the window that shows it.</summary>
    public AutoScrollDown? Window { get; set; }

    public string Name { get => View!.Name; set => View!.Name = value; }
    public bool Visible => View.Exists() && View.Node.ActiveInTree;
    public int Width => View.Exists() && View.Node.Size.X is > 0 and var width ? (int)width : ChatSize;

    Color MySentenceColor => ChatColorManager.ChatMySentenceForeground;
    Color SentenceColor => ChatColorManager.ChatSentenceForeground;
    Color AdminSayColor => ChatColorManager.ChatAdminSayColor;
    Color InfoColor => ChatColorManager.ChatInfoColor;

    // ---- what differs between grounds

    /// <summary>Otherwise only where another one speaks.</summary>
    protected virtual bool NamesEveryLine => false;

    /// <summary>Before the name of whoever does something instead of saying it.</summary>
    protected virtual string ActionMark => "";
    protected virtual Color MyNameColor { get; } = Orb.Game.Kit.Hue.SunLight;
    protected virtual Color LinkColor => Paragraph.LinkColor;
    protected abstract Paragraph CreateParagraph();
    protected abstract Paragraph CreateAnnouncement(ChatAnnouncementType type);

    // ---- lines

    public virtual void Append(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName) =>
        Append(fromMe, playerName, nameColor, boldName, message, fromMe ? MySentenceColor : SentenceColor, boldMessage, iconName);

    public void AppendPrivateMessage(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, Color messageColor, string? iconName) =>
        Append(fromMe, playerName, nameColor, boldName, message, messageColor, boldMessage, iconName);

    public void AppendActionMessage(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName) =>
        Append(fromMe, playerName, nameColor, boldName, message, ChatColorManager.ChatActionColor, boldMessage, iconName, ActionMark);

    public virtual void AppendAdminMessage(bool fromMe, string playerName, Color nameColor, bool boldName,
        string message, bool boldMessage, int adminGroupNum, string? iconName) =>
        Append(fromMe, playerName, nameColor, boldName, message, AdminSayColor, boldMessage, iconName);

    /// <summary>A line that nobody says.</summary>
    public void AppendInfo(string message, Color? textColor)
        => Append(false, "", InfoColor, false, message, textColor ?? InfoColor, false, null);

    void Append(bool fromMe, string playerName, Color nameColor, bool boldName, string message, Color messageColor, bool boldMessage,
        string? iconName, string mark = "")
    {
        if (playerName != "") History.Add(playerName, nameColor, boldName, false, message, messageColor, boldMessage, iconName);
        var line = CreateParagraph();
        line.IsMine = fromMe;
        if (playerName != "")
        {
            line.PlayerName = playerName;
            line.AddText(mark, messageColor, false);
            if (playerName != _lastTalkingPlayer || NamesEveryLine)
                line.AddPlayer(_lastTalkingPlayer = playerName, fromMe ? MyNameColor : nameColor, boldName, iconName);
        }
        line.AddTexts(
            ChatParser.Parse(message, ChatParser.GetFilter<ChatFilterSmile>(), ChatParser.GetFilter<ChatFilterHttpLink>(),
                ChatParser.GetFilter<ChatFilterEmail>()), messageColor, boldMessage, LinkColor);
        Add(line, fromMe, false);
    }

    public void AddAnnouncement(ChatAnnouncementType type, string text, bool addFirst)
    {
        var box = CreateAnnouncement(type);
        // Whoever tells of a win has dressed the line already.
        if (type is BingoChatAnnouncementType) box.Add(new MarkupSegment(text));
        else
            box.AddTexts(
                ChatParser.Parse(text, ChatParser.GetFilter<ChatFilterSmile>(), ChatParser.GetFilter<ChatFilterHttpLink>(),
                    ChatParser.GetFilter<ChatFilterEmail>(), ChatParser.GetFilter<ChatFilterIcon>()),
                Color.white, false, linkColor: Color.white);
        Add(box, false, addFirst);
        // Whoever speaks next is named again.
        _lastTalkingPlayer = "";
    }

    void Add(Paragraph paragraph, bool isMine, bool addFirst)
    {
        paragraph.MessageIndex = History.LastMessageIndex;
        paragraph.Init(Width);
        View!.Add(paragraph.View!, addFirst);
        paragraph.View!.Node.FadeTo(1, APPEARING).From(0);
        if (addFirst)
        {
            Paragraphs.AddFirst(paragraph);
            return;
        }
        Paragraphs.AddLast(paragraph);
        while (Paragraphs.Count > MAX_PARAGRAPHS_COUNT)
        {
            // Whoever reads further up keeps his place.
            if (Window is { AutoScrolling: false }) View.MoveUp(Paragraphs.First!.Value.Height);
            Paragraphs.First!.Value.Delete();
            Paragraphs.RemoveFirst();
        }
        if (isMine) MoveToBottom();
    }

    /// <summary>Lines that came while nobody saw them have another width.</summary>
    public virtual void Refresh()
    {
        foreach (var line in Paragraphs)
            if ((int)line.View!.Node.Width != Width)
                line.Init(Width);
    }

    public void MoveToBottom() => Window?.ReInit();

    public void RemoveAllParagraphFrom(string playerName)
    {
        for (var at = Paragraphs.First; at != null;)
        {
            var (line, next) = (at, at.Next);
            at = next;
            if (line.Value.PlayerName != playerName) continue;
            line.Value.Delete();
            Paragraphs.Remove(line);
        }
        if (_lastTalkingPlayer == playerName) _lastTalkingPlayer = "";
    }

    public void Clear()
    {
        foreach (var line in Paragraphs) line.Delete();
        Paragraphs.Clear();
        History.Clear();
        _lastTalkingPlayer = "";
    }

    public void Destroy()
    {
        if (View.Exists()) View.Node.Destroy();
    }

    public void SetCanvasGroupAlpha(float alpha) => View!.SetCanvasGroupAlpha(alpha);

    /// <summary>What one can do with whoever was pressed.</summary>
    public abstract void ShowPlayerNamePopup(string playerName, Node target);
}

/// <summary>The lines of a pane, one below the other. It is the content of the scroll view that shows it.</summary>
public class TextPaneView : RectTransformPanel
{
    const float Spacing = 9;

    CanvasGroup canvas = null!;

    public static TextPaneView Create() => Create(Client.Env.ParentlessRoot);

    internal static TextPaneView Create(Node parent)
    {
        var node = new Node("TextPane", parent)
        { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = default, Active = false };
        var lines = node.Add<ColumnLayout>();
        (lines.Spacing, lines.Padding) = (Spacing, new(0, 0, 10, 8));
        node.Add<FitContent>().Height = Fit.Preferred;
        var view = node.Add<TextPaneView>();
        view.canvas = node.Add<CanvasGroup>();
        return view;
    }

    public void Add(ParagraphView line, bool first)
    {
        line.Node.SetParent(Node);
        if (first) line.Node.Index = 0;
    }

    public void MoveUp(float height)
        => Node.AnchoredPosition -= new System.Numerics.Vector2(0, MathF.Min(height + Spacing, Node.AnchoredPosition.Y));
    public void SetCanvasGroupAlpha(float alpha) => canvas.Alpha = alpha;
}
