using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Status;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Friends;

public class FriendsManager : IFriendsManager
{
    const int Pending = Protocol.BUDDY_AUTHORIZATION_REQUIRED | Protocol.BUDDY_AUTHORIZATION_REQUIRED_2;

    readonly ICurrentUserManager _currentUserManager;
    readonly SearchFriendsProxy _searchFriendsProxy;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageNotifySender;
    readonly PlayerFactory _playerFactory;
    [Inject] readonly CurrentUser.ICurrentUserManager _currentUserName = null!;
    [Inject] readonly FriendsConfig _friendsConfig = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IPlayerListStatusManager _statusManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IIgnoreManager _ignoreManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    public FriendsManager(ICurrentUserManager currentUserManager, SearchFriendsProxy searchFriendsProxy,
        IMessageSubscriber messageSubscriber, IMessageNotifySender messageNotifySender, PlayerFactory playerFactory)
    {
        (_currentUserManager, _searchFriendsProxy, _playerFactory) = (currentUserManager, searchFriendsProxy, playerFactory);
        (_messageSubscriber, _messageNotifySender) = (messageSubscriber, messageNotifySender);
        _searchFriendsProxy.OnGetFriendsListSucceed += OnFound;
        _searchFriendsProxy.OnGetFriendsListFailed += OnSearchFailed;
        _messageSubscriber.Subscribe<SBuddyIdsSync>(OnList);
        _messageSubscriber.Subscribe<SAddBuddySync>(OnAdd);
        _messageSubscriber.Subscribe<SUpdateBuddySync>(OnUpdate);
        _messageSubscriber.Subscribe<SRemoveBuddySync>(OnRemove);
        _messageSubscriber.Subscribe<SNoSuchPlayerSync>(OnNoSuchPlayer);
        _messageSubscriber.Subscribe<SDeniedAddingBuddySync>(OnDenied);
        _messageSubscriber.Subscribe<SAddBuddyFailedSync>(OnFailed);
    }

    public event Action<BasicPlayer>? FriendAcceptedInvite, IncomingFriendInvite, OutgoingFriendInviteSent;
    public event Action<int>? FriendAdded, FriendRemoved;
    public event Action<List<SearchFriendsResponse.SearchFriendsDTO>>? SuggestedFriends;
    public event Action? SearchFailed;

    public PlayerList<BasicPlayer> FriendList { get; } = new();

    public void Clear() => ClearFriendList(true);
    public void ClearFriendList(bool removeListener) => FriendList.clear(removeListener);

    public void Dispose()
    {
        _searchFriendsProxy.OnGetFriendsListSucceed -= OnFound;
        _searchFriendsProxy.OnGetFriendsListFailed -= OnSearchFailed;
        _messageSubscriber.UnsubscribeAll(this);
    }

    // ---- questions

    public static bool IsFriendAttributes(int attributes)
        => (attributes & Protocol.BUDDY_ATTRIBUTE_VALUE_MASK) == Protocol.BUDDY_AUTHORIZATION_GRANTED;
    public static bool IsIncomingFriendInviteAttributes(int attributes)
        => (attributes & Pending) != 0 && (attributes & Protocol.BUDDY_AUTHORIZATION_FLAG_OUTGOING) == 0;
    public static bool IsOutgoingFriendInviteAttributes(int attributes)
        => (attributes & Pending) != 0 && (attributes & Protocol.BUDDY_AUTHORIZATION_FLAG_OUTGOING) != 0;

    public BasicPlayer? GetFriend(string name) => FriendList.get(name);
    public BasicPlayer? GetFriend(int id) => FriendList.get(id);
    public bool IsFriend(string name) => GetFriend(name) is { } friend && IsFriendAttributes(friend.BuddyAttributes);
    public bool IsFriend(int userId) => GetFriend(userId) is { } friend && IsFriendAttributes(friend.BuddyAttributes);
    public int IncomingFriendInvites => FriendList.getItems().Count(f => IsIncomingFriendInviteAttributes(f.BuddyAttributes));
    public bool IsIncomingFriendInvite(int userId)
        => GetFriend(userId) is { } friend && IsIncomingFriendInviteAttributes(friend.BuddyAttributes);
    public bool IsOutgoingFriendInvite(int userId)
        => GetFriend(userId) is { } friend && IsOutgoingFriendInviteAttributes(friend.BuddyAttributes);

