/*
 * Checks where layout components put children and how large they make them. Box builds a parent
 * with children, a test adds a layout to it, steps the world once and compares the text from
 * Places with the expected one. The tables Stacks, Widths and Grids pair settings with such texts.
 * Chat builds nested layouts, to check that sizes settle from the inside out and are not worked
 * out again without need. Layout.Rebuild and AspectFit are checked without a step.
 */
using System.Globalization;
using System.Numerics;

namespace Orb.Engine.Tests.Arranging;

public class LayoutTests
{
    /// <summary>"x y width height" from the parent's upper left corner.</summary>
    static string Place(Node n)
    {
        // Both rects are measured from their node's own pivot. Adding the child's left and top to
        // its position gives its upper left corner, whatever its pivot; a child 20 by 30 with
        // pivot (.3, .8) has left -6 and top 6. Subtracting from the parent's top turns y
        // downwards. The invariant culture keeps the decimal point on any machine.
        var (r, p) = (n.Rect, n.Parent!.Rect);
        var at = n.LocalPosition + new Vector2(r.Left, r.Top);
        return string.Create(CultureInfo.InvariantCulture, $"{at.X - p.Left:0.##} {p.Top - at.Y:0.##} {r.Width:0.##} {r.Height:0.##}");
    }

    /// <summary>
    /// Hidden children are left out, as they take up no room in a layout.
    /// </summary>
    static string Places(Node parent) => string.Join(" | ", parent.Children.Where(c => c.Active).Select(Place));

    static Node Box(World world, float width, float height, params (float W, float H)[] children)
    {
        var box = new Node("box", world.Root) { Size = new(width, height) };
        // The uneven pivot exposes a layout that mistakes the pivot for a corner or the centre.
        foreach (var (w, h) in children) new Node("child", box) { Size = new(w, h), Pivot = new(.3f, .8f) };
        return box;
    }

    /// <summary>
    /// The box is 200 by 100, its children 20 by 30 and 40 by 50. "aligned" to the lower right:
    /// together they are 60 wide, so the first starts at 140, and its y is 100 - 30 = 70.
    /// </summary>
    public static TheoryData<string, Action<StackLayout>, string> Stacks => new()
    {
        {
            "keeps sizes", g =>
            {
                g.Spacing = 5;
                // The first number insets from the left, the third from the top. The second child
                // starts at 10 + 20 + 5 = 35.
                g.Padding = new(10, 10, 20, 0);
            },
            "10 20 20 30 | 35 20 40 50"
        },
        { "aligned", g => g.ChildAlignment = Alignment.LowerRight, "140 70 20 30 | 160 50 40 50" },
        {
            "centred", g =>
            {
                // Children and spacing take 80, which leaves 60 on either side. Each child is
                // centred in height by itself: (100 - 30) / 2 = 35.
                g.ChildAlignment = Alignment.Center;
                g.Spacing = 20;
            },
            "60 35 20 30 | 100 25 40 50"
        },
        { "reversed", g => g.Reversed = true, "40 0 20 30 | 0 0 40 50" },
        {
            "spread", g =>
            {
                // The free 140 are shared equally, 70 each, but the children keep their sizes. The
                // first gets a slot of 90 and stands at (90 - 20) / 2 = 35, the second one of 110
                // and stands at 90 + 35 = 125.
                g.ExpandWidth = true;
                g.ChildAlignment = Alignment.Upper;
            },
            "35 0 20 30 | 125 0 40 50"
        },
        {
            "filled", g =>
            {
                // Now the children take on the size of their slots: (200 - 10 - 10) / 2 = 90 wide
                // and 100 - 10 = 90 high.
                g.ControlWidth = g.ExpandWidth = g.ControlHeight = g.ExpandHeight = true;
                g.Padding = new(5);
                g.Spacing = 10;
            },
            "5 5 90 90 | 105 5 90 90"
        },
    };

    [Theory, MemberData(nameof(Stacks))]
    public void A_row_places_its_children(string _, Action<StackLayout> setting, string places)
    {
        using var world = new World(500, 500);
        var box = Box(world, 200, 100, (20, 30), (40, 50));
        setting(box.Add<RowLayout>());
        world.Step(.01);
        Assert.Equal(places, Places(box));
    }

