using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Experience.LPS;

namespace Orb.Bingo.Experience;

public class ExperienceCalculator(LpsManager _lpsManager, CoinsConfig _coinsConfig) : IExperienceCalculator
{
    public Func<int, string?>? GetStatValue { get; set; }

    public bool IsLpsActive(sbyte segment) => _lpsManager.IsActive(segment);
    public Segment? GetLpsSegment(sbyte segment) => _lpsManager.GetSegment(segment);
    public Level? GetLevelSettings(sbyte segment, int level) => _lpsManager.GetLevelSettings(segment, level);
    public void LpsDataUpdate(SLpsDataUpdateSync message) => _lpsManager.Update(message);

    // ---- levels

    public int CalculateLevel(sbyte segment, long experience) => GetLpsLevel(segment, experience);
    public int GetLpsLevel(sbyte segment, long experience) => _lpsManager.GetLevel(segment, experience);

    /// <summary>Where a level begins, in the unit of the segment's table.</summary>
    public long GetLpsLevelExp(sbyte segment, int level) => _lpsManager.GetLevelExp(segment, level);

    public int CalculateLastClaimedLevel(sbyte segment, long experience) =>
        IsLpsActive(segment) && int.TryParse(GetStatValue?.Invoke(Protocol.STAT_LAST_CLAIMED_LEVEL), CultureInfo.InvariantCulture,
            out var claimed)
            ? claimed
            : CalculateLevel(segment, experience);

    public long GetCurrentLevelExperience(sbyte segment, int currentLevel, long experienceTotal) =>
        _lpsManager.ToUnits(segment, experienceTotal) - GetLpsLevelExp(segment, currentLevel);

    public long GetNextLevelExperience(sbyte segment, int currentLevel, long experienceTotal) =>
        GetLpsLevelExp(segment, currentLevel + 1) - GetLpsLevelExp(segment, currentLevel);

    public int GetPercentToNextLevel(sbyte segment, long experience)
    {
        var level = CalculateLevel(segment, experience);
        var span = GetNextLevelExperience(segment, level, experience);
        var units = IsLpsActive(segment) ? experience / 100.0 : experience;
        return span < 1 ? 0 : (int)((units - GetLpsLevelExp(segment, level)) * 100 / span);
    }

    public long GetExpToNextLevel(sbyte segment, long experience) =>
        Math.Max(0, GetLpsLevelExp(segment, CalculateLevel(segment, experience) + 1) - _lpsManager.ToUnits(segment, experience));

    public virtual bool IsLevelUp(sbyte segment, long experience, long gain)
        => gain > 0 && CalculateLevel(segment, experience) > CalculateLevel(segment, experience - gain);

    // ---- rooms

    public Level.Settings? GetCurrentLevelSettings(int currency, int playerLevel, sbyte segment)
        => SettingsOf(GetLevelSettings(segment, playerLevel), currency);

    public long GetMinStake(sbyte segment, int level) => SettingsOf(GetLevelSettings(segment, level))?.minStake ?? long.MinValue;
    public long GetMaxStake(sbyte segment, int level) => SettingsOf(GetLevelSettings(segment, level))?.maxStake ?? long.MaxValue;

    public int GetRoomMinLevel(int joinPrice, int minLevel, sbyte segment) =>
        LevelsOf(segment) is { } levels ? levels.FirstOrDefault(l => Fits(l, joinPrice) == true)?.num ?? int.MinValue : minLevel;

    public int GetRoomMaxLevel(int joinPrice, int maxLevel, sbyte segment) =>
        LevelsOf(segment) is { } levels ? levels.LastOrDefault(l => Fits(l, joinPrice) == true)?.num ?? int.MaxValue : maxLevel;

    public int GetFirstUnlockRoomLevel(int joinPrice, sbyte segment) =>
        LevelsOf(segment) is { } levels ? levels.FirstOrDefault(l => Fits(l, joinPrice) == true)?.num ?? int.MaxValue : 0;

    public int GetRoomUnlockLevel(int joinPrice, int unlockLevel, int userLevel, sbyte segment)
    {
        if (LevelsOf(segment) is not { } levels) return 0;
        // The entries are numbered from level 1 on.
        if (Fits(GetLevelSettings(segment, userLevel), joinPrice) != true)
            return levels.Skip(userLevel).FirstOrDefault(l => Fits(l, joinPrice) == true)?.num ?? unlockLevel;
        for (var i = Math.Min(userLevel, levels.Length) - 1; i >= 1; i--)
            if (Fits(levels[i - 1], joinPrice) == false)
                return levels[i].num;
        return 0;
    }

    Level[]? LevelsOf(sbyte segment) => GetLpsSegment(segment)?.levels;

    Level.Settings? SettingsOf(Level? level) => SettingsOf(level, _coinsConfig.BankCurrency);
    static Level.Settings? SettingsOf(Level? level, int currency) => level?.settings?.FirstOrDefault(s => s.currency == currency);

    /// <summary>Whether players of a level may pay the price; null when the level says nothing of their currency.</summary>
    bool? Fits(Level? level, long price)
        => SettingsOf(level) is { } settings ? settings.minStake <= price && price <= settings.maxStake : null;
}
