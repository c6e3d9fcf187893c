/*
 * Checks a scrolling list that keeps views only for rows near its window, and the table that feeds
 * it from a list of players. Show joins the pieces: it fills the players, synchronises the table
 * with them and steps once. Rows then reads the views from top to bottom with their distance from
 * the top of the canvas, so one string covers order, size and place.
 */
using System.Collections;
using System.Numerics;
using Orb.Common.Client.data.list;
using Orb.Common.Client.list;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Tests.Kits;
using orbalt.client.list.view;

namespace Orb.Game.Tests.Ui;

public sealed class CachedListTests : IDisposable
{
    sealed class Player(int id, string name) : BasicPlayer(id, name)
    {
        /// <summary>
        /// Chooses the row's template. It is a plain field that tells nobody of a change, so a test
        /// has to fire the change itself.
        /// </summary>
        public bool Big;
        public override string ToString() => Name;
    }

    sealed class Row : CachedScrollItemView
    {
        /// <summary>
        /// Counts constructions over all tests, so a test compares the difference and not the
        /// number itself.
        /// </summary>
        public static int Made;
        public Row() => Made++;

        [ViewTemplate("test/cached/row")] static Node Small() => Build(50);
        [ViewTemplate("test/cached/big")] static Node Large() => Build(110);

        static Node Build(float height)
        {
            var node = new Node("row");
            node.Add<Row>();
            node.Add<LayoutItem>().MinHeight = height;
            return node;
        }

        /// <summary>
        /// Puts the item's text into the view's name, from which Rows reads it back.
        /// </summary>
        public override void UpdateInfo(object item) => Name = item.ToString()!;
    }

    sealed class View : CachedScrollListView
    {
        public override string GetItemPrefabPath(object item) => ((Player)item).Big ? "test/cached/big" : "test/cached/row";
    }

    sealed class ByName : IComparer
    {
        public int Compare(object? x, object? y) => string.CompareOrdinal(((Player)x!).Name, ((Player)y!).Name);
    }

    /// <summary>
    /// The view and the flag go to the base constructor, which hands them on to the two Create
    /// methods in this order. Without a comparer the rows keep the order in which they were added.
    /// </summary>
    sealed class Table(View view, bool sorted) : SimpleItemTable<Player>(view, sorted)
    {
        public Predicate<Player> Accepts = _ => true;
        protected override CachedScrollListView CreateView(params object?[] parameters) => (View)parameters[0]!;
        protected override IComparer? CreateComparator(params object?[] parameters) => (bool)parameters[1]! ? new ByName() : null;
        protected override bool Accept(Player item) => Accepts(item);
    }

    readonly Stage stage = new();
    readonly ItemsList<Player> players = new();
    View view = null!;

    /// <summary>
    /// Registers the template methods of Row, so that the list can find them by path. This has to
    /// happen before rows are shown.
    /// </summary>
    public CachedListTests() => Templates.Scan(typeof(CachedListTests).Assembly);
    public void Dispose() => stage.Dispose();

    /// <summary>A window of 400 with gaps of 10.</summary>
    Table Show(int count, bool sorted = false)
    {
        var node = new Node("list", stage.Canvas).Place(0, 0, 300, 400);
        view = node.Add<View>();
        (view.scroll, view.rowGap) = (Kit.Kit.ScrollWindow<ScrollView>(node), 10);
        var table = new Table(view, sorted);
        for (var i = 0; i < count; i++) players.add(new(i, $"p{i:0000}"));
        table.Synch(players);
        stage.World.Step(.02);
        return table;
    }

    /// <summary>Rows with their places from the top.</summary>
    string Rows => string.Join(' ',
        view.VisibleViews.Values.OrderByDescending(r => r.Node.WorldBounds.Top).Select(r => $"{r.Name}:{750 - r.Node.WorldBounds.Top}"));

    [Fact]
    public void Rows_have_views_near_the_window_only()
    {
        Show(1000);
        // Each row takes 50 and a gap of 10, so 1000 rows are 60000 high.
        Assert.Equal((60000, 11), (view.scroll.Content!.Height, view.VisibleViews.Count));
        Assert.StartsWith("p0000:10 p0001:70", Rows);
        var made = Row.Made;
        for (var i = 0; i < 50; i++)
        {
            view.scroll.Content.AnchoredPosition += new Vector2(0, 200);
            stage.World.Step(.02);
        }
        // Fifty steps pass more than 160 rows but make at most 8 views, as those that scroll out
        // are used again.
        Assert.InRange(Row.Made - made, 0, 8);
        // The content has moved by 50 * 200 = 10000. Row 163 stands at 10 + 163 * 60 - 10000 =
        // -210.
        Assert.StartsWith("p0163:-210 p0164:-150", Rows);
        Assert.EndsWith("p0176:570", Rows);
    }

    [Fact]
    public void A_table_follows_its_items()
    {
        var table = Show(0, sorted: true);
        List<string> told = [];
        table.ItemAddedEvent += p => told.Add("+" + p.Name);
        table.ItemRemovedEvent += p => told.Add("-" + p.Name);
        Player anna = new(1, "anna"), bob = new(2, "bob"), cleo = new(3, "cleo") { Big = true };
        table.Accepts = p => !p.IsGuest;
        foreach (var player in new[] { cleo, anna, bob }) players.add(player);
        Assert.Equal("anna:10 bob:70 cleo:130", Rows);

        // A changed name moves the row, a changed kind of row gives it another view.
        anna.Name = "zora";
        bob.Big = true;
        bob.FireOnChange(0);
        // Bob's row is now 110 high, so cleo follows at 10 + 110 + 10 = 130 and zora at 250.
        Assert.Equal("bob:10 cleo:130 zora:250", Rows);
        cleo.IsGuest = true;
        Assert.Equal("bob:10 zora:130", Rows);
        players.remove(2);
        // The text is matched without regard to case. Cleo is accepted again in the next line but
        // stays out of sight until the filter is emptied.
        table.UpdateData("ZO", p => p.Name);
        cleo.IsGuest = false;
        Assert.Equal("zora:10", Rows);
        table.UpdateData("", null);
        Assert.Equal("cleo:10 zora:130", Rows);
        // Events come in the order of adding, not of sorting, and with the names of that moment:
        // zora was still anna.
        Assert.Equal("+cleo +anna +bob -cleo -bob +cleo", string.Join(' ', told));

        table.Desynch();
        // A player added after Desynch must not reach the table.
        players.add(new(5, "dora"));
        Assert.Equal(("", 0), (Rows, table.GetItemsCount()));
    }
}
