using System.Globalization;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Bingo.BingoParty.Mobile.Notifications;

/// <summary>Calls the player back to the party for which he has bought cards, just before it begins.</summary>
public class BingoPartyParticipationPushNotification : PushNotification
{
    public const string KEY_DATE_TIME_FORMAT = "g";

    public BingoPartyParticipationPushNotification(int remainingSeconds, int roomPort, OneSignalConfig config) : base(
        ScheduledNotificationType.BINGO_PARTY_PARTICIPATE_NOTIFICATION_ID)
    {
        DateTime = Epoch.Device.GetLocalNow().DateTime
            .AddSeconds(remainingSeconds - config.RemoteScheduleNotification_.GetValueOrDefault((int)Type));
        Data["room_port"] = roomPort;
        Key = string.Create(CultureInfo.InvariantCulture,
            $"PARTY_{DateTime.ToString(KEY_DATE_TIME_FORMAT, CultureInfo.InvariantCulture)}_port_{roomPort}");
    }
}
