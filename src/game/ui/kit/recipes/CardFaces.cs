using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The card when it is not being played: for sale, free, locked, or just won; and the 90-ball card.</summary>
public static class CardFaces
{
    public static void Closed(SKCanvas c, SKRect r, CardState state, string price = "100", string note = "")
    {
        var k = r.Width / 300;
        var locked = state == CardState.Locked;
        BingoCard.Frame(c, r, k, locked ? Hue.Hex(0x8FA6B0) : Hue.Hex(0x5CCBD6), locked ? Hue.Hex(0x4F6773) : Hue.Hex(0x2490A8));
        var face = new SKRect(r.Left + 8 * k, r.Top + 44 * k, r.Right - 8 * k, r.Bottom - 8 * k);
        c.Round(face, 12 * k, locked ? [Hue.Hex(0xB9C8CE), Hue.Hex(0x93A8B2)] : state == CardState.Free ? [Hue.Hex(0xFFF3B0), Hue.Hex(0xFFCB55)] : [Hue.Paper0, Hue.Paper200]);
        for (var i = 0; i < 5; i++) Ball.Letter(c, r.Left + (8 + 28.4f + i * 56.8f) * k, r.Top + 22 * k, 15.5f * k, i);
        var button = new SKRect(face.Left + 18 * k, face.Bottom - 76 * k, face.Right - 18 * k, face.Bottom - 14 * k);
        var icon = state switch { CardState.Locked => "lock", CardState.Free => "gift", CardState.Voucher => "ticket", _ => "card" };
        c.Icon(icon, face.MidX, face.Top + (locked ? face.Height * .5f : 62 * k), 92 * k, shadow: true);
        if (locked) return;
        c.Label(state switch { CardState.Free => "Last card free", CardState.Voucher => "You have x2", _ => "One more card" }, new SKRect(face.Left + 10, face.Top + 112 * k, face.Right - 10, face.Top + 146 * k), Fonts.Heading.At(24 * k), Hue.Ink);
        if (state == CardState.Free) c.Label(note, new SKRect(face.Left + 10, button.Top, face.Right - 10, button.Bottom), Fonts.Strong.At(20 * k), Hue.Hex(0x5A3A10));
        else if (state == CardState.Voucher) ButtonFace.Draw(c, button, "Play", ButtonHue.Green, icon: "ticket", size: 26 * k);
        else ButtonFace.Draw(c, button, price, ButtonHue.Green, icon: "coin", size: 26 * k);
    }

    /// <summary>The win mark over a card: dark veil, rays, prize and amount.</summary>
    public static void Won(SKCanvas c, SKRect r, CardModel card, string prize, string coins)
    {
        var k = r.Width / 300;
        BingoCard.Draw(c, r, card, BingoCard.NoPattern);
        c.Save(); c.ClipRound(r, 18 * k);
        c.Round(r, 0, Hue.Sea950.A(.80f));
        c.Rays(r.MidX, r.MidY, 300 * k, 12, Hue.SunLight.A(.22f));
        c.Light(r.MidX, r.MidY, 170 * k, Hue.SunLight.A(.35f));
        Scenery.Confetti(c, r, 36);
        c.Restore();
        c.Rim(r, 18 * k, 4 * k, Hue.SunLight, Hue.Brass);
        c.Label(prize, new SKRect(r.Left, r.Top + 70 * k, r.Right, r.Top + 150 * k), Fonts.Display.At(62 * k), new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: Hue.Hex(0x9C1F20), EdgeWidth: 5 * k, Drop: 4 * k, DropColor: Hue.Sea950));
        var sign = new SKRect(r.MidX - 92 * k, r.Top + 168 * k, r.MidX + 92 * k, r.Top + 230 * k);
        Panel.Sign(c, sign, 14 * k, bolts: false);
        c.Icon("coin", sign.Left + 36 * k, sign.MidY, 44 * k);
        c.Label(coins, new SKRect(sign.Left + 64 * k, sign.Top, sign.Right - 12 * k, sign.Bottom), Fonts.Amount.At(34 * k), Hue.SunLight);
    }

    /// <summary>The 90-ball card: three rows of nine, five numbers in each; 504 × 204 units at k = 1.</summary>
    public static void Ninety(SKCanvas c, SKRect r, int[] numbers, int[] daubed, string note, bool almost)
    {
        var k = r.Width / 504;
        BingoCard.Frame(c, r, k, almost ? Hue.Hex(0xFF7A66) : Hue.Hex(0x6DB8F2), almost ? Hue.Hex(0xB52A2B) : Hue.Hex(0x1E6FBE), almost, awning: false);
        c.Label(note, new SKRect(r.Left + 20 * k, r.Top + 4 * k, r.Right - 20 * k, r.Top + 38 * k), Fonts.Heading.At(20 * k), new Ink(SKColors.White, Edge: almost ? Hue.Hex(0x741013) : Hue.Hex(0x093A6E), EdgeWidth: 2.4f * k));
        float gap = 3 * k, w = (r.Width - 16 * k - gap * 8) / 9, top = r.Top + 42 * k, h = (r.Bottom - 8 * k - top - gap * 2) / 3;
        for (var i = 0; i < 27; i++)
        {
            var cell = Rect(r.Left + 8 * k + i % 9 * (w + gap), top + i / 9 * (h + gap), w, h);
            if (numbers[i] == 0) { c.Round(cell, 8 * k, Hue.Sea950.A(.22f)); continue; }
            BingoCard.Field(c, cell, k, false, false);
            var marked = daubed.Contains(numbers[i]);
            if (marked) BingoCard.Daub(c, cell.MidX, cell.MidY - 1, h * .47f);
            c.Label(numbers[i].ToString(), cell, Fonts.Amount.At(26 * k), marked ? SKColors.White : Hue.Ink);
        }
    }
}
