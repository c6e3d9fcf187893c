using System.Text.Json;
using Orb.Framework.Analytics.UserSession.Network.Messages;
using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.SharedModels.Login;

// Milestones of a player's first session, for the game server.
namespace Orb.Framework.Analytics.UserSession.Delivery
{
    public record EventDto(string? EventName, string? EventType, string? EventSubType, string? EventSubSubType, string? EventClientData);

    public interface INetworkMessageTransmitter
    {
        /// <summary>Sends it as soon as the player is signed in, perhaps in a later session.</summary>
        void Enqueue(EventDto data);
    }

    /// <summary>Sends one event in each frame. What could not be sent outlasts the application in a file.</summary>
    public class NetworkMessageTransmitter : INetworkMessageTransmitter, IInitializable, IDisposable, ITickable, IApplicationPauseHandler
    {
        public const string FileName = "UserSessionEventQueue";

        readonly string _filePath = DataFolder.Of(FileName);
        readonly Queue<EventDto> _messageQueue = [];
        [Inject] readonly ISharedLoginModel _sharedLoginModel = null!;
        [Inject] readonly IMessageNotifySender _notifySender = null!;

        public void Enqueue(EventDto data) => _messageQueue.Enqueue(data);

        public void Initialize()
        {
            if (!File.Exists(_filePath)) return;
            try
            {
                foreach (var line in File.ReadLines(_filePath))
                    _messageQueue.Enqueue(JsonSerializer.Deserialize<EventDto>(line) ?? throw new JsonException("An event is missing."));
                DataFolder.Delete(_filePath);
            }
            catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException) { OrbLog.LogException(e); }
        }

        public void Tick()
        {
            if (_sharedLoginModel.State.Value != LoginState.SignedInGameServerIdle || !_messageQueue.TryDequeue(out var data)) return;
            var message = _notifySender.GetMessage<UserSessionEventNotify>();
            (message.EventName, message.EventType, message.EventSubType) =
                (Filled(data.EventName), Filled(data.EventType), Filled(data.EventSubType));
            (message.EventSubSubType, message.EventClientData) = (Filled(data.EventSubSubType), Filled(data.EventClientData));
            _notifySender.Send(message);
        }

        static string? Filled(string? text) => string.IsNullOrWhiteSpace(text) ? null : text;

        public void OnPauseEnter() => Save();
        public void OnPauseExit() { }
        public void Dispose() => Save();

        void Save()
        {
            try
            {
                if (_messageQueue.Count > 0)
                    DataFolder.Write(_filePath, string.Concat(_messageQueue.Select(e => JsonSerializer.Serialize(e) + "\n")));
                else if (File.Exists(_filePath)) DataFolder.Delete(_filePath);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { OrbLog.LogException(e); }
        }
    }
}

namespace Orb.Framework.Analytics.UserSession.Network.Messages
{
    public class UserSessionEventNotify : Message, IMessageNotify
    {
        public string? EventName, EventType, EventSubType, EventSubSubType, EventClientData;

        public override void Clear() => EventName = EventType = EventSubType = EventSubSubType = EventClientData = null;
    }
}

namespace Orb.Framework.Analytics.UserSession.Network.Handlers
{
    public class UserSessionEventNotifyHandler()
        : PlatformNotifyHandler<Messages.UserSessionEventNotify, CUserSessionEvent>(Protocol.C_USER_SESSION_EVENT)
    {
        protected override void Fill(CUserSessionEvent to, Messages.UserSessionEventNotify from)
        {
            to.eventName = from.EventName;
            to.eventType = from.EventType;
            to.eventSubType = from.EventSubType;
            to.eventSubSubType = from.EventSubSubType;
            to.eventClientData = from.EventClientData;
        }
    }
}

namespace Orb.Framework.Analytics.UserSession
{
    public class UserSessionAnalyticsInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<Delivery.NetworkMessageTransmitter>();
    }
}
