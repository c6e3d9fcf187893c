using Orb.Bingo.CurrentUser;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.WindowSystem;

namespace Orb.Common.CompleteProfile.Mobile;

public class CompleteProfileManagerMobile(
    CurrentUserProxy _currentUserProxy,
    CompleteProfileConfig _config,
    ITutorialManager _tutorialManager,
    IWindowManager _windowManager) : ICompleteProfileManager
{
    const string Displayed = "USER_CFG_DISPLAYED_INFORMATION_DIALOGS";

    /// <summary>When the player was last asked, in Unix milliseconds; -1 for never.</summary>
    long _lastDisplayedEmail = -1, _lastDisplayedCompleteProfile = -1;
    IWindowController? _completeProfileController;

    public bool CanShowDialog { get; set; } = true;

    bool MayShow => CanShowDialog && _tutorialManager.CurrentTutorial == null;

    public void CheckEmail()
    {
        Forget();
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        _currentUserProxy.UserInfoRequestFail += OnFailed;
        _currentUserProxy.UsersRequest();
    }

    void OnFailed(IErrorInfo error) => Forget();

    void Forget()
    {
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
        _currentUserProxy.UserInfoRequestFail -= OnFailed;
    }

    void OnUserInfo(UsersResponse.UserInfo info)
    {
        Forget();
        if (info.completeYourProfile is not { } ask) return;
        Restore();
        if (_config.EnableConfirmEmail && (ask.forceEmailVerification || ask.shouldDisplayEmailVerificationDialog
            && Passed(_lastDisplayedEmail, ask.emailVerificationCooldownInSeconds)))
        {
            ShowVerifyEmail(null, -1);
            _lastDisplayedEmail = Now;
            Save();
        }
        if (_config.EnableCompleteProfile && (ask.forceCompleteProfile || ask.shouldDisplayCompleteProfileDialog
            && Passed(_lastDisplayedCompleteProfile, ask.completeProfileCooldownInSeconds)))
        {
            ShowCompleteProfile(isEvent: false, openOnTop: false, skipMainParamCheck: false);
            _lastDisplayedCompleteProfile = Now;
            Save();
        }
    }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    static bool Passed(long last, int cooldownSeconds) => last + cooldownSeconds * 1000L < Now;

    void Restore() => (_lastDisplayedEmail, _lastDisplayedCompleteProfile) =
        Env.GetString(Displayed, null)?.Split('|') is [var email, var profile] && long.TryParse(email, out var e)
        && long.TryParse(profile, out var p)
            ? (e, p)
            : (-1, -1);

    void Save() => Env.SetUserValue(Displayed, $"{_lastDisplayedEmail}|{_lastDisplayedCompleteProfile}");

    public void ShowVerifyEmail(string? template, long id)
    {
        if (MayShow)
            _windowManager.DeferredOpen<WindowConfirmEmailController>(parameters: new WindowConfirmEmailParameters
            { EmailVerificationTemplate = template, PrizeId = id });
    }

    public void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck)
    {
        if (!MayShow || !_config.EnableCompleteProfile && !skipMainParamCheck || _completeProfileController is { IsOpen: true }) return;
        var parameters = new WindowCompleteProfileParameters { IsEvent = isEvent, UserInfo = _currentUserProxy.CurrentUserInfo };
        _completeProfileController = openOnTop
            ? _windowManager.Open<WindowCompleteProfileController>(parameters)
            : _windowManager.DeferredOpen<WindowCompleteProfileController>(parameters: parameters);
    }
}
