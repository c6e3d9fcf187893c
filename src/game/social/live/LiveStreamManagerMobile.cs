using Orb.Bingo.Room;
using Orb.Common.Client.content;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.WindowSystem;

namespace Orb.Common.LiveStream.Mobile;

public class LiveStreamManagerMobile : ILiveStreamManager, IClearable
{
    readonly IWindowManager _windowManager;
    readonly LiveStreamConfig _liveStreamConfig;
    readonly LiveStreamProxy _liveStreamProxy;
    readonly IRoomsManager<IBingoRoom> _roomsManager;
    readonly LiveStreamSound _sound;
    [Inject] readonly Lazy<ContentPane> _contentPane = null!;

    FrameLiveStream? _frameLiveStream;
    IWindowController? _dialogLiveStream;
    bool _hosted;

    public LiveStreamManagerMobile(IWindowManager windowManager, LiveStreamConfig liveStreamConfig, LiveStreamProxy liveStreamProxy,
        IRoomsManager<IBingoRoom> roomsManager, LiveStreamSound sound)
    {
        _windowManager = windowManager;
        _liveStreamConfig = liveStreamConfig;
        _liveStreamProxy = liveStreamProxy;
        _roomsManager = roomsManager;
        _sound = sound;
        _liveStreamProxy.OnGetLiveStreamsSucceed += OnStreams;
        _liveStreamProxy.OnLiveStreamFailed += OnFailed;
    }

    public event Action? OnRegularLiveStreamStart, OnLiveStreamFinished;
    public event Action<LiveStreamResponse.LiveData, LiveStreamResponse.HostData?>? OnHostedLiveStreamReceived;

    public string? CurrentStreamUrl { get; private set; }

    public void Clear() => Finish();

    public void Dispose()
    {
        _liveStreamProxy.OnGetLiveStreamsSucceed -= OnStreams;
        _liveStreamProxy.OnLiveStreamFailed -= OnFailed;
    }

    // ---- what is live

    void OnStreams(List<LiveStreamResponse.StreamDto>? streams)
    {
        var port = _roomsManager.CurrentPort;
        var found = streams?.Find(s => !string.IsNullOrEmpty(s.LiveData?.StreamUrl) && s.Ports?.Any(p => p == port) == true);
        // What goes on elsewhere doesn't disturb the show that runs here.
        if (found != null && found.LiveData!.StreamUrl == CurrentStreamUrl && found.Hosted == _hosted) return;
        Finish();
        if (found == null) return;
        (CurrentStreamUrl, _hosted) = (found.LiveData!.StreamUrl, found.Hosted);
        if (_hosted)
        {
            OnHostedLiveStreamReceived?.Invoke(found.LiveData, found.HostData);
            return;
        }
        if (_liveStreamConfig.AutoOpening) ShowFrameMode();
        OnRegularLiveStreamStart?.Invoke();
    }

    void OnFailed(IErrorInfo error)
    {
        OrbLog.Log(LogType.LiveStream, LogLevel.Info, "LiveStream Request Failed: {0}", error.Message);
        Finish();
    }

    void Finish()
    {
        CurrentStreamUrl = null;
        HideRegularLiveStreamFrame();
        // It may also wait for its turn, or lie hidden behind another window.
        _dialogLiveStream?.Close();
        _dialogLiveStream = null;
        OnLiveStreamFinished?.Invoke();
    }

    // ---- where it is shown

    public void HideRegularLiveStreamFrame() => _frameLiveStream?.Hide();

    public void ShowFrameMode()
    {
        if (CurrentStreamUrl is not { } address) return;
        if (_dialogLiveStream is { IsOpen: true }) _dialogLiveStream.Close();
        _frameLiveStream ??= CreateFrame();
        _frameLiveStream.StartLiveStream(address, _sound.Volume);
        _sound.Lower(_frameLiveStream);
    }

    FrameLiveStream CreateFrame()
    {
        var frame = FrameLiveStream.Create();
        frame.Init();
        frame.OnResize += ShowDialogMode;
        frame.Hidden += () => _sound.Lift(frame);
        frame.EnableFullScreen(_liveStreamConfig.EnableFullScreen);
        // Beside the cards: nobody has asked for it, and a round may run.
        if (_liveStreamConfig.EnablePortrait) frame.Place(962, 140, 364, 3 / 4f);
        else frame.Place(962, 206, 364, 16 / 9f);
        _contentPane.Value.SetLiveStreamFrame(frame.Node);
        return frame;
    }

    public void ShowDialogMode()
    {
        HideRegularLiveStreamFrame();
        if (_dialogLiveStream is { State: not (WindowState.Close or WindowState.SilentClose) }
            || CurrentStreamUrl is not { } address) return;
        // The player has asked for it: it doesn't wait until the other windows are closed.
        _dialogLiveStream = _windowManager.Open<WindowLiveStreamController>(
            parameters: new WindowLiveStreamParameters { LiveURL = address, Volume = _sound.Volume });
    }
}

public class LiveStreamInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LiveStreamProxy>();
        Container.Bind<LiveStreamSound>().Lazy();
        Container.Bind<LiveStreamManagerMobile>();
        Container.BindWindow<WindowLiveStreamController>(WindowLiveStreamView.Template);
    }
}
