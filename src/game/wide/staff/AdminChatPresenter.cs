using Orb.Common.Smiles;
using Orb.Common.Util;

namespace Orb.Common.Chat;

/// <summary>Leads the staff's chat to its view. It has no private talks, no warnings and no lock.</summary>
public class AdminChatPresenter : Presenter<AdminChatView>, IChatPresenter
{
    public AdminChatPresenter(AdminChatManager chatManager) => view = AdminChatView.Create(chatManager);

    public PrivateMsgPanel? PrivateMsgPanel => null;
    public Node? SmileButtonTransform => View!.InputContainer;
    public InputField? TextInput => View!.TextInput;
    public bool Visible => View.Exists() && View.Node.ActiveInTree;

    public void AddText(string text, bool moveCaret) => View!.AddText(text, moveCaret);
    public void SetText(string text) => View!.SetText(text);
    public void InsertIcon(SmileData smile, Channel channel) => View!.InsertIcon(smile);
    public void SendInputFieldText() => View!.SetText("");

    public void SetTextPane(Channel channel)
    {
        View!.SetTextPane(channel.TextPane);
        View.Choose(channel);
    }

    public void AddTab(Channel channel) => View!.AddChannel(channel);
    public void RemoveTab(Channel channel) => View!.RemoveChannel(channel);
    public void CheckLockContainer() { }
    public void UpdateClanTab(string avatarName, bool show) { }
    public void UpdateLayout() { }
}
