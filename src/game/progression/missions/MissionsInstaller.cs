using Orb.Bingo.Missions.Daily;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Missions.Daily;
using Orb.Framework.UI.Timers;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Missions;

public class MissionsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<MissionDataConverterInstaller>();
        Container.Bind<MissionRewardsFiller>();
        Container.Bind<MissionLocalizationKeyProvider>();
        Container.Bind<BingoMissionsTimeFormatter>();
        Container.Bind<MissionsShopManager>();
        Container.Bind<TmpTimerTextPool>().AsFallback<TmpTimerTextPool>();
    }
}

public class MissionsDailyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DailyMissionServiceModel>();
        Container.Bind<DailyMissionService>();
        Container.Bind<DailyMissionItemManager>();
        Container.Bind<DailyMissionsManager>();
        Container.BindItem<DailyMissionItemManager, DailyMissionListItemController>("MissionsPersonalListItem");
        Container.BindWindow<DailyMissionsPopupController>("MissionsPersonalPopup");
        Container.BindWindow<GiveUpDailyPopupController>("Missions/GiveUpPopup");
        Container.BindWindow<DailyMissionsRewardClaimWindowController>("MissionsPersonalClaim");
        Container.BindWindow<DailyMissionsWelcomeWindowController>("MissionsPersonalWelcomePopup");
    }
}