    /// <summary>
    /// The two items have least widths of 30, preferred widths of 60 and flexible shares of 1 and
    /// 3. At 90 the room is halfway between 60 and 120, so both get 45. At 200 there are 80 left
    /// over, split into 20 and 60.
    /// </summary>
    public static TheoryData<float, string> Widths => new()
    {
        { 60, "0 0 30 9 | 30 0 30 9" },      // less than the least: nobody goes below it
        { 90, "0 0 45 9 | 45 0 45 9" },      // between least and preferred: all give way alike
        { 120, "0 0 60 9 | 60 0 60 9" },
        { 200, "0 0 80 9 | 80 0 120 9" },    // the rest goes to the flexible ones in their proportion
    };

    [Theory, MemberData(nameof(Widths))]
    public void Room_goes_to_least_then_preferred_then_flexible(float width, string places)
    {
        using var world = new World(500, 500);
        var box = Box(world, width, 9, (1, 9), (1, 9));
        box.Add<RowLayout>().ControlWidth = true;
        for (var i = 0; i < 2; i++)
        {
            var item = box.Children[i].Add<LayoutItem>();
            (item.MinWidth, item.PreferredWidth, item.FlexibleWidth) = (30, 60, 1 + 2 * i);
        }
        world.Step(.01);
        Assert.Equal(places, Places(box));
    }

    /// <summary>
    /// Cells are 30 by 20 in a box of 80 by 70, so two fit side by side. With CentreRest the lone
    /// third cell is centred under the block of 60, at 15, and not in the whole box, which would
    /// give 25.
    /// </summary>
    public static TheoryData<int, Action<GridLayout>, string> Grids => new()
    {
        { 3, g => { }, "0 0 30 20 | 30 0 30 20 | 0 20 30 20" },
        {
            3, g =>
            {
                // The second column starts at 2 + 30 + 10 = 42, the second row at 3 + 20 + 5 = 28.
                g.Spacing = new(10, 5);
                g.Padding = new(2, 0, 3, 0);
            },
            "2 3 30 20 | 42 3 30 20 | 2 28 30 20"
        },
        {
            3, g =>
            {
                g.Fit = GridFit.FixedColumns;
                g.Count = 1;
                g.ChildAlignment = Alignment.Upper;
            },
            "25 0 30 20 | 25 20 30 20 | 25 40 30 20"
        },
        {
            3, g =>
            {
                g.Fit = GridFit.FixedRows;
                g.Count = 2;
                // Fills downwards first: two rows, then the third child opens a new column.
                g.StartAxis = Axis.Vertical;
            },
            "0 0 30 20 | 0 20 30 20 | 30 0 30 20"
        },
        { 3, g => g.StartCorner = Corner.LowerRight, "30 20 30 20 | 0 20 30 20 | 30 0 30 20" },
        { 1, g => g.ChildAlignment = Alignment.LowerRight, "50 50 30 20" },
        { 3, g => g.CentreRest = true, "0 0 30 20 | 30 0 30 20 | 15 20 30 20" },
    };

    [Theory, MemberData(nameof(Grids))]
    public void A_grid_places_its_children_in_cells(int children, Action<GridLayout> setting, string places)
    {
        using var world = new World(500, 500);
        // The children start at 5 by 5; the grid replaces that with the cell size.
        var box = Box(world, 80, 70, Enumerable.Repeat((5f, 5f), children).ToArray());
        var grid = box.Add<GridLayout>();
        grid.Cell = new(30, 20);
        setting(grid);
        world.Step(.01);
        Assert.Equal(places, Places(box));
    }

    sealed class Text : Component, ILayoutInput
    {
        public int Asked;
        public float Letters = 100;
        public float PreferredWidth => Letters;
        /// <summary>
        /// The height depends on the width the node has at that moment, so the width must be set
        /// first. 100 letters at a width of 40 make 2.5 lines, rounded up to 3, so 30. Asked counts
        /// the reads, to show when layout is at rest.
        /// </summary>
        public float PreferredHeight
        {
            get
            {
                Asked++;
                return MathF.Ceiling(Letters / Node.Width) * 10;
            }
        }
    }

