using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.Client.list;
using Orb.Common.CurrentUser;

namespace Orb.Game.Tests.Ui;

public class PlayerColumnTests
{
    /// <summary>Players are "name status coins"; those whose names begin with "-" belong to the last group.</summary>
    sealed class Room(string[] players) : IPlayerOrder, IPlayerListStatusManager, IPlayerListCoinsManager
    {
        string Part(int id, int part) => players[id].Split(' ')[part];
        public BasicPlayer[] Players => [.. players.Select((_, i) => new BasicPlayer(i, Part(i, 0)))];
        public int GetUserStatus(int userId) => int.Parse(Part(userId, 1));
        public long GetPlayerCoins(int userId) => long.Parse(Part(userId, 2));
        public int CompareBasic(BasicPlayer a, BasicPlayer b) => a.Name.StartsWith('-').CompareTo(b.Name.StartsWith('-'));
        public int CompareBalanceAndName(BasicPlayer a, BasicPlayer b) => GetPlayerCoins(a.Id).CompareTo(GetPlayerCoins(b.Id));
    }

    [Theory]
    [InlineData("coins", true, "ann Bob cleo dan -zoe")]
    [InlineData("coins", false, "dan ann Bob cleo -zoe")]
    [InlineData("name", true, "ann Bob cleo dan -zoe")]
    [InlineData("name", false, "dan cleo Bob ann -zoe")]
    [InlineData("status", true, "ann Bob dan cleo -zoe")]
    [InlineData("status", false, "cleo ann Bob dan -zoe")]
    public void Players_stand_in_the_order_of_a_column(string column, bool ascending, string expected)
    {
        var room = new Room(["cleo 3 300", "-zoe 0 0", "Bob 1 300", "dan 1 500", "ann 1 300"]);
        AbstractColumnComparator order = column switch
        {
            "coins" => new BalanceComparator(room, ascending, room, room),
            "name" => new NameComparator(room, ascending, room, room),
            _ => new StatusComparator(room, ascending, room),
        };
        var sorted = room.Players.OrderBy(p => p.Name, StringComparer.OrdinalIgnoreCase).Order(Comparer<BasicPlayer>.Create((a, b) => order.Compare(a, b)));
        Assert.Equal(expected, string.Join(' ', sorted.Select(p => p.Name)));
    }
}
