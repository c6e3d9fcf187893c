using Orb.Framework.Emoji;

namespace Orb.Common.Client.gui.ugui;

/// <summary>
/// A text field that tells of the arrow keys for up and down, and once a frame of its new text, with the emoji in it as sprites.
/// </summary>
public class ArrowListenerRichTextInputField : InputField
{
    IEmojiConverter? _emojiConverter;
    string _inputText = "";

    /// <summary>An arrow key was let go. Without a listener the key does what it does in every field.</summary>
    public event Action? KeyUp, KeyDown;
    public event Action<string>? TextUpdated;

    protected override void OnWake()
    {
        base.OnWake();
        _emojiConverter = Container.Root?.TryResolve<IEmojiConverter>();
    }

    protected override void HandleKeys()
    {
        var input = Node.World?.Input;
        var told = input?.KeyReleased(Key.Up) == true ? KeyUp : input?.KeyReleased(Key.Down) == true ? KeyDown : null;
        if (told != null) told();
        else base.HandleKeys();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (_inputText == Text) return;
        var text = _inputText = Text;
        _emojiConverter?.ParseEmojiCharSequence(null, ref text);
        TextUpdated?.Invoke(text);
    }
}

/// <summary>
/// Takes the keyboard back, with the caret where it was, unless the player types in another field or something covers this one.
/// </summary>
public class FocusableRichTextInputField : ArrowListenerRichTextInputField
{
    bool interceptFocus = true;

    /// <summary>Off: the field doesn't take any keys.</summary>
    public bool InterceptFocus { set => interceptFocus = value; }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (!interceptFocus || !Selection.Reachable(Node))
        {
            if (Selection.Current == Node) Selection.Clear();
            return;
        }
        if (Editing || Selection.Current is { } chosen && chosen != Node && chosen.Get<InputField>() != null) return;
        // A press that is still held belongs to what lies under it.
        if (Node.World!.Input.ButtonHeld(0)) return;
        Focus();
        Select(Caret, Caret);
    }
}

/// <summary>The same for plain text.</summary>
public class FocusableInputField : FocusableRichTextInputField;
