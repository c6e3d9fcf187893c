using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public static class ButtonFace
{
    public const float Lip = 5;

    /// <summary>The bare button body; returns the face, on which the content is centred.</summary>
    public static SKRect Body(SKCanvas c, SKRect r, ButtonHue hue, ButtonState state = ButtonState.Normal, float radius = Unit.RadiusM) =>
        Body(c, r, state == ButtonState.Disabled ? ButtonHue.Off : hue, state == ButtonState.Pressed ? 1 : 0, state == ButtonState.Hover ? 1 : 0, radius, state != ButtonState.Disabled);

    /// <summary>The body on its way between the states: <paramref name="sunk"/> and <paramref name="glow"/> go from 0 to 1.</summary>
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
        c.Save(); c.ClipRound(face.Inset(2), radius - 2);
        using var gloss = Path($"M{face.Left} {face.Top}H{face.Right}V{face.Top + face.Height * .34f}Q{face.MidX} {face.Top + face.Height * .50f} {face.Left} {face.Top + face.Height * .34f}Z");
        c.Shape(gloss, SKColors.White.A(.17f * up), SKColors.White.A(.03f * up));
        c.Restore();
        return face;
    }

    public static void Draw(SKCanvas c, SKRect r, string text, ButtonHue hue, ButtonState state = ButtonState.Normal, string? icon = null, float size = 20)
    {
        var face = Body(c, r, hue, state);
        var style = Fonts.Button.At(size);
        var fill = state == ButtonState.Disabled ? Hue.Sea900 : hue.Text;
        var ink = fill == SKColors.White ? new Ink(fill, Drop: 1.6f, DropColor: hue.Lip) : new Ink(fill);
        var pad = face.Inset(12, 0);
        if (icon == null) { c.Label(text, pad, style, ink); return; }
        float box = Math.Min(face.Height * .68f, size * 1.5f), width = Math.Min(Text.Measure(text, style), pad.Width - box - 7), left = face.MidX - (width + box + 7) / 2;
        c.Icon(icon, left + box / 2, face.MidY, box, state == ButtonState.Disabled ? .55f : 1);
        c.Label(text, new SKRect(left + box + 7, face.Top, left + box + 8 + width, face.Bottom), style, ink, Align.Left);
    }

    /// <summary>A round or square button that shows only an icon.</summary>
    public static void Icon(SKCanvas c, float x, float y, float size, string icon, ButtonHue hue, ButtonState state = ButtonState.Normal, bool round = false, float iconScale = .62f)
    {
        var face = Body(c, Rect(x - size / 2, y - size / 2, size, size), hue, state, round ? size / 2 : size * .28f);
        c.Icon(icon, face.MidX, face.MidY, size * iconScale, state == ButtonState.Disabled ? .5f : 1);
    }
}
