using System.Globalization;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Gift.Notifications.Mobile;

/// <summary>There is one for each minute.</summary>
public abstract class GiftPushNotification : PushNotification
{
    public const string KEY_DATE_TIME_FORMAT = "yyyyMMddHHmm";

    protected GiftPushNotification(ScheduledNotificationType type, TimeSpan away) : base(type)
    {
        DateTime = Epoch.Device.GetLocalNow().DateTime + away;
        Key = DateTime.ToString(KEY_DATE_TIME_FORMAT, CultureInfo.InvariantCulture);
    }
}

/// <summary>Calls the player back when the next timed gift waits.</summary>
public class TimedGiftPushNotification(int remainingTimeNextClaim, OneSignalConfig config) : GiftPushNotification(
    ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID, TimeSpan.FromSeconds(remainingTimeNextClaim + Later(config)))
{
    static int Later(OneSignalConfig config)
    {
        const ScheduledNotificationType type = ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID;
        if (!config.RemoteScheduleNotification_.TryGetValue((int)type, out var later))
            OrbLog.LogWarning(Client.LogType.Client, $"Couldn't get param value for Notification with type {type} ({(int)type})");
        return later;
    }
}

/// <summary>Calls the player back a day later: who comes every day gets more.</summary>
public class ConsecutiveGiftStreakPushNotification()
    : GiftPushNotification(ScheduledNotificationType.HOURLY_GIFT_DAY_STREAK_SCHEDULE_NOTIFICATION_ID, TimeSpan.FromDays(1));
