using Orb.Bingo.Profile;
using Orb.Common.Chat.History;
using Orb.Common.Util;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>What the private talks ask of whatever shows them. Talks are known by their places in the panel's list.</summary>
public interface IPrivateMsgPanelView
{
    /// <summary>A talk has come over the room's lines, or gone.</summary>
    event Action<bool>? OnVisiblePrivateOverlay;

    void Init(PrivateMsgPanel presenter);

    /// <summary>Adds a button for a new talk.</summary>
    void SetButton(ChannelPrivate channel);
    void Close(int index);
    void Clear();

    /// <param name="selected">-1 for none.</param>
    void SetSelected(int selected);
    void SetTextPane(string name, TextPane? pane);

    /// <summary>Tells of a line in a talk that isn't open.</summary>
    void ShowPreview(int index, string playerName, string message);
}

/// <summary>The private talks, in the order in which they were opened, and which of them the player reads.</summary>
public class PrivateMsgPanel : Presenter<IPrivateMsgPanelView>
{
    readonly IChatManager ChatManager;
    readonly ICurrentUserManager CurrentUserManager = Service<ICurrentUserManager>();
    readonly IHistoryManager _historyManager = ChatHistory;

    public PrivateMsgPanel(IChatManager chatManager, IPrivateMsgPanelView view)
    {
        (ChatManager, this.view) = (chatManager, view);
        view.Init(this);
    }

    public List<ChannelPrivate> Channels { get; } = [];

    /// <summary>-1 when none is open.</summary>
    public int Selected { get; private set; } = -1;
    public bool Visible => Selected >= 0;
    public ChannelPrivate? Active => Visible ? Channels[Selected] : null;

    // ---- the talks

    public ChannelPrivate? GetChannel(string name, bool create, bool select, bool isAdmin)
    {
        var index = Channels.FindIndex(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (index < 0) return create ? CreatePrivateChannel(name, select, isAdmin) : null;
        if (select) Select(index, true);
        return Channels[index];
    }

    public void OpenPrivateChannel(string player)
    {
        if (!player.Equals(CurrentUserManager.Name, StringComparison.OrdinalIgnoreCase))
            GetChannel(player, create: true, select: true, isAdmin: false);
    }

    ChannelPrivate CreatePrivateChannel(string name, bool select, bool isAdmin)
    {
        var channel = new ChannelPrivate(name, ChatManager.CreateTextArea(0), isAdmin);
        channel.OnPrivateMessageReceived += ChatManager.ShowNotifyPrivateChatMessage;
        Channels.Add(channel);
        _historyManager.AddChannel(channel);
        View!.SetButton(channel);
        Welcome(channel, select);
        if (select) Select(Channels.Count - 1, true);
        return channel;
    }

    /// <param name="chosen">The player has begun the talk.</param>
    protected virtual void Welcome(ChannelPrivate channel, bool chosen)
        => Service<WelcomeMessage.IChatWelcomeMessagesManager>().AddWelcomeMessage(channel);

    public void Close(int index)
    {
        if (index < 0 || index >= Channels.Count) return;
        var channel = Channels[index];
        // The talk that is read stays open when another one ends.
        var reading = index == Selected ? null : Active;
        channel.OnPrivateMessageReceived -= ChatManager.ShowNotifyPrivateChatMessage;
        Channels.RemoveAt(index);
        _historyManager.RemoveChannel(channel);
        View!.Close(index);
        Selected = reading == null ? -1 : Channels.IndexOf(reading);
        Show();
        channel.TextPane.Destroy();
        ChatManager.UpdateUnreadMsg();
        ChatManager.UpdateLayout();
    }

    public void CloseCurrent() => Close(Selected);

    public void ClearPrivateChats()
    {
        foreach (var channel in Channels)
        {
            _historyManager.RemoveChannel(channel);
            channel.TextPane.Destroy();
        }
        Channels.Clear();
        Selected = -1;
        View!.Clear();
        ChatManager.UpdateLayout();
    }

    /// <summary>The player is called so; others may have typed it in another way.</summary>
    public void CorrectChannelName(string playerName)
    {
        foreach (var channel in Channels.Where(c => c.Name.Equals(playerName, StringComparison.OrdinalIgnoreCase)))
            channel.Name = playerName;
    }

    // ---- which one is read

    public void Select(int index, bool selected)
    {
        Selected = selected ? index : -1;
        Show();
        if (Active is not { } channel)
        {
            ChatManager.UpdateLayout();
            return;
        }
        channel.TextPane.MoveToBottom();
        ChatManager.AddUnreadMessage(channel);
        ChatManager.UpdateUnreadMsg();
    }

    /// <summary>Back to the room; the talks stay.</summary>
    public void Hide()
    {
        Selected = -1;
        Show();
    }

    void Show()
    {
        View!.SetTextPane(Active?.Name ?? "", Active?.TextPane);
        View.SetSelected(Selected);
    }

    public void SetChannelActive(ChannelPrivate channel, bool active) => channel.SetActive(active);

    /// <summary>A line has come in a talk that isn't read now. What the player has said himself is no news.</summary>
    public void NewMessage(ChannelPrivate channel, string playerName, string message)
    {
        if (channel != Active && playerName != CurrentUserManager.Name) View!.ShowPreview(Channels.IndexOf(channel), playerName, message);
    }

    /// <summary>He may be in this room, or a friend in another one.</summary>
    public static CurrentUser.BasicPlayer? Find(string playerName)
        => Players.GetByName(playerName) ?? Service<Bingo.Friends.IFriendsManager>().GetFriend(playerName);

    public void ShowProfile(string playerName)
    {
        if (Find(playerName) is { } player) Service<IPlayerListProfileManager>().Show(player);
    }
}
