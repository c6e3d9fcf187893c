using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Timers;
using Orb.Framework.Notifications.Domains;
using Orb.Framework.Notifications.Settings;

namespace Orb.Framework.Notifications.Queue;

public class NotificationQueueData
{
    public List<Notification> ScheduledNotificationList { get; set; } = [];
    public List<Notification> LatestShownNotificationList { get; set; } = [];
}

public interface INotificationQueue
{
    /// <summary>What is due counts as shown from now on.</summary>
    void UpdateQueue();

    /// <summary>What comes within one period before and after a time; of each side no more than the cap, and those nearest to it.</summary>
    void FillNearestNotificationsList(long timestamp, out List<Notification> past, out List<Notification> future);
    void AddNotificationInQueue(Notification notification);
    void AddNotificationInQueueInsteadOther(Notification notification, Notification replaced);
}

/// <summary>Remembers between runs what is scheduled and what was shown, each in the order of time.</summary>
public class NotificationQueue(IPersistenceDataService _persistence, INotificationsSettings _settings) : INotificationQueue, IInitializable
{
    NotificationQueueData _data = new();

    List<Notification> Scheduled => _data.ScheduledNotificationList;
    List<Notification> Shown => _data.LatestShownNotificationList;

    static long TimeOf(Notification notification) => Epoch.ConvertToTimestamp(notification.DateTime);

    public void Initialize()
    {
        if (_persistence.TryLoad<NotificationQueueData>(out var stored)) _data = stored;
        UpdateQueue();
    }

    public void UpdateQueue()
    {
        var due = Scheduled.FindIndex(n => TimeOf(n) >= Epoch.Current);
        if (due < 0) due = Scheduled.Count;
        Shown.AddRange(Scheduled[..due]);
        Scheduled.RemoveRange(0, due);
        Save();
    }

    public void FillNearestNotificationsList(long timestamp, out List<Notification> past, out List<Notification> future)
    {
        var (period, max) = (_settings.LocalNotificationsPeriodInSeconds, _settings.MaxNotificationsForPeriod);
        past = [.. Shown.Concat(Scheduled).Where(n => TimeOf(n) < timestamp && TimeOf(n) >= timestamp - period).TakeLast(max)];
        future = [.. Scheduled.Where(n => TimeOf(n) >= timestamp && TimeOf(n) <= timestamp + period).Take(max)];
    }

    public void AddNotificationInQueue(Notification notification)
    {
        var later = Scheduled.FindIndex(n => TimeOf(n) > TimeOf(notification));
        Scheduled.Insert(later < 0 ? Scheduled.Count : later, notification);
        Save();
    }

    public void AddNotificationInQueueInsteadOther(Notification notification, Notification replaced)
    {
        Scheduled.Remove(replaced);
        AddNotificationInQueue(notification);
    }

    void Save() => _persistence.Save(_data);
}
