/*
 * Checks three parts of list layout on a Stage: a scroll strip that shares a few contents among
 * many holders, the least size of a scroll bar handle, and a vertical layout that takes its height
 * from its children. The tests change nodes and then either call stage.Run, so that the scroll
 * views catch up, or ask the layout for its height directly. xUnit makes a new instance, and with
 * it a new Stage, for each test.
 */
using System.Numerics;
using Orb.Common.Client.list;
using Orb.Tests.Kits;
using Orb.UI.Utils;

namespace Orb.Game.Tests.Ui;

public sealed class HolderTests : IDisposable
{
    /// <summary>Three contents for any number of holders.</summary>
    sealed class Strip : ScrollRectCached
    {
        public readonly List<string> Told = [];
        int made;
        public override void Show(int index)
        {
            Told.Add($"+{index}");
            // Only an empty holder gets a new content, and only while fewer than three exist.
            // After that a holder can be filled only by a content moved from another one.
            if (holders[index].Children.Count == 0 && made < 3) _ = new Node($"content {made++}", holders[index]);
        }
        public override void Hide(int index) => Told.Add($"-{index}");
        public string Filled => string.Join(' ', holders.Select((h, i) => (h, i)).Where(p => p.h.Children.Count > 0).Select(p => p.i));
    }

    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Contents_move_to_the_holders_in_sight()
    {
        var strip = Kit.Kit.Scroll<Strip>(new Node("strip", stage.Canvas).Place(0, 0, 300, 199), spacing: 0);
        for (var i = 0; i < 10; i++) strip.Add(new(280, 100));
        stage.Run(.1);
        Assert.Equal("0 1", strip.Filled);
        strip.Told.Clear();
        // The window of 199 now spans 101 to 300: holder 0 ended at 100 and is out of sight,
        // holder 2 begins at 200.
        strip.Content!.AnchoredPosition = new(0, 101);
        stage.Run(.1);
        Assert.Equal(("1 2", "-0 +2"), (strip.Filled, string.Join(' ', strip.Told)));
        strip.CenterOn(6);
        stage.Run(.1);
        // Holder 6 has its middle at 650, and 650 - 99.5 = 550.5. The window then touches three
        // holders, as many as there are contents.
        Assert.Equal((550.5f, "5 6 7"), (strip.Content.AnchoredPosition.Y, strip.Filled));
        strip.CenterOn(9);
        // Centring would give 850.5, so the offset stops at the end, 1000 - 199 = 801. For holder
        // 0 it stops at 0 instead of -49.5.
        Assert.Equal(801, strip.Content.AnchoredPosition.Y);
        strip.CenterOn(0);
        Assert.Equal(0, strip.Content.AnchoredPosition.Y);
        strip.FullReset();
        stage.Run(.1);
        Assert.Empty(strip.Content.Children);
    }

    [Fact]
    public void A_handle_never_becomes_too_small_to_catch()
    {
        var view = Kit.Kit.ScrollWindow<ScrollView>(new Node("list", stage.Canvas).Place(0, 0, 300, 200));
        view.Content!.Height = 10_000;
        stage.Run(.1);
        // The true share is 200 / 10000 = .02, so the lower bound of .15 applies. With 400 the
        // share of .5 is used as it is.
        Assert.Equal(.15f, view.VerticalBar!.Size);
        view.Content!.Height = 400;
        stage.Run(.1);
        Assert.Equal(.5f, view.VerticalBar!.Size);
    }

    [Fact]
    public void A_stack_is_as_high_as_its_children()
    {
        var panel = new Node("panel", stage.Canvas) { SizeDelta = new(200, 10) }.Add<CustomVerticalLayout>();
        (panel.Spacing, panel.Padding) = (10, new(5, 7));
        Node Child(float height, CustomLayoutElement.ElementAlignment? side = null)
        {
            var child = new Node("child", panel.Node) { SizeDelta = new(50, height) };
            if (side is { } s) child.Add<CustomLayoutElement>().Alignment = s;
            return child;
        }
        // The height of 1 gives way to the 40 of the node inside, because inner has a layout of
        // its own.
        var inner = Child(1);
        var stack = inner.Add<CustomVerticalLayout>();
        _ = new Node("inner", inner) { SizeDelta = new(20, 40) };
        var (left, right) = (Child(60, CustomLayoutElement.ElementAlignment.Left), Child(20, CustomLayoutElement.ElementAlignment.Right));
        Child(1000).Active = false;

        // 40 + 60 + 20 and two gaps of 10 make 140; the inactive child adds neither height nor
        // gap. The padding works sideways only: -100 + 5 + 25 = -70 and 100 - 7 - 25 = 68.
        Assert.Equal(140, panel.RebuildAndGetHeight());
        Assert.Equal([new(0, 50), new(-70, -10), new(68, -60)], new[] { inner, left, right }.Select(c => c.LocalPosition));

        var badge = Child(100).Add<CustomLayoutElement>();
        badge.Immovable = true;
        badge.Node.AnchoredPosition = new(0, -250);
        // An immovable child keeps its place, yet the panel reaches down to its lower edge: 250 +
        // 50 = 300.
        Assert.Equal((300, -250), (panel.RebuildAndGetHeight(), badge.Node.AnchoredPosition.Y));
        foreach (var child in panel.Node.Children) child.Active = false;
        Assert.Equal(0, panel.RebuildAndGetHeight());
    }
}
