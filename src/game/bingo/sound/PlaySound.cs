using Orb.Common.Util.support;

namespace Orb.Common.SoundEngine;

/// <summary>Plays one sound of a view, after a delay if need be.</summary>
public class PlaySound : Component
{
    Tween? delayedCall;

    public string soundClipName { get; set; } = "";

    /// <summary>Plays instead of the named one.</summary>
    public AudioClip? audioClip { get; set; }
    public float delay { get; set; }
    public AudioGroup audioGroup { get; set; } = AudioGroup.SfxSlotSymbol;
    public float volume { get; set; }
    public int loopCount { get; set; } = 1;
    public int maxSoundInstanceCount { get; set; } = int.MaxValue;
    public bool debugMode { get; set; }

    static ISoundManager Sounds => Container.Root.Resolve<ISoundManager>();

    public void Play()
    {
        if (debugMode) OrbLog.LogWarning(LogType.Sound, "{0} plays {1}", Node, audioClip?.Name ?? soundClipName);
        delayedCall = TweenMax.delayedCall(delay, () =>
        {
            if (audioClip != null) Sounds.PlayGroupSound(audioGroup, audioClip, volume, loopCount, maxSoundInstanceCount);
            else Sounds.PlayGroupSound(audioGroup, soundClipName, volume, loopCount, maxSoundInstanceCount);
        });
    }

    /// <summary>Ends everything in its group.</summary>
    public void Stop()
    {
        delayedCall?.Kill();
        Sounds.StopGroup(audioGroup);
    }

    protected override void OnDisable() => Stop();
}

public sealed class PlaySoundOnEnable : PlaySound
{
    protected override void OnEnable() => Play();
}

public sealed class PlaySoundOnButtonClick : PlaySound
{
    protected override void OnStart()
    {
        if (Node.Get<Button>() is { } button)
            button.Clicked += () =>
            {
                Stop();
                Play();
            };
    }
}
