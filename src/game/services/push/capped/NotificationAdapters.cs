using System.Globalization;
using System.Text.Json;
using Orb.Common.Push;
using Orb.Framework.Notifications.Domains;

namespace Orb.Framework.Notifications.Providers
{
    public interface IPermissionsRequestProvider
    {
        Task<bool> RequestPermission();
    }

    /// <summary>A desktop doesn't ask.</summary>
    public class DefaultPermissionsRequestProvider : IPermissionsRequestProvider
    {
        public Task<bool> RequestPermission() => Task.FromResult(true);
    }
}

namespace Orb.Framework.Notifications.Adapters
{
    /// <summary>One way for notices to reach the player.</summary>
    public interface INotificationAdapter
    {
        PushType PushType { get; }
        void Send(Notification notification);
        void Cancel(string id);
        void CancelAll();
        void ClearAll();
        Notification? GetOpenedNotification();

        /// <summary>The player allows notices.</summary>
        void Activate();
    }

    public interface INotificationsFactory
    {
        INotificationAdapter GetAdapter();
    }

    public abstract class NotificationAdapter : INotificationAdapter
    {
        public abstract PushType PushType { get; }
        public virtual void Send(Notification notification) { }
        public virtual void Cancel(string id) { }
        public virtual void CancelAll() { }
        public virtual void ClearAll() { }
        public virtual Notification? GetOpenedNotification() => null;
        public virtual void Activate() { }
    }
}

namespace Orb.Framework.Notifications.Adapters.Remote
{
    /// <summary>Has the push service deliver the notices, in their own words.</summary>
    public class OneSignalNotificationAdapter(IPushService _service) : NotificationAdapter
    {
        const string OpenedPushAlias = "NotificationManagerOpenedPush";

        public override PushType PushType => PushType.Remote;

        public override async void Send(Notification notification)
        {
            static string Words(string text) => JsonSerializer.Serialize(new Dictionary<string, string> { ["en"] = text });
            var request = new Dictionary<string, string>
            {
                ["contents"] = Words(notification.Content), ["headings"] = Words(notification.Title),
                ["include_player_ids"] = _service.UserId ?? "",
                ["send_after"] = notification.DateTime.ToString("F", CultureInfo.InvariantCulture),
            };
            try { notification.Id = await _service.Post(request) ?? ""; }
            catch (Exception e) { OrbLog.LogException(e); }
        }

        public override void Cancel(string id)
        {
            if (id != "") _service.Cancel(id);
        }

        /// <summary>The player has followed a notice. It is kept until somebody asks.</summary>
        public void HandleNotificationOpened(ReceivedPush push) => Preferences.Set(OpenedPushAlias, JsonSerializer.Serialize(push));

        public override Notification? GetOpenedNotification()
        {
            var stored = Preferences.GetText(OpenedPushAlias);
            if (stored == "") return null;
            Preferences.Delete(OpenedPushAlias);
            var push = JsonSerializer.Deserialize<ReceivedPush>(stored)!;
            return new() { Type = PushType, Id = push.id, Title = push.title, Content = push.body, AdditionalData = push.data };
        }
    }

    public class OneSignalNotificationsFactory(IPushService _service) : INotificationsFactory
    {
        readonly OneSignalNotificationAdapter _adapter = new(_service);
        public INotificationAdapter GetAdapter() => _adapter;
    }
}

namespace Orb.Framework.Notifications.Installers
{
    /// <summary>For a game that wants a cap on its notices. It also binds its settings and the ways of delivery.</summary>
    public class NotificationsInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Queue.NotificationQueue>();
            Container.Bind<Providers.DefaultPermissionsRequestProvider>();
            Container.Bind<Managers.NotificationManager>();
        }
    }
}
