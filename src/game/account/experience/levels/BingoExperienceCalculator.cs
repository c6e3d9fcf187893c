using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Experience.LPS;
using Orb.Bingo.Game;
using Orb.Common.Client;

namespace Orb.Bingo.Experience;

public class BingoExperienceCalculator(LpsManager lpsManager, CoinsConfig coinsConfig, ExperienceUserConfig _experienceUserConfig)
    : ExperienceCalculator(lpsManager, coinsConfig), IBingoExperienceCalculator
{
    /// <summary>A level that is reached again is celebrated again.</summary>
    public override bool IsLevelUp(sbyte segment, long experience, long gain)
    {
        if (!base.IsLevelUp(segment, experience, gain)) return false;
        var level = CalculateLevel(segment, experience);
        if (_experienceUserConfig.LastClaimedLevel.Value >= level) _experienceUserConfig.LastClaimedLevel.Value = level - 1;
        return true;
    }

    public int GetRoomUnlockLevel(int joinPrice, int unlockLevel, int userLevel, sbyte segment, DaubingMode daubingMode) =>
        AtLeast(daubingMode, GetRoomUnlockLevel(joinPrice, unlockLevel, userLevel, segment));

    public int GetFirstUnlockRoomLevel(int joinPrice, sbyte segment, DaubingMode daubingMode)
        => AtLeast(daubingMode, GetFirstUnlockRoomLevel(joinPrice, segment));

    static int AtLeast(DaubingMode daubingMode, int level)
        => daubingMode == DaubingMode.AutoScratch ? Math.Max(level, Env.GetInt("AUTO_SCRATCH_MIN_LEVEL", 0)) : level;
}

/// <summary>Orders players by level.</summary>
public class LevelComparator(bool ascending) : IComparer<int>
{
    public int Compare(int level1, int level2) => ascending ? level1.CompareTo(level2) : level2.CompareTo(level1);
}

public class ExperienceInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LpsManager>();
        Container.Bind<BingoExperienceCalculator>();
    }
}