    public bool IsInviteAllowed(BasicPlayer? player)
    {
        if (player is { IsBuddy: true }) player = _playerListManager.GetById(player.Id);
        if (player == null || _currentUserManager.IsCurrentPlayer(player.Id)
            || _statusManager.GetUserStatus(player.Id) is not (Protocol.STATUS_FREE or Protocol.STATUS_AWAY or Protocol.STATUS_BUSY
                or Protocol.STATUS_INVISIBLE)
            || _ignoreManager.IsIgnored(player.Id, "", IgnoreType.PrivateChat)) return false;

        var (state, table) = (Env.GetClient().StateId, Env.GetMyGame());
        var free = state == Protocol.STATE_FREE;
        var open = table != null && (free || state == Protocol.STATE_GAME_ENTRANCE && table.getCreator() == _currentUserName.Name
            && table.hasEmptyPlace() && table.isVisibleToAll());
        if (!open) return free;
        return table!.isVipsOnly() && (player.IsVip || player.IsAdmin) || table.isSuperVipsOnly() && (player.IsSVip || player.IsAdmin)
            || !table.isVipsOnly() && !table.isSuperVipsOnly();
    }

    public void AddListener(ListListener listener) => FriendList.addListener(listener);
    public void RemoveListener(ListListener listener) => FriendList.removeListener(listener);
    public void AddListener(ItemListener listener) => FriendList.addListener(listener);
    public void RemoveListener(ItemListener listener) => FriendList.removeListener(listener);

    public void AddAllListeners(ItemListener listener)
    {
        foreach (var friend in FriendList.getItems()) friend.addListener(listener);
    }

    public void RemoveAllListeners(ItemListener listener)
    {
        foreach (var friend in FriendList.getItems()) friend.removeListener(listener);
    }

    // ---- wishes

    public void AddFriend(string name) => Ask(name.Replace(" ", ""), 0);
    public void AddFriend(int userId) => Ask(null, userId);

    void Ask(string? name, int userId)
    {
        var wish = _messageNotifySender.GetMessage<CAddBuddyNotify>();
        (wish.UserName, wish.UserId) = (name, userId);
        _messageNotifySender.Send(wish);
    }

    public void AcceptDeclineFriendRequest(int friendId, bool accept)
    {
        var answer = _messageNotifySender.GetMessage<CAckAddBuddyNotify>();
        (answer.UserId, answer.FriendId, answer.Accept) = (_currentUserManager.Id, friendId, accept);
        _messageNotifySender.Send(answer);
    }

    public void CancelOutgoingFriendInvite(int userId)
    {
        var wish = _messageNotifySender.GetMessage<CCancelRequestNotify>();
        wish.UserId = userId;
        _messageNotifySender.Send(wish);
    }

    public bool RemoveFriend(string name) => GetFriend(name) is { } friend && RemoveFriend(friend.Id);

    public bool RemoveFriend(int id)
    {
        if (GetFriend(id) == null) return false;
        var wish = _messageNotifySender.GetMessage<CRemoveBuddyNotify>();
        wish.UserId = id;
        _messageNotifySender.Send(wish);
        return true;
    }

    public void SearchFriends(string text)
    {
        OrbLog.Log(LogType.Friends, LogLevel.Debug, "SearchFriends Start");
        var request = _signalSender.GetSignal<SearchFriendsRequest>();
        (request.Name, request.Page, request.Size) = (text, 1, _friendsConfig.FriendsMaxSearchPlayers);
        _signalSender.Send(request);
    }

    public void ShowFriendListDialog() => _windowManager.Open<WindowFriendsController>();

    // ---- what the server says

    /// <summary>While the connection was lost, friendships may have ended.</summary>
    void OnList(SBuddyIdsSync m)
    {
        foreach (var friend in FriendList.getItems())
            if (!m.UserIds.Contains(friend.Id))
                Remove(friend.Id);
    }

