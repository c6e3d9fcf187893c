using Orb.Bingo.BuyCards;
using Orb.Bingo.ContextMenu;
using Orb.Bingo.Game;
using Orb.Bingo.Resource;
using Orb.Common.Client.content;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.AutoBuy;

public class AutoBuyTooltipParameters : ContextMenuParametersBase
{
    public required AutoBuyConfig Config { get; init; }

    /// <summary>A press on it doesn't count as one beside the menu.</summary>
    public Node? ExtraOutsideRect { get; init; }
}

public class AutoBuyTooltipModel : ContextMenuModelBase<AutoBuyTooltipParameters>;

/// <summary>All cards at once, now or in each round.</summary>
public class AutoBuyTooltipView : ContextMenuViewBase<AutoBuyTooltipModel, AutoBuyTooltipParameters>
{
    const float Width = 330, Height = 204;

    BadgeLook buyAllNotificationGo = null!, autoBuyNotificationGo = null!;
    Button buyAllButton = null!;
    Toggle autoBuyToggle = null!;

    public event Action? BuyAllClicked;
    public event Action<bool>? AutoBuyToggled;

    [ViewTemplate("AutoBuyTooltip")]
    static Node Build()
    {
        var view = Build<AutoBuyTooltipView>(Width, Height);
        var sheet = view.Background;
        view.buyAllButton = Kit.Button(sheet, "", ButtonHue.Green, () => view.BuyAllClicked?.Invoke(), "card", name: "BuyAll")
            .At(16, 16, Width - 32, 56);
        view.buyAllButton.Caption().Localize("LB_BUY_ALL");
        view.buyAllNotificationGo = Kit.Badge(view.buyAllButton.Node);
        Kit.Piece(sheet, "Line", static (c, r) => c.Round(r, 1, Hue.Paper300), 0, "menu line").At(16, 88, Width - 32, 2);
        var label = Kit.Text(sheet, "", Fonts.Strong.At(19), Hue.Ink, Align.Left, "AutoBuy").At(18, 102, Width - 130, 38);
        label.Localize("LB_AUTOBUY");
        view.autoBuyToggle = Kit.Toggle(sheet, changed: on => view.AutoBuyToggled?.Invoke(on)).At(Width - 80, 105, 62, 32);
        view.autoBuyNotificationGo = Kit.Badge(view.autoBuyToggle.Node);
        Kit.Paragraph(sheet, "", Fonts.Label, Hue.InkSoft, name: "Explanation").At(18, 146, Width - 36, 48)
            .Localize("LB_AUTOBUY_INFO_TEXT");
        return view.Node;
    }

    protected override void OnApplyModel(AutoBuyTooltipModel? model)
    {
        buyAllNotificationGo.Node.Active = autoBuyNotificationGo.Node.Active = model!.Parameters.Config.AutoBuyDisplaysAmount;
        HideScript!.SetExtraRect(model.Parameters.ExtraOutsideRect);
    }

    // Below the button, with the right edges in one line.
    protected override void SetPosition() => Node.At(Node.Parent!.Size.X - Width, Node.Parent.Size.Y + 8, Width, Height);

    public void SetBuyAllCardsAmount(int amount)
    {
        buyAllNotificationGo.Text = amount.ToString();
        buyAllButton.Interactable = amount > 0;
    }

    public void SetCardsAmount(int amount) => autoBuyNotificationGo.Text = amount.ToString();
    public void SetAutoBuy(bool on) => autoBuyToggle.SetWithoutEvent(on);

    [ViewSample("AutoBuyTooltip")]
    static void Sample(Node node)
    {
        node.Get<AutoBuyTooltipView>()!.Animator!.Set("Open", true);
    }
}

public class AutoBuyTooltipController : ContextMenuControllerBase<AutoBuyTooltipView, AutoBuyTooltipModel, AutoBuyTooltipParameters>
{
    CompositeDisposable _compositeDisposable = [];

    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IAutoBuyManager _autoBuyManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IBuyCardsManager _buyCardsManager = null!;

    /// <summary>The button that opens the menu also closes it.</summary>
    public override void ShowView()
    {
        if (IsAnimating) return;
        if (IsOpened) HideView();
        else base.ShowView();
    }

    protected override void SignOnActions()
    {
        base.SignOnActions();
        var view = View!;
        view.BuyAllClicked += BuyAll;
        view.AutoBuyToggled += _autoBuyManager.SetAutoBuy;
        _autoBuyManager.AutoBuyChanged += view.SetAutoBuy;
        view.SetAutoBuy(_autoBuyManager.AutoBuyEnabled);
        _signalSubscriber.Subscribe<ScreenChangeSignal>(OnScreenChange);
        _signalSubscriber.Subscribe<StateChangeSignal>(OnStateChange);
        _compositeDisposable =
            [_gameManager.BoughtCardsCount.Subscribe(_ => Count()), _gameManager.MaxCardsPlayerCanHave.Subscribe(_ => Count())];
    }

    void Count()
    {
        View!.SetCardsAmount(_gameManager.BoughtCardsCount.Value);
        View.SetBuyAllCardsAmount(_buyCardsManager.OnSale ? _gameManager.CardsLeftToBuy : 0);
    }

    protected override void UnsignActions()
    {
        base.UnsignActions();
        var view = View!;
        view.BuyAllClicked -= BuyAll;
        view.AutoBuyToggled -= _autoBuyManager.SetAutoBuy;
        _autoBuyManager.AutoBuyChanged -= view.SetAutoBuy;
        _signalSubscriber.Unsubscribe<ScreenChangeSignal>(OnScreenChange);
        _signalSubscriber.Unsubscribe<StateChangeSignal>(OnStateChange);
        _compositeDisposable.Dispose();
    }

    void BuyAll() => _buyCardsManager.BuyCards(-1);
    void OnScreenChange(ScreenChangeSignal signal) => HideView();
    void OnStateChange(StateChangeSignal signal) => Count();
}

public class AutoBuyTooltipFactory(Container container, IBingoResourceManager resourceManager)
    : ContextMenuFactoryBase(container, resourceManager)
{
    protected override string PrefabPath => "AutoBuyTooltip";
}

public class AutoBuyTooltipMapper(IContextMenuManager _contextMenuManager, AutoBuyTooltipFactory _factory) : IInitializable
{
    public void Initialize()
        => _contextMenuManager.Register<AutoBuyTooltipController>(parent => _factory.Create<AutoBuyTooltipView>(parent));
}

public class AutoBuyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AutoBuyManager>();
        if (Orb.Common.Client.Env.IsWeb) return;
        Container.Bind<AutoBuySelectionController>();
        Container.Bind<AutoBuyTooltipMapper>();
        Container.Bind<AutoBuyTooltipFactory>();
    }
}
