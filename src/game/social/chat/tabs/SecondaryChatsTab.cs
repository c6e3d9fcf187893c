using Orb.Bingo.Shop;
using Orb.Common.Chat;
using Orb.Common.Smiles;
using Orb.Game.Kit;

namespace Orb.Common.Game;

/// <summary>In the order of their buttons.</summary>
public enum ChatType { Vip = 0, DisabledVip = 1, Lang = 2, Club = 3 }

/// <summary>Marks the way to the other channels, and shows which of them is chosen.</summary>
public class SecondaryChatsHeader(GamePanelHeaderView view) : GamePanelHeader(view)
{
    SecondaryChatsTab? _tab;

    public override void SetTab(IGamePanelTab tab)
    {
        _tab = (SecondaryChatsTab)tab;
        base.SetTab(tab);
        View!.Toggle.Changed += _ => UpdateHeaderActivity();
    }

    public string ChannelIcon { set => View!.Icon = value; }

    /// <summary>Open, the channels have marks of their own.</summary>
    public void UpdateHeaderActivity()
    {
        if (View.Exists()) View.Marked = !Active && _tab?.HasUnreadMessages.ContainsValue(true) == true;
    }
}

/// <summary>The channels of members, of a language and of the clan, one at a time.</summary>
public class SecondaryChatsTab : IGamePanelTab, IChatPresenter
{
    readonly IShopManagerBase _shopManager;
    readonly IChatManager _chatManager;
    readonly SecondaryChatsHeader _header;
    readonly HashSet<Channel> _channels = [];

    public SecondaryChatsTab(IChatManager chatManager, IShopManagerBase shopManager, SecondaryChatsHeader header,
        SecondaryChatsTabView view)
    {
        _chatManager = chatManager;
        _shopManager = shopManager;
        _header = header;
        View = view;
        view.Init(chatManager);
        view.Selected += Choose;
        view.Show(_selectedTab, HasUnreadMessages);
    }

    ChatType _selectedTab = ChatType.DisabledVip;

    public SecondaryChatsTabView View { get; }
    public Dictionary<ChatType, bool> HasUnreadMessages { get; } = [];
    public PrivateMsgPanel? PrivateMsgPanel => null;
    public Node? SmileButtonTransform => View.InputContainer;
    public InputField? TextInput => View.TextInput;
    public bool Visible => View.Exists() && View.Node.ActiveInTree;

    public void SetActive(bool enabled)
    {
        View.Node.Active = enabled;
        if (enabled) SelectChannel(_selectedTab);
    }

    /// <summary>Who is no member learns how to become one.</summary>
    void Choose(ChatType channel)
    {
        if (channel == ChatType.DisabledVip) _shopManager.ShowShop(ShopTab.Membership);
        else SelectChannel(channel);
    }

    void SelectChannel(ChatType channel)
    {
        _selectedTab = channel;
        View.CanWrite = channel != ChatType.DisabledVip;
        HasUnreadMessages[channel] = false;
        _header.ChannelIcon = View.IconOf(channel);
        View.Show(channel, HasUnreadMessages);
        _header.UpdateHeaderActivity();
        if (_header.Active) _chatManager.SetSelectedTab(GetChannelIndex(channel), false);
    }

    static int GetChannelIndex(ChatType channel) => channel switch
    {
        ChatType.Vip or ChatType.DisabledVip => ChatManagerBase.VIP_TAB_INDEX,
        ChatType.Lang => ChatManagerBase.LANG_TAB_INDEX,
        ChatType.Club => ChatManagerBase.CLAN_TAB_INDEX,
        _ => -1,
    };

    static ChatType? Of(Channel channel) => channel.Index switch
    {
        ChatManagerBase.VIP_TAB_INDEX => ChatType.Vip,
        ChatManagerBase.LANG_TAB_INDEX => ChatType.Lang,
        ChatManagerBase.CLAN_TAB_INDEX => ChatType.Club,
        _ => null,
    };

    void UpdateSecondTabActivity(Channel channel)
    {
        if (Of(channel) is not { } type || _chatManager.IsChannelActiveAndVisible(channel.IrcChannel)) return;
        HasUnreadMessages[type] = true;
        View.Show(_selectedTab, HasUnreadMessages);
        _header.UpdateHeaderActivity();
    }

    public void AddTab(Channel channel)
    {
        if (Of(channel) is not { } type || !_channels.Add(channel)) return;
        channel.MessageReceived += UpdateSecondTabActivity;
        View.AddTab(type);
        if (type != ChatType.Club || _selectedTab == ChatType.DisabledVip) SelectChannel(type);
        else View.Show(_selectedTab, HasUnreadMessages);
    }

    public void RemoveTab(Channel channel)
    {
        if (Of(channel) is not { } type || !_channels.Remove(channel)) return;
        channel.MessageReceived -= UpdateSecondTabActivity;
        View.RemoveTab(type);
        HasUnreadMessages[type] = false;
        // The player's language rather than the members.
        var next = _channels.Select(Of).OrderBy(t => t != ChatType.Lang).FirstOrDefault();
        if (_selectedTab == type) SelectChannel(next ?? ChatType.DisabledVip);
        else View.Show(_selectedTab, HasUnreadMessages);
    }

