using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit;

/// <summary>A look that shows by itself whether its control has the keyboard.</summary>
public interface IShowsFocus;

/// <summary>
/// Draws a ring around the control that was reached with the keyboard. One of its two tones stands out from any ground. It lies
/// on the root of a scene, for all controls in it.
/// </summary>
public sealed class FocusMark : Component
{
    const float Reach = 6;
    Node? ring;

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
    }

    void Hide(PointerEvent? press)
    {
        if (ring.Exists()) ring.Destroy();
        ring = null;
    }

    void Follow(Node? chosen)
    {
        Hide(null);
        if (chosen?.Get<Selectable>() is not { Focused: true } || chosen.Components.Any(c => c is IShowsFocus)) return;
        var radius = chosen.Get<ButtonLook>() is { Radius: >= 0 and var own } ? own : chosen.Get<ButtonLook>() != null || chosen.Get<ToggleLook>() != null ? 1000 : 8;
        ring = Kit.Piece(chosen, "Focus", (c, r) => Ring(c, r, radius), 0, ("focus", radius)).Inside(-Reach, -Reach, -Reach, -Reach).Node;
        ring.Add<LayoutItem>().Ignore = true;
    }

    static void Ring(SKCanvas c, SKRect r, float radius)
    {
        var round = Math.Min(radius + Reach, Math.Min(r.Width, r.Height) / 2);
        c.Rim(r, round, 3, Hue.Sea700);
        c.Rim(r.Inset(3), round - 3, 2, Hue.Paper0);
    }
}
