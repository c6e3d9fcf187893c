namespace Orb.Game.Kit;

/// <summary>
/// Builds every piece of the interface below a parent node. A piece fills its parent until it is placed:
/// <c>Kit.Button(body, "Join").At(10, 20, 88, 42)</c>, measured from the parent's upper left corner.
/// </summary>
public static partial class Kit
{
    public static T At<T>(this T piece, float x, float y, float width, float height) where T : Component
    {
        piece.Node.Place(x, y, width, height);
        return piece;
    }
    public static Node At(this Node node, float x, float y, float width, float height) => node.Place(x, y, width, height);

    /// <summary>Fills the parent but for margins.</summary>
    public static T Inside<T>(this T piece, float left = 0, float top = 0, float right = 0, float bottom = 0) where T : Component
    {
        piece.Node.Stretch(left, bottom, right, top);
        return piece;
    }
    public static Node Inside(this Node node, float left = 0, float top = 0, float right = 0, float bottom = 0)
        => node.Stretch(left, bottom, right, top);

    static T New<T>(Node parent, string name) where T : Component, new() => new Node(name, parent).Stretch().Add<T>();

    /// <summary>An empty rectangle to hang things on.</summary>
    public static Node Group(Node parent, string name = "Group") => new Node(name, parent).Stretch();

    /// <summary>Anything else that a recipe can draw.</summary>
    public static Still Piece(Node parent, string name, Recipe how, float reach = 0, object? key = null)
        => New<Still>(parent, name).Show(how, reach, key);

    // ---- text and pictures

    public static float Measure(string text, TextStyle style) => style.Measure(text);

    /// <summary>One line, centred on its capitals. Too long, it shrinks a little and then ends in an ellipsis.</summary>
    public static Label Text(Node parent, string text, TextStyle style, Ink ink, Align align = Align.Center, string name = "Text")
    {
        var label = New<Label>(parent, name);
        label.Text = text;
        label.Style = style;
        label.Ink = ink;
        label.Align = align;
        return label;
    }

    /// <summary>Wrapped text from the top.</summary>
    public static Label Paragraph(Node parent, string text, TextStyle style, Ink ink, Align align = Align.Left, string name = "Text")
    {
        var label = Text(parent, text, style, ink, align, name);
        (label.Wrap, label.Upright, label.Even) = (true, Upright.Top, align == Align.Center);
        return label;
    }

    public static Caption Caption(Node parent, string icon, string text, TextStyle style, Ink ink, Align align = Align.Center,
        float iconSize = 0, float gap = 7, string name = "Caption")
    {
        var caption = New<Caption>(parent, name);
        caption.Icon = icon;
        caption.Text = text;
        caption.Style = style;
        caption.Ink = ink;
        caption.Align = align;
        caption.IconSize = iconSize;
        caption.Gap = gap;
        return caption;
    }

    public static PictureLook Icon(Node parent, string icon, bool shadow = false, string name = "Icon")
        => Picture(parent, "icons/" + icon, shadow, name);
    public static PictureLook Art(Node parent, string art, bool shadow = false, string name = "Art")
        => Picture(parent, "art/" + art, shadow, name);

    static PictureLook Picture(Node parent, string picture, bool shadow, string name)
    {
        var look = New<PictureLook>(parent, name);
        (look.Source, look.Shadow) = (picture, shadow);
        return look;
    }

    /// <summary>Centred on a point of the parent, as icons are.</summary>
    public static T Centred<T>(this T piece, float x, float y, float size) where T : Component
        => piece.At(x - size / 2, y - size / 2, size, size);
}
