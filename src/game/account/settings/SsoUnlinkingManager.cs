using Orb.Common.AccountSettings;
using Orb.Common.Facebook;
using Orb.Framework.Users.SigningUpWithEmail;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Users.SsoUnlinking;

public enum UnlinkingResult { Succeeded = 0, Failed = 1, Canceled = 2 }

/// <summary>Parts the account from those of other companies. First it gets a password, or the player would be locked out.</summary>
public interface ISsoUnlinkingManager
{
    Task<UnlinkingResult> StartSsoUnlinkingFlow(params SsoProvider[] providers);
}

public class SsoUnlinkingManager(
    UsersProxy _usersProxy,
    SsoInfoService _ssoInfoService,
    Lazy<IFacebookManager> _facebookManager,
    AccountDialogs _dialogs,
    IWindowManager _windowManager) : ISsoUnlinkingManager
{
    public async Task<UnlinkingResult> StartSsoUnlinkingFlow(params SsoProvider[] providers)
    {
        if (!await _dialogs.Confirm("LB_SSO_REMOVAL_CONFIRM_1", "LB_YES", "LB_NO")) return UnlinkingResult.Canceled;
        if (!await _dialogs.Confirm("LB_SSO_REMOVAL_CONFIRM_2", "LB_SSO_REMOVAL_UNLINK", "LB_CANCEL")) return UnlinkingResult.Canceled;
        if (!await _windowManager.ForceOpen<SignUpWithEmailWindowController>()!.SignedUp) return UnlinkingResult.Canceled;
        // Or the next start would sign him in there again, as somebody new.
        if (providers.Contains(SsoProvider.Facebook) && _facebookManager.Value.IsLoggedIn) _facebookManager.Value.CloseSession();
        foreach (var provider in providers)
        {
            var outcome = await _dialogs.Wait(_usersProxy.Unlink(provider));
            _ssoInfoService.Clear();
            if (outcome.Success) continue;
            await _dialogs.Tell($"{_dialogs.Text("LB_SSO_REMOVAL_FAILED")}: {outcome.Problem}");
            return UnlinkingResult.Failed;
        }
        await _dialogs.Tell(_dialogs.Text("LB_SSO_REMOVAL_SUCCEEDED"));
        return UnlinkingResult.Succeeded;
    }
}
