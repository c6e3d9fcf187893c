using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Chat.Command;
using Orb.Common.CompleteProfile.ChatCommand;
using Orb.Common.CompleteProfile.Mobile;
using Orb.Framework.WindowSystem;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Common.CompleteProfile
{
    public class CompleteProfileInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<CompleteProfileManagerMobile>();
            Container.BindWindow<WindowCompleteProfileController>(WindowCompleteProfileView.Template);
            Container.BindWindow<WindowConfirmEmailController>(WindowConfirmEmailView.Template);
        }
    }
}

namespace Orb.Common.CompleteProfile.ChatCommand
{
    /// <summary>Employees see the form when they want to.</summary>
    public class ChatCommandTriggerCompleteProfile(
        ICurrentUserMembershipManager _membershipManager,
        ICompleteProfileManager _completeProfileManager) : ChatCommandBase
    {
        public override IReadOnlyList<string> Commands => ["tcp", "triggerCompleteProfile"];
        public override string HelpDescription => "Display the Complete profile dialog";
        public override IReadOnlyList<string> Usages => ["/tcp"];
        public override bool IsAvailable => _membershipManager.CurrentUserMembership.HasFlag(Flags.Employee);

        public override void Action(string[] parameters)
        {
            base.Action(parameters);
            _completeProfileManager.ShowCompleteProfile(isEvent: false, openOnTop: true, skipMainParamCheck: false);
        }
    }

    public class CompleteProfileChatCommandInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<ChatCommandTriggerCompleteProfile>().Lazy();
    }
}
