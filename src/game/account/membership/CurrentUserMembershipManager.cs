using System.Collections;
using Orb.Bingo.Login;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;
using SLoadedSync = Orb.Common.CurrentUser.SLoadedSync;

namespace Orb.Bingo.CurrentUser.Membership;

public enum LogType { Membership = 0 }

public class CurrentUserMembershipManager : ICurrentUserMembershipManager
{
    const string Normal = "normal", Vip = "vip", SVip = "svip";

    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly CurrentUserProxy _currentUserProxy;
    readonly MembershipUserConfig _membershipUserConfig;
    UsersResponse.UserInfo? UserInfo;
    bool loaded;

    public CurrentUserMembershipManager(ISignalSubscriber signalSubscriber, IMessageSubscriber messageSubscriber,
        CurrentUserProxy currentUserProxy, MembershipUserConfig membershipUserConfig)
    {
        _signalSubscriber = signalSubscriber;
        _messageSubscriber = messageSubscriber;
        _currentUserProxy = currentUserProxy;
        _membershipUserConfig = membershipUserConfig;
        _signalSubscriber.Subscribe<RegistrationFinishedSignal>(OnRegistered);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        _messageSubscriber.Subscribe<UpdateMembershipStatusSync>(UpdateMembershipStatus);
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
    }

    public event Action<DateTime>? ExpirationDateUpdated;
    public event Action<Flags>? CurrentUserMembershipChanged;
    public event Action<string>? EventExpirationDateEnded, EventNormalStatusUpdated;
    public event Action? EventFromVipToSVipUpdated;

    public Flags CurrentUserMembership { get; private set; }
    public string? CurrentUserMembershipExpirationDateFormatted => UserInfo?.membership?.expirationDateFormatted;

    public void CheckMembershipSubscription() => _currentUserProxy.UsersRequest();

    /// <summary>What the next player had last time is known again once his session has loaded.</summary>
    public void Clear() => (CurrentUserMembership, UserInfo, loaded) = (Flags.None, null, false);

    public void Dispose()
    {
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
    }

    void OnLoaded(SLoadedSync m) => loaded = true;

    // ---- what the game server says

    /// <summary>A membership that ends during the session lasts until the next one.</summary>
    void UpdateMembershipStatus(UpdateMembershipStatusSync m)
    {
        var membership = m.Membership | CurrentUserMembership & m.Untold;
        // A guest stays one until he registers.
        if (membership.HasFlag(Flags.Guest)) membership &= ~Flags.Normal;
        if ((membership & ~CurrentUserMembership) != 0)
        {
            OrbLog.Log(LogType.Membership, "Updating CurrentUser Membership: {0}", membership);
            Become(membership);
            _membershipUserConfig.LastMembershipUpgradeTimestamp.Value = LocalSeconds;
        }
        CheckMembershipSubscription();
    }

    void OnRegistered(RegistrationFinishedSignal signal)
    {
        if (!CurrentUserMembership.HasFlag(Flags.Guest))
            OrbLog.LogWarning(LogType.Membership, "Player was not set as Guest: {0}", CurrentUserMembership);
        Become(Flags.Normal);
    }

    void Become(Flags membership)
    {
        CurrentUserMembership = membership;
        CurrentUserMembershipChanged?.Invoke(membership);
    }

    // ---- what the web service says, compared with what it said last time

    void OnUserInfo(UsersResponse.UserInfo info)
    {
        UserInfo = info;
        Routines.Run(Evaluate());
    }

    IEnumerator Evaluate()
    {
        while (!loaded) yield return null;
        yield return null;
        if (UserInfo == null) yield break; // Signed out meanwhile.
        if (UserInfo.membership is { status: Vip or SVip } membership) Compare(membership.status, membership.expirationDateTimestamp);
        else CheckEnd();
    }

