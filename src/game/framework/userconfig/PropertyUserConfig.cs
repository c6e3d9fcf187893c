namespace Orb.Framework.UserConfig.PropertyBased
{
    /// <summary>On an observable property of a settings class: the key under which the server keeps it for the player.</summary>
    [AttributeUsage(AttributeTargets.Property)]
    public class UserConfigPropertyAttribute(string propertyName, bool isCommon, bool aggregateByPrefix) : Attribute
    {
        public string Name { get; } = propertyName;
        public bool IsCommon { get; } = isCommon;
        public bool AggregateByPrefix { get; } = aggregateByPrefix;
    }
}

namespace Orb.Framework.UserConfig.PropertyBased.Config
{
    public interface IPropertyUserConfig;

    /// <summary>The player's own settings for one feature.</summary>
    public abstract class PropertyUserConfig : IPropertyUserConfig;
}
