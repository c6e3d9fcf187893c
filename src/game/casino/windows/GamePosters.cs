using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Bingo.Casino;

/// <summary>The pictures on the tiles of side games.</summary>
static class GamePosters
{
    public static void Keno(SKCanvas c)
    {
        KenoBoard.Ball(c, -33, 6, 20, 18);
        KenoBoard.Ball(c, 33, 6, 20, 56);
        KenoBoard.Ball(c, 0, -4, 27, 7, true);
    }

    public static void Poker(SKCanvas c)
    {
        Card(c, -30, 6, -18, "10", Suit.Hearts);
        Card(c, 0, 0, 0, Court(0), Suit.Hearts);
        Card(c, 30, 6, 18, Court(2), Suit.Hearts);
    }

    public static void MoneyWheel(SKCanvas c) => Helm.Draw(c, 0, 0, 33, 0);

    public static void HiLo(SKCanvas c)
    {
        Card(c, 0, 0, -6, Court(1), Suit.Diamonds, 50);
        c.Icon("higher", 44, -8, 32);
        c.Icon("lower", -46, 8, 32);
    }

    public static void BlackJack(SKCanvas c)
    {
        Card(c, -16, 2, -10, "A", Suit.Spades, 50);
        Card(c, 18, 3, 9, Court(2), Suit.Diamonds, 50);
    }

    public static void DiceSlots(SKCanvas c)
    {
        c.Save();
        c.RotateDegrees(-12, -20, 6);
        c.Icon("dice", -20, 6, 50, shadow: true);
        c.Restore();
        c.Save();
        c.RotateDegrees(14, 24, -4);
        c.Icon("dice", 24, -4, 50, shadow: true);
        c.Restore();
    }

    public static void WordSlots(SKCanvas c) => c.Art("symbol-eggs", Rect(-37, -38, 74, 74));

    public static void MiniSlots(SKCanvas c)
    {
        for (var i = -1; i <= 1; i++) c.Art("symbol-seven", Rect(i * 38 - 21, -21 + Math.Abs(i) * 3, 42, 42));
    }

    /// <summary>Jack, queen, king and ace have names in the player's language.</summary>
    static string Court(int rank) => Text("LB_CASINO_CARDS").Split(',')[rank].Trim();

    static void Card(SKCanvas c, float x, float y, float turn, string rank, Suit suit, float w = 46)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        PlayingCard.Face(c, Rect(-w / 2, -w * .7f, w, w * 1.4f), rank, suit);
        c.Restore();
    }

    [ViewTemplate("gallery/games")]
    static Node Gallery()
    {
        var page = Page.Pier("Games", View.Casino);
        foreach (var (i, game) in Settings.CasinoSettings.Games.Index())
            Kit.Game(page, game.Poster, CasinoUtils.GetTitle(game.Id, game.SlotId), game.Tone, locked: i == 7)
                .At(120 + i % 4 * 280, 120 + i / 4 * 220, 250, 190);
        Kit.Message(page, 667, 640, "Place your bet");
        return page;
    }
}