    /// <summary>A panel that fits a column of bubbles, each of which fits a text that wraps.</summary>
    static (Node Panel, Text Text) Chat(Node parent)
    {
        var panel = new Node("panel", parent) { Size = new(50, 7) };
        // Sets the width alone; a bubble's height comes from its own FitContent.
        panel.Add<ColumnLayout>().ControlWidth = true;
        panel.Add<FitContent>().Height = Fit.Preferred;
        Text text = null!;
        for (var i = 0; i < 2; i++)
        {
            var bubble = new Node("bubble", panel);
            var column = bubble.Add<ColumnLayout>();
            (column.ControlWidth, column.ControlHeight, column.Padding) = (true, true, new(5));
            bubble.Add<FitContent>().Height = Fit.Preferred;
            text = new Node("text", bubble).Add<Text>();
        }
        // This is the text of the second bubble, as the loop overwrites the first.
        return (panel, text);
    }

    [Fact]
    public void Nested_groups_settle_in_one_pass_and_then_rest()
    {
        using var world = new World(500, 500);
        var (panel, text) = Chat(world.Root);
        world.Step(.01);
        // 50 less 5 of padding on each side leaves the text 40 wide and 30 high, so a bubble is 40
        // high and the panel 80.
        Assert.Equal("0 0 50 40 | 0 40 50 40", Places(panel));
        Assert.Equal(80, panel.Height);
        var asked = text.Asked;
        world.Step(.01);
        // Nothing was marked, so the second step must not even ask for the height.
        Assert.Equal(asked, text.Asked);

        text.Letters = 200;
        // Letters is a plain field that tells nobody of a change, so the text must be marked by
        // hand. 200 letters make 5 lines, and the bubble 50 + 10 = 60.
        Layout.Mark(text.Node);
        world.Step(.01);
        Assert.Equal("0 0 50 40 | 0 40 50 60", Places(panel));
        Assert.Equal(100, panel.Height);
        // Hiding a child needs no mark: the next one moves up by itself.
        panel.Children[0].Active = false;
        world.Step(.01);
        Assert.Equal("0 0 50 60", Places(panel));
    }

    [Fact]
    public void A_tree_is_arranged_at_once_even_outside_a_world()
    {
        var (panel, _) = Chat(new Node());
        // Without a world there is no step to wait for; Rebuild arranges the tree below the given
        // node before it returns.
        Layout.Rebuild(panel.Parent!);
        Assert.Equal(80, panel.Height);
    }

    [Fact]
    public void An_ignored_child_stays_and_an_inner_layout_follows_its_stretched_parent()
    {
        using var world = new World(500, 500);
        var box = Box(world, 200, 100, (20, 30), (40, 50));
        var row = box.Add<RowLayout>();
        row.ControlWidth = row.ExpandWidth = true;
        box.Children[0].Add<LayoutItem>().Ignore = true;
        box.Children[0].Place(7, 8, 9, 10);
        var inner = new Node("inner", new Node("plain", box.Children[1]).Stretch()).Stretch();
        new Node("leaf", inner) { Size = new(10) };
        inner.Add<RowLayout>().ChildAlignment = Alignment.UpperRight;
        world.Step(.01);
        Assert.Equal("7 8 9 10 | 0 0 200 50", Places(box));
        // The leaf ends at the right edge of the new width of 200. Arranged before the outer row,
        // it would stand at 30, from the old width of 40.
        Assert.Equal("190 0 10 10", Places(inner));
    }

    [Theory]
    [InlineData(AspectMode.WidthSetsHeight, "0 5 60 30")]
    [InlineData(AspectMode.HeightSetsWidth, "-10 0 80 40")]
    [InlineData(AspectMode.InsideParent, "0 25 100 50")]
    [InlineData(AspectMode.AroundParent, "-50 0 200 100")]
    public void A_shape_is_kept(AspectMode mode, string place)
    {
        using var world = new World(500, 500);
        var box = Box(world, 100, 50);
        var child = new Node("child", box).Place(0, 0, 60, 40);
        var fit = child.Add<AspectFit>();
        (fit.Ratio, fit.Mode) = (2, mode);
        // The fit answers to the parent's new size at once, without a step. The child grows or
        // shrinks about its centre: 60 by 40 becomes 60 by 30 and moves down by 5. The last two
        // modes measure against the parent, now 100 by 100.
        box.Height = 100;
        Assert.Equal(place, Place(child));
    }
}
