using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// Windows and what comes up beside them.
public static partial class Kit
{
    /// <summary>
    /// A window, in the middle of its parent until it is placed. Without <paramref name="close"/> it has no close button: give it another
    /// way out.
    /// </summary>
    public static WindowLook Window(Node parent, string title, float width, float height, Action? close = null, bool good = false,
        string name = "Window")
    {
        var node = new Node(name, parent) { SizeDelta = new(width, height) };
        return node.Add<WindowLook>().Build(title, close, good);
    }

    /// <summary>A note with a tip that points at something, <paramref name="tip"/> units from its left end.</summary>
    public static Node Tooltip(Node parent, string text, float tip, bool up = false, string name = "Tooltip")
    {
        var note = Piece(parent, name, (c, r) => Controls.Tooltip(c, r, tip, up), 18, ("tooltip", tip, up)).Node;
        Paragraph(note, text, Fonts.Label, Hue.Ink).Inside(14, 14, 14, 14);
        return note;
    }

    /// <summary>The host, who says something: as wide as its place and 157 high.</summary>
    public static HostLook Host(Node parent, string text = "", string art = "puffin", string name = "Host")
        => New<HostLook>(parent, name).Build(text, art);

    /// <summary>A bubble alone, for a host of another size; its tail points left, <paramref name="mouth"/> units below the top.</summary>
    public static Label Speech(Node parent, string text, float mouth, string name = "Speech")
    {
        var bubble = Piece(parent, name, (c, r) => Controls.Speech(c, r, mouth), 24, ("speech", mouth)).Node;
        var words = Paragraph(bubble, text, Fonts.Strong, Hue.Ink).Inside(18, 10, 16, 10);
        (words.Upright, words.Even) = (Upright.Middle, true);
        return words;
    }

    /// <summary>News of something that has happened elsewhere; 292 × 62.</summary>
    public static Node Toast(Node parent, string icon, string title, string text, string name = "Toast")
    {
        var toast = Piece(parent, name, static (c, r) => Controls.Toast(c, r), 24, "toast").Node;
        Icon(toast, icon, shadow: true).Node.Dock(0, .5f, 12, 0, 44, 44);
        Text(toast, title, Fonts.Strong, Hue.SunLight, Align.Left, "Title").Inside(64, 8, 14, 29);
        Text(toast, text, Fonts.Label.At(14), Hue.Cream, Align.Left).Inside(64, 30, 14, 9);
        return toast;
    }
}
