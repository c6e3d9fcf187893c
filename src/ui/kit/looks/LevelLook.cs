using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// The level in its star, and the bar of experience that grows out of it. The node is the bar, the star stands on its left end.
/// </summary>
public sealed class LevelLook : Component
{
    Label? number;

    public BarLook Bar { get; private set; } = null!;

    /// <summary>0 for one that nobody knows.</summary>
    public int Level { set => number!.Text = value > 0 ? value.ToString() : "?"; }

    public LevelLook Build(float size)
    {
        Bar = Kit.Bar(Node, 0, Hue.Mint).Inside();
        Bar.Covered = size / 2 - 4;
        var star = Kit.Piece(Node, "Star", static (c, r) => Header.LevelStar(c, r), 3, "level").Node;
        star.Dock(0, .5f, -size / 2, 0, size, size);
        number = Kit.Text(star, "", Fonts.Button.At(size * 17 / 44), ButtonHue.Orange.Text).Inside(6, 0, 6);
        return this;
    }
}
