using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit;

// What coins are put aside with.
public static partial class Kit
{
    static readonly SKColor[] inPlay = [Hue.SunLight, Hue.Hex(0xFFA82C)], saved = [Hue.Hex(0xF7A3C6), Hue.Hex(0xD95B94)];

    /// <summary>A sheet with one share of the coins, 221 × 92. The title's node hangs on it.</summary>
    public static Label Purse(Node parent, string icon, bool aside, out Label title, string name = "Purse")
    {
        var sheet = Piece(parent, name, (c, r) =>
        {
            c.Shadow(r, 16, 3, 7, .3f);
            c.Round(r, 16, aside ? [Hue.Hex(0xFBD3E3), Hue.Hex(0xF3A4C4)] : [Hue.Hex(0xFFE9AE), Hue.Hex(0xFFC95A)]);
            c.Rim(r, 16, 2, SKColors.White.A(.9f), SKColors.White.A(.2f));
        }, 14, ("purse", aside)).At(0, 0, 221, 92).Node;
        Icon(sheet, icon, shadow: true).Centred(50, 46, 70);
        title = Text(sheet, "", Fonts.Strong, Hue.Ink, Align.Left, "Title").Inside(98, 16, 8, 52);
        return Text(sheet, "", Fonts.Amount.At(29), Hue.Ink, Align.Left, "Amount").Inside(98, 40, 8, 12);
    }

    /// <summary>A bar that a knob parts in two, from 0 to 1; 34 high. A line marks how far it goes down at least.</summary>
    public static Slider Parting(Node parent, float least, Action<float>? changed = null, string name = "Parting")
    {
        var node = new Node(name, parent).Stretch();
        node.Add<HitArea>();
        var slider = node.Add<Slider>();
        Well(node, "Well", 17, Hue.Sea800);
        var bar = Piece(node, "Bar", static (c, r) => Liquid(c, r, saved), 0, "parting bar").Inside(4, 4, 4, 4).Node;
        bar.Add<ClipBox>();
        // The other share ends straight below the knob.
        var fill = new Node("Fill", bar) { AnchorMin = default, AnchorMax = new(0, 1), SizeDelta = default };
        fill.Add<ClipBox>();
        var whole = Piece(fill, "Whole", static (c, r) => Liquid(c, r, inPlay), 0, "parting fill");
        var mark = Piece(bar, "Least", static (c, r) => c.Round(r, 1, Hue.SunDeep.A(.55f)), 0, "parting mark").Node;
        (mark.AnchorMin, mark.AnchorMax, mark.SizeDelta) = (new(least, 0), new(least, 1), new(3, -4));
        var way = Group(node, "Way").Inside(4, 0, 4);
        var knob = new Node("Knob", way) { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), SizeDelta = new(44) }.Add<Still>();
        (slider.Fill, slider.Handle) = (fill, knob.Node);
        slider.Changed += share =>
        {
            if (share < least) slider.SetWithoutEvent(least);
            changed?.Invoke(slider.Value);
        };
        Light(slider);
        slider.LooksChanged += Light;
        return slider;

        void Light(Selectable control)
        {
            var hover = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            knob.Show((c, r) => Knob(c, r, hover), 16, ("parting knob", hover));
            whole.Node.Place(0, 0, bar.Size.X, bar.Size.Y);
        }
    }

    static void Liquid(SKCanvas c, SKRect r, SKColor[] tones)
    {
        c.Save();
        c.ClipRound(r, r.Height / 2);
        c.Round(r, 0, tones);
        c.Round(new SKRect(r.Left, r.Top + 3, r.Right, r.Top + 9), 3, SKColors.White.A(.4f));
        c.Restore();
    }

    static void Knob(SKCanvas c, SKRect r, bool hover)
    {
        if (hover) c.Glow(r, 22, 1, 10, Hue.SunLight);
        c.Shadow(r.Inset(1), 21, 4, 8, .5f);
        c.Disc(r.MidX, r.MidY, 22, Hue.CoralLight, Hue.Coral);
        c.Disc(r.MidX, r.MidY, 14, Hue.Paper0, Hue.Paper200);
        foreach (var side in new[] { -1, 1 })
        {
            using var tip = Path($"M{r.MidX + side * 3} {r.MidY - 6}l{side * 6} 6 {-side * 6} 6");
            c.Outline(tip, 3, Hue.Sea700);
        }
    }
}
