using Orb.Framework.Configs.Configs;

namespace Orb.Common.Push;

public class OneSignalConfig : Config
{
    [Config(Name = "ENABLE_SCHEDULE_NOTIFICATIONS")]
    public bool EnableScheduleNotifications { get; set; } = true;

    // For each type of notice
    [Config(Name = "ENABLE_SCHEDULE_NOTIFICATION_", AggregateByPrefix = true)]
    public Dictionary<int, bool> EnableScheduleNotification_ { get; set; } = [];

    /// <summary>The push service chooses the hour at which the player was last there.</summary>
    [Config(Name = "ENABLE_INTELLIGENT_DELIVERY_SCHEDULE_NOTIFICATION_", AggregateByPrefix = true)]
    public Dictionary<int, bool> EnableIntelligentDeliveryScheduleNotification_ { get; set; } = [];

    /// <summary>Under which name the push service knows the words.</summary>
    [Config(Name = "TEMPLATE_SCHEDULE_NOTIFICATION_", AggregateByPrefix = true)]
    public Dictionary<int, string> TemplateScheduleNotification_ { get; set; } = [];

    /// <summary>Seconds by which the notices come later, or earlier.</summary>
    [Config(Name = "REMOTE_SCHEDULE_NOTIFICATION_", AggregateByPrefix = true)]
    public Dictionary<int, int> RemoteScheduleNotification_ { get; set; } =
        new() { [(int)ScheduledNotificationType.TEST_SCHEDULE_NOTIFICATION_ID] = 30 };

    [Config(Name = "ONESIGNAL_NOTIFICATIONS_API_URL")]
    public string OneSignalNotificationsApiUrl { get; set; } = "https://localhost/api/v1/notifications/";

    /// <summary>In seconds; what lies further ahead isn't scheduled.</summary>
    [Config(Name = "ONESIGNAL_SCHEDULE_TIME_LIMIT_IN_SECOND")]
    public int MaxScheduleTimeLimit { get; set; } = 30 * 24 * 3600;

    // The buttons of notices
    [Config(Name = "ONESIGNAL_OPEN_ROOM_ACTION_ID")]
    public string OpenRoomActionId { get; set; } = "open_room";

    [Config(Name = "ONESIGNAL_OPEN_CLUB_MISSION_TAB_ACTION_ID")]
    public string OpenClubMissionTabActionId { get; set; } = "open_missions";

    [Config(Name = "ONESIGNAL_OPEN_SHOP_ON_VIP_TAB_ACTION_ID")]
    public string OpenShopOnVipTabActionId { get; set; } = "open_vip_shop";
}
