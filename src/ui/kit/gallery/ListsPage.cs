using System.Numerics;
using Orb.Bingo.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.data.list;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.list;
using Orb.Common.Client.list.list;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using orbalt.client.list.view;

namespace Orb.Game.Kit.Gallery;

/// <summary>Lists of any length, a grid, a pager and a table.</summary>
static class ListsPage
{
    const int Many = 10_000, Own = 4321;
    static readonly string[] names =
    [
        "Tessa", "Captain_Bo", "Hanna", "Jonas", "Lena", "Wim", "Emma", "Marlene", "Piet", "Ada", "Fenna", "Otto", "Ruth", "Sven", "Ida",
        "Kees"
    ];

    static string NameOf(int i) => i == Own ? "Marlene" : names[i * 7 % 16] + (i < 16 ? "" : $"{i * 31 % 997}");
    static int CoinsOf(int i) => 2_000_000 / (i + 4) * 7;

    [ViewTemplate("gallery/lists")]
    public static Node Build()
    {
        var page = Page.Teal("Lists");
        Ranking(Page.Box(page, "Ten thousand players", 16, 16, 440, 718));
        Grid(Page.Box(page, "A grid of cells", 472, 16, 408, 346));
        Pages(Page.Box(page, "Pages", 472, 378, 408, 356));
        Table(Page.Box(page, "The players of a room", 896, 16, 422, 718));
        return page;
    }

    // ---- a long list with a sticky row

    sealed record Place(int Index);

    sealed class PlaceRow : ListItemView<Place, PlaceRow>
    {
        Still ground = null!;
        Label place = null!, player = null!, coins = null!;
        AvatarLook avatar = null!;

        public static PlaceRow Build(float width)
        {
            var ground = Kit.Piece(new Node(), "Row", static (_, _) => { });
            ground.HitTarget = true;
            var node = ground.Node;
            node.SetParent(null);
            (node.AnchorMin, node.AnchorMax, node.SizeDelta) = (new(.5f), new(.5f), new(width, 54));
            var row = node.Add<PlaceRow>();
            row.ground = ground;
            row.place = Kit.Text(node, "", Fonts.Label, Hue.CreamSoft).At(4, 0, 60, 54);
            row.avatar = Kit.Avatar(node, "", shadow: false).Centred(88, 27, 40);
            row.player = Kit.Text(node, "", Fonts.Strong, Hue.Cream, Align.Left).At(120, 0, 160, 54);
            row.coins = Kit.Text(node, "", Fonts.Strong, Hue.SunLight, Align.Right).At(width - 110, 0, 98, 54);
            return row;
        }

        protected override void OnInit(Place model)
        {
            var own = model.Index == Own;
            ground.Row(model.Index, dark: true, own);
            (place.Text, player.Text, coins.Text) = ($"{model.Index + 1:N0}", NameOf(model.Index), $"{CoinsOf(model.Index):N0}");
            (avatar.Player, avatar.Rank) = (player.Text, model.Index % 5 == 0 ? Rank.Vip : Rank.Plain);
            (place.Ink, player.Ink, coins.Ink) = own ? (Hue.Ink, Hue.Ink, Hue.Ink) : (Hue.CreamSoft, Hue.Cream, Hue.SunLight);
        }
    }

    sealed class PlaceList : Orb.Framework.UI.VirtualList.ListController<Place, PlaceRow>
    {
        protected override void OnStart()
        {
            Init(new PoolWrapper<PlaceRow, Place>(new ComponentExpandablePool<PlaceRow>(() => PlaceRow.Build(ScrollRect.Viewport.Width))));
            Fill([.. Enumerable.Range(0, Many).Select(i => new Place(i))]);
            SetStickyItem(Own);
        }
    }

    static void Ranking(Node box)
    {
        var area = Kit.Group(box, "Ranking").At(14, 44, 418, 608);
        var list = area.Add<PlaceList>();
        (list.ScrollRect, list.Spacing) = (Kit.ScrollWindow<ScrollView>(area, dark: true), 5);
        (string Text, int Row, float At)[] ways = [("First", 0, 0), ("My place", Own, .5f), ("Last", Many, 1)];
        for (var i = 0; i < 3; i++)
        {
            var (text, row, at) = ways[i];
            Kit.Button(box, text, i == 1 ? ButtonHue.Green : ButtonHue.Blue, () => list.ScrollToItem(row, new(0, at)), size: 17)
                .At(14 + i * 139, 662, 131, 42);
        }
    }

    // ---- a grid

    sealed class Sticker : ListItem<string>
    {
        Node chosen = null!;
        PictureLook picture = null!;

