/*
 * Carries what the pages of the settings have in common: their life cycle and the rows they are
 * made of. Build creates a hidden page and lets BuildRows fill it; Init then hands over the
 * window, wires the controls in Setup and shows the stored values with UpdateData. Turning the
 * node on runs OnEnable, which puts title and back button into the window. Rows are placed by a
 * running count, so the order of the calls is the order on the page.
 */
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Settings.Web;

/// <summary>A page of the settings. While it is seen, the window has its title and its way back.</summary>
public class SettingsScreenTab : RectTransformPanel
{
    /// <summary>
    /// Headings take the left column; the controls begin at 18 + 150 + 6 = 174.
    /// </summary>
    protected const float RowHeight = 44, Left = 18, Label = 150, Controls = Left + Label + 6;

    /// <summary>
    /// The number of rows taken so far, from which the next one gets its height on the page.
    /// </summary>
    [NotCopied] int rows;

    /// <summary>
    /// Null until Init. OnEnable checks for it, as a page may be turned on earlier.
    /// </summary>
    public WindowSettingsView? WindowSettingsView { get; private set; }
    /// <summary>
    /// Read when the page is turned on, so it has to be set before that. Null hides the window's
    /// back button.
    /// </summary>
    public Action? BackButtonAction { get; set; }

    /// <summary>A key.</summary>
    public string Title { get; set; } = "";

    public static T Build<T>(Node parent, string title) where T : SettingsScreenTab, new()
    {
        var tab = Kit.Group(parent, typeof(T).Name).Add<T>();
        tab.Node.Active = false;
        (tab.Title, tab.rows) = (title, 0);
        // Title and row count are set before this, since BuildRows may use them: the chat tab
        // passes its own Title on to an inner page.
        tab.BuildRows();
        return tab;
    }

    protected virtual void BuildRows() { }

    /// <summary>
    /// Meant to be called once for a page: Setup adds handlers with +=, and a second call would
    /// make each of them run twice.
    /// </summary>
    public void Init(WindowSettingsView view)
    {
        // Set first, because an override of Setup may need the window, as the chat tab does for
        // its inner pages.
        WindowSettingsView = view;
        Setup();
        UpdateData();
    }

    /// <summary>Wires the controls, once.</summary>
    protected virtual void Setup() { }

    /// <summary>Shows what is set.</summary>
    public virtual void UpdateData() { }

    protected override void OnEnable()
    {
        if (WindowSettingsView == null) return;
        WindowSettingsView.SetTitle(Text(Title));
        WindowSettingsView.SetBackButtonActive(BackButtonAction != null);
        if (BackButtonAction != null) WindowSettingsView.SetBackButtonAction(BackButtonAction);
    }

    // ---- rows, one below the other

    float Next() => 12 + rows++ * RowHeight;

    /// <summary>What the following rows are about, beside the first of them.</summary>
    internal void Heading(string text)
    {
        // Reads the row count without raising it, so the next row stands at the same height. After
        // two rows, both are at 12 + 2 * 44 = 100. The key also names the text's node, by which
        // the privacy page finds it again.
        Kit.Text(Node, "", Fonts.Strong, Hue.InkSoft, Align.Left, text).At(Left, 12 + rows * RowHeight, Label, RowHeight - 4)
            .Localize(text);
    }

    /// <summary>A switch with its text; a press anywhere on the row counts.</summary>
    internal Toggle Switch(string text)
    {
        var row = new Node(text, Node).At(Controls, Next(), WindowSettingsView.Width - Controls - Left, RowHeight - 4);
        Kit.Piece(row, "Ground", static (c, r) => c.Round(r, 10, Hue.Paper200.A(.6f)), 0, "setting");
        row.Add<HitArea>();
        Kit.Text(row, "", Fonts.Strong.At(16), Hue.Ink, Align.Left).Inside(12, 0, 80).Localize(text);
        var toggle = Kit.Toggle(row);
        toggle.Node.Dock(1, .5f, -8, 0);
        // Sets On and not SetWithoutEvent, because a press on the row is a change made by the
        // player.
        row.Add<Button>().Clicked = () => toggle.On = !toggle.On;
        // The toggle sits directly on the row, so a caller can hide the whole row through the
        // toggle's parent.
        return toggle;
    }

    /// <summary>Some that exclude each other, side by side.</summary>
    internal Toggle[] Choices(params string[] texts)
    {
        // One group for all the toggles of this call is what makes them exclude each other.
        var group = Node.Add<ToggleGroup>();
        return Beside(texts, parent => Choice(parent, group));
    }

    /// <summary>Buttons side by side.</summary>
    internal Button[] Buttons(params string[] texts)
        => Beside(texts, parent => Kit.Button(parent, "", ButtonHue.DarkBlue, size: 16));

    T[] Beside<T>(string[] texts, Func<Node, T> build) where T : Component
    {
        var row = new Node("Beside", Node).At(Controls, Next(), WindowSettingsView.Width - Controls - Left, RowHeight - 4);
        // Takes off the gaps of 6 between the controls and divides the rest evenly: three in a
        // width of 402 are 130 wide each, at 0, 136 and 272.
        var width = (row.Width - 6 * (texts.Length - 1)) / texts.Length;
        return [.. texts.Select((text, i) =>
        {
            var control = build(row).At(i * (width + 6), 0, width, RowHeight - 4);
            control.Node.Name = text;
            // Buttons have a Caption, toggles made by Choice only a Label, so the text is set on
            // whichever is there.
            if (control.Node.GetInChildren<Caption>(true) is { } caption) caption.Localize(text);
            else control.Node.GetInChildren<Label>(true)!.Localize(text);
            return control;
        })];
    }

    /// <summary>Golden while it is chosen.</summary>
    internal static Toggle Choice(Node parent, ToggleGroup group, string text = "")
    {
        var ground = Kit.Piece(parent, "Choice", static (_, _) => { });
        ground.HitTarget = true;
        var toggle = ground.Node.Add<Toggle>();
        toggle.Group = group;
        Kit.Text(ground.Node, text, Fonts.Strong.At(16), Hue.Ink).Inside(8, 0, 8);
        toggle.LooksChanged += Light;
        // LooksChanged tells only of later changes, and the ground was made with an empty drawing,
        // so the first look has to be drawn by hand.
        Light(toggle);
        return toggle;

        void Light(Selectable control)
        {
            var (lit, on) = (control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected, toggle.On);
            // Both flags are read before the drawing function is made, so it keeps the look of
            // this moment even if it runs later.
            ground.Show((c, r) => Orb.Game.Kit.Recipes.Panel.Row(c, r, lit, false, on), 8, ("choice", lit, on));
        }
    }
}
