using Orb.Bingo.CurrentUser.Experience;
using Orb.Common.Chat;
using Orb.Common.Smiles;
using static Orb.Common.Client.Features;

namespace Orb.Common.Game;

/// <summary>Marks the way to the chat while something there waits to be read.</summary>
public class MainChatHeader : GamePanelHeader
{
    MainChatTab? _tab;
    bool _activity;
    int _unreadMessages;

    public MainChatHeader(IChatManager chatManager, GamePanelHeaderView view) : base(view)
        => chatManager.OnPrivateMessage += UpdatePrivateUnreadMessages;

    /// <summary>The room's lines are in sight.</summary>
    bool Reading => Active && _tab?.PrivateMsgPanel?.Selected == -1;

    public override void SetTab(IGamePanelTab tab)
    {
        _tab = (MainChatTab)tab;
        base.SetTab(tab);
        View!.Toggle.Changed += _ => RemoveLobbyActivity();
    }

    public void Subscribe(Channel lobby) => lobby.MessageReceived += OnMessageReceived;
    public void Unsubscribe(Channel lobby) => lobby.MessageReceived -= OnMessageReceived;

    void OnMessageReceived(Channel channel)
    {
        _activity = !Reading;
        Show(_activity || _unreadMessages > 0);
    }

    public void RemoveLobbyActivity()
    {
        if (!Reading) return;
        _activity = false;
        Show(_unreadMessages > 0);
    }

    void UpdatePrivateUnreadMessages(int count)
    {
        _unreadMessages = count;
        Show(count > 0);
    }

    void Show(bool mark)
    {
        if (View.Exists()) View.Marked = mark;
    }
}

/// <summary>The room's chat and the private talks.</summary>
public class MainChatTab : IGamePanelTab, IChatPresenter
{
    readonly IChatManager _chatManager;
    readonly MainChatHeader _header;

    public MainChatTab(IChatManager chatManager, MainChatHeader header, MainChatTabView view)
    {
        (_chatManager, _header, View) = (chatManager, header, view);
        Service<ICurrentUserExperienceManager>().LevelUp += _ => view.CheckLockFeature();
        view.Init(chatManager);
        PrivateMsgPanel = new PrivateMsgPanel(chatManager, view.PrivateMessagePanel);
    }

    public MainChatTabView View { get; }
    public PrivateMsgPanel? PrivateMsgPanel { get; }
    public Node? SmileButtonTransform => View.InputContainer;
    public InputField? TextInput => View.TextInput;
    public bool Visible => View.Exists() && View.Node.ActiveInTree;

    public void SetActive(bool enabled)
    {
        View.Node.Active = enabled;
        if (enabled) _chatManager.SetSelectedTab(ChatManagerBase.LOBBY_TAB_INDEX, false);
    }

    /// <summary>Opens the tab, with the talk that was open there.</summary>
    public void ShowPrivateMessagePanel()
    {
        var selected = PrivateMsgPanel!.Selected;
        _header.Show();
        if (selected >= 0) PrivateMsgPanel.Select(selected, true);
    }

    public void AddText(string text, bool moveCaret) => View.AddText(text, moveCaret);
    public void SetText(string text) => View.SetText(text);
    public void SetTextPane(Channel channel) => View.SetTextPane(channel.TextPane);
    public void InsertIcon(SmileData smile, Channel channel) => View.InsertIcon(smile);
    public void SendInputFieldText() => View.SetText("");
    public void CheckLockContainer() => View.CheckLockFeature();
    public void AddTab(Channel channel) => _header.Subscribe(channel);
    public void RemoveTab(Channel channel) => _header.Unsubscribe(channel);
    public void UpdateClanTab(string avatarName, bool show) { }
    public void UpdateLayout() => _header.RemoveLobbyActivity();
}

public class MainChatTabView : ChatViewBase
{
    public PrivateMsgPanelView PrivateMessagePanel { get; private set; } = null!;

    [ViewTemplate("Chat/MainChatTab")]
    static Node Template()
    {
        var node = new Node("MainChat").Stretch();
        var view = node.Add<MainChatTabView>();
        view.Build();
        view.PrivateMessagePanel = PrivateMsgPanelView.On(view.Window);
        view.PrivateMessagePanel.OnStripChanged +=
            () => view.SetTop(view.PrivateMessagePanel.HasTalks ? PrivateMsgPanelView.StripHeight + 16 : 0);
        // One text at a time.
        view.PrivateMessagePanel.OnVisiblePrivateOverlay += open => view.ShowLines(!open);
        return node;
    }

    [ViewSample("Chat/MainChatTab")]
    static void Sample(Node node) => node.Get<MainChatTabView>()!.Sample("chat", Text("LB_CHAT_WELCOME_ROOM").Replace("<room>", "Pier 500"),
        ("Tessa", "Good evening everyone"), ("Jonas", "One more for the row, come on"), ("Marlene", "47, please!"),
        ("Captain_Bo", "Diamond pattern today, my favourite"));
}
