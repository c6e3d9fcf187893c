using Orb.Common.Chat.Keyboard;
using Orb.Common.Chat.MyHistory;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Smiles;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>A window of the chat: lines, and below them the player's own.</summary>
public class ChatViewBase : RectTransformPanel
{
    const float InputHeight = 46, WindowTop = 3;

    Button chat = null!, smile = null!, lockButton = null!;
    ArrowListenerRichTextInputField inputField = null!;
    Label lockedText = null!;
    Node movableWindow = null!, inputfieldContainer = null!, lockFeatureContainer = null!;
    AutoScrollDown autoScrollDown = null!;
    Tween? move;

    [NotCopied] IKeyboardStateManagerBase? keyboard;

    protected IChatManager ChatManager { get; private set; } = null!;
    public InputField TextInput => inputField;
    public Node InputContainer => inputfieldContainer;

    /// <summary>Where notes stand over the input.</summary>
    public Node NoteHolder { get; private set; } = null!;

    /// <summary>All of it above the input.</summary>
    protected Node Window { get; private set; } = null!;
    protected Node Lines { get; private set; } = null!;
    protected ScrollView Scroll { get; private set; } = null!;

    /// <summary>Fills its node, as the side panel has it: 360 wide, dark.</summary>
    protected void Build(float top = 0)
    {
        movableWindow = new Node("Window", Node).Stretch(top: top);
        Window = new Node("Above", movableWindow).Stretch(0, InputHeight + 16, 0, WindowTop);
        Lines = new Node("Lines", Window).Stretch();
        autoScrollDown = Lines.Add<AutoScrollDown>();
        Scroll = ScrollView.On(new Node("Scroll", Lines).Stretch());
        NoteHolder = new Node("Notes", movableWindow).Dock(.5f, 0, 0, InputHeight + 20, 300, 44);

        inputfieldContainer = new Node("Input", movableWindow)
        {
            AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), AnchoredPosition = new(0, 10),
            SizeDelta = new(-20, InputHeight)
        };
        inputField = Kit.Field<ArrowListenerRichTextInputField>(inputfieldContainer, name: "ChatLine").Inside(right: 52);
        inputField.Area.Stretch(14, 4, 50, 4);
        smile = SmilesButton.On(inputField.Node, () => ChatManager.ToggleSmilesPopup());
        smile.Node.Dock(1, .5f, -5, 0, 38, 38);
        chat = Kit.IconButton(inputfieldContainer, "send", ButtonHue.Green, Send, name: "Send");
        chat.Node.Dock(1, .5f, 0, 0, InputHeight, InputHeight);