    public void UpdateClanTab(string avatarName, bool show)
    {
        View.SetClanBadge(avatarName);
        if (show) SelectChannel(ChatType.Club);
        else if (_selectedTab == ChatType.Club) _header.ChannelIcon = avatarName;
    }

    /// <summary>Opens the tab, too.</summary>
    public void ShowClanChannel()
    {
        SelectChannel(ChatType.Club);
        _header.Show();
    }

    public void AddText(string text, bool moveCaret) => View.AddText(text, moveCaret);
    public void SetText(string text) => View.SetText(text);
    public void SetTextPane(Channel channel) => View.SetTextPane(channel.TextPane);
    public void InsertIcon(SmileData smile, Channel channel) => View.InsertIcon(smile);
    public void SendInputFieldText() => View.SetText("");
    public void CheckLockContainer() => View.CheckLockFeature();
    public void UpdateLayout() { }
}

public class SecondaryChatsTabView : ChatViewBase
{
    const float Row = 54;

    readonly Dictionary<ChatType, ChannelButton> _channels = [];
    Node _channelSelectionContainer = null!;

    public event Action<ChatType>? Selected;

    static string Icon(ChatType channel) => channel switch { ChatType.Lang => "globe", ChatType.Club => "clan", _ => "vip" };

    [ViewTemplate("Chat/SecondaryChatsTab")]
    static Node Template()
    {
        var node = new Node("SecondaryChats").Stretch();
        var view = node.Add<SecondaryChatsTabView>();
        view.Build();
        var strip = view._channelSelectionContainer = Kit.Strip(view.Window, "Channels").Node;
        (strip.AnchorMin, strip.AnchorMax, strip.Pivot, strip.AnchoredPosition, strip.SizeDelta) =
            (new(0, 1), new(1, 1), new(.5f, 1), new(0, -12), new(-20, Row));
        foreach (var channel in Enum.GetValues<ChatType>())
        {
            view._channels[channel] = ChannelButton.On(strip, Icon(channel),
                channel switch
                {
                    ChatType.Lang => Text("LB_CHAT_CHANNEL_LANG"),
                    ChatType.Club => Text("LB_CHAT_CHANNEL_CLAN"),
                    _ => Text("LB_CHAT_CHANNEL_VIP")
                }, () => view.Selected?.Invoke(channel));
            view._channels[channel].Node.Active = channel == ChatType.DisabledVip;
        }
        view.SetTop(Row + 16);
        return node;
    }

    public string IconOf(ChatType channel) => _channels[channel].Icon;

    /// <param name="picture">An icon's name.</param>
    public void SetClanBadge(string picture) => _channels[ChatType.Club].Icon = picture;

    public void AddTab(ChatType channel) => Have(channel, true);
    public void RemoveTab(ChatType channel) => Have(channel, false);

    void Have(ChatType channel, bool there)
    {
        _channels[channel].Node.Active = there;
        if (channel == ChatType.Vip) _channels[ChatType.DisabledVip].Node.Active = !there;
    }

    public void Show(ChatType chosen, IReadOnlyDictionary<ChatType, bool> unread)
    {
        var shown = _channels.Where(c => c.Value.Node.Active).ToArray();
        var width = (_channelSelectionContainer.Size.X - 12) / Math.Max(1, shown.Length);
        for (var i = 0; i < shown.Length; i++)
        {
            var (channel, button) = shown[i];
            button.Node.Place(8 + i * width, 6, width - 4, Row - 12);
            button.Show(channel == chosen, channel != chosen && unread.GetValueOrDefault(channel),
                available: channel != ChatType.DisabledVip);
        }
    }

    protected override void OnRectChanged() { }

    [ViewSample("Chat/SecondaryChatsTab")]
    static void Sample(Node node)
    {
        var view = node.Get<SecondaryChatsTabView>()!;
        view.Sample("clan", Text("LB_CHAT_WELCOME_LANG"), ("Emma", "Ahoy Felix! Take an oar"),
            ("Captain_Bo", "We are only 400 bingos away"), ("Marlene", "What a crew!"));
        foreach (var channel in new[] { ChatType.Vip, ChatType.Lang, ChatType.Club }) view.AddTab(channel);
        view.Show(ChatType.Lang, new Dictionary<ChatType, bool> { [ChatType.Vip] = true });
    }
}

/// <summary>Chooses a channel.</summary>
public class ChannelButton : Component
{
    Still ground = null!, mark = null!;
    Caption caption = null!;

    public static ChannelButton On(Node parent, string icon, string text, Action clicked)
    {
        var node = new Node(text, parent);
        var button = node.Add<ChannelButton>();
        button.ground = node.Add<Still>();
        button.ground.HitTarget = true;
        button.caption = Kit.Caption(node, icon, text, Fonts.Strong.At(16), Hue.Cream, iconSize: 30);
        button.mark = Kit.Mark(node);
        node.Add<Button>().Clicked += clicked;
        return button;
    }

    public string Icon { get => caption.Icon; set => caption.Icon = value; }

    public void Show(bool chosen, bool marked, bool available)
    {
        ground.Show((c, r) => Orb.Game.Kit.Recipes.Chat.Channel(c, r, chosen), 0, ("channel", chosen));
        caption.Ink = chosen ? ButtonHue.Orange.Text : available ? Hue.Cream : Hue.CreamSoft;
        mark.Node.Active = marked;
    }
}
