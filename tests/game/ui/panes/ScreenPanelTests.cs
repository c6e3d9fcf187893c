/*
 * Checks which of several screens a ScreenPanel shows as they are added, chosen, replaced as
 * default and removed. The tests share the screen types, while panel and nodes are new for each,
 * and Shown lists the nodes that are active under the panel.
 */
using Orb.Common.Client.content.screens;

namespace Orb.Game.Tests.Ui;

public class ScreenPanelTests
{
    /// <summary>
    /// missing bears the same name as a but is another object, and Show refuses it: types are told
    /// apart by identity.
    /// </summary>
    static readonly ScreenType2 a = new("A"), b = new("B"), usual = new("USUAL"), missing = new("A");

    readonly Node first = new("first"), second = new("second"), third = new("third");
    readonly ScreenPanel panel = ScreenPanel.Create(usual, "panel");

    string Shown => string.Join(" ", new[] { first, second, third }.Where(n => n.Active && n.Parent == panel.Node).Select(n => n.Name));

    [Fact]
    public void One_screen_is_shown_at_a_time()
    {
        panel.SetScreen(first, a, wide: true);
        panel.SetScreen(second, b, wide: false);
        Assert.Equal("first", Shown);
        Assert.Equal((default, System.Numerics.Vector2.One), (first.AnchorMin, first.AnchorMax));

        Assert.True(panel.Show(b));
        Assert.Equal("second", Shown);
        Assert.False(panel.Show(missing));
        Assert.Equal("second", Shown);

        // A screen for the default type takes over as soon as it is added, even from one chosen by
        // Show.
        panel.SetScreen(third, usual, wide: true);
        Assert.Equal("third", Shown);
        // The type is taken already, so third stays. first also remains the screen of a, as the
        // next step shows.
        panel.SetScreen(first, usual, wide: true);
        Assert.Equal("third", Shown);

        panel.SetDefaultScreen(a);
        Assert.Equal((a, "first"), (panel.GetVisibleScreenType(), Shown));
        panel.RemoveScreen(a);
        // Removing the visible screen clears the type, but its node stays active under the panel.
        Assert.Equal((null, "first"), (panel.GetVisibleScreenType(), Shown));
    }

    [Fact]
    public void A_soft_screen_stays_awake_while_it_is_hidden()
    {
        panel.SetScreen(first, a, wide: true, softVisible: true);
        panel.SetScreen(second, b, wide: true);
        panel.Show(b);
        Assert.True(first.Active);
        // A soft screen is hidden by its alpha alone, so its node goes on running.
        Assert.Equal(0, first.Get<CanvasGroup>()!.Alpha);
        panel.Show(a);
        Assert.Equal(1, first.Get<CanvasGroup>()!.Alpha);
    }
}
