namespace Orb.Framework.Notifications.Domains
{
    /// <summary>Who delivers it: this device or the push service.</summary>
    public enum PushType { Local = 0, Remote = 1 }

    public class Notification
    {
        public PushType Type { get; set; }

        /// <summary>The lower, the more important.</summary>
        public int Priority { get; set; }

        /// <summary>Under which whoever delivers it knows it.</summary>
        public string Id { get; set; } = "";
        public string Title { get; set; } = "";
        public string Content { get; set; } = "";

        /// <summary>In UTC.</summary>
        public DateTime DateTime { get; set; }
        public Dictionary<string, string> AdditionalData { get; set; } = [];
    }
}

namespace Orb.Framework.Notifications.ScheduleResults
{
    public enum ScheduleError { None = 0, LowPriority = 1, ScheduleTimeInPast = 2, MaxNotificationIsZero = 3 }

    public interface IScheduleResult
    {
        bool IsSuccess { get; }
        ScheduleError Error { get; }
    }

    public record ScheduleResult(ScheduleError Error = ScheduleError.None) : IScheduleResult
    {
        public bool IsSuccess => Error == ScheduleError.None;
    }
}

namespace Orb.Framework.Notifications.Settings
{
    public interface INotificationsSettings
    {
        int LocalNotificationsPeriodInSeconds { get; }

        /// <summary>This many may come within one period.</summary>
        int MaxNotificationsForPeriod { get; }
    }

    public class NotificationsSettings : INotificationsSettings
    {
        public int LocalNotificationsPeriodInSeconds { get; init; }
        public int MaxNotificationsForPeriod { get; init; }
    }
}
