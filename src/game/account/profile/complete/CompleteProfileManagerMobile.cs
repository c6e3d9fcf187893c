using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Bingo.Tutorial.Old;
using Orb.Framework.WindowSystem;

namespace Orb.Common.CompleteProfile.Mobile;

public class CompleteProfileManagerMobile(
    CurrentUserProxy currentUserProxy,
    CompleteProfileConfig config,
    IInvitations invitations,
    ITutorialManager _tutorialManager,
    IWindowManager _windowManager) : CompleteProfileManagerBase(currentUserProxy, config, invitations)
{
    IWindowController? _completeProfileController;

    bool MayShow => CanShowDialog && _tutorialManager.CurrentTutorial == null;

    public override void ShowVerifyEmail(string? template, long id)
    {
        if (MayShow)
            _windowManager.DeferredOpen<WindowConfirmEmailController>(parameters: new WindowConfirmEmailParameters
            { EmailVerificationTemplate = template, PrizeId = id });
    }

    public override void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck)
    {
        if (!MayShow || !Config.EnableCompleteProfile && !skipMainParamCheck || _completeProfileController is { IsOpen: true }) return;
        var parameters = new WindowCompleteProfileParameters { IsEvent = isEvent, UserInfo = CurrentUserProxy.CurrentUserInfo };
        _completeProfileController = openOnTop
            ? _windowManager.Open<WindowCompleteProfileController>(parameters)
            : _windowManager.DeferredOpen<WindowCompleteProfileController>(parameters: parameters);
    }
}
