using System.Globalization;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Gift.Notifications.Mobile;

/// <summary>Calls the player back when the next timed gift waits.</summary>
public class TimedGiftPushNotification : PushNotification
{
    public const string KEY_DATE_TIME_FORMAT = "yyyyMMddHHmm";

    public TimedGiftPushNotification(int remainingTimeNextClaim, OneSignalConfig config) : base(ScheduledNotificationType
        .TIMED_GIFT_SCHEDULE_NOTIFICATION_ID)
    {
        if (!config.RemoteScheduleNotification_.TryGetValue((int)Type, out var later))
            OrbLog.LogWarning(Client.LogType.Client, $"Couldn't get param value for Notification with type {Type} ({(int)Type})");
        DateTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(remainingTimeNextClaim + later);
        Key = DateTime.ToString(KEY_DATE_TIME_FORMAT, CultureInfo.InvariantCulture);
    }
}
