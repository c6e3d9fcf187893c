using Orb.Common.Guest;
using Orb.Common.NameChecker;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>A new player chooses a name and is in.</summary>
public class ChooseNameDialog : AbstractLoginDialogPresenter<ChooseNameViewPhone>
{
    readonly INameChecker _nameChecker = Service<INameChecker>();
    readonly IGuestEngine _guestEngine = Service<IGuestEngine>();

    public ChooseNameDialog(LoginScreen screen) : base(screen, "ChooseNameView") => _guestEngine.CreateGuestAnswer += CreateGuestResult;

    protected override void Connect(ChooseNameViewPhone view) => (view.OnPlay, view.OnBack, view.OnTerms) = (PlayNow, Back, TermsOfUse);

    public void Back() => LoginScreen.SetScreenMode(ScreenMode.SignIn);
    public void SetError(string? text) => View.SetError(text);

    public void PlayNow()
    {
        if (IsWaiting()) return;
        View.SetError("");
        StartWaiting();
        var name = View.GetUserName();
        _nameChecker.Check(name, (free, error, _) =>
        {
            if (free) _guestEngine.CreateGuest(name);
            else Refuse(error);
        });
    }

    void Refuse(string? error)
    {
        StopWaiting();
        SetError(INameChecker.Explain(error));
    }

    public void CreateGuestResult(bool success, string? userName, string? encryptedPassword)
    {
        StopWaiting();
        if (!success)
        {
            SetError(Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"));
            return;
        }
        View.Finish();
        // The player may be typing another one.
        _guestEngine.IngameLogin(userName ?? View.GetUserName(), encryptedPassword ?? "", rememberMe: false, auto: true, result =>
        {
            if (result.Success) Env.GetClient().ChangeRoom(false, false, LoginScreen.HideScreen);
            else SetError(result.ErrorMsg);
        });
    }
}
