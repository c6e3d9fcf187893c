/*
 * Checks the order of players in a room, first through the column comparators and the comparison
 * by rank alone, then through a whole PlayerTable. Room plays the order and the status, coin and
 * experience managers, all fed from short strings, while the other services are inert. The table
 * tests fill an ItemsList, pass it to Synch and read the result back as rows or as places on the
 * screen. Container.Root and Device.Current are shared by all tests, so they are set anew or put
 * back.
 */
using Orb.Bingo.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.Client.list;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class PlayerColumnTests : IDisposable
{
    readonly Stage stage = new();
    readonly ICurrentUserManager me = Inert.Of<ICurrentUserManager>();

    public PlayerColumnTests()
    {
        // Without the rooms that another test may have left.
        Container.Root = new Container();
        // With -1 the table shows no groups until a test puts the user into a game.
        me.GameId = -1;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>Players are "name status coins"; those whose names begin with "-" belong to the last group.</summary>
    sealed class Room(string[] players) : IPlayerOrder, IPlayerListStatusManager, IPlayerListCoinsManager, IPlayerListExperienceManager
    {
        /// <summary>
        /// Subscribers are ignored, so a Room never reports a change. A test that changes something
        /// has to raise the event on a player.
        /// </summary>
        public event Action<int, int>? UserStatusChanged { add { } remove { } }
        public event Action<int, long>? PlayerCoinsAmountChanged { add { } remove { } }
        public event Action<long, LevelExperienceData>? PlayerExperienceChanged { add { } remove { } }
        public bool IsStatusDauber(int status) => false;
        public int GetPercentToNextLevel(long userId) => 0;
        string Part(int id, int part) => players[id].Split(' ')[part];
        /// <summary>
        /// The id of a player is the index of its string, and the lookups by id below depend on
        /// that.
        /// </summary>
        public BasicPlayer[] Players => [.. players.Select((_, i) => new BasicPlayer(i, Part(i, 0)))];
        public int GetUserStatus(int userId) => int.Parse(Part(userId, 1));
        public long GetPlayerCoins(int userId) => long.Parse(Part(userId, 2));
        public LevelExperienceData GetLevelExperienceData(long userId) => new(players[(int)userId].Length, 0, 1);
        /// <summary>
        /// false sorts before true, so names with a leading "-" come last.
        /// </summary>
        public int CompareBasic(BasicPlayer a, BasicPlayer b) => a.Name.StartsWith('-').CompareTo(b.Name.StartsWith('-'));
        /// <summary>
        /// Compares the coins alone; equal amounts give 0, whatever the names are.
        /// </summary>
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
        // "-zoe" has the fewest coins and the lowest status, yet is expected last in both
        // directions, so the group has to be compared before the column and must not be reversed
        // with it.
        var room = new Room(["cleo 3 300", "-zoe 0 0", "Bob 1 300", "dan 1 500", "ann 1 300"]);
        AbstractColumnComparator order = column switch
        {
            "coins" => new BalanceComparator(room, ascending, room, room),
            "name" => new NameComparator(room, ascending, room, room),
            _ => new StatusComparator(room, ascending, room),
        };
        // The sort is stable, so players whom the comparator finds equal keep the order by name
        // made here. Descending coins therefore give dan with 500 and then ann, Bob and cleo with
        // 300 each, not the reverse. Ignoring case puts Bob after ann.
        var sorted = room.Players.OrderBy(p => p.Name, StringComparer.OrdinalIgnoreCase)
            .Order(Comparer<BasicPlayer>.Create((a, b) => order.Compare(a, b)));
        Assert.Equal(expected, string.Join(' ', sorted.Select(p => p.Name)));
    }

    [Fact]
    public void Whoever_shares_a_rank_with_another_is_told_apart_by_the_next()
    {
        BasicPlayer[] players =
        [
            new(1, "boss") { IsEmployee = true, IsAdmin = true }, new(2, "clerk") { IsEmployee = true }, new(3, "admin") { IsAdmin = true },
            new(4, "svip") { IsSVip = true, IsVip = true }, new(5, "vip") { IsVip = true }, new(6, "player"),
            new(7, "guest") { IsGuest = true },
        ];
        // The input is reversed because a stable sort would leave a tied pair the wrong way round.
        // boss and clerk, for example, are both employees and differ only by IsAdmin.
        Assert.Equal(players, players.Reverse().Order(Comparer<BasicPlayer>.Create(PlayerTable.CompareStatus)));
    }

    PlayerTable Show(Room room)
    {
        var table = new PlayerTable(me, Inert.Of<IFriendsManager>(), Inert.Of<IFriendsOnlineManager>(), new(me), room,
            Inert.Of<IPlayerListManager>(), room, room);
        table.View!.Node.SetParent(new Node("table", stage.Canvas).Place(0, 0, 400, 700));
        return table;
    }

    string Rows(PlayerTable table)
    {
        stage.World.Step(.02);
        // Separators are items of the table just like players, so they are recognised before a
        // name is read.
        return string.Join(' ',
            Enumerable.Range(0, table.GetItemsCount()).Select(i => table.GetItem(i)!).Select(p
                => p == table.IngameSeparator ? "|game" :
                p == table.SnoopersSeparator ? "|watch" :
                p == table.InlobbySeparator ? "|lobby" : p.Name));
    }

    [Fact]
    public void The_table_of_a_room_groups_its_players_by_the_game_they_are_in()
    {
        var room = new Room(["cleo 2 300", "bob 1 900", "ann 2 500", "guest 2 999", "vip 2 10", "away 5 700"]);
        var (table, players) = (Show(room), new ItemsList<BasicPlayer>());
        foreach (var player in room.Players) players.add(player);
        (players.get(3)!.IsGuest, players.get(4)!.IsVip) = (true, true);
        foreach (var id in new[] { 0, 1, 2 }) players.get(id)!.GameId = 8;
        table.Synch(players);
        // Outside a game rank comes first: the vip leads with 10 coins and the guest ends with
        // 999. The others go by coins downwards, 900, 700, 500, 300.
        Assert.Equal("vip bob away ann cleo guest", Rows(table));

        me.GameId = 8;
        // The event is raised after me.GameId is set, so that the table groups its rows by the new
        // game.
        players.get(5)!.FireOnChange(0);
        // Players 0 to 2 are in game 8. Those with status 2 stand under the game, bob with status
        // 1 under the watchers, and whoever is not in that game under the lobby.
        Assert.Equal("|game ann cleo |watch bob |lobby vip away guest", Rows(table));
        table.SortBy(PlayerTable.NAME);
        Assert.Equal("|game ann cleo |watch bob |lobby vip away guest", Rows(table));
        table.SortBy(PlayerTable.NAME);
        // Asking for the same column again turns its direction. The lobby stays as it was, because
        // its three players differ in rank, which counts before the column.
        Assert.Equal("|game cleo ann |watch bob |lobby vip away guest", Rows(table));
        table.SetPlayersFilter("A");
        // The filter ignores case, and a separator stays even when nobody is left below it.
        Assert.Equal("|game ann |watch |lobby away", Rows(table));
        table.hideSeparators();
        Assert.Equal("ann away", Rows(table));
    }

    [Fact]
    public void Rows_on_a_tablet_open_one_menu_at_a_time()
    {
        // The device is set before the table is made and put back in the finally block, or later
        // tests would get tablet rows.
        Device.Current = new Device { Width = 1000, Height = 750 };
        try
        {
            var room = new Room(["ann 0 3", "bob 0 2", "cleo 0 1"]);
            var (table, players) = (Show(room), new ItemsList<BasicPlayer>());
            foreach (var player in room.Players) players.add(player);
            table.Synch(players);
            Assert.Equal("ann:5 bob:68 cleo:131", Places());
            stage.Click(Row("ann").Node.Find("Menu")!);
            // Rows are 63 apart, and an open menu makes its row 50 higher: bob goes from 68 to
            // 118.
            Assert.Equal("ann:5 bob:118 cleo:181", Places());
            stage.Click(Row("bob").Node.Find("Menu")!);
            // Opening the menu of bob closes that of ann, so bob is back at 68 and cleo lies at 68
            // + 63 + 50 = 181.
            Assert.Equal((false, true, "ann:5 bob:68 cleo:181"), (Row("ann").IsMenuShowed, Row("bob").IsMenuShowed, Places()));

            PlayerTableItemViewTablet Row(string name)
                => table.View!.VisibleViews.Values.Cast<PlayerTableItemViewTablet>().Single(r => r.Player!.Name == name);
            string Places()
            {
                // The step lets the rows move after the latest click before their places are read.
                stage.World.Step(.02);
                return string.Join(' ',
                    table.View!.VisibleViews.Values.Cast<PlayerTableItemViewTablet>()
                        .Select(r => $"{r.Player!.Name}:{750 - r.Node.WorldBounds.Top}"));
            }
        }
        finally { Device.Current = new(); }
    }
}
