using Orb.Bingo.Backgrounds;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Stamps;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Missions.Daily;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.Booklets;

public class WindowBookletsInventoryModel : WindowModel
{
    public ReactiveProperty<long> CurrentBookletsCount { get; } = new();
    public ReactiveProperty<long> CurrentStampsCount { get; } = new();
    public ReactiveProperty<long> BookletPrice { get; } = new();
}

/// <summary>The booklet that the player is filling, and those that are full.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowBookletsInventoryController : WindowController<WindowBookletsInventoryView, WindowBookletsInventoryModel>
{
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly ICurrentUserStampsManager _currentUserStampsManager = null!;
    [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;
    [Inject] readonly IDailyMissionsManager _dailyMissionsManager = null!;
    [Inject] readonly DailyMissionsConfig _missionsConfig = null!;
    [Inject] readonly IAssetBundleBackgrounds _backgrounds = null!;

    protected override void OnPrepareModel(WindowBookletsInventoryModel model)
    {
        SetStamps(_currentUserStampsManager.GetCurrentUserStamps());
        SetBooklets(_currentUserBookletsManager.GetBooklets());
        SetPrice(_bookletsManager.BookletPrice);
    }

    protected override void OnApplyView(WindowBookletsInventoryView view)
    {
        (view.OnHelpButtonToggled, view.GameItemsShopEvent, view.DailyMissionsEvent) = (Explain, OpenShop, OpenMissions);
        if (_missionsConfig.BackgroundId != 0) _backgrounds.GetBackground(_missionsConfig.BackgroundId, view.ShowBackground);
        _currentUserBookletsManager.BookletsAmountChanged += SetBooklets;
        _bookletsManager.BookletPriceChanged += SetPrice;
        _currentUserStampsManager.CurrentUserStampsAmountChanged += SetStamps;
    }

    protected override void OnCloseView(WindowBookletsInventoryView view)
    {
        (view.OnHelpButtonToggled, view.GameItemsShopEvent, view.DailyMissionsEvent) = (null, null, null);
        _currentUserBookletsManager.BookletsAmountChanged -= SetBooklets;
        _bookletsManager.BookletPriceChanged -= SetPrice;
        _currentUserStampsManager.CurrentUserStampsAmountChanged -= SetStamps;
    }

    // Until the server has told there are less than none.
    void SetBooklets(long count) => Model.CurrentBookletsCount.Value = Math.Max(0, count);
    void SetStamps(long count) => Model.CurrentStampsCount.Value = Math.Max(0, count);
    void SetPrice(long price) => Model.BookletPrice.Value = price;

    void Explain() => WindowManager.Open<WindowBookletWelcomeController>();

    void OpenShop()
    {
        Close();
        _gameItemsShopManager.DeferredOpenShop();
    }

    void OpenMissions()
    {
        Close();
        _dailyMissionsManager.OpenMissionsPopUp();
    }
}

public class WindowBookletWelcomeModel : WindowModel;

[WindowLayer(WindowLayer.PopUp)]
public class WindowBookletWelcomeController : WindowController<WindowBookletWelcomeView, WindowBookletWelcomeModel>;
