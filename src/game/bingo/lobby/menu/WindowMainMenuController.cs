using Orb.Bingo.Collections;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.MainMenu;

[WindowLayer(WindowLayer.PopUp)]
public class WindowMainMenuController : WindowController<WindowMainMenuView, WindowMainMenuModel>
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly CollectionsUserConfig _collectionsUserConfig = null!;
    [Inject] readonly CollectionsConfig _collectionsConfig = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IFriendsManager _buddiesManager = null!;
    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject] readonly IClansManager _clansManager = null!;
    [Inject] readonly ILeaveRoomManager _leaveRoomManager = null!;
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    [Inject] readonly HelpshiftServiceModel _helpshiftServiceModel = null!;
    [Inject] readonly WindowMainMenuConfig _mainMenuConfig = null!;
    IDisposable? _disposable;
    CollectionsButton? _collectionsComponent;

    protected override void OnApplyView(WindowMainMenuView view)
    {
        view.ShowHelp(_mainMenuConfig.EnableHelpDialog);
        view.ShowCollections(_collectionsConfig.Enable);

        view.UpdateInventoryLockState(_gameItemsShopManager.IsLockedByLevel);
        if (_clansManager.Enabled)
        {
            _clansManager.OnUnlockEvent += UpdateClans;
            UpdateClans();
        }
        _friendsOnlineManager.FriendsOnlineCountChanged += UpdateFriends;
        UpdateFriends(_friendsOnlineManager.FriendsOnlineCount);
        _disposable = _helpshiftServiceModel.UnreadMessages.Subscribe(view.UpdateContactBadge);
        _collectionsComponent = new CollectionsButton(view.CollectionsButtonView, _collectionsManager, _collectionsUserConfig);

        view.HelpAction += () => Leave(_mainMenuManager.ShowHelpMenu);
        view.InventoryAction += () => Leave(() => _gameItemsShopManager.ShowShopDauber(null));
        view.FriendAction += () => Leave(_buddiesManager.ShowFriendListDialog);
        view.ClanAction += () => Leave(() => _clansManager.ShowClanDialog(WindowClansController.States.Join));
        view.SettingsAction += () => Leave(_mainMenuManager.ShowSettings);
        view.LeaveRoomAction += () => Leave(_leaveRoomManager.TryLeaveRoom);
        view.QuitAction += () => Leave(Notice.AskToQuit);
    }

    void Leave(Action forThat)
    {
        Close();
        forThat();
    }

    void UpdateClans() => View?.UpdateClansLockState(_clansManager.IsLockedByLevel);
    void UpdateFriends(int count) => View?.FriendsBadge.ShowFriends(count, _buddiesManager.IncomingFriendInvites);

    protected override void OnCloseView(WindowMainMenuView view)
    {
        _clansManager.OnUnlockEvent -= UpdateClans;
        _friendsOnlineManager.FriendsOnlineCountChanged -= UpdateFriends;
    }

    protected override void OnDispose()
    {
        _collectionsComponent?.Dispose();
        _disposable?.Dispose();
    }
}
