namespace Orb.Bingo.Statistics;

public interface IStatisticsManagerWeb
{
    void ShowStatistics(int userId);
}
