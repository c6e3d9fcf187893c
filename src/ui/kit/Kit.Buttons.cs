namespace Orb.Game.Kit;

// Buttons of all kinds. Each can be built as a control of another class: Kit.Button<MyButton>(…).
public static partial class Kit
{
    public static Button Button(Node parent, string text, ButtonHue? hue = null, Action? clicked = null, string icon = "", float size = 20,
        string name = "Button") =>
        Button<Button>(parent, text, hue, clicked, icon, size, name);

    public static T Button<T>(Node parent, string text, ButtonHue? hue = null, Action? clicked = null, string icon = "", float size = 20,
        string name = "Button") where T : Button, new()
    {
        var button = BareButton<T>(parent, hue, clicked, name);
        var face = button.Node.Get<ButtonLook>()!.Face;
        Caption(face, icon, text, Fonts.Button.At(size), (hue ?? ButtonHue.Green).Ink).Inside(12, 0, 12);
        return button;
    }

    /// <summary>A square or round button that shows only an icon, which takes the given share of it.</summary>
    public static Button IconButton(Node parent, string icon, ButtonHue? hue = null, Action? clicked = null, bool round = false,
        float fill = .62f, string name = "Button") =>
        IconButton<Button>(parent, icon, hue, clicked, round, fill, name);

    public static T IconButton<T>(Node parent, string icon, ButtonHue? hue = null, Action? clicked = null, bool round = false,
        float fill = .62f, string name = "Button") where T : Button, new()
    {
        var button = BareButton<T>(parent, hue ?? ButtonHue.DarkBlue, clicked, name);
        var look = button.Node.Get<ButtonLook>()!;
        look.Radius = round ? -1 : 14;
        var picture = Icon(look.Face, icon);
        (picture.Node.AnchorMin, picture.Node.AnchorMax) = (new((1 - fill) / 2), new((1 + fill) / 2));
        return button;
    }

    /// <summary>A button without content; hang it on the <see cref="ButtonLook.Face"/>.</summary>
    public static T BareButton<T>(Node parent, ButtonHue? hue = null, Action? clicked = null, string name = "Button")
        where T : Button, new()
    {
        var node = new Node(name, parent).Stretch();
        var button = node.Add<T>();
        node.Add<ButtonLook>().Colour = hue ?? ButtonHue.Green;
        button.Clicked += clicked;
        return button;
    }

    /// <summary>Underlined words that lead somewhere, on paper.</summary>
    public static Button Link(Node parent, string text, Action? clicked = null, string name = "Link")
    {
        var node = new Node(name, parent).Stretch();
        node.Add<HitArea>();
        var button = node.Add<Button>();
        node.Add<LinkLook>().Text = text;
        button.Clicked += clicked;
        return button;
    }

    /// <summary>Text and icon of a button that was built with them.</summary>
    public static Caption Caption(this Button button)
        => button.Node.GetInChildren<Caption>(true) ?? throw new InvalidOperationException($"{button} has no caption.");
}
