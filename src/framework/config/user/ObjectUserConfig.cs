using System.Text.Json;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Messages;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.UserConfig.Core.Delivery;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.Core.Network.Messages;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.UserConfig.Signals;
using R3;

namespace Orb.Framework.UserConfig.ObjectBased.Config
{
    public interface IObjectUserConfig
    {
        /// <summary>Has the server keep the object after its members were changed.</summary>
        void Save();
    }

    public interface IObjectUserConfig<T> : IObjectUserConfig
    {
        event Action<T>? DataUpdatedEvent;
        T Data { get; }

        /// <summary>Replaces the object, and has the server keep it if it says something else.</summary>
        void Set(T data);
    }

    /// <summary>A small object that the server keeps for the player, under the name of its class.</summary>
    public class ObjectUserConfig<T> : IObjectUserConfig<T>, IDisposable, IClearable where T : class, new()
    {
        static readonly JsonSerializerOptions json = new() { IncludeFields = true };

        readonly IMessageSubscriber _messageSubscriber;
        readonly ISignalSubscriber _signalSubscriber;
        readonly IUserConfigModel _userConfigModel;
        readonly IUserConfigMessageTransmitter _userConfigMessageTransmitter;
        readonly string _key = typeof(T).Name;
        T _data = new();

        public ObjectUserConfig(IMessageSubscriber messageSubscriber, ISignalSubscriber signalSubscriber, IUserConfigModel userConfigModel,
            IUserConfigMessageTransmitter userConfigMessageTransmitter)
        {
            _messageSubscriber = messageSubscriber;
            _signalSubscriber = signalSubscriber;
            _userConfigModel = userConfigModel;
            _userConfigMessageTransmitter = userConfigMessageTransmitter;
            _messageSubscriber.Subscribe<UserConfigSync>(OnUserConfigSync);
            _messageSubscriber.Subscribe<ParamSync>(OnParamSync);
            _signalSubscriber.Subscribe<UserConfigReadFromLocalStorageSignal>(OnUserConfigReadFromLocalStorageSignal);
        }

        public event Action<T>? DataUpdatedEvent;

        public T Data
        {
            get => _data;
            private set
            {
                _data = value;
                DataUpdatedEvent?.Invoke(value);
            }
        }

        public void Set(T data)
        {
            var (before, after) = (Text(_data), Text(data));
            Data = data;
            if (before != after) Send(after);
        }

        public void Save()
        {
            Send(Text(_data));
            DataUpdatedEvent?.Invoke(_data);
        }

        /// <summary>The server keeps its copy for the next sign-in.</summary>
        public void Clear() => Data = new T();

        public void Dispose()
        {
            _messageSubscriber.UnsubscribeAll(this);
            _signalSubscriber.UnsubscribeAll(this);
        }

        void OnUserConfigSync(UserConfigSync message) => Take(message.Key, message.Value);
        void OnParamSync(ParamSync message) => Take(message.Key, message.Value);
        void OnUserConfigReadFromLocalStorageSignal(UserConfigReadFromLocalStorageSignal signal) => Take(signal.Key, signal.Value);

        void Take(string? key, string? value)
        {
            if (key != _key) return;
            T? received = null;
            try { received = JsonSerializer.Deserialize<T>(value ?? "", json); }
            catch (JsonException e) { OrbLog.LogError(LogType.UserConfig, "{0} can't be read: {1}", key, e.Message); }
            if (received != null) Data = received;
        }

        static string Text(T data) => JsonSerializer.Serialize(data, json);

        void Send(string value)
        {
            _userConfigModel.UpdateLastModifiedTimestamp(_key, Epoch.Current);
            _userConfigMessageTransmitter.Enqueue(new() { Key = _key, Value = value, LastUpdatedTimestamp = Epoch.Current });
        }
    }
}

namespace Orb.Framework.SharedUserConfigs
{
    public class LoginPropertyUserConfig : PropertyUserConfig
    {
        /// <summary>How often the player has started the application.</summary>
        [UserConfigProperty("USER_CFG_APP_LAUNCH_COUNT", false, false)] public ReactiveProperty<int> AppLaunchCount { get; } = new(0);
    }
}
