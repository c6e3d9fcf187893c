using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Membership;
using Orb.Bingo.PlayerList.Statistics;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Statistics;

public class WindowStatisticsParameters : IWindowParameters
{
    public int UserId { get; set; }
    public string UserName { get; set; } = "";

    /// <summary>By the protocol's numbers; null while the server is being asked.</summary>
    public IReadOnlyDictionary<int, string?>? StatisticsDictionary { get; set; }
}

public class WindowStatisticsModel : ParameterizedWindowModel<WindowStatisticsParameters>;

/// <summary>Opens with what is known and asks for the latest once.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowStatisticsController : WindowController<WindowStatisticsView, WindowStatisticsModel>
{
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly ICurrentUserActiveItemsManager _currentUserActiveItemsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICurrentUserStatisticsManager _currentUserStatisticsManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IPlayerListMembershipManager _playerListMembershipManager = null!;
    [Inject] readonly IFriendsMembershipManager _friendsMembershipManager = null!;
    [Inject] readonly IPlayerListActiveItemsManager _playerListActiveItemsManager = null!;
    [Inject] readonly IPlayerListExperienceManager _playerListExperienceManager = null!;
    [Inject] readonly IPlayerListStatisticsManager _playerListStatisticsManager = null!;

    WindowStatisticsParameters Shown => Model.Parameters;

    protected override void OnApplyView(WindowStatisticsView view)
    {
        view.MyStatisticsButtonClicked += OnMyStatisticsButtonClick;
        if (_currentUserManager.IsCurrentPlayer(Shown.UserId))
        {
            ShowOwn(view);
            return;
        }
        var (id, present) = (Shown.UserId, _playerListManager.GetById(Shown.UserId) != null);
        view.ShowStats(Shown, present ? _playerListMembershipManager.GetUserMembership(id) : _friendsMembershipManager.GetFriendMembership(id),
            _playerListActiveItemsManager.GetUserActiveItemByTypeId(id, _playerListActiveItemsManager.CommonAvatarFrameTypeId),
            _playerListExperienceManager.GetLevelExperienceData(id).Level, isCurrentPlayer: false);
        _playerListStatisticsManager.PlayerStatisticsChanged += OnPlayerStatisticsChanged;
        _playerListStatisticsManager.RequestUserStatistics(id);
    }

    protected override void OnCloseView(WindowStatisticsView view)
    {
        _playerListStatisticsManager.PlayerStatisticsChanged -= OnPlayerStatisticsChanged;
        _currentUserStatisticsManager.CurrentUserStatisticsChanged -= OnCurrentUserStatisticsChanged;
    }

    void ShowOwn(WindowStatisticsView view)
    {
        var items = _currentUserActiveItemsManager;
        view.ShowStats(Shown, _currentUserMembershipManager.CurrentUserMembership,
            items.ActiveItems?.GetValueOrDefault(items.CommonAvatarFrameTypeId) ?? 0,
            _currentUserExperienceManager.GetLevelExperienceData().Level, isCurrentPlayer: true);
        _currentUserStatisticsManager.CurrentUserStatisticsChanged += OnCurrentUserStatisticsChanged;
        _currentUserStatisticsManager.RequestUserStatistics();
    }

    void OnMyStatisticsButtonClick()
    {
        _playerListStatisticsManager.PlayerStatisticsChanged -= OnPlayerStatisticsChanged;
        (Shown.UserId, Shown.UserName, Shown.StatisticsDictionary) = (_currentUserManager.Id, _currentUserManager.Name ?? "",
            StatisticsManagerWeb.Values(_currentUserStatisticsManager));
        ShowOwn(View!);
    }

    void OnPlayerStatisticsChanged(int userId, IReadOnlyDictionary<int, string?> statistics)
    {
        if (userId != Shown.UserId) return;
        _playerListStatisticsManager.PlayerStatisticsChanged -= OnPlayerStatisticsChanged;
        Update(statistics);
    }

    void OnCurrentUserStatisticsChanged()
    {
        _currentUserStatisticsManager.CurrentUserStatisticsChanged -= OnCurrentUserStatisticsChanged;
        Update(StatisticsManagerWeb.Values(_currentUserStatisticsManager));
    }

    void Update(IReadOnlyDictionary<int, string?> statistics)
    {
        Shown.StatisticsDictionary = statistics;
        View?.UpdateStatsPanels(statistics);
    }
}
