namespace Orb.Bingo.PrivacyPolicy;

public interface IPrivacyPolicyManager
{
    /// <summary>False when the player has accepted it before; otherwise the action comes once he does.</summary>
    bool ShowPrivacyPolicyWindow(Action accepted);
}
