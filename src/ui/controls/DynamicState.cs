using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.ugui;

/// <summary>
/// Shows one of several named looks of a view: each is a layer of the animator beside it, from the second layer on.
/// </summary>
public class DynamicState : RectTransformPanel
{
    /// <summary>Shown first.</summary>
    public string state = "";

    public event Action<string>? StateChanged;

    /// <summary>An inactive view changes when it appears.</summary>
    public void SetState(string name)
    {
        if (name == state) return;
        state = name;
        if (Node.ActiveInTree) ActivateAnimatorState();
    }

    public bool HasState(string name) => Get<Animator>() is { } animator
        && Enumerable.Range(1, Math.Max(0, animator.LayerCount - 1)).Any(i => animator.LayerName(i) == name);

    protected override void OnEnable() => ActivateAnimatorState();

    public void ActivateAnimatorState()
    {
        if (Get<Animator>() is { } animator)
            for (var i = 1; i < animator.LayerCount; i++)
                animator.SetWeight(i, animator.LayerName(i) == state ? 1 : 0);
        StateChanged?.Invoke(state);
    }
}

/// <summary>The way that things take when they fly from one place of the scene to another.</summary>
public class ParticleFlyPath : Component
{
    public float time = 2;

    /// <summary>Over the time from 0 to 1: how far it has come, and by how much it strays to the side and up.</summary>
    public Curve easing = Curve.Straight((0, 0), (1, 1)), curveX = new(), curveY = new();

    /// <summary>To be run as a routine. The callback comes on arrival.</summary>
    public IEnumerator Launch(Node particle, Vector2 from, Vector2 to, Action? callback = null)
    {
        for (var t = 0f; t <= time && particle.Exists(); t += Clock.Delta)
        {
            var u = t / time;
            particle.WorldPosition = Vector2.Lerp(from, to, (float)Math.Clamp(easing.At(u), 0, 1))
                + new Vector2((float)curveX.At(u), (float)curveY.At(u));
            yield return null;
        }
        if (particle.Exists()) particle.WorldPosition = to;
        callback?.Invoke();
    }
}

namespace Orb.Common.Client.gui.ugui
{
    /// <summary>Asks the layout for a square as tall as the parent.</summary>
    public class SquareContainerDrivenByParentHeight : Component, ILayoutInput
    {
        public float MinWidth => 0;
        public float MinHeight => 0;
        public float PreferredWidth => Node.Parent?.Height ?? 0;
        public float PreferredHeight => PreferredWidth;
    }
}
