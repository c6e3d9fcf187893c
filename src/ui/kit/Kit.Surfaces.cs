using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

// Everything that things lie on.
public static partial class Kit
{
    /// <summary>A dark enamel plate with a brass rim: titles and prices.</summary>
    public static Node Sign(Node parent, string name = "Sign", float radius = 14, bool bolts = true) =>
        Piece(parent, name, (c, r) => Panel.Sign(c, r, radius, bolts), 12, ("sign", radius, bolts)).Node;

    /// <summary>A sign with the title of a window or screen, as wide as its words need.</summary>
    public static Label Title(Node parent, string title, float max, float min = 0)
    {
        var sign = Sign(parent, "Title");
        sign.Dock(.5f, 1, 0, 0, 0, 52);
        var label = Text(sign, "", Fonts.Title, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950)).Inside(left: 28, right: 28);
        label.Retitle(title, max, min);
        return label;
    }

    /// <summary>Other words on such a sign.</summary>
    public static void Retitle(this Label label, string title, float max, float min = 0)
    {
        label.Text = title;
        label.Node.Parent!.Width = Math.Min(Math.Max(Measure(title, Fonts.Title) + 76, min), max);
    }

    /// <summary>Paper in a sea frame under an awning: large panels in the game.</summary>
    public static Node Stall(Node parent, string name = "Stall", float awning = 44, float stripe = 28) =>
        Piece(parent, name, (c, r) => Panel.Stall(c, r, awning, stripe), 40, ("stall", awning, stripe)).Node;

    /// <summary>A dark panel over scenery.</summary>
    public static Node Sea(Node parent, string name = "Sea", float radius = Unit.RadiusM, float alpha = .92f) =>
        Piece(parent, name, (c, r) => Panel.Sea(c, r, radius, alpha), 22, ("sea", radius, alpha)).Node;

    /// <summary>A sheet for lists and values, in a window or on the sea.</summary>
    public static Node Paper(Node parent, string name = "Paper", float radius = Unit.RadiusM, bool shadow = true) =>
        Piece(parent, name, (c, r) => Panel.Paper(c, r, radius, shadow), shadow ? 16 : 0, ("paper", radius, shadow)).Node;

    /// <summary>A sunk field on dark ground.</summary>
    public static Node Well(Node parent, string name = "Well", float radius = Unit.RadiusM, SKColor? colour = null) =>
        Piece(parent, name, (c, r) => Panel.Well(c, r, Math.Min(radius, r.Height / 2), colour), 0, ("well", radius, colour)).Node;

    /// <summary>A picture in a golden rim, with light and rays: gifts, wins and portraits stand on it.</summary>
    public static Node Stage(Node parent, string name = "Stage", float radius = 18, float glow = 1) =>
        Piece(parent, name, (c, r) => Recipes.Stage.Draw(c, r, radius: radius, glow: glow), 24, ("stage", radius, glow)).Node;

    /// <summary>A picture of the art folder in a golden rim, as what one sees of a room.</summary>
    public static Still Framed(Node parent, string art, string name = "Picture") => New<Still>(parent, name).Framed(art);
    public static Still Framed(this Still picture, string art)
        => picture.Show((c, r) => Recipes.Stage.View(c, r, art), 24, ("framed", art));

    /// <summary>The ground of a row in a list: rows alternate, and the player's own one is golden.</summary>
    public static Still Row(Node parent, int index, float height = 54, bool dark = false, bool own = false, string name = "Row") =>
        New<Still>(parent, name).Row(index, dark, own).At(0, 0, parent.Size.X, height);

    /// <summary>Makes it the ground of another row, where rows go from item to item.</summary>
    public static Still Row(this Still ground, int index, bool dark = false, bool own = false) =>
        ground.Show((c, r) => Panel.Row(c, r, index % 2 == 0, dark, own), own ? 8 : 0, ("row", index % 2, dark, own));

    /// <summary>Darkens everything below a window and catches the pointer.</summary>
    public static DimLook Dim(Node parent, string name = "Dim") => New<DimLook>(parent, name);

    /// <summary>The pier, as the background of a screen.</summary>
    public static SceneryLook Scenery(Node parent, View view, string name = "Scenery") => New<SceneryLook>(parent, name).Show(view);

    /// <summary>Plain teal with faint discs, behind cards.</summary>
    public static Still Backdrop(Node parent, string name = "Backdrop")
    {
        var piece = Piece(parent, name, static (c, r) =>
        {
            // The canvas of a Full HD screen is a little higher than 750 units.
            c.Scale(MathF.Max(1, MathF.Max(r.Width / 1334, r.Height / 750)));
            Recipes.Scenery.Backdrop(c);
        }, 0, "backdrop");
        piece.Solid = true;
        return piece;
    }

    /// <summary>
    /// Chains of lamps across the upper part of a screen. They meet in the middle, <paramref name="middle"/> units below their other ends.
    /// </summary>
    public static Still Lights(Node parent, float y, float sag, bool lit = true, float middle = -4, string name = "Lights") =>
        Piece(parent, name, (c, r) =>
        {
            Recipes.Scenery.Lights(c, 0, 4, r.MidX, 4 + middle, sag, 15, lit);
            Recipes.Scenery.Lights(c, r.MidX, 4 + middle, r.Right, 4, sag, 15, lit);
        }, 40, ("lights", sag, lit, middle)).At(0, y - 4, 1334, sag + 30);

    /// <summary>Darkens scenery towards the foot of the screen, so that what stands there can be read.</summary>
    public static Still Shade(Node parent, float from, float depth = .55f, string name = "Shade") =>
        Piece(parent, name, (c, r) => c.Round(r, 0, Hue.Sea950.A(0), Hue.Sea950.A(depth)), 0, ("shade", depth))
            .At(0, from, 1334, 750 - from);
}
