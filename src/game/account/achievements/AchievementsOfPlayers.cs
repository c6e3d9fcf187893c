using Orb.Framework.Clearable;

namespace Orb.Bingo.Achievements;

/// <summary>What others have achieved, and what of it they show. The server tells of everybody: whom it keeps, a feature decides.</summary>
public abstract class AchievementsOfPlayers : IClearable, IDisposable
{
    readonly Dictionary<int, Dictionary<int, AchievementModel>> _achievements = [];
    readonly IMessageSubscriber _messageSubscriber;

    protected AchievementsOfPlayers(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<SAchievementUnlockedSync>(OnUnlocked);
        _messageSubscriber.Subscribe<SAddAchievementsSync>(OnAdded);
        _messageSubscriber.Subscribe<SAchievementProgressSync>(OnProgress);
        _messageSubscriber.Subscribe<SUpdateShowcaseSync>(OnShowcase);
    }

    public event Action<int, AchievementProgressModel>? AchievementProgressUpdated;
    public event Action<string?, long>? ShowCaseChanged;

    /// <summary>The texts as they came.</summary>
    protected Dictionary<long, string?> ShowCases { get; } = [];

    public IEnumerable<AchievementProgressModel?> GetAchievementProgress(int userId)
        => _achievements.GetValueOrDefault(userId)?.Values.Select(a => a.Progress) ?? [];

    public void Clear()
    {
        ShowCases.Clear();
        _achievements.Clear();
    }

    public virtual void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    protected abstract bool Follows(int userId);

    void OnShowcase(SUpdateShowcaseSync m) => Show(m.UserId, m.Showcase);

    protected void Show(int userId, string? text)
    {
        if (!Follows(userId) || ShowCases.TryGetValue(userId, out var known) && known == text) return;
        ShowCases[userId] = text;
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
        if (!Follows(m.UserId)) return [];
        if (!_achievements.TryGetValue(m.UserId, out var own)) _achievements[m.UserId] = own = [];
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
        if (!Follows(m.UserId) || !_achievements.TryGetValue(m.UserId, out var own)) return;
        var id = m.UserId;
        foreach (var progress in m.Progress)
        {
            if (!own.TryGetValue(progress.AchievementId, out var achievement)) continue;
            achievement.Progress = progress;
            AchievementProgressUpdated?.Invoke(id, progress);
        }
    }
}
