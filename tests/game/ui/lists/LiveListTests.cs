/*
 * Checks that refilling a live list leaves the rows the player looks at where they are. A case
 * scrolls, changes the names, refills and then measures how far a watched row lies below the top
 * of the window. Refill steps the world after handing over the names, so the rows are in place
 * before Top measures them.
 */
using System.Numerics;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class LiveListTests : IDisposable
{
    sealed class Row : ListItemView<string, Row>;

    sealed class List : LiveListController<string, Row>
    {
        protected override void Show(Row row) => row.Node.Name = row.Model;
    }

    readonly Stage stage = new();
    readonly List<string> names = [.. Enumerable.Range(0, 40).Select(i => $"{i:00}")];
    readonly List list;

    /// <summary>A window of 500 with rows of 100.</summary>
    public LiveListTests()
    {
        var node = new Node("list", stage.Canvas).Place(0, 0, 400, 500);
        list = node.Add<List>();
        list.ScrollRect = Kit.Kit.ScrollWindow<ScrollView>(node);
        list.Init(new PoolWrapper<Row, string>(
            new ComponentExpandablePool<Row>(() => new Node("row") { SizeDelta = new(300, 100) }.Add<Row>())));
        Refill();
    }

    public void Dispose() => stage.Dispose();

    void Refill()
    {
        // The list gets a copy, so changes to names do not reach it before the next Refill.
        list.Refill([.. names]);
        stage.World.Step(.02);
    }

    /// <summary>
    /// The upper edge of the window lies at 750 in the world, so the result grows downwards. Single
    /// throws if the row has no active view.
    /// </summary>
    float Top(string name) => 750 - list.ScrollRect.Content!.Children.Single(c => c.Name == name && c.Active).WorldBounds.Top;

    [Theory]
    [InlineData(1020, "12", "03", null, 180)] // somebody above leaves
    [InlineData(1020, "12", null, "00a", 180)] // somebody comes above
    [InlineData(1020, "12", "10", null, 180)] // the uppermost one in sight leaves
    [InlineData(1020, "12", "14", null, 180)] // somebody below leaves
    [InlineData(1020, "12", "10", "10", 180)] // the uppermost one in sight goes to the top
    [InlineData(0, "02", null, "00a", 300)] // at the top one sees who is new
    public void What_the_player_looks_at_stays_where_it_is(float scrolled, string watched, string? leaves, string? comes, float expected)
    {
        // Row 12 begins at 1200, hence 1200 - 1020 = 180. When a row above leaves, it begins at
        // 1100, and the list has to scroll to 920 to keep the 180. At offset 0 nothing is made up
        // for, and row 02 goes from 200 to 300.
        list.ScrollRect.Content!.AnchoredPosition += new Vector2(0, scrolled);
        stage.World.Step(.02);
        if (leaves != null) names.Remove(leaves);
        // Index 1 lies just below the first row. When 10 moves there, row 12 keeps its index, so
        // the offset must not follow 10 upwards.
        if (comes != null) names.Insert(1, comes);
        Refill();
        Assert.Equal(expected, Top(watched), .01f);
    }
}
