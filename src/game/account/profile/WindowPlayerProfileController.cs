using Orb.Bingo.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Statistics;
using Orb.Bingo.Friends.StatusMessage;
using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Membership;
using Orb.Bingo.PlayerList.Statistics;
using Orb.Bingo.PlayerList.StatusMessage;
using Orb.Common.Chat;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Profile.Mobile;

[WindowLayer(WindowLayer.Tooltip)]
public abstract class WindowPlayerProfileControllerBase<TView> : WindowController<TView, WindowPlayerModel>
    where TView : WindowPlayerProfileViewBase
{
    [Inject] protected readonly IFriendsManager FriendsManager = null!;
    [Inject] protected readonly IIgnoreManager IgnoreManager = null!;
    [Inject] readonly ClansConfig _clansConfig = null!;

    protected int Id => Model.Parameters.UserId;
    protected string Name => Model.Parameters.UserName;

    protected override void OnApplyView(TView view)
    {
        FriendsManager.FriendAdded += OnFriend;
        FriendsManager.FriendRemoved += OnFriend;
        IgnoreManager.StartIgnore += OnIgnore;
        IgnoreManager.StopIgnore += OnIgnore;
        view.FriendButtonClick += ToggleFriend;
        view.IgnoreButtonClick += ToggleIgnore;
        OnFriend(Id);
        view.SetIgnore(Ignored);
        view.ShowClan(_clansConfig.EnableOtherPlayerClanIcon);
    }

    protected override void OnCloseView(TView view)
    {
        FriendsManager.FriendAdded -= OnFriend;
        FriendsManager.FriendRemoved -= OnFriend;
        IgnoreManager.StartIgnore -= OnIgnore;
        IgnoreManager.StopIgnore -= OnIgnore;
    }

    bool Ignored => IgnoreManager.IsIgnored(Id, Name, IgnoreType.All);

    void OnFriend(int id)
    {
        if (id != Id) return;
        if (FriendsManager.IsOutgoingFriendInvite(id)) View!.SetFriendAsked();
        else View!.SetFriend(FriendsManager.IsFriend(id));
    }
    void OnIgnore(IgnoredPlayer player, IgnoreType changes)
    {
        if (player.UserId == Id) View!.SetIgnore(Ignored);
    }

    protected void OnMembership(int id, Flags membership)
    {
        if (id == Id) View!.SetMembershipFrame(membership);
    }
    protected void OnStatusMessage(int id, string text)
    {
        if (id == Id) View!.SetStatusMessage(text);
    }
    protected void OnStatistics(int id, IReadOnlyDictionary<int, string?> statistics)
    {
        if (id == Id) View!.SetStatistic(statistics);
    }

    /// <summary>The button changes when the server has agreed. Whoever has asked for friendship gets it.</summary>
    void ToggleFriend()
    {
        if (FriendsManager.IsFriend(Id)) FriendsManager.RemoveFriend(Id);
        else if (FriendsManager.IsOutgoingFriendInvite(Id)) FriendsManager.CancelOutgoingFriendInvite(Id);
        else FriendsManager.AddFriend(Id);
    }

    void ToggleIgnore()
    {
        if (Ignored) IgnoreManager.StopIgnoring(Id, Name, IgnoreType.All);
        else IgnoreManager.StartIgnoring(Id, Name, IgnoreType.All);
    }
}

public class WindowPlayerListProfileController : WindowPlayerProfileControllerBase<WindowPlayerListProfileView>
{
    [Inject] readonly IPlayerListMembershipManager _membershipManager = null!;
    [Inject] readonly IPlayerListStatusMessageManager _statusMessageManager = null!;
    [Inject] readonly IPlayerListClanManager _clanManager = null!;
    [Inject] readonly IPlayerListCoinsManager _coinsManager = null!;
    [Inject] readonly IPlayerListExperienceManager _experienceManager = null!;
    [Inject] readonly IPlayerListActiveItemsManager _activeItemsManager = null!;
    [Inject] readonly IPlayerListStatisticsManager _statisticsManager = null!;
    [Inject] readonly IChatManager _chatManager = null!;

    protected override void OnApplyView(WindowPlayerListProfileView view)
    {
        base.OnApplyView(view);
        _membershipManager.UserMembershipChanged += OnMembership;
        _clanManager.PlayerClanChanged += OnClan;
        _statusMessageManager.PlayerStatusMessageChanged += OnStatusMessage;
        _coinsManager.PlayerCoinsAmountChanged += OnCoins;
        _experienceManager.PlayerExperienceChanged += OnExperience;
        _statisticsManager.PlayerStatisticsChanged += OnStatistics;
        _activeItemsManager.PlayerActiveItemUpdatedEvent += OnActiveItem;
        view.OnStartChatToggle += StartChat;

        view.SetMembershipFrame(_membershipManager.GetUserMembership(Id));
        view.SetClanInfo(_clanManager.GetPlayerClan(Id));
        view.SetStatusMessage(_statusMessageManager.GetPlayerStatusMessage(Id));
        view.SetCoins(_coinsManager.GetPlayerCoins(Id));
        OnExperience(Id, _experienceManager.GetLevelExperienceData(Id));
        view.SetAvatarFrame(_activeItemsManager.GetUserActiveItemByTypeId(Id, _activeItemsManager.CommonAvatarFrameTypeId));
        // What is known may be old.
        if (_statisticsManager.GetUserStatistics(Id) is { } known)
        {
            view.SetStatistic(known);
            _statisticsManager.RequestUserStatistics(Id);
        }
    }

