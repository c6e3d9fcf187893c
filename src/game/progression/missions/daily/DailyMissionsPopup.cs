using Orb.Bingo.Backgrounds;
using Orb.Bingo.Booklets;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Pomby;
using Orb.Bingo.Shop;
using Orb.Framework.Core.MVC;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Missions.Daily;
using Orb.Framework.Missions.Daily.UI;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Missions.Daily;

/// <summary>The missions of the day.</summary>
public class DailyMissionsPopupController : MissionsPopUpController<DailyMissionsPopupView, DailyMissionsPopupModel>
{
    [Inject] readonly DailyMissionItemManager _itemManager = null!;
    [Inject] readonly IDailyMissionService _service = null!;
    [Inject] readonly IDailyMissionServiceModel _serviceModel = null!;
    [Inject] readonly DailyMissionsConfig _config = null!;
    [Inject] readonly ICurrentUserCoinsManager _coinsManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly IAssetBundlePomby _pomby = null!;
    [Inject] readonly IAssetBundleBackgrounds _backgrounds = null!;

    protected override IMissionListItemManager ListItemManager => _itemManager;
    protected override IMissionService MissionService => _service;
    protected override IMissionServiceModel MissionServiceModel => _serviceModel;

    protected override void OnApplyView(DailyMissionsPopupView view)
    {
        base.OnApplyView(view);
        view.EnableCoinsLayout(_config.EnablePersonalMissionsCoinsButton);
        view.EnableBookletsLayout(_config.EnablePersonalMissionsBookletsButton);
        view.SetCoinsBalance(_coinsManager.GetCoins());
        view.SetBookletsBalance(_currentUserBookletsManager.GetBooklets());
        _coinsManager.CoinsAmountChanged += view.SetCoinsBalance;
        _currentUserBookletsManager.BookletsAmountChanged += view.SetBookletsBalance;
        _pomby.GetPomby(_config.PombyId, view.SetMascot);
        if (_config.BackgroundId != 0) _backgrounds.GetBackground(_config.BackgroundId, view.SetBackground);
        view.OnHelpButtonToggled += ShowHelp;
        view.OnCoinsBalanceButtonToggled += OpenShop;
        view.OnBookletsBalanceButtonToggled += OpenBooklets;
    }

    protected override void OnCloseView(DailyMissionsPopupView view)
    {
        base.OnCloseView(view);
        _coinsManager.CoinsAmountChanged -= view.SetCoinsBalance;
        _currentUserBookletsManager.BookletsAmountChanged -= view.SetBookletsBalance;
    }

    void ShowHelp() => WindowManager.Open<DailyMissionsWelcomeWindowController>();
    void OpenShop() => _shopManager.ShowShop(ShopTab.Coins);

    void OpenBooklets()
    {
        _bookletsManager.OpenBookletPopUp();
        Close();
    }
}

public class DailyMissionsPopupModel : MissionsPopUpModel;

public class DailyMissionsPopupView : MissionsPopUpView<DailyMissionsPopupModel>
{
    const float Left = 244, ListWidth = 602, ListHeight = 406;

    PillLook coins = null!, booklets = null!;
    Button help = null!;
    Node background = null!, rim = null!, mascot = null!;

    public event Action? OnHelpButtonToggled, OnBookletsBalanceButtonToggled, OnCoinsBalanceButtonToggled;

