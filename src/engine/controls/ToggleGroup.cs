namespace Orb.Engine;

/// <summary>Keeps at most one of its toggles on; exactly one, unless all may be off.</summary>
public class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the one that is on can be switched off.</summary>
    public bool AllowOff { get; set; }

    /// <summary>The active ones, in the order of their registration.</summary>
    public IReadOnlyList<Toggle> Toggles => toggles;
    public Toggle? Active => toggles.Find(t => t.On);
    public bool AnyOn => Active != null;

    public void Register(Toggle toggle)
    {
        if (!toggles.Contains(toggle)) toggles.Add(toggle);
    }
    public void Unregister(Toggle toggle) => toggles.Remove(toggle);

    /// <summary>One on, where one must be, and no second one.</summary>
    public void Validate()
    {
        if (!AllowOff && !AnyOn && toggles.Count > 0) toggles[0].On = true;
        if (Active is { } first) Release(first, true);
    }

    protected override void OnStart() => Validate();

    internal bool MayRelease(Toggle toggle) => AllowOff || toggles.Exists(t => t != toggle && t.On);

    /// <summary>Switches the others off in favour of one, whatever their handlers do.</summary>
    internal void Release(Toggle chosen, bool tell)
    {
        foreach (var t in toggles.ToArray())
            if (t == chosen || !t.On) { }
            else if (tell) World.Tell(() => t.On = false, t);
            else t.SetWithoutEvent(false);
    }
}
