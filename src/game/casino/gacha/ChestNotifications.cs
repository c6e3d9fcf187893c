using System.Globalization;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Gacha.Mobile.Notifications;

/// <summary>A chest can be opened.</summary>
public class ChestIsReadyForOpeningNotification : PushNotification
{
    const string KEY_FORMAT = "{0}-{1}";

    public ChestIsReadyForOpeningNotification(ChestSlot slot) : base(ScheduledNotificationType.CHEST_IS_READY_FOR_OPENING_NOTIFICATION_ID)
    {
        var time = slot.GetUnlockTime();
        Key = string.Format(CultureInfo.InvariantCulture, KEY_FORMAT, slot.GetChestType(), time);
        DateTime = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(time), Epoch.Device.LocalTimeZone).DateTime;
    }
}

/// <summary>A chest waits, and nobody unlocks it.</summary>
public class ForgotToUnlockChestNotification : PushNotification
{
    const string KEY_DATE_TIME_FORMAT = "g";

    public ForgotToUnlockChestNotification(OneSignalConfig config) : base(ScheduledNotificationType.USER_FORGOT_TO_UNLOCK_CHEST_NOTIFICATION_ID)
    {
        DateTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(config.RemoteScheduleNotification_.GetValueOrDefault((int)Type));
        Key = "FTUC_" + DateTime.ToString(KEY_DATE_TIME_FORMAT, CultureInfo.CurrentCulture);
    }
}
