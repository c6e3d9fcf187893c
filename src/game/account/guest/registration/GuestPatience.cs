using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Login;
using Orb.Common.CurrentUser;

namespace Orb.Common.Guest.Registration;

/// <summary>
/// Whether a guest may still put off an account of his own. Once it is over, the windows that offer one have no close button.
/// </summary>
public class GuestPatience(
    GuestConfig _guestConfig,
    LoginUserConfig _loginUserConfig,
    ICurrentUserManager _currentUserManager,
    ICurrentUserExperienceManager _experienceManager)
{
    public bool IsLeft => _loginUserConfig.AppLaunchCount.Value < _guestConfig.PersonalizeCloseDisabledAfterSession
        && _currentUserManager.GetDaysSinceRegistration() < _guestConfig.PersonalizeCloseDisabledAfterDays
        && _experienceManager.GetLevelExperienceData().Level < _guestConfig.PersonalizeCloseDisabledAfterLevel;
}
