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

public class PlayerListAchievementsManager : IPlayerListAchievementsManager
{
    readonly Dictionary<long, string?> showCases = [];
    readonly Dictionary<int, Dictionary<int, AchievementModel>> achievements = [];
    readonly IMessageSubscriber _messageSubscriber;
    readonly IPlayerListManager _playerListManager;

    public PlayerListAchievementsManager(IMessageSubscriber messageSubscriber, IPlayerListManager playerListManager)
    {
        (_messageSubscriber, _playerListManager) = (messageSubscriber, playerListManager);
        _playerListManager.PlayerAdded += OnPlayerAdded;
        _messageSubscriber.Subscribe<SAchievementUnlockedSync>(OnUnlocked);
        _messageSubscriber.Subscribe<SAddAchievementsSync>(OnAdded);
        _messageSubscriber.Subscribe<SAchievementProgressSync>(OnProgress);
        _messageSubscriber.Subscribe<SUpdateShowcaseSync>(OnShowcase);
    }

    public event Action<int, AchievementProgressModel>? AchievementProgressUpdated;
    public event Action<string?, long>? ShowCaseChanged;

    public IReadOnlyList<int>? GetShowCase(int userId) => showCases.TryGetValue(userId, out var text) ? ShowCase.Parse(text) : null;
    public IEnumerable<AchievementProgressModel?> GetAchievementProgress(int userId)
        => achievements.GetValueOrDefault(userId)?.Values.Select(a => a.Progress) ?? [];

    public void Clear()
    {
        showCases.Clear();
        achievements.Clear();
    }

    public void Dispose()
    {
        _playerListManager.PlayerAdded -= OnPlayerAdded;
        _messageSubscriber.Unsubscribe<SAchievementUnlockedSync>(OnUnlocked);
        _messageSubscriber.Unsubscribe<SAddAchievementsSync>(OnAdded);
        _messageSubscriber.Unsubscribe<SAchievementProgressSync>(OnProgress);
        _messageSubscriber.Unsubscribe<SUpdateShowcaseSync>(OnShowcase);
    }

    bool IsHere(int userId) => _playerListManager.GetById(userId) != null;

    void OnPlayerAdded(BasicPlayer player, string? showCase) => Show(player.Id, showCase);
    void OnShowcase(SUpdateShowcaseSync m) => Show(m.UserId, m.Showcase);

    void Show(int userId, string? text)
    {
        if (!IsHere(userId) || showCases.TryGetValue(userId, out var known) && known == text) return;
        showCases[userId] = text;
        ShowCaseChanged?.Invoke(text, userId);
    }

    void OnAdded(SAddAchievementsSync m) => Take(m);

    void OnUnlocked(SAchievementUnlockedSync m)
    {
        var id = m.UserId;
        foreach (var (achievement, time) in Take(m)) AchievementProgressUpdated?.Invoke(id, new(achievement, time));
    }

    /// <returns>What is new.</returns>
    List<KeyValuePair<int, int>> Take(AchievementsOfPlayerSync m)
    {
        if (!IsHere(m.UserId)) return [];
        if (!achievements.TryGetValue(m.UserId, out var own)) achievements[m.UserId] = own = [];
        var changed = m.Achievements.Where(a => own.GetValueOrDefault(a.Key)?.Utime != a.Value).ToList();
        foreach (var (id, time) in changed)
        {
            if (!own.TryGetValue(id, out var achievement)) own[id] = achievement = new() { Id = id };
            achievement.Utime = time;
        }
        return changed;
    }

    /// <summary>Only what the player has is followed.</summary>
    void OnProgress(SAchievementProgressSync m)
    {
        if (!IsHere(m.UserId) || !achievements.TryGetValue(m.UserId, out var own)) return;
        var id = m.UserId;
        foreach (var progress in m.Progress)
        {
            if (!own.TryGetValue(progress.AchievementId, out var achievement)) continue;
            achievement.Progress = progress;
            AchievementProgressUpdated?.Invoke(id, progress);
        }
    }
}

public class PlayerListAchievementsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListAchievementsManager>();
}
