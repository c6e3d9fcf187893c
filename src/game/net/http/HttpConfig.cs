using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Http;

public class HttpConfig : Config
{
    /// <summary>The support's address, with places for the device, the language and so on.</summary>
    [Config(Name = "FEEDBACK_EMAIL_ADDRESS")]
    public string FeedbackEmailAddress { get; set; } = "support-<osName>-<deviceType>@<corporateName>.example.<domain>";
}
