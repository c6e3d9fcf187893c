using Orb.Common.CompleteProfile.Mobile;
using Orb.Framework.WindowSystem;
using Command = Orb.Common.Chat.Command.ChatCommand;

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
    public class ChatCommandTriggerCompleteProfile(ICompleteProfileManager _completeProfileManager)
        : Command(["tcp", "triggerCompleteProfile"], ["/tcp"], "Display the Complete profile dialog", Flags.Employee)
    {
        protected override void Run(string[] words)
            => _completeProfileManager.ShowCompleteProfile(isEvent: false, openOnTop: true, skipMainParamCheck: false);
    }

    public class CompleteProfileChatCommandInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<ChatCommandTriggerCompleteProfile>().Lazy();
    }
}
