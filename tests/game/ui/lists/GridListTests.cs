/*
 * Checks a grid list that shows many items through few views, in both directions, with selection
 * and automatic scrolling. Show builds a list in a window of a given size and notes its clicks and
 * selections; ScrollBy moves the content and steps once, so the views can follow. At then tells
 * which item stands at a point of the window, which lets the tests compare what is seen and not
 * which view shows it.
 */
using System.Numerics;
using Orb.Common.Client.list.list;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class GridListTests : IDisposable
{
    sealed class Cell : ListItem<string>
    {
        public int Filled;
        /// <summary>
        /// Counts how often this view was given an item; 2 means that it has been used again.
        /// </summary>
        protected override void OnInit(string data) => Filled++;
    }

    sealed class Grid : ListController<Cell, string>
    {
        protected override Cell CreateItem()
        {
            var node = new Node("cell");
            node.Add<HitArea>();
            return node.Add<Cell>();
        }
    }

    readonly Stage stage = new();
    readonly List<string> told = [];
    Grid list = null!;

    public void Dispose() => stage.Dispose();

    /// <summary>Cells of 100 × 100 in a window at the upper left.</summary>
    void Show(float width, float height, int count, bool sideways = false, Padding padding = default)
    {
        list = ScrollView.On(new Node("list", stage.Canvas).Place(0, 0, width, height), sideways).Node.Add<Grid>();
        (list.IsHorizontal, list.Padding) = (sideways, padding);
        list.OnItemClick += (index, item) => told.Add($"{index} {item}");
        list.OnListClick += () => told.Add("list");
        list.Init([.. Enumerable.Range(0, count).Select(i => "i" + i)]);
        stage.World.Step(.02);
    }

    void ScrollBy(Vector2 units)
    {
        list.ScrollRect.Content!.AnchoredPosition += units;
        stage.World.Step(.02);
    }

    /// <summary>What stands at a place of the window.</summary>
    string At(float x, float y)
        => list.Items.SingleOrDefault(i => i.Node.Active && i.Node.WorldBounds.Contains(new(x, 750 - y)))?.Data ?? "";

    [Fact]
    public void Views_move_to_the_cells_that_come_into_sight()
    {
        Show(300, 500, 1000);
        // Three columns need 334 rows for 1000 items, thus 33400. The 18 views are six rows: five
        // that fill the window and one for rows cut off at its edges.
        Assert.Equal((18, 33400), (list.Items.Count, list.ScrollRect.Content!.Height));
        Assert.Equal(("i0", "i2", "i13"), (At(50, 50), At(250, 50), At(150, 450)));
        ScrollBy(new(0, 250));
        // Scrolled by 250, a point at y = 490 is 740 down the content: row 7, column 1, item 7 * 3
        // + 1 = 22. At also throws if two active views cover the point.
        Assert.Equal(("i6", "i8", "i22"), (At(50, 10), At(250, 49), At(150, 490)));
        // Six rows fill the window; only the views of the two that have left it show something new.
        Assert.Equal(6, list.Items.Count(i => i.Filled == 2));
        ScrollBy(new(0, 100000));
        // The content was pushed far beyond its end and gets 2.4 s to come back. Item 999 is then
        // alone in the last row.
        for (var i = 0; i < 120; i++) stage.World.Step(.02);
        Assert.Equal("i999", At(50, 450));

        list.Init(["one", "two"]);
        stage.World.Step(.02);
        Assert.Equal(("one", "two", "", false), (At(50, 50), At(150, 50), At(250, 50), list.ScrollRect.Enabled));
    }

    /// <summary>
    /// Three items fit into the width of five and stay in one row. From seven on, items go down
    /// each column of two first, so the upper row has the even ones.
    /// </summary>
    [Theory]
    [InlineData(3, "i0 i1 i2", "")]
    [InlineData(7, "i0 i2 i4 i6", "i1 i3 i5")]
    [InlineData(100, "i0 i2 i4 i6 i8", "i1 i3 i5 i7 i9")]
    public void A_list_that_goes_sideways_fills_its_width_first(int count, string upper, string lower)
    {
        Show(500, 250, count, sideways: true);
        string Row(float y) => string.Join(' ', Enumerable.Range(0, 5).Select(i => At(50 + i * 100, y)).Where(s => s != ""));
        Assert.Equal((upper, lower), (Row(50), Row(150)));
        if (count < 100) return;
        ScrollBy(new(-230, 0));
        // The point at x = 10 is 240 into the content, so column 2 with item 4; x = 490 is 720, so
        // column 7, whose lower item is 15.
        Assert.Equal(("i4", "i15"), (At(10, 50), At(490, 150)));
    }

    [Fact]
    public void One_item_is_selected_and_told()
    {
        Show(300, 500, 100);
        stage.Click(list.Items[4].Node);
        Assert.Equal("i4", list.Items.Single(i => i.IsSelected).Data);
        ScrollBy(new(0, 2000));
        // Views are reused, so the selection belongs to the item: it leaves with i4 and must not
        // stick to the view that showed it.
        Assert.DoesNotContain(list.Items, i => i.IsSelected);
        ScrollBy(new(0, -2000));
        Assert.Equal("i4", list.Items.Single(i => i.IsSelected).Data);
        list.SelectItem(50);
        // Indexes end at 99, so this selects and tells nothing.
        list.SelectItem(100);
        list.ItemsFilteredData = ["a", "b"];
        list.Init(list.ItemsData);
        stage.Click(list.Items[1].Node);
        // A click tells the list first and the item second, while SelectItem tells the item alone.
        // The last entry shows that the filtered items outlast Init.
        Assert.Equal(["list", "4 i4", "50 i50", "list", "1 b"], told);
    }

    /// <summary>
    /// Item 14 is in row 4, which ends at 500 and is in full view, so nothing moves. Item 30 is in
    /// row 10 and ends at 1100: from 0 the list goes to 1100 - 500 = 600, from 700 it stays.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(14, 0, 0)]
    [InlineData(30, 0, 600)]
    [InlineData(0, 700, 0)]
    [InlineData(30, 700, 700)]
    public void It_scrolls_no_further_than_needed(int item, float from, float expected)
    {
        Show(300, 500, 100);
        ScrollBy(new(0, from));
        var done = 0;
        list.AutoScrollOn(item, () => done++);
        stage.Run(.3);
        // The callback has to come once even where no scrolling was needed.
        Assert.Equal((expected, 1), (list.ScrollRect.Content!.AnchoredPosition.Y, done));
    }
}
