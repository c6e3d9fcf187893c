namespace Orb.Common.Chat.Keyboard.Web;

/// <summary>Keys and smiles take no room from this chat.</summary>
public class KeyboardStateManagerWeb : IKeyboardStateManagerBase
{
    public event Action<int, float>? KeyboardSizeChanged { add { } remove { } }

    public ChatState CurrentState => ChatState.None;
    public int ForceKeyboardHeight { get; set; }
    public void OpenKeyboard() { }
    public void HideKeyboard() { }
    public void OpenSmiles() { }
    public void HideSmiles() { }
}
