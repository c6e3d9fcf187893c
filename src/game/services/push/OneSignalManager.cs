namespace Orb.Common.Push;

/// <summary>Notices that reach the player while the game is closed.</summary>
public class OneSignalManager
{
    /// <summary>The player has answered notices that still wait to be acted on.</summary>
    public virtual bool IsQueueNotEmpty => false;

    public virtual void Create() { }
    public virtual void InitInOrbaltAPI() { }
    public virtual void ProcessMessagesInQueue() { }

    public virtual void ScheduleNotification(PushNotification notification) { }

    /// <summary>For each type of these, what was scheduled before and isn't among them falls away.</summary>
    public virtual void ScheduleNotifications(IReadOnlyList<PushNotification> notifications) { }

    public virtual void ScheduleNotificationImmediately(PushNotification notification) { }
    public virtual void CancelNotifications(ScheduledNotificationType type) { }

    /// <summary>Of this type, those about one mission of a clan.</summary>
    public virtual void CancelClubMissionsNotifications(ScheduledNotificationType type, long mainMissionLogId) { }
}
