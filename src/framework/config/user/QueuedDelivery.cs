using System.Globalization;
using System.Text.Json;
using Orb.Framework.Clearable;
using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.Core.Extensions;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.Core.Delivery.ConnectionStrategy;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.Core.Network.Messages;
using Orb.Framework.UserConfig.Core.Serializers;
using Orb.Framework.UserConfig.Signals;
using R3;

// The other way of the player's changed settings to the server, for a game that is also played offline. Bind these three
// in place of the direct transmitter.
namespace Orb.Framework.UserConfig.Core.Delivery.ConnectionStrategy
{
    public interface IConnectionStrategy
    {
        bool IsConnected { get; set; }
    }
}

namespace Orb.Framework.UserConfig.Core.Serializers
{
    public interface IUserConfigValueSerializer
    {
        string Serialize(string? value, long timestamp);
        bool TryDeserialize(string paramValue, out string value, out long timestamp);
    }

    /// <summary>Appends the time of the change: "True|100|".</summary>
    public class UserConfigValueSerializer : IUserConfigValueSerializer
    {
        const char TimestampSeparator = '|';

        public string Serialize(string? value, long timestamp) => string.Create(CultureInfo.InvariantCulture,
            $"{value.NullIfWhiteSpace()}{TimestampSeparator}{timestamp}{TimestampSeparator}");

        public bool TryDeserialize(string paramValue, out string value, out long timestamp)
        {
            var pieces = paramValue.Split(TimestampSeparator);
            if (pieces.Length < 3 || !long.TryParse(pieces[^2], CultureInfo.InvariantCulture, out timestamp))
            {
                (value, timestamp) = (paramValue, 0);
                return false;
            }
            value = string.Join(TimestampSeparator, pieces[..^2]);
            return true;
        }
    }
}

namespace Orb.Framework.UserConfig.Core.Delivery
{
    /// <summary>Keeps changes until the player is connected, also between runs, and then sends one in each frame.</summary>
    public class UserConfigMessageTransmitter(
        IConnectionStrategy _connectionStrategy,
        IMessageNotifySender _notifySender,
        ISignalSender _signalSender,
        IUserConfigModel _userConfigModel,
        IUserConfigValueSerializer _userConfigValueSerializer) : IUserConfigMessageTransmitter, IInitializable, IDisposable, ITickable,
        IApplicationPauseHandler, IClearable
    {
        readonly string _filePath = DataFolder.Of("UserConfigQueue");
        readonly Queue<UserConfigDto> _messageQueue = [];

        public void Initialize()
        {
            if (!File.Exists(_filePath)) return;
            try
            {
                foreach (var line in File.ReadAllLines(_filePath)) Restore(line);
                DataFolder.Delete(_filePath);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { OrbLog.LogException(e); }
        }

        /// <summary>One damaged line costs no other.</summary>
        void Restore(string line)
        {
            UserConfigDto? dto = null;
            try { dto = JsonSerializer.Deserialize<UserConfigDto>(line); }
            catch (JsonException e) { OrbLog.LogException(e); }
            if (string.IsNullOrEmpty(dto?.Key)) return;
            _messageQueue.Enqueue(dto);
            var signal = _signalSender.GetSignal<UserConfigReadFromLocalStorageSignal>();
            (signal.Key, signal.Value) = (dto.Key, dto.Value);
            _signalSender.Send(signal);
        }

        public void Enqueue(UserConfigDto dto) => _messageQueue.Enqueue(dto);

        public void Tick()
        {
            if (!_connectionStrategy.IsConnected || !_messageQueue.TryDequeue(out var dto)) return;
            // A later change of the same setting is waiting.
            if (_userConfigModel.TryGetLastModifiedTimestampByKey(dto.Key!, out var latest) && latest > dto.LastUpdatedTimestamp) return;
            var message = _notifySender.GetMessage<UserConfigNotify>();
            (message.Key, message.Value, message.IsCommon) = (dto.Key.NullIfWhiteSpace(),
                _userConfigValueSerializer.Serialize(dto.Value, dto.LastUpdatedTimestamp), dto.IsCommon);
            _notifySender.Send(message);
        }

        public void OnPauseEnter() => SaveQueue();
        public void OnPauseExit() { }
        public void Dispose() => SaveQueue();

        /// <summary>What one player changed is nothing to the next.</summary>
        public void Clear() => _messageQueue.Clear();

        void SaveQueue()
        {
            try
            {
                if (_messageQueue.Count == 0) DataFolder.Delete(_filePath);
                else DataFolder.Write(_filePath, string.Concat(_messageQueue.Select(dto => JsonSerializer.Serialize(dto) + "\n")));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { OrbLog.LogException(e); }
        }
    }
}
