/*
 * Registers the clan services and windows with the container, pairing each window controller with
 * the template of its view; among the services, ClansManager is the one bound without Lazy, so
 * keep that difference when adding others.
 */
using Orb.Framework.WindowSystem;

namespace Orb.Common.Clan;

public class ClansInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ClansProxy>().Lazy();
        Container.Bind<ClansManager>();
        Container.Bind<ClanMemberLook>().Lazy();
        Container.Bind<ClanMissionReminders>().Lazy();
        Container.BindWindow<WindowClanBadgeSelectorController>(WindowClanBadgeSelectorView.Template);
        Container.BindWindow<WindowClansController>(WindowClansView.Template);
        Container.BindWindow<WindowClansContributionBonusController>(WindowClansContributionBonusView.Template);
        Container.BindWindow<WindowClansChangeRankController>(WindowClansChangeRankView.Template);
    }
}
