using SkiaSharp;

namespace Orb.Game.Kit;

// What only the presentation for large screens has.
public static partial class Kit
{
    /// <summary>Green for buttons below 40 units: their letters stand in the gloss.</summary>
    public static readonly ButtonHue SmallGreen = ButtonHue.Green with { Top = Hue.Hex(0x128A3C) };

    /// <summary>Behind the whole game, 1600 × 900.</summary>
    public static Still WideBackdrop(Node parent, string name = "Backdrop")
    {
        var piece = Piece(parent, name, static (c, _) => Recipes.Desktop.Backdrop(c), 0, "wide backdrop");
        piece.Solid = true;
        return piece;
    }

    /// <summary>A button of the header, 72 × 36, from which a menu hangs while it is on.</summary>
    public static Toggle HeaderMenu(Node parent, string icon, string name = "Menu")
    {
        var node = new Node(name, parent).Place(0, 0, 72, 36);
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        var toggle = node.Add<Toggle>();
        toggle.Changed += _ => Dress(toggle);
        toggle.LooksChanged += Dress;
        Dress(toggle);
        Icon(node, icon).Centred(23, 18, 33);
        return toggle;

        void Dress(Selectable control)
        {
            var (open, lit) = (toggle.On, control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected);
            ground.Show((c, r) => Recipes.Desktop.Entry(c, r, open, lit), 0, ("header menu", open, lit));
        }
    }

    /// <summary>The paper of a menu below the header. Its tip, so far from the left edge, points at what opened it.</summary>
    public static Still Drop(Node parent, float tip, string name = "Drop")
    {
        var drop = Piece(parent, name, (c, r) => Recipes.Desktop.Drop(c, r, tip), 40, ("drop", tip));
        drop.HitTarget = true;
        return drop;
    }

    /// <summary>The paper of a menu beside a line of another one.</summary>
    public static Still SideDrop(Node parent, string name = "Drop")
    {
        var drop = Piece(parent, name, static (c, r) => Recipes.Desktop.SideDrop(c, r), 40, "side drop");
        drop.HitTarget = true;
        return drop;
    }

    /// <summary>A number on a small plate, in the colour of a player's coins.</summary>
    public static Label Plate(Node parent, SKColor tone, Align align = Align.Center, string name = "Plate")
    {
        var plate = New<Still>(parent, name).Plate(tone).Node;
        return Text(plate, "", Fonts.Label.At(14), Hue.Ink, align).Inside(5, 0, 5);
    }

    /// <summary>Gives the ground of such a number another colour.</summary>
    public static Still Plate(this Still ground, SKColor tone)
        => ground.Show((c, r) => Recipes.Desktop.Plate(c, r, tone), 0, ("plate", tone));

    /// <summary>
    /// The canister; the glass is a circle of 100 units around the node's middle. Balls hang on the node "Balls", whose origin is that
    /// middle, behind the shine.
    /// </summary>
    public static Node Canister(Node parent, string name = "Canister")
    {
        var canister = Piece(parent, name, static (c, r) => Recipes.Canister.Back(c, r.MidX, r.MidY, Radius), 60, "canister").Node;
        canister.SizeDelta = new(Radius * 2 + 22);
        new Node("Balls", canister).Dock(.5f, .5f, 0, 0, Radius * 2, Radius * 2);
        Piece(canister, "Glass", static (c, r) => Recipes.Canister.Front(c, r.MidX, r.MidY, Radius), 12, "canister glass");
        return canister;
    }

    const float Radius = 100;
}
