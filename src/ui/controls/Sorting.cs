namespace Orb.Common.Client.gui.scripts;

/// <summary>Keeps a canvas this many places above the one around it.</summary>
public class SortingLayerFromParentCanvasCanvas : Component
{
    public int layerToAdd;
    public bool inheritSortingLayerID;

    /// <summary>Looks for the outer canvas not only on the parent.</summary>
    public bool checkRecursive;

    protected override void OnWake() => Sort();
    protected override void OnEnable() => Sort();
    protected override void OnParentChanged() => Sort();

    void Sort()
    {
        if (Get<Canvas>() is not { } own || (checkRecursive ? Node.Parent?.GetInParents<Canvas>() : Node.Parent?.Get<Canvas>()) is not
            { } outer) return;
        own.Sort(inheritSortingLayerID ? outer.SortingLayer : own.SortingLayer, outer.Order + layerToAdd);
    }
}

/// <summary>Draws all particles below its node this many places above the canvas that it belongs to.</summary>
public class SortingLayerFromParentCanvasParticles : Component
{
    public int layerToAdd;

    protected override void OnWake() => Sort();
    protected override void OnEnable() => Sort();
    protected override void OnParentChanged() => Sort();

    void Sort()
    {
        if (Node.GetInParents<Canvas>() is not { } outer) return;
        foreach (var particles in Node.All<Particles>(inactive: true))
            if (particles.Node != Node)
                particles.Node.GetOrAdd<Canvas>().Sort(outer.SortingLayer, outer.Order + layerToAdd);
    }
}

/// <summary>Makes a canvas stand out of the order of the tree wherever it is hung.</summary>
public class OverrideSortingBugFixer : Component
{
    protected override void OnEnable() => Apply();
    protected override void OnParentChanged() => Apply();
    void Apply()
    {
        if (Get<Canvas>() is { } canvas) canvas.OverrideSorting = true;
    }
}
