using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

// What the player sets.
public static partial class Kit
{
    /// <summary>A switch of 62 × 32.</summary>
    public static Toggle Toggle(Node parent, bool on = false, Action<bool>? changed = null, string name = "Toggle")
        => Toggle<Toggle>(parent, on, changed, name);

    public static T Toggle<T>(Node parent, bool on = false, Action<bool>? changed = null, string name = "Toggle") where T : Toggle, new()
    {
        var node = new Node(name, parent).Place(0, 0, 62, 32);
        var toggle = node.Add<T>();
        toggle.SetWithoutEvent(on);
        toggle.Changed += changed;
        node.Add<ToggleLook>();
        return toggle;
    }

    /// <summary>A switch that shows one of two icons.</summary>
    public static Toggle IconToggle(Node parent, string on, string off, string name = "Toggle")
    {
        var node = new Node(name, parent).Stretch();
        node.Add<HitArea>();
        var toggle = node.Add<Toggle>();
        var icon = Icon(node, off).Inside(6, 6, 6, 6);
        toggle.LooksChanged += control =>
        {
            icon.Source = "icons/" + (toggle.On ? on : off);
            icon.Node.Scale = new(control.State is ControlState.Hover or ControlState.Selected ? 1.1f : 1);
        };
        return toggle;
    }

    public static Slider Slider(Node parent, float value = 0, Action<float>? changed = null, string name = "Slider")
        => Slider<Slider>(parent, value, changed, name);

    /// <summary>A track with a coral knob; it needs a height of 30.</summary>
    public static T Slider<T>(Node parent, float value = 0, Action<float>? changed = null, string name = "Slider") where T : Slider, new()
    {
        var node = new Node(name, parent).Stretch();
        node.Add<HitArea>();
        var slider = node.Add<T>();
        var track = Well(node, "Track", 6, Hue.Sea700);
        (track.AnchorMin, track.AnchorMax, track.SizeDelta) = (new(0, .5f), new(1, .5f), new(0, 12));
        var fill = Piece(track, "Fill", static (c, r) =>
        {
            if (r.Width > 4) c.Round(r.Inset(2), 4, Hue.SunLight, Hue.Sun);
        });
        fill.WashTone = Hue.Hex(0x9DB0B8);
        var knob = new Node("Knob", node) { AnchorMin = new(0, .5f), AnchorMax = new(0, .5f), SizeDelta = new(30) }.Add<Still>();
        (slider.Fill, slider.Handle) = (fill.Node, knob.Node);
        slider.SetWithoutEvent(value);
        slider.Changed += changed;
        Light(slider);
        slider.LooksChanged += Light;
        return slider;

        void Light(Selectable control)
        {
            var (hover, enabled) = (control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected,
                control.State != ControlState.Disabled);
            knob.Show((c, r) => Controls.Knob(c, r, hover, enabled), 14, ("knob", hover, enabled));
            fill.Wash = enabled ? 0 : 1;
        }
    }

    /// <summary>
    /// A list that scrolls up and down. Rows hang on its <see cref="ScrollView.Content"/>, which places them one below the other.
    /// </summary>
    public static ScrollView Scroll(Node parent, float spacing = 5, bool dark = false, string name = "Scroll")
        => Scroll<ScrollView>(parent, spacing, dark, name);

    public static T Scroll<T>(Node parent, float spacing = 5, bool dark = false, string name = "Scroll") where T : ScrollView, new()
    {
        var view = ScrollWindow<T>(parent, dark, name);
        var rows = view.Content!.Add<ColumnLayout>();
        (rows.Spacing, rows.ControlWidth, rows.ExpandWidth) = (spacing, true, true);
        view.Content.Add<FitContent>().Height = Fit.Preferred;
        return view;
    }