    void OnAdd(SAddBuddySync m)
    {
        var (id, attributes) = (m.UserId, m.Attributes);
        var known = GetFriend(id);
        var friend = known ?? _playerFactory.Create(id, m.Name ?? "");
        if (known == null) friend.SetAsBuddy(true);
        friend.BuddyAttributes = attributes;
        if (known == null) FriendList.add(friend);
        FriendAdded?.Invoke(id);
        if (known != null) FriendList.listChanged();
        else if (IsOutgoingFriendInviteAttributes(attributes)) OutgoingFriendInviteSent?.Invoke(friend);
        else if (IsIncomingFriendInviteAttributes(attributes)) IncomingFriendInvite?.Invoke(friend);

        if ((attributes & Protocol.BUDDY_ATTRIBUTE_VALUE_MASK) != 0 && (attributes & Protocol.BUDDY_AUTHORIZATION_FLAG_NEW) != 0)
            FriendAcceptedInvite?.Invoke(friend);
    }

    void OnUpdate(SUpdateBuddySync m) => GetFriend(m.BuddyId)?.BuddySet(m);

    void OnRemove(SRemoveBuddySync m) => Remove(m.Id);
    void OnNoSuchPlayer(SNoSuchPlayerSync m) => Remove(m.PlayerId);

    void Remove(int id)
    {
        var removed = GetFriend(id) == null ? null : FriendList.remove(id);
        FriendRemoved?.Invoke(id);
        // Those who show the room mark friends in it.
        if (removed != null) _playerListManager.GetByName(removed.Name)?.FireOnChange();
    }

    void OnFound(SearchFriendsResponse? answer)
    {
        OrbLog.Log(LogType.Friends, LogLevel.Debug, "SearchFriendsProcess Start");
        if (answer == null) OrbLog.LogError(LogType.Friends, "SearchFriendsResponse is void");
        else if (answer.users == null) OrbLog.LogError(LogType.Friends, "SearchFriendsUsers field is void");
        else
        {
            // The service may name somebody twice.
            SuggestedFriends?.Invoke([.. answer.users.DistinctBy(u => u.id)]);
            return;
        }
        OnSearchFailed();
    }

    void OnSearchFailed() => SearchFailed?.Invoke();

    void OnDenied(SDeniedAddingBuddySync m) => Tell(_localizationManager.GetTextValue("LB_BUDDIES_LIMIT_REACHED_TITLE"),
        _localizationManager.GetTextValue("LB_BUDDIES_LIMIT_REACHED_TEXT", new KeyValuePair("current", $"{m.CurrentFriendsCount}"),
            new KeyValuePair("max", $"{m.MaxFriendsCount}"), new KeyValuePair("type", m.UserType)), 220);

    void OnFailed(SAddBuddyFailedSync m) => Tell(null, string.Equals(m.UserName, _currentUserName.Name, StringComparison.OrdinalIgnoreCase)
        ? _localizationManager.GetTextValue("LB_ADD_BUDDY_IGNORE_YOURSELF")
        : _localizationManager.GetTextValue("LB_ADD_BUDDY_FAILED", new KeyValuePair("name", m.UserName)), 256);

    void Tell(string? title, string text, int width) => _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
    {
        Title = title, Content = text, Width = width,
        Buttons = [new() { Label = _localizationManager.GetTextValue("LB_OK"), Color = ConfirmationButtonColor.Green }],
    });
}

public class FriendsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SearchFriendsProxy>().Lazy();
        Container.Bind<SocialNetworkSynchFriendsProxy>().Lazy();
        Container.Bind<FriendsManager>();
        Container.Bind<FriendsInformation>().Lazy();
        Container.BindWindow<WindowFriendsController>(WindowFriendsView.Template);
        Container.BindWindow<WindowSocialInvitationController>(WindowSocialInvitationView.Template);
        Container.BindWindow<Web.WindowAddFriendController>(Web.WindowAddFriendWindow.Template);
    }
}
