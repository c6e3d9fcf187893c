using Orb.Framework.Core.ConfigParser;
using Orb.Framework.Core.ConfigParser.TypeHandlers;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers;
using Orb.Framework.UserConfig.Core.Delivery;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.UserConfig.PropertyBased.Subscribers;
using R3;

namespace Orb.Framework.UserConfig.PropertyBased.Installers;

/// <summary>Binds all objects of the player's settings, what fills them and what keeps their changes.</summary>
public class UserConfigInstaller : Installer
{
    public override void InstallBindings()
    {
        var served = new ParserFactory().GetSupportedTypes().ToHashSet();
        foreach (var type in SettingsClasses.Of<IPropertyUserConfig>())
        {
            Container.Bind(type);
            foreach (var property in PropertyAccessor.Of(type))
                if (!IsReactiveProperty(property.Type))
                    OrbLog.LogError(LogType.UserConfig,
                        $"{type.FullName}.{property.Name} has an unsupported type: UserConfigPropertyAttribute can only be applied to ReactiveProperty");
                else if (served.Add(property.Type.GenericTypeArguments[0])) BindGenericType(property.Type.GenericTypeArguments[0]);
        }
        foreach (var type in SettingsClasses.Of<ISubscriber>()) Container.Bind(type);
        Container.Bind<UserConfigFactory>();
        Container.Bind<UserConfigMapper>();
        Container.Bind<UserConfigListener>();
        Container.Bind<UserConfigValuesResetter>();
        Container.Bind<DirectUserConfigMessageTransmitter>();
        Container.Bind<UserConfigModel>();
    }

    static bool IsReactiveProperty(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ReactiveProperty<>);

    void BindGenericType(Type type)
    {
        Container.Bind(typeof(ReactiveJsonTypeHandler<>).MakeGenericType(type)).As<ITypeHandler>();
        Container.Bind(typeof(JsonSubscriber<>).MakeGenericType(type));
    }
}
