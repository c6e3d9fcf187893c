using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// The bar over the screens, and other ways around the game.
public static partial class Kit
{
    /// <summary>The dark bar along the upper edge, with the awning's fringe below it.</summary>
    public static Node HeaderBar(Node parent, float height = Header.Height, string name = "Header")
    {
        var bar = Piece(parent, name, static (c, r) => Header.Bar(c, r), 24, "header").Node;
        (bar.AnchorMin, bar.AnchorMax, bar.Pivot) = (new(0, 1), new(1, 1), new(.5f, 1));
        (bar.SizeDelta, bar.AnchoredPosition) = (new(0, height), default);
        return bar;
    }

    /// <summary>An icon of the header, 54 × 36, on its quiet ground.</summary>
    public static Button HeaderIcon(Node parent, string icon, Action? clicked = null, float size = 33, string name = "Icon")
    {
        var node = new Node(name, parent).Place(0, 0, 54, 36);
        var button = node.Add<Button>();
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        Light(button);
        button.LooksChanged += Light;
        Icon(node, icon).Centred(27, 18, size);
        button.Clicked += clicked;
        return button;

        void Light(Selectable control)
        {
            var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) => Header.Place(c, r, lit), 0, ("header icon", lit));
        }
    }

    /// <summary>A row of tabs; add them with <see cref="TabsLook.Add(string, string)"/>.</summary>
    public static TabsLook Tabs(Node parent, TabKind kind = TabKind.Paper, params ReadOnlySpan<string> names)
    {
        var tabs = New<TabsLook>(parent, "Tabs").Build(kind);
        foreach (var name in names) tabs.Add(name);
        return tabs;
    }

    /// <summary>A large button with its picture above its name: the ways out of the lobby.</summary>
    public static Button Tile(Node parent, string icon, string text, ButtonHue hue, Action? clicked = null, string name = "Tile")
    {
        var button = BareButton<Button>(parent, hue, clicked, name);
        var look = button.Node.Get<ButtonLook>()!;
        look.Radius = 20;
        Icon(look.Face, icon, shadow: true).Node.Dock(.5f, 1, 0, -12, 62, 62);
        var line = Caption(look.Face, "", text, Fonts.Strong.At(16), hue.Ink);
        (line.Node.AnchorMin, line.Node.AnchorMax, line.Node.Pivot) = (new(0, 0), new(1, 0), new(.5f, 0));
        (line.Node.SizeDelta, line.Node.AnchoredPosition) = (new(-10, 22), new(0, 7));
        return button;
    }

    /// <summary>A picture in a golden frame that leads to something special: an event, a sale. Words and buttons hang on it.</summary>
    public static Node Banner(Node parent, Recipe picture, string name = "Banner")
        => Piece(parent, name, (c, r) => Recipes.Banner.Frame(c, r, picture), 24, ("banner", picture)).Node;

    /// <summary>The wordmark, 460 × 250 units at scale 1, with its middle at a point.</summary>
    public static Still Logo(Node parent, float x, float y, float scale = 1, string name = "Logo") =>
        Piece(parent, name, (c, r) => Recipes.Logo.Draw(c, r.MidX, 0, scale), 210 * scale, ("logo", scale))
            .At(x - 230 * scale, y, 460 * scale, 250 * scale);

    /// <summary>A long bar with a ball that counts to 100; 480 × 38.</summary>
    public static LoadingLook Loading(Node parent, string name = "Loading") => New<LoadingLook>(parent, name).Build();
}
