using System.Globalization;
using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.Params.Storage;

// Texts without any services: for views that are shown alone, and for tests.
namespace Orb.Framework.Localization.Local;

public interface ILocalizationConfig
{
    IReadOnlyList<LanguageConfig> LanguageConfigs { get; }
}

/// <summary>The languages that come with the game.</summary>
public class LocalizationConfig : ILocalizationConfig
{
    public IReadOnlyList<LanguageConfig> LanguageConfigs { get; } =
        [.. LocalizationStorage.Languages.Select(code => new LanguageConfig(code))];
}

public class LanguageConfig(string languageCode)
{
    public string LanguageCode => languageCode;
    public CultureInfo? CultureInfo => field ??= LocalizationExtensions.GetCultureInfo(languageCode);

    /// <summary>With the English texts beneath.</summary>
    public IReadOnlyDictionary<string, string> Data => field ??= Read();

    Dictionary<string, string> Read()
    {
        var texts = LocalizationStorage.ReadLanguage("en") ?? [];
        foreach (var (key, text) in LocalizationStorage.ReadLanguage(languageCode) ?? []) texts[key] = text;
        return texts;
    }
}

/// <summary>Answers from one language at a time.</summary>
public class LocalDataProvider(IStringFormatter stringFormatter, ILocalizationConfig _localizationConfig) : DataProvider(stringFormatter)
{
    LanguageConfig? _languageConfig;

    public override IReadOnlyList<CultureInfo> GetSupportedCultures()
        => [.. _localizationConfig.LanguageConfigs.Select(l => l.CultureInfo).OfType<CultureInfo>()];
    public override bool IsCultureSupported(CultureInfo cultureInfo) => IsCultureSupported(cultureInfo.Name);
    public override bool IsCultureSupported(string languageCode) => Find(languageCode) != null;
    public override bool ChangeLanguage(CultureInfo cultureInfo) => ChangeLanguage(cultureInfo.Name);

    public override bool ChangeLanguage(string languageCode)
    {
        if (Find(languageCode) is not { } found) return false;
        _languageConfig = found;
        return true;
    }

    public override bool HasKey(string key) => _languageConfig?.Data.ContainsKey(key) == true;

    protected override string? GetTextValue(string key)
    {
        if (_languageConfig == null)
        {
            OrbLog.LogError(LocalizationLogType.Localization, "language data not found");
            return "";
        }
        if (_languageConfig.Data.TryGetValue(key, out var text)) return text;
        OrbLog.LogError(LocalizationLogType.Localization, "key not found: " + key);
        return null;
    }

    LanguageConfig? Find(string code)
        => _localizationConfig.LanguageConfigs.FirstOrDefault(l => l.LanguageCode.Equals(code, StringComparison.OrdinalIgnoreCase));
}
