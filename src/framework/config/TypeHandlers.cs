/*
 * Writes the text of a setting into a property, with one handler for each kind of property: plain,
 * observable, list, array, or a list or map gathered from numbered settings. ParamFactory picks a
 * handler by IsAggregator and IsValid, and the mapper then calls Handle for received texts and
 * Reset for defaults. Texts are parsed through TryParseBaseType, which finds the parser for the
 * element type and logs what fails. Handlers keep no values of their own, as everything is stored
 * in the holder.
 */
using System.Globalization;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers;
using R3;

namespace Orb.Framework.Core.ConfigParser
{
    /// <summary>Marks the handlers that exist for every type with a parser.</summary>
    [AttributeUsage(AttributeTargets.Class)]
    public sealed class CommonTypeHandlerAttribute : Attribute;
}

namespace Orb.Framework.Core.ConfigParser.TypeHandlers
{
    /// <summary>Writes a setting's text into properties of certain types. Bad texts are logged and change nothing.</summary>
    public interface ITypeHandler
    {
        /// <summary>It fills one property from many settings, whose names end in the place.</summary>
        bool IsAggregator { get; }
        /// <summary>
        /// Asked once for each property while ParamFactory builds its table, not for each setting.
        /// </summary>
        bool IsValid(Type type);
        void Handle(string key, PropertyAccessor property, object holder, string paramValue);

