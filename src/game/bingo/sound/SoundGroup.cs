namespace Orb.Common.SoundEngine;

/// <summary>A group in the tree. Unless it is persistent, it leaves the tree when nothing is left in it.</summary>
public sealed class SoundGroup : Engine.SoundGroup
{
    readonly SoundGroup? _parent;
    readonly Dictionary<AudioGroup, SoundGroup> _groups = [];
    bool _persistent;
    Tween? _tween;

    public SoundGroup(AudioGroup audioGroup, SoundGroup? parent) : base(parent) => (AudioGroup, _parent) = (audioGroup, parent);

    public AudioGroup AudioGroup { get; }
    public List<SoundClip> Sounds { get; } = [];
    public List<SoundGroup> ChildGroups => [.. _groups.Values];
    public bool Persistent
    {
        get => _persistent;
        set
        {
            if (_persistent == value) return;
            _persistent = value;
            LeaveWhenEmpty();
        }
    }

    /// <summary>What the group and all above it let through.</summary>
    public float GetVolume() => Gain;

    public void SetVolume(float volume)
    {
        _tween?.Kill();
        Volume = volume;
    }

    /// <summary>A silent group keeps its sign, so that it stays silent while its volume moves.</summary>
    public Tween SetVolumeTo(float volumeTo, float duration, float delay, bool killOnComplete)
    {
        _tween?.Kill();
        return _tween = Tween.To(() => MathF.Abs(Volume), v => base.Volume = Volume < 0 ? -v : v, volumeTo, duration).Delay(delay)
            .RealTime().OnComplete(() =>
            {
                if (killOnComplete) Stop();
            });
    }

    public SoundGroup? GetGroup(AudioGroup group, bool create = false)
    {
        if (_groups.TryGetValue(group, out var found)) return found;
        return create ? _groups[group] = new SoundGroup(group, this) : null;
    }

    public SoundGroup? GetGroupRecursive(AudioGroup group)
    {
        if (group == AudioGroup) return this;
        foreach (var child in _groups.Values)
            if (child.GetGroupRecursive(group) is { } found)
                return found;
        return null;
    }

    /// <summary>Also in the groups below.</summary>
    public int GetNumOfInstances(string clipName)
        => Sounds.Count(s => s.Clip.Name == clipName) + _groups.Values.Sum(g => g.GetNumOfInstances(clipName));

    public override void Stop()
    {
        _tween?.Kill();
        foreach (var s in Sounds.ToArray()) s.Stop();
        foreach (var g in ChildGroups) g.Stop();
        if (!_persistent) _parent?.Remove(this);
    }

    internal void Remove(SoundClip sound)
    {
        if (Sounds.Remove(sound)) LeaveWhenEmpty();
    }

    void Remove(SoundGroup child)
    {
        if (_groups.GetValueOrDefault(child.AudioGroup) == child && _groups.Remove(child.AudioGroup)) LeaveWhenEmpty();
    }

    void LeaveWhenEmpty()
    {
        if (!_persistent && Sounds.Count == 0 && _groups.Count == 0) _parent?.Remove(this);
    }
}
