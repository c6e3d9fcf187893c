using System.Globalization;
using System.Text.Json;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Push;

/// <summary>What the scheduler needs of the push service.</summary>
public interface IPushService
{
    /// <summary>Null until the device is known there.</summary>
    string? UserId { get; }

    /// <summary>The new notice's id; null when it was refused.</summary>
    Task<string?> Post(IReadOnlyDictionary<string, string> request);
    void Cancel(string id);
}

/// <summary>
/// Has the push service deliver notices later, one at a time. A new batch replaces all of its types that were scheduled before; an empty
/// one cancels them, also those that are still on their way.
/// </summary>
public class NotificationScheduler(ScheduledNotificationRegister _register, OneSignalConfig _config, IPushService _service)
{
    readonly Queue<(ScheduledNotificationType Type, IReadOnlyList<PushNotification> Batch)> _schedulingQueue = [];
    bool _working;

    public void Schedule(IReadOnlyList<PushNotification> notifications)
    {
        foreach (var group in notifications.GroupBy(n => n.Type))
            if (IsAllowed(group.Key)) Replace(group.Key, [.. group]);
    }

    public void CancelNotifications(ScheduledNotificationType type) => Replace(type, []);

    void Replace(ScheduledNotificationType type, IReadOnlyList<PushNotification> batch)
    {
        _schedulingQueue.Enqueue((type, batch));
        if (!_working) Work().ReportFailure();
    }

    /// <summary>Beside what is already scheduled. Dropped while another one is on its way.</summary>
    public void ScheduleImmediately(PushNotification notification)
    {
        if (!_working && IsAllowed(notification.Type)) Post(notification).ReportFailure();
    }

    bool IsAllowed(ScheduledNotificationType type)
    {
        if (!_config.EnableScheduleNotifications)
        {
            OrbLog.Log(LogType.Push, "Schedule notification is disable");
            return false;
        }
        // Without words there is nothing to deliver.
        if (!_config.EnableScheduleNotification_.GetValueOrDefault((int)type)
            || !_config.TemplateScheduleNotification_.ContainsKey((int)type))
        {
            OrbLog.Log(LogType.Push, "Notification with type {0} are disabled!", type);
            return false;
        }
        if (_service.UserId != null) return true;
        OrbLog.LogWarning(LogType.Push, "Schedule notification ({0}) is failed, cause OneSignal is not initialized", type);
        return false;
    }

    async Task Work()
    {
        _working = true;
        try
        {
            while (_schedulingQueue.TryDequeue(out var next))
            {
                foreach (var old in _register.Get(next.Type).Where(s => next.Batch.All(n => n.Key != s.key))) Cancel(old);
                foreach (var notification in next.Batch)
                    if (_register.Get(notification.Type, notification.Key) == null) await Post(notification);
                    else
                        OrbLog.Log(LogType.Push, LogLevel.Info,
                            "Another notification with type {0} and key: {1} is already scheduled. Not scheduling new one.",
                            notification.Type, notification.Key);
            }
        }
        finally { _working = false; }
    }

    async Task Post(PushNotification notification)
    {
        if ((notification.DateTime - Epoch.Device.GetLocalNow().DateTime).TotalSeconds > _config.MaxScheduleTimeLimit)
        {
            OrbLog.Log(LogType.Push, "Can't schedule notification {0} | It will be happen to far in the future.", notification);
            return;
        }
        OrbLog.Log(LogType.Push, "Scheduling notification - {0}", notification);
        try
        {
            if (await _service.Post(Describe(notification)) is { } id) _register.Put(new(notification.Type, notification.Key, id));
            else OrbLog.LogWarning(LogType.Push, "Schedule notification is failed({0})", notification);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    Dictionary<string, string> Describe(PushNotification notification)
    {
        var type = (int)notification.Type;
        var request = new Dictionary<string, string>
        {
            ["include_player_ids"] = _service.UserId!, ["template_id"] = _config.TemplateScheduleNotification_[type],
            ["send_after"] = TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(notification.DateTime, DateTimeKind.Unspecified),
                Epoch.Device.LocalTimeZone).ToString("F", CultureInfo.InvariantCulture),
        };
        if (notification.Data.Count > 0) request["data"] = JsonSerializer.Serialize(notification.Data);
        if (notification.TimeToLive > 0) request["ttl"] = notification.TimeToLive.ToString(CultureInfo.InvariantCulture);
        if (_config.EnableIntelligentDeliveryScheduleNotification_.GetValueOrDefault(type)) request["delayed_option"] = "last-active";
        return request;
    }

    void Cancel(ScheduledNotification scheduled)
    {
        OrbLog.Log(LogType.Push, "Canceling notification: {0}", scheduled);
        _register.Remove(scheduled.id);
        _service.Cancel(scheduled.id);
    }

    /// <summary>Their keys end in the mission's id. What has no readable one belongs to another mission, for all we know.</summary>
    public void CancelClubMissionsNotifications(ScheduledNotificationType type, long mainMissionLogId)
    {
        foreach (var scheduled in _register.Get(type))
            if (scheduled.key.LastIndexOf("_missionId_", StringComparison.Ordinal) is >= 0 and var at && Is(scheduled.key[(at + 11)..])
                || scheduled.key.LastIndexOf("_id_", StringComparison.Ordinal) is >= 0 and var other && Is(scheduled.key[(other + 4)..]))
                Cancel(scheduled);

        bool Is(string id) => long.TryParse(id, CultureInfo.InvariantCulture, out var found) && found == mainMissionLogId;
    }
}
