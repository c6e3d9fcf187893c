using Orb.Framework.Core.ConfigParser;
using Orb.Framework.UserConfig.PropertyBased.Subscribers;
using R3;

namespace Orb.Framework.UserConfig
{
    public enum LogType { UserConfig = 0 }
}

namespace Orb.Framework.UserConfig.PropertyBased
{
    /// <summary>On an observable property of a settings class: the key under which the server keeps it for the player.</summary>
    [AttributeUsage(AttributeTargets.Property)]
    public sealed class UserConfigPropertyAttribute : BaseConfigAttribute
    {
        public UserConfigPropertyAttribute(string propertyName, bool isCommon, bool aggregateByPrefix) =>
            (Name, IsCommon, AggregateByPrefix) = (propertyName, isCommon, aggregateByPrefix);

        /// <summary>The player has the setting in all games.</summary>
        public bool IsCommon { get; }
    }
}

namespace Orb.Framework.UserConfig.PropertyBased.Config
{
    public interface IPropertyUserConfig;

    /// <summary>
    /// The player's own settings for one feature: observable properties that the constructor makes with their defaults, each with a
    /// <see cref="UserConfigPropertyAttribute"/>. Set them, and the server keeps them. The class is found by itself.
    /// </summary>
    public abstract class PropertyUserConfig : IPropertyUserConfig, IInitializable, IDisposable
    {
        [Inject] readonly IReadOnlyList<ISubscriber> _subscribers = [];
        readonly CompositeDisposable _compositeDisposable = [];

        public virtual void Initialize()
        {
            foreach (var property in PropertyAccessor.Of(GetType()))
            {
                var attribute = (UserConfigPropertyAttribute)property.Attribute;
                if (string.IsNullOrEmpty(attribute.Name))
                {
                    OrbLog.LogError(LogType.UserConfig, $"Name of property {property.Name} in config {GetType().Name} is null or empty!");
                    continue;
                }
                var parameters = new SubscribeParameters(property.GetValue(this), attribute.Name, attribute.IsCommon);
                foreach (var subscriber in _subscribers)
                    if (subscriber.TrySubscribeOnPropertySetter(parameters, _compositeDisposable))
                        break;
            }
        }

        public virtual void Dispose() => _compositeDisposable.Dispose();
    }
}
