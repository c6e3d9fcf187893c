using Orb.Common.Smiles;
using Orb.Common.Util;

namespace Orb.Common.Chat;

/// <summary>The chat beside the live show.</summary>
public interface IChatLiveBingoView
{
    InputField TextInput { get; }
    bool Visible { get; }
    void Init(IChatManager chatManager);
    void SetTextPanes(TextPane textPane, TextPane miniTextPane);
    void SetSmilesToggle(bool on);
}

/// <summary>Types into the input of the live show.</summary>
public class ChatLiveBingo : Presenter<IChatLiveBingoView>
{
    public ChatLiveBingo(IChatLiveBingoView view, IChatManager chatManager, ISmilesManagerBase smilesManager)
    {
        this.view = view;
        view.Init(chatManager);
        smilesManager.SmilesDisplayActive += view.SetSmilesToggle;
    }

    public InputField TextInput => view!.TextInput;
    public bool Visible => view!.Visible;

    public void SetText(string text) => TextInput.Text = text;
    public void InsertIcon(SmileData smile) => TextInput.Insert(smile.ChatTag);
    public void SendInputFieldText() => SetText("");
}
