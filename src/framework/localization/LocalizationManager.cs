using System.Globalization;

namespace Orb.Framework.Localization.Core;

public enum LocalizationLogType { Localization = 0 }

/// <summary>A named argument of a text.</summary>
public class KeyValuePair(string? key = null, string? value = null)
{
    public string? Key { get; set; } = key;
    public string? Value { get; set; } = value;
}

public delegate void ChangeLanguageEventHandler(ILocalizationManager localizationManager);

/// <summary>All texts that the player sees, by key.</summary>
public interface ILocalizationManager
{
    bool Initialized { get; }
    CultureInfo? CurrentCulture { get; }

    /// <summary>Takes its texts from here on; once. A language that there isn't becomes English.</summary>
    void Initialize(IDataProvider dataProvider, string? languageCode);
    bool ChangeLanguage(CultureInfo cultureInfo);
    bool ChangeLanguage(string? languageCode);
    bool IsCultureSupported(CultureInfo cultureInfo);
    bool IsCultureSupported(string languageCode);
    IReadOnlyList<CultureInfo> GetSupportedCultures();

    /// <summary>The text with its arguments; a key without a text stands for itself.</summary>
    string GetTextValue(string key, params KeyValuePair[] args);
    bool HasKey(string? key);

    event ChangeLanguageEventHandler? OnChangeLanguageEvent;
    event Action<ILocalizationManager>? InitializeEvent;
}

public class LocalizationManager : ILocalizationManager
{
    IDataProvider? _dataProvider;

    /// <summary>Where texts are asked for by code that is not injected. A game that starts over brings a new one.</summary>
    public static ILocalizationManager Instance { get; set; } = new LocalizationManager();

    public bool Initialized { get; private set; }
    public CultureInfo? CurrentCulture { get; private set; }
    public event ChangeLanguageEventHandler? OnChangeLanguageEvent;
    public event Action<ILocalizationManager>? InitializeEvent;

    IDataProvider Provider => _dataProvider ?? throw new InvalidOperationException("LocalizationManager is not initialized");

    public void Initialize(IDataProvider dataProvider, string? languageCode)
    {
        if (_dataProvider != null) throw new InvalidOperationException("LocalizationManager is already initialized");
        _dataProvider = dataProvider ?? throw new ArgumentNullException(nameof(dataProvider));
        if (!ChangeLanguage(languageCode)) ChangeLanguage(KnownLocaleTwoLetterISOLanguageNames.English);
        Initialized = true;
        InitializeEvent?.Invoke(this);
    }

    public bool ChangeLanguage(CultureInfo cultureInfo) => ChangeLanguage(cultureInfo.Name);

    public bool ChangeLanguage(string? languageCode)
    {
        if (languageCode == null || !Provider.ChangeLanguage(languageCode)) return false;
        CurrentCulture = LocalizationExtensions.GetCultureInfo(languageCode);
        OnChangeLanguageEvent?.Invoke(this);
        return true;
    }

    public bool IsCultureSupported(CultureInfo cultureInfo) => Provider.IsCultureSupported(cultureInfo);
    public bool IsCultureSupported(string languageCode) => Provider.IsCultureSupported(languageCode);
    public IReadOnlyList<CultureInfo> GetSupportedCultures() => Provider.GetSupportedCultures();
    public virtual string GetTextValue(string key, params KeyValuePair[] args) => _dataProvider?.GetTextValue(key, args) ?? key;
    public bool HasKey(string? key) => key != null && _dataProvider?.HasKey(key) == true;
}

/// <summary>Every file of the game knows its method without the class.</summary>
public static class Translation
{
    /// <summary>In the player's language. What never changes is better localized in the template.</summary>
    public static string Text(string key, params KeyValuePair[] args) => LocalizationManager.Instance.GetTextValue(key, args);
}

/// <summary>The languages that the client knows by name.</summary>
public static class KnownLocaleTwoLetterISOLanguageNames
{
    public const string English = "en", French = "fr", Spanish = "es", Italian = "it", Dutch = "nl", German = "de", Portuguese = "pt",
        Turkish = "tr", Polish = "pl", Russian = "ru";
}

public static class LocalizationExtensions
{
    /// <summary>The system's culture for a two-letter language, or null.</summary>
    public static CultureInfo? GetCultureInfo(string languageCode)
    {
        try { return CultureInfo.GetCultureInfo(languageCode, predefinedOnly: true); }
        catch (CultureNotFoundException) { return null; }
    }

    /// <summary>A word as it stands within a sentence: in small letters, but for German nouns.</summary>
    public static string InSentence(this ILocalizationManager texts, string word) =>
        texts.CurrentCulture is { TwoLetterISOLanguageName: KnownLocaleTwoLetterISOLanguageNames.German }
            ? word
            : word.ToLower(texts.CurrentCulture ?? CultureInfo.InvariantCulture);
}
