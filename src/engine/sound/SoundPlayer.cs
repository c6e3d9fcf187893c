namespace Orb.Engine;

/// <summary>Plays the sounds of one world, any number at once.</summary>
public sealed class SoundPlayer
{
    readonly List<Voice> voices = [];

    /// <summary>The loudspeaker; none is silence.</summary>
    public static ISoundOutput? Output { get; set; }

    /// <summary>Where sounds are looked up by name: those that come with the application, unless it says otherwise.</summary>
    public static AudioLibrary Clips { get; set; } = new(Path.Combine(AppContext.BaseDirectory, "assets", "sounds"));

    /// <summary>Where sounds without a group of their own play.</summary>
    public SoundGroup Group { get; } = new();
    public float Volume { get; set; } = 1;
    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>Null when there is no such clip.</summary>
    public Voice? Play(string clip, float volume = 1, SoundGroup? group = null, int loops = 1, float pitch = 1, double delay = 0,
        int limit = int.MaxValue) =>
        Clips.Find(clip) is { } found ? Play(found, volume, group, loops, pitch, delay, limit) : null;

    /// <summary>Null when as many as <paramref name="limit"/> of this clip play already in the group.</summary>
    public Voice? Play(AudioClip clip, float volume = 1, SoundGroup? group = null, int loops = 1, float pitch = 1, double delay = 0,
        int limit = int.MaxValue)
    {
        group ??= Group;
        if (limit != int.MaxValue && group.Count(clip) >= limit) return null;
        Clips.Touch(clip);
        if (Output != null) clip.Load();
        var voice = new Voice(this, clip, group, volume, pitch, loops, delay);
        voices.Add(voice);
        return voice;
    }

    /// <summary>One step, in seconds of real time.</summary>
    public void Tick(double seconds)
    {
        var gone = false;
        for (int i = 0, n = voices.Count; i < n; i++)
        {
            try { voices[i].Run(seconds); }
            catch (Exception e)
            {
                World.Report(e, voices[i].Clip);
                voices[i].Stop();
            }
            gone |= voices[i].Done;
        }
        if (gone) voices.RemoveAll(static v => v.Done);
    }

    public void StopAll()
    {
        foreach (var v in voices.ToArray()) v.Stop();
    }
}
