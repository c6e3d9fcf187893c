using Orb.Framework.Clearable;

namespace Orb.Bingo.Membership
{
    [Flags]
    public enum Membership : long { None = 0, Guest = 1, Normal = 2, Vip = 4, SVip = 8, Admin = 16, Employee = 32 }
}

namespace Orb.Bingo.CurrentUser.Membership
{
    /// <summary>What kind of member the current player is. Level words are "normal", "vip" and "svip".</summary>
    public interface ICurrentUserMembershipManager : IDisposable, IClearable
    {
        event Action<DateTime>? ExpirationDateUpdated;
        event Action<Flags>? CurrentUserMembershipChanged;
        event Action<string>? EventExpirationDateEnded;
        event Action<string>? EventNormalStatusUpdated;
        event Action? EventFromVipToSVipUpdated;
        Flags CurrentUserMembership { get; }
        string? CurrentUserMembershipExpirationDateFormatted { get; }
        void CheckMembershipSubscription();
    }
}
