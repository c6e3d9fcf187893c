using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

// What the player sets.
public static partial class Kit
{
    /// <summary>A switch of 62 × 32.</summary>
    public static Toggle Toggle(Node parent, bool on = false, Action<bool>? changed = null, string name = "Toggle") => Toggle<Toggle>(parent, on, changed, name);

    public static T Toggle<T>(Node parent, bool on = false, Action<bool>? changed = null, string name = "Toggle") where T : Toggle, new()
    {
        var node = new Node(name, parent).Place(0, 0, 62, 32);
        var toggle = node.Add<T>();
        toggle.SetWithoutEvent(on);
        toggle.Changed += changed;
        node.Add<ToggleLook>();
        return toggle;
    }

    public static Slider Slider(Node parent, float value = 0, Action<float>? changed = null, string name = "Slider") => Slider<Slider>(parent, value, changed, name);

    /// <summary>A track with a coral knob; it needs a height of 30.</summary>
    public static T Slider<T>(Node parent, float value = 0, Action<float>? changed = null, string name = "Slider") where T : Slider, new()
    {
        var node = new Node(name, parent).Stretch();
        node.Add<HitArea>();
        var slider = node.Add<T>();
        var track = Well(node, "Track", 6, Hue.Sea700);
        (track.AnchorMin, track.AnchorMax, track.SizeDelta) = (new(0, .5f), new(1, .5f), new(0, 12));
        var fill = Piece(track, "Fill", static (c, r) => { if (r.Width > 4) c.Round(r.Inset(2), 4, Hue.SunLight, Hue.Sun); });
        var knob = new Node("Knob", node) { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), SizeDelta = new(30) }.Add<Still>();
        (slider.Fill, slider.Handle) = (fill.Node, knob.Node);
        slider.SetWithoutEvent(value);
        slider.Changed += changed;
        Light(slider);
        slider.LooksChanged += Light;
        return slider;

        void Light(Selectable control)
        {
            var (hover, enabled) = (control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected, control.State != ControlState.Disabled);
            knob.Show((c, r) => Controls.Knob(c, r, hover, enabled), 14, ("knob", hover, enabled));
        }
    }
}
