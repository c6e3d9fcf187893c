using System.Collections;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.CurrentUser;

namespace Orb.Common.Client.list;

/// <summary>What a table of players says about the order of its rows before any column does: who belongs to which group.</summary>
public interface IPlayerOrder
{
    int CompareBasic(BasicPlayer player1, BasicPlayer player2);
    int CompareBalanceAndName(BasicPlayer player1, BasicPlayer player2);
}

/// <summary>Sorts a table of players by one column. What breaks a tie doesn't depend on the direction.</summary>
public abstract class AbstractColumnComparator(IPlayerOrder table, bool ascending) : IComparer
{
    protected IPlayerOrder Table => table;
    public bool Ascending { get; set; } = ascending;

    public int Compare(object? x, object? y)
    {
        if (x == null || y == null)
        {
            OrbLog.Log(OrbLogType.Client, LogLevel.Debug, $"{x?.GetType().Name} {y?.GetType().Name}");
            return 0;
        }
        var (a, b) = ((BasicPlayer)x, (BasicPlayer)y);
        if (table.CompareBasic(a, b) is not 0 and var group) return group;
        var order = CompareColumn(a, b);
        return order == 0 ? CompareRest(a, b) : Ascending ? order : -order;
    }

    protected abstract int CompareColumn(BasicPlayer a, BasicPlayer b);
    protected virtual int CompareRest(BasicPlayer a, BasicPlayer b) => 0;

    internal static int ByName(BasicPlayer a, BasicPlayer b) => string.CompareOrdinal(a.Name.ToLower(), b.Name.ToLower());
}

/// <summary>Leaves the players of a group in their order.</summary>
public class BasicPlayerComparator(IPlayerOrder table, bool ascending) : AbstractColumnComparator(table, ascending)
{
    protected override int CompareColumn(BasicPlayer a, BasicPlayer b) => 0;
}

public class BalanceComparator(IPlayerOrder table, bool ascending, IPlayerListStatusManager status, IPlayerListCoinsManager coins)
    : AbstractColumnComparator(table, ascending)
{
    protected override int CompareColumn(BasicPlayer a, BasicPlayer b) => coins.GetPlayerCoins(a.Id).CompareTo(coins.GetPlayerCoins(b.Id));
    protected override int CompareRest(BasicPlayer a, BasicPlayer b)
        => status.GetUserStatus(a.Id) - status.GetUserStatus(b.Id) is not 0 and var order ? order : ByName(a, b);
}

public class NameComparator(IPlayerOrder table, bool ascending, IPlayerListStatusManager status, IPlayerListCoinsManager coins)
    : AbstractColumnComparator(table, ascending)
{
    protected override int CompareColumn(BasicPlayer a, BasicPlayer b) => ByName(a, b);
    protected override int CompareRest(BasicPlayer a, BasicPlayer b) =>
        coins.GetPlayerCoins(a.Id).CompareTo(coins.GetPlayerCoins(b.Id)) is not 0 and var order
            ? order
            : status.GetUserStatus(a.Id) - status.GetUserStatus(b.Id);
}

public class StatusComparator(IPlayerOrder table, bool ascending, IPlayerListStatusManager status)
    : AbstractColumnComparator(table, ascending)
{
    protected override int CompareColumn(BasicPlayer a, BasicPlayer b) => status.GetUserStatus(a.Id) - status.GetUserStatus(b.Id);
    protected override int CompareRest(BasicPlayer a, BasicPlayer b) => Table.CompareBalanceAndName(a, b);
}

public class LevelCompareManager(IPlayerOrder table, bool ascending, IPlayerListExperienceManager experience)
    : AbstractColumnComparator(table, ascending)
{
    protected override int CompareColumn(BasicPlayer a, BasicPlayer b) => Level(a) - Level(b);
    protected override int CompareRest(BasicPlayer a, BasicPlayer b) => Table.CompareBalanceAndName(a, b);
    int Level(BasicPlayer player) => experience.GetLevelExperienceData(player.Id).Level;
}
