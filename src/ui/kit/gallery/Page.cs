/*
 * Makes the full-size root nodes that gallery pages are built on, with either a plain backdrop or
 * the scenery of a view behind them.
 */
namespace Orb.Game.Kit.Gallery;

public static class Page
{
    public static Node Teal(string name)
    {
        var page = new Node(name).Stretch();
        Kit.Backdrop(page);
        return page;
    }

    public static Node Pier(string name, View view)
    {
        var page = new Node(name).Stretch();
        Kit.Scenery(page, view);
        return page;
    }

    /// <summary>A part of the page with its title.</summary>
    public static Node Box(Node page, string title, float x, float y, float width, float height)
    {
        // The title takes heights 10 to 34, so content added to the returned box belongs below
        // that.
        var box = Kit.Sea(page, title, 18).At(x, y, width, height);
        Kit.Text(box, title, Fonts.Strong, new Ink(Hue.Cream, Edge: Hue.Sea900, EdgeWidth: 2)).At(0, 10, width, 24);
        return box;
    }
}
