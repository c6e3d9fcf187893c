using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The card of one reward: its picture, this many coins, and what they are. 189 × 160 units.</summary>
public sealed class RewardLook : Component
{
    Caption coins = null!;
    Label more = null!;

    /// <summary>Where its coins fly off.</summary>
    public Node Picture { get; private set; } = null!;
    public IText Coins => coins;
    public Label Title { get; private set; } = null!;

    /// <summary>A tag on the corner; empty means none.</summary>
    public string More { set => (more.Text, more.Node.Parent!.Active) = (value, value != ""); }

    /// <param name="art">Draws the picture around a point.</param>
    public RewardLook Build(SKColor tone, Action<SKCanvas, float, float> art)
    {
        Kit.Piece(Node, "Card", (c, r) => Striker.Reward(c, r, tone), 16, ("reward", tone));
        Picture = Kit.Piece(Node, "Picture", (c, r) => art(c, r.MidX, r.MidY), 30, ("reward picture", tone)).At(55, 5, 79, 77).Node;
        coins = Kit.Caption(Node, "coin", "", Fonts.Amount.At(27), Hue.Ink, iconSize: 29, gap: 5, name: "Coins").At(8, 88, 173, 34);
        Title = Kit.Text(Node, "", Fonts.Label, Hue.InkSoft, name: "Title").At(8, 124, 173, 28);
        more = Kit.Text(Kit.Piece(Node, "More", static (c, r) => Striker.More(c, r), 8, "more").At(127, -8, 62, 28).Node, "", Fonts.Strong,
            SKColors.White).Inside(4, 0, 4);
        More = "";
        return this;
    }
}
