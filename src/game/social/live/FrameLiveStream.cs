using Orb.Common.Client.gui;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Mobile;

/// <summary>A show in a small frame that the player moves about. Its buttons appear under the pointer; a press keeps them, or lets them go.</summary>
public class FrameLiveStream : SimpleInternalFrame, IPointerEnter, IPointerExit
{
    public const string Template = "LiveStream/LiveStreamFrame";

    StreamPlayer _player = null!;
    Node _hudContainer = null!;
    Button _closeButton = null!, _resizeButton = null!;
    bool keepButtonsVisible;

    public event Action? OnResize, Hidden;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("LiveStreamFrame") { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(0, 1), SizeDelta = new(400, 225) };
        Kit.Piece(node, "Shadow", static (c, r) => c.Shadow(r, 16, 8, 18, .5f), 30, "stream frame").HitTarget = true;
        var frame = node.Add<FrameLiveStream>();
        frame._player = StreamPlayer.In(node, 5, 16);
        frame._hudContainer = Kit.Group(node, "Buttons");
        frame._resizeButton = Kit.IconButton(frame._hudContainer, "full-screen", ButtonHue.DarkBlue, name: "Enlarge");
        frame._resizeButton.Node.Dock(1, 1, -64, -12, 44, 44);
        frame._closeButton = Kit.IconButton(frame._hudContainer, "close", ButtonHue.Red, round: true, fill: .5f, name: "Close show");
        frame._closeButton.Node.Dock(1, 1, -12, -12, 44, 44);
        return node;
    }

    public static FrameLiveStream Create() => Templates.Build(Template)!.Get<FrameLiveStream>()!;

    public override void Init()
    {
        setCloseAction(false);
        _player.Events += OnVideoEvent;
        _closeButton.Clicked += Hide;
        _resizeButton.Clicked += () =>
        {
            Hide();
            OnResize?.Invoke();
        };
        base.Init();
    }

    void OnVideoEvent(StreamPlayer player, StreamEvent happened, string error)
    {
        OrbLog.Log(LogType.LiveStream, LogLevel.Debug, "Received Event: {0}", happened);
        if (happened != StreamEvent.Error) return;
        OrbLog.Log(LogType.LiveStream, LogLevel.Info, "Have to close frame.");
        Hide();
    }

    public override void Hide()
    {
        _player.Stop();
        (keepButtonsVisible, _hudContainer.Active) = (false, false);
        base.Hide();
        Hidden?.Invoke();
    }

    public void StartLiveStream(string address, float volume)
    {
        Show();
        _player.Volume = volume;
        _player.Open(address, autoPlay: true);
    }

    public void EnableFullScreen(bool enabled) => _resizeButton.Node.Active = enabled;

    /// <param name="x">To the right and <paramref name="y"/> downwards.</param>
    public void Place(int x, int y, int width, float aspect)
    {
        Node.AnchoredPosition = new(x, -y);
        Node.Size = new(width, width / aspect);
    }

    public void OnPointerEnter(PointerEvent e) => _hudContainer.Active = true;
    public void OnPointerExit(PointerEvent e) => _hudContainer.Active = keepButtonsVisible;
    public override void OnPointerDown(PointerEvent e) => keepButtonsVisible = !keepButtonsVisible;
    public override void OnPointerUp(PointerEvent e) { }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        keepButtonsVisible = false;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var frame = node.Get<FrameLiveStream>()!;
        frame.Place(300, 300, 400, 16 / 9f);
        frame.StartLiveStream("https://localhost/show", 0);
    }
}
