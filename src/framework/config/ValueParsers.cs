/*
 * Turns setting texts into bool, double, float, int, long or string. ParserFactory keeps one
 * parser for each type in static tables, which all factories share. Its list of types also tells
 * TypeHandlerInstaller which handlers to build, so a parser added there brings the lists, maps and
 * other kinds along. Handlers call Convert, which leaves the reading to OnConvert and logs a
 * failure.
 */
using System.Globalization;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers.Parsers;

namespace Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers
{
    public interface IParserFactory
    {
        /// <summary>Null for a type that no parser serves.</summary>
        Parser<T>? GetParser<T>();
        IReadOnlyList<Type> GetSupportedTypes();
        bool IsValid(Type type);
    }

    public sealed class ParserFactory : IParserFactory
    {
        /// <summary>
        /// Must stay above the two fields below, because static fields are initialized in the order
        /// they are written and both read this one.
        /// </summary>
        static readonly IParser[] all =
            [new BoolParser(), new DoubleParser(), new FloatParser(), new IntParser(), new LongParser(), new StringParser()];
        /// <summary>
        /// Two parsers for one type would throw here, on first use of the factory.
        /// </summary>
        static readonly Dictionary<Type, IParser> parsers = all.ToDictionary(p => p.Type);
        static readonly Type[] types = [.. all.Select(p => p.Type)];

        /// <summary>
        /// The table is keyed by the parser's own T, so the cast fits whenever an entry is found.
        /// </summary>
        public Parser<T>? GetParser<T>() => parsers.GetValueOrDefault(typeof(T)) as Parser<T>;
        public IReadOnlyList<Type> GetSupportedTypes() => types;
        public bool IsValid(Type type) => parsers.ContainsKey(type);
    }
}

namespace Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers.Parsers
{
    public interface IParser
    {
        /// <summary>What it makes of a text.</summary>
        Type Type { get; }
    }

    /// <summary>Reads a setting's text, in the same way on every device.</summary>
    public abstract class Parser<T> : IParser
    {
        public Type Type => typeof(T);

        /// <summary>
        /// A false result is already logged here, with the value passed through Secrets.Hide.
        /// </summary>
        public bool Convert(string key, string data, out T? value)
        {
            if (OnConvert(data, out value)) return true;
            OrbLog.LogError(LogType.ConfigParser,
                $"Couldn't convert key {key} / value = {Secrets.Hide(key, data)} to type {typeof(T).FullName}");
            return false;
        }

        protected abstract bool OnConvert(string data, out T? value);
    }

    public sealed class BoolParser : Parser<bool>
    {
        /// <summary>
        /// Takes true and false in any case and with spaces around them, but not 1 or 0.
        /// </summary>
        protected override bool OnConvert(string data, out bool value) => bool.TryParse(data, out value);
    }

    public sealed class DoubleParser : Parser<double>
    {
        /// <summary>
        /// A comma counts as a decimal point, so "1,5" and "1.5" both give 1.5. Thousands
        /// separators don't work: "1,234.5" becomes "1.234.5" and fails.
        /// </summary>
        protected override bool OnConvert(string data, out double value) => double.TryParse(data.Replace(',', '.'), NumberStyles.Float,
            CultureInfo.InvariantCulture, out value);
    }

    public sealed class FloatParser : Parser<float>
    {
        protected override bool OnConvert(string data, out float value)
            => float.TryParse(data.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    }

    public sealed class IntParser : Parser<int>
    {
        /// <summary>
        /// A sign and outer spaces are fine. A fraction such as "1.5" or a number beyond the range
        /// of int fails instead of being cut.
        /// </summary>
        protected override bool OnConvert(string data, out int value) => int.TryParse(data, CultureInfo.InvariantCulture, out value);
    }

    public sealed class LongParser : Parser<long>
    {
        /// <summary>
        /// Follows the rules of IntParser with a wider range: 3000000000 is read here and refused
        /// there.
        /// </summary>
        protected override bool OnConvert(string data, out long value) => long.TryParse(data, CultureInfo.InvariantCulture, out value);
    }

    public sealed class StringParser : Parser<string>
    {
        protected override bool OnConvert(string data, out string? value)
        {
            // Never fails, and keeps the text as it is, spaces included.
            value = data;
            return true;
        }
    }
}
