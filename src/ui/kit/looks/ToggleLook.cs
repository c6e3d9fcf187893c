using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The switch of a toggle on the same node.</summary>
public sealed class ToggleLook : Graphic
{
    const int Steps = 6;
    int place;
    bool enabled = true, hover;

    public ToggleLook() => (Kept, HitTarget) = (true, true);

    protected override float Bleed => 14;
    protected override object? PictureKey => ("toggle", place, enabled, hover);
    protected override void Paint(SKCanvas canvas, SKSize size)
        => Controls.Toggle(canvas, new SKRect(0, 0, size.Width, size.Height), place / (float)Steps, enabled, hover);

    protected override void OnWake()
    {
        if (Node.Get<Toggle>() is not { } toggle) return;
        toggle.LooksChanged -= Follow;
        toggle.LooksChanged += Follow;
        place = toggle.On ? Steps : 0;
        Follow(toggle);
    }

    void Follow(Selectable control)
    {
        (enabled, hover) = (control.State != ControlState.Disabled,
            control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected);
        var to = ((Toggle)control).On ? Steps : 0;
        Repaint();
        Tween.Kill(this);
        if (!ActiveAndEnabled) place = to;
        else if (place != to)
            Tween.To(() => place, v =>
            {
                place = v;
                Repaint();
            }, to, .12).RealTime().On(this);
    }
}
