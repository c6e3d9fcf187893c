/*
 * Draws a shop item as a card and defines the data behind it: the state picks the button, the
 * ribbon picks the banner. Draw lays down the frame, then calls Picture and Banner, and ends with
 * the name and the action for the state. Picture centres and scales the canvas before it calls
 * IWare.Show, so a ware needs to know nothing of the tile. Picture and Banner both restore the
 * canvas, so they can also be used without the card.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum ItemState { Active, Select, Buy, Claim, Level, Members, Collection }
/// <summary>
/// Banner uses the value as an index into Ribbons, so the order here must match that table.
/// </summary>
public enum ItemRibbon { None, Event, Collection, Booster, Vip, Super }

/// <summary>Something to wear or play with. It shows itself around the middle of a tile of 150 × 111 units.</summary>
public interface IWare
{
    SKColor Tone { get; }
    void Show(SKCanvas c);
}

public record ShopItem(string Name, IWare Ware, ItemState State, ItemRibbon Ribbon = ItemRibbon.None);

/// <summary>A dauber, card skin or frame on the shelf, 164 × 212 units: picture, name, and the one thing to do with it.</summary>
public static class ItemCard
{
    /// <summary>
    /// The first entry only fills the place of None, for which Banner returns before it looks
    /// anything up; without it each ribbon would take its neighbour's icon.
    /// </summary>
    static readonly (string Icon, SKColor Tone)[] Ribbons =
        [("", default), ("team", Hue.Hex(0x2E7FD0)), ("collection", Hue.Hex(0xC9602A)), ("bolt", Hue.Hex(0x2E9FC4)), ("vip", Hue.Hex(0x1B8DA5)), ("crown", Hue.Hex(0xB8741A))];

    public static void Draw(SKCanvas c, SKRect r, ShopItem item)
    {
        // These three states fade the ware to half and add the padlock; Buy and Claim show it at
        // full strength.
        var locked = item.State is ItemState.Level or ItemState.Members or ItemState.Collection;
        var active = item.State == ItemState.Active;
        c.Shadow(r, 16, 4, 9, .45f);
        c.Round(r, 16, active ? [Hue.SunLight, Hue.Hex(0xFFB940)] : [Hue.Paper0, Hue.Paper200]);
        c.Rim(r, 16, active ? 3 : 1.6f, active ? [Hue.Paper0, Hue.Brass] : [SKColors.White, Hue.Paper300]);

        var tile = new SKRect(r.Left + 7, r.Top + 7, r.Right - 7, r.Top + 118);
        Picture(c, tile, item.Ware, locked ? .5f : 1);
        if (locked) c.Icon("lock", tile.Right - 20, tile.Bottom - 20, 38, shadow: true);
        Banner(c, tile.Left + 4, r.Top - 5, item.Ribbon, .9f);

        c.Label(item.Name, new SKRect(r.Left + 8, r.Top + 122, r.Right - 8, r.Top + 148), Fonts.Strong, Hue.Ink);
        var button = new SKRect(r.Left + 9, r.Bottom - 58, r.Right - 9, r.Bottom - 10);
        switch (item.State)
        {
            case ItemState.Active:
                // Centres tick and word as one group, with 32 units set aside for the tick: a word
                // of 58 makes 90, so the group starts 45 left of the middle and the word 13 left
                // of it.
                float text = Text.Measure("Active", Fonts.Button.At(18)), left = button.MidX - (text + 32) / 2;
                c.Icon("check", left + 12, button.MidY, 27);
                c.Label("Active", new SKRect(left + 32, button.Top, left + 34 + text, button.Bottom), Fonts.Button.At(18), ButtonHue.Orange.Text, Align.Left);
                break;
            case ItemState.Select: ButtonFace.Draw(c, button, "Select", ButtonHue.Blue, icon: item.Ribbon switch { ItemRibbon.Vip => "vip", ItemRibbon.Super => "crown", _ => null }, size: 18); break;
            case ItemState.Buy: ButtonFace.Draw(c, button, "Buy", ButtonHue.Green, size: 19); break;
            case ItemState.Claim: ButtonFace.Draw(c, button, "Claim", ButtonHue.Green, icon: "gift", size: 19); break;
            case ItemState.Level: ButtonFace.Draw(c, button, "Locked", ButtonHue.Gray, size: 18); break;
            case ItemState.Members: ButtonFace.Draw(c, button, "Members only", ButtonHue.Orange, size: 17); break;
            case ItemState.Collection: ButtonFace.Draw(c, button, "Unlock item", ButtonHue.Blue, size: 17); break;
        }
    }

    /// <summary>The item before rays in its own colour.</summary>
    public static void Picture(SKCanvas c, SKRect tile, IWare ware, float alpha = 1, float fit = 1)
    {
        c.Save(); c.ClipRound(tile, 11);
        var wall = ware.Tone.Lighter(.62f);
        c.Round(tile, 0, wall.Lighter(.35f), wall);
        c.Rays(tile.MidX, tile.MidY, tile.Width, 14, SKColors.White.A(.35f));
        // The layer fades the finished ware as a whole. With alpha on each shape instead,
        // overlapping parts would show through one another; wall and rays lie outside the layer
        // and keep their strength.
        using (var faint = new SKPaint { Color = SKColors.White.A(alpha) }) c.SaveLayer(faint);
        c.Translate(tile.MidX, tile.MidY);
        // On a card of 164 units the tile measures exactly 150 × 111 and the scale is 1; other
        // tiles take the smaller ratio, so nothing is stretched.
        c.Scale(Math.Min(tile.Height / 111, tile.Width / 150) * fit);
        ware.Show(c);
        // The first Restore merges the layer and undoes the move and scale, the second drops the
        // clip, so the rim is not cut at the tile's edge.
        c.Restore(); c.Restore();
        c.Rim(tile, 11, 1.5f, ware.Tone.Darker(.2f).A(.35f), ware.Tone.Darker(.2f).A(.2f));
    }

    /// <summary>Where the item comes from: event, collection, booster, VIP or super VIP.</summary>
    public static void Banner(SKCanvas c, float x, float y, ItemRibbon ribbon, float scale = 1)
    {
        if (ribbon == ItemRibbon.None) return;
        var (icon, tone) = Ribbons[(int)ribbon];
        c.Save(); c.Translate(x, y); c.Scale(scale);
        c.Shadow(Rect(0, 2, 34, 44), 3, 3, 6, .4f);
        using (var cloth = Path("M0 0H34V48L17 38 0 48Z")) { c.Shape(cloth, tone.Lighter(.18f), tone.Darker(.15f)); }
        c.Line(0, 1, 34, 1, 2, SKColors.White.A(.5f), false);
        c.Icon(icon, 17, 20, 27);
        c.Restore();
    }
}
