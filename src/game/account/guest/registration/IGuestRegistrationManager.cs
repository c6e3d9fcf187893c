using Orb.Framework.Clearable;

namespace Orb.Common.Guest.Registration;

/// <summary>Offers guests an account of their own.</summary>
public interface IGuestRegistrationManager : IClearable, IDisposable
{
    bool CanShowDialog { get; set; }

    void GuestRegister(string username, string email, string password, sbyte gender, bool newsletter);
    void FacebookRegister(string username);

    /// <summary>Offers it once, when the player has been around long enough.</summary>
    /// <param name="level">-1 is the current one.</param>
    void TryShowRegistrationDialog(int level);

    /// <summary>For what guests may not do: true for all others; a guest gets the offer instead.</summary>
    bool ShowRegistrationDialogIfGuest(bool logoutOnClose);

    /// <summary>The same for a guest who is to read why. Once he has an account, he gets what he wanted.</summary>
    bool ShowRegistrationDialogIfGuest(string title, string reason, Action? registered = null);
    void ShowRegistrationDialogWithUsername();
    void ResetDialog();
}

public static class GuestPurchases
{
    /// <summary>A guest reads that buying needs an account, and what he lacks; with one he goes on to what he wanted.</summary>
    public static bool MayBuy(this IGuestRegistrationManager guests, Action registered, string lacks = "")
    {
        return guests.ShowRegistrationDialogIfGuest(Text("LB_SHOP_NEEDS_ACCOUNT_TITLE"),
            $"{lacks} {Text("LB_SHOP_NEEDS_ACCOUNT")}".TrimStart(), registered);
    }
}
