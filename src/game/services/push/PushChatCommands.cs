using Orb.Common.Chat.Command;

namespace Orb.Common.Push;

public class ChatCommandOneSignalInfo(OneSignalManager _pushManager) : ChatCommand(["osi", "oneSignalInfo"], ["/osi"],
    "Displays a message with your current OneSignal ID of the current player.", Flags.Employee)
{
    protected override void Run(string[] words) => Reply(_pushManager.OneSignalUserId is { } id
        ? $"OneSignalUserId: {id} | Subscribed ? {_pushManager.Inited}"
        : $"No OneSignal Id found. OneSignal inited? {_pushManager.Inited}");
}

public class ChatCommandTestRemoteNotification(OneSignalManager _pushManager, OneSignalConfig _config)
    : ChatCommand(["tn", "testNotification"], ["/tn"], "Launch OneSignal test notification.", Flags.Employee)
{
    protected override void Run(string[] words) => _pushManager.ScheduleNotification(new TestRemoteNotification(_config));
}

public class ChatCommandCancelRemoteNotification(OneSignalManager _pushManager)
    : ChatCommand(["ctn", "cancelTestNotification"], ["/ctn"], "Cancel OneSignal test notification with id 20.", Flags.Admin)
{
    protected override void Run(string[] words)
        => _pushManager.CancelNotifications(ScheduledNotificationType.TEST_SCHEDULE_NOTIFICATION_ID);
}
