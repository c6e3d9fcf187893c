using Orb.Bingo.ContextMenu;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Common.Clan;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Orb.Common.Guest.Registration;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Friends;

public class WindowFriendsModel : WindowModel;

/// <summary>Friends, requests and the search for more. It follows the list of friends while it is open.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowFriendsController : WindowController<WindowFriendsView, WindowFriendsModel>, ListListener, ItemListener
{
    public enum States { Friends = 0, Requests = 1, AddFriends = 2 }

    [Inject] readonly FriendsInformation _information = null!;
    [Inject] readonly IFriendsManager _friendsManager = null!;
    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject] readonly IFriendsMembershipManager _friendsMembershipManager = null!;
    [Inject] readonly IContextMenuManager _contextMenuManager = null!;
    [Inject] readonly FriendsConfig _friendsConfig = null!;
    [Inject] readonly ClansConfig _clansConfig = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly PlayerFactory _playerFactory = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IGuestRegistrationManager _registrationManager = null!;

    FriendContextMenuController? _contextMenu;
    bool _outdated, _searchAgain;

    public States CurrentState { get; private set; }

    protected override void OnApplyView(WindowFriendsView view)
    {
        view.OnInviteFriends += InviteFriends;
        view.OnConnectFB += ConnectFacebook;
        view.OnStateChanged += ChangeState;
        view.ShowContextMenu += ShowContextMenu;
        view.Init(_information, _friendsConfig, _clansConfig, _currentUserManager, _playerFactory);
        // All others have an account, or have come by Facebook.
        view.OfferFacebook(_friendsConfig.EnableFriendsDialogFBConnectButton
            && _membershipManager.CurrentUserMembership.HasFlag(Flags.Guest));
        _friendsManager.AddListener((ListListener)this);
        _friendsManager.AddListener((ItemListener)this);
        _friendsManager.FriendAdded += OnFriendAdded;
        _friendsOnlineManager.FriendsOnlineCountChanged += OnPresence;
        _friendsMembershipManager.FriendMembershipChanged += OnMembership;
        ChangeState(States.Friends);
        UpdateList();
    }

    protected override void OnCloseView(WindowFriendsView view)
    {
        _friendsManager.RemoveListener((ListListener)this);
        _friendsManager.RemoveListener((ItemListener)this);
        _friendsManager.FriendAdded -= OnFriendAdded;
        _friendsOnlineManager.FriendsOnlineCountChanged -= OnPresence;
        _friendsMembershipManager.FriendMembershipChanged -= OnMembership;
    }

    public void ChangeState(States state)
    {
        CurrentState = state;
        View!.ChangeState(state);
    }

    // ---- news come one by one, and by the hundred after a sign-in: they are shown together

    public void listChanged(ItemsList list) => UpdateSoon();
    public void itemChanged(Orb.Common.Client.data.list.Item? item) => UpdateSoon();
    void OnPresence(int count) => UpdateSoon();
    void OnMembership(int id, Bingo.Membership.Membership membership) => UpdateSoon();

    void OnFriendAdded(int id)
    {
        _searchAgain |= CurrentState == States.AddFriends;
        UpdateSoon();
    }

    void UpdateSoon()
    {
        if (_outdated) return;
        _outdated = true;
        Delay.Call(0, UpdateList);
    }

    void UpdateList()
    {
        _outdated = false;
        if (View is not { } view) return;
        view.SetFriends(_friendsManager.FriendList.getItems());
        if (_searchAgain) view.SearchAgain();
        _searchAgain = false;
        // The menu follows its friend until he isn't one any more.
        if (_contextMenu is { Player: { } player } && _friendsManager.GetFriend(player.Id) == null) _contextMenu.HideView();
    }

    void ShowContextMenu(BasicPlayer player, Node tile, Node area)
    {
        var isNew = _contextMenu == null;
        _contextMenuManager.Open(new FriendContextMenuParameters { Target = tile, ViewParent = area, Player = player }, ref _contextMenu);
        if (isNew) _contextMenu!.OnFriendsDialogClose += Close;
    }

    void ConnectFacebook() => _registrationManager.ShowRegistrationDialogIfGuest(logoutOnClose: false);
    void InviteFriends() => WindowManager.Open<WindowSocialInvitationController>();
}
