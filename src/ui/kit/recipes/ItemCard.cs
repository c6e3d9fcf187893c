using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Something to wear or play with. It shows itself around the middle of a tile of 150 × 111 units.</summary>
public interface IWare
{
    SKColor Tone { get; }
    void Show(SKCanvas c);
}

/// <summary>Only the ground for something that stands there itself.</summary>
public record BareWare(SKColor Tone) : IWare
{
    public void Show(SKCanvas c) { }
}

/// <summary>The parts of an item on a shelf: its ground, its picture, the ribbon.</summary>
public static class ItemCard
{
    static readonly (string Icon, SKColor Tone)[] Ribbons =
    [
        ("", default), ("team", Hue.Hex(0x2E7FD0)), ("collection", Hue.Hex(0xC9602A)), ("bolt", Hue.Hex(0x2E9FC4)),
        ("vip", Hue.Hex(0x1B8DA5)), ("crown", Hue.Hex(0xB8741A))
    ];

    /// <summary>Paper, or gold for the one in use.</summary>
    public static void Ground(SKCanvas c, SKRect r, bool active, bool lit = false)
    {
        c.Shadow(r, 16, 4, 9, .45f);
        if (lit) c.Glow(r, 16, 1, 12, Hue.SunLight);
        c.Round(r, 16, active ? [Hue.SunLight, Hue.Hex(0xFFB940)] : [Hue.Paper0, Hue.Paper200]);
        c.Rim(r, 16, active ? 3 : 1.6f, active ? [Hue.Paper0, Hue.Brass] : [SKColors.White, Hue.Paper300]);
    }

    /// <summary>The item before rays in its own colour.</summary>
    public static void Picture(SKCanvas c, SKRect tile, IWare ware, float alpha = 1, float fit = 1)
    {
        c.Save();
        c.ClipRound(tile, 11);
        var wall = ware.Tone.Lighter(.62f);
        c.Round(tile, 0, wall.Lighter(.35f), wall);
        c.Rays(tile.MidX, tile.MidY, tile.Width, 14, SKColors.White.A(.35f));
        using (var faint = new SKPaint { Color = SKColors.White.A(alpha) }) c.SaveLayer(faint);
        c.Translate(tile.MidX, tile.MidY);
        c.Scale(Math.Min(tile.Height / 111, tile.Width / 150) * fit);
        ware.Show(c);
        c.Restore();
        c.Restore();
        c.Rim(tile, 11, 1.5f, ware.Tone.Darker(.2f).A(.35f), ware.Tone.Darker(.2f).A(.2f));
    }

    /// <summary>Where the item comes from: event, collection, booster, VIP or super VIP.</summary>
    /// <param name="plain">Without its sign.</param>
    public static void Banner(SKCanvas c, float x, float y, ItemRibbon ribbon, float scale = 1, bool plain = false)
    {
        if (ribbon == ItemRibbon.None) return;
        var (icon, tone) = Ribbons[(int)ribbon];
        c.Save();
        c.Translate(x, y);
        c.Scale(scale);
        c.Shadow(Rect(0, 2, 34, 44), 3, 3, 6, .4f);
        using (var cloth = Path("M0 0H34V48L17 38 0 48Z")) { c.Shape(cloth, tone.Lighter(.18f), tone.Darker(.15f)); }
        c.Line(0, 1, 34, 1, 2, SKColors.White.A(.5f), false);
        if (!plain) c.Icon(icon, 17, 20, 27);
        c.Restore();
    }
}
