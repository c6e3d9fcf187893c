using System.Globalization;
using Orb.Bingo.Game;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.CurrentUser.Membership.Expiration;

public interface IMembershipExpirationManager;

/// <summary>
/// Reminds members when their time runs out and when it is over: at each point of a schedule, once, and never over a running round.
/// </summary>
public abstract class MembershipExpirationManagerBase : IMembershipExpirationManager, IDisposable
{
    readonly IWindowManager _windowManager;
    readonly MembershipExpirationConfig _config;
    readonly MembershipUserConfig _membershipUserConfig;
    readonly MembershipExpirationUserConfig _userConfig;
    readonly IRoundPauses _roundPauses;
    readonly HashSet<Type> _opened = [];

    protected MembershipExpirationManagerBase(ICurrentUserMembershipManager membershipManager, IWindowManager windowManager,
        MembershipExpirationConfig config,
        MembershipUserConfig membershipUserConfig, MembershipExpirationUserConfig userConfig, IRoundPauses roundPauses)
    {
        MembershipManager = membershipManager;
        _windowManager = windowManager;
        _config = config;
        _membershipUserConfig = membershipUserConfig;
        _userConfig = userConfig;
        _roundPauses = roundPauses;
        MembershipManager.ExpirationDateUpdated += SetupReminderAction;
    }

    protected ICurrentUserMembershipManager MembershipManager { get; }

    public virtual void Dispose()
    {
        MembershipManager.ExpirationDateUpdated -= SetupReminderAction;
        _opened.Clear();
    }

    /// <param name="expiration">By the clock on the wall.</param>
    protected virtual void SetupReminderAction(DateTime expiration)
    {
        var now = Epoch.Device.GetLocalNow().DateTime;
        var upgrade = Read(_membershipUserConfig.LastMembershipUpgradeTimestamp,
            nameof(_membershipUserConfig.LastMembershipUpgradeTimestamp)) ?? now;
        if ((now - upgrade).TotalSeconds < _config.MembershipReminderFreePeriod) return;
        var reminder = Read(_userConfig.LastMembershipReminderTimestamp, nameof(_userConfig.LastMembershipReminderTimestamp))
            ?? DateTime.UnixEpoch;
        var schedule = Points(MembershipManager.CurrentUserMembership.HasFlag(Flags.SVip)
            ? _config.SVipReminderSchedule
            : _config.VipReminderSchedule);
        // Seconds from now, and from the last reminder, to the end.
        var (left, before) = ((expiration - now).TotalSeconds, (expiration - reminder).TotalSeconds);
        OrbLog.LogWarning(LogType.Membership, "SetupReminder: {0} s left since {1:g}, {2} s since the last one at {3:g}, schedule {4}",
            left, now, before, reminder, string.Join("; ", schedule));

        if (left > 0)
        {
            if (schedule.Exists(Passed))
                Remind<WindowMembershipExpiringController>(new WindowMembershipExpiringParameters
                { Vip = IsVip, ExpirationTime = UnixTime(expiration) });
        }
        else if (schedule is [.., < 0] ? schedule.Exists(point => point <= 0 && Passed(point)) : before > 0)
            Remind<WindowMembershipExpiredController>(new WindowMembershipExpiredParameters { Vip = IsVip });

        bool Passed(long point) => left < point && before > point;
    }

    /// <summary>Whose membership is already over is no member any more; what he was is still saved.</summary>
    bool IsVip => !MembershipManager.CurrentUserMembership.HasFlag(Flags.SVip)
        && (MembershipManager.CurrentUserMembership.HasFlag(Flags.Vip)
            || "vip".Equals(_membershipUserConfig.LastMembershipStatus.Value, StringComparison.OrdinalIgnoreCase));

    void Remind<T>(IWindowParameters parameters) where T : class, IWindowController, new()
    {
        if (!_config.EnableMembershipReminder) return;
        _roundPauses.Run(() =>
        {
            if (_opened.Add(typeof(T))) _windowManager.DeferredOpen<T>(parameters: parameters);
            _userConfig.LastMembershipReminderTimestamp.Value = Epoch.Device.GetUtcNow().ToUnixTimeSeconds();
            OrbLog.LogWarning(LogType.Membership, "Reminded of the membership: {0}, {1}", MembershipManager.CurrentUserMembership,
                _userConfig.LastMembershipReminderTimestamp.Value);
        });
    }

