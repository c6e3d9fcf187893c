using System.Globalization;

namespace Orb.Framework.Localization.Core;

/// <summary>A named argument of a text.</summary>
public class KeyValuePair(string? key = null, string? value = null)
{
    public string? Key { get; set; } = key;
    public string? Value { get; set; } = value;
}

/// <summary>All texts that the player sees, by key.</summary>
public interface ILocalizationManager
{
    CultureInfo? CurrentCulture { get; }
    string GetTextValue(string key, params KeyValuePair[] args);
}

/// <summary>Before there are texts, their keys stand for them.</summary>
public class BareKeys : ILocalizationManager
{
    public CultureInfo? CurrentCulture => null;
    public string GetTextValue(string key, params KeyValuePair[] args) => key;
}
