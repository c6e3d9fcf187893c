using System.Globalization;
using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// What an offer is about: what the player gets on a glowing plate, its price below; the time that is left hangs wherever it is wanted.
/// </summary>
public sealed class OfferPriceLook : Component
{
    Caption? content, stake;
    Label? price;

    public OfferPriceLook Build()
    {
        var plate = Kit.Piece(Node, "Plate", static (c, r) =>
        {
            c.Glow(r, 18, 2, 18, Hue.Sun.A(.7f));
            Panel.Sign(c, r, 18, bolts: false);
        }, 44, "offer plate").Node;
        plate.Stretch(0, 0, 0, 0);
        content = Kit.Caption(plate, "coin", "", Fonts.Amount.At(34), Hue.SunLight, name: "Content");
        stake = Kit.Caption(plate, "coin", "", Fonts.Strong, Hue.Cream, iconSize: 22, gap: 5, name: "Stake");
        price = Kit.Text(Node, "", Fonts.Amount, Hue.Ink, name: "Price");
        Arrange();
        return this;
    }

    public string Icon { set => content!.Icon = value; }
    public string Content
    {
        get => content!.Text;
        set
        {
            content!.Text = value;
            Arrange();
        }
    }
    public string Price { get => price!.Text; set => price!.Text = value; }

    /// <summary>What a card costs in its room; empty for offers without cards.</summary>
    public string Stake
    {
        get => stake!.Text;
        set
        {
            stake!.Text = value;
            Arrange();
        }
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>The plate takes 54 of 100 parts of the height.</summary>
    void Arrange()
    {
        if (price == null || Node.Size.X <= 0) return;
        var (w, h) = (Node.Size.X, Node.Size.Y);
        var (plate, two) = (h * .54f, stake!.Text != "");
        content!.Node.Parent!.At(0, 0, w, plate);
        content.IconSize = plate * (two ? .48f : .62f);
        // Words are as large as they fit.
        var (size, room) = (plate * (two ? .4f : .46f), w - 30 - content.IconSize - content.Gap);
        content.Style = Fonts.Amount.At(size * Math.Min(1, room / Math.Max(1, Kit.Measure(content.Text, Fonts.Amount.At(size)))));
        content.At(14, two ? plate * .06f : 0, w - 28, plate * (two ? .56f : 1));
        stake.Node.Active = two;
        stake.At(14, plate * .58f, w - 28, plate * .34f);
        price.Style = Fonts.Amount.At(h * .29f);
        price.At(8, plate + h * .05f, w - 16, h * .41f);
    }
}

/// <summary>A countdown on a sign: hours, minutes and seconds, however many hours. For the last ten seconds it is orange.</summary>
public sealed class TimeSignLook : Component
{
    Caption? time;

    public TimeSignLook Build()
    {
        time = Kit.Caption(Kit.Sign(Node, bolts: false), "clock", "", Fonts.Amount.At(28), Hue.Calm, iconSize: 34, gap: 10, name: "Time")
            .Inside(12, 0, 14);
        return this;
    }

    public void Show(TimeSpan left)
    {
        time!.Text = Text(left);
        time.Ink = left.TotalSeconds > 10 ? Hue.Calm : Hue.Soon;
    }

    public static string Text(TimeSpan left)
        => string.Create(CultureInfo.InvariantCulture, $"{(long)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");
}
