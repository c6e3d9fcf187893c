using System.Globalization;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Push;

/// <summary>Each kind has settings of its own, found by its number.</summary>
public enum ScheduledNotificationType
{
    FAKE_SCHEDULE_NOTIFICATION_ID = 0, TIMED_GIFT_SCHEDULE_NOTIFICATION_ID = 1, CHEST_IS_READY_FOR_OPENING_NOTIFICATION_ID = 2,
    USER_FORGOT_TO_UNLOCK_CHEST_NOTIFICATION_ID = 3,
    TEST_SCHEDULE_NOTIFICATION_ID = 20, HOURLY_GIFT_DAY_STREAK_SCHEDULE_NOTIFICATION_ID = 21, BINGO_PARTY_PARTICIPATE_NOTIFICATION_ID = 22,
    CLUB_MISSION_UNCLAIMED_REWARD_NOTIFICATION_ID = 23,
    CLUB_MISSION_ALMOST_OVER_NOTIFICATION_ID = 24, VIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID = 25,
    SVIP_SUBSCRIPTION_EXPIRES_NOTIFICATION_ID = 26,
}

/// <summary>A notice for a player who will be away. Two of the same type and key are the same one.</summary>
public class PushNotification(ScheduledNotificationType type)
{
    public ScheduledNotificationType Type => type;
    public string Key { get; protected set; } = "";

    /// <summary>By the player's clock.</summary>
    public DateTime DateTime { get; protected set; }

    /// <summary>Seconds for which it is worth delivering; 0 forever.</summary>
    public int TimeToLive { get; protected set; }

    /// <summary>What the client gets back when the player answers.</summary>
    public Dictionary<string, object> Data { get; } = [];

    public override string ToString() => $"Type: {Type}, Key: {Key}, DateTime: {DateTime}";
}

/// <summary>For trying out whether notices arrive.</summary>
public class TestRemoteNotification : PushNotification
{
    public TestRemoteNotification(OneSignalConfig config) : base(ScheduledNotificationType.TEST_SCHEDULE_NOTIFICATION_ID)
    {
        TimeToLive = config.RemoteScheduleNotification_.GetValueOrDefault((int)Type);
        DateTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(TimeToLive);
        Key = DateTime.ToString("U", CultureInfo.InvariantCulture);
    }
}
