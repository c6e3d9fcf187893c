using Theme = com.orbalt.slots.nio.cmd.SSlotsSettings.Theme;

namespace Orb.Bingo.Casino.Slots;

/// <summary>What the game server says about all machines when one opens. Criteria are wins in percent of the bet.</summary>
public sealed class SlotsSettings
{
    List<Theme> themes = [];
    int linesMin, linesMax;

    public static SlotsSettings Instance { get; } = new();

    public void setSettings(SSlotsSettings settings)
        => (themes, linesMin, linesMax) = (settings.themes ?? [], settings.linesMin, settings.linesMax);

    int Criterion(int theme, Func<Theme, int> which) => themes.Find(t => t.id == theme) is { } found ? which(found) : -1;
    public int getSmallWinCriterion(int theme) => Criterion(theme, t => t.smallWinCriterion);
    public int getMediumWinCriterion(int theme) => Criterion(theme, t => t.mediumWinCriterion);
    public int getHighWinCriterion(int theme) => Criterion(theme, t => t.highWinCriterion);
    public int getBigWinCriterion(int theme) => Criterion(theme, t => t.bigWinCriterion);
    public int getSuperWinCriterion(int theme) => Criterion(theme, t => t.superWinCriterion);
    public int getMegaWinCriterion(int theme) => Criterion(theme, t => t.megaWinCriterion);

    public int getLinesMin() => linesMin;
    public int getLinesMax() => linesMax;
}

public static class SSlotsConfigExtensions
{
    public static List<sbyte[]?> GetNormalReel(this SSlotsConfig config) => config.reels![0]!;
    public static List<sbyte[]?> GetFreeReel(this SSlotsConfig config)
        => config.reels is { Count: > 1 } reels ? reels[1]! : config.GetNormalReel();
}
