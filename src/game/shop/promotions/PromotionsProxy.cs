using Orb.Common.Build;
using Orb.Common.CurrentUser;
using Orb.Bingo.Room;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Common.Promotions;

public class UpdatePromotionsRequest : HttpRequestSignal;

public class SetPromotionStatusRequest : HttpRequestSignal
{
    public int Id { get; set; }
    public string Status { get; set; } = "";
    public string TrackingTag { get; set; } = "";

    public override void Clear() => (Id, Status, TrackingTag) = (0, "", "");
}

/// <summary>An offer has left the screen.</summary>
public class PromotionClosedSignal : Signal
{
    public int promotionId;
    public override void Clear() => promotionId = 0;
}

public class UpdatePromotionsResponse
{
    public PromotionDto[]? personalPromotions;
}

/// <summary>Asks the operator for the player's own offers, and tells him what became of them.</summary>
public class PromotionsProxy : AccessTokenProxy
{
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IBingoRoomManager _roomsManager = null!;

    public event Action<UpdatePromotionsResponse>? OnSuccessPromotionsUpdate;
    public event Action? OnPromotionsUpdateFailed;

    string Path => $"users/{_currentUserManager.Id}/personalpromotions";

    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<UpdatePromotionsRequest>(Update);
        SignalSubscriber.Subscribe<SetPromotionStatusRequest>(SetStatus);
    }

    void Update(UpdatePromotionsRequest request)
    {
        var player = _currentUserManager.Id;
        var parameters = new Map
        {
            ["gameId"] = Protocol.GAME_ID_BINGO.ToString(), ["clientVersion"] = BuildConfig.ReleaseInfo,
            ["port"] = _roomsManager.CurrentPort.ToString()
        };
        GetRequestWithToken<UpdatePromotionsResponse>(Path, parameters, null, answer =>
        {
            // Meanwhile somebody else may have signed in, and these offers aren't his.
            if (player == _currentUserManager.Id) OnSuccessPromotionsUpdate?.Invoke(answer);
            else OnPromotionsUpdateFailed?.Invoke();
        }, error =>
        {
            OrbLog.Log(LogType.Promotions, LogLevel.Info, "{0}", error);
            OnPromotionsUpdateFailed?.Invoke();
        });
    }

    void SetStatus(SetPromotionStatusRequest request)
    {
        var id = request.Id;
        var parameters = new Map
        { ["status"] = request.Status, ["trackingTag"] = request.TrackingTag, ["port"] = _roomsManager.CurrentPort.ToString() };
        PutRequestWithToken<object>($"{Path}/{id}", parameters, null,
            _ => OrbLog.Log(LogType.Promotions, LogLevel.Info, "Set status success for promotion :{0}", id),
            error => OrbLog.Log(LogType.Promotions, LogLevel.Info, "Set status failed for promotion : {0} error : {1}", id, error.Message));
    }
}
