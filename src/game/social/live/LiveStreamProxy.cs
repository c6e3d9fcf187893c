using Orb.Bingo.Room;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Common.WebCommand;
using Orb.Framework.Core.Pause;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Common.LiveStream;

/// <summary>
/// Asks which shows are live: after each sign-in, when the server says that something has changed, and when the player comes back after
/// a while.
/// </summary>
public class LiveStreamProxy : AccessTokenProxy
{
    /// <summary>Seconds. Whoever only looked at another window has missed nothing.</summary>
    const double LongAbsence = 300;

    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    double leftAt;

    public Action<List<LiveStreamResponse.StreamDto>?>? OnGetLiveStreamsSucceed { get; set; }
    public Action<IErrorInfo>? OnLiveStreamFailed { get; set; }

    protected override void OnInitialize()
    {
        _messageSubscriber.Subscribe<Core.SLoadedSync>(OnLoaded);
        _messageSubscriber.Subscribe<WebCommandSync>(OnWebCommand);
        PauseManager.OnApplicationFocusChange += OnFocus;
    }

    protected override void OnDispose()
    {
        _messageSubscriber.Unsubscribe<Core.SLoadedSync>(OnLoaded);
        _messageSubscriber.Unsubscribe<WebCommandSync>(OnWebCommand);
        PauseManager.OnApplicationFocusChange -= OnFocus;
    }

    void OnLoaded(Core.SLoadedSync m) => GetLiveStreamRequest();

    void OnWebCommand(WebCommandSync m)
    {
        if (m.Action != "reloadLiveStream") return;
        OrbLog.Log(LogType.LiveStream, LogLevel.Info, "ReloadLiveStream web command request");
        GetLiveStreamRequest();
    }

    void OnFocus(FocusStatus status)
    {
        if (status == FocusStatus.LostFocus) leftAt = Clock.RealNow;
        else if (Clock.RealNow - leftAt >= LongAbsence) GetLiveStreamRequest();
    }

    public void GetLiveStreamRequest()
    {
        if (_currentUserManager.Me == null || _currentUserManager.Id <= 0) return;
        GetRequestWithToken<LiveStreamResponse>($"users/{_currentUserManager.Id}/livestream", null,
            new Dictionary<string, string?> { ["Orb-Context-Port"] = $"{_roomsManager.CurrentPort}" },
            answer => OnGetLiveStreamsSucceed?.Invoke(answer.Streams), error => OnLiveStreamFailed?.Invoke(error));
    }
}
