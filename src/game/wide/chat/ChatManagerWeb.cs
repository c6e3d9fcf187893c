using Orb.Bingo.ContextMenu;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.PlayerList.ContextMenu.Web;
using Orb.Common.Smiles;
using Orb.Common.Smiles.Web;
using Orb.Common.Util.support;
using SLoadedSync = Orb.Common.Core.SLoadedSync;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>The chat of the right column: always in sight beside the round, with a tab for each channel.</summary>
public class ChatManagerWeb : ChatManagerBase
{
    /// <summary>Of the column's text, without its margins.</summary>
    const int ChatWidth = 294, Margins = 24;

    [Inject] protected readonly IJavascriptRequestManager _javascriptRequestManager = null!;
    [Inject] readonly IContextMenuManager _contextMenuManager = null!;
    PlayerChatContextMenuController? _playerMenu;

    public ChatPresenterWeb? UserInput => ChatPresenter as ChatPresenterWeb;
    SmilesManagerWeb Smiles => (SmilesManagerWeb)_smilesManager;

    /// <summary>Rises when lines have to be laid out again.</summary>
    public virtual int Layout { get; private set; }

    protected virtual int LineWidth => ChatWidth - Margins;
    public override TextPane CreateTextArea(int offset) => CreateFixedWidthTextArea(LineWidth);
    protected override TextPane CreateFixedWidthTextArea(int width)
        => new TextPaneWeb(this, _chatParserManager, _chatColorManager, width);
    protected override IChatPresenter CreateChatPresenter() => new ChatPresenterWeb(this, Smiles);

    // ---- life

    public override void Init(Client.content.ContentPane contentPane)
    {
        TextWidth = ChatWidth;
        base.Init(contentPane);
        _smilesManager.CreateDisplay();
        _smilesManager.AddingSmile += TakeSmile;
        OpenChannels();
    }

    protected override void OnLoadedHandler(SLoadedSync message)
    {
        base.OnLoadedHandler(message);
        OnConnectionHandler();
        UserInput!.View!.MostUsedActive = Smiles.MostUsedSmileEnabled;
    }

    /// <summary>After a change of the player's colours or of the size of letters.</summary>
    public void UpdateChatFont()
    {
        _chatColorManager.Init(_currentUserManager.Name ?? "");
        Resize();
    }

    /// <summary>Lines out of sight follow when they are shown.</summary>
    public void Resize()
    {
        Layout++;
        ActiveChannel?.TextPane.Refresh();
    }

    // ---- what the player writes

    public override string? SendText(string text)
    {
        var line = base.SendText(text);
        _smilesManager.HideSmilesDisplay();
        if (line != null) Smiles.FillMostUsedSmiles();
        return line;
    }

    /// <summary>Where smiles are offered.</summary>
    public virtual Node SmilesContainer => UserInput!.View!.SmileyPopupContainer;
    public override void ToggleSmilesPopup() => Smiles.ToggleSmilesDisplay(this);

    protected void TakeSmile(SmileData smile)
    {
        if (Smiles.Asker == this) AddSmile(smile);
    }

    /// <summary>The column belongs to the game's screen.</summary>
    static void ShowColumn()
    {
        if (!Pane.IsScreenGameVisible) Pane.ShowScreenGame();
    }

    public override void ShowClanChannel()
    {
        ShowColumn();
        base.ShowClanChannel();
    }

    public override void OpenPrivateChannel(string player)
    {
        ShowColumn();
        base.OpenPrivateChannel(player);
    }

    // ---- what he sees

    protected override void AddMessage(Channel? channel, bool fromMe, string playerName, Color color, bool boldName,
        string message, bool boldMessage) =>
        channel?.AddMsg(fromMe, playerName, color, boldName, message, boldMessage, null);

    protected override void UpdateClanTab(Clan.Clan clan)
    {
        var me = _currentUserManager.Id;
        if (clan.HasUser(me)) UserInput?.UpdateClanTab(clan.AvatarImage, !clan.IsApplicant(me));
    }

    protected override void HighlightChannel(Channel? channel)
    {
        if (channel == null || GetChannel(channel.IrcChannel) == null) return;
        var unread = channel == ActiveChannel ? 0 : HistoryManager.UnreadMessage(channel, onlyChat: true);
        UserInput?.View!.HighlightTab(channel.Index, unread);
    }

    protected override void MarkedAsSilence(int banId)
    {
        base.MarkedAsSilence(banId);
        _javascriptRequestManager.CallJsFunction($"game_error_silenced_user({banId});");
    }

    public void ShowPlayerPopup(string playerName, Node target)
    {
        if (_currentUserManager.IsCurrentPlayer(playerName)) return;
        var parameters = new PlayerChatContextMenuParameters
        {
            Target = target, ViewParent = target.GetInParents<CanvasRoot>()!.Node, Player = PrivateMsgPanel.Find(playerName)
        };
        _contextMenuManager.Open(parameters, ref _playerMenu);
    }
}
