using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.ApplicationInfo;

namespace Orb.Bingo.Http;

/// <summary>Where the operator's services and pages are. Until the game server has told, calls stay on this machine.</summary>
public class HttpConfig : Config
{
    [Config(Name = "ORBALT_API_URL")]
    public string OrbaltApiUrl { get; set; } = "https://localhost";

    [Config(Name = "ORBALT_API_URL_POSTFIX")]
    public string OrbaltApiUrlPostfix { get; set; } = "";

    [Config(Name = "MOBILE_BASE_URL")]
    public string MobileBaseUrl { get; set; } = "https://localhost";

    [Config(Name = "URL_AVATAR_UPLOAD_PATH")]
    public string UrlAvatarUploadPath { get; set; } = "https://localhost/scripts/gameserver/uploadAvatar.php";

    [Config(Name = "TERMS_AND_CONDITIONS_URL")]
    public string TermsAndConditionsUrl { get; set; } = "https://localhost/help/?path=7";

    /// <summary>With a place for the language, as the next one.</summary>
    [Config(Name = "ORBALT_HELP_URL")]
    public string OrbaltHelpUrl { get; set; } = "https://localhost/<lang>/help?path=7";

    [Config(Name = "ORBALT_POLICY_URL")]
    public string OrbaltPolicyUrl { get; set; } = "https://localhost/<lang>/help?path=7";

    /// <summary>The support's address, with places for the device, the language and so on.</summary>
    [Config(Name = "FEEDBACK_EMAIL_ADDRESS")]
    public string FeedbackEmailAddress { get; set; } = "support-<osName>-<deviceType>@<corporateName>.example.<domain>";

    public string GetFeedbackAddress(string language) => FeedbackEmailAddress
        .Replace("<deviceType>", OrbAppInfo.DeviceType.ToString().ToLowerInvariant()).Replace("<corporateName>", "orb")
        .Replace("<domain>", language == "en" ? "com" : language).Replace("<osName>", "android");
}

public static class StringExtensions
{
    /// <summary>The same address by the secure way. What stays on this machine, nobody can listen to.</summary>
    public static string AddHttps(this string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address is { Scheme: "http", IsLoopback: true } ? text :
        text.StartsWith("http://", StringComparison.Ordinal) ? text.Replace("http://", "https://") :
        text.StartsWith("https://", StringComparison.Ordinal) ? text : "https://" + text;
}
