namespace Orb.Engine;

/// <summary>A sound that is being played, or will be after its delay.</summary>
public sealed class Voice
{
    public const int Forever = int.MaxValue;

    readonly SoundPlayer player;
    readonly int loops;
    ISoundLine? line;
    Tween? fade;
    float volume;
    double delay, heard;

    /// <summary>Nothing is left of it.</summary>
    internal bool Done { get; private set; }

    internal Voice(SoundPlayer player, AudioClip clip, SoundGroup group, float volume, float pitch, int loops, double delay)
    {
        this.player = player;
        Clip = clip;
        Group = group;
        this.volume = volume;
        Pitch = pitch;
        this.loops = loops;
        this.delay = delay;
        group.Add(this);
        clip.Heard++;
    }

    public AudioClip Clip { get; }
    public SoundGroup Group { get; }
    public float Volume
    {
        get => volume;
        set
        {
            fade?.Kill();
            volume = value;
        }
    }

    /// <summary>2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; }
    public bool Playing { get; private set; } = true;

    /// <summary>Played to its end, not stopped.</summary>
    public event Action? Ended;

    /// <summary>How loud it is heard, from 0 to 1.</summary>
    public float Gain => Math.Clamp(volume * player.Volume * Group.Gain, 0, 1);

    public Tween FadeTo(float end, double seconds, double wait = 0, bool stop = false)
    {
        fade?.Kill();
        return fade = Tween.To(() => volume, v => volume = v, end, seconds).Ease(Ease.Linear).Delay(wait).RealTime().OnComplete(() =>
        {
            if (stop) Stop();
        });
    }

    public void Stop()
    {
        if (Playing) Leave();
        line?.Stop();
        line = null;
        Done = true;
    }

    void Leave()
    {
        Playing = false;
        fade?.Kill();
        Group.Remove(this);
        Clip.Heard--;
    }

    internal void Run(double seconds)
    {
        if (Done) return;
        if (Playing && (delay -= seconds) <= 0)
        {
            // The end follows the clock, with or without a device, and whatever the pitch.
            heard += Math.Min(seconds, -delay);
            line ??= SoundPlayer.Output is { } output && Clip.Samples is { Length: > 0 } samples
                ? output.Start(Clip, samples, loops, Gain, Pitch)
                : null;
            if (loops != Forever && heard >= Clip.Length * loops)
            {
                Leave();
                Ended?.Invoke();
            }
        }
        line?.Set(Gain, Pitch);
        // A device that began late may still play the last moments.
        Done = line?.Run() != true && !Playing;
    }
}
