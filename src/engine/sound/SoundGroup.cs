namespace Orb.Engine;

/// <summary>Sounds with a common volume. A group inside another one is as loud as both allow.</summary>
public class SoundGroup(SoundGroup? parent = null)
{
    readonly List<Voice> voices = [];
    float volume = 1;
    bool muted;
    Tween? fade;

    public SoundGroup? Parent { get; } = parent;
    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>0 and below are silent.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            fade?.Kill();
            volume = value;
        }
    }
    public bool Muted { get => muted; set => muted = value; }

    /// <summary>What all groups together let through.</summary>
    public float Gain => muted || volume <= 0 ? 0 : volume * (Parent?.Gain ?? 1);

    public Tween FadeTo(float end, double seconds, double delay = 0, bool stop = false)
    {
        fade?.Kill();
        return fade = Tween.To(() => volume, v => volume = v, end, seconds).Ease(Ease.Linear).Delay(delay).RealTime().OnComplete(() =>
        {
            if (stop) Stop();
        });
    }

    /// <summary>Ends its own sounds, not those of groups inside it.</summary>
    public virtual void Stop()
    {
        fade?.Kill();
        foreach (var v in voices.ToArray()) v.Stop();
    }

    public int Count(AudioClip clip) => voices.Count(v => v.Clip == clip);

    internal void Add(Voice voice) => voices.Add(voice);
    internal void Remove(Voice voice) => voices.Remove(voice);
}
