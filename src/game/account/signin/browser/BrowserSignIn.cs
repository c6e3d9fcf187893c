using System.Collections.Specialized;
using Orb.Bingo.Window.Confirmation;
using Orb.Framework.Core.Url;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Login.Browser;

/// <param name="Values">What the page brought; nothing when the player came back without signing in.</param>
/// <param name="Cancelled">He himself has said that he doesn't want to.</param>
public readonly record struct BrowserAnswer(NameValueCollection Values, bool Cancelled = false);

/// <summary>
/// Signs the player in on a page in his browser. A window says so and lets him think better of it. Whoever comes back to the game and
/// stays there hasn't signed in.
/// </summary>
public sealed class BrowserSignIn(IUrlHelper _urls, IWindowManager _windows, ILocalizationManager _texts) : IDisposable
{
    CancellationTokenSource? present;

    /// <summary>How long somebody who has come back may look around before it counts.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(6);

    /// <summary>Opens a page, which gets the address to come back to as its parameter "return". It ends an earlier attempt.</summary>
    public async Task<BrowserAnswer> Ask(string page)
    {
        present?.Cancel();
        using var over = present = new CancellationTokenSource();
        using var listener = new LoopbackListener(_texts.GetTextValue("LB_SIGN_IN_BACK_TO_GAME"), over.Token);
        var cancelled = false;
        var window = _windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = _texts.GetTextValue("LB_SIGN_IN_BROWSER_TITLE"), Content = _texts.GetTextValue("LB_SIGN_IN_BROWSER"), Width = 320,
            Buttons = [new() { Label = _texts.GetTextValue("LB_CANCEL"), Color = ConfirmationButtonColor.Gray }],
        });
        if (window != null) window.OnCloseEvent += Cancel;
        AppState.FocusChanged += OnFocus;
        try
        {
            _urls.OpenUrl($"{page}{(page.Contains('?') ? '&' : '?')}return={Uri.EscapeDataString(listener.Address)}");
            return new(await listener.Answer.WaitAsync(over.Token));
        }
        catch (OperationCanceledException) { return new([], cancelled); }
        finally
        {
            AppState.FocusChanged -= OnFocus;
            if (present == over) present = null;
            if (window != null) window.OnCloseEvent -= Cancel;
            window?.Close(executeImmediately: true);
        }

        void Cancel(IWindowController _)
        {
            cancelled = true;
            over.Cancel();
        }

        void OnFocus(bool here) => over.CancelAfter(here ? Patience : Timeout.InfiniteTimeSpan);
    }

    public void Dispose() => present?.Cancel();
}
