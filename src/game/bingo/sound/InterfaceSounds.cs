using Orb.Game.Kit;

namespace Orb.Common.SoundEngine;

/// <summary>Lets every control, window and notice be heard.</summary>
public sealed class InterfaceSounds(ISoundManager sounds) : IInitializable, IDisposable
{
    /// <summary>So that presses are no louder than the lobby's music.</summary>
    const float Level = .6f;

    public void Initialize()
    {
        // The sign-in screen comes before the game sets up its groups.
        sounds.SetupGroupSound();
        Selectable.Used += OnUsed;
        Cue.Given += Play;
    }

    public void Dispose()
    {
        Selectable.Used -= OnUsed;
        Cue.Given -= Play;
    }

    void OnUsed(Selectable control)
    {
        if (control.Node.Get<PlaySoundOnButtonClick>() != null) return;
        Play(control is not Toggle toggle ? "ui/press" : toggle.Group.Exists() ? "ui/tab" : toggle.On ? "ui/toggle_on" : "ui/toggle_off");
    }

    // Notes of one row may sound into each other.
    void Play(string sound, float pitch = 1)
        => sounds.PlayGroupSound(AudioGroup.SfxMain, sound, Level, maxSimultaneousInstances: pitch == 1 ? 3 : 6, pitch: pitch);
}
