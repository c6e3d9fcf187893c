using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.Room;
using Orb.Common.WebCommand;
using Orb.Bingo.Room;
using Orb.Framework.Clearable;
using Orb.Framework.HttpClient.Rest;
using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift;

/// <summary>What the web service knows of gifts; its records say the same as those of the gateway.</summary>
public class GiftResponse
{
    public List<Gift>? gifts;

    public class Gift
    {
        public string? type, giftType, headerImage, giftImage, headerText, giftName, bodyText, wheelId;
        public long credits, playerBalance;
        public ActionGiftResult giftResult;
        public int quantity, remainingTimeNextClaim, showErrorMessage, errorTextId;
        public int dialogVersion = 1;
        public List<ErrorVar>? errorVars;

        public IngameAction ToAction() => new()
        {
            type = ActionType.gift, giftType = giftType, headerImage = headerImage, giftImage = giftImage, headerText = headerText,
            giftName = giftName, bodyText = bodyText, wheelId = wheelId,
            credits = credits, playerBalance = playerBalance, giftResult = giftResult, quantity = quantity,
            remainingTimeNextClaim = remainingTimeNextClaim, showErrorMessage = showErrorMessage,
            errorTextId = errorTextId, errorVars = errorVars, dialogVersion = dialogVersion,
        };
    }
}

/// <summary>Fetches gifts again when the server says so, and asks the web service for them.</summary>
public class GiftProxy(
    Container _container,
    CurrentUser.ICurrentUserManager _currentUser,
    IMessageSubscriber _messages,
    IMessageSyncSender _sender) : AccessTokenProxy, IClearable
{
    const string Reload = "reloadGifts", PortHeader = "Orb-Context-Port";

    public Action<GiftResponse>? OnGetGiftsSucceed;
    public Action<IErrorInfo>? OnGetGiftsFailed;

    Ingamecom Gateway => _container.Resolve<Ingamecom>();

    protected override void OnInitialize() => _messages.Subscribe<WebCommandSync>(OnWebCommandRequest);

    protected override void OnDispose() => _messages.UnsubscribeAll(this);

    void OnWebCommandRequest(WebCommandSync command)
    {
        if (command.Action != Reload) return;
        OrbLog.Log(LogType.Gift, LogLevel.Info, "Reload gifts web command request");
        // Whoever is buying something isn't disturbed.
        _container.Resolve<IRoundPauses>().Run(AskAgain);
    }

    void AskAgain() => MakeIngameComGiftRequest();

    /// <summary>Repeats the call to the gateway that has brought gifts, if there was one.</summary>
    public void MakeIngameComGiftRequest(IReadOnlyDictionary<string, string>? extraParams = null)
    {
        if (Gateway.GiftCall is not { } call) return;
        var message = _sender.GetMessage<SIngameComCallSync>();
        (message.ParentMsgId, message.Encrypted) = (call.ParentMsgId, call.Encrypted);
        message.Url = call.Url
            + string.Concat((extraParams ?? new Dictionary<string, string>()).Select(p
                => $"&{Uri.EscapeDataString(p.Key)}={Uri.EscapeDataString(p.Value)}"));
        _sender.Send(message);
    }

    public void GetApiGiftsRequest()
    {
        var headers = new Dictionary<string, string?>
        { [PortHeader] = _container.Resolve<IRoomsManager<IBingoRoom>>().CurrentPort.ToString() };
        GetRequestWithToken<GiftResponse>($"users/{_currentUser.Id}/gifts", null, headers, response => OnGetGiftsSucceed?.Invoke(response),
            error => OnGetGiftsFailed?.Invoke(error));
    }

    public void Clear() => Gateway.GiftCall = null;
}

/// <summary>The player collects his timed gift.</summary>
public class ClaimGiftNotify : EmptyMessageNotify;

public class ClaimGiftHandler() : EmptyNotifyHandler<ClaimGiftNotify>(Protocol.C_CLAIM_GIFT);
