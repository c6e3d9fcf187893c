using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

// Gifts, and what else the server sends with pictures of its own.
public static partial class Kit
{
    /// <summary>A place for a picture that comes from the web.</summary>
    public static PhotoLook Photo(Node parent, float radius = 18, bool golden = true, string name = "Photo")
        => New<PhotoLook>(parent, name).Build(radius, golden);

    /// <summary>A sum of coins behind its name: golden for what is given, paper for what there is then. The amount is returned.</summary>
    public static Caption Sum(Node parent, bool gift, out Label label, string name = "Sum")
    {
        var row = Piece(parent, name, (c, r) =>
        {
            c.Round(r, 13, gift ? [Hue.SunLight, Hue.Hex(0xFFB53C)] : [Hue.Paper0, Hue.Paper100]);
            c.Rim(r, 13, 1.6f, gift ? [SKColors.White.A(.9f), Hue.Brass.A(.5f)] : [Hue.Paper300]);
        }, 0, ("sum", gift)).Node;
        var ink = gift ? ButtonHue.Orange.Text : (Ink)Hue.Ink;
        label = Text(row, "", Fonts.Strong.At(16), gift ? ink : Hue.InkSoft, Align.Left, "Label").Inside(14, 0, 130);
        return Caption(row, "coin", "", Fonts.Amount.At(gift ? 28 : 22), ink, Align.Right, gift ? 33 : 26, 5, "Amount").Inside(120, 0, 14);
    }

    /// <summary>A dark plate whose coins glow: what a gift or an offer is about.</summary>
    public static Caption Prize(Node parent, float size = 42, string name = "Prize")
    {
        var plate = Piece(parent, name, static (c, r) =>
        {
            c.Glow(r, 18, 2, 18, Hue.Sun.A(.7f));
            Panel.Sign(c, r, 18, bolts: false);
        }, 44, "glowing plate").Node;
        return Caption(plate, "coin", "", Fonts.Amount.At(size), Hue.SunLight, iconSize: size * 1.14f, gap: 8).Inside(14, 0, 16);
    }

    /// <summary>A countdown on the plates of a scoreboard. Returns a label for each digit of hours, minutes and seconds.</summary>
    public static Label[] Countdown(Node parent, float height = 36, string name = "Countdown")
    {
        const string text = "00:00:00";
        var board = Piece(parent, name, (c, r) =>
        {
            Panel.Sign(c, r, 14, bolts: false);
            c.Icon("clock", r.Left + 34, r.MidY, 40);
            Scoreboard.Plates(c, r.Right - 20, r.MidY + 2, text, height, empty: true);
        }, 16, ("countdown", height)).Node;
        return
        [
            .. Scoreboard.Places(text, height).Select(left =>
            {
                var digit = Text(board, "0", Fonts.Amount.At(height * .72f), Hue.Ink, name: "Digit");
                digit.Node.Dock(1, .5f, -(20 + left - height * .72f), -2, height * .72f, height);
                return digit;
            })
        ];
    }
}
