using R3;

namespace Orb.Common.SoundEngine;

/// <summary>Plays every sound of the game in a tree of groups.</summary>
public interface ISoundManager
{
    /// <summary>A folder that clips are looked for in as well.</summary>
    string SubContentFolder { set; }
    float VolumeMaster { get; set; }
    float VolumeAnnouncement { get; }
    float VolumeSfx { get; }
    float VolumeMusic { get; }
    bool MasterMuted { get; set; }
    bool AnnouncementMuted { get; set; }
    bool SfxMuted { get; set; }
    bool MusicMuted { get; set; }
    void RemoveGameSound(SoundClip clip);
    void SetMasterVolume();
    /// <summary>Builds the tree of groups. Until then nothing can be played.</summary>
    void SetupGroupSound();
    void SetGroupVolume(AudioGroup group, float volume);
    Tween? SetGroupVolumeTo(AudioGroup group, float volumeTo, float duration, float delay = 0, bool killOnComplete = false);
    void SetSoundVolume(AudioGroup group, string sound, float volume);
    Tween? SetSoundVolumeTo(AudioGroup group, string sound, float volumeTo, float duration, float delay = 0, bool killOnComplete = false);
    /// <summary>A ceiling for all volumes.</summary>
    void SetSoundLimiter(float limiter);
    void MuteTopGroups(bool muted);
    void SetMuted(bool muted, AudioGroup group);
    void SetMutedInConfig(bool muted, ReactiveProperty<float> setting, AudioGroup group = AudioGroup.Undefined);
    SoundGroup CreateGroup(AudioGroup group, float volume, bool persistent, AudioGroup parentGroup = AudioGroup.Root);
    void StopGroup(AudioGroup group);
    SoundClip? Play(string file, float vol = 1, int loops = 1, bool canBeIgnored = false, int maxSimultaneousInstances = 3);
    SoundClip? PlayGroupSound(AudioGroup group, string file, float vol = 1, int loops = 1, int maxSimultaneousInstances = int.MaxValue,
        string? limitGroup = null, float pitch = -1);
    SoundClip? PlayGroupSound(AudioGroup group, AudioClip clip, float vol = 1, int loops = 1, int maxSimultaneousInstances = int.MaxValue,
        string? limitGroup = null, float pitch = -1, int maxInstances = int.MaxValue);
}
