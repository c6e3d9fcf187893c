namespace Orb.Bingo.CurrentUser.Statistics;

public interface ICurrentUserStatisticsManager
{
    /// <summary>Values as texts, by the protocol's STAT_ numbers.</summary>
    IReadOnlyDictionary<int, string>? StatisticsDictionary { get; }
}
