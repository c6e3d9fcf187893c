/*
 * Brings each received setting to the properties that carry its name. ParamFactory builds a table
 * from names to properties and their handlers once, in its constructor. ParamConfigListener hears
 * ParamSync and calls ParamConfigMapper, which looks the name up in that table and lets the
 * handlers write. ParamValuesResetter sends the defaults through the same mapper, so they reach
 * properties by the same table.
 */
using Orb.Framework.Configs.Configs;
using Orb.Framework.Configs.Messages;
using Orb.Framework.Core.ConfigParser;
using Orb.Framework.Core.ConfigParser.Mappers;
using Orb.Framework.Core.ConfigParser.TypeHandlers;

// The way of the server's settings into the objects of the features.
namespace Orb.Framework.Configs;

public interface IParamFactory
{
    /// <summary>The properties that a setting goes to.</summary>
    IEnumerable<ParamContainer> GetParamContainer(string key);
}

/// <summary>Knows which properties each setting fills, and how.</summary>
public class ParamFactory : IParamFactory
{
    /// <summary>
    /// One name may belong to several properties, also of different classes. Names are compared
    /// exactly, with upper and lower case. An aggregator stands under its prefix without a number.
    /// </summary>
    readonly Dictionary<string, List<ParamContainer>> _propertyInfos = [];

    public ParamFactory(IReadOnlyList<IConfig> configs, IReadOnlyList<ITypeHandler> typeHandlers)
    {
        foreach (var config in configs)
            foreach (var property in PropertyAccessor.Of(config.GetType()))
            {
                var name = property.Attribute.Name;
                // A List<int> fits two handlers, and the aggregator flag decides between them.
                // Where several still fit, the first in the list wins.
                var handler = typeHandlers.FirstOrDefault(h
                    => h.IsAggregator == property.Attribute.AggregateByPrefix && h.IsValid(property.Type));
                // Such a property stays out of the table, so it keeps the value its class gave it.
                if (handler == null) OrbLog.LogError(LogType.Config, "key {0} No type handler. For type {1}", name, property.Type);
                else if (_propertyInfos.TryGetValue(name, out var list)) list.Add(new(property, handler, config));
                else _propertyInfos[name] = [new(property, handler, config)];
            }
    }

    public IEnumerable<ParamContainer> GetParamContainer(string key)
    {
        // Exact matches come first, aggregators among them, which lets a reset by the bare name
        // reach a whole collection. For Bonus12 the search goes on with Bonus and takes only its
        // aggregators.
        foreach (var c in _propertyInfos.GetValueOrDefault(key) ?? []) yield return c;
        var prefix = key.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (prefix.Length == key.Length) yield break;
        foreach (var c in _propertyInfos.GetValueOrDefault(prefix) ?? [])
            if (c.IsAggregator)
                yield return c;
    }
}

public interface IParamConfigMapper : IConfigMapper;

public class ParamConfigMapper(IParamFactory _paramFactory) : ConfigMapper, IParamConfigMapper
{
    protected override IEnumerable<ParamContainer> Find(string key) => _paramFactory.GetParamContainer(key);
}

public class ParamConfigListener : IDisposable
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly IParamConfigMapper _configMapper;

    public ParamConfigListener(IMessageSubscriber messageSubscriber, IParamConfigMapper configMapper)
    {
        (_messageSubscriber, _configMapper) = (messageSubscriber, configMapper);
        // Listening starts with construction, so the object must exist before the first setting
        // arrives.
        _messageSubscriber.Subscribe<ParamSync>(OnParamSync);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);
    void OnParamSync(ParamSync message) => _configMapper.Process(message.Key, message.Value);
}

public class ParamValuesResetter(IReadOnlyList<IConfig> _configs, IParamConfigMapper _configMapper) : ValuesResetter
{
    protected override void ResetValues() => Reset(_configs, _configMapper, LogType.Config);
}
