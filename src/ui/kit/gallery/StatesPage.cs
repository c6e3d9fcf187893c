/*
 * Builds a table with a row per control and a column per state, and three sets of tabs beneath it.
 * Row makes a cell for each state, lets the given function build a control in it, and passes that
 * control to Show. Show then puts it into its state through its own pointer handlers, so the page
 * exercises the real controls.
 */
namespace Orb.Game.Kit.Gallery;

/// <summary>Every control at rest, under the pointer, pressed and switched off.</summary>
static class StatesPage
{
    /// <summary>
    /// Columns start 280 apart, at 170, 450, 730 and 1010. Eight rows of 58 from 54 end at 518,
    /// within the sheet of 532.
    /// </summary>
    const float First = 170, Wide = 240, High = 58;
    static readonly string[] languages = ["English", "Deutsch", "Français", "Español"];

    [ViewTemplate("gallery/states")]
    public static Node Build()
    {
        var page = Page.Teal("States");
        var sheet = Kit.Paper(page, radius: 20).At(16, 16, 1302, 532);
        string[] states = ["At rest", "Under the pointer", "Pressed", "Switched off"];
        for (var i = 0; i < 4; i++) Kit.Text(sheet, states[i], Fonts.Strong, Hue.Ink).At(First + i * (Wide + 40), 14, Wide, 24);

        // Row captures this variable and moves it down after each call, so the order of the calls
        // is the order on the page.
        var y = 54f;
        void Row(string name, Func<Node, int, Selectable> make)
        {
            Kit.Text(sheet, name, Fonts.Label, Hue.InkSoft, Align.Left).At(24, y, 140, 48);
            for (var i = 0; i < 4; i++) Show(make(new Node(name, sheet).Place(First + i * (Wide + 40), y, Wide, 48), i), i);
            y += High;
        }

        Row("Button", (cell, _) => Kit.Button(cell, "Play", ButtonHue.Green).At(20, 0, 200, 48));
        Row("Tool", (cell, _) => Kit.IconButton(cell, "settings").At(96, 0, 48, 48));
        Row("Link", (cell, _) => Kit.Link(cell, "Terms of use").At(20, 8, 200, 32));
        Row("Switch, on", (cell, _) => Kit.Toggle(cell, true).At(89, 8, 62, 32));
        Row("Switch, off", (cell, _) => Kit.Toggle(cell).At(89, 8, 62, 32));
        Row("Slider", (cell, _) => Kit.Slider(cell, .6f).At(20, 9, 200, 30));
        Row("List", (cell, _) => Kit.DropDown(cell, languages).At(10, 3, 220, 42));
        Row("Text", (cell, i) =>
        {
            var field = Kit.Field(cell, "Your name").At(10, 3, 220, 42);
            // Only the field at rest stays empty, so that its hint can be seen.
            if (i > 0) field.Text = "Marlene";
            return field;
        });

        Kit.Tabs(Kit.Sea(page, radius: 20).At(16, 564, 424, 170), TabKind.Paper, "Online", "All", "Requests").At(16, 16, 392, 138);
        Kit.Tabs(Kit.Sea(page, radius: 20).At(456, 564, 424, 170), TabKind.Pill, "Manual", "Automatic", "90 Ball").At(16, 60, 392, 50);
        var side = Kit.Tabs(Kit.Sea(page, radius: 20).At(896, 564, 422, 170), TabKind.Side).At(16, 16, 390, 138);
        foreach (var icon in new[] { "chat", "clan", "players", "casino" }) side.Add("", icon);
        return page;
    }

    /// <summary>What the pointer would do. The first real one brings the control to rest again.</summary>
    static void Show(Selectable control, int state)
    {
        control.Interactable = state < 3;
        if (state is 1 or 2) control.OnPointerEnter(new());
        // A pressed control gets both events, the pointer first. Sliders and text fields are left
        // out, so their third cell looks as it does under the pointer.
        if (state == 2 && control is not (Slider or InputField)) control.OnPointerDown(new());
    }
}
