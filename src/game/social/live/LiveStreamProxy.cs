using Orb.Bingo.Room;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Common.WebCommand;
using Orb.Framework.Core.Pause;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Common.LiveStream;

/// <summary>Asks which shows are live: after each sign-in, when the player comes back to the game, and when the server says so.</summary>
public class LiveStreamProxy : AccessTokenProxy
{
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;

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
        _messageSubscriber.UnsubscribeAll(this);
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
        if (status == FocusStatus.HasFocus) GetLiveStreamRequest();
    }

    public void GetLiveStreamRequest()
    {
        if (_currentUserManager.Me == null || _currentUserManager.Id <= 0) return;
        GetRequestWithToken<LiveStreamResponse>($"users/{_currentUserManager.Id}/livestream", null,
            new Dictionary<string, string?> { ["Orb-Context-Port"] = $"{_roomsManager.CurrentPort}" },
            answer => OnGetLiveStreamsSucceed?.Invoke(answer.Streams), error => OnLiveStreamFailed?.Invoke(error));
    }
}
