using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.Daubers;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.IAP;
using Orb.Bingo.Missions.Daily;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.Profile;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Gift.Hourly;
using Orb.Framework.Clearable;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.Missions.Daily;
using Orb.Framework.Missions.Teams;

namespace Orb.Bingo.Header;

public class HeaderInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<HeaderMobile>().As<HeaderBase>().As<HeaderMobile>().As<IClearable>();
        Container.Bind<HelpshiftServiceModel>().AsFallback<HelpshiftServiceModel>();

        Inert<IAvatarFrameManager>(); Inert<Avatar.IAvatarManager>(); Inert<ICurrentUserActiveItemsManager>(); Inert<ICurrentUserProfileManager>();
        Inert<ICampaignsManager>(); Inert<IIAPSaleManager>(); Inert<IVouchersManager>(); Inert<IHourlyGiftManager>();
        Inert<IDaubersManager>(); Inert<IGameItemsShopManager>(); Inert<ICollectionsManager>();
        Inert<IFriendsOnlineManager>(); Inert<IPlayerListExperienceManager>();
        Inert<IDailyMissionsManager>(); Inert<IDailyMissionServiceModel>();
        Inert<ITeamsManager>(); Inert<ITeamMissionsService>(); Inert<IPlayerMissionServiceModel>(); Inert<ITeamProgressMissionServiceModel>();
    }

    void Inert<T>() where T : class => Container.BindInert<T>();
}
