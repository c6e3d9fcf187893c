namespace Orb.Game.Kit.Gallery;

static class Page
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
}
