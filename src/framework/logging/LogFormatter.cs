using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Orb.Framework.Core.Extensions;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Network.Messages.LogFormatter;

/// <summary>Turns a signal or message into the text under which it is logged; null leaves it out.</summary>
public interface ILogFormatter
{
    string? Format(ISignal signal);
}

/// <summary>Decides for each signal class whether and how it is logged.</summary>
public interface ILogFormatterResolver
{
    string? Resolve(ISignal signal);
    void SetDefaultFormatter(ILogFormatter? formatter);
    void SetFormatter<T>(ILogFormatter formatter) where T : ISignal;
    /// <summary>The class is never logged.</summary>
    void SetEmptyFormatterFor<T>() where T : ISignal;
}

public class EmptyFormatter : ILogFormatter
{
    public string? Format(ISignal signal) => null;
}

/// <summary>The class name and the fields as JSON, without anything secret.</summary>
public class DefaultLogFormatter : ILogFormatter
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        ReferenceHandler = ReferenceHandler.IgnoreCycles,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new FieldReader(),
    };

    public virtual string? Format(ISignal signal)
    {
        var type = signal.GetType();
        try { return $"{type.Name} {JsonSerializer.Serialize(signal, type, options)}"; }
        catch (Exception e) { return $"Exception during serialization of {type.Name}: {e}"; }
    }

    /// <summary>
    /// Reads by plain reflection. JSON's own resolver compiles code for each field of each class, which kept the player waiting for
    /// the lobby.
    /// </summary>
    sealed class FieldReader : IJsonTypeInfoResolver
    {
        static readonly DefaultJsonTypeInfoResolver standard = new();

        public JsonTypeInfo? GetTypeInfo(Type type, JsonSerializerOptions options)
        {
            if (type.IsDefined(typeof(JsonConverterAttribute))) return standard.GetTypeInfo(type, options);
            var info = JsonTypeInfo.CreateJsonTypeInfo(type, options);
            if (info.Kind != JsonTypeInfoKind.Object) return info;
            var names = new HashSet<string>();
            foreach (var t in type.IsInterface ? [type, .. type.GetInterfaces()] : new[] { type })
            {
                foreach (var p in t.GetProperties())
                    if (p.GetMethod is { IsPublic: true, IsStatic: false } && p.GetIndexParameters().Length == 0)
                        Add(p, p.PropertyType, p.GetValue);
                foreach (var f in t.GetFields(BindingFlags.Public | BindingFlags.Instance)) Add(f, f.FieldType, f.GetValue);
            }
            return info;

            void Add(MemberInfo member, Type its, Func<object, object?> get)
            {
                if (!names.Add(member.Name) || !IsLogged(member, its)) return;
                // As an object, a value needs no code of its own type.
                var property = info.CreateJsonPropertyInfo(its.IsValueType ? typeof(object) : its, member.Name);
                property.Get = get;
                info.Properties.Add(property);
            }
        }

        /// <summary>Neither secrets nor what is no data: callbacks and parts of the scene.</summary>
        static bool IsLogged(MemberInfo member, Type type) =>
            !member.Name.Contains("password", StringComparison.OrdinalIgnoreCase)
            && !member.Name.Contains("token", StringComparison.OrdinalIgnoreCase)
            && member.GetCustomAttribute<JsonIgnoreAttribute>() is not { Condition: JsonIgnoreCondition.Always }
            && !type.IsAssignableTo(typeof(Delegate)) && type != typeof(Type)
            && !type.IsAssignableTo(typeof(Node)) && !type.IsAssignableTo(typeof(Component));
    }
}

public abstract class LogFormatterResolverBase : ILogFormatterResolver
{
    protected readonly Dictionary<Type, ILogFormatter> _formatters = [];
    protected readonly ILogFormatter _emptyFormatter = new EmptyFormatter();
    protected ILogFormatter _defaultFormatter = new DefaultLogFormatter();

    public string? Resolve(ISignal signal) => FormatterOf(signal).Format(signal);
    public void SetDefaultFormatter(ILogFormatter? formatter) => _defaultFormatter = formatter ?? _defaultFormatter;
    public void SetFormatter<T>(ILogFormatter formatter) where T : ISignal => _formatters[typeof(T)] = formatter;
    public void SetEmptyFormatterFor<T>() where T : ISignal => SetFormatter<T>(_emptyFormatter);

    protected abstract ILogFormatter FormatterOf(ISignal signal);
}

/// <summary>A formatter set for a base class or an interface holds for all that derive from it, unless a nearer type has its own.</summary>
public class LogFormatterResolver : LogFormatterResolverBase
{
    protected override ILogFormatter FormatterOf(ISignal signal)
    {
        foreach (var type in signal.GetType().GetTypesOrdered(includeInterfaces: true))
            if (_formatters.TryGetValue(type, out var formatter))
                return formatter;
        return _defaultFormatter;
    }
}
