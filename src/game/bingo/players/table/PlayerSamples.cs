using System.Numerics;
using Orb.Bingo.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.Client.list;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using orbalt.client.list.view;

namespace Orb.Bingo.PlayerList;

/// <summary>Players without a room, to look at their lists alone.</summary>
static class PlayerSamples
{
    /// <summary>Everybody's level, coins and state, made up from the id. Two of three sit in game 1.</summary>
    sealed class Guests : IPlayerListStatusManager, IPlayerListCoinsManager, IPlayerListExperienceManager
    {
        public event Action<int, int>? UserStatusChanged { add { } remove { } }
        public event Action<int, long>? PlayerCoinsAmountChanged { add { } remove { } }
        public event Action<long, LevelExperienceData>? PlayerExperienceChanged { add { } remove { } }
        public bool IsStatusDauber(int status) => false;
        public int GetPercentToNextLevel(long userId) => 0;
        public int GetUserStatus(int userId)
            => userId % 3 == 0 ? Protocol.STATUS_SNOOPER : userId % 3 == 1 ? Protocol.STATUS_PLAYING : userId % 4 + 4;
        public long GetPlayerCoins(int userId) => ListsPage.CoinsOf(userId * 13 % 300) * 10_000L;
        public LevelExperienceData GetLevelExperienceData(long userId) => new((int)(userId * 37 % 120) + 1, 0, 1);

        public static BasicPlayer Create(int id) => new(id, ListsPage.NameOf(id * 13))
        { GameId = id % 12 < 8 ? 1 : -1, IsVip = id % 5 == 0, IsSVip = id % 15 == 0 };
    }

    static PlayerTable Table()
    {
        var own = Inert.Of<ICurrentUserManager>();
        own.GameId = 1;
        var guests = new Guests();
        return new(own, Inert.Of<IFriendsManager>(), Inert.Of<IFriendsOnlineManager>(), new(own), guests, Inert.Of<IPlayerListManager>(),
            guests, guests);
    }

    /// <summary>All of them, to be sorted and searched.</summary>
    [ViewTemplate("gallery/players")]
    static Node Build()
    {
        var box = new Node("Players").Stretch();
        var table = Table();
        table.View!.Node.SetParent(Kit.Group(box, "Table").At(14, 146, 400, 558));
        table.View.Inside();
        var players = new ItemsList<BasicPlayer>();
        for (var i = 0; i < 300; i++) players.add(Guests.Create(i));
        table.Synch(players);
        Kit.Field(box, "Find a player", "search").At(14, 44, 394, 42).Changed += table.SetPlayersFilter;
        string[] columns = [PlayerTable.AMOUNT, PlayerTable.NAME, PlayerTable.LEVEL, PlayerTable.STATUS];
        Kit.Tabs(box, TabKind.Pill, "Coins", "Name", "Level", "Status").At(14, 92, 394, 46).Changed += tab => table.SortBy(columns[tab]);
        return box;
    }

    [ViewSample("gallery/players")]
    static void InBox(Node players) => players.SetParent(Page.Box(players.Parent!, "The players of a room", 456, 16, 422, 718));

    [ViewSample("PlayerList/PlayerList")]
    static void Phone(Node list) => Players(list, "PlayerList/player_row");

    [ViewSample("panel/panel_playerlist")]
    static void Tablet(Node list) => Players(list, "panel/list_player");

    [ViewSample("PlayerList/player_row"), ViewSample("panel/list_player"), ViewSample("PlayerList/emptySeparator")]
    static void Alone(Node row)
    {
        Showcase.InSidePanel(row, "players");
        Fill(row, Table(), row.Get<PlayerTableSeparator>() != null ? 0 : 1, 10);
        row.SizeDelta -= new Vector2(20, 0);
    }

    static void Players(Node list, string row)
    {
        Showcase.InSidePanel(list, "players");
        list.Inside(10, 14, 10, 14);
        var (table, content, y) = (Table(), list.Get<CachedScrollListView>()!.scroll.Content!, 0f);
        for (var i = 0; i < 10; i++) y += Fill(Templates.Build(i % 4 == 0 ? "PlayerList/emptySeparator" : row, content)!, table, i, y) + 5;
    }

    static float Fill(Node node, PlayerTable table, int i, float y)
    {
        var row = node.Get<CachedScrollItemView>()!;
        object item = i switch
        {
            0 => table.IngameSeparator,
            4 => table.SnoopersSeparator,
            8 => table.InlobbySeparator,
            _ => Guests.Create(i)
        };
        row.Init(item, table.View!);
        row.UpdateInfo(item);
        if (node.GetInChildren<AvatarImageSquare>() is { } face) face.PlayerName = ListsPage.NameOf(i);
        if (i == 1) node.Find("Menu")?.Get<Button>()!.Clicked!();
        var height = node.Get<LayoutItem>()!.MinHeight;
        node.AnchorMin = new(0, 1);
        node.AnchorMax = new(1, 1);
        node.Pivot = new(.5f, 1);
        node.SizeDelta = new(0, height);
        node.AnchoredPosition = new(0, -y);
        return height;
    }
}
