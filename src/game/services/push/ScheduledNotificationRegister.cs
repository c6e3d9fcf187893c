using System.Text.Json;

namespace Orb.Common.Push;

/// <summary>A notice that the push service has taken, under its id there.</summary>
public record ScheduledNotification(ScheduledNotificationType type, string key, string id);

public record ScheduledNotificationsInfo(List<ScheduledNotification> list);

/// <summary>Remembers over restarts what is scheduled.</summary>
public class ScheduledNotificationRegister
{
    const string SCHEDULED_NOTIFICATIONS_INFO_KEY = "scheduled_notification_list";

    readonly List<ScheduledNotification> scheduledNotifications = Load();

    static List<ScheduledNotification> Load()
    {
        var stored = Preferences.GetText(SCHEDULED_NOTIFICATIONS_INFO_KEY);
        try { return stored == "" ? [] : JsonSerializer.Deserialize<ScheduledNotificationsInfo>(stored)?.list ?? []; }
        catch (JsonException e)
        {
            OrbLog.LogException(e);
            return [];
        }
    }

    void Save() => Preferences.Set(SCHEDULED_NOTIFICATIONS_INFO_KEY, JsonSerializer.Serialize(new ScheduledNotificationsInfo(scheduledNotifications)));

    public void Put(ScheduledNotification notification)
    {
        scheduledNotifications.Add(notification);
        Save();
    }

    public void Remove(string id)
    {
        var at = scheduledNotifications.FindIndex(n => n.id == id);
        if (at < 0) return;
        scheduledNotifications.RemoveAt(at);
        Save();
    }

    public List<ScheduledNotification> Get(ScheduledNotificationType type) => scheduledNotifications.FindAll(n => n.type == type);
    public ScheduledNotification? Get(ScheduledNotificationType type, string key)
        => scheduledNotifications.Find(n => n.type == type && n.key == key);
}
