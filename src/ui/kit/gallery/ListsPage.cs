using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.list.list;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;

namespace Orb.Game.Kit.Gallery;

/// <summary>Lists of any length, a grid and a pager. The players of a room come from their feature.</summary>
public static class ListsPage
{
    const int Many = 10_000, Own = 4321;
    static readonly string[] names =
    [
        "Tessa", "Captain_Bo", "Hanna", "Jonas", "Lena", "Wim", "Emma", "Marlene", "Piet", "Ada", "Fenna", "Otto", "Ruth", "Sven", "Ida",
        "Kees"
    ];

    public static string NameOf(int i) => i == Own ? "Marlene" : names[i * 7 % 16] + (i < 16 ? "" : $"{i * 31 % 997}");
    public static int CoinsOf(int i) => 2_000_000 / (i + 4) * 7;

    [ViewTemplate("gallery/lists")]
    public static Node Build()
    {
        var page = Page.Teal("Lists");
        Ranking(Page.Box(page, "Ten thousand players", 16, 16, 440, 718));
        Grid(Page.Box(page, "A grid of cells", 472, 16, 408, 346));
        Pages(Page.Box(page, "Pages", 472, 378, 408, 356));
        Templates.Build("gallery/players", Page.Box(page, "The players of a room", 896, 16, 422, 718));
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
}
