using Orb.Common.AppleSignIn;
using Orb.Framework.Login.Browser;
using Orb.Framework.SignInApple.Domain;
using Orb.Framework.SignInApple.PluginWrapper;

namespace Orb.Framework.SignInApple.Domain
{
    public interface ISignInAppleResult;

    public record SuccessSignInAppleResult(string IdAccessToken, string AppleUserId, string AppleEmail) : ISignInAppleResult;

    public record FailedSignInAppleResult(string Error, bool IsCancellation) : ISignInAppleResult;
}

namespace Orb.Framework.SignInApple.PluginWrapper
{
    public interface IAppleIdCredential
    {
        string UserId { get; }
        string Email { get; }
        string FullName { get; }
        string IdentityToken { get; }
        string AuthorizationCode { get; }
    }

    public record AppleIdCredential(string UserId, string Email, string FullName, string IdentityToken, string AuthorizationCode)
        : IAppleIdCredential;

    public interface ILoginError
    {
        string ErrorMessage { get; }
        bool IsCancellation { get; }
    }

    public record LoginError(string ErrorMessage, bool IsCancellation = false) : ILoginError;

    /// <summary>The system's own sign-in with Apple. Here it is Apple's page in the browser.</summary>
    public class AppleSignInController(BrowserSignIn _browser, AppleSignInConfig _config)
    {
        /// <summary>Goes on with an earlier permission. A browser keeps none.</summary>
        public void QuickLogin(Action<IAppleIdCredential> onSuccess, Action<ILoginError> onFail)
            => onFail(new LoginError("There is no earlier permission."));

        public async void Login(Action<IAppleIdCredential> onSuccess, Action<ILoginError> onFail)
        {
            var answer = await _browser.Ask(_config.AppleSignInDeepLink);
            if (answer.Values["authorizationCode"] is { Length: > 0 } code)
                onSuccess(new AppleIdCredential(answer.Values["userId"] ?? "", answer.Values["email"] ?? "", answer.Values["name"] ?? "", code,
                    code));
            else onFail(new LoginError("credential is null", IsCancellation: true));
        }
    }
}

namespace Orb.Framework.SignInApple
{
    public interface ISignInAppleProxy
    {
        Task<ISignInAppleResult> Authorize();
    }

    public class SignInAppleProxy(AppleSignInController _controller) : ISignInAppleProxy
    {
        public Task<ISignInAppleResult> Authorize()
        {
            var done = new TaskCompletionSource<ISignInAppleResult>();
            _controller.QuickLogin(Succeed, error =>
            {
                if (error.IsCancellation) Fail(error);
                else _controller.Login(Succeed, Fail);
            });
            return done.Task;

            void Succeed(IAppleIdCredential credential)
                => done.TrySetResult(new SuccessSignInAppleResult(credential.IdentityToken, credential.UserId, credential.Email));

            void Fail(ILoginError error)
            {
                if (!error.IsCancellation) OrbLog.LogError(LogType.AppleSignIn, "Apple Sign In failed: {0}", error.ErrorMessage);
                done.TrySetResult(new FailedSignInAppleResult(error.ErrorMessage, error.IsCancellation));
            }
        }
    }

    public class SignInAppleInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<AppleSignInController>().Lazy();
            Container.Bind<SignInAppleProxy>();
        }
    }
}

namespace Orb.Common.AppleSignIn.Mobile
{
    /// <summary>The game's sign-in where the system has one of its own.</summary>
    public class AppleSignInManagerNative(AppleSignInController _controller) : AppleSignInManagerBase
    {
        public override bool Enabled => Config.EnableAppleSignInIos;

        public override void Login(Action? onSuccess, Action? onFail)
        {
            base.Login(onSuccess, onFail);
            _controller.Login(credential => OnLoginSuccess("identityToken=" + Uri.EscapeDataString(credential.IdentityToken)),
                error => OnLoginFailed(error.ErrorMessage));
        }
    }
}
