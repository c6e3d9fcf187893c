using Orb.Framework.Notifications.Adapters;
using Orb.Framework.Notifications.Domains;
using Orb.Framework.Notifications.Providers;
using Orb.Framework.Notifications.Queue;
using Orb.Framework.Notifications.ScheduleResults;
using Orb.Framework.Notifications.Settings;

namespace Orb.Framework.Notifications.Managers;

public interface INotificationManager : IInitializable
{
    IScheduleResult ScheduleNotification(Notification notification);
    void Send(Notification notification);
    void Cancel(PushType type, string id);
    void CancelAll();

    /// <summary>Takes away what the player still sees.</summary>
    void ClearAll();

    /// <summary>The notice that has opened the game, if one did.</summary>
    Notification? GetOpenedNotification();
    Task<bool> RequestPermission();
}

/// <summary>
/// Schedules notices, but never too many at a time: a new one must then be more important than one of its neighbours, whose place it takes.
/// </summary>
public class NotificationManager(IPermissionsRequestProvider _permissionsRequestProvider, INotificationsSettings _notificationSettings,
    INotificationQueue _notificationQueue, IReadOnlyList<INotificationsFactory> _factoryList) : INotificationManager
{
    readonly Dictionary<PushType, INotificationAdapter> _adapters = [];
    bool _permissionAllowed;

    public void Initialize()
    {
        foreach (var factory in _factoryList)
        {
            var adapter = factory.GetAdapter();
            _adapters.Add(adapter.PushType, adapter);
        }
    }

    public IScheduleResult ScheduleNotification(Notification notification)
    {
        _notificationQueue.UpdateQueue();
        _notificationQueue.FillNearestNotificationsList(Core.Timers.Epoch.ConvertToTimestamp(notification.DateTime), out var past,
            out var future);
        var max = _notificationSettings.MaxNotificationsForPeriod;
        Notification? replaced = null;
        if (past.Count >= max || future.Count >= max)
        {
            bool IsLessImportant(Notification other) => other.Priority > notification.Priority;
            replaced = (past.Count < max ? future.FindLast(IsLessImportant) : null) ?? past.FindLast(IsLessImportant);
            if (replaced == null) return new ScheduleResult(ScheduleError.LowPriority);
            Cancel(replaced.Type, replaced.Id);
        }
        // Sending gives it the id that is to be kept.
        Send(notification);
        if (replaced == null) _notificationQueue.AddNotificationInQueue(notification);
        else _notificationQueue.AddNotificationInQueueInsteadOther(notification, replaced);
        return new ScheduleResult();
    }

    public void Send(Notification notification) => _adapters.GetValueOrDefault(notification.Type)?.Send(notification);
    public void Cancel(PushType type, string id) => _adapters.GetValueOrDefault(type)?.Cancel(id);

    public void CancelAll()
    {
        foreach (var adapter in _adapters.Values) adapter.CancelAll();
    }

    public void ClearAll()
    {
        foreach (var adapter in _adapters.Values) adapter.ClearAll();
    }

    public Notification? GetOpenedNotification()
        => _adapters.Values.Select(a => a.GetOpenedNotification()).FirstOrDefault(n => n != null);

    public async Task<bool> RequestPermission()
    {
        if (!await _permissionsRequestProvider.RequestPermission()) return false;
        if (_permissionAllowed) return true;
        _permissionAllowed = true;
        foreach (var adapter in _adapters.Values) adapter.Activate();
        return true;
    }
}
