using Orb.Common.Chat;
using Orb.Common.Client.gui.scripts;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

/// <summary>The chat of everybody who watches. Closed, it shows its last lines over the picture.</summary>
public class ChatLiveBingoView : ChatViewBase, IChatLiveBingoView
{
    const float Header = 44;

    ScrollView miniscroll = null!;
    AutoScrollDown miniWindow = null!;
    [NotCopied] TextPane? mainPane, miniPane;
    [NotCopied] Tween? lift;
    [NotCopied] float? place;

    [Inject] readonly LiveBingoConfig? config = null;

    public bool Visible => this.Exists() && (Node.ActiveInTree || miniscroll.Node.ActiveInTree);

    public static ChatLiveBingoView Build(Node parent, Action close)
    {
        Kit.Sea(parent, "Ground", 16, .95f);
        var view = Kit.Group(parent, "Lines").Add<ChatLiveBingoView>();
        view.Build();
        view.SetTop(Header);
        var head = Kit.Piece(parent, "Header", static (c, r) => c.Round(r, 15, Hue.Sea600, Hue.Sea700), 0, "live chat").Node;
        (head.AnchorMin, head.AnchorMax, head.Pivot, head.AnchoredPosition, head.SizeDelta) =
            (new(0, 1), new(1, 1), new(.5f, 1), new(0, -1), new(-2, Header - 2));
        Kit.Caption(head, "chat", "", Fonts.Heading.At(19), Hue.Cream, Align.Left, 30, 8, "Title").Inside(12, 0, 50)
            .Localize("LB_LIVEBINGO_CHAT");
        Kit.IconButton(head, "close", ButtonHue.Red, close, round: true, fill: .56f, name: "CloseChat").Node.Dock(1, .5f, -6, 0, 34, 34)
            .Add<EscapeKey>();
        return view;
    }

    public Node BuildMini(Node parent, Action open)
    {
        var mini = new Node("MiniChat", parent);
        mini.Add<CanvasGroup>();
        Kit.Piece(mini, "Ground", static (c, r) => c.Round(r, 16, Hue.Sea950.A(0), Hue.Sea950.A(.3f), Hue.Sea950.A(.6f)), 0, "mini chat");
        miniWindow = new Node("Lines", mini).Stretch(2, 60, 2, 4).Add<AutoScrollDown>();
        miniscroll = ScrollView.On(new Node("Scroll", miniWindow.Node).Stretch());
        miniscroll.Node.Add<WholeLines>();
        Kit.IconButton(mini, "chat", clicked: open, name: "OpenChat").Node.Dock(1, 0, -8, 8, 48, 48);
        return mini;
    }

    public override void Init(IChatManager chatManager)
    {
        base.Init(chatManager);
        EnableSmiles(config?.EnableLiveBingoSmiles == true);
    }

    public void SetTextPanes(TextPane textPane, TextPane miniTextPane)
    {
        (mainPane, miniPane) = (textPane, miniTextPane);
        SetTextPane(textPane);
        miniscroll.Show(miniTextPane, miniWindow);
    }

    /// <summary>Scrolls what has come meanwhile into sight.</summary>
    public void ShowMini(bool mini) => (mini ? miniPane : mainPane)?.MoveToBottom();

    /// <summary>It is too low to make room within itself, and moves up as a whole.</summary>
    protected override void MakeRoom(int height, float seconds)
    {
        var panel = Node.Parent!;
        place ??= panel.AnchoredPosition.Y;
        lift?.Kill();
        lift = panel.MoveYTo(place.Value + height, Node.ActiveInTree ? seconds : 0).Ease(Ease.OutCubic).RealTime();
    }

    public void SetSmilesToggle(bool on) { }
}

/// <summary>Ends a window of lines where the uppermost whole one begins: none is cut through.</summary>
sealed class WholeLines : Component
{
    /// <summary>So far a bubble reaches over its words.</summary>
    const float Edge = 6;

    [NotCopied] float hidden;

    protected override void OnLateUpdate()
    {
        if (Node.Get<ScrollView>()?.Content is not { } lines) return;
        var (top, free) = (Node.Rect.Top, 0f);
        foreach (var line in lines.Children.Reverse())
        {
            var begins = Node.ToLocal(line.ToWorld(new(0, line.Rect.Top))).Y + Edge;
            if (begins > top + 1) break;
            free = top - begins;
        }
        if (MathF.Abs(free - hidden) < 1) return;
        hidden = free;
        Node.Get<ClipBox>()!.Pad(top: free);
    }
}
