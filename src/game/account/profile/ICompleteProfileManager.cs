namespace Orb.Common.CompleteProfile;

/// <summary>Asks players for what their profile lacks.</summary>
public interface ICompleteProfileManager
{
    void CheckEmail();
    void ShowVerifyEmail(string? template, int id);
    void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck);

    /// <summary>False while other windows have to come first.</summary>
    bool CanShowDialog { get; set; }
}
