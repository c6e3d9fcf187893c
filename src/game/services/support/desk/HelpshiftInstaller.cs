using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Savings;
using Orb.Common.Chat;
using Orb.Framework.Helpshift;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.Helpshift.Observers;
using Orb.Framework.WindowSystem;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Helpshift.Mobile
{
    /// <summary>Nobody hears it: the desk is told directly.</summary>
    public class LoginOkSync : Message, IMessageSync;

    public class SLoginOkSyncHandler(IHelpshiftService _helpshiftService) : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
    {
        public override void Handle(SLoginOK message)
            => _helpshiftService.Login(message.uid, message.name, null, shouldClearAnonymousUser: false);
    }

    public class HelpshiftMetadataProvider : IHelpshiftMetadataProvider
    {
        public Dictionary<string, string> GetMetadata()
        {
            var room = Rooms.GetCurrentRoom();
            return new()
            {
                ["EngineVersion"] = Device.Current.Version, ["ChatServerAddress"] = Service<IChatManager>().Irc?.StatusMsg ?? "",
                ["RoomName"] = room?.Name ?? "", ["RoomAddress"] = $"{room?.Address}:{room?.Port}",
                ["UserLevel"] = Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level.ToString(),
                ["UserBalance"] =
                    CoinsExtensions.MoneyToString(Service<ICurrentUserCoinsManager>().GetCoins()
                        + Service<ISavingsManager>().SavingBalance),
            };
        }
    }
}

namespace Orb.Bingo.Helpshift
{
    public class HelpshiftInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<HelpshiftInitializationSettings>();
            Container.Bind<HelpshiftServiceModel>();
            Container.Bind<HelpshiftConversationStatusObserver>();
            Container.Bind<HelpshiftUnreadMessagesObserver>();
            Container.Bind<DesktopSupportDesk>();
            Container.Bind<SupportDeskProxy>();
            Container.Bind<HelpshiftService>();
            Container.Bind<Mobile.HelpshiftMetadataProvider>().Lazy();
            Container.BindWindow<WindowConversationController>("support/Conversation");
        }
    }
}
