using Orb.Bingo.ContextMenu;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.AutoBuy;

/// <summary>The button that opens the menu about automatic buying; green while the server buys.</summary>
public class AutoBuySelectionView : RectTransformPanel
{
    ButtonLook _autoBuyGraphic = null!;

    public event Action? AutoBuyToggleClicked;

    /// <summary>On which the menu hangs.</summary>
    public Node AutoBuyTooltipContainer { get; private set; } = null!;

    [ViewTemplate("game/AutoBuySelection")]
    static Node Build()
    {
        var node = new Node("AutoBuySelection").Stretch();
        var view = node.Add<AutoBuySelectionView>();
        view._autoBuyGraphic =
            Kit.IconButton(node, "auto-buy", clicked: () => view.AutoBuyToggleClicked?.Invoke(), fill: .7f, name: "AutoBuy").Node
                .Get<ButtonLook>()!;
        view.AutoBuyTooltipContainer = Kit.Group(node, "Menu");
        // Above the cards, which come later in the scene.
        view.AutoBuyTooltipContainer.Add<Canvas>().Sort("Default", 1);
        return node;
    }

    public void ShowAutoBuy(bool on) => _autoBuyGraphic.Colour = on ? ButtonHue.Green : ButtonHue.DarkBlue;

    /// <summary>Off and on.</summary>
    [ViewSample("game/AutoBuySelection")]
    static void Sample(Node view)
    {
        var on = Templates.Build("game/AutoBuySelection", view.Parent!)!;
        view.At(830, 10, 56, 56);
        on.At(830, 80, 56, 56).Get<AutoBuySelectionView>()!.ShowAutoBuy(true);
    }
}

public class AutoBuySelectionController : IDisposable
{
    readonly IAutoBuyManager _autoBuyManager;
    readonly IContextMenuManager _contextMenuManager;
    readonly AutoBuyConfig _autoBuyConfig;
    AutoBuySelectionView? _view;
    AutoBuyTooltipController? _autoBuyTooltipController;

    public AutoBuySelectionController(IAutoBuyManager autoBuyManager, IContextMenuManager contextMenuManager, AutoBuyConfig autoBuyConfig)
    {
        (_autoBuyManager, _contextMenuManager, _autoBuyConfig) = (autoBuyManager, contextMenuManager, autoBuyConfig);
        autoBuyManager.AutoBuyChanged += OnAutoBuyChanged;
    }

    public void Init(AutoBuySelectionView view)
    {
        _view = view;
        view.AutoBuyToggleClicked += OpenTooltip;
        OnAutoBuyChanged(_autoBuyManager.AutoBuyEnabled);
    }

    public void Dispose() => _autoBuyManager.AutoBuyChanged -= OnAutoBuyChanged;

    void OnAutoBuyChanged(bool on) => _view?.ShowAutoBuy(on);

    void OpenTooltip()
        => _contextMenuManager.Open(
            new AutoBuyTooltipParameters
            {
                Target = _view!.Node, ViewParent = _view.AutoBuyTooltipContainer, Config = _autoBuyConfig, ExtraOutsideRect = _view.Node
            }, ref _autoBuyTooltipController);
}