    [ViewTemplate("MissionsPersonalPopup")]
    static Node Build()
    {
        var view = Build<DailyMissionsPopupView>("", 904, ListHeight + 138);
        var body = view.Look.Content;
        var outlook = Kit.Outlook(body).At(-2, 0, 226, ListHeight + 50);
        view.background = Kit.Group(outlook, "Background").Inside(8, 8, 8, 8);
        view.background.Add<ClipBox>();
        // The corners of another background would stand out over the round ones.
        view.rim = Kit.Piece(outlook, "Rim", static (c, r) => c.Rim(r.Inset(4), 16, 8, Hue.SunLight, Hue.Brass), 1, "outlook rim").Node;
        view.rim.Active = false;
        view.mascot = Kit.Group(outlook, "Mascot");
        var bar = Kit.Group(body, "Balances").At(Left + 4, 0, 400, 36);
        bar.Add<RowLayout>().Spacing = 20;
        view.coins = Kit.Pill(bar, "coin", "", static () => { }, name: "Coins").At(0, 0, 168, 36);
        view.booklets = Kit.Pill(bar, "booklet", "", static () => { }, name: "Booklets").At(0, 0, 124, 36);
        view.help = Kit.IconButton(body, "help", ButtonHue.DarkBlue, round: true, fill: .74f, name: "Help")
            .At(Left + ListWidth - 44, -2, 42, 42);
        view.MissionItemsParent = MissionList.Build(body, Left, 50, ListWidth, ListHeight);
        return view.Node;
    }

    protected override void OnApplyModel(DailyMissionsPopupModel model)
    {
        Look.Title = Text("LB_PERSONAL_MISSIONS_POPUP_TITLE");
        help.Clicked = () => OnHelpButtonToggled?.Invoke();
        coins.More!.Clicked = () => OnCoinsBalanceButtonToggled?.Invoke();
        booklets.More!.Clicked = () => OnBookletsBalanceButtonToggled?.Invoke();
    }

    [ViewSample("MissionsPersonalPopup")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<DailyMissionsPopupView>()!;
        view.SetCoinsBalance(482_500_000);
        view.SetBookletsBalance(7);
        view.SetMascot(Templates.Build("Pomby")!.Get<PombyController>());
        MissionListItemView.Sample(view.MissionItemsParent, Templates.Build("MissionsPersonalListItem")!);
    }

    /// <summary>It may come when the window has gone.</summary>
    public void SetMascot(PombyController? pomby)
    {
        if (Destroyed || pomby == null) return;
        var host = pomby.Node.Clone(mascot);
        host.Dock(.5f, 0, 3, 12).Scale = new(.72f);
    }

    public void SetBackground(BackgroundView view)
    {
        if (!Destroyed) rim.Active = true;
        view.Fill(background);
    }

    public void SetCoinsBalance(long amount) => coins.Text = amount < 0 ? "" : CoinsExtensions.MoneyToString(amount);
    public void SetBookletsBalance(long amount) => booklets.Text = amount < 0 ? "" : amount.ToString();
    public void EnableBookletsLayout(bool enable) => booklets.Node.Active = enable;

    public void EnableCoinsLayout(bool enable) => coins.Node.Active = enable;
}

public class DailyMissionListItemController : MissionListItemController<DailyMissionListItem>
{
    [Inject] readonly IDailyMissionManager _manager = null!;
    [Inject] readonly IDailyMissionService _service = null!;
    [Inject] readonly IDailyMissionServiceModel _model = null!;

    protected override IMissionService MissionService => _service;
    protected override IMissionServiceModel MissionServiceModel => _model;
    protected override IMissionManager MissionManager => _manager;
}

public class DailyMissionListItem : MissionListItemView
{
    [ViewTemplate("MissionsPersonalListItem")]
    static Node Build() => Build<DailyMissionListItem>();

    protected override (string, string, string) Words => ("LB_PERSONAL_MISSIONS_COMPLETED", "LB_PERSONAL_MISSION_NEXT_AVAILABLE_TITLE",
        "LB_PERSONAL_MISSIONS_MISSION_PROGRESS");
    protected override KeyValuePair[] Arguments(IMissionData mission) =>
    [
        new("minStake", CoinsExtensions.MoneyToString(mission.MinStake)), new("targetValue", mission.Objective.ToString())
    ];
}

public class DailyMissionItemManager(IControllerFactory controllerFactory, IWindowManagerFactory windowManagerFactory)
    : ViewManager(controllerFactory, windowManagerFactory), IMissionListItemManager
{
    public IMissionListItemController OpenMissionItem(Node parent, IItemData data) => Open<DailyMissionListItemController>(data, parent);
}

public class GiveUpDailyPopupController : GiveUpPopupController<IDailyMissionService, IDailyMissionServiceModel>;