    protected override void OnCloseView(WindowPlayerListProfileView view)
    {
        base.OnCloseView(view);
        _membershipManager.UserMembershipChanged -= OnMembership;
        _clanManager.PlayerClanChanged -= OnClan;
        _statusMessageManager.PlayerStatusMessageChanged -= OnStatusMessage;
        _coinsManager.PlayerCoinsAmountChanged -= OnCoins;
        _experienceManager.PlayerExperienceChanged -= OnExperience;
        _statisticsManager.PlayerStatisticsChanged -= OnStatistics;
        _activeItemsManager.PlayerActiveItemUpdatedEvent -= OnActiveItem;
    }

    void OnClan(int id, PlayerListClan clan)
    {
        if (id == Id) View!.SetClanInfo(clan);
    }
    void OnCoins(int id, long coins)
    {
        if (id == Id) View!.SetCoins(coins);
    }
    void OnExperience(long id, LevelExperienceData level)
    {
        if (id == Id) View!.SetPlayerLevel(level.Level, _experienceManager.GetPercentToNextLevel(Id));
    }
    void OnActiveItem(int id, int type, long item)
    {
        if (id == Id && type == _activeItemsManager.CommonAvatarFrameTypeId) View!.SetAvatarFrame(item);
    }

    void StartChat()
    {
        var name = Name;
        Close();
        _chatManager.OpenPrivateChannel(name);
    }
}

public class WindowFriendProfileController : WindowPlayerProfileControllerBase<WindowFriendProfileView>
{
    [Inject] readonly IFriendsMembershipManager _membershipManager = null!;
    [Inject] readonly IFriendsStatusMessageManager _statusMessageManager = null!;
    [Inject] readonly IFriendsClanManager _clanManager = null!;
    [Inject] readonly IFriendsActiveItemsManager _activeItemsManager = null!;
    [Inject] readonly IFriendsStatisticsManager _statisticsManager = null!;

    protected override void OnApplyView(WindowFriendProfileView view)
    {
        base.OnApplyView(view);
        _membershipManager.FriendMembershipChanged += OnMembership;
        _clanManager.FriendClanChanged += OnClan;
        _statusMessageManager.FriendStatusMessageChanged += OnStatusMessage;
        _statisticsManager.FriendStatisticsChanged += OnStatistics;
        _activeItemsManager.FriendActiveItemUpdatedEvent += OnActiveItem;

        view.SetMembershipFrame(_membershipManager.GetFriendMembership(Id));
        OnClan(Id, _clanManager.GetFriendClan(Id));
        view.SetStatusMessage(_statusMessageManager.GetFriendStatusMessage(Id));
        view.SetAvatarFrame(_activeItemsManager.GetFriendActiveItemByTypeId(Id, _activeItemsManager.CommonAvatarFrameTypeId));
        if (_statisticsManager.GetFriendStatistics(Id) is { } known)
        {
            view.SetStatistic(known);
            _statisticsManager.RequestUserStatistics(Id);
        }
    }

    protected override void OnCloseView(WindowFriendProfileView view)
    {
        base.OnCloseView(view);
        _membershipManager.FriendMembershipChanged -= OnMembership;
        _clanManager.FriendClanChanged -= OnClan;
        _statusMessageManager.FriendStatusMessageChanged -= OnStatusMessage;
        _statisticsManager.FriendStatisticsChanged -= OnStatistics;
        _activeItemsManager.FriendActiveItemUpdatedEvent -= OnActiveItem;
    }

    void OnClan(int id, FriendsClan clan)
    {
        if (id == Id) View!.SetClanInfo(new(clan.ClanId, clan.ClanName, clan.ClanAvatarId));
    }
    void OnActiveItem(int id, int type, long item)
    {
        if (id == Id && type == _activeItemsManager.CommonAvatarFrameTypeId) View!.SetAvatarFrame(item);
    }
}

public class PlayerListProfileManager(
    IWindowManager _windowManager,
    ICurrentUserManager _currentUserManager,
    ICurrentUserProfileManager _currentUserProfileManager) : IPlayerListProfileManager
{
    IWindowController? _profileWindow;

    public void Show(BasicPlayer player)
    {
        if (_currentUserManager.IsCurrentPlayer(player.Id)) _currentUserProfileManager.ShowProfile();
        else if (_profileWindow is not { IsOpen: true })
            _profileWindow = _windowManager.Open<WindowPlayerListProfileController>(new WindowProfileParameters
            { UserId = player.Id, UserName = player.Name });
    }
}

public class FriendsProfileManager(IWindowManager _windowManager) : IFriendsProfileManager
{
    public void Show(BasicPlayer player)
        => _windowManager.Open<WindowFriendProfileController>(new WindowProfileParameters { UserId = player.Id, UserName = player.Name });
}

public class ProfileInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<Web.CurrentUserProfileManager>().Lazy();
            Container.Bind<Web.PlayerListProfileManager>().Lazy();
            Container.Bind<Web.FriendsProfileManager>().Lazy();
            return;
        }
        Container.Bind<CurrentUserProfileManager>();
        Container.Bind<PlayerListProfileManager>();
        Container.Bind<FriendsProfileManager>();
        Container.BindWindow<WindowCurrentUserProfileController>(WindowCurrentUserProfileView.Template);
        Container.BindWindow<WindowPlayerListProfileController>(WindowPlayerListProfileView.Template);
        Container.BindWindow<WindowFriendProfileController>(WindowFriendProfileView.Template);
    }
}
