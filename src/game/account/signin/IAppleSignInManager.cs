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

    [Config(Name = "ENABLE_APPLE_SIGN_IN_BUTTON_IN_PERSONALIZE_INFO_POPUP")]
    public bool EnableAppleSignInPersonalizeInfoButton { get; set; }
}
