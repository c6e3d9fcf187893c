using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The body of a button. Letters and icons on it are pieces of their own.</summary>
public static class ButtonFace
{
    public const float Lip = 5;

    /// <summary>
    /// The body at rest or on its way between the states: <paramref name="sunk"/> and <paramref name="glow"/> go from 0 to 1. Returns the
    /// face.
    /// </summary>
    public static SKRect Body(SKCanvas c, SKRect r, ButtonHue hue, float sunk, float glow, float radius, bool enabled = true)
    {
        const float depth = Lip - 1;
        float down = sunk * depth, up = 1 - sunk;
        if (enabled) c.Shadow(r, radius, 4, 7, .42f * up);
        if (glow > 0) c.Glow(r, radius, 2, 12, Hue.SunLight.A(.85f * glow));
        c.Round(new SKRect(r.Left, r.Top + down, r.Right, r.Bottom), radius, hue.Lip);
        var face = new SKRect(r.Left, r.Top + down, r.Right, r.Bottom - Lip + down);
        c.Round(face, radius, hue.Top.Mix(hue.Bottom, sunk), hue.Bottom);
        if (up <= 0) return face;
        c.Rim(face, radius, 2, SKColors.White.A((enabled ? .55f : .25f) * up), SKColors.White.A(.06f * up));
        c.Save();
        c.ClipRound(face.Inset(2), radius - 2);
        using var gloss =
            Path(
                $"M{face.Left} {face.Top}H{face.Right}V{face.Top + face.Height * .34f}Q{face.MidX} {face.Top + face.Height * .50f} {face.Left} {face.Top + face.Height * .34f}Z");
        c.Shape(gloss, SKColors.White.A(.17f * up), SKColors.White.A(.03f * up));
        c.Restore();
        return face;
    }
}
