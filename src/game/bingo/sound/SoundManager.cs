using R3;

namespace Orb.Common.SoundEngine;

public class SoundManager : ISoundManager
{
    static string subContentFolder = "";

    readonly SoundUserConfig _soundUserConfig;
    readonly SoundSurroundings _surroundings;
    readonly List<SoundClip> _gameSounds = [];
    readonly SoundGroup _root = new(AudioGroup.Root, null) { Persistent = true };
    float _soundLimiter = 1;

    public SoundManager(SoundUserConfig soundUserConfig, SoundSurroundings surroundings)
    {
        (_soundUserConfig, _surroundings) = (soundUserConfig, surroundings);
        MasterVolumeProperty.Value = 1;
    }

    public string SubContentFolder { set => subContentFolder = value; }
    public ReactiveProperty<float> MasterVolumeProperty => Own(c => c.SoundMasterVolume, c => c.SoundMasterVolumeMobile);
    public ReactiveProperty<float> EffectsVolumeProperty => Own(c => c.SoundEffectsVolume, c => c.SoundEffectsVolumeMobile);
    public ReactiveProperty<float> AnnouncementVolumeProperty
        => Own(c => c.SoundAnnouncementVolume, c => c.SoundAnnouncementVolumeMobile);
    public ReactiveProperty<float> MusicVolumeProperty => Own(c => c.SoundMusicVolume, c => c.SoundMusicVolumeMobile);

    /// <summary>Each presentation keeps its own volumes; its settings change these.</summary>
    ReactiveProperty<float> Own(Func<SoundUserConfig, ReactiveProperty<float>> wide, Func<SoundUserConfig, ReactiveProperty<float>> phone)
        => (_surroundings.HasMasterVolume ? wide : phone)(_soundUserConfig);

    public float VolumeMaster
    {
        get => _surroundings.HasMasterVolume ? MathF.Max(0, MasterVolumeProperty.Value) : 1;
        set
        {
            MasterVolumeProperty.OnNext(value);
            SetMasterVolume();
        }
    }

    public float VolumeAnnouncement => _surroundings.AnnouncementsEnabled ? MathF.Max(0, AnnouncementVolumeProperty.Value) : 0;
    public float VolumeSfx => MathF.Max(0, EffectsVolumeProperty.Value);
    public float VolumeMusic => MathF.Max(0, MusicVolumeProperty.Value);

    public bool MasterMuted { get => MasterVolumeProperty.Value <= 0; set => SetMutedInConfig(value, MasterVolumeProperty); }
    public bool AnnouncementMuted
    {
        get => AnnouncementVolumeProperty.Value <= 0;
        set => SetMutedInConfig(value, AnnouncementVolumeProperty);
    }
    public bool MusicMuted { get => MusicVolumeProperty.Value <= 0; set => SetMutedInConfig(value, MusicVolumeProperty); }

    public bool SfxMuted
    {
        get => EffectsVolumeProperty.Value <= 0;
        set
        {
            OrbLog.LogWarning(LogType.Sound, "Setting Sfx Muted: " + value);
            SetMutedInConfig(value, EffectsVolumeProperty);
        }
    }

    public void SetMutedInConfig(bool muted, ReactiveProperty<float> setting, AudioGroup group = AudioGroup.Undefined)
    {
        var magnitude = MathF.Abs(setting.Value);
        setting.OnNext(muted ? -magnitude : magnitude == 0 ? 1 : magnitude);
        if (group != AudioGroup.Undefined) SetGroupVolume(group, setting.Value);
        SetMasterVolume();
    }

    // ---- groups

    SoundGroup? Group(AudioGroup group) => _root.GetGroupRecursive(group);
    float Limited(float volume) => MathF.Min(volume, _soundLimiter);

    public void SetupGroupSound()
    {
        CreateGroup(AudioGroup.Undefined, 1, true);
        CreateGroup(AudioGroup.MusicMain, VolumeMusic, true);
        CreateGroup(AudioGroup.SfxMain, VolumeSfx, true);
        CreateGroup(AudioGroup.Announcement, VolumeAnnouncement, true);
        foreach (var sfx in (AudioGroup[])[AudioGroup.SfxBingo, AudioGroup.SfxGame, AudioGroup.SfxLobby, AudioGroup.SfxWof])
            CreateGroup(sfx, 1, true, AudioGroup.SfxMain);
        CreateGroup(AudioGroup.SfxWorldMap, 0, true, AudioGroup.SfxMain);
        CreateGroup(AudioGroup.MusicBingo, 1, true, AudioGroup.MusicMain);
        CreateGroup(AudioGroup.MusicWorldMap, 0, true, AudioGroup.MusicMain);
        MuteAllScreenSounds();
    }

    /// <summary>Each screen lets its own sounds be heard while it is shown.</summary>
    void MuteAllScreenSounds()
    {
        foreach (var g in (AudioGroup[])[AudioGroup.SfxLobby, AudioGroup.SfxGame, AudioGroup.Announcement]) SetMuted(true, g);
    }

    public SoundGroup CreateGroup(AudioGroup group, float volume, bool persistent, AudioGroup parentGroup = AudioGroup.Root)
    {
        var made = (Group(parentGroup) ?? _root).GetGroup(group, create: true)!;
        made.SetVolume(Limited(volume));
        made.Persistent = persistent;
        return made;
    }

    public void StopGroup(AudioGroup group) => Group(group)?.Stop();
    public void SetGroupVolume(AudioGroup group, float volume) => Group(group)?.SetVolume(Limited(volume));

    public Tween? SetGroupVolumeTo(AudioGroup group, float volumeTo, float duration, float delay = 0, bool killOnComplete = false) =>
        Group(group)?.SetVolumeTo(volumeTo, duration, delay, killOnComplete);

