using Orb.Bingo.Achievements;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Friends.Achievements;

/// <summary>What the friends have achieved, and what of it they show.</summary>
public interface IFriendsAchievementsManager : IClearable, IDisposable
{
    event Action<int, AchievementProgressModel>? AchievementProgressUpdated;
    event Action<string?, long>? ShowCaseChanged;

    /// <summary>Six empty places for somebody who shows nothing.</summary>
    IReadOnlyList<int> GetShowCase(int playerId);
    IEnumerable<AchievementProgressModel?> GetAchievementProgress(int playerId);
}

public class FriendsAchievementsManager(IMessageSubscriber messageSubscriber, IFriendsManager _friendsManager)
    : AchievementsOfPlayers(messageSubscriber), IFriendsAchievementsManager
{
    /// <summary>As many places as the friend's client has named.</summary>
    public IReadOnlyList<int> GetShowCase(int playerId) => ShowCases.GetValueOrDefault(playerId) is { Length: > 0 } text
        ? [.. text.Split(',').Select(piece => int.TryParse(piece, out var id) ? id : ShowCase.EmptySlot)]
        : ShowCase.Empty;

    protected override bool Follows(int userId) => _friendsManager.IsFriend(userId);
}

public class FriendsAchievementsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsAchievementsManager>();
}
