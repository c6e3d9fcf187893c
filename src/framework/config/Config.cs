using Orb.Framework.Core.ConfigParser;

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

namespace Orb.Framework.Configs
{
    /// <summary>Lines about configuration; there are too many of them for the log.</summary>
    public enum LogType { Config = 0, ConfigParam = 1, ConfigMissing = 2 }
}

namespace Orb.Framework.Configs.Configs
{
    [AttributeUsage(AttributeTargets.Property)]
    public sealed class ConfigAttribute : BaseConfigAttribute;

    /// <summary>Marks every object that holds settings of the server.</summary>
    public interface IConfig;

    /// <summary>
    /// A feature's settings: public properties with a <see cref="ConfigAttribute"/> and their defaults. They are numbers, flags
    /// or texts, lists, arrays or maps from number of these, or observable. The class is found and filled by itself.
    /// </summary>
    public abstract class Config : IConfig, IDisposable
    {
        public virtual void Dispose() => OnDispose();
        protected virtual void OnDispose() { }
    }
}
