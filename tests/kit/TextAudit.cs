using System.Numerics;
using SkiaSharp;

namespace Orb.Tests.Kits;

/// <summary>
/// Looks at every text of a scene as a reader would: is it whole, large enough, clear of others, and dark or light enough?
/// </summary>
static class TextAudit
{
    public static List<string> Check(World world)
    {
        var labels = world.Root.All<Label>().Where(l => l.Text.Trim() != "" && Opacity(l) > .9f).ToList();
        var boxes = labels.ConvertAll(Letters);
        var remarks = new List<string>();
        using var ground = Behind(world, labels);
        for (var i = 0; i < labels.Count; i++)
        {
            var (label, box) = (labels[i], boxes[i]);
            if (Covered(world, label, box)) continue;
            CheckRoom(world, label, remarks);
            var unit = label.Node.GetInParents<CanvasRoot>()?.ScaleFactor ?? world.Screen.Y / 750;
            if (box.Left < 0 || box.Top < 0 || box.Right > world.Screen.X || box.Bottom > world.Screen.Y)
                remarks.Add($"off the screen: \"{label.Text}\"");
            for (var j = 0; j < i; j++)
            {
                var common = SKRect.Intersect(box, boxes[j]);
                if (common.Width > 1.5f * unit && common.Height > 1.5f * unit && !Covered(world, labels[j], boxes[j]))
                    remarks.Add($"collision: \"{label.Text}\" and \"{labels[j].Text}\"");
            }
            var contrast = Contrast(label, box, ground);
            if (contrast < 4.4) remarks.Add($"contrast {contrast:0.0}: \"{label.Text}\"");
        }
        return remarks;
    }

    /// <summary>Only whether texts have room enough, without painting anything.</summary>
    public static List<string> CheckRoom(World world)
    {
        var remarks = new List<string>();
        foreach (var label in world.Root.All<Label>())
            if (label.Text.Trim() != "" && Opacity(label) > .9f)
                CheckRoom(world, label, remarks);
        return remarks;
    }

    static void CheckRoom(World world, Label label, List<string> remarks)
    {
        if (label.TextLayout.Shortened) remarks.Add($"shortened: {label}, \"{label.Text}\"");
        var unit = label.Node.GetInParents<CanvasRoot>()?.ScaleFactor ?? world.Screen.Y / 750;
        var size = label.Style.Size * label.TextLayout.Scale * label.Node.WorldScale.Y / unit;
        if (size < 11.7f) remarks.Add($"small ({size:0.0}): \"{label.Text}\"");
    }

    static float Opacity(Label label)
    {
        var alpha = label.Alpha;
        for (var n = label.Node; n != null; n = n.Parent)
            if (n.Get<CanvasGroup>() is { } g)
                alpha *= g.Alpha;
        return alpha;
    }

    /// <summary>From the capitals of the first line to the last baseline, in pixels with y down.</summary>
    static SKRect Letters(Label label)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (var i = 0; i < label.TextLayout.Characters.Count; i++)
        {
            if (!label.TextLayout.Characters[i].Visible) continue;
            var b = label.CharacterBox(i);
            var half = label.Style.CapHeight * label.TextLayout.Scale / 2;
            foreach (var corner in new[] { new Vector2(b.Left, b.Center.Y - half), new Vector2(b.Right, b.Center.Y + half) })
            {
                var p = label.Node.ToWorld(corner);
                (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
            }
        }
        var height = label.Node.World!.Screen.Y;
        return new(min.X, height - max.Y, max.X, height - min.Y);
    }

    /// <summary>Cut away by a scrolling window, or below something that catches the pointer.</summary>
    static bool Covered(World world, Label label, SKRect box)
    {
        for (var n = label.Node; n != null; n = n.Parent)
            if (n.Get<ClipBox>() != null && !n.WorldBounds.Contains(new(box.MidX, world.Screen.Y - box.Bottom + 1)))
                return true;
        var hit = world.Renderer.Hit(new(box.MidX, world.Screen.Y - box.MidY))?.Node;
        return hit != null && string.CompareOrdinal(Order(hit), Order(label.Node)) > 0 && !Below(hit, label.Node);

        static bool Below(Node? node, Node ancestor)
        {
            for (var n = node; n != null; n = n.Parent)
                if (n == ancestor)
                    return true;
            return false;
        }
    }

    /// <summary>The place in the tree as a text that sorts like the drawing order.</summary>
    static string Order(Node node) => node.Parent == null ? "" : Order(node.Parent) + (char)(node.Index + 1);

    static SKBitmap Behind(World world, List<Label> labels)
    {
        var tints = labels.ConvertAll(l => l.Alpha);
        foreach (var l in labels) l.Alpha = 0;
        world.Renderer.Paints = true;
        world.Step(0);
        using var picture = world.Renderer.Snapshot();
        for (var i = 0; i < labels.Count; i++) labels[i].Alpha = tints[i];
        return SKBitmap.FromImage(picture);
    }

    static double Contrast(Label label, SKRect box, SKBitmap ground)
    {
        double sum = 0;
        var n = 0;
        if (label.Ink is { Edge: { } edge, EdgeWidth: >= 1.9f }) (sum, n) = (Light(edge), 1);
        else
            for (var y = Math.Max(0, (int)box.Top); y < box.Bottom && y < ground.Height; y += 2)
                for (var x = Math.Max(0, (int)box.Left); x < box.Right && x < ground.Width; x += 3, n++)
                    sum += Light(ground.GetPixel(x, y));
        if (n == 0) return 21;
        return Contrast(Light(label.Ink.Fill), sum / n);
    }

    public static double Contrast(SKColor one, SKColor other) => Contrast(Light(one), Light(other));
    static double Contrast(double a, double b) => (Math.Max(a, b) + .05) / (Math.Min(a, b) + .05);

    static double Light(SKColor c)
    {
        static double Part(byte v)
        {
            var s = v / 255.0;
            return s <= .03928 ? s / 12.92 : Math.Pow((s + .055) / 1.055, 2.4);
        }
        return .2126 * Part(c.Red) + .7152 * Part(c.Green) + .0722 * Part(c.Blue);
    }
}
