using System.Globalization;
using System.Text.Json;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Timers;
using Orb.Framework.UserConfig.Core.Delivery;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.PropertyBased.Signals;
using Orb.Framework.UserConfig.Signals;
using R3;

namespace Orb.Framework.UserConfig.PropertyBased.Signals
{
    /// <summary>The settings go back to their defaults, which concerns this device alone.</summary>
    public class UserConfigResettingStartedSignal : Signal;
}

namespace Orb.Framework.UserConfig.PropertyBased.Subscribers
{
    public sealed record SubscribeParameters(object? PropertyObject, string PropertyKey, bool IsCommonProperty);

    public interface ISubscriber
    {
        /// <summary>Follows the property if it is of this subscriber's type.</summary>
        bool TrySubscribeOnPropertySetter(SubscribeParameters parameters, CompositeDisposable compositeDisposable);
    }

    /// <summary>Has the server keep what changes in settings of one type, from the end of loading until the player signs out.</summary>
    public abstract class Subscriber<T> : ISubscriber, IInitializable, IDisposable
    {
        [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
        [Inject] readonly IUserConfigMessageTransmitter _userConfigMessageTransmitter = null!;
        [Inject] readonly IUserConfigModel _userConfigModel = null!;
        bool _subscriberEnabled;

        public virtual void Initialize()
        {
            _signalSubscriber.Subscribe<ClientLoadedSignal>(OnClientLoadedSignal);
            _signalSubscriber.Subscribe<UserConfigResettingStartedSignal>(OnUserConfigResettingStartedSignal);
        }

        public virtual void Dispose() => _signalSubscriber.UnsubscribeAll(this);

        public virtual bool TrySubscribeOnPropertySetter(SubscribeParameters parameters, CompositeDisposable compositeDisposable)
        {
            if (parameters.PropertyObject is not ReactiveProperty<T> property) return false;
            compositeDisposable.Add(property.Skip(1)
                .Subscribe(value => SubscribeOnPropertySetter(parameters.PropertyKey, value, parameters.IsCommonProperty)));
            return true;
        }

        /// <summary>What the server gets.</summary>
        protected abstract string? ConvertValueToString(T value);

        void SubscribeOnPropertySetter(string key, T value, bool isCommonProperty)
        {
            if (!_subscriberEnabled) return;
            _userConfigModel.UpdateLastModifiedTimestamp(key, Epoch.Current);
            _userConfigMessageTransmitter.Enqueue(new()
            { Key = key, Value = ConvertValueToString(value), LastUpdatedTimestamp = Epoch.Current, IsCommon = isCommonProperty });
        }

        void OnClientLoadedSignal(ClientLoadedSignal signal) => _subscriberEnabled = true;
        void OnUserConfigResettingStartedSignal(UserConfigResettingStartedSignal signal) => _subscriberEnabled = false;
    }

    public class BooleanSubscriber : Subscriber<bool>
    {
        protected override string ConvertValueToString(bool value) => value.ToString();
    }

    public class IntSubscriber : Subscriber<int>
    {
        protected override string ConvertValueToString(int value) => value.ToString(CultureInfo.InvariantCulture);
    }

    public class LongSubscriber : Subscriber<long>
    {
        protected override string ConvertValueToString(long value) => value.ToString(CultureInfo.InvariantCulture);
    }

    public class FloatSubscriber : Subscriber<float>
    {
        protected override string ConvertValueToString(float value) => value.ToString(CultureInfo.InvariantCulture);
    }

    public class DoubleSubscriber : Subscriber<double>
    {
        protected override string ConvertValueToString(double value) => value.ToString(CultureInfo.InvariantCulture);
    }

    public class StringSubscriber : Subscriber<string>
    {
        protected override string? ConvertValueToString(string value) => value;
    }

    /// <summary>For any other type.</summary>
    public class JsonSubscriber<T> : Subscriber<T>
    {
        protected override string ConvertValueToString(T value) => JsonSerializer.Serialize(value);
    }
}
