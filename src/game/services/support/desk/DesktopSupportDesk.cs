using Orb.Bingo.Http;
using Orb.Common.Client.gui;
using Orb.Framework.Core.Url;
using Orb.Framework.Helpshift;
using Orb.Framework.HttpClient.Rest;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Helpshift;

public record SupportLine(bool own, string text, long time);

public class SupportConversation
{
    public bool result { get; set; }
    public int unread { get; set; }
    public List<SupportLine> messages { get; set; } = [];
}

/// <summary>The conversation with the support, as the operator's service keeps it.</summary>
public class SupportDeskProxy : AccessTokenProxy
{
    string Path => $"users/{WebAuthInfo.UserId}/support";

    /// <param name="read">The player sees it now.</param>
    public void Fetch(bool read, Action<SupportConversation?> done) => GetRequestWithToken<SupportConversation>(Path,
        new Dictionary<string, string?> { ["read"] = read ? "1" : null }, null, done, _ => done(null));

    public void Write(string text, Action<SupportConversation?> done) => PostRequestWithToken<SupportConversation>(Path,
        new Dictionary<string, string?> { ["text"] = text }, null, answer => done(answer.result ? answer : null), _ => done(null));
}

/// <summary>Questions open in the browser, conversations in a window of the game.</summary>
public class DesktopSupportDesk(SupportDeskProxy _proxy, HttpConfig _httpConfig) : ISupportDesk
{
    HelpshiftListener? _listener;
    bool _signedIn;

    public void Install(IReadOnlyDictionary<string, object?> options, HelpshiftListener listener) => _listener = listener;

    void Tell(string name, params (string Key, object? Value)[] data)
        => _listener?.HandleHelpshiftEvent(name, data.ToDictionary(d => d.Key, d => d.Value));

    public void ShowConversation(IReadOnlyDictionary<string, object?> options)
    {
        Tell("helpshiftSessionStarted");
        var window = Windows.Open<WindowConversationController>();
        if (window != null) window.OnCloseEvent += _ => Tell("helpshiftSessionEnded");
    }

    /// <summary>The player has written.</summary>
    public void Wrote(string text, bool first)
    {
        if (first) Tell("conversationStart", ("message", text));
        else Tell("messageAdd", ("type", "text"), ("body", text));
    }

    public void ShowFAQs(IReadOnlyDictionary<string, object?>? options)
        => Service<IUrlHelper>().OpenUrl(UIUtils.format(_httpConfig.OrbaltHelpUrl, "<lang>", Language));

    // The page has no sections of its own.
    public void ShowFAQSection(string sectionId, IReadOnlyDictionary<string, object?>? options) => ShowFAQs(options);
    public void ShowSingleFAQ(string faqId, IReadOnlyDictionary<string, object?>? options) => ShowFAQs(options);

    public void Login(IReadOnlyDictionary<string, string> user) => _signedIn = true;
    public void Logout() => _signedIn = false;

    public void RequestUnreadMessagesCount(bool fromServer)
    {
        if (!_signedIn) return;
        _proxy.Fetch(read: false, found =>
        {
            if (_signedIn && found != null) Tell("receivedUnreadMessageCount", ("count", (long)found.unread), ("fromCache", false));
        });
    }

    // The log has the player's steps, the game its own language, and there are no anonymous players.
    public void ClearAnonymousUserOnLogin(bool shouldClear) { }
    public void LeaveBreadCrumb(string breadCrumb) { }
    public void ClearBreadCrumbs() { }
    public void SetLanguage(string locale) { }
    public void RegisterPushToken(string token) { }
}
