using Orb.Bingo.Common.DI;
using Orb.Common.Guest;
using Orb.Common.Util;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

public enum ScreenMode { SignIn = 0, ChooseUsername = 1, Login = 2 }

/// <summary>The screen on which players sign in. It holds three dialogs and shows one of them.</summary>
public class LoginScreen : SimplePresenter<LoginScreenViewPhone>
{
    static LoginScreen? instance;

    readonly Container _container = BingoInstaller.Instance;
    ScreenMode _screenMode;

    public readonly SignInDialog signInDialog;
    public readonly ChooseNameDialog chooseNameDialog;
    public readonly LoginDialog loginDialog;

    LoginScreen()
    {
        instance = this;
        (signInDialog, chooseNameDialog, loginDialog) = (new(this), new(this), new(this));
        SetUp();
    }

    /// <summary>Made on first use, and again for a scene that was loaded again.</summary>
    public static LoginScreen Instance => Present ?? new LoginScreen();
    static LoginScreen? Present => instance?._container == BingoInstaller.Instance ? instance : null;

    AbstractLoginDialogPresenter[] Dialogs => [signInDialog, chooseNameDialog, loginDialog];

    /// <summary>Made again when it went with the scene's content.</summary>
    public override LoginScreenViewPhone View
    {
        get
        {
            if (view.Exists()) return view;
            view = CreateView();
            SetUp();
            return view;
        }
    }

    protected override LoginScreenViewPhone CreateView(params object?[] parameters)
        => Env.GetPrefab<LoginScreenViewPhone>("LoginScreen/LoginScreen")!;

    void SetUp()
    {
        Env.GetClient().AddScreen(view!.RectTransform, Client.ScreenType.LOGIN, null);
        foreach (var dialog in Dialogs)
        {
            view.AddSubView(dialog.DialogView);
            dialog.Hide();
        }
        SetScreenMode(ScreenMode.SignIn);
    }

    /// <summary>Somebody is signing in.</summary>
    public static bool IsShown => Present is { IsVisible: true };
    public bool IsVisible => view.Exists() && view.IsVisible();
    public ScreenMode GetScreenMode() => _screenMode;

    public void SetScreenMode(ScreenMode mode)
    {
        _screenMode = mode;
        if ((int)mode is >= 0 and < 3) View.SwitchView(Dialogs[(int)mode].DialogView);
    }

    public static void ShowScreen(ScreenMode mode)
    {
        if (!Env.IsWebOrWindows) Header.Hide();
        _ = Instance.View;
        Loading.TryToCloseWindow();
        Env.GetClient().ShowScreen(Client.ScreenType.LOGIN);
        Instance.SetScreenMode(mode);
    }

    public static void HideScreen()
    {
        if (Present is not { } screen) return;
        foreach (var dialog in screen.Dialogs) dialog.StopWaiting();
        if (Env.GetClient().StateId != Protocol.STATE_LOADING) Env.GetClient().ShowScreen(Client.ScreenType.CONTENT_PANE);
        else Env.GetClient().OpenLoadingWindow();
    }

    /// <summary>Nobody plays: an attempt to sign in that fails ends at this screen.</summary>
    public static bool IsWanted => IsShown || Env.GetClient().StateId == Protocol.STATE_LOADING;

    /// <summary>After an attempt that failed. Whoever plays goes on playing.</summary>
    public static void TryAgain()
    {
        if (!IsWanted) return;
        Instance.signInDialog.StopWaiting();
        ShowScreen(ScreenMode.SignIn);
    }

    public void OnLoginSuccess() => HideScreen();
    /// <summary>The player comes back from the window for forgotten passwords.</summary>
    public static void ShowLoginAgain()
    {
        if (Present is { IsVisible: true, _screenMode: ScreenMode.Login } screen) screen.loginDialog.Show();
    }

    public static void OpenForgotPasswordWindow() => Service<IGuestEngine>().ForgotCredentials();
}
