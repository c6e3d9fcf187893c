using System.Numerics;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A look that shows by itself whether its control has the focus.</summary>
public interface IShowsFocus;

/// <summary>
/// Draws a ring around the control that was reached with the keyboard, over all that lies beside it. One of its two tones stands
/// out from any ground. It hangs anywhere in a scene, for all controls in it.
/// </summary>
public sealed class FocusMark : Component
{
    const float Reach = 6;
    [NotCopied] CanvasRoot? layer;
    [NotCopied] Node? ring, chosen;

    protected override void OnEnable()
    {
        Selection.Changed += Follow;
        World.Current.Input.AnyPress += Hide;
    }

    protected override void OnDisable()
    {
        Selection.Changed -= Follow;
        World.Current.Input.AnyPress -= Hide;
        Hide(null);
        layer.Live()?.Node.Destroy();
    }

    void Hide(PointerEvent? press)
    {
        ring.Live()?.Destroy();
        ring = chosen = null;
    }

    void Follow(Node? now)
    {
        Hide(null);
        if (now?.Get<ITabStop>() is not (null or Selectable { Focused: false }) && !now.Components.Any(c => c is IShowsFocus)) chosen = now;
    }

    protected override void OnLateUpdate()
    {
        if (chosen == null) return;
        var seen = chosen.Exists() && chosen.ActiveInTree && Selection.Reachable(chosen);
        if (seen) Place(chosen);
        if (ring.Exists()) ring.Active = seen;
    }

    void Place(Node around)
    {
        if (!layer.Exists())
        {
            var node = new Node("Focus");
            (layer = node.Add<CanvasRoot>()).Depth = 90;
            node.SetParent(Node.World!.Root);
        }
        var radius = around.Get<ButtonLook>() is { Radius: >= 0 and var own } ? own :
            around.Get<ButtonLook>() != null || around.Get<ToggleLook>() != null ? 1000 : 8;
        ring ??= Kit.Piece(layer.Node, "Focus", (c, r) => Ring(c, r, radius), 0, ("focus", radius)).Node;
        var (box, screen) = (around.WorldBounds, layer.Node.Size);
        var (min, max) = (Vector2.Max(default, layer.ToUnits(box.Min) - new Vector2(Reach)),
            Vector2.Min(screen, layer.ToUnits(box.Max) + new Vector2(Reach)));
        // A list cuts off what has left it.
        for (var n = around.Parent; n != null; n = n.Parent)
            if (n.Get<ClipBox>() is { Enabled: true } && n.WorldBounds is var edge)
                (min, max) = (Vector2.Max(min, layer.ToUnits(edge.Min) - new Vector2(Reach)),
                    Vector2.Min(max, layer.ToUnits(edge.Max) + new Vector2(Reach)));
        ring.Place(MathF.Round(min.X), MathF.Round(screen.Y - max.Y), MathF.Round(max.X - min.X), MathF.Round(max.Y - min.Y));
    }

    static void Ring(SKCanvas c, SKRect r, float radius)
    {
        var round = Math.Min(radius + Reach, Math.Min(r.Width, r.Height) / 2);
        c.Rim(r, round, 3, Hue.Sea900);
        c.Rim(r.Inset(3), round - 3, 2, Hue.Paper0);
    }
}
