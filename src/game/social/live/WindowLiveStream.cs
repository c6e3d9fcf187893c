using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Mobile;

public class WindowLiveStreamParameters : IWindowParameters
{
    public string LiveURL { get; init; } = "";

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; init; }
}

public class WindowLiveStreamModel : ParameterizedWindowModel<WindowLiveStreamParameters>;

/// <summary>A show, as large as it can be beside the rest of the game.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowLiveStreamController : WindowController<WindowLiveStreamView, WindowLiveStreamModel>
{
    [Inject] readonly ILiveStreamManager _liveStreamManager = null!;
    [Inject] readonly LiveStreamConfig _liveStreamConfig = null!;
    [Inject] readonly LiveStreamSound _sound = null!;

    StreamWatchdog? _watchdog;

    protected override void OnApplyView(WindowLiveStreamView view)
    {
        _watchdog = new(_liveStreamConfig, () => View?.Refresh());
        view.OnResize += _liveStreamManager.ShowFrameMode;
        view.OnVideoEvent += OnVideoEvent;
        _sound.Lower(this);
        view.Play();
    }

    protected override void OnCloseView(WindowLiveStreamView view)
    {
        view.OnVideoEvent -= OnVideoEvent;
        _sound.Lift(this);
    }

    void OnVideoEvent(StreamPlayer player, StreamEvent happened, string error)
    {
        _watchdog!.OnVideoEvent(player, happened, error);
        if (happened != StreamEvent.Error) return;
        OrbLog.Log(LogType.LiveStream, LogLevel.Info, "Have to close dialog.");
        Close();
    }
}

public class WindowLiveStreamView : WindowView<WindowLiveStreamModel>
{
    public const string Template = "LiveStream/LiveStreamWindow";
    const float Width = 1000, Height = Width * 9 / 16;

    StreamPlayer _player = null!;

    public event Action? OnResize;
    public event Action<StreamPlayer, StreamEvent, string>? OnVideoEvent;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowLiveStreamView>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        view._player = StreamPlayer.In(Kit.Group(body, "Player").At(-4, -4, Width + 8, Height + 8), 4, 13);
        Kit.IconButton(body, "layout", ButtonHue.DarkBlue, () => view.OnResize?.Invoke(), name: "Small frame").At(Width - 64, Height - 64, 52, 52);
        return view.Node;
    }

    protected override void OnApplyModel(WindowLiveStreamModel model)
    {
        Look.Title = Text("LB_LIVESTREAM_WINDOW_TITLE");
        _player.Events += (player, happened, error) => OnVideoEvent?.Invoke(player, happened, error);
    }

    protected override void OnStartEvent() => World.Current.Input.UnusedKey += OnKey;
    protected override void OnDestroyEvent() => World.Current.Input.UnusedKey -= OnKey;

    void OnKey(KeyEvent e)
    {
        if (e.Key != Key.Enter || e.Used || e.Repeat) return;
        e.Used = true;
        Refresh();
    }

    public void Play()
    {
        _player.Volume = Model.Parameters.Volume;
        _player.Open(Model.Parameters.LiveURL, autoPlay: true);
    }

    /// <summary>Goes on with what happens now.</summary>
    public void Refresh()
    {
        _player.SeekToLive();
        _player.Pause();
        _player.Play();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new WindowLiveStreamParameters { LiveURL = "https://localhost/show" });
        node.Get<WindowLiveStreamView>()!.Play();
    }
}
