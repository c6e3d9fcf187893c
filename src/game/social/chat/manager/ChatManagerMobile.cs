using Orb.Bingo.PlayerList.ContextMenu.Mobile;
using Orb.Common.Client.gui;
using Orb.Common.Game;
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
        OpenChannels();
        _scrollDownManager.Init(Presenter.ScrollDownButtonContainer);
        _copiedTextManager.Init(Presenter.ScrollDownButtonContainer);
        Presenter.SetHelpers(_scrollDownManager, _copiedTextManager);
    }

    protected override void OnLoadedHandler(SLoadedSync message)
    {
        base.OnLoadedHandler(message);
        if (_tabsSet) OnConnectionHandler();
    }

    // ---- private talks

    public override void OpenPrivateChannel(string player)
    {
        Presenter?.ShowPrivateMessages();
        base.OpenPrivateChannel(player);
        // He has something to say. The window from which he came closes first.
        if (IsPrivateMsgPanelVisible) World.Current.AfterFrame(() => Presenter?.TextInput?.Focus());
    }

    protected override void AddMessage(Channel? channel, bool fromMe, string playerName, Color color, bool boldName, string message,
        bool boldMessage) =>
        channel?.AddPrivateMsg(fromMe, playerName, color, boldName, message, boldMessage, null);

    // ---- channels

    /// <summary>Channels without a tab are heard, but nobody can look into them.</summary>
    public override void SetActive(Channel? channel)
    {
        if (channel is not ChannelLive && (channel == null || Presenter?.HasTab(channel) != true)) return;
        base.SetActive(channel);
        Presenter?.Follow(channel);
    }

    public override void ShowClanChannel() => Presenter?.ShowClanChannel();

    protected override void UpdateClanTab(Clan.Clan clan)
    {
        if (ClanChannel != null) Presenter?.UpdateClanTab(clan.AvatarImage, false);
    }

    // ---- players

    public void ShowPlayerPopup(string playerName, Node target)
    {
        if (!_currentUserManager.IsCurrentPlayer(playerName))
            playerContextMenuManager.ShowPlayerContextMenu(playerName, target, PlayerContextMenuParameters.ActionType.Chat,
                Players.GetByName(playerName)?.Id ?? -1);
    }
}
