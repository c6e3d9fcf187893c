using Orb.Common.Client.gui.scripts;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

/// <summary>A short note over the player's line. It fades in, and out again when it is closed.</summary>
public class ChatNote : Component
{
    const float Time = .15f;
    bool closing;

    public static ChatNote Show(Node parent, string icon, string text, Action? clicked = null)
    {
        var style = Fonts.Strong.At(16);
        var width = Kit.Measure(text, style) + 66;
        var node = new Node("Note", parent).Dock(.5f, 0, 0, 0, width, clicked == null ? 38 : 42);
        var ink = clicked == null ? Hue.Ink : ButtonHue.Orange.Text;
        var ground = node;
        if (clicked != null)
        {
            var button = Kit.BareButton<Button>(node, ButtonHue.Orange, clicked);
            ground = button.Node.Get<ButtonLook>()!.Face;
            button.Node.Get<ButtonLook>()!.Radius = -1;
        }
        else Kit.Piece(node, "Ground", static (c, r) => Orb.Game.Kit.Recipes.Chat.Note(c, r), 14, "chat note");
        var picture = Kit.Icon(ground, icon).Node;
        picture.AnchorMin = new(0, .5f);
        picture.AnchorMax = new(0, .5f);
        picture.Pivot = new(.5f);
        picture.AnchoredPosition = new(25, 0);
        picture.SizeDelta = new(24);
        if (icon == "next") picture.Rotation = -90;
        Kit.Text(ground, text, style, ink, Align.Left).Inside(42, 0, 6);
        var group = node.Add<CanvasGroup>();
        group.Alpha = 0;
        group.FadeTo(1, Time);
        return node.Add<ChatNote>();
    }

    public void Close()
    {
        if (closing) return;
        closing = true;
        Node.Get<CanvasGroup>()!.BlocksInput = false;
        Node.FadeTo(0, Time).OnComplete(Node.Destroy);
    }
}

/// <summary>Leads whoever reads further up back to the newest line.</summary>
public class ScrollDownManager(ChatConfig _chatConfig) : IScrollDownButtonController
{
    AutoScrollDown? _autoScrollDown;
    Node? _scrollDownButtonContainer;
    ChatNote? _view;

    public void Init(Node container) => _scrollDownButtonContainer = container;

    /// <summary>Another text is in sight.</summary>
    public void SwitchChatTab(AutoScrollDown? autoScrollDown, Node container)
    {
        if (_autoScrollDown != null) _autoScrollDown.OnScrollPosYChange -= ScrollPosYChange;
        DestroyButton();
        (_autoScrollDown, _scrollDownButtonContainer) = (autoScrollDown, container);
        if (_autoScrollDown != null) _autoScrollDown.OnScrollPosYChange += ScrollPosYChange;
    }

    void ScrollPosYChange(float value)
    {
        if (!_chatConfig.EnableScrollDownButton) return;
        if (value <= 0) Hide();
        else if (_scrollDownButtonContainer.Exists()) Show(_scrollDownButtonContainer);
    }

    public void Show(Node parent)
    {
        if (!_view.Exists())
            _view = ChatNote.Show(parent, "next", Text("LB_SCROLL_DOWN_BUTTON_TEXT"), () =>
            {
                _autoScrollDown?.ReInit();
                Hide();
            });
    }

    public void Hide()
    {
        if (_view.Exists()) _view.Close();
        _view = null;
    }

    public void DestroyButton()
    {
        if (_view.Exists()) _view.Node.Destroy();
        _view = null;
    }
}

/// <summary>Puts what the player copies on the clipboard, and tells him so.</summary>
public class CopiedTextManager(ChatConfig _chatConfig, ISignalSubscriber _signalSubscriber)
{
    const float _hideTime = 1;

    Node? _copiedTextContainer;
    ChatNote? _note;

    public void Init(Node container)
    {
        _copiedTextContainer = container;
        _signalSubscriber.Subscribe<TextCopiedSignal>(OnTextCopied);
    }

    void OnTextCopied(TextCopiedSignal signal)
    {
        Clipboard.Text = signal.copiedText;
        if (!_chatConfig.EnableTextCopied || _note.Exists() || !_copiedTextContainer.Exists()) return;
        var note = _note = ChatNote.Show(_copiedTextContainer, "check", Text("LB_TEXT_COPIED"));
        Delay.Call(_hideTime, () =>
        {
            if (note.Exists()) note.Close();
        });
    }

    public void SwitchChatTab(Node container)
    {
        if (_note.Exists()) _note.Close();
        _copiedTextContainer = container;
    }
}
