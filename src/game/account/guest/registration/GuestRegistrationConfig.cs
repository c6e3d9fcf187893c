using Orb.Framework.Configs.Configs;

namespace Orb.Common.Guest.Registration;

/// <summary>From when on a guest is offered an account of his own: the first of the three counts.</summary>
public class GuestRegistrationConfig : Config
{
    /// <summary>The offer may come by itself.</summary>
    [Config(Name = "ENABLE_PERSONALIZE_DIALOG")]
    public bool EnableRegistrationDialog { get; set; } = true;

    [Config(Name = "PERSONALIZE_LAUNCH_AFTER_SESSIONS")]
    public int PersonalizeLaunchAfterSessions { get; set; } = 2;

    [Config(Name = "PERSONALIZE_LAUNCH_AFTER_DAYS")]
    public int PersonalizeLaunchAfterDays { get; set; } = 2;

    [Config(Name = "PERSONALIZE_LAUNCH_AFTER_LEVEL")]
    public int PersonalizeLaunchAfterLevel { get; set; } = 2;
}