    public void MuteTopGroups(bool muted)
    {
        foreach (var g in _root.ChildGroups) g.Muted = muted;
    }

    public void SetMuted(bool muted, AudioGroup group)
    {
        if (Group(group) is { } found)
        {
            if (muted) found.Persistent = true;
            found.Muted = muted;
        }
        else if (muted) CreateGroup(group, 0, true);
    }

    // ---- sounds

    public void RemoveGameSound(SoundClip clip) => _gameSounds.Remove(clip);

    public void SetMasterVolume() => World.Current.Sounds.Volume = MathF.Max(0, Limited(VolumeMaster));

    public void SetSoundLimiter(float limiter)
    {
        if (MathF.Abs(limiter - _soundLimiter) <= .0001f) return;
        _soundLimiter = limiter;
        SetMasterVolume();
    }

    SoundClip[] Named(AudioGroup group, string sound) =>
    [
        .. Group(group)?.Sounds.Where(s => s.Clip.Name == sound || s.Clip.Name.EndsWith("/" + sound, StringComparison.Ordinal)) ?? []
    ];

    public void SetSoundVolume(AudioGroup group, string sound, float volume)
    {
        foreach (var s in Named(group, sound)) s.SetVolume(Limited(volume));
    }

    public Tween? SetSoundVolumeTo(AudioGroup group, string sound, float volumeTo, float duration, float delay = 0,
        bool killOnComplete = false)
    {
        var fades = Named(group, sound).Select(s => s.SetVolumeTo(volumeTo, duration, delay, killOnComplete)).ToArray();
        if (fades.Length < 2) return fades.FirstOrDefault();
        var all = new Sequence();
        foreach (var f in fades) all.Insert(0, f);
        return all;
    }

    public SoundClip? Play(string file, float vol = 1, int loops = 1, bool canBeIgnored = false, int maxSimultaneousInstances = 3) =>
        LoadSoundClip(file) is { } clip ? Play(clip, vol, loops, canBeIgnored, maxSimultaneousInstances) : null;

    public SoundClip? Play(AudioClip clip, float vol = 1, int loops = 1, bool canBeIgnored = false, int maxSimultaneousInstances = 3) =>
        PlayGroupSound(AudioGroup.Undefined, clip, vol, loops, maxSimultaneousInstances);

    public SoundClip? PlayGroupSound(AudioGroup group, string file, float vol = 1, int loops = 1,
        int maxSimultaneousInstances = int.MaxValue, string? limitGroup = null, float pitch = -1) =>
        LoadSoundClip(file) is { } clip ? PlayGroupSound(group, clip, vol, loops, maxSimultaneousInstances, limitGroup, pitch) : null;

    public SoundClip? PlayGroupSound(AudioGroup group, AudioClip clip, float vol = 1, int loops = 1,
        int maxSimultaneousInstances = int.MaxValue, string? limitGroup = null, float pitch = -1, int maxInstances = int.MaxValue)
    {
        if (Group(group) is not { } found)
        {
            OrbLog.LogWarning(LogType.Sound, "Can't play {0}: the sound group {1} doesn't exist", clip.Name, group);
            return null;
        }
        if (group == AudioGroup.Announcement) found.SetVolume(Limited(VolumeAnnouncement));
        if (group.ToString().StartsWith("Sfx", StringComparison.Ordinal))
        {
            SetGroupVolume(AudioGroup.SfxMain, VolumeSfx);
            if (SfxMuted) vol = 0;
        }
        var limited = maxSimultaneousInstances != int.MaxValue;
        if (limitGroup != null)
        {
            if (limited && found.GetNumOfInstances(clip.Name) >= maxSimultaneousInstances) return null;
            limited = false;
        }
        return limited && IsFull(found, clip, maxSimultaneousInstances, maxInstances) ? null : PlayImpl(found, clip, vol, loops, pitch);
    }

    static bool IsFull(SoundGroup group, AudioClip clip, int maxSimultaneousInstances, int maxInstances)
    {
        var count = group.Sounds.Count(s => s.Clip == clip);
        if (count < maxSimultaneousInstances && group.Sounds.Count <= maxInstances) return false;
        OrbLog.Log(LogType.Sound, "[play] {0} skipped, {1}", clip, count < maxSimultaneousInstances
            ? $"gameSound[{group.AudioGroup}].count: {group.Sounds.Count} is more than {maxInstances}"
            : $"count: {count} is more than {maxSimultaneousInstances}");
        return true;
    }

    SoundClip PlayImpl(SoundGroup group, AudioClip clip, float volume, int loops, float pitch)
    {
        OrbLog.Log(LogType.Sound, "[play] {0} | {1}", clip.Name, volume);
        SetMasterVolume();
        var sound = new SoundClip(this, group, World.Current.Sounds.Play(clip, volume, group, loops, pitch == -1 ? 1 : pitch)!);
        group.Sounds.Add(sound);
        _gameSounds.Add(sound);
        return sound;
    }

    AudioClip? LoadSoundClip(string name)
    {
        var own = $"audio/{_surroundings.GameNamePrefix}/";
        var clips = SoundPlayer.Clips;
        return clips.Find(own + name) ?? clips.Find("audio/common/" + name) ?? clips.Find($"{own}{_surroundings.Language}/{name}")
            ?? clips.Find(own + subContentFolder + name) ?? clips.Find(own + "common/" + name);
    }
}

public class SoundInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SoundSurroundings>().AsFallback<SoundSurroundings>();
        Container.Bind<SoundUserConfig>().AsFallback<SoundUserConfig>();
        Container.Bind<SoundManager>();
        Container.Bind<InterfaceSounds>();
        Container.Bind<Ambience>();
    }
}
