using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.Game;

/// <summary>A feature with a tab in the side panel of the game. Bind one, and the tab is there.</summary>
public interface ISidePanelFeature
{
    TabType Tab { get; }

    /// <summary>
    /// Makes the tab when the game screen is made. The container is 360 × 628 and seen while the tab is open. Null: there is no such tab at
    /// present.
    /// </summary>
    IGamePanelTab? CreateTab(GamePanelHeaderView header, Node container);
}

/// <summary>The tabs beside the cards, one of which is open.</summary>
public class SidePanel : Component
{
    static readonly Dictionary<TabType, string> icons = new()
    {
        [TabType.MainChat] = "chat", [TabType.SecondaryChat] = "clan", [TabType.PlayerList] = "players",
        [TabType.BallOverview] = "ball", [TabType.Casino] = "casino", [TabType.BoardGame] = "dice",
    };

    readonly Dictionary<TabType, GamePanelHeaderView> headers = [];
    TabsLook tabs = null!;
    Still? colour;

    public event Action<bool, TabType>? TabChanged;

    public static SidePanel Build(Node parent)
    {
        var tabs = Kit.Tabs(parent, TabKind.Side);
        var panel = tabs.Node.Add<SidePanel>();
        panel.tabs = tabs;
        return panel;
    }

    /// <summary>Laid over the ground on which the tabs lie.</summary>
    public SKColor? Colour
    {
        set
        {
            if (value == null && colour == null) return;
            colour ??= Kit.Piece(tabs.Sheet, "Colour", static (_, _) => { }).Inside(1, 4, 1, 1);
            colour.Node.Index = 0;
            colour.Show((c, r) => c.Round(r, 15, value ?? SKColors.Transparent), 0, ("side panel", value));
        }
    }

    public GamePanelHeaderView? Header(TabType type) => headers.GetValueOrDefault(type);

    public void Fill(IEnumerable<ISidePanelFeature> features)
    {
        foreach (var feature in features.OrderBy(f => f.Tab)) Add(feature);
        OpenFirst();
    }

    void OpenFirst() => headers.Values.FirstOrDefault(h => h.Visible)?.Show();

    void Add(ISidePanelFeature feature)
    {
        var toggle = tabs.Add("", icons[feature.Tab]);
        var header = toggle.Node.Add<GamePanelHeaderView>().Build(feature.Tab, toggle);
        var container = Kit.Group(tabs.Sheet, feature.Tab.ToString());
        container.Active = toggle.On;
        toggle.Changed += on => container.Active = on;
        if (feature.CreateTab(header, container) is not { } tab)
        {
            toggle.SetWithoutEvent(false);
            toggle.Node.Active = false;
            return;
        }
        if (header.Tab == null) header.Init(tab);
        header.TabChangedEvent += (on, type) => TabChanged?.Invoke(on, type);
        header.VisibleChanged += tabs.Refresh;
        header.Left += OpenFirst;
        headers[feature.Tab] = header;
    }
}
