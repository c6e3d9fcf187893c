using Orb.Framework.Configs.Configs;

namespace Orb.Common.Guest;

public class GuestConfig : Config
{
    [Config(Name = "TERMS_AND_CONDITIONS_URL")]
    public string TermsAndConditionsUrl { get; set; } = "https://localhost/help/?path=7";

    [Config(Name = "SKIP_CHOOSE_NAME_FOR_FACEBOOK")]
    public bool SkipChooseNameForFacebook { get; set; }

    // From then on a guest can't put off an account of his own.
    [Config(Name = "PERSONALIZE_CLOSE_DISABLED_AFTER_SESSIONS")]
    public int PersonalizeCloseDisabledAfterSession { get; set; } = 5;

    [Config(Name = "PERSONALIZE_CLOSE_DISABLED_AFTER_DAYS")]
    public int PersonalizeCloseDisabledAfterDays { get; set; } = 3;

    [Config(Name = "PERSONALIZE_CLOSE_DISABLED_AFTER_LEVEL")]
    public int PersonalizeCloseDisabledAfterLevel { get; set; } = 5;
}
