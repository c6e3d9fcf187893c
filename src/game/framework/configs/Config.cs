namespace Orb.Framework.Core.ConfigParser
{
    /// <summary>Names the setting that fills a property.</summary>
    public abstract class BaseConfigAttribute : Attribute
    {
        public string Name { get; set; } = "";

        /// <summary>The property collects all settings whose names go on with a number, which is the place in the list or map.</summary>
        public bool AggregateByPrefix { get; set; }
    }
}

namespace Orb.Framework.Configs.Configs
{
    [AttributeUsage(AttributeTargets.Property)]
    public sealed class ConfigAttribute : Core.ConfigParser.BaseConfigAttribute;

    /// <summary>Marks every object that holds settings of the server.</summary>
    public interface IConfig;

    /// <summary>A feature's settings: public properties with a <see cref="ConfigAttribute"/> and their defaults. Nothing else is to be registered.</summary>
    public abstract class Config : IConfig;
}
