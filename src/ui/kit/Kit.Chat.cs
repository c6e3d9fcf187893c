using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// Grounds for what players say. The text on them grows with its words, so it is the caller's.
public static partial class Kit
{
    /// <summary>A line of the chat; the player's own ones are green.</summary>
    public static Still Bubble(Node parent, bool own = false, bool picked = false, string name = "Bubble") =>
        Piece(parent, name, (c, r) => Chat.Bubble(c, r, own, picked), 0, ("bubble", own, picked));

    /// <summary>A boxed line with the icon of its kind; text begins 52 from the left, in <see cref="NoticeInk"/>.</summary>
    public static Still Notice(Node parent, Notice kind, string name = "Notice", float icon = 33)
    {
        var box = Piece(parent, name, (c, r) => Chat.Box(c, r, kind), 12, ("notice", kind));
        Icon(box.Node, Chat.Icon(kind), shadow: true).Node.Dock(0, .5f, 10, 0, icon, icon);
        return box;
    }

    public static SkiaSharp.SKColor NoticeInk(Notice kind) => Chat.Ink(kind);

    /// <summary>A sunk strip for small buttons or pictures.</summary>
    public static Still Strip(Node parent, string name = "Strip") => Piece(parent, name, static (c, r) => Chat.Strip(c, r), 0, "strip");

    /// <summary>A paper menu beside what was pressed; <paramref name="tip"/> is the height of its tip, counted from the top.</summary>
    public static Still Menu(Node parent, float tip, string name = "Menu")
        => Piece(parent, name, (c, r) => Chat.Menu(c, r, tip), 30, ("menu", tip));
}
