using SkiaSharp;
using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// The body of a button in one of its states. What stands on it hangs on <see cref="Face"/>, which sinks when it is pressed.
/// </summary>
public sealed class ButtonLook : Graphic
{
    // A few steps on the way are enough for the eye, and all buttons of a size share their pictures.
    const float SinkSteps = 4, GlowSteps = 3;

    ButtonHue hue = ButtonHue.Green;
    ButtonState state;
    float radius = Unit.RadiusM, sunk, glow;
    Node? face;

    public ButtonLook() => (Kept, HitTarget) = (true, true);

    public ButtonHue Colour
    {
        get => hue;
        set
        {
            hue = value;
            foreach (var caption in Face.All<Caption>(true)) caption.Ink = hue.Ink;
            Repaint();
        }
    }

    /// <summary>Negative: round.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>Changes with a short motion.</summary>
    public ButtonState State
    {
        get => state;
        set
        {
            if (state != value) Go(value);
        }
    }

    /// <summary>The part above the lip.</summary>
    public Node Face => face ??= new Node("Face", Node).Stretch(bottom: ButtonFace.Lip);

    /// <summary>Follows the control on its node.</summary>
    protected override void OnWake()
    {
        if (Node.Get<Selectable>() is not { } control) return;
        control.LooksChanged -= Follow;
        control.LooksChanged += Follow;
        Follow(control);
    }

    void Follow(Selectable control) => State = control.State switch
    {
        ControlState.Disabled => ButtonState.Disabled,
        ControlState.Pressed => ButtonState.Pressed,
        ControlState.Hover or ControlState.Selected => ButtonState.Hover,
        _ => ButtonState.Normal,
    };

    protected override float Bleed => 20;
    protected override object? PictureKey => (hue, radius, sunk, glow, state == ButtonState.Disabled);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var r = new SKRect(0, 0, size.Width, size.Height);
        var off = state == ButtonState.Disabled;
        ButtonFace.Body(canvas, r, off ? ButtonHue.Off : hue, sunk / SinkSteps, glow / GlowSteps, radius < 0 ? size.Height / 2 : radius,
            !off);
    }

    void Go(ButtonState next)
    {
        var before = state;
        state = next;
        if (before == ButtonState.Disabled || next == ButtonState.Disabled) Dress();
        Tween.Kill(this);
        var (down, shine) = (next == ButtonState.Pressed ? SinkSteps : 0, next == ButtonState.Hover ? GlowSteps : 0);
        Repaint();
        if (!ActiveAndEnabled)
        {
            Pose(down, shine);
            return;
        }
        Tween.To(() => sunk, v => Pose(MathF.Round(v), glow), down, next == ButtonState.Pressed ? .06 : .12).RealTime().On(this);
        Tween.To(() => glow, v => Pose(sunk, MathF.Round(v)), shine, .12).RealTime().On(this);
    }

    void Pose(float down, float shine)
    {
        if (sunk == down && glow == shine) return;
        (sunk, glow) = (down, shine);
        var depth = sunk / SinkSteps * (ButtonFace.Lip - 1);
        Face.Stretch(bottom: ButtonFace.Lip - depth, top: depth);
        Repaint();
    }

    void Dress()
    {
        var off = state == ButtonState.Disabled;
        foreach (var caption in Face.All<Caption>(true)) caption.Off = off;
        foreach (var picture in Face.All<PictureLook>(true)) picture.Alpha = off ? .55f : 1;
    }
}
