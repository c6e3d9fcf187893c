using System.Globalization;
using System.Text.RegularExpressions;
using Orb.Framework.Localization.Core;

namespace Orb.Framework.Localization.Core
{
    public interface IStringFormatter
    {
        string Format(string format, params KeyValuePair[]? args);
    }

    /// <summary>Fills placeholders that carry an argument's name and, if a form is given for them, references to other texts.</summary>
    public class NamedArgsStringFormatter(string argumentFormat = "<{0}>", string? keyFormat = null) : IStringFormatter
    {
        const string Expression = @"(?<key>[\w -]+)";

        public string Format(string format, params KeyValuePair[]? args)
        {
            if (!string.IsNullOrEmpty(keyFormat))
                format = Regex.Replace(format, keyFormat.Replace("{0}", Expression),
                    m => LocalizationManager.Instance.GetTextValue(m.Groups["key"].Value));
            foreach (var arg in args ?? []) format = format.Replace(argumentFormat.Replace("{0}", arg.Key), arg.Value);
            return format;
        }
    }

    /// <summary>Fills the places {0}, {1} and so on. What is no such place stays as it is.</summary>
    public partial class CSharpStringFormatter : IStringFormatter
    {
        [GeneratedRegex(@"\{\{|\}\}|\{(?<place>\d{1,3})(?<form>(,-?\d{1,3})?(:[^{}]*)?)\}")]
        private static partial Regex Places { get; }

        public string Format(string format, params KeyValuePair[]? args) => Places.Replace(format, m =>
            m.Value is "{{" or "}}" ? m.Value[..1]
            : int.Parse(m.Groups["place"].ValueSpan, CultureInfo.InvariantCulture) is var place && place >= args?.Length ? m.Value
            : string.Format(CultureInfo.CurrentCulture, "{0" + m.Groups["form"].Value + "}", args?[place].Value));
    }
}

namespace Orb.Bingo.Localization
{
    /// <summary>
    /// How the game's texts name their arguments: &lt;name&gt;, %name%, or {0} by place. Without arguments a text stays as it is.
    /// </summary>
    public class StringFormatter : IStringFormatter
    {
        readonly NamedArgsStringFormatter _firstFormatter = new("<{0}>"), _secondFormatter = new("%{0}%");
        readonly CSharpStringFormatter _places = new();

        public string Format(string format, params KeyValuePair[]? args)
        {
            if (args is not { Length: > 0 }) return format;
            // Braces in a value, perhaps a player's name, mean nothing.
            var named = Array.ConvertAll(args, a => new KeyValuePair(a.Key, a.Value?.Replace("{", "{{").Replace("}", "}}")));
            return _places.Format(_secondFormatter.Format(_firstFormatter.Format(format, named), named), args);
        }
    }
}