        /// <summary>Puts back a default, taken from the same property of a new object.</summary>
        void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty);
    }

    /// <summary>
    /// Handlers fill one property from one setting unless they override IsAggregator.
    /// </summary>
    public abstract class TypeHandler(IParserFactory _parserFactory) : ITypeHandler
    {
        public virtual bool IsAggregator => false;
        public abstract bool IsValid(Type type);
        public abstract void Handle(string key, PropertyAccessor property, object holder, string paramValue);
        public abstract void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty);

        /// <summary>
        /// When this returns false the failure is already logged, so callers just leave out the
        /// value.
        /// </summary>
        protected bool TryParseBaseType<T>(string key, string data, out T? value)
        {
            value = default;
            var parser = _parserFactory.GetParser<T>();
            // Without a parser the comparison gives null == true, which is false, so both kinds of
            // failure reach the log below, and the message tells them apart.
            if (parser?.Convert(key, data, out value) == true) return true;
            OrbLog.LogError(LogType.ConfigParser,
                parser == null ? "Key = {0}, data = '{1}'. No parser defined for type {2}" : "Key = {0}. Failed to parse '{1}' as type {2}",
                key, Secrets.Hide(key, data), typeof(T).FullName);
            return false;
        }
    }

    [CommonTypeHandler]
    public class BaseTypeHandler<T>(IParserFactory parserFactory) : TypeHandler(parserFactory)
    {
        /// <summary>
        /// The type must match exactly. An int? or an enum property is not taken by the handler for
        /// int.
        /// </summary>
        public override bool IsValid(Type type) => type == typeof(T);

        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
        {
            if (TryParseBaseType(key, paramValue, out T? value)) property.SetValue(holder, value);
        }

        public override void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty)
        {
            // The default takes the way of a received text: 0.5 becomes "0.5" and is parsed again.
            // Both directions use the invariant culture, otherwise a device with a decimal comma
            // could write a text that reads differently.
            if (sourceProperty != null) Handle(key, property, holder, Convert.ToString(sourceProperty, CultureInfo.InvariantCulture)!);
        }
    }

    /// <summary>The property's value is the text of an observable object, which stays the same.</summary>
    [CommonTypeHandler]
    public class ReactiveTypeHandler<T>(IParserFactory parserFactory) : TypeHandler(parserFactory)
    {
        /// <summary>
        /// Classes derived from ReactiveProperty&lt;T&gt; are accepted too.
        /// </summary>
        public override bool IsValid(Type type) => typeof(ReactiveProperty<T>).IsAssignableFrom(type);

        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
        {
            if (!TryParseBaseType(key, paramValue, out T? value)) return;
            // Only the inner value changes, so subscribers stay attached, and the property needs
            // no setter.
            if (property.GetValue(holder) is ReactiveProperty<T> reactive) reactive.Value = value!;
            else
                OrbLog.LogError(LogType.ConfigParser,
                    $"{property.Name} in {holder.GetType().Name} is not a reactive property of {typeof(T).FullName}");
        }

        public override void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty)
        {
            // The value is copied and not the object, since subscribers of the holder's object
            // would hear nothing from a new one.
            if (property.GetValue(holder) is ReactiveProperty<T> reactive && sourceProperty is ReactiveProperty<T> source)
                reactive.Value = source.Value;
        }
    }

    public abstract class CollectionTypeHandler(IParserFactory parserFactory) : TypeHandler(parserFactory)
    {
        /// <summary>The collection passes over from the object of the defaults.</summary>
        public override void Reset(string key, PropertyAccessor property, object holder, object? sourceProperty)
        {
            // Properties of one name may be of different kinds.
            if (sourceProperty == null || property.Type.IsInstanceOfType(sourceProperty)) property.SetValue(holder, sourceProperty);
        }

        /// <summary>The values between commas, without those that can't be read.</summary>
        protected List<T> GetCollectionItems<T>(string key, string text)
        {
            // An unreadable piece leaves no gap: "1,x,3" gives the numbers 1 and 3, so 3 moves up
            // to index 1. The comma separates before a parser sees the text, so decimals in a list
            // need a point: "1,5" is two items. Texts keep the spaces around them.
            List<T> items = [];
            foreach (var piece in text.Split(','))
                if (TryParseBaseType(key, piece, out T? item))
                    items.Add(item!);
            return items;
        }

        /// <summary>The number behind the property's name.</summary>
        protected static bool TryGetPlace(string key, PropertyAccessor property, out int place)
        {
            // With the name Bonus, the key Bonus12 gives 12 and Bonus007 gives 7. The bare name
            // has no place, and a number too large for an int fails as well.
            place = 0;
            var prefix = property.Attribute.Name.Length;
            return key.Length > prefix && int.TryParse(key.AsSpan(prefix), CultureInfo.InvariantCulture, out place);
        }
    }

    [CommonTypeHandler]
    public class ListTypeHandler<T>(IParserFactory parserFactory) : CollectionTypeHandler(parserFactory)
    {
        public override bool IsValid(Type type) => type == typeof(List<T>);
        /// <summary>
        /// Each setting makes a new list, so a reference taken earlier keeps showing the old items.
        /// </summary>
        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
            => property.SetValue(holder, GetCollectionItems<T>(key, paramValue));
    }

    [CommonTypeHandler]
    public class ArrayTypeHandler<T>(IParserFactory parserFactory) : CollectionTypeHandler(parserFactory)
    {
        public override bool IsValid(Type type) => type == typeof(T[]);
        /// <summary>
        /// Read as a list first, because the number of readable pieces is known only at the end.
        /// </summary>
        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
            => property.SetValue(holder, GetCollectionItems<T>(key, paramValue).ToArray());
    }

    [CommonTypeHandler]
    public class AggregatedListTypeHandler<T>(IParserFactory parserFactory) : CollectionTypeHandler(parserFactory)
    {
        /// <summary>
        /// IsValid is the same as in ListTypeHandler, so this flag alone keeps the two apart.
        /// </summary>
        public override bool IsAggregator => true;
        public override bool IsValid(Type type) => type == typeof(List<T>);

        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
        {
            // A missing list is created and stored before the text is checked, so the property
            // holds a list even if the setting is then refused. A list that exists is changed in
            // place and keeps its other entries.
            if (property.GetValue(holder) is not List<T> list) property.SetValue(holder, list = []);
            // Settings may come in any order, so the list grows as far as needed. With two entries
            // and place 4 it grows to five; places 2 and 3 hold 0, false or null until their own
            // settings come.
            if (!TryGetPlace(key, property, out var place) || place < 0 || !TryParseBaseType(key, paramValue, out T? value)) return;
            while (list.Count <= place) list.Add(default!);
            list[place] = value!;
        }
    }

    [CommonTypeHandler]
    public class AggregatedDictionaryTypeHandler<T>(IParserFactory parserFactory) : CollectionTypeHandler(parserFactory)
    {
        public override bool IsAggregator => true;
        public override bool IsValid(Type type) => type == typeof(Dictionary<int, T>);

        public override void Handle(string key, PropertyAccessor property, object holder, string paramValue)
        {
            // A map needs no filling up: places 3 and 700 make two entries. A setting that comes
            // again replaces its entry.
            if (property.GetValue(holder) is not Dictionary<int, T> map) property.SetValue(holder, map = []);
            if (TryGetPlace(key, property, out var place) && TryParseBaseType(key, paramValue, out T? value)) map[place] = value!;
        }
    }
}
