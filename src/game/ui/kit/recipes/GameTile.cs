/*
 * Paints the picture tile of a side game. Ground lays down the frame, the coloured face with its
 * rays, the dark strip at the foot and, for a locked game, a veil and a padlock; in between it
 * calls Poster for the game's own motif. Before that call it moves the origin to the middle of the
 * art area and sets the scale, so Poster works in fixed units around (0, 0) and needs no tile
 * size.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The poster of one side game, around the middle of its tile.</summary>
public static class GameTile
{
    public static void Ground(SKCanvas c, SKRect r, SideGame game, SKColor tone, bool locked, bool hover)
    {
        if (hover) c.Glow(r, 16, 3, 14, Hue.Sun);
        c.Shadow(r, 16, 4, 8, .4f);
        c.Round(r, 16, hover ? [Hue.SunLight, Hue.Brass] : [Hue.Paper0, Hue.Paper300]);
        var face = r.Inset(hover ? 4 : 3);
        c.Save();
        c.ClipRound(face, 13);
        c.Round(face, 0, tone.Lighter(.25f), tone.Darker(.18f));
        // The lowest 28 units of the face belong to the dark strip, so the art's middle lies 14
        // units above that of the face.
        var art = new SKRect(face.Left, face.Top, face.Right, face.Bottom - 28);
        c.Rays(art.MidX, art.MidY, art.Width, 14, SKColors.White.A(.14f));
        c.Save();
        c.Translate(art.MidX, art.MidY + 1);
        // The smaller ratio wins, so the poster's box of 150 × 92 fits both ways: an art area of
        // 300 × 138 gives min(2, 1.5) = 1.5.
        c.Scale(Math.Min(art.Width / 150, art.Height / 92));
        Poster(c, game);
        c.Restore();
        // The veil comes after the poster but before the strip, which therefore keeps its full
        // colour; the padlock follows last and stays bright.
        if (locked) c.Round(face, 0, Hue.Sea800.A(.62f));
        c.Round(new SKRect(face.Left, face.Bottom - 28, face.Right, face.Bottom), 0, Hue.Sea800, Hue.Sea900);
        c.Restore();
        if (locked) c.Icon("lock", art.MidX, art.MidY, 46, shadow: true);
    }

    static void Poster(SKCanvas c, SideGame game)
    {
        void Card(float x, float y, float turn, string rank, Suit suit, float w = 46)
        {
            c.Save();
            c.Translate(x, y);
            c.RotateDegrees(turn);
            // The card lies around the origin, so the turn pivots on its middle; a width of 46
            // gives a height of 64.4.
            PlayingCard.Face(c, Rect(-w / 2, -w * .7f, w, w * 1.4f), rank, suit);
            c.Restore();
        }
        switch (game)
        {
            case SideGame.Keno:
                KenoBoard.Ball(c, -33, 6, 20, 18);
                KenoBoard.Ball(c, 33, 6, 20, 56);
                KenoBoard.Ball(c, 0, -4, 27, 7, true);
                break;
            case SideGame.Poker:
                Card(-30, 6, -18, "10", Suit.Hearts);
                Card(0, 0, 0, "J", Suit.Hearts);
                Card(30, 6, 18, "K", Suit.Hearts);
                break;
            case SideGame.MoneyWheel: Helm.Draw(c, 0, 0, 33, 0); break;
            case SideGame.HiLo:
                Card(0, 0, -6, "Q", Suit.Diamonds, 50);
                c.Icon("higher", 44, -8, 32);
                c.Icon("lower", -46, 8, 32);
                break;
            case SideGame.Blackjack:
                Card(-16, 2, -10, "A", Suit.Spades, 50);
                Card(18, 3, 9, "K", Suit.Diamonds, 50);
                break;
            case SideGame.DiceSlots:
                c.Save();
                // The pivot is the same point at which the icon is drawn, so the die tilts in
                // place instead of swinging around the poster's middle.
                c.RotateDegrees(-12, -20, 6);
                c.Icon("dice", -20, 6, 50, shadow: true);
                c.Restore();
                c.Save();
                c.RotateDegrees(14, 24, -4);
                c.Icon("dice", 24, -4, 50, shadow: true);
                c.Restore();
                break;
            case SideGame.WordSlots: c.Art("symbol-eggs", Rect(-37, -38, 74, 74)); break;
            case SideGame.MiniSlots:
                // The middles fall at -38, 0 and 38, and Math.Abs drops the outer two by 3 units
                // to form a shallow arch.
                for (var i = -1; i <= 1; i++) c.Art("symbol-seven", Rect(i * 38 - 21, -21 + Math.Abs(i) * 3, 42, 42));
                break;
        }
    }
}
