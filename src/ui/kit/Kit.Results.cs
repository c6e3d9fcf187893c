using SkiaSharp;

namespace Orb.Game.Kit;

// What the end of a round is shown with.
public static partial class Kit
{
    /// <summary>The host rejoices with the player over what he has won; about 342 × 318.</summary>
    public static TriumphLook Triumph(Node parent, string name = "Triumph") => New<TriumphLook>(parent, name).Build();

    /// <summary>The ground of a prize and its winner; golden for the player himself.</summary>
    public static Still WinnerRow(this Still ground, bool own) => ground.Show((c, r) =>
    {
        c.Shadow(r, 14, 3, 6, .28f);
        c.Round(r, 14, own ? [Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55)] : [SKColors.White, Hue.Paper100]);
        c.Rim(r, 14, own ? 2.5f : 1.5f, own ? Hue.Brass : Hue.Paper300);
    }, 12, ("winner row", own));
}
