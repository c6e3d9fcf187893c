using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Statistics;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Statistics;

/// <summary>Shows what a player has done: the one at this machine, somebody in the room, or a friend.</summary>
public class StatisticsManagerWeb(
    IWindowManager _windowManager,
    ICurrentUserManager _currentUserManager,
    ICurrentUserStatisticsManager _currentUserStatisticsManager,
    IPlayerListManager _playerListManager,
    IFriendsManager _friendsManager,
    IPlayerListStatisticsManager _playerListStatisticsManager) : IStatisticsManagerWeb
{
    /// <summary>Nothing is shown of somebody whom nobody here knows.</summary>
    public void ShowStatistics(int userId)
    {
        var own = _currentUserManager.IsCurrentPlayer(userId);
        var name = own ? _currentUserManager.Name : (_playerListManager.GetById(userId) ?? _friendsManager.GetFriend(userId))?.Name;
        if (string.IsNullOrEmpty(name)) return;
        _windowManager.Open<WindowStatisticsController>(new WindowStatisticsParameters
        {
            UserId = userId, UserName = name,
            StatisticsDictionary = own ? Values(_currentUserStatisticsManager) : _playerListStatisticsManager.GetUserStatistics(userId),
        });
    }

    internal static IReadOnlyDictionary<int, string?> Values(ICurrentUserStatisticsManager own)
        => own.StatisticsDictionary.ToDictionary(s => s.Key, s => (string?)s.Value);
}

public class StatisticsInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) return;
        Container.Bind<StatisticsManagerWeb>().As<IStatisticsManagerWeb>();
        Container.BindWindow<WindowStatisticsController>("StatisticsWindow");
    }
}
