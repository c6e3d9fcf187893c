using System.Text.Json;
using Orb.Common.Push;
using Orb.Framework.Notifications.Domains;

// For devices that show notices by themselves, whether or not the game runs. The game binds none of this.
namespace Orb.Framework.Notifications.Providers
{
    /// <summary>Says why the game wants something, before the device asks.</summary>
    public interface IRationaleWindowProvider
    {
        /// <summary>False when the player won't hear of it.</summary>
        Task<bool> ShowRationaleWindow();
    }

    public class AndroidPermissionsRequestProvider(
        IDevicePermissions _device,
        IRationaleWindowProvider? _rationale = null) : IPermissionsRequestProvider
    {
        const string NotificationPermission = "android.permission.POST_NOTIFICATIONS";

        /// <summary>Older devices have granted it from the start.</summary>
        public async Task<bool> RequestPermission()
        {
            if (_device.IsGranted(NotificationPermission)) return true;
            if (_rationale != null && _device.NeedsRationale(NotificationPermission)
                && !await _rationale.ShowRationaleWindow()) return false;
            var answer = new TaskCompletionSource<bool>();
            _device.Request(NotificationPermission, answer.SetResult);
            return await answer.Task;
        }
    }
}

namespace Orb.Framework.Notifications.Adapters.Local
{
    /// <summary>A notice as the device knows it.</summary>
    public record DeviceNotification(
        string Title,
        string Text,
        DateTime FireTime,
        string IntentData,
        string Channel,
        int Id = 0);

    public interface IDeviceNotifications
    {
        /// <summary>The one that has opened the game.</summary>
        DeviceNotification? LastOpened { get; }

        /// <summary>Its number, never 0.</summary>
        int Schedule(DeviceNotification notification);
        void Cancel(int id);
        void CancelAll();
        void ClearDisplayed();
        bool HasChannel(string id);
        void RegisterChannel(string id, string name, string description);
    }

    public class AndroidNotificationAdapter(IDeviceNotifications _device) : NotificationAdapter
    {
        const string ChannelId = "channel_id";

        public override PushType PushType => PushType.Local;

        public override void Send(Notification notification)
        {
            var data = JsonSerializer.Serialize(notification.AdditionalData);
            var id = _device.Schedule(new(notification.Title, notification.Content, notification.DateTime, data, ChannelId));
            notification.Id = id.ToString();
        }

        public override void Cancel(string id)
        {
            if (int.TryParse(id, out var number) && number != 0) _device.Cancel(number);
        }

        public override void CancelAll() => _device.CancelAll();
        public override void ClearAll() => _device.ClearDisplayed();

        public override Notification? GetOpenedNotification()
        {
            if (_device.LastOpened is not { Channel: ChannelId } opened) return null;
            return new()
            {
                Type = PushType, Id = opened.Id.ToString(), Title = opened.Title, Content = opened.Text,
                DateTime = opened.FireTime,
                AdditionalData = JsonSerializer.Deserialize<Dictionary<string, string>>(opened.IntentData) ?? [],
            };
        }

        public override void Activate()
        {
            if (_device.HasChannel(ChannelId)) return;
            _device.RegisterChannel(ChannelId, "Default Channel", "Generic notifications");
        }
    }

    public class AndroidNotificationsFactory(IDeviceNotifications _device) : INotificationsFactory
    {
        public INotificationAdapter GetAdapter() => new AndroidNotificationAdapter(_device);
    }
}
