using System.Numerics;
using Orb.Bingo.Casino;
using Orb.Bingo.Daubers;
using Orb.Bingo.Friends;
using Orb.Bingo.Game;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.MainMenu;
using Orb.Bingo.Missions.Daily;
using Orb.Bingo.Missions.Teams;
using Orb.Common.Clan;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.Missions.Daily;
using Orb.Framework.Missions.Teams;
using R3;

namespace Orb.Bingo.Header;

/// <summary>An element that is a button.</summary>
public abstract class ButtonComponent<TView> : IHeaderComponent where TView : ButtonComponentView
{
    protected readonly TView view;

    protected ButtonComponent(TView view)
    {
        this.view = view;
        view.Init(Open);
    }

    protected abstract void Open();
    public virtual void Show() => view.SetActive(true);
    public virtual void Hide() => view.SetActive(false);
}

public class DailyMissionsComponent : ButtonComponent<DailyMissionsComponentView>, IMissionsComponent
{
    readonly IDailyMissionsManager _dailyMissionsManager;
    readonly DailyMissionsConfig _dailyMissionsConfig;
    readonly DailyMissionsUserConfig _userConfig;

    public DailyMissionsComponent(DailyMissionsComponentView view, IDailyMissionsManager dailyMissionsManager,
        IDailyMissionServiceModel model, DailyMissionsConfig config, DailyMissionsUserConfig userConfig) : base(view)
    {
        (_dailyMissionsManager, _dailyMissionsConfig, _userConfig) = (dailyMissionsManager, config, userConfig);
        view.SetActive(config.Enabled);
        model.UnclaimedRewardCount.Subscribe(view.UpdateUnclaimedRewardCountBadge);
        userConfig.MissionOpenedByHeader.Subscribe(opened => view.SetActiveHighlightNotification(!opened));
    }

    protected override void Open()
    {
        _dailyMissionsManager.OpenDailyMissionsPopUp();
        _userConfig.MissionOpenedByHeader.Value = true;
    }

    public override void Show()
    {
        OrbLog.Log(LogType.HeaderDailyMissions, LogLevel.Info, "DailyMissionsComponent: Show called.");
        OrbLog.Log(LogType.HeaderDailyMissions, LogLevel.Info, "Enabled - {0}", _dailyMissionsConfig.Enabled);
        view.SetActive(_dailyMissionsConfig.Enabled);
    }
}

public class FriendsComponentMobile(FriendsComponentViewMobile view, IFriendsManager friendsManager)
    : ButtonComponent<FriendsComponentViewMobile>(view), IFriendsComponent
{
    protected override void Open() => OpenFriendsWindow(true);
    public void OpenFriendsWindow(bool value) => friendsManager.ShowFriendListDialog();
    public void UpdateFriendsOnline(int value) => view.notification.ShowFriends(value, friendsManager.IncomingFriendInvites);
    public override void Show() { }
    public override void Hide() { }
}

public class InventoryComponent(
    InventoryComponentView view,
    IDaubersManager daubersManager,
    DaubersConfig daubersConfig,
    IGameItemsShopManager gameItemsShopManager) : ButtonComponent<InventoryComponentView>(view), IInventoryComponent
{
    protected override void Open() => OpenInventoryWindow();
    public void OpenInventoryWindow() => gameItemsShopManager.ShowShopDauber(null);
    public void UpdateLockState() => view.SetLockState(daubersManager.IsLockedByLevel);
    public void UpdateSale() => view.SetActiveSaleBanner(daubersConfig.Enable && gameItemsShopManager.HasSaleBanners);
}

public class ClansComponent(LockableComponentView view, IClansManager clansManager)
    : ButtonComponent<LockableComponentView>(view), IClansComponent
{
    protected override void Open() => OpenClansWindow();
    public void OpenClansWindow() => clansManager.ShowClanDialog(WindowClansController.States.Join);
    public void UpdateLockState() => view.SetLockState(clansManager.IsLockedByLevel);
}

public class TeamsComponent : ButtonComponent<TeamsComponentViewBase>, ITeamsComponent
{
    readonly ITeamsManager _teamsManager;

    public TeamsComponent(TeamsComponentViewBase view, IPlayerMissionServiceModel player, ITeamProgressMissionServiceModel team,
        ITeamsManager teamsManager) : base(view)
    {
        _teamsManager = teamsManager;
        player.UnclaimedRewardCount.CombineLatest(team.UnclaimedRewardCount, static (a, b) => a + b)
            .Subscribe(view.UpdateUnclaimedRewardCountBadge);
    }

    protected override void Open() => OpenTeamsWindow();
    public void OpenTeamsWindow() => _teamsManager.OpenTeamsWindow();
    public void UpdateLockState() => view.SetLockState(_teamsManager.IsLockedByLevel);
}

/// <summary>The side games; only the header for large screens has them.</summary>
public class MiniGamesComponent(LockableComponentView view, ICasinoManager casinoManager, CasinoConfig casinoConfig)
    : ButtonComponent<LockableComponentView>(view), IMiniGamesComponent
{
    protected override void Open() => OpenMiniGames();
    public void OpenMiniGames() => casinoManager.OpenGamesOverview();
    public void UpdateLockState() => view.SetLockState(casinoManager.IsLockedByLevel);

    public void TryShow(int level)
    {
        view.SetActive(casinoConfig.EnableCasinoGames);
        if (casinoConfig.EnableCasinoGames) view.SetLockState(level < casinoConfig.EnableCasinoGamesMinLevel);
    }
}

public class SettingsComponentMobile : ButtonComponent<SettingsComponentView>
{
    readonly ScreenGameBase _screenGame;
    readonly MainMenuManagerMobile _mainMenuManager;

    public SettingsComponentMobile(SettingsComponentView view, ScreenGameBase screenGame, MainMenuManagerMobile mainMenuManager,
        HelpshiftServiceModel support) : base(view)
    {
        (_screenGame, _mainMenuManager) = (screenGame, mainMenuManager);
        support.UnreadMessages.Subscribe(view.UpdateUnclaimedRewardCountBadge);
    }

    protected override void Open() => _mainMenuManager.ShowMainMenu(_screenGame.IsVisible);
    public override void Show() { }
    public override void Hide() { }
}

public class FlyTargetsComponentView : Component
{
    public Node? coinsFlightTarget, hourlyGiftFlightTarget, unlockFlightTarget;
}

public class FlyTargetsComponent(FlyTargetsComponentView view) : IFlyTargetsComponent
{
    public Vector2 CoinsFlightTarget => Of(view.coinsFlightTarget);
    public Vector2 HourlyGiftFlightTarget => Of(view.hourlyGiftFlightTarget);
    public Vector2 UnlockFlightTarget => Of(view.unlockFlightTarget);

    protected static Vector2 Of(Node? marker) => marker.Exists() ? marker.WorldPosition : default;
    public void Show() { }
    public void Hide() { }
}
