using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Room;
using Orb.Framework.Configs.Configs;

namespace Orb.Common.LiveStream.Hosted
{
    public class HostedLiveStreamConfig : Config
    {
        /// <summary>The lobby shows which rooms have hosts.</summary>
        [Config(Name = "ENABLE_HOSTED_LIVESTREAM_BADGE")] public bool EnableBadges { get; set; }
    }

    /// <summary>Somebody who presents a room live.</summary>
    public class HostModel
    {
        public long UserId { get; set; }
        public string? Name { get; set; }
        public string? BadgeUrl { get; set; }
    }

    /// <summary>A room and its hosts.</summary>
    public class HostsDataModel
    {
        public short Port { get; set; }
        public int JoinPrice { get; set; }
        public List<HostModel> Hosts { get; set; } = [];
        public DaubingMode DaubingMode { get; set; }
    }
}

namespace Orb.Common.LiveStream.Hosted.Mobile
{
    /// <summary>Shows that named hosts present in single rooms. They play beside the round, where the game screen puts them.</summary>
    public interface IHostedLiveStreamManagerMobile
    {
        event Action? OnHostedLiveStreamStart;
        event Action? OnHostedLiveStreamStop;

        /// <summary>The list of rooms with hosts is new.</summary>
        event Action? OnHostedLiveStreamsReceived;

        /// <summary>The frame in which the show plays: a new one, or the one that was paused.</summary>
        Node StartHostedStream();

        /// <param name="close">Gives up the connection, too.</param>
        void PauseStream(bool close);

        /// <summary>Null until they are known.</summary>
        List<HostsDataModel>? HostedStreams { get; set; }

        /// <summary>There is a frame, perhaps a paused one.</summary>
        bool HostStreamRunning { get; }

        /// <summary>Null for a room without hosts.</summary>
        HostsDataModel? GetHost(int port);
        void RefreshCurrentStream();

        /// <summary>Whether the running stream can be seen and heard.</summary>
        void SetupAppearance(bool state);
    }

    public class HostedLiveStreamManagerMobile : IHostedLiveStreamManagerMobile, IDisposable
    {
        readonly ILiveStreamManager _liveStreamManager;
        readonly LiveStreamProxy _liveStreamProxy;
        readonly HostedLiveStreamConfig _hostedLiveStreamConfig;
        readonly IRoomsManager<IBingoRoom> _roomsManager;
        readonly LiveStreamSound _sound;
        readonly StreamWatchdog _watchdog;

        LiveStreamSimpleFrame? _hostedLiveStreamFrame;
        bool _appearanceStatus = true;

        public HostedLiveStreamManagerMobile(ILiveStreamManager liveStreamManager, LiveStreamConfig liveStreamConfig,
            LiveStreamProxy liveStreamProxy, HostedLiveStreamConfig hostedLiveStreamConfig, IRoomsManager<IBingoRoom> roomsManager,
            LiveStreamSound sound)
        {
            _liveStreamManager = liveStreamManager;
            _liveStreamProxy = liveStreamProxy;
            _hostedLiveStreamConfig = hostedLiveStreamConfig;
            _roomsManager = roomsManager;
            _sound = sound;
            _watchdog = new(liveStreamConfig, RefreshCurrentStream, "[Hosted] ");
            _liveStreamProxy.OnGetLiveStreamsSucceed += OnStreams;
            _liveStreamManager.OnHostedLiveStreamReceived += OnReceived;
            _liveStreamManager.OnLiveStreamFinished += StopHostedLiveStream;
        }

        public event Action? OnHostedLiveStreamStart, OnHostedLiveStreamStop, OnHostedLiveStreamsReceived;

        public List<HostsDataModel>? HostedStreams { get; set; }
        public bool HostStreamRunning => _hostedLiveStreamFrame != null;
        public HostsDataModel? GetHost(int port) => HostedStreams?.Find(s => s.Port == port);

        public void Dispose()
        {
            _liveStreamProxy.OnGetLiveStreamsSucceed -= OnStreams;
            _liveStreamManager.OnHostedLiveStreamReceived -= OnReceived;
            _liveStreamManager.OnLiveStreamFinished -= StopHostedLiveStream;
        }

        // ---- which rooms have hosts

        void OnStreams(List<LiveStreamResponse.StreamDto>? streams)
        {
            if (streams != null)
                HostedStreams = _hostedLiveStreamConfig.EnableBadges ? [.. streams.Where(s => s.Hosted).SelectMany(Rooms)] : [];
            OnHostedLiveStreamsReceived?.Invoke();
        }

        IEnumerable<HostsDataModel> Rooms(LiveStreamResponse.StreamDto stream)
        {
            if (stream.HostData?.Hosts is not { Count: > 0 } hosts) yield break;
            foreach (var port in stream.Ports ?? [])
                if (_roomsManager.GetRoom(port) is { } room)
                    yield return new()
                    {
                        Port = port, JoinPrice = room.JoinPrice, DaubingMode = room.DaubingMode,
                        Hosts = [.. hosts.Select(h => new HostModel { UserId = h.UserId, Name = h.Name, BadgeUrl = h.BadgeUrl })],
                    };
        }

        // ---- the show of this room

        void OnReceived(LiveStreamResponse.LiveData live, LiveStreamResponse.HostData? hosts) => OnHostedLiveStreamStart?.Invoke();

        public Node StartHostedStream()
        {
            if (_hostedLiveStreamFrame == null)
            {
                _hostedLiveStreamFrame = LiveStreamSimpleFrame.Create();
                _hostedLiveStreamFrame.OnVideoEvent += _watchdog.OnVideoEvent;
            }
            _hostedLiveStreamFrame.SetupAppearance(_appearanceStatus);
            _hostedLiveStreamFrame.StartStream(_liveStreamManager.CurrentStreamUrl ?? "", _sound.Volume);
            UpdateSound();
            return _hostedLiveStreamFrame.Node;
        }

        public void PauseStream(bool close)
        {
            _hostedLiveStreamFrame?.StopStream(close);
            _sound.Lift(this);
        }

        void StopHostedLiveStream()
        {
            if (_hostedLiveStreamFrame is { } frame)
            {
                frame.StopStream(close: false);
                frame.Destroy();
                _hostedLiveStreamFrame = null;
                _sound.Lift(this);
            }
            OnHostedLiveStreamStop?.Invoke();
        }

        public void RefreshCurrentStream() => _hostedLiveStreamFrame?.RefreshStream();

        public void SetupAppearance(bool state)
        {
            _appearanceStatus = state;
            _hostedLiveStreamFrame?.SetupAppearance(state);
            if (HostStreamRunning) UpdateSound();
        }

        /// <summary>The game is quieter only while the show is heard.</summary>
        void UpdateSound()
        {
            if (_appearanceStatus) _sound.Lower(this);
            else _sound.Lift(this);
        }
    }

    public class HostedLiveStreamInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<HostedLiveStreamManagerMobile>();
            Container.Bind<HostBadgeFactory>();
        }
    }
}
