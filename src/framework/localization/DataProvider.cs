using System.Globalization;

namespace Orb.Framework.Localization.Core;

/// <summary>Where the texts come from.</summary>
public interface IDataProvider
{
    IReadOnlyList<CultureInfo> GetSupportedCultures();
    bool IsCultureSupported(CultureInfo cultureInfo);
    bool IsCultureSupported(string languageCode);
    bool ChangeLanguage(CultureInfo cultureInfo);
    bool ChangeLanguage(string languageCode);
    string? GetTextValue(string key, params KeyValuePair[] args);
    bool HasKey(string key);
}

public abstract class DataProvider(IStringFormatter stringFormatter) : IDataProvider
{
    protected IStringFormatter StringFormatter { get; } = stringFormatter;

    public abstract IReadOnlyList<CultureInfo> GetSupportedCultures();
    public abstract bool IsCultureSupported(CultureInfo cultureInfo);
    public abstract bool IsCultureSupported(string languageCode);
    public abstract bool ChangeLanguage(CultureInfo cultureInfo);
    public abstract bool ChangeLanguage(string languageCode);
    public string? GetTextValue(string key, params KeyValuePair[] args)
        => GetTextValue(key) is { } text ? StringFormatter.Format(text, args) : null;
    public abstract bool HasKey(string key);

    /// <summary>The text as it is stored.</summary>
    protected abstract string? GetTextValue(string key);
}
