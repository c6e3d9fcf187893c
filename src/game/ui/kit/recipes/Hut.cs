using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum RoomState { Play, PlayTimer, OpensIn, Started, Locked, NotEnoughCoins, VipOnly, Maintenance }

public record Room(string Price, int Players, int Friends, int Vouchers, string Jackpot, float Fill, RoomState State, string Bar, string Art, SKColor Wall, SKColor Roof, bool Focus = false);

/// <summary>A room of the lobby: a beach hut, 232 × 470 units, whose door mat is the join button.</summary>
public static class Hut
{
    public static void Draw(SKCanvas c, float x, float y, Room room)
    {
        c.Save(); c.Translate(x, y);
        const float w = 232, eave = 92, foot = 466;
        var locked = room.State is RoomState.Locked or RoomState.Maintenance;
        SKColor wall = locked ? room.Wall.Mix(Hue.Hex(0x6B8794), .62f) : room.Wall, roof = locked ? room.Roof.Mix(Hue.Hex(0x3A5666), .6f) : room.Roof;

        c.Shadow(Rect(-2, foot - 16, w + 4, 22), 10, 4, 14, .6f);
        if (room.Focus) c.Glow(Rect(14, eave + 10, w - 28, foot - eave - 60), 14, 6, 28, Hue.Paper0.A(.8f));

        // Walls of upright planks, and the gable above them.
        using var front = Path($"M{w / 2} 18L{w - 12} {eave}V{foot}H12V{eave}Z");
        c.Shape(front, wall.Lighter(.20f), wall, wall.Darker(.16f));
        c.Save(); c.ClipPath(front, antialias: true);
        for (var i = 0; i < 12; i++)
        {
            c.Round(Rect(12 + i * 17.4f, 0, 1.6f, foot), 0, roof.A(.30f));
            c.Round(Rect(13.6f + i * 17.4f, 0, 1.4f, foot), 0, SKColors.White.A(.25f));
        }
        c.Restore();
        c.Round(Rect(6, foot - 10, w - 12, 12), 3, Hue.Paper100, Hue.Paper500);

        // Roof boards with a paper edge.
        using (var boards = Path($"M{w / 2} -4L{w + 6} {eave - 6}L{w - 5} {eave + 16}L{w / 2} 26L5 {eave + 16}L-6 {eave - 6}Z"))
        {
            c.Save(); c.Translate(0, 5); using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4)) using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.42f), MaskFilter = mask }) c.DrawPath(boards, p); c.Restore();
            c.Shape(boards, roof.Lighter(.20f), roof);
            c.Outline(boards, 2, roof.Darker(.35f));
        }
        using (var edge = Path($"M{w / 2} 4L{w + 1} {eave - 3}M{w / 2} 4L-1 {eave - 3}")) c.Outline(edge, 4, locked ? Hue.Hex(0xD5DEDC) : Hue.Paper100);
        if (room.Focus)
            for (var i = -7; i <= 7; i++) Scenery.Bulb(c, w / 2 + i * 15.6f, 15 + Math.Abs(i) * 11.9f, 4);
        c.Disc(w / 2, 58, 19, roof.Darker(.15f)); c.Disc(w / 2, 58, 16, Hue.Paper0, Hue.Paper200);
        c.Icon(locked ? "lock" : room.State == RoomState.VipOnly ? "vip" : "ball", w / 2, 58, 23);

        Window(c, Rect(26, 106, w - 52, 128), room, locked);
        Price(c, Rect(38, 214, w - 76, 50), room.Price, locked);
        Facts(c, Rect(22, 274, w - 44, 108), room);
        Mat(c, Rect(20, 392, w - 40, 58), room);
        c.Restore();
    }

    static void Window(SKCanvas c, SKRect r, Room room, bool locked)
    {
        c.Shadow(r, 14, 3, 7, .4f);
        c.Round(r, 14, Hue.Paper0, Hue.Paper300);
        var glass = r.Inset(5);
        c.Save(); c.ClipRound(glass, 10);
        c.Art(room.Art, Rect(glass.Left, glass.Top, glass.Width, glass.Width * .7f));
        if (locked) c.Round(glass, 0, Hue.Sea800.A(.62f));
        c.Restore();
        c.Rim(glass, 10, 2, Hue.Sea950.A(.35f), SKColors.White.A(.2f));
        if (locked) c.Icon("lock", glass.MidX, glass.MidY - 12, 58, shadow: true);
        ButtonFace.Icon(c, r.Right - 8, r.Top + 10, 30, "info", ButtonHue.DarkBlue, round: true, iconScale: .8f);
    }

    static void Price(SKCanvas c, SKRect r, string price, bool locked)
    {
        Panel.Sign(c, r, 14, bolts: false);
        var style = Fonts.Amount.At(29);
        float text = Text.Measure(price, style), left = r.MidX - (text + 42) / 2;
        c.Icon("coin", left + 17, r.MidY, 36);
        c.Label(price, new SKRect(left + 42, r.Top, left + 44 + text, r.Bottom), style, locked ? Hue.Sea200 : Hue.SunLight, Align.Left);
    }

    static void Facts(SKCanvas c, SKRect r, Room room)
    {
        Panel.Paper(c, r, 12);
        (string Icon, string Text)[] facts = [("players", room.Players.ToString()), ("friends", room.Friends.ToString()), ("ticket", "x" + room.Vouchers)];
        var gap = (r.Width - 20 - facts.Sum(f => 29 + Text.Measure(f.Text, Fonts.Label))) / 2;
        var x = r.Left + 10;
        foreach (var (icon, text) in facts)
        {
            c.Icon(icon, x + 13, r.Top + 23, 25);
            x += 29 + c.Write(text, x + 29, r.Top + 28, Fonts.Label, Hue.Ink) + gap;
        }
        c.Line(r.Left + 10, r.Top + 44, r.Right - 10, r.Top + 44, 1.5f, Hue.Paper300);
        c.Label("Jackpot", Rect(r.Left + 11, r.Top + 49, 60, 24), Fonts.Small, Hue.InkSoft, Align.Left);
        c.Label(room.Jackpot, new SKRect(r.Left + 64, r.Top + 49, r.Right - 11, r.Top + 73), Fonts.Label.At(14), Hue.Ink, Align.Right);
        Controls.Progress(c, new SKRect(r.Left + 10, r.Top + 79, r.Right - 24, r.Top + 96), room.Fill);
        c.Icon("chest", r.Right - 23, r.Top + 86, 32);
    }

    static void Mat(SKCanvas c, SKRect r, Room room)
    {
        if (room.State is RoomState.Play) { ButtonFace.Draw(c, r, room.Bar, ButtonHue.Green, size: 23); return; }
        if (room.State is RoomState.PlayTimer)
        {
            var face = ButtonFace.Body(c, r, ButtonHue.Green);
            c.Label("Play now", new SKRect(face.Left + 16, face.Top, face.Right - 66, face.Bottom), Fonts.Button.At(21), new Ink(SKColors.White, Drop: 1.6f, DropColor: ButtonHue.Green.Lip), Align.Left);
            var clock = new SKRect(face.Right - 62, face.Top + 10, face.Right - 9, face.Bottom - 10);
            c.Round(clock, 10, ButtonHue.Green.Lip.A(.85f));
            c.Label(room.Bar, clock.Inset(4, 0), Fonts.Strong, Hue.SunLight);
            return;
        }
        Panel.Well(c, r.Inset(0, 4), 14, Hue.Sea900);
        var icon = room.State switch { RoomState.Locked => "star", RoomState.Started => "ball", RoomState.VipOnly => "vip", RoomState.NotEnoughCoins => "coins", _ => "clock" };
        float text = Math.Min(Text.Measure(room.Bar, Fonts.Strong), r.Width - 62), left = r.MidX - (text + 36) / 2;
        c.Icon(icon, left + 14, r.MidY, 29);
        c.Label(room.Bar, new SKRect(left + 36, r.Top, left + 37 + text, r.Bottom), Fonts.Strong, Hue.Cream, Align.Left);
    }
}
