namespace Orb.Engine;

/// <summary>On or off, alone or as one of a group.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    bool on;
    ToggleGroup? group;

    public bool On { get => on; set => Set(value, true); }

    /// <summary>Told of every change that was not made without event.</summary>
    public Action<bool>? Changed { get; set; }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group == value) return;
            group?.Unregister(this);
            group = value;
            if (ActiveAndEnabled) Join();
        }
    }

    public void SetWithoutEvent(bool value) => Set(value, false);

    void Set(bool value, bool tell)
    {
        if (on == value) return;
        var member = group.Exists() && ActiveAndEnabled;
        if (member && !value && !group!.MayRelease(this)) return;
        on = value;
        if (member && on) group!.Release(this, tell);
        OnLooksChanged();
        if (tell) OnChanged();
    }

    protected virtual void OnChanged() => Changed?.Invoke(on);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 0) Flip();
    }
    public virtual void OnSubmit() => Flip();

    void Flip()
    {
        if (!Usable) return;
        var before = on;
        On = !on;
        if (on != before) TellUse();
    }

    protected override void OnEnable()
    {
        Join();
        base.OnEnable();
    }
    protected override void OnDisable()
    {
        if (group.Exists()) group.Unregister(this);
        base.OnDisable();
    }

    void Join()
    {
        if (!group.Exists()) return;
        group.Register(this);
        if (on) group.Release(this, true);
    }
}
