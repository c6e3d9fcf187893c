/*
 * Checks a pager of five pages for where it comes to rest and what it tells. The constructor
 * builds the pager and writes both of its events into one list: a page index for a changed screen
 * and "turn" for a forced snap. Tests drive it by dragging, by the wheel or by direct calls, let
 * time pass, and compare the whole list, so a missing, doubled or misplaced event fails as well as
 * a wrong page.
 */
using System.Numerics;
using Orb.Common.Client.gui.scripts;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class SnapScrollTests : IDisposable
{
    readonly Stage stage = new();
    readonly List<string> told = [];
    readonly SnapScroll pager;

    /// <summary>Five pages of 400 × 300; a page takes a third of a second.</summary>
    public SnapScrollTests()
    {
        pager = SnapScroll.On(new Node("pager", stage.Canvas).Place(0, 0, 400, 300));
        for (var i = 0; i < 5; i++) pager.AddScreenHolder(new Node($"page {i}") { SizeDelta = new(400, 300) });
        pager.snappingTime = .33f;
        pager.OnScreenChanged += i => told.Add($"{i}");
        pager.OnForceSnapScreen += () => told.Add("turn");
        // The pages settle before a test starts. Nothing may be told meanwhile, since the tests
        // expect lists that hold their own events alone.
        stage.Run(.1);
    }

    public void Dispose() => stage.Dispose();

    void Drag(float by, int frames)
    {
        // The pager covers the top 300 of a canvas 750 high with y counting upwards, so y = 600 is
        // its middle.
        stage.World.Input.Move(new(200, 600));
        stage.World.Input.Down();
        stage.World.Step(.02);
        // Each frame lasts .02 s, so the frame count sets the speed: -100 in 5 frames is 1000
        // units a second and turns the page, in 40 frames it is 125 and falls back. A slow drag of
        // -260 turns it too, being more than half of 400.
        for (var i = 1; i <= frames; i++)
        {
            stage.World.Input.Move(new(200 + by * i / frames, 600));
            stage.World.Step(.02);
        }
        stage.World.Input.Up();
        stage.Run(1);
    }

    [Theory]
    [InlineData(-100, 5, true, 1)]
    [InlineData(-30, 5, true, 0)]
    [InlineData(-100, 40, true, 0)]
    [InlineData(-100, 5, false, 0)]
    [InlineData(-260, 40, true, 1)]
    [InlineData(100, 5, true, 0)]
    public void It_comes_to_rest_on_a_page(float drag, int frames, bool force, int expected)
    {
        pager.useForceSnap = force;
        Drag(drag, frames);
        // Five pages have four steps between them, so each page adds 1 / 4 to the offset.
        Assert.Equal((expected, expected * .25f), (pager.CurrentScreenIndex, pager.ScrollOffset), new Near());
        Assert.Equal([$"{expected}"], told);
    }

    sealed class Near : IEqualityComparer<(int, float)>
    {
        public bool Equals((int, float) a, (int, float) b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < .001f;
        /// <summary>
        /// Only the index is hashed, because offsets that count as equal may differ slightly and
        /// must still give the same hash.
        /// </summary>
        public int GetHashCode((int, float) a) => a.Item1;
    }

    [Fact]
    public void Pages_turn_one_at_a_time()
    {
        pager.ForceSnapScreen(SnapScroll.Direction.NEXT);
        stage.Run(.1);
        // After .1 s the turn of .33 s is still running, so this call is dropped without a "turn".
        pager.ForceSnapScreen(SnapScroll.Direction.NEXT);
        stage.Run(.5);
        Assert.Equal(["turn", "1"], told);
        pager.SetCurrentScreen(4);
        // Page 4 is the last one, so nothing is told here; the next "turn" comes from the wheel,
        // which leads back to page 3.
        pager.ForceSnapScreen(SnapScroll.Direction.NEXT);
        stage.World.Input.Move(new(200, 600));
        stage.World.Input.Wheel(new(0, 1));
        stage.Run(.5);
        Assert.Equal(["turn", "1", "4", "turn", "3"], told);
    }

    [Fact]
    public void New_pages_can_be_turned_after_the_old_ones_went_in_the_middle_of_a_turn()
    {
        pager.SnapScreen(3);
        stage.Run(.1);
        pager.ClearScreenHolder();
        Assert.Equal(0, pager.ScreensCount);
        // The first page is inactive and Screens counts the other two. The turn towards page 3
        // died with the old pages, so no "3" is told later.
        for (var i = 0; i < 3; i++) pager.AddScreenHolder(new Node("page") { SizeDelta = new(400, 300), Active = i > 0 });
        Assert.Equal(2, pager.Screens);
        pager.SetCurrentScreen(0);
        stage.Run(.1);
        pager.ForceSnapScreen(SnapScroll.Direction.NEXT);
        stage.Run(.5);
        Assert.Equal(["turn", "0", "turn", "1"], told);
    }

    [Fact]
    public void Without_pages_and_with_one_it_does_nothing()
    {
        // The first round leaves one page, the second none.
        for (var pages = 1; pages >= 0; pages--)
        {
            while (pager.Screens > pages) pager.RemoveScreenHolder(0);
            Drag(-100, 5);
            pager.ForceSnapScreen(SnapScroll.Direction.NEXT);
            stage.Run(.5);
        }
        Assert.Empty(told);
    }
}
