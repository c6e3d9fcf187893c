using System.Text.Json;
using Orb.Framework.Configs.Messages;
using Orb.Framework.Core.ConfigParser;
using Orb.Framework.Core.ConfigParser.Mappers;
using Orb.Framework.Core.ConfigParser.TypeHandlers;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.Core.Network.Messages;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.UserConfig.PropertyBased.Signals;
using Orb.Framework.UserConfig.Signals;
using R3;

// The way of the player's settings from the server into the objects of the features.
namespace Orb.Framework.UserConfig.PropertyBased;

public interface IUserConfigFactory
{
    /// <summary>The properties that a setting goes to.</summary>
    IReadOnlyList<ParamContainer> GetParamContainer(string key);
}

public class UserConfigFactory : IUserConfigFactory, IInitializable
{
    [Inject] readonly IReadOnlyList<IPropertyUserConfig> _userConfigs = [];
    [Inject] readonly IReadOnlyList<ITypeHandler> _typeHandlers = [];
    readonly Dictionary<string, List<ParamContainer>> _propertyInfos = [];

    public IReadOnlyList<ParamContainer> GetParamContainer(string key) => _propertyInfos.GetValueOrDefault(key) ?? [];

    public void Initialize()
    {
        foreach (var config in _userConfigs)
            foreach (var property in PropertyAccessor.Of(config.GetType()))
            {
                var key = property.Attribute.Name;
                var handler = _typeHandlers.FirstOrDefault(h => !h.IsAggregator && h.IsValid(property.Type));
                if (property.Attribute.AggregateByPrefix)
                    OrbLog.LogWarning(LogType.UserConfig, "Key: '{0}': Aggregated parameters not implemented in User Config", key);
                else if (handler == null)
                    OrbLog.LogError(LogType.UserConfig, "key {0} No type handler. For type {1}", key, property.Type.FullName);
                else if (_propertyInfos.TryGetValue(key, out var list)) list.Add(new(property, handler, config));
                else _propertyInfos[key] = [new(property, handler, config)];
            }
    }
}

public interface IUserConfigMapper : IConfigMapper;

public class UserConfigMapper : ConfigMapper, IUserConfigMapper
{
    [Inject] readonly IUserConfigFactory _userConfigFactory = null!;

    protected override IEnumerable<ParamContainer> Find(string key) =>
        key.StartsWith("USER_CFG_", StringComparison.Ordinal) ? _userConfigFactory.GetParamContainer(key) : [];
}

/// <summary>The settings come as messages of their own, and among those of the server.</summary>
public class UserConfigListener : IInitializable, IDisposable
{
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IUserConfigMapper _configMapper = null!;

    public void Initialize()
    {
        _messageSubscriber.Subscribe<UserConfigSync>(OnUserConfigSync);
        _messageSubscriber.Subscribe<ParamSync>(OnParamSync);
        _signalSubscriber.Subscribe<UserConfigReadFromLocalStorageSignal>(OnUserConfigReadFromLocalStorageSignal);
    }

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _signalSubscriber.UnsubscribeAll(this);
    }

    void OnUserConfigSync(UserConfigSync message) => _configMapper.Process(message.Key!, message.Value);
    void OnParamSync(ParamSync message) => _configMapper.Process(message.Key, message.Value);
    void OnUserConfigReadFromLocalStorageSignal(UserConfigReadFromLocalStorageSignal signal)
        => _configMapper.Process(signal.Key, signal.Value);
}

/// <summary>For observable values of a type without a parser.</summary>
public class ReactiveJsonTypeHandler<T>(IParserFactory parserFactory) : TypeHandler(parserFactory)
{
    public override bool IsValid(Type type) => typeof(ReactiveProperty<T>).IsAssignableFrom(type);

    public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
    {
        try
        {
            if (property.GetValue(holder) is ReactiveProperty<T> reactive) reactive.Value = JsonSerializer.Deserialize<T>(paramValue)!;
            else
                OrbLog.LogError(LogType.UserConfig,
                    $"{property.Name} in {holder.GetType().FullName} is not a reactive property of {typeof(T)}");
        }
        catch (JsonException e)
        {
            OrbLog.LogError(LogType.UserConfig, "Key = {0}. Failed to parse as {1}: {2}", key, typeof(T), e.Message);
        }
    }

    public override void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty)
    {
        if (property.GetValue(holder) is ReactiveProperty<T> reactive && sourceProperty is ReactiveProperty<T> source)
            reactive.Value = source.Value;
    }
}

public class UserConfigValuesResetter : ValuesResetter
{
    [Inject] readonly IReadOnlyList<IPropertyUserConfig> _configs = [];
    [Inject] readonly IUserConfigMapper _configMapper = null!;
    [Inject] readonly IUserConfigModel _userConfigModel = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    protected override void ResetValues()
    {
        _signalSender.SendEmpty<UserConfigResettingStartedSignal>();
        Reset(_configs, _configMapper, LogType.UserConfig);
        _userConfigModel.Clear();
    }
}
