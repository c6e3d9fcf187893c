/*
 * Decides which settings classes and value handlers the container knows. SettingsClasses searches
 * the loaded assemblies, and ConfigInstaller binds each class it finds, together with the objects
 * that route settings into them. TypeHandlerInstaller closes each generic handler over each type
 * that has a parser. ParamFactory later takes both groups as lists, so a settings class or handler
 * that is not bound here gets no values.
 */
using Orb.Framework.Core.ConfigParser;
using Orb.Framework.Core.ConfigParser.TypeHandlers;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers;

namespace Orb.Framework.Core.ConfigParser
{
    /// <summary>Finds settings classes wherever the application has them, always in the same order.</summary>
    static class SettingsClasses
    {
        /// <summary>
        /// An assembly counts if it is this one or names this one among its direct references.
        /// </summary>
        static readonly string game = typeof(SettingsClasses).Assembly.GetName().Name!;

        /// <summary>
        /// Abstract classes and open generics are left out because no object can be made of them.
        /// The full name decides between classes of the same short name in different namespaces.
        /// </summary>
        public static IEnumerable<Type> Of<T>() => AppDomain.CurrentDomain.GetAssemblies()
            .Where(a => a.GetName().Name == game || a.GetReferencedAssemblies().Any(r => r.Name == game))
            .SelectMany(a => a.GetTypes()).Where(t
                => t is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && typeof(T).IsAssignableFrom(t))
            .OrderBy(t => t.Name, StringComparer.Ordinal).ThenBy(t => t.FullName, StringComparer.Ordinal);
    }

    public class TypeHandlerInstaller : Installer
    {
        public override void InstallBindings()
        {
            var factory = new ParserFactory();
            Container.BindInstance<IParserFactory>(factory);
            var families = typeof(ITypeHandler).Assembly.GetTypes().Where(t => t.IsDefined(typeof(CommonTypeHandlerAttribute), false))
                .OrderBy(t => t.Name, StringComparer.Ordinal);
            // MakeGenericType gets one argument, so a marked handler must have exactly one type
            // parameter. ListTypeHandler, for example, is bound six times, from bool to string.
            foreach (var family in families)
                foreach (var type in factory.GetSupportedTypes())
                    Container.Bind(family.MakeGenericType(type));
        }
    }
}

namespace Orb.Framework.Configs.Configs
{
    /// <summary>Binds all objects of server settings and what fills them.</summary>
    public class ConfigInstaller : Installer
    {
        public override void InstallBindings()
        {
            foreach (var type in SettingsClasses.Of<IConfig>()) BindConfig(type);
            Container.Bind<ParamFactory>();
            Container.Bind<ParamConfigMapper>();
            Container.Bind<ParamConfigListener>();
            Container.Bind<ParamValuesResetter>();
        }

        /// <summary>
        /// ParamFactory and ParamValuesResetter ask for IConfig, while features ask for the class
        /// itself.
        /// </summary>
        protected virtual void BindConfig(Type type) => Container.Bind(type).As<IConfig>().As<IDisposable>().As(type);
    }
}

namespace Orb.Bingo
{
    /// <summary>Also offers the settings under interfaces of their own, which several features share.</summary>
    public class BingoConfigInstaller : Orb.Framework.Configs.Configs.ConfigInstaller
    {
        protected override void BindConfig(Type type) => Container.Bind(type);
    }
}
