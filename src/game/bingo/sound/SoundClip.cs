namespace Orb.Common.SoundEngine;

/// <summary>One playing sound. Its loudness is its own volume, that of its groups and the master volume together.</summary>
public sealed class SoundClip
{
    readonly SoundManager _soundManager;
    bool canceled;

    internal SoundClip(SoundManager soundManager, SoundGroup group, Voice source)
    {
        (_soundManager, this.group, Source) = (soundManager, group, source);
        source.Ended += Complete;
    }

    public readonly SoundGroup group;

    /// <summary>What the engine plays.</summary>
    public Voice Source { get; }
    public AudioClip Clip => Source.Clip;
    public float volume => Source.Gain;
    public float originalVolume => Source.Volume;
    public bool Playing => Source.Playing;

    /// <summary>Ends it early.</summary>
    public void Stop()
    {
        if (canceled || !Source.Playing) return;
        canceled = true;
        Source.Stop();
        Complete();
    }

    public void SetVolume(float v) => Source.Volume = v;

    public Tween SetVolumeTo(float volumeTo, float duration, float delay = 0, bool killOnComplete = false) =>
        Source.FadeTo(volumeTo, duration, delay).OnComplete(() =>
        {
            if (killOnComplete) Stop();
        });

    void Complete()
    {
        _soundManager.RemoveGameSound(this);
        group.Remove(this);
    }
}
