namespace Orb.Common.CompleteProfile;

/// <summary>Asks players for what their profile lacks.</summary>
public interface ICompleteProfileManager
{
    /// <summary>After signing in: opens what the server wants to know, unless the player was asked lately.</summary>
    void CheckEmail();

    /// <param name="template">Which letter he gets; null for the usual one.</param>
    /// <param name="id">The prize that comes with it; below 0 there is none.</param>
    void ShowVerifyEmail(string? template, long id);

    /// <param name="isEvent">He gets something sent.</param>
    /// <param name="openOnTop">At once, and not behind other windows.</param>
    /// <param name="skipMainParamCheck">Even where the operator doesn't ask.</param>
    void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck);

    /// <summary>False while other windows have to come first.</summary>
    bool CanShowDialog { get; set; }
}
