/*
 * Schedules and cancels the device notices that a clan mission is about to end and that its reward
 * is about to be lost. ClanMissionReminders.Update compares the seconds left with a lead time from
 * the push config, then either hands the push manager a new notification or cancels by type and
 * mission log id. The notification's constructor subtracts the same lead, so the notice comes that
 * long before the event.
 */
using System.Globalization;
using Orb.Common.Missions;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Clan;

/// <summary>A notice about the clan's mission. As long as its time doesn't move, it is the same one.</summary>
public abstract class ClanMissionNotification : PushNotification
{
    const string KEY_DATE_TIME_FORMAT = "g";

    protected ClanMissionNotification(ScheduledNotificationType type, int seconds, OneSignalConfig config, Func<string, string> key) : base(type)
    {
        // With 7200 seconds left and a lead of 1800 the notice is set for 5400 seconds from now. A
        // type without an entry has a lead of 0.
        DateTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(seconds - config.RemoteScheduleNotification_.GetValueOrDefault((int)type));
        // The "g" format stops at minutes, so 14:05:10 and 14:05:50 give the same key. The
        // invariant culture keeps the key independent of the device's language.
        Key = key(DateTime.ToString(KEY_DATE_TIME_FORMAT, CultureInfo.InvariantCulture));
    }
}

public class ClubsMissionAlmostOverNotification(int seconds, long mainMissionLogId, OneSignalConfig config) : ClanMissionNotification(
    ScheduledNotificationType.CLUB_MISSION_ALMOST_OVER_NOTIFICATION_ID, seconds, config, time => $"CMAO_{time}_missionId_{mainMissionLogId}");

public class UnclaimedMissionRewardNotification(int seconds, long mainMissionLogId, OneSignalConfig config) : ClanMissionNotification(
    ScheduledNotificationType.CLUB_MISSION_UNCLAIMED_REWARD_NOTIFICATION_ID, seconds, config,
    time => $"UMR_{time} _missionId_{mainMissionLogId}");

/// <summary>Calls players back who have rowed along: before the race is over, and before its reward is lost.</summary>
public class ClanMissionReminders(OneSignalManager _pushManager, OneSignalConfig _pushConfig)
{
    const ScheduledNotificationType AlmostOver = ScheduledNotificationType.CLUB_MISSION_ALMOST_OVER_NOTIFICATION_ID,
        Unclaimed = ScheduledNotificationType.CLUB_MISSION_UNCLAIMED_REWARD_NOTIFICATION_ID;

    /// <param name="coins">What the race brings by now.</param>
    public void Update(MissionController mission, long coins)
    {
        var (left, log) = (mission.GetRemainingTime(), mission.GetMainMissionLogId());
        // At or below the lead, the constructor's subtraction would give a moment that is now or
        // already past.
        if (left <= Lead(AlmostOver) || mission.IsCompleted) _pushManager.CancelClubMissionsNotifications(AlmostOver, log);
        else _pushManager.ScheduleNotification(new ClubsMissionAlmostOverNotification(left, log, _pushConfig));

        // The expiry time counts from the end of the race: 600 seconds left and 3600 to collect
        // make 4200.
        var untilLost = left + mission.GetRewardExpirationTime();
        if (coins < 1 || untilLost < 1 || !mission.IsCompleted) return;
        if (untilLost > Lead(Unclaimed))
            _pushManager.ScheduleNotification(new UnclaimedMissionRewardNotification(untilLost, log, _pushConfig));
        else CancelUnclaimed(mission);
    }

    public void CancelUnclaimed(MissionController mission)
        => _pushManager.CancelClubMissionsNotifications(Unclaimed, mission.GetMainMissionLogId());

    /// <summary>
    /// This must stay the same lookup as in the notification's constructor, or the checks in Update
    /// would no longer match the scheduled moment.
    /// </summary>
    int Lead(ScheduledNotificationType type) => _pushConfig.RemoteScheduleNotification_.GetValueOrDefault((int)type);
}
