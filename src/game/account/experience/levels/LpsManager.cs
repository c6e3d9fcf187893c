namespace Orb.Bingo.Experience.LPS;

/// <summary>
/// Turns experience into levels. The server sends tables of levels, each for a segment of the players, which count in hundreds
/// of points; players without a table climb a curve that is always the same.
/// </summary>
public class LpsManager
{
    const double Steepness = 2.8;
    const int TableUnit = 100;

    Dictionary<sbyte, Segment> segments = [];

    public bool IsActive(sbyte segment) => GetSegment(segment) != null;
    public Segment? GetSegment(sbyte segment) => segments.GetValueOrDefault(segment);

    public void Update(SLpsDataUpdateSync message)
    {
        segments = (message.Segments ?? []).Where(s => s.Value?.levels is { Length: > 0 }).ToDictionary();
        OrbLog.Log(LogType.Experience, LogLevel.Info, "Updating LPS");
    }

    /// <summary>An amount of experience in the unit in which the segment's levels count.</summary>
    public long ToUnits(sbyte segment, long experience) => IsActive(segment) ? experience / TableUnit : experience;

    public int GetLevel(sbyte segment, long experience)
    {
        if (GetSegment(segment) is { } table) return GetLevel(table, experience);
        return experience < 1 ? 1 : (int)Math.Pow(experience * .5 + 1, 1 / Steepness);
    }

    public static int GetLevel(Segment segment, long experience) =>
        (segment.levels!.LastOrDefault(l => l.exp <= experience / TableUnit) ?? segment.levels![0]).num;

    /// <summary>Where a level begins.</summary>
    public long GetLevelExp(sbyte segment, int level)
    {
        if (GetSegment(segment) is { } table) return (GetLevelSettings(segment, level) ?? table.levels![^1]).exp;
        return (long)Math.Ceiling((Math.Pow(level, Steepness) - 1) * 2);
    }

    /// <summary>Null above the last level and without a table.</summary>
    public Level? GetLevelSettings(sbyte segment, int level) => GetSegment(segment)?.levels!.FirstOrDefault(l => l.num >= level);
}
