using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.LiveStream;
using Orb.Common.LiveStream.Mobile;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Social;

public sealed class LiveStreamTests
{
    const int Here = 7047;

    readonly LiveStreamProxy proxy = new();
    readonly List<string> heard = [];
    readonly LiveStreamManagerMobile manager;

    public LiveStreamTests()
    {
        var config = new LiveStreamConfig { AutoOpening = false };
        manager = new(Inert.Of<IWindowManager>(), config, proxy, Fake.Of<IRoomsManager<IBingoRoom>>(("CurrentPort", _ => Here)),
            new(Inert.Of<ISoundManager>(), config));
        manager.OnRegularLiveStreamStart += () => heard.Add(manager.CurrentStreamUrl!);
        manager.OnHostedLiveStreamReceived += (live, hosts) => heard.Add($"{live.StreamUrl} by {hosts!.Hosts![0].Name}");
        manager.OnLiveStreamFinished += () => heard.Add("over");
    }

    static LiveStreamResponse.StreamDto Show(string? address, int port, string? host = null) => new()
    {
        LiveData = new() { StreamUrl = address }, Ports = [1, (short)port], Hosted = host != null,
        HostData = new() { Hosts = [new() { Name = host }] },
    };

    string After(params LiveStreamResponse.StreamDto[]? streams)
    {
        heard.Clear();
        proxy.OnGetLiveStreamsSucceed!(streams?.ToList());
        return string.Join(", ", heard);
    }

    [Fact]
    public void The_first_show_of_the_room_counts_and_runs_until_it_is_over()
    {
        Assert.Equal("over, a", After(Show("x", 5), Show("", Here), Show("a", Here), Show("b", Here)));
        Assert.Equal("", After(Show("a", Here), Show("new", 5)));
        Assert.Equal("over, a by Bo", After(Show("a", Here, "Bo")));
        Assert.Equal("over", After(Show("x", 5)));
        Assert.Null(manager.CurrentStreamUrl);
        Assert.Equal("over", After(null));
    }

    /// <summary>Only a finished seek forgets the time that was lost.</summary>
    [Fact]
    public void A_stream_that_has_stalled_too_long_is_pulled_to_what_happens_now()
    {
        using var world = new World();
        var refreshed = 0;
        var watchdog = new StreamWatchdog(new() { MaxStreamDelayInMs = 0 }, () => refreshed++);
        void Happens(params StreamEvent[] events)
        {
            foreach (var e in events)
            {
                watchdog.OnVideoEvent(null!, e, "");
                world.Step(.1);
            }
        }

        Happens(StreamEvent.Unstalled, StreamEvent.Stalled, StreamEvent.StartedSeeking, StreamEvent.Unstalled);
        Assert.Equal(0, refreshed);
        Happens(StreamEvent.FinishedSeeking, StreamEvent.Stalled, StreamEvent.Unstalled);
        Assert.Equal(1, refreshed);
    }
}
