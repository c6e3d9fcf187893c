/*
 * Checks a list that keeps views only for the rows near its window and draws them from a pool. The
 * List subclass records which rows are visible, and the helpers fill or scroll it, step the world
 * and read ranges and distances from that record. One row and its gap take 110, from which nearly
 * all expected numbers follow. Some tests measure right after a call without a step, because the
 * list has to place its rows at once.
 */
using System.Numerics;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class VirtualListTests : IDisposable
{
    record Item(string Name);

    sealed class Row : ListItemView<Item, Row>;

    sealed class List : ListController<Item, Row>
    {
        /// <summary>
        /// Sorted by name, so the padded numbers come in the order of the rows. Add throws on a
        /// name that is already shown, so equal names must not be in view together.
        /// </summary>
        public readonly SortedDictionary<string, Row> Shown = [];
        protected override void OnItemBecomeVisible(Row row) => Shown.Add(row.Model.Name, row);
        protected override void OnItemBecomeInvisible(Row row) => Shown.Remove(row.Model.Name);
    }

    readonly Stage stage = new();
    readonly List list;
    /// <summary>
    /// Counts the views the pool had to make, which shows whether they are used again.
    /// </summary>
    int made;

    /// <summary>A window of 600 with rows of 100 and gaps of 10.</summary>
    public VirtualListTests()
    {
        var node = new Node("list", stage.Canvas).Place(0, 0, 400, 600);
        list = node.Add<List>();
        list.ScrollRect = Kit.Kit.ScrollWindow<ScrollView>(node);
        list.Spacing = 10;
        list.Init(new PoolWrapper<Row, Item>(new ComponentExpandablePool<Row>(() =>
        {
            made++;
            return new Node("row") { SizeDelta = new(300, 100) }.Add<Row>();
        })));
    }

    public void Dispose() => stage.Dispose();

    void Fill(int count, bool update = false)
    {
        list.Fill([.. Enumerable.Range(0, count).Select(i => new Item($"{i:0000}"))], update);
        stage.World.Step(.02);
    }
    void ScrollBy(float units)
    {
        list.ScrollRect.Content!.AnchoredPosition += new Vector2(0, units);
        stage.World.Step(.02);
    }
    /// <summary>
    /// Names only the first and the last visible row, so a gap between them would not show. Both
    /// names must be plain numbers.
    /// </summary>
    string Range => list.Shown.Count == 0 ? "" : $"{int.Parse(list.Shown.Keys.First())}-{int.Parse(list.Shown.Keys.Last())}";
    float Top(int index) => 750 - list.Shown[$"{index:0000}"].Node.WorldBounds.Top;

    [Fact]
    public void Only_rows_near_the_window_have_views_and_these_are_used_again()
    {
        Fill(100);
        // 100 rows of 110 without the last gap make 10990. Row 3 has its middle at 3 * 110 + 50 =
        // 380 below the top.
        Assert.Equal(10990, list.ScrollRect.Content!.Height);
        Assert.Equal(new(0, -380), list.GetItemPosition(3));
        // The window touches rows 0 to 5, and five more are kept beyond its edge. At 2205 it
        // touches 20 to 25, which gives 15 to 30.
        Assert.Equal("0-10", Range);
        ScrollBy(20 * 110 + 5);
        Assert.Equal("15-30", Range);
        ScrollBy(110);
        Assert.Equal("16-31", Range);
        Assert.Equal(-5, Top(21), .01f);
        for (var i = 0; i < 100; i++) ScrollBy(73);
        // Depending on the offset the window touches six or seven rows; with five on either side
        // that makes 16 or 17 views, however far one scrolls.
        Assert.InRange(made, 16, 17);

        Fill(3);
        Assert.Equal("0-2", Range);
        list.Clear();
        Assert.Equal("", Range);
        Assert.Equal(0, list.ScrollRect.Content.Height);
    }

    /// <summary>Each row of 100 holds two, and the last one a single item.</summary>
    [Fact]
    public void Items_stand_side_by_side()
    {
        list.Columns = 2;
        Fill(101);
        Assert.Equal(51 * 110 - 10, list.ScrollRect.Content!.Height);
        // Two columns of 300 with a gap of 10 put the middles 310 apart, so at 155 on either side
        // of the centre.
        Assert.Equal([new(-155, -50), new(155, -50), new(-155, -160)], Enumerable.Range(0, 3).Select(list.GetItemPosition));
        Assert.Equal((0, 0, 110), (Top(0), Top(1), Top(2)));
        // A vertical position of 0 is the bottom of the list, as the last item then comes into
        // view.
        list.ScrollPosition = Vector2.Zero;
        stage.World.Step(.02);
        Assert.Equal(100, int.Parse(list.Shown.Keys.Last()));
        // Six rows touch the window, the last with a single item, so at least 5 * 2 + 1 = 11 are
        // shown. Eleven full rows would be 22.
        Assert.InRange(list.Shown.Count, 11, 22);
    }

    [Fact]
    public void A_row_as_wide_as_the_list_stays_so_when_others_come()
    {
        Fill(5);
        var row = list.Shown["0002"].Node;
        (row.AnchorMin, row.AnchorMax, row.SizeDelta) = (new(0, 1), Vector2.One, new(-20, 100));
        var width = row.Width;
        list.InsertItem(0, new Item("first"));
        // After the insertion index 3 is the widened row 0002 itself, so it has to keep its width
        // both when moved and when made sticky.
        list.SetStickyItem(3);
        stage.World.Step(.02);
        Assert.Equal(width, row.Width);
    }

    [Fact]
    public void Rows_come_and_go_and_change_their_height()
    {
        Fill(20);
        var added = new Item("0002a");
        list.InsertItem(3, added);
        Assert.Equal(330, 750 - list.Shown["0002a"].Node.WorldBounds.Top);
        list.Shown["0001"].Node.Height = 160;
        // The list notices the new height in this step. Row 2 then begins at 110 + 160 + 10 = 280,
        // and the content grows by the same 60.
        stage.World.Step(.02);
        Assert.Equal((110, 280), (Top(1), Top(2)));
        Assert.Equal(21 * 110 - 10 + 60, list.ScrollRect.Content!.Height);

        // Of two equal rows the given one goes.
        list.AddItem(new Item("0002a"));
        // Item is a record, so both "0002a" are equal and only the reference tells them apart. The
        // second one stands at index 21, outside the shown rows, so Shown does not meet the same
        // name twice.
        list.RemoveItem(list.Data[^1]);
        Assert.Same(added, list.Data[3]);
        list.RemoveAll(i => i.Name is "0001" or "0002a");
        Assert.Equal(110, Top(2));
        Assert.Throws<ArgumentOutOfRangeException>(() => list.RemoveItem(added));
        // Without 0001 the first eleven rows end with 0011. An item that is no longer in the list
        // throws and changes nothing.
        Assert.Equal((19, "0-11"), (list.Data.Count, Range));
    }

    [Theory]
    [InlineData(false, "0002")]
    [InlineData(true, "")]
    public void A_press_means_the_row_that_was_under_it(bool leaves, string expected)
    {
        var pressed = "";
        Fill(20);
        foreach (var row in list.Shown.Values) row.Clicked += r => pressed += r.Model.Name;
        foreach (var row in list.Shown.Values) row.Node.Add<HitArea>();
        stage.World.Step(.02);
        // The pointer stays at 270 below the top. After the insertion row 0001 lies there, after
        // the removal row 0003, and neither may receive the click.
        stage.World.Input.Move(list.Shown["0002"].Node.WorldBounds.Center);
        stage.World.Input.Down();
        stage.World.Step(.02);
        if (leaves) list.RemoveAt(2);
        else list.Fill([new("0000a"), .. list.Data], update: true);
        stage.World.Step(.02);
        stage.World.Input.Up();
        stage.World.Step(.02);
        Assert.Equal(expected, pressed);
    }

    [Fact]
    public void An_update_keeps_measured_heights()
    {
        Fill(20);
        list.Shown["0001"].Node.Height = 160;
        stage.World.Step(.02);
        // The items are new objects but equal to the old ones, and with update set the height of
        // 160 stays with row 1. Without update the heights start again from 100.
        Fill(30, update: true);
        Assert.Equal((110, 280, 390), (Top(1), Top(2), Top(3)));
        // The view that was enlarged serves another row now.
        Fill(30);
        Assert.Equal((110, 220, 330), (Top(1), Top(2), Top(3)));
    }

    [Theory]
    [InlineData(50, 0, 0, 0)]
    [InlineData(50, 0, 20, 20)]
    [InlineData(50, .5f, 0, 250)]
    [InlineData(50, 1, 0, 500)]
    [InlineData(500, 0, 0, 500)]
    [InlineData(-5, 1, 0, 0)]
    public void It_scrolls_to_a_row(int index, float position, float margin, float expected)
    {
        Fill(100);
        // The position shares out the free space of the window: 0 is the top, 1 the bottom, and .5
        // gives (600 - 100) / 2 = 250. Index 500 counts as 99, which ends up at 500 because the
        // list cannot scroll past its end. Index -5 counts as 0 and stays at the top.
        list.ScrollToItem(index, new(0, position), new Padding(0, 0, margin, 0));
        stage.World.Step(.02);
        Assert.Equal(expected, Top(Math.Clamp(index, 0, 99)), .1f);
    }

    [Fact]
    public void A_short_list_has_nowhere_to_scroll()
    {
        Fill(0);
        // Scrolling to a row of an empty list must not throw.
        list.ScrollToItem(3, default);
        Fill(2);
        list.ScrollToItem(1, default);
        // Two rows are 210 high and fit into the window, so the answer is 1, the top.
        Assert.Equal(1, list.GetItemNormalizedPosition(1, default));
        Assert.Equal(0, Top(0));
    }

    [Fact]
    public void A_sticky_row_stops_at_the_edges()
    {
        Fill(100);
        list.SetStickyItem(list.Data[50]);
        ScrollBy(0);
        // Row 50 belongs at 5500, far below the window, and is held at its lower edge: 600 - 100 =
        // 500. At offset 5280 it lies at its own place, 220, and further on it is held at 0.
        Assert.Equal(500, Top(50));
        ScrollBy(48 * 110);
        Assert.Equal(220, Top(50));
        ScrollBy(20 * 110);
        Assert.Equal(0, Top(50));
        // It stays the same row when others come before it.
        list.InsertItem(0, new Item("new"));
        stage.World.Step(.02);
        Assert.Equal(0, Top(50));
        // An index of -1 ends the stickiness, and row 50, now far above the window, loses its
        // view.
        list.SetStickyItem(-1);
        ScrollBy(0);
        Assert.DoesNotContain("0050", list.Shown.Keys);
    }

    [Fact]
    public void A_margin_of_the_mask_moves_nothing_on_the_screen()
    {
        Fill(100);
        var mask = new Node("mask", list.Node).Stretch();
        var child = new Node("child", mask).Place(10, 20, 100, 100);
        list.ContentMaskRect = mask;
        var place = child.WorldPosition;
        list.SetContentMaskMargin(Edge.Top, 80);
        Assert.Equal((520, place), (mask.Height, child.WorldPosition));
        list.SetContentMaskMargin(Edge.Bottom, 30);
        // A margin replaces the one set before: 600 - 30 = 570, not 490. One at the left likewise
        // gives the full height back.
        Assert.Equal((570, place), (mask.Height, child.WorldPosition));
        list.SetContentMaskMargin(Edge.Left, 30);
        Assert.Equal(600, mask.Height);
    }
}
