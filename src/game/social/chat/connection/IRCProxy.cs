using Orb.Common.CurrentUser;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Common.Chat;

/// <summary>Asks the operator to do something about the player's presence in the chat.</summary>
public class IRCChatRequest : HttpRequestSignal
{
    /// <summary>"kill" frees his name.</summary>
    public string Action { get; set; } = "";

    public override void Clear()
    {
        base.Clear();
        Action = "";
    }
}

public class IRCChatResponse
{
    public string? success { get; set; }
}

public class IRCProxy(ICurrentUserManager currentUserManager) : AccessTokenProxy
{
    public Action<IRCChatResponse>? OnGetIRCChatSucceed { get; set; }
    public ICurrentUserManager CurrentUserManager => currentUserManager;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SignalSubscriber.Subscribe<IRCChatRequest>(GetIRCChatRequestHandler);
    }

    public void GetIRCChatRequestHandler(IRCChatRequest request) =>
        GetRequestWithToken<IRCChatResponse>($"users/{CurrentUserManager.Id}/irc/{request.Action}/", null, null,
            response => OnGetIRCChatSucceed?.Invoke(response), OnGetIRCChatRequestFailed);

    public void OnGetIRCChatRequestFailed(IErrorInfo error)
    {
        OrbLog.LogWarning(LogType.Chat, "irc.kill error {0}", error.Message);
        OnGetIRCChatSucceed?.Invoke(new IRCChatResponse { success = "false" });
    }
}
