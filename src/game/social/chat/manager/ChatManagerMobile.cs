using Orb.Bingo.PlayerList.ContextMenu.Mobile;
using Orb.Common.Chat.History;
using Orb.Common.Client.gui;
using Orb.Common.Game;
using Orb.Common.Smiles;
using Orb.Common.Util.support;
using SLoadedSync = Orb.Common.Core.SLoadedSync;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Mobile;

/// <summary>The chat in the two tabs of the game screen's side panel.</summary>
public class ChatManagerMobile : ChatManagerBase
{
    [Inject] readonly IPlayerContextMenuManager playerContextMenuManager = null!;
    [Inject] readonly ScrollDownManager _scrollDownManager = null!;
    [Inject] readonly CopiedTextManager _copiedTextManager = null!;

    bool _tabsSet;

    ChatPresenterMobile? Presenter => (ChatPresenterMobile?)ChatPresenter;

    /// <summary>While a private talk is open, the player is there.</summary>
    public override Channel? ActiveChannel
    {
        get => PrivateMsgPanel?.Active ?? base.ActiveChannel;
        set
        {
            if (IsPrivateMsgPanelVisible) PrivateMsgPanel!.Hide();
            ChatPresenter?.CheckLockContainer();
            base.ActiveChannel = value;
        }
    }

    public override TextPane CreateTextArea(int offset) => CreateFixedWidthTextArea(TextWidth + offset);
    protected override TextPane CreateFixedWidthTextArea(int width)
        => new TextPaneMobile(this, _chatParserManager, _chatColorManager, width);
    protected override IChatPresenter CreateChatPresenter() => new ChatPresenterMobile();

    // ---- life

    public override void Init(Client.content.ContentPane contentPane)
    {
        base.Init(contentPane);
        TextWidth = (int)(UIUtils.GetCanvasSize().X * _chatConfig.ChatWidthPercent);
        _smilesManager.CreateDisplay();
        _smilesManager.AddingSmile += AddSmile;
    }

    /// <summary>The game screen has its tabs.</summary>
    public void SetChats(MainChatTab mainChatTab, SecondaryChatsTab secondaryChatsTab)
    {
        Presenter!.SetTabs(mainChatTab, secondaryChatsTab);
        _tabsSet = true;
        mainChatTab.PrivateMsgPanel!.View!.OnVisiblePrivateOverlay += _ =>
        {
            Presenter.CheckLockContainer();
            Presenter.Follow(ActiveChannel);
        };
        CreateLobbyChat();
        SetActive(LobbyChannel);
        _clansManager.OnMyClanUpdated += JoinClanChat;
        _clansManager.OnClanIngameReset += LeaveClanChat;
        _clansManager.ClanUpdated += UpdateClanTab;
        if (_clansManager.MyClan is { } clan) JoinClanChat(clan, Clan.WindowClansController.States.Members);
        LoadPrivateChannels();
        _scrollDownManager.Init(Presenter.ScrollDownButtonContainer);
        _copiedTextManager.Init(Presenter.ScrollDownButtonContainer);
        Presenter.SetHelpers(_scrollDownManager, _copiedTextManager);
    }

    protected override void OnLoadedHandler(SLoadedSync message)
    {
        base.OnLoadedHandler(message);
        if (_tabsSet) OnConnectionHandler();
    }

    public override void Clear()
    {
        base.Clear();
        RemovePrivateChannels();
        // What was said to one player isn't for the next.
        foreach (var channel in Channels.Values.Distinct()) channel.Clear();
        Disconnect(true);
    }

    // ---- private talks

    void LoadPrivateChannels()
    {
        if (Preferences.GetText(Owner) == _currentUserManager.Name)
            for (var i = 0; Preferences.GetText(Saved + i) is { Length: > 0 } name; i++)
                PrivateMsgPanel!.GetChannel(name, create: true, select: false, isAdmin: false);
        ForgetPrivateChannels();
        Preferences.Set(Owner, _currentUserManager.Name ?? "");
    }

    public override void OpenPrivateChannel(string player)
    {
        Presenter?.ShowPrivateMessages();
        base.OpenPrivateChannel(player);
        // He has something to say. The window from which he came closes first.
        if (IsPrivateMsgPanelVisible) World.Current.AfterFrame(() => Presenter?.TextInput?.Focus());
    }

    protected override void AddMessage(Channel? channel, bool fromMe, string playerName, Color color, bool boldName, string message,
        bool boldMessage) =>
        channel?.AddPrivateMsg(fromMe, playerName, color, boldName, true, message, boldMessage, null);

    protected override void DeclineMsg(string name) => Irc?.DeclineMsg(name);


    // ---- channels

    public override Channel? GetChannel(string name)
        => base.GetChannel(name) ?? PrivateMsgPanel?.GetChannel(name, create: false, select: false, isAdmin: false);

    /// <summary>Channels without a tab are heard, but nobody can look into them.</summary>
    public override void SetActive(Channel? channel)
    {
        if (channel is not ChannelLive && (channel == null || Presenter?.HasTab(channel) != true)) return;
        base.SetActive(channel);
        Presenter?.Follow(channel);
    }

    protected override void UpdateClanTab(Clan.Clan clan)
    {
        if (ClanChannel != null) Presenter?.UpdateClanTab(clan.AvatarImage, false);
    }

    // ---- the player's line

    public override string? SendText(string text)
    {
        if (base.SendText(text) is not { Length: > 0 } line) return null;
        if (ActiveChannel is not { } channel) return null;
        var other = channel is ChannelPrivate talk ? (Players.GetByName(talk.Name) ?? _friendsManager.GetFriend(talk.Name))?.Id ?? -1 : -1;
        // Without a connection the line waits in the input.
        if (Irc?.ProcessUserInput(channel.IrcChannel, line, channel.Language, other) != true && !line.StartsWith('/'))
        {
            HistoryManager.AddInfoMessage(Text("LB_CHAT_NOT_CONNECTED"));
            return null;
        }
        if (channel.Type == ChatType.LIVEBINGO) LiveUserInput?.SendInputFieldText();
        else ChatPresenter?.SendInputFieldText();
        return line;
    }

    protected override void AddSmile(SmileData smile)
    {
        if (ActiveChannel is not { } channel) return;
        if (channel.Type == ChatType.LIVEBINGO) LiveUserInput?.InsertIcon(smile);
        else ChatPresenter?.InsertIcon(smile, channel);
    }

    // ---- players

    public void ShowPlayerPopup(string playerName, Node target)
    {
        if (!_currentUserManager.IsCurrentPlayer(playerName))
            playerContextMenuManager.ShowPlayerContextMenu(playerName, target, PlayerContextMenuParameters.ActionType.Chat,
                Players.GetByName(playerName)?.Id ?? -1);
    }
}
