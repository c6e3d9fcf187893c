using Orb.Framework.Configs.Configs;

namespace Orb.Common.CompleteProfile;

public class CompleteProfileConfig : Config
{
    [Config(Name = "ENABLE_COMPLETE_PROFILE")] public bool EnableCompleteProfile { get; set; }
    [Config(Name = "ENABLE_CONFIRM_EMAIL")] public bool EnableConfirmEmail { get; set; }

    /// <summary>What a hosting page is to do; the second has a place for "&lt;rewardId&gt;".</summary>
    [Config(Name = "COMPLETE_PROFILE_OPEN_JS")] public string CompleteProfileOpenJs { get; set; } = "";
    [Config(Name = "EMAIL_VERIFICATION_OPEN_JS")] public string EmailVerificationOpenJs { get; set; } = "";

    /// <summary>The player may choose his country.</summary>
    [Config(Name = "COMPLETE_PROFILE_ENABLE_COUNTRY_INPUTFIELD")] public bool CompleteProfileEnableInputfield { get; set; }

    /// <summary>Postcodes must look as they do in their country.</summary>
    [Config(Name = "ENABLE_FULL_FORMAT_CHECK_COMPLETE_PROFILE")] public bool ZipCodeCheckFullFormat { get; set; }
    [Config(Name = "COMPLETE_PROFILE_EVENT_IMAGE_URL")]
    public string CompleteProfileEventImageUrl { get; set; } =
        "https://localhost/eventimages/makeawish.png";
}
