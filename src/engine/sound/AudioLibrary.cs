namespace Orb.Engine;

/// <summary>The sounds below a folder, by name. Samples that were not heard for long are given back when they grow too many.</summary>
public sealed class AudioLibrary(string folder)
{
    const long Limit = 48L << 20;
    readonly Dictionary<string, AudioClip?> clips = [];
    long use;

    /// <summary>Null when there is none of this name.</summary>
    public AudioClip? Find(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        return clips[name] = AudioClip.Open(name, Path.Combine(folder, name + ".ogg"));
    }

    internal void Touch(AudioClip clip)
    {
        clip.Used = ++use;
        if (clip.Bytes != 0) return;
        var kept = clips.Values.Sum(c => c?.Bytes ?? 0);
        foreach (var old in clips.Values.Where(c => c is { Heard: 0, Bytes: > 0 }).OrderBy(c => c!.Used))
        {
            if (kept <= Limit) break;
            kept -= old!.Bytes;
            old.Forget();
        }
    }
}