    /// <summary>The same with an empty content of no height, for lists that place their rows themselves.</summary>
    public static T ScrollWindow<T>(Node parent, bool dark = false, string name = "Scroll") where T : ScrollView, new()
    {
        var node = new Node(name, parent).Stretch();
        var window = new Node("Viewport", node).Stretch(right: 15);
        window.Add<ClipBox>();
        // Gaps between the rows can be dragged, too.
        window.Add<HitArea>();
        var content = new Node("Content", window)
        { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), SizeDelta = default };
        var view = node.Add<T>();
        (view.Viewport, view.Content) = (window, content);
        view.VerticalBar = Scrollbar(node, dark);
        node.Add<Bingo.Scroll.ScrollbarHandleMinSize>()._scrollbarHandle = view.VerticalBar;
        return view;
    }

    /// <summary>A thin bar on the right edge of its parent.</summary>
    public static Scrollbar Scrollbar(Node parent, bool dark = false, string name = "Scrollbar")
    {
        // Wider than it looks, so that it can be caught.
        var node = new Node(name, parent) { AnchorMin = new(1, 0), AnchorMax = new(1, 1), Pivot = new(1, .5f), SizeDelta = new(15, 0) };
        node.Add<HitArea>();
        var bar = node.Add<Scrollbar>();
        bar.Direction = Direction.BottomToTop;
        var track = Piece(node, "Track", (c, r) => c.Round(r, 3.5f, dark ? Hue.Sea950.A(.5f) : Hue.Paper300.A(.7f)), 0, ("track", dark))
            .Inside(left: 8).Node;
        bar.Handle = Piece(track, "Handle", (c, r) => c.Round(r, 3.5f, dark ? Hue.Sea400 : Hue.Sea600), 0, ("scroll handle", dark)).Node;
        return bar;
    }

    /// <summary>
    /// A line of typed text on paper, 42 high, perhaps with an icon before it. <see cref="FieldLook.Error"/> says what is wrong.
    /// </summary>
    public static InputField Field(Node parent, string placeholder = "", string icon = "", string name = "Field")
        => Field<InputField>(parent, placeholder, icon, name);

    public static T Field<T>(Node parent, string placeholder = "", string icon = "", string name = "Field") where T : InputField, new()
    {
        var node = new Node(name, parent).Stretch();
        var field = node.Add<T>();
        node.Add<FieldLook>();
        if (icon != "") Icon(node, icon).Node.Dock(0, .5f, 12, 0, 26, 26);
        field.Area.Inside(icon == "" ? 14 : 46, 4, 12, 4);
        (field.Label.Style, field.Label.Ink) = (Fonts.Body, Hue.Ink);
        (field.Placeholder.Style, field.Placeholder.Ink, field.Placeholder.Text) = (Fonts.Body, Hue.Hex(0x5C707B), placeholder);
        field.CaretColor = Hue.Ink;
        return field;
    }

    /// <summary>Shows or takes away what is wrong with a field.</summary>
    public static void Error(this InputField field, string text)
    {
        if (field.Node.Get<FieldLook>() is { } look) look.Error = text;
    }

    /// <summary>Chooses one of several texts from a list that opens below it; 42 high.</summary>
    public static DropDown DropDown(Node parent, IEnumerable<string> options, int chosen = 0, Action<int>? changed = null,
        string name = "Choice") => DropDown<DropDown>(parent, options, chosen, changed, name);

    public static T DropDown<T>(Node parent, IEnumerable<string> options, int chosen = 0, Action<int>? changed = null,
        string name = "Choice") where T : DropDown, new()
    {
        const int rows = 6;
        const float row = 38;
        var node = new Node(name, parent).Stretch();
        var control = node.Add<T>();
        var ground = node.Add<Still>();
        ground.HitTarget = true;
        var text = Text(node, "", Fonts.Body, Hue.Ink, Align.Left).Inside(14, 0, 40);
        control.Options = [.. options.Select(o => new DropDownOption(o))];

        var list = Piece(node, "List", static (c, r) => Controls.Choices(c, r), 26, "choices").Node;
        (list.AnchorMin, list.AnchorMax, list.Pivot) = (default, new(1, 0), new(.5f, 1));
        (list.SizeDelta, list.AnchoredPosition) = (new(0, Math.Min(control.Options.Count, rows) * row + 12), new(0, -4));
        var scroll = Scroll(list, 0).Inside(6, 6, 4, 6);
        var item = Piece(scroll.Content!, "Item", static (_, _) => { }).At(0, 0, 100, row);
        item.HitTarget = true;
        item.Node.Add<Toggle>();
        Text(item.Node, "", Fonts.Body, Hue.Ink, Align.Left).Inside(10, 0, 30);
        Icon(item.Node, "check", name: "Check").Node.Dock(1, .5f, -6, 0, 20, 20);
        item.Node.Add<ChoiceLook>();
        list.Active = false;
        control.Template = list;
        control.Fill = static (to, option) => to.GetInChildren<Label>(true)!.Text = option.Text;

        control.SetWithoutEvent(chosen);
        control.Changed += changed;
        Light(control);
        control.LooksChanged += Light;
        return control;

        void Light(Selectable c)
        {
            var (open, hover, enabled) = (control.Open, c.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected,
                c.State != ControlState.Disabled);
            ground.Show((canvas, r) => Controls.DropDown(canvas, r, open, hover, enabled), 14, ("drop-down", open, hover, enabled));
            text.Text = control.Chosen?.Text ?? "";
        }
    }
}
