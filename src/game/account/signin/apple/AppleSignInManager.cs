using Orb.Framework.Login.Browser;

namespace Orb.Common.AppleSignIn
{
    /// <summary>Chooses how players of this build sign in with Apple.</summary>
    public class AppleSignInFactory
    {
        public AppleSignInFactory(Container container) => container.Bind<Mobile.AppleSignInManager>().Lazy();
    }
}

namespace Orb.Common.AppleSignIn.Mobile
{
    /// <summary>Signs in on Apple's page in the browser.</summary>
    public class AppleSignInManager(BrowserSignIn _browser) : AppleSignInManagerBase
    {
        const int GAME_ID = 20;
        bool _isWaitingForAppleLogin;

        public override bool Enabled => Config.EnableAppleSignInAndroid;

        public override async void Login(Action? onSuccess, Action? onFail)
        {
            if (_isWaitingForAppleLogin) return;
            base.Login(onSuccess, onFail);
            _isWaitingForAppleLogin = true;
            var answer = await _browser.Ask(Config.AppleSignInDeepLink);
            if (answer.Values["authorizationCode"] is { Length: > 0 } code && answer.Values["redirectUri"] is { Length: > 0 } redirect)
                OnLoginSuccess($"authorizationCode={Uri.EscapeDataString(code)}&redirectUri={Uri.EscapeDataString(redirect)}&state={GAME_ID}");
            else if (answer.Cancelled) Fail();
            else OnLoginFailed("Resume application without signing in in browser");
        }

        public override void ResetCallbacks()
        {
            base.ResetCallbacks();
            _isWaitingForAppleLogin = false;
        }
    }
}
