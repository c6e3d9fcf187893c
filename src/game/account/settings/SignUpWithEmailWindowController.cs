using Orb.Bingo.CurrentUser;
using Orb.Common.Client;
using Orb.Common.Guest.Registration;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Users.SigningUpWithEmail;

/// <summary>A player who signs in by another company's account gets a password of his own.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class SignUpWithEmailWindowController : WindowSignUpWithEmailControllerGeneric<WindowSignUpWithEmailView>
{
    public const string Template = "LoginScreen/SignUpWithEmailDialog";

    [Inject] readonly UsersProxy _usersProxy = null!;
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    readonly TaskCompletionSource<bool> _signedUp = new();

    /// <summary>Comes when the window has gone: whether he can sign in by his password now.</summary>
    public Task<bool> SignedUp => _signedUp.Task;

    /// <summary>The service writes "false" for none.</summary>
    string? KnownEmail => _currentUserProxy.CurrentUserInfo?.email is { } email && !string.IsNullOrWhiteSpace(email)
        && !email.Equals("false", StringComparison.OrdinalIgnoreCase) ? email : null;

    protected override void OnApplyView(WindowSignUpWithEmailView view)
    {
        base.OnApplyView(view);
        view.SetEmail(KnownEmail ?? "");
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        _signedUp.TrySetResult(false);
    }

    protected override async void CompleteAction(WindowSignUpWithEmailView view)
    {
        var (email, password, name) = (view.GetEmail(), view.GetPass(), _currentUserManager.Name ?? "");
        var changed = await _usersProxy.ModifyUser(email == KnownEmail ? null : email, password);
        var credential = changed.Success ? await _usersProxy.GetCredential(name, password) : null;
        if (credential == null)
        {
            view.SetError(changed.Success ? Text("LB_SSO_REMOVAL_SIGN_UP_FAILED") : changed.Problem);
            StopWaiting();
            return;
        }
        var signal = _signalSender.GetSignal<EncryptedPasswordUpdatedSignal>();
        (signal.UserId, signal.Username, signal.EncryptedPassword) = (_currentUserManager.Id, name, credential);
        _signalSender.Send(signal);
        // The login manager has heard it by now.
        Env.GetClient().SaveUserData();
        _signedUp.TrySetResult(true);
        Close();
    }

    protected override void OnRegistered() { }
}
