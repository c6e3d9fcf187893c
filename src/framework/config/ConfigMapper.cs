using Orb.Framework.Clearable;
using Orb.Framework.Core.ConfigParser.TypeHandlers;

namespace Orb.Framework.Core.ConfigParser
{
    /// <summary>A property of one settings object with the handler that fills it.</summary>
    public sealed record ParamContainer(PropertyAccessor PropertyInfo, ITypeHandler TypeHandler, object Holder)
    {
        public string Name => PropertyInfo.Attribute.Name;
        public bool IsAggregator => PropertyInfo.Attribute.AggregateByPrefix;
    }

    /// <summary>Puts settings back to what they are without a server, when the player signs out.</summary>
    public abstract class ValuesResetter : IClearable
    {
        public void Clear() => ResetValues();
        protected abstract void ResetValues();

        /// <summary>A new object of each class knows the defaults.</summary>
        protected static void Reset(IEnumerable<object> configs, Mappers.IConfigMapper mapper, Enum logType)
        {
            foreach (var type in configs.Select(c => c.GetType()))
            {
                var source = Activator.CreateInstance(type)!;
                foreach (var property in PropertyAccessor.Of(type))
                    if (property.CanRead) mapper.Reset(property.Attribute.Name, property.GetValue(source));
                    else OrbLog.LogError(logType, $"{property.Name} in {type.Name} has no getter!");
            }
        }
    }
}

namespace Orb.Framework.Core.ConfigParser.Mappers
{
    public interface IConfigMapper
    {
        /// <summary>Offers a received value to all properties of its name.</summary>
        void Process(string key, string? value);

        /// <summary>Gives all properties of a name this default.</summary>
        void Reset(string key, object? sourceProperty);
    }

    public abstract class ConfigMapper : IConfigMapper
    {
        /// <summary>The properties that a value of this name goes to.</summary>
        protected abstract IEnumerable<ParamContainer> Find(string key);

        public void Process(string key, string? value)
        {
            if (value is null or "" or " ") return;
            foreach (var c in Find(key)) c.TypeHandler.Handle(key, c.PropertyInfo, c.Holder, value);
        }

        public void Reset(string key, object? sourceProperty)
        {
            // A name that ends in a number also leads to the list of its prefix, which has a default of its own.
            foreach (var c in Find(key))
                if (c.Name == key)
                    c.TypeHandler.Reset(key, c.PropertyInfo, c.Holder, sourceProperty);
        }
    }
}
