using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream.Hosted.Mobile;

/// <summary>A show that fills the place it is given.</summary>
public class LiveStreamSimpleFrame : RectTransformPanel
{
    public const string Template = "LiveStream/LiveStreamSimpleFrame";

    StreamPlayer _player = null!;
    Node _display = null!;

    public event Action<StreamPlayer, StreamEvent, string>? OnVideoEvent;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("LiveStreamSimpleFrame") { SizeDelta = new(340, 191) };
        var frame = node.Add<LiveStreamSimpleFrame>();
        frame._display = Kit.Group(node, "Display");
        frame._player = StreamPlayer.In(frame._display, 3, 10);
        return node;
    }

    public static LiveStreamSimpleFrame Create() => Templates.Build(Template)!.Get<LiveStreamSimpleFrame>()!;

    public void StartStream(string address, float volume)
    {
        _player.RemoveAllListeners();
        _player.Events += (player, happened, error) => OnVideoEvent?.Invoke(player, happened, error);
        Node.Active = true;
        _player.Volume = volume;
        _player.Open(address, autoPlay: true);
    }

    public void StopStream(bool close)
    {
        if (close) _player.Close();
        else _player.Stop();
        Node.Active = false;
    }

    /// <summary>Goes on with what happens now.</summary>
    public void RefreshStream()
    {
        _player.SeekToLive();
        _player.Pause();
        _player.Play();
    }

    public void SetupAppearance(bool visible)
    {
        _display.Active = visible;
        _player.Muted = !visible;
    }

    public void Destroy()
    {
        if (!Destroyed) Node.Destroy();
    }

    [ViewSample(Template)]
    static void Sample(Node node) => node.Get<LiveStreamSimpleFrame>()!.StartStream("https://localhost/show", 0);
}
