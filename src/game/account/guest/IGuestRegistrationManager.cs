namespace Orb.Common.Guest.Registration;

/// <summary>Offers guests an account of their own.</summary>
public interface IGuestRegistrationManager
{
    /// <param name="level">-1 is the present one.</param>
    void TryShowRegistrationDialog(int level);
}
