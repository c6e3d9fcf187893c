namespace Orb.Engine;

/// <summary>The sounds below a folder, by name. Samples that were not heard for long are given back when they grow too many.</summary>
public sealed class AudioLibrary(string folder)
{
    const long Limit = 16L << 20;
    readonly Dictionary<string, AudioClip?> clips = [];
    readonly HashSet<AudioClip> heard = [];
    long use;

    /// <summary>Null when there is none of this name.</summary>
    public AudioClip? Find(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        return clips[name] = AudioClip.Open(name, Path.Combine(folder, name + ".ogg"));
    }

    /// <summary>A clip is about to be heard, whether it is of this library or of a download.</summary>
    internal void Touch(AudioClip clip)
    {
        clip.Used = ++use;
        if (clip.Bytes != 0) return;
        heard.Add(clip);
        var kept = heard.Sum(c => c.Bytes);
        foreach (var old in heard.Where(c => c is { Heard: 0, Bytes: > 0 }).OrderBy(c => c.Used).ToArray())
        {
            if (kept <= Limit) break;
            kept -= old.Bytes;
            old.Forget();
            heard.Remove(old);
        }
    }
}
