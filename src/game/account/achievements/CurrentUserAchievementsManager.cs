using Orb.Bingo.Achievements;
using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.Achievements;

/// <summary>What the signed-in player has achieved, and how far he is with the rest.</summary>
public interface ICurrentUserAchievementsManager : IClearable, IDisposable
{
    event Action<AchievementProgressModel>? AchievementProgressUpdated;

    /// <summary>Ids of all that the server has just told.</summary>
    event Action<IReadOnlyList<int>>? AchievementUnlocked;
    event Action<string?>? ShowCaseChanged;

    /// <summary>Ids since the sign-in.</summary>
    IReadOnlyList<int> RecentlyUnlockedAchievements { get; }

    bool HasAchievement(AchievementModel? achievement);
    AchievementProgressModel? GetAchievementProgress(int id);

    /// <summary>For testers: as if the server had told.</summary>
    void RaiseAchievementUnlocked(IReadOnlyList<int> ids);
}

public class CurrentUserAchievementsManager : ICurrentUserAchievementsManager
{
    readonly ICurrentUserManager _currentUserManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly Dictionary<int, AchievementModel> achievements = [];
    readonly List<int> recent = [];
    string? showCase = "";

    public CurrentUserAchievementsManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    {
        (_currentUserManager, _messageSubscriber) = (currentUserManager, messageSubscriber);
        _messageSubscriber.Subscribe<SAchievementProgressSync>(OnProgress);
        _messageSubscriber.Subscribe<SAchievementUnlockedSync>(OnUnlocked);
        _messageSubscriber.Subscribe<SAddAchievementsSync>(OnAdded);
        _messageSubscriber.Subscribe<SUpdateShowcaseSync>(OnShowcase);
    }

    public event Action<AchievementProgressModel>? AchievementProgressUpdated;
    public event Action<IReadOnlyList<int>>? AchievementUnlocked;
    public event Action<string?>? ShowCaseChanged;

    public IReadOnlyList<int> RecentlyUnlockedAchievements => recent;

    public bool HasAchievement(AchievementModel? achievement) => achievement != null
        && achievements.GetValueOrDefault(achievement.Id) is { } own && own.Utime == achievement.Utime;
    public AchievementProgressModel? GetAchievementProgress(int id) => achievements.GetValueOrDefault(id)?.Progress;
    public void RaiseAchievementUnlocked(IReadOnlyList<int> ids) => AchievementUnlocked?.Invoke(ids);

    public void Clear()
    {
        achievements.Clear();
        recent.Clear();
        showCase = "";
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    AchievementModel Own(int id) => achievements.TryGetValue(id, out var own) ? own : achievements[id] = new() { Id = id };

    void OnAdded(SAddAchievementsSync m)
    {
        if (_currentUserManager.IsCurrentPlayer(m.UserId)) Take(m);
    }

    void OnUnlocked(SAchievementUnlockedSync m)
    {
        if (!_currentUserManager.IsCurrentPlayer(m.UserId)) return;
        int[] ids = [.. m.Achievements.Keys];
        foreach (var (id, time) in Take(m))
        {
            if (!recent.Contains(id)) recent.Add(id);
            AchievementProgressUpdated?.Invoke(new(id, time));
        }
        AchievementUnlocked?.Invoke(ids);
    }

    /// <returns>What is new.</returns>
    List<KeyValuePair<int, int>> Take(AchievementsOfPlayerSync m)
    {
        var changed = m.Achievements.Where(a => Own(a.Key).Utime != a.Value).ToList();
        foreach (var (id, time) in changed) Own(id).Utime = time;
        return changed;
    }

    void OnProgress(SAchievementProgressSync m)
    {
        if (!_currentUserManager.IsCurrentPlayer(m.UserId)) return;
        foreach (var progress in m.Progress)
        {
            Own(progress.AchievementId).Progress = progress;
            AchievementProgressUpdated?.Invoke(progress);
        }
    }

    void OnShowcase(SUpdateShowcaseSync m)
    {
        if (!_currentUserManager.IsCurrentPlayer(m.UserId) || m.Showcase == showCase) return;
        showCase = m.Showcase;
        ShowCaseChanged?.Invoke(showCase);
    }
}

public class CurrentUserAchievementsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserAchievementsManager>();
}
