using Orb.Framework.Configs.Configs;
using SkiaSharp;

namespace Orb.Common.AppleSignIn;

/// <summary>Signing in with an Apple ID.</summary>
public interface IAppleSignInManager
{
    bool Enabled { get; }

    /// <summary>Of the letters on its button.</summary>
    SKColor ButtonColor { get; }

    void Login(Action? onSuccess, Action? onFail);
    void OnLoginFailed(string? error);
}

public class AppleSignInConfig : Config
{
    /// <summary>The button's style; 0 has white letters.</summary>
    [Config(Name = "APPLE_SIGN_IN_BUTTON_INDEX")]
    public int AppleSignInButtonIndex { get; set; }

    [Config(Name = "ENABLE_APPLE_SIGN_IN_ANDROID")]
    public bool EnableAppleSignInAndroid { get; set; }

    [Config(Name = "ENABLE_APPLE_SIGN_IN_IOS")]
    public bool EnableAppleSignInIos { get; set; } = true;

    /// <summary>Apple's page; it also gets the address to which it leads back.</summary>
    [Config(Name = "ORBALT_APPLE_SIGN_IN_LINK")]
    public string AppleSignInDeepLink { get; set; } = "https://appleid.apple.com/auth/authorize?client_id=org.kivertash.entry"
        + "&redirect_uri=https%3A%2F%2Flocalhost%2Fapple%2F&response_type=code&scope=name%20email&response_mode=form_post&state=20";

    [Config(Name = "ENABLE_APPLE_SIGN_IN_BUTTON_IN_PERSONALIZE_INFO_POPUP")]
    public bool EnableAppleSignInPersonalizeInfoButton { get; set; }
}
