/*
 * Checks how a ScreenPanel picks the one child it shows as screens are set, shown, made default
 * and removed, and how a soft screen is hidden. The tests read the result from the nodes
 * themselves through Shown.
 */
using Orb.Common.Client.content.screens;

namespace Orb.Game.Tests.Ui;

public class ScreenPanelTests
{
    /// <summary>
    /// "missing" bears the same name as "a" yet must not be found, so a lookup goes by instance.
    /// </summary>
    static readonly ScreenType2 a = new("A"), b = new("B"), usual = new("USUAL"), missing = new("A");

    readonly Node first = new("first"), second = new("second"), third = new("third");
    readonly ScreenPanel panel = ScreenPanel.Create(usual, "panel");

    string Shown => string.Join(" ", new[] { first, second, third }.Where(n => n.Active && n.Parent == panel.Node).Select(n => n.Name));

    [Fact]
    public void One_screen_is_shown_at_a_time()
    {
        panel.setScreen(first, a, wide: true);
        panel.setScreen(second, b, wide: false);
        Assert.Equal("first", Shown);
        Assert.Equal((default, System.Numerics.Vector2.One), (first.AnchorMin, first.AnchorMax));

        Assert.True(panel.show(b));
        Assert.Equal("second", Shown);
        Assert.False(panel.show(missing));
        Assert.Equal("second", Shown);

        // A screen set under the panel's default type comes forward at once, but a second one for
        // that type does not replace it.
        panel.setScreen(third, usual, wide: true);
        Assert.Equal("third", Shown);
        panel.setScreen(first, usual, wide: true);
        Assert.Equal("third", Shown);

        panel.setDefaultScreen(a);
        Assert.Equal((a, "first"), (panel.getVisibleScreenType(), Shown));
        // Removal forgets the type, while the node stays active under the panel.
        panel.removeScreen(a);
        Assert.Equal((null, "first"), (panel.getVisibleScreenType(), Shown));
    }

    [Fact]
    public void A_soft_screen_stays_awake_while_it_is_hidden()
    {
        panel.setScreen(first, a, wide: true, softVisible: true);
        panel.setScreen(second, b, wide: true);
        panel.show(b);
        Assert.True(first.Active);
        Assert.Equal(0, first.Get<CanvasGroup>()!.Alpha);
        panel.show(a);
        Assert.Equal(1, first.Get<CanvasGroup>()!.Alpha);
    }
}
