using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.UserConfig.Core.Network.Messages;

namespace Orb.Framework.UserConfig.Core.Models
{
    /// <summary>Remembers when the player last changed each setting.</summary>
    public interface IUserConfigModel
    {
        void UpdateLastModifiedTimestamp(string key, long timestamp);
        bool TryGetLastModifiedTimestampByKey(string key, out long timestamp);
        void Clear();
    }

    public class UserConfigModel : IUserConfigModel
    {
        readonly Dictionary<string, long> _userConfigLastModified = [];

        public void UpdateLastModifiedTimestamp(string key, long timestamp) => _userConfigLastModified[key] = timestamp;
        public bool TryGetLastModifiedTimestampByKey(string key, out long timestamp)
            => _userConfigLastModified.TryGetValue(key, out timestamp);
        public void Clear() => _userConfigLastModified.Clear();
    }
}

namespace Orb.Framework.UserConfig.Core.Delivery
{
    /// <summary>A changed setting on its way to the server.</summary>
    public class UserConfigDto
    {
        public string? Key { get; set; }
        public string? Value { get; set; }

        /// <summary>Unix seconds.</summary>
        public long LastUpdatedTimestamp { get; set; }
        public bool IsCommon { get; set; }
    }

    public interface IUserConfigMessageTransmitter
    {
        void Enqueue(UserConfigDto dto);
    }

    /// <summary>Sends every change at once.</summary>
    public class DirectUserConfigMessageTransmitter(IMessageNotifySender _messageNotifySender) : IUserConfigMessageTransmitter
    {
        public void Enqueue(UserConfigDto dto)
        {
            var message = _messageNotifySender.GetMessage<UserConfigNotify>();
            (message.Key, message.Value, message.IsCommon) = (dto.Key, dto.Value, dto.IsCommon);
            _messageNotifySender.Send(message);
        }
    }
}

namespace Orb.Framework.UserConfig.Signals
{
    /// <summary>The server has loaded the player: what he changes from now on is kept.</summary>
    public class ClientLoadedSignal : Signal
    {
        /// <summary>The server took up an earlier session.</summary>
        public bool RestoreGame { get; set; }

        public override void Clear() => RestoreGame = false;
    }

    /// <summary>A change that waited on the device since the last run.</summary>
    public class UserConfigReadFromLocalStorageSignal : Signal
    {
        public string Key { get; set; } = "";
        public string? Value { get; set; }

        public override void Clear() => (Key, Value) = ("", null);
    }
}
