namespace Orb.Common.Client.content.dialogs.guest;

public enum ScreenMode { SignIn = 0, ChooseUsername = 1, Login = 2 }

/// <summary>The screen on which players sign in.</summary>
public class LoginScreen
{
    public static LoginScreen Instance { get; } = new();
    public readonly LoginDialog loginDialog = new();

    public static void ShowScreen(ScreenMode mode) { }
    public static void HideScreen() { }
}

/// <summary>Signing in with name and password.</summary>
public class LoginDialog
{
    public void SetError(string? text) { }
}
