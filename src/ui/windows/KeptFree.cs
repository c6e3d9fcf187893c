namespace Orb.Framework.WindowSystem;

/// <summary>A button that nothing may cover which comes by itself, as a tab or the one that closes a window.</summary>
public sealed class KeptFree : Component
{
    static readonly List<KeptFree> shown = [];

    /// <summary>All that are on the screen.</summary>
    public static IReadOnlyList<KeptFree> Shown => shown;

    protected override void OnEnable() => shown.Add(this);
    protected override void OnDisable() => shown.Remove(this);
}
