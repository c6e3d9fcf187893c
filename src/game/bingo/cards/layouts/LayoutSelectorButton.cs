using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.CardLayout;

/// <summary>The list of layouts was opened or closed.</summary>
public class CardLayoutSelectorTooltipActiveSignal : Signal
{
    public bool Active { get; set; }
}

public interface ILayoutSelectorFactory
{
    /// <summary>Puts the button into a place of 56 × 56 units, unless the operator lets nobody choose.</summary>
    void Create(Node container);
}

public class LayoutSelectorFactory(Container container, CardLayoutConfig config) : Factory(container), ILayoutSelectorFactory
{
    public void Create(Node container)
    {
        if (config.EnableCardLayoutSelection) CreateObject<LayoutSelectorButton>("game/LayoutSelector", container).Init();
    }
}

/// <summary>Shows how the cards are laid out, and opens a list of the other ways.</summary>
public sealed class LayoutSelectorButton : RectTransformPanel
{
    /// <summary>Above cards and prizes.</summary>
    const int ListOrder = 100;
    const float Width = 208, RowHeight = 50, Edge = 8;

    static readonly (LayoutType Type, string Icon, string Text)[] layouts =
    [
        (LayoutType.Grid, "layout-grid", "LB_CARD_LAYOUT_GRID"), (LayoutType.BigCard, "layout", "LB_CARD_LAYOUT_BIG_CARD"),
        (LayoutType.Scroll, "layout-scroll", "LB_CARD_LAYOUT_SCROLL")
    ];

    readonly Dictionary<LayoutType, LayoutSelectorToggle> _toggles = [];
    Button _button = null!;
    Node _list = null!;

    public LayoutSelectorToggle GridToggle => _toggles[LayoutType.Grid];
    public LayoutSelectorToggle BigCardToggle => _toggles[LayoutType.BigCard];
    public LayoutSelectorToggle ScrollToggle => _toggles[LayoutType.Scroll];

    [Inject] readonly ICardLayoutManager _cardLayoutManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    [ViewTemplate("game/LayoutSelector")]
    static Node Build()
    {
        var node = new Node("LayoutSelector").Stretch();
        var selector = node.Add<LayoutSelectorButton>();
        selector._button = Kit.IconButton(node, "layout", clicked: () => selector.Open(!selector._list.Active), name: "Layout");
        selector._list = Kit.Sea(node, "List", 16, .97f);
        selector._list.Get<Still>()!.HitTarget = true;
        selector._list.Add<Canvas>().Sort("Default", ListOrder);
        var outside = selector._list.Add<HideIfClickedOutside>();
        outside.SetExtraRect(selector._button.Node);
        outside.OnClickedOutside += () => selector.Open(false);
        foreach (var (type, icon, text) in layouts)
        {
            var toggle = selector._toggles[type] = Kit.Button<LayoutSelectorToggle>(selector._list, "", ButtonHue.DarkBlue,
                () => selector.Choose(type), icon, 17, type.ToString());
            toggle.Caption().Localize(text);
            toggle.Caption().Align = Align.Left;
        }
        selector.Arrange();
        selector._list.Active = false;
        return node;
    }

    void Arrange()
    {
        var row = 0;
        foreach (var toggle in _toggles.Values.Where(t => t.Node.Active))
            toggle.At(Edge, Edge + row++ * RowHeight, Width - Edge * 2, RowHeight - 4);
        _list.Dock(1, 0, 0, -8, Width, Edge * 2 - 4 + row * RowHeight).Pivot = new(1, 1);
    }

    public void Init()
    {
        _signalSubscriber.Subscribe<CardLayoutUpdateSignal>(s =>
        {
            if (s.Layout != null) Show(s.Layout.Type);
        });
        _signalSubscriber.Subscribe<CardLayoutSelectorVisibilitySignal>(s => Node.Active = s.Active);
        _signalSubscriber.Subscribe<CardLayoutAvailableLayoutSignal>(s =>
        {
            foreach (var (type, toggle) in _toggles) toggle.Node.Active = s.AvailableLayouts.Contains(type);
            Arrange();
            Show(_cardLayoutManager.CurrentLayoutType);
        });
        Node.Active = false;
    }

    void Choose(LayoutType type)
    {
        if (type != _cardLayoutManager.CurrentLayoutType) _cardLayoutManager.CurrentLayoutType = type;
        Open(false);
    }

    void Show(LayoutType now)
    {
        foreach (var (type, toggle) in _toggles) toggle.Chosen = type == now;
        if (_toggles.ContainsKey(now))
            _button.Node.GetInChildren<PictureLook>(true)!.Source = "icons/" + layouts.First(l => l.Type == now).Icon;
        Open(false);
    }

    void Open(bool open)
    {
        if (_list.Active == open) return;
        _list.Active = open;
        var signal = _signalSender.GetSignal<CardLayoutSelectorTooltipActiveSignal>();
        signal.Active = open;
        _signalSender.Send(signal);
    }

    [ViewSample("game/LayoutSelector")]
    static void Sample(Node view)
    {
        view.At(896, 10, 56, 56);
        var selector = view.Get<LayoutSelectorButton>()!;
        selector.Show(LayoutType.BigCard);
        selector._list.Active = true;
    }
}

/// <summary>A layout in the list.</summary>
public sealed class LayoutSelectorToggle : Button
{
    bool chosen;

    public bool Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Node.Get<ButtonLook>()!.Colour = value ? ButtonHue.Orange : ButtonHue.DarkBlue;
        }
    }
}
