using System.Globalization;
using System.Reflection;

namespace Orb.Engine;

public enum DeviceKind { Phone, Tablet }

/// <summary>The system's language, numbered as servers and stored settings know it.</summary>
public enum SystemLanguage
{
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French,
    German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese,
    Romanian,
    Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
    ChineseTraditional, Unknown,
}

/// <summary>Facts about the screen and the system that never change while the application runs, whatever happens to the window.</summary>
public sealed record Device(DeviceKind Kind = DeviceKind.Phone, int Width = 1334, int Height = 750)
{
    static readonly string[] codes =
        "af ar eu be bg ca zh cs da nl en et fo fi fr de el he hu is id it ja ko lv lt no pl pt ro ru sh sk sl es sv th tr uk vi"
            .Split(' ');

    /// <summary>Chosen at the start.</summary>
    public static Device Current { get; set; } = new();

    /// <summary>Dots per inch: the same picture, as large as the kind of device would show it.</summary>
    public float Dpi { get; init; } = Kind == DeviceKind.Phone ? 326 : 160;

    public SystemLanguage Language { get; init; } = LanguageOf(CultureInfo.CurrentUICulture);

    /// <summary>The application's version, like 1.0.1.</summary>
    public string Version { get; init; } = (Assembly.GetEntryAssembly()?.GetName().Version ?? new Version(1, 0, 0)).ToString(3);

    public static SystemLanguage LanguageOf(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => culture.Name.Contains("Hant") || culture.Parent.Name.Contains("Hant")
            ? SystemLanguage.ChineseTraditional
            : SystemLanguage.ChineseSimplified,
        "nb" or "nn" or "no" => SystemLanguage.Norwegian,
        "hr" or "bs" or "sr" or "sh" => SystemLanguage.SerboCroatian,
        var code => Array.IndexOf(codes, code) is >= 0 and var i ? (SystemLanguage)i : SystemLanguage.Unknown,
    };

    /// <summary>Two lower-case letters; English for an unknown language.</summary>
    public static string CodeOf(SystemLanguage language) => language switch
    {
        SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional => "zh",
        _ => (int)language is >= 0 and var i && i < codes.Length ? codes[i] : "en",
    };
}
