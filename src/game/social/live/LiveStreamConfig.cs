using Orb.Framework.Configs.Configs;

namespace Orb.Common.LiveStream;

public enum LogType { LiveStream = 0 }

public class LiveStreamConfig : Config
{
    const float Percent = .01f;

    [Config(Name = "ENABLE_LIVESTREAM")] public bool Enable { get; set; }

    /// <summary>A show of the room opens by itself.</summary>
    [Config(Name = "ENABLE_LIVESTREAM_AUTO_OPENING")] public bool AutoOpening { get; set; } = true;
    [Config(Name = "ENABLE_LIVESTREAM_PORTRAIT")] public bool EnablePortrait { get; set; }

    /// <summary>The frame can be turned into a window.</summary>
    [Config(Name = "ENABLE_LIVESTREAM_FULLSCREEN")] public bool EnableFullScreen { get; set; } = true;
    [Config(Name = "LIVESTREAM_VOLUME")] public int Volume { get; set; } = 50;
    [Config(Name = "GAME_SOUNDS_VOLUME_DURING_LIVESTREAM")] public float GameSoundDuringLiveStream { get; set; } = 50;

    /// <summary>How much a stream may lag behind before it is pulled to what happens now.</summary>
    [Config(Name = "MAX_STREAM_DELAY_IN_MS")] public float MaxStreamDelayInMs { get; set; } = 5000;

    public float GetVolume() => Volume * Percent;
    public float GetGameSoundDuringLiveStream() => GameSoundDuringLiveStream * Percent;
}
