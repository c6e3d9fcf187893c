using Orb.Common.SoundEngine;

namespace Orb.Common.LiveStream;

/// <summary>The game is quieter as long as a show can be heard anywhere.</summary>
public class LiveStreamSound(ISoundManager _soundManager, LiveStreamConfig _config)
{
    const float Least = .05f;

    readonly HashSet<object> playing = [];

    /// <summary>
    /// For the players of streams. They go through the game's own sound, whose ceiling is not meant for them: they make up for what it takes.
    /// </summary>
    public float Volume => Math.Min(1, _config.GetVolume() * Math.Max(1, _soundManager.VolumeMaster
        / Math.Max(Least, _config.GetGameSoundDuringLiveStream())));

    public void Lower(object who)
    {
        playing.Add(who);
        _soundManager.SetSoundLimiter(_config.GetGameSoundDuringLiveStream());
    }

    public void Lift(object who)
    {
        if (playing.Remove(who) && playing.Count == 0) _soundManager.SetSoundLimiter(1);
    }
}
