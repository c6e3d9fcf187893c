using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>What all side games share: the bar above, the counter with the bet below, and the message between them.</summary>
public static class Casino
{
    /// <summary>The counter's upper edge; the game itself lies between 74 and 662.</summary>
    public const float Foot = 668;

    public static void Top(SKCanvas c, string title, string balance, string lastWin)
    {
        const float height = 52;
        Panel.Awning(c, -6, height - 6, 1346, 20, 22);
        var bar = new SKRect(0, 0, 1334, height);
        c.Round(bar, 0, Hue.Sea700, Hue.Sea900);
        c.Round(new SKRect(0, height - 3, 1334, height), 0, Hue.SunLight, Hue.Brass);

        ButtonFace.Icon(c, 34, 25, 42, "leave", ButtonHue.DarkBlue, iconScale: .70f);
        ButtonFace.Icon(c, 84, 25, 42, "casino", ButtonHue.DarkBlue, iconScale: .70f);
        var won = Rect(120, 8, 250, 34);
        Panel.Well(c, won, 17, Hue.Sea950.A(.6f));
        c.Label("Last win", Rect(won.Left + 18, won.Top, 70, 34), Fonts.Label, Hue.CreamSoft, Align.Left);
        c.Icon("coin", won.Left + 106, won.MidY, 27);
        c.Label(lastWin, new SKRect(won.Left + 124, won.Top, won.Right - 14, won.Bottom), Fonts.Button.At(18), Hue.SunLight, Align.Left);

        Controls.Pill(c, Rect(940, 8, 190, 34), "coin", balance, size: 19);
        ButtonFace.Draw(c, Rect(1142, 5, 128, 41), "Buy coins", ButtonHue.Orange, size: 17);
        ButtonFace.Icon(c, 1302, 25, 42, "help", ButtonHue.DarkBlue, iconScale: .72f);
        Panel.Title(c, 667, 8, title, 460, 260);
    }

    /// <summary>The counter with the bet; returns the room right of it for the game's own buttons.</summary>
    public static SKRect Bet(SKCanvas c, string bet, bool open = true, string label = "Bet")
    {
        Kiosk.Counter(c, Foot);
        var state = open ? ButtonState.Normal : ButtonState.Disabled;
        ButtonFace.Icon(c, 42, 712, 54, "minus", ButtonHue.DarkBlue, state);
        Value(c, Rect(76, 685, 142, 54), label, bet);
        ButtonFace.Icon(c, 252, 712, 54, "plus", ButtonHue.DarkBlue, state);
        ButtonFace.Draw(c, Rect(290, 685, 106, 54), "Max bet", ButtonHue.DarkBlue, state, size: 17);
        return new SKRect(412, 685, 1316, 739);
    }

    public static void Value(SKCanvas c, SKRect r, string label, string text, string? icon = "coin")
    {
        Panel.Well(c, r, 14, Hue.Sea950.A(.75f));
        c.Label(label, new SKRect(r.Left + 8, r.Top + 4, r.Right - 8, r.Top + 21), Fonts.Small, Hue.CreamSoft);
        var style = Fonts.Button.At(22);
        float width = Text.Measure(text, style), left = r.MidX - (width + (icon == null ? 0 : 30)) / 2;
        if (icon != null) c.Icon(icon, left + 12, r.Bottom - 18, 25);
        c.Label(text, new SKRect(left + (icon == null ? 0 : 30), r.Top + 20, left + 32 + width, r.Bottom - 3), style, Hue.SunLight, Align.Left);
    }

    /// <summary>The big button at the end of the counter; held, it goes on by itself.</summary>
    public static void Go(SKCanvas c, SKRect r, string text, string? hint = null, ButtonState state = ButtonState.Normal)
    {
        if (hint == null) { ButtonFace.Draw(c, r, text, ButtonHue.Green, state, size: 25); return; }
        var face = ButtonFace.Body(c, r, ButtonHue.Green, state);
        c.Label(text, new SKRect(face.Left + 8, face.Top + 5, face.Right - 8, face.Top + 31), Fonts.Button.At(24), new Ink(SKColors.White, Edge: ButtonHue.Green.Lip, EdgeWidth: 2, Drop: 1.6f));
        c.Label(hint, new SKRect(face.Left + 8, face.Top + 30, face.Right - 8, face.Bottom - 4), Fonts.Small, SKColors.White);
    }

    /// <summary>What the game has to say, on a plate; a win adds the coins and the lamps.</summary>
    public static void Message(SKCanvas c, float x, float y, string text, string? coins = null)
    {
        var style = Fonts.Subtitle.At(coins == null ? 23 : 27);
        float said = Text.Measure(text, style), amount = coins == null ? 0 : Text.Measure(coins, Fonts.Amount) + 56, w = said + amount + 60, h = coins == null ? 46 : 58;
        var r = Rect(x - w / 2, y - h / 2, w, h);
        if (coins != null) c.Glow(r, h / 2, 2, 26, Hue.Sun);
        Panel.Sign(c, r, h / 2, bolts: false);
        if (coins != null)
            for (var i = 0; i < (int)(w - h) / 20 + 1; i++) { Scenery.Bulb(c, r.Left + h / 2 + i * 20, r.Top + 1.5f, 2.8f); Scenery.Bulb(c, r.Left + h / 2 + i * 20, r.Bottom - 1.5f, 2.8f); }
        c.Label(text, new SKRect(r.Left + 30, r.Top, r.Left + 32 + said, r.Bottom), style, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950), Align.Left);
        if (coins == null) return;
        c.Icon("coin", r.Left + 30 + said + 32, r.MidY, 38);
        c.Label(coins, new SKRect(r.Left + 30 + said + 56, r.Top, r.Right - 20, r.Bottom), Fonts.Amount, Hue.SunLight, Align.Left);
    }

    /// <summary>Night on the pier behind a game.</summary>
    public static void Night(SKCanvas c, float horizon = 470, float ground = 600, float sun = 980, float wheel = 1130)
    {
        Scenery.Pier(c, new SKRect(0, 0, 1334, 750), Mood.Night, horizon, ground, sun, wheel, -170, 150);
        Scenery.Lights(c, -10, 76, 667, 70, 26, 15); Scenery.Lights(c, 667, 70, 1344, 76, 26, 15);
    }
}
