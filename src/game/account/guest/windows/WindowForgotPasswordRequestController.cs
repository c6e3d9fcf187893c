using System.Text.RegularExpressions;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Guest;

/// <summary>Has a new password mailed to a player who gives his name or address.</summary>
[WindowLayer(WindowLayer.Dialog)]
public partial class WindowForgotPasswordRequestController : WindowLoginAbstractController<WindowForgotPasswordRequestView>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IGuestEngine _guestEngine = null!;

    [GeneratedRegex("^(([a-zA-Z]{1})([a-zA-Z0-9_]{2,14}))$")]
    private static partial Regex UserName();

    [GeneratedRegex(@"([a-zA-Z0-9_\.\-])+\@(([a-zA-Z0-9\-])+\.)+([a-zA-Z]{2,6})")]
    private static partial Regex Email();

    /// <summary>The last request named an address.</summary>
    public bool MailEntered { get; private set; }

    public static bool CheckName(string text) => UserName().IsMatch(text);
    public static bool CheckEmail(string text) => Email().IsMatch(text);

    protected override void OnApplyView(WindowForgotPasswordRequestView view)
    {
        base.OnApplyView(view);
        view.RequestPassword += RequestPassword;
    }

    protected override void OnCloseView(WindowForgotPasswordRequestView view)
    {
        base.OnCloseView(view);
        LoginScreen.ShowLoginAgain();
    }

    public void RequestPassword()
    {
        if (IsWaiting() || View is not { } view) return;
        var text = view.GetUserName();
        MailEntered = CheckEmail(text);
        if (MailEntered) SendRequestMsg(null, text);
        else if (CheckName(text)) SendRequestMsg(text, null);
        else
        {
            view.SetUserName("");
            view.FocusName();
            SetError(_localizationManager.GetTextValue(
                text == "" ? "LB_NAME_MISSING" : text.Contains('@') ? "LB_INCORRECT_EMAIL" : "LB_NAME_ERROR"));
        }
    }

    public void SendRequestMsg(string? userName, string? email)
    {
        SetError("");
        _guestEngine.RequestCredentials(userName, email);
        StartWaiting();
    }

    public void SetError(string text) => View?.SetError(text);

    public override void StartWaiting()
    {
        base.StartWaiting();
        View?.StartWaiting();
    }

    public override void StopWaiting()
    {
        base.StopWaiting();
        View?.StopWaiting();
    }
}