    static List<long> Points(string schedule) =>
    [
        .. schedule.Split(',').Select(point
                => long.TryParse(point, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds) ? seconds : (long?)null)
            .OfType<long>()
    ];

    // ---- times

    /// <summary>Null, and reset, when the stored value can't be a time.</summary>
    static DateTime? Read(ReactiveProperty<long> setting, string name)
    {
        try { return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(setting.Value), Epoch.Device.LocalTimeZone).DateTime; }
        catch (ArgumentOutOfRangeException)
        {
            OrbLog.LogWarning(LogType.Membership, name + " has a wrong value: " + setting.Value + " => Resetting it.");
            setting.Value = 0;
            return null;
        }
    }

    static long UnixTime(DateTime local) => new DateTimeOffset(local, Epoch.Device.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeSeconds();
}

/// <summary>Has the device tell the player of the end, too, while the game is closed.</summary>
public class MembershipExpirationManagerMobile : MembershipExpirationManagerBase
{
    readonly OneSignalManager _pushManager;
    readonly OneSignalConfig _pushConfig;

    public MembershipExpirationManagerMobile(ICurrentUserMembershipManager membershipManager, IWindowManager windowManager,
        MembershipExpirationConfig config, MembershipUserConfig membershipUserConfig,
        MembershipExpirationUserConfig userConfig, OneSignalManager pushManager, OneSignalConfig pushConfig, IRoundPauses roundPauses)
        : base(membershipManager, windowManager, config, membershipUserConfig, userConfig, roundPauses)
    {
        (_pushManager, _pushConfig) = (pushManager, pushConfig);
        MembershipManager.CurrentUserMembershipChanged += CancelNotifications;
    }

    public override void Dispose()
    {
        MembershipManager.CurrentUserMembershipChanged -= CancelNotifications;
        base.Dispose();
    }

    protected override void SetupReminderAction(DateTime expiration)
    {
        base.SetupReminderAction(expiration);
        var svip = MembershipManager.CurrentUserMembership.HasFlag(Flags.SVip);
        var type = svip
            ? ScheduledNotificationType.SVIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID
            : ScheduledNotificationType.VIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID;
        var days = _pushConfig.RemoteScheduleNotification_.GetValueOrDefault((int)type);
        OrbLog.LogWarning(LogType.Membership, "Creation of {0} expires RN for {1:g}, {2} days", svip ? "SVIP" : "VIP", expiration, -days);
        if ((expiration - Epoch.Device.GetLocalNow().DateTime).TotalDays > days)
            _pushManager.ScheduleNotification(svip
                ? new SVIPSubscriptionExpiresPushNotification(expiration.AddDays(-days))
                : new VIPSubscriptionExpiresPushNotification(expiration.AddDays(-days)));
        else _pushManager.CancelNotifications(type);
    }

    void CancelNotifications(Flags membership)
    {
        if (membership.HasFlag(Flags.Vip))
            _pushManager.CancelNotifications(ScheduledNotificationType.VIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID);
        if (membership.HasFlag(Flags.SVip))
            _pushManager.CancelNotifications(ScheduledNotificationType.SVIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID);
    }
}

public class VIPSubscriptionExpiresPushNotification : PushNotification
{
    public VIPSubscriptionExpiresPushNotification(DateTime time) : base(ScheduledNotificationType.VIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID)
        => (Key, DateTime) = ($"vip_{time:yyyyMMddHHmm}", time);
}

public class SVIPSubscriptionExpiresPushNotification : PushNotification
{
    public SVIPSubscriptionExpiresPushNotification(DateTime time) : base(
        ScheduledNotificationType.SVIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID) => (Key, DateTime) = ($"svip_{time:yyyyMMddHHmm}", time);
}

public class MembershipExpirationInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindWindow<WindowMembershipExpiringController>("Membership/MembershipExpiringDialog");
        Container.BindWindow<WindowMembershipExpiredController>("Membership/MembershipExpiredDialog");
        Container.Bind<MembershipExpirationManagerMobile>();
    }
}
