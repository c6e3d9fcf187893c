using SkiaSharp;

namespace Orb.Game.Kit;

// What tells something at a glance.
public static partial class Kit
{
    public static BarLook Bar(Node parent, float value, SKColor? tone = null, string text = "", float textSize = 13, string name = "Bar")
    {
        var bar = New<BarLook>(parent, name);
        bar.Value = value;
        bar.Tone = tone ?? Hue.Sun;
        bar.Text = text;
        bar.TextSize = textSize;
        return bar;
    }

    /// <summary>A count on the upper right corner of a piece, or with its middle at a distance from that corner.</summary>
    public static BadgeLook Badge(Node on, string text = "", float dx = -3, float dy = -3, string name = "Badge")
    {
        var badge = new Node(name, on).Add<BadgeLook>();
        badge.Node.AnchorMin = badge.Node.AnchorMax = new(1);
        badge.Node.AnchoredPosition = new(dx, dy);
        badge.Text = text;
        return badge;
    }

    /// <summary>A red dot in the upper right corner of a piece: there is something new.</summary>
    public static Still Mark(Node on, float dx = -2, float dy = -2, string name = "Mark")
    {
        var mark = Piece(on, name, static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 7, Hue.Paper0);
            c.Disc(r.MidX, r.MidY, 5, Hue.Danger);
        }, 0, "mark");
        mark.Node.Dock(1, 1, dx, dy, 14, 14);
        return mark;
    }

    /// <summary>Coins and the like in the header: an icon on the left end, the value, perhaps a plus.</summary>
    public static PillLook Pill(Node parent, string icon, string text = "", Action? more = null, float size = 18, string name = "Pill")
        => New<PillLook>(parent, name).Build(icon, text, more, size);

    public static AvatarLook Avatar(Node parent, string player, Rank rank = Rank.Plain, SKImage? image = null, bool shadow = true,
        string name = "Avatar")
    {
        var look = New<AvatarLook>(parent, name);
        look.Player = player;
        look.Rank = rank;
        look.Image = image;
        look.Shadow = shadow;
        return look;
    }

    /// <summary>A player's picture at its largest, 140 to 168 wide, in a frame of rope that adds a tenth on every side.</summary>
    public static PortraitLook Portrait(Node parent, string player, Rank rank = Rank.Plain, int level = 0, string name = "Portrait")
    {
        var look = New<PortraitLook>(parent, name);
        (look.Player, look.Rank, look.Level) = (player, rank, level);
        return look;
    }

    /// <summary>The star with the level, and the bar of experience.</summary>
    public static LevelLook Level(Node parent, int level, float progress, string name = "Level", float star = 44)
    {
        var look = New<LevelLook>(parent, name).Build(star);
        (look.Level, look.Bar.Value) = (level, progress);
        return look;
    }

    /// <summary>A countdown as a ring that empties.</summary>
    public static RingLook Ring(Node parent, string name = "Countdown") => New<RingLook>(parent, name);

    /// <summary>The same on a large ball, for a screen that waits.</summary>
    public static ClockLook Clock(Node parent, string name = "Clock") => New<ClockLook>(parent, name).Build();
}
