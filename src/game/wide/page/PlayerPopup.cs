using System.Numerics;
using Orb.Bingo.Friends;
using Orb.Bingo.Ignore;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ContextMenu.Web;
using Orb.Bingo.Room;
using Orb.Bingo.Statistics;
using Orb.Common.Client;
using Orb.Common.Client.gui.scripts;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using static Orb.Bingo.PlayerList.ContextMenu.Web.PlayerChatContextMenuView;

namespace Orb.Common.Chat;

/// <summary>The menu of a name that was pressed in the chat, where the page takes the reports.</summary>
/// <param name="_menus">The layer of the menus.</param>
public class PlayerPopup(
    Node _menus,
    IChatManager _chatManager,
    ChatConfig _chatConfig,
    IFriendsManager _friendsManager,
    IPlayerListManager _playerListManager,
    IIgnoreManager _ignoreManager,
    IStatisticsManagerWeb _statisticsManager,
    IRoomsManager<IBingoRoom> _roomsManager,
    IJavascriptRequestManager _requestManager)
{
    const float Edge = 6, Above = 16;

    PlayerChatContextMenuView? view;
    BasicPlayer? _player;

    static string UserName => Env.GetString("SESSION_USER_POPUP_TARGET");

    bool MayReport => Env.GetBoolean("ENABLE_REPORT_USER_PUBLIC_CHAT")
        || Env.GetBoolean("ENABLE_REPORT_USER_PRIVATE_CHAT") && _chatManager.ActiveChannelType == ChatType.PRIVAT;

    /// <param name="at">From the layer's upper left corner.</param>
    public void Show(Vector2 at)
    {
        Hide();
        _player = _playerListManager.GetByName(UserName) ?? _friendsManager.GetFriend(UserName);
        view = Templates.Build(Template, _menus)!.Get<PlayerChatContextMenuView>()!;
        view.Arrange(_player != null, _chatConfig.PermissionBan || _chatConfig.PermissionSilence);
        if (_friendsManager.IsFriend(UserName)) view[Entry.Friend].Caption().Localize("LB_REMOVE_BUDDY_TITLE");
        view[Entry.Report].Interactable = MayReport;
        view.Chosen += Do;
        view.Node.Get<HideIfClickedOutside>()!.OnClickedOutside += Hide;
        var size = view.Node.Size;
        view.Node.At(at.X - size.X / 2, MathF.Min(_menus.Height - size.Y - Edge, at.Y - Above), size.X, size.Y);
        view.Node.Get<Animator>()!.Set("Open", true);
    }

    public void Hide()
    {
        view?.Node.Destroy();
        view = null;
    }

    void Do(Entry entry)
    {
        Hide();
        switch (entry)
        {
            case Entry.Message: _chatManager.OpenPrivateChannel(_player?.Name ?? UserName); break;
            case Entry.Block when _player == null: _ignoreManager.StartIgnoring(0, UserName, IgnoreType.All); break;
            case Entry.Block when _ignoreManager.IsIgnored(_player.Id, "", IgnoreType.All):
                _ignoreManager.StopIgnoring(_player.Id, _player.Name, IgnoreType.All);
                break;
            case Entry.Block: _ignoreManager.StartIgnoring(_player.Id, _player.Name, IgnoreType.All); break;
            case Entry.Statistics: _statisticsManager.ShowStatistics(_player!.Id); break;
            case Entry.Friend when _friendsManager.IsFriend(_player!.Id): _friendsManager.RemoveFriend(_player.Id); break;
            case Entry.Friend: _friendsManager.AddFriend(_player!.Id); break;
            case Entry.Report:
                var channel = PageScript.Text(_chatManager.GetGameChannel());
                _requestManager.CallJsFunction($"reportUser(1, {_roomsManager.CurrentPort}, {_player!.Id}, 0, {channel})");
                break;
            case Entry.Ban: _chatManager.CommandBan(_player!.Name); break;
        }
    }
}
