using Orb.Bingo.Achievements;
using Orb.Common.CurrentUser;
using Orb.Framework.Clearable;

namespace Orb.Bingo.PlayerList.Achievements;

/// <summary>What the players in the room have achieved, and what of it they show.</summary>
public interface IPlayerListAchievementsManager : IClearable, IDisposable
{
    event Action<int, AchievementProgressModel>? AchievementProgressUpdated;
    event Action<string?, long>? ShowCaseChanged;

    /// <summary>Six places; null for somebody who was never here.</summary>
    IReadOnlyList<int>? GetShowCase(int userId);
    IEnumerable<AchievementProgressModel?> GetAchievementProgress(int userId);
}

public class PlayerListAchievementsManager : AchievementsOfPlayers, IPlayerListAchievementsManager
{
    readonly IPlayerListManager _playerListManager;

    public PlayerListAchievementsManager(IMessageSubscriber messageSubscriber, IPlayerListManager playerListManager) : base(messageSubscriber)
    {
        _playerListManager = playerListManager;
        _playerListManager.PlayerAdded += OnPlayerAdded;
    }

    public IReadOnlyList<int>? GetShowCase(int userId) => ShowCases.TryGetValue(userId, out var text) ? ShowCase.Parse(text) : null;

    public override void Dispose()
    {
        base.Dispose();
        _playerListManager.PlayerAdded -= OnPlayerAdded;
    }

    protected override bool Follows(int userId) => _playerListManager.GetById(userId) != null;

    void OnPlayerAdded(BasicPlayer player, string? showCase) => Show(player.Id, showCase);
}

public class PlayerListAchievementsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListAchievementsManager>();
}
