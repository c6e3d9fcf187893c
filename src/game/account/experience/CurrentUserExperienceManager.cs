using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Experience;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.CurrentUser.Experience;

public class CurrentUserExperienceManager : ICurrentUserExperienceManager
{
    readonly ISignalSender _signalSender;
    readonly IMessageSubscriber _messageSubscriber;
    readonly ICurrentUserManager _currentUserManager;
    readonly IBingoExperienceCalculator _experienceCalculator;
    bool _known;
    long _experienceTotal;
    sbyte _levelProgressionSegment;
    LevelExperienceData _levelExperienceData;

    public CurrentUserExperienceManager(ISignalSender signalSender, IMessageSubscriber messageSubscriber,
        ICurrentUserManager currentUserManager,
        IBingoExperienceCalculator experienceCalculator, ICurrentUserStatisticsManager statistics)
    {
        _signalSender = signalSender;
        _messageSubscriber = messageSubscriber;
        _currentUserManager = currentUserManager;
        _experienceCalculator = experienceCalculator;
        _experienceCalculator.GetStatValue = id => statistics.StatisticsDictionary.GetValueOrDefault(id);
        _messageSubscriber.Subscribe<UpdateCurrentUserExperienceSync>(OnExperience);
        _messageSubscriber.Subscribe<SLevelUpGiftClaimed>(OnGiftClaimed);
        _messageSubscriber.Subscribe<SLpsDataUpdateSync>(OnLevels);
        SetupLevelData();
    }

    public event Action<int>? LevelUp;
    public event Action<LevelExperienceData>? ExperienceChanged;

    public sbyte GetSegment() => _levelProgressionSegment;
    public int GetLastClaimedLevel() => _experienceCalculator.CalculateLastClaimedLevel(_levelProgressionSegment, _experienceTotal);
    public long GetExperienceToNextLevel() => _experienceCalculator.GetExpToNextLevel(_levelProgressionSegment, _experienceTotal);
    public int GetPercentToNextLevel() => _experienceCalculator.GetPercentToNextLevel(_levelProgressionSegment, _experienceTotal);
    public long GetExperienceTotal() => _experienceTotal;
    public LevelExperienceData GetLevelExperienceData() => _levelExperienceData;

    public void Clear()
    {
        (_known, _experienceTotal, _levelProgressionSegment) = (false, -1, -1);
        SetupLevelData();
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void SetupLevelData() => _levelExperienceData = new(_experienceCalculator.CalculateLevel(_levelProgressionSegment, _experienceTotal), 0,
        GetExperienceToNextLevel());

    /// <summary>The table of levels may come after the player's experience.</summary>
    void OnLevels(SLpsDataUpdateSync m)
    {
        _experienceCalculator.LpsDataUpdate(m);
        if (_known) OnChanged(0);
    }

    void OnExperience(UpdateCurrentUserExperienceSync m)
    {
        if (m.UserId != _currentUserManager.Id) return;
        var segment = m.LevelProgressionSegment == UpdateCurrentUserExperienceSync.NotGiven
            ? _levelProgressionSegment
            : m.LevelProgressionSegment;
        // The first total of a player is no gain.
        var gain = _known ? m.ExperienceTotal - _experienceTotal : 0;
        _known = true;
        if (segment == _levelProgressionSegment && m.ExperienceTotal == _experienceTotal) return;
        (_levelProgressionSegment, _experienceTotal) = (segment, m.ExperienceTotal);
        OnChanged(gain);
    }

    void OnChanged(long gain)
    {
        var (segment, total) = (_levelProgressionSegment, _experienceTotal);
        var level = _experienceCalculator.CalculateLevel(segment, total);
        _levelExperienceData = new(level, _experienceCalculator.GetCurrentLevelExperience(segment, level, total),
            _experienceCalculator.GetNextLevelExperience(segment, level, total));
        ExperienceChanged?.Invoke(_levelExperienceData);
        if (gain == 0 || !_experienceCalculator.IsLevelUp(segment, total, gain)) return;
        var signal = _signalSender.GetSignal<LevelUpSignal>();
        signal.Level = level;
        _signalSender.Send(signal);
        LevelUp?.Invoke(level);
    }

    void OnGiftClaimed(SLevelUpGiftClaimed m) => LevelUp?.Invoke(m.LastClaimedLevel);
}

/// <summary>The current player has reached a level.</summary>
public class LevelUpSignal : Signal
{
    public int Level { get; set; }

    public override void Clear() => Level = 0;
}

public class CurrentUserExperienceInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserExperienceManager>();
}
