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
    bool Initialized { get; }
    CultureInfo? CurrentCulture { get; }

    /// <summary>Takes its texts from here on; once.</summary>
    void Initialize(IDataProvider dataProvider, string? languageCode);

    string GetTextValue(string key, params KeyValuePair[] args);
}

/// <summary>Where the texts come from.</summary>
public interface IDataProvider;

/// <summary>Before there are texts, their keys stand for them.</summary>
public class BareKeys : ILocalizationManager
{
    public virtual bool Initialized => true;
    public virtual CultureInfo? CurrentCulture => null;
    public virtual void Initialize(IDataProvider dataProvider, string? languageCode) { }
    public virtual string GetTextValue(string key, params KeyValuePair[] args) => key;
}