    void Compare(string status, long expiration)
    {
        var (savedStatus, savedExpiration) = (_membershipUserConfig.LastMembershipStatus.Value,
            _membershipUserConfig.LastMembershipExpirationTimestamp.Value);
        ExpirationDateUpdated?.Invoke(LocalDate(expiration));
        if (string.IsNullOrEmpty(savedStatus) || savedExpiration < 1)
        {
            OrbLog.LogWarning(LogType.Membership, "NO SAVED Membership Status: Saving them now!");
            Save(expiration);
            EventNormalStatusUpdated?.Invoke(status);
        }
        else
        {
            OrbLog.LogWarning(LogType.Membership, "Saved membership: {0} until {1} ({2}), now until {3} ({4})", savedStatus,
                savedExpiration, LocalDate(savedExpiration), expiration, LocalDate(expiration));
            if (savedStatus.Contains(status, StringComparison.OrdinalIgnoreCase))
            {
                if (savedExpiration != expiration && LocalSeconds < expiration)
                {
                    Save(expiration);
                    EventExpirationDateEnded?.Invoke(status);
                }
            }
            else if (savedStatus.Equals(Normal, StringComparison.OrdinalIgnoreCase))
            {
                Save(expiration);
                EventNormalStatusUpdated?.Invoke(status);
            }
            else if (savedStatus.Equals(Vip, StringComparison.OrdinalIgnoreCase))
            {
                Save(expiration);
                EventFromVipToSVipUpdated?.Invoke();
            }
        }
        var flag = status == SVip ? Flags.SVip : Flags.Vip;
        if (!CurrentUserMembership.HasFlag(flag)) Become(CurrentUserMembership | flag);
    }

    /// <summary>The player is no member: he may have been one last time.</summary>
    void CheckEnd()
    {
        if (_membershipUserConfig.LastMembershipStatus.Value?.ToLowerInvariant() is not (Vip or SVip)) return;
        CurrentUserMembership |= Flags.Normal;
        var (expiration, now) = (_membershipUserConfig.LastMembershipExpirationTimestamp.Value, Epoch.Device.GetLocalNow().DateTime);
        var over = now > LocalDate(expiration);
        ExpirationDateUpdated?.Invoke(over ? LocalDate(expiration) : now);
        Save(over ? expiration : LocalSeconds);
    }

    void Save(long expiration)
    {
        _membershipUserConfig.LastMembershipStatus.Value = CurrentUserMembership.HasFlag(Flags.SVip) ? SVip :
            CurrentUserMembership.HasFlag(Flags.Vip) ? Vip : Normal;
        _membershipUserConfig.LastMembershipExpirationTimestamp.Value = expiration;
        _membershipUserConfig.LastMembershipUpgradeTimestamp.Value = LocalSeconds;
        OrbLog.LogWarning(LogType.Membership, "Membership saved: {0}, {1}, {2}, {3:g}", CurrentUserMembership,
            _membershipUserConfig.LastMembershipStatus.Value, expiration, Epoch.Device.GetLocalNow().DateTime);
    }

    // ---- times

    static DateTime LocalDate(long unixSeconds)
        => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(unixSeconds), Epoch.Device.LocalTimeZone).DateTime;

    /// <summary>What the clock on the wall shows, counted from 1970 as if it were that of Greenwich.</summary>
    static long LocalSeconds => Epoch.ConvertToTimestamp(Epoch.Device.GetLocalNow().DateTime);
}

public class MembershipUserConfig : PropertyUserConfig
{
    /// <summary>Times of the wall clock, counted from 1970.</summary>
    [UserConfigProperty("USER_CFG_LAST_MEMBERSHIP_UPGRADE_TS", false, false)]
    public ReactiveProperty<long> LastMembershipUpgradeTimestamp { get; } = new(0);

    [UserConfigProperty("USER_CFG_LAST_MEMBERSHIP_EXPIRATION_TS", false, false)]
    public ReactiveProperty<long> LastMembershipExpirationTimestamp { get; } = new(0);

    /// <summary>"normal", "vip" or "svip".</summary>
    [UserConfigProperty("USER_CFG_LAST_MEMBERSHIP_STATUS", false, false)]
    public ReactiveProperty<string> LastMembershipStatus { get; } =
        new("normal");
}

public class CurrentUserMembershipInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CurrentUserMembershipManager>();
        Container.Bind<ChatCommandFakeMembershipUpgrade>().Lazy();
    }
}
