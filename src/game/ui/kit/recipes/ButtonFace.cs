using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum ButtonState { Normal, Hover, Pressed, Disabled }

/// <summary>Face (top, bottom), lip and letter colour of a button. The order of the six is that of the game's colour numbers.</summary>
public record ButtonHue(SKColor Top, SKColor Bottom, SKColor Lip, SKColor Text)
{
    public static readonly ButtonHue
        Green = new(Hue.Hex(0x189343), Hue.Hex(0x0B7832), Hue.Hex(0x06491E), SKColors.White),
        Red = new(Hue.Hex(0xDD3F37), Hue.Hex(0xBA2325), Hue.Hex(0x741013), SKColors.White),
        Blue = new(Hue.Hex(0x2380CF), Hue.Hex(0x135FAA), Hue.Hex(0x093A6E), SKColors.White),
        Orange = new(Hue.Hex(0xFFD157), Hue.Hex(0xFFA11E), Hue.Hex(0xA95500), Hue.Hex(0x4A2300)),
        DarkBlue = new(Hue.Hex(0x1D6C89), Hue.Hex(0x114B65), Hue.Hex(0x072636), SKColors.White),
        Gray = new(Hue.Hex(0x66808D), Hue.Hex(0x4F6773), Hue.Hex(0x2D414C), SKColors.White);
    public static readonly ButtonHue[] All = [Green, Red, Blue, Orange, DarkBlue, Gray];
}

public static class ButtonFace
{
    const float Lip = 5;

    /// <summary>The bare button body; returns the face, on which the content is centred.</summary>
    public static SKRect Body(SKCanvas c, SKRect r, ButtonHue hue, ButtonState state = ButtonState.Normal, float radius = Unit.RadiusM)
    {
        if (state == ButtonState.Disabled) hue = new(Hue.Hex(0x9DB0B8), Hue.Hex(0x8DA2AB), Hue.Hex(0x6C828C), Hue.Sea800);
        var down = state == ButtonState.Pressed ? Lip - 1 : 0;
        if (state is ButtonState.Normal or ButtonState.Hover) c.Shadow(r, radius, 4, 7, .42f);
        if (state == ButtonState.Hover) c.Glow(r, radius, 2, 12, Hue.SunLight.A(.85f));
        c.Round(new SKRect(r.Left, r.Top + down, r.Right, r.Bottom), radius, hue.Lip);
        var face = new SKRect(r.Left, r.Top + down, r.Right, r.Bottom - Lip + (down > 0 ? Lip - 1 : 0));
        var (top, bottom) = state == ButtonState.Pressed ? (hue.Bottom, hue.Bottom) : (hue.Top, hue.Bottom);
        c.Round(face, radius, top, bottom);
        if (state != ButtonState.Pressed)
        {
            c.Rim(face, radius, 2, SKColors.White.A(state == ButtonState.Disabled ? .25f : .55f), SKColors.White.A(.06f));
            c.Save(); c.ClipRound(face.Inset(2), radius - 2);
            using var gloss = Path($"M{face.Left} {face.Top}H{face.Right}V{face.Top + face.Height * .34f}Q{face.MidX} {face.Top + face.Height * .50f} {face.Left} {face.Top + face.Height * .34f}Z");
            c.Shape(gloss, SKColors.White.A(.17f), SKColors.White.A(.03f));
            c.Restore();
        }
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
