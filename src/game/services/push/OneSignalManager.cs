using System.Collections;
using Orb.Bingo.Shop;
using Orb.Bingo.Toast;
using Orb.Common.Client;
using Orb.Common.Clan;
using Orb.Common.Room;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Notifications.Data;
using Orb.Framework.Notifications.Proxy;
using Orb.Game;
using static Orb.Common.Client.Features;

namespace Orb.Common.Push;

public enum LogType { Push = 0 }

/// <summary>The player has followed a notice into the game.</summary>
public class OpenedFromNotificationSignal : Signal;

/// <summary>
/// Notices that reach the player while the game is closed. They come from a push service; here the client itself asks for those that are
/// due, and shows them. Until <see cref="Create"/> everything is passed over.
/// </summary>
public class OneSignalManager
{
    const double DuePause = 10;

    readonly List<CGetPushActions> pushDataKeyMessagesQueue = [];
    OneSignalConfig _config = null!;
    PushService? _service;
    NotificationScheduler? _scheduler;

    /// <summary>The player has answered notices that still wait to be acted on.</summary>
    public virtual bool IsQueueNotEmpty => _service != null && pushDataKeyMessagesQueue.Count > 0;

    public bool Inited => _service != null;

    /// <summary>This device at the push service.</summary>
    public string? OneSignalUserId => _service?.UserId;

    public virtual void Create()
    {
        _config = Service<OneSignalConfig>();
        _service = new PushService(_config);
        _scheduler = new NotificationScheduler(new ScheduledNotificationRegister(), _config, _service);
        Service<IMessageSubscriber>().Subscribe<SLoadedSync>(_ => Service<PermissionRequests>().AskNotificationsPermissions());
        Env.StartCoroutine(Listen(GameApp.Current.Options.Push));
    }

    /// <param name="opened">The notice that has started the game.</param>
    IEnumerator Listen(string? opened)
    {
        // The server tells where the service is.
        while (!Env.Exists("ONESIGNAL_NOTIFICATIONS_API_URL")) yield return null;
        if (opened != null && !GameApp.Current.PushOpened)
        {
            GameApp.Current.PushOpened = true;
            var found = _service!.Find(opened);
            yield return found;
            if (found.Result is { } push) Open(push, push.buttons.FirstOrDefault());
        }
        while (true)
        {
            if (Pane.IsInitAndReadyForAction)
            {
                var due = _service!.Due();
                yield return due;
                foreach (var push in due.Result.Where(p => !LeadsHere(p)))
                    Service<IToastManager>().OpenToast(new PushToastOpenData(push, button => Open(push, button)));
            }
            yield return Wait.RealSeconds(DuePause);
        }
    }

    /// <summary>Nobody needs to be called to a room in which he sits.</summary>
    static bool LeadsHere(ReceivedPush push)
        => push.data.GetValueOrDefault("room_port") == $"{Rooms.CurrentPort}" && Pane.IsScreenGameVisible;

    void Open(ReceivedPush push, PushButton? button) => HandleNotificationOpened(button?.id, push.data);

    // ---- scheduling

    public virtual void ScheduleNotification(PushNotification notification) => ScheduleNotifications([notification]);

    /// <summary>For each type of these, what was scheduled before and isn't among them falls away.</summary>
    public virtual void ScheduleNotifications(IReadOnlyList<PushNotification> notifications) => _scheduler?.Schedule(notifications);

    public virtual void ScheduleNotificationImmediately(PushNotification notification) => _scheduler?.ScheduleImmediately(notification);
    public virtual void CancelNotifications(ScheduledNotificationType type) => _scheduler?.CancelNotifications(type);

    /// <summary>Of this type, those about one mission of a clan.</summary>
    public virtual void CancelClubMissionsNotifications(ScheduledNotificationType type, long mainMissionLogId)
        => _scheduler?.CancelClubMissionsNotifications(type, mainMissionLogId);

    /// <summary>Before the player chooses one of his pictures.</summary>
    public virtual void AskImagesPermissions() => Service<PermissionRequests>().AskImagesPermissions();

    /// <summary>Tells the operator which device is the player's.</summary>
    public virtual void InitInOrbaltAPI()
    {
        if (_service?.UserId is not { } id) return;
        var request = Signals.GetSignal<ExternalIdentifiersRequest>();
        (request.Identifier, request.ApiExternalIdentifiers) = (id, OrbaltApiExternalIdentifiers.oneSignal);
        Signals.Send(request);
    }

    // ---- answers

    /// <param name="button">The button that the player has pressed, if any.</param>
    public void HandleNotificationOpened(string? button, IReadOnlyDictionary<string, string>? data)
    {
        var startsGame = !Pane.Initialized;
        Signals.SendEmpty<OpenedFromNotificationSignal>();
        if (data?.GetValueOrDefault("pdk") is { } key)
        {
            if (string.IsNullOrEmpty(UserName.Name)) pushDataKeyMessagesQueue.Add(new CGetPushActions(key, false, ""));
            else Env.GetClient().AddMsg(new CGetPushActions(key, true, UserName.Name));
        }
        if (button == null) return;
        OrbLog.Log(LogType.Push, "Pressed ButtonId: {0}", button);
        Env.GetClient().parentBehaviour.AppWasOpenFromActionButton(button);
        Env.GetClient().RunAfterPostActions(() => HandleActionButtonTriggered(button, data), startsGame);
    }

    void HandleActionButtonTriggered(string button, IReadOnlyDictionary<string, string>? data)
    {
        bool Is(string id) => id.Equals(button, StringComparison.OrdinalIgnoreCase);
        if (Is(_config.OpenClubMissionTabActionId)) Service<IClansManager>().ShowClanDialog(WindowClansController.States.Missions);
        else if (Is(_config.OpenShopOnVipTabActionId)) Shop.ShowShop(ShopTab.Membership);
        else if (!Is(_config.OpenRoomActionId)) OrbLog.LogError(LogType.Push, "don't know action {0}", button);
        else if (long.TryParse(data?.GetValueOrDefault("room_port"), out var port)) Env.GetClient().RunInLobby(() => JoinRoom((int)port));
        else OrbLog.LogWarning(LogType.Push, "Could not find the key 'room_port' in additionalData!");
    }

    static void JoinRoom(int port)
    {
        var signal = Signals.GetSignal<JoinRoomSignal>();
        (signal.Port, signal.NeedToSwitchRoom) = (port, true);
        Signals.Send(signal);
    }

    /// <summary>The server then sends the player where the notice leads, instead of suggesting a room.</summary>
    public virtual void ProcessMessagesInQueue()
    {
        foreach (var message in pushDataKeyMessagesQueue)
        {
            message.userName = UserName.Name;
            Env.GetClient().AddMsg(message);
        }
        pushDataKeyMessagesQueue.Clear();
    }
}