        public static Sticker Build()
        {
            var node = new Node("Cell");
            node.Add<HitArea>();
            var cell = node.Add<Sticker>();
            Kit.Well(node, radius: 12);
            cell.chosen = Kit.Piece(node, "Chosen", static (c, r) => Recipes.Panel.Row(c, r, true, true, own: true), 8, "chosen cell").Node;
            cell.picture = Kit.Icon(node, "coin").Inside(14, 14, 14, 14);
            return cell;
        }

        protected override void OnInit(string data) => picture.Source = "icons/" + data;

        public override void SetSelected(bool status)
        {
            base.SetSelected(status);
            chosen.Active = status;
        }
    }

    sealed class StickerGrid : Orb.Common.Client.list.list.ListController<Sticker, string>
    {
        static readonly string[] icons =
        [
            "gift", "star", "bell", "crown", "heart", "anchor", "coins", "chest", "dauber", "dice", "ticket", "trophy", "wheel", "globe",
            "helm", "camera", "booster"
        ];

        protected override Sticker CreateItem() => Sticker.Build();

        protected override void OnStart()
        {
            Init([.. Enumerable.Range(0, 500).Select(i => icons[i * 5 % icons.Length])]);
            SelectItem(5);
        }
    }

    static void Grid(Node box)
    {
        var view = Kit.ScrollWindow<ScrollView>(box, dark: true).At(14, 44, 386, 288);
        var grid = view.Node.Add<StickerGrid>();
        (grid.CellSize, grid.Spacing) = (new(86), new(8));
    }

    // ---- pages

    static void Pages(Node box)
    {
        (string Art, string Text)[] pages =
        [
            ("puffin", "Welcome aboard!"), ("puffin-cheer", "Daub and win"), ("room-castle", "Build your castle"),
            ("room-treasure", "Find the treasure")
        ];
        var pager = SnapScroll.On(Kit.Group(box, "Pager").At(54, 44, 300, 262));
        pager.snappingTime = .35f;
        foreach (var (art, text) in pages)
        {
            var page = new Node(text) { SizeDelta = new(300, 262) };
            pager.AddScreenHolder(page);
            Kit.Art(page, art).At(70, 6, 160, 190);
            Kit.Text(page, text, Fonts.Subtitle, Hue.Cream).At(10, 210, 280, 40);
        }
        pager.left = Kit.IconButton(box, "back", round: true).At(8, 150, 42, 42);
        pager.right = Kit.IconButton(box, "next", round: true).At(358, 150, 42, 42);
        var dots = Enumerable.Range(0, pages.Length).Select(i => Kit.Piece(box, "Dot", static (_, _) => { }).Centred(168 + i * 24, 326, 14))
            .ToArray();
        Light(0);
        pager.OnScreenChanged += Light;

        void Light(int page)
        {
            for (var i = 0; i < dots.Length; i++)
            {
                var on = i == page;
                dots[i].Show((c, r) => c.Round(r, 7, on ? Hue.Sun : Hue.Sea950), 0, ("dot", on));
            }
        }
    }

    // ---- the players of a room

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
        public long GetPlayerCoins(int userId) => CoinsOf(userId * 13 % 300) * 10_000L;
        public LevelExperienceData GetLevelExperienceData(long userId) => new((int)(userId * 37 % 120) + 1, 0, 1);

        public static BasicPlayer Create(int id) => new(id, NameOf(id * 13))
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

    static void Table(Node box)
    {
        var table = Table();
        table.View!.Node.SetParent(Kit.Group(box, "Table").At(14, 146, 400, 558));
        table.View.Inside();
        var players = new ItemsList<BasicPlayer>();
        for (var i = 0; i < 300; i++) players.add(Guests.Create(i));
        table.Synch(players);
        Kit.Field(box, "Find a player", "search").At(14, 44, 394, 42).Changed += table.SetPlayersFilter;
        string[] columns = [PlayerTable.AMOUNT, PlayerTable.NAME, PlayerTable.LEVEL, PlayerTable.STATUS];
        Kit.Tabs(box, TabKind.Pill, "Coins", "Name", "Level", "Status").At(14, 92, 394, 46).Changed += tab => table.SortBy(columns[tab]);
    }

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
        if (node.GetInChildren<AvatarImageSquare>() is { } face) face.PlayerName = NameOf(i);
        if (i == 1) node.Find("Menu")?.Get<Button>()!.Clicked!();
        var height = node.Get<LayoutItem>()!.MinHeight;
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.SizeDelta, node.AnchoredPosition) =
            (new(0, 1), new(1, 1), new(.5f, 1), new(0, height), new(0, -y));
        return height;
    }
}