        lockFeatureContainer = new Node("Lock", movableWindow)
        {
            AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), AnchoredPosition = new(0, 10),
            SizeDelta = new(-20, InputHeight)
        };
        lockButton = Kit.BareButton<Button>(lockFeatureContainer, ButtonHue.DarkBlue, () => ChatManager.ShowLockedFeatureDialog());
        Kit.Icon(lockButton.Node, "lock").At(10, 5, 32, 32);
        lockedText = Kit.Text(lockButton.Node, "", Fonts.Label, Hue.Cream, Align.Left).Inside(48, 0, 10, 4);
    }

    public virtual void Init(IChatManager chatManager)
    {
        ChatManager = chatManager;
        keyboard = Service<IKeyboardStateManagerBase>();
        var history = Service<IMyHistoryManager>();
        inputField.Submitted += _ => Send();
        inputField.Began += _ =>
        {
            if (keyboard.CurrentState != ChatState.Smile) keyboard.OpenKeyboard();
        };
        inputField.Ended += _ =>
        {
            if (keyboard.CurrentState == ChatState.Keyboard) keyboard.HideKeyboard();
        };
        inputField.Filter = chatManager.OnValidateInput;
        inputField.TextUpdated += OnInputFieldLateUpdate;
        inputField.KeyUp += () => Recall(history.GetPreviousMessage());
        inputField.KeyDown += () => Recall(history.GetNextMessage());
        inputField.Placeholder.Text = chatManager.PlaceHolderText;
        keyboard.KeyboardSizeChanged += MakeRoom;
        OnInputFieldTextChange("");
        CheckLockFeature();
    }

    /// <summary>The smiles go with the text for which they are.</summary>
    protected override void OnDisable()
    {
        if (keyboard?.CurrentState == ChatState.Smile) keyboard.HideSmiles();
    }

    void Recall(string? line)
    {
        if (line == null) return;
        inputField.Text = line;
        inputField.Caret = line.Length;
    }

    /// <summary>Without a channel, the player's line would go to another one.</summary>
    public bool CanWrite { set => inputfieldContainer.GetOrAdd<CanvasGroup>().Interactive = value; }

    void Send()
    {
        ChatManager.SendText(inputField.Text);
        // The next line follows the last one.
        inputField.Focus();
    }

    /// <summary>A keyboard or the smiles take the foot of the screen.</summary>
    protected virtual void MakeRoom(int height, float seconds)
    {
        move?.Kill();
        if (Node.ActiveInTree) move = Tween.To(() => movableWindow.OffsetMin.Y, Lift, height, seconds).Ease(Ease.OutCubic).On(this);
        else Lift(height);

        void Lift(float y) => movableWindow.OffsetMin = new(0, y);
    }

    // ---- the player's line

    void OnInputFieldLateUpdate(string text) => SetText(ChatManager.ParseValue(text, inputField));

    public void SetText(string text)
    {
        inputField.SetWithoutEvent(text);
        ChatManager.CheckSmileys(text, inputField);
        OnInputFieldTextChange(text);
    }

    void OnInputFieldTextChange(string value) => chat.Interactable = value != "";

    public void AddText(string text, bool moveCaret)
    {
        var caret = inputField.Caret + text.Length;
        inputField.Text += text;
        inputField.Focus();
        if (moveCaret) inputField.Caret = caret;
    }

    public void InsertIcon(SmileData smile)
    {
        var caret = inputField.Caret;
        inputField.Text = inputField.Text.Insert(caret, smile.ChatTag);
        inputField.Focus();
        inputField.Caret = caret + smile.ChatTag.Length;
    }

    /// <summary>New players may only answer in private talks.</summary>
    public void CheckLockFeature()
    {
        var locked = ChatManager.Locked && !ChatManager.IsPrivateMsgPanelVisible;
        (inputfieldContainer.Active, lockFeatureContainer.Active, lockedText.Text) = (!locked, locked, ChatManager.LockedText);
    }

    protected void EnableSmiles(bool enabled) => smile.Node.Active = enabled;

    // ---- lines

    protected void ShowLines(bool shown) => Lines.Active = shown;

    /// <summary>Leaves room above the Lines.</summary>
    protected void SetTop(float height) => Lines.OffsetMax = Lines.OffsetMax with { Y = -height };

    /// <summary>A show plays above the chat, and leaves this part of the height to it.</summary>
    public void SetLiveStreamSize(float share) => Window.OffsetMax = new(0, -WindowTop - (1 - share) * Node.Height);

    public void SetTextPane(TextPane pane) => Scroll.Show(pane, autoScrollDown);

    protected void Sample(string icon, string welcome, params (string Player, string Words)[] talk)
    {
        Showcase.InSidePanel(Node, icon);
        Sample(welcome, talk);
    }

    /// <summary>Of the lines in a sample.</summary>
    protected virtual float SampleWidth => Node.Width;

    internal void Sample(string welcome, params (string Player, string Words)[] talk)
    {
        (lockFeatureContainer.Active, inputField.Placeholder.Text) = (false, Text("LB_TYPE_HERE_TO_CHAT"));
        var pane = TextPaneView.Create(Scroll.Node).Node;
        (pane.Active, Scroll.Content) = (true, pane);
        AnnouncementParagraphMobileView.Announce(Templates.Build(AnnouncementParagraphMobileView.Template, pane)!,
            ChatAnnouncementType.WELCOME, welcome, SampleWidth);
        foreach (var (player, words) in talk)
            ParagraphMobileView.Say(Templates.Build(ParagraphMobileView.Template, pane)!, player, words, own: player == "Marlene",
                width: SampleWidth);
    }
}

static class TextPaneWindows
{
    /// <summary>Makes a pane the content of a scroll view, in place of the one before.</summary>
    public static void Show(this ScrollView scroll, TextPane? pane, AutoScrollDown window)
    {
        foreach (var other in scroll.Node.Children) other.Active = other == pane?.View!.Node;
        if (pane?.View is not { } view || !view.Exists()) return;
        if (view.Node.Parent != scroll.Node) view.Node.SetParent(scroll.Node);
        view.Node.Active = true;
        scroll.Content = view.Node;
        pane.Window = window;
        pane.Refresh();
        window.ReInit();
    }
}
