using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Common.CompleteProfile;

/// <summary>Knows when to ask. How is up to whoever shows it.</summary>
public abstract class CompleteProfileManagerBase(CurrentUserProxy currentUserProxy, CompleteProfileConfig config, IInvitations invitations)
    : ICompleteProfileManager
{
    const string Displayed = "USER_CFG_DISPLAYED_INFORMATION_DIALOGS";

    /// <summary>When the player was last asked, in Unix milliseconds; -1 for never.</summary>
    long _lastDisplayedEmail = -1, _lastDisplayedCompleteProfile = -1;

    protected CompleteProfileConfig Config => config;
    protected CurrentUserProxy CurrentUserProxy => currentUserProxy;

    public bool CanShowDialog { get; set; } = true;

    public abstract void ShowVerifyEmail(string? template, long id);
    public abstract void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck);

    public void CheckEmail()
    {
        Forget();
        currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        currentUserProxy.UserInfoRequestFail += OnFailed;
        currentUserProxy.UsersRequest();
    }

    void OnFailed(IErrorInfo error) => Forget();

    void Forget()
    {
        currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
        currentUserProxy.UserInfoRequestFail -= OnFailed;
    }

    void OnUserInfo(UsersResponse.UserInfo info)
    {
        Forget();
        if (info.completeYourProfile is not { } ask) return;
        Restore();
        if (config.EnableConfirmEmail && (ask.forceEmailVerification || ask.shouldDisplayEmailVerificationDialog
            && Passed(_lastDisplayedEmail, ask.emailVerificationCooldownInSeconds)))
            invitations.Add(Invitation.Account, () =>
            {
                ShowVerifyEmail(null, -1);
                _lastDisplayedEmail = Now;
                Save();
                return true;
            });
        if (config.EnableCompleteProfile && (ask.forceCompleteProfile || ask.shouldDisplayCompleteProfileDialog
            && Passed(_lastDisplayedCompleteProfile, ask.completeProfileCooldownInSeconds)))
            invitations.Add(Invitation.Account, () =>
            {
                ShowCompleteProfile(isEvent: false, openOnTop: false, skipMainParamCheck: false);
                _lastDisplayedCompleteProfile = Now;
                Save();
                return true;
            });
    }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    static bool Passed(long last, int cooldownSeconds) => last + cooldownSeconds * 1000L < Now;

    void Restore() => (_lastDisplayedEmail, _lastDisplayedCompleteProfile) =
        Env.GetString(Displayed, null)?.Split('|') is [var email, var profile] && long.TryParse(email, out var e)
        && long.TryParse(profile, out var p)
            ? (e, p)
            : (-1, -1);

    void Save() => Env.SetUserValue(Displayed, $"{_lastDisplayedEmail}|{_lastDisplayedCompleteProfile}");
}
