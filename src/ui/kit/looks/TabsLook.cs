using Orb.Framework.WindowSystem;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// Paper: on the edge of a sheet, in windows. Pill: in a dark pill, on screens. Side: icons over a dark sheet, in the game.
/// </summary>
public enum TabKind { Paper, Pill, Side }

/// <summary>A row of tabs, each a toggle of one group. What belongs to them hangs on <see cref="Sheet"/>.</summary>
public sealed class TabsLook : Component
{
    readonly List<Toggle> tabs = [];
    TabKind kind;
    Still? ground;

    public IReadOnlyList<Toggle> Tabs => tabs;

    /// <summary>The area below the tabs; a row of pills has none.</summary>
    public Node Sheet { get; private set; } = null!;

    public int Chosen
    {
        get => tabs.FindIndex(t => t.On);
        set
        {
            if (value < 0 || value >= tabs.Count) return;
            // Out of sight they don't switch each other off.
            foreach (var other in tabs.Where(t => t != tabs[value])) other.SetWithoutEvent(false);
            tabs[value].On = true;
            Dress();
        }
    }

    /// <summary>Another tab was chosen.</summary>
    public event Action<int>? Changed;

    public TabsLook Build(TabKind what)
    {
        kind = what;
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        Sheet = new Node("Sheet", Node).Stretch(top: kind == TabKind.Paper ? 40 : 50);
        Node.Add<ToggleGroup>();
        return this;
    }

    /// <summary>A further tab; on the side panel, without text.</summary>
    public Toggle Add(string text, string icon = "") => Add<Toggle>(text, icon);

    public T Add<T>(string text, string icon = "") where T : Toggle, new()
    {
        var node = new Node(text != "" ? text : icon, Node);
        // The Tab key comes to them before it comes to what they show.
        Sheet.Index = Node.Children.Count - 1;
        node.Add<HitArea>();
        node.Add<KeptFree>();
        var tab = node.Add<T>();
        tab.Group = Node.Get<ToggleGroup>();
        if (tabs.Count == 0) tab.SetWithoutEvent(true);
        var size = kind == TabKind.Side ? 33 : 0;
        Kit.Caption(node, icon, text, kind == TabKind.Paper ? Fonts.Strong.At(16) : Fonts.Strong, Hue.Cream, iconSize: size)
            .Inside(8, 0, 8);
        tabs.Add(tab);
        tab.Changed += on =>
        {
            if (on) Changed?.Invoke(tabs.IndexOf(tab));
        };
        tab.LooksChanged += _ => Dress();
        Dress();
        return tab;
    }

    /// <summary>Takes all tabs away.</summary>
    public void Clear()
    {
        foreach (var tab in tabs) tab.Node.Destroy();
        tabs.Clear();
    }

    /// <summary>After a tab was hidden or shown.</summary>
    public void Refresh() => Dress();

    protected override void OnWake() => Dress();
    protected override void OnRectChanged() => Dress();

    void Dress()
    {
        // A hidden tab leaves no gap.
        var shown = tabs.FindAll(t => t.Node.Active);
        if (shown.Count == 0) return;
        var (count, chosen, look) = (shown.Count, shown.FindIndex(t => t.On), kind);
        ground!.Show((c, r) =>
        {
            switch (look)
            {
                case TabKind.Paper: Controls.Tabs(c, r, count, chosen); break;
                case TabKind.Pill: Controls.PillTabs(c, r, count, chosen); break;
                default: Chat.Tabs(c, r, count, chosen); break;
            }
        }, 22, (look, count, chosen));
        var area = new SKRect(0, 0, Node.Size.X, Node.Size.Y);
        for (var i = 0; i < count; i++)
        {
            var r = look switch
            {
                TabKind.Paper => Controls.Tab(area, i, count, i == chosen),
                TabKind.Pill => Controls.PillTab(area, i, count),
                _ => Chat.Tab(area, i, count, i == chosen)
            };
            if (look == TabKind.Side) r.Bottom = area.Top + 50;
            shown[i].Node.Place(r.Left, r.Top, r.Width, r.Height);
            var caption = shown[i].Node.GetInChildren<Caption>(true)!;
            var lit = shown[i].State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            caption.Ink = i != chosen ? lit ? Hue.SunLight : Hue.Cream : look == TabKind.Paper ? Hue.Ink : ButtonHue.Orange.Text;
            if (look == TabKind.Side) caption.IconSize = i == chosen ? 36 : 31;
        }
    }
}
