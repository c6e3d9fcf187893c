using System.Collections;
using System.Numerics;
using Orb.Bingo.Coins;

namespace Orb.Common.Client.gui.scripts;

/// <summary>Shows a slider's value as a percentage on the label beside it. Add <see cref="UpdateLabel"/> to what the slider calls.</summary>
public class ShowSliderValueText : Component
{
    public bool showPercentSymbol = true;

    public void UpdateLabel(float value) { if (Get<IText>() is { } label) label.Text = MathF.Round(value * 100) + (showPercentSymbol ? "%" : ""); }
}

/// <summary>Counts an amount of money up or down on the label beside it.</summary>
public class MoneyCountDown : Component
{
    /// <summary>A hundredth of a coin.</summary>
    const int Least = 100;

    public float duration = -1;
    public bool play, autoremove = true, forceRemoveCents, showCurrencySymbol = true;
    public long from = -1, to = -1;
    double? startTime;
    long prevValue;

    protected override void OnUpdate()
    {
        if (!play || duration < 0 || from == -1 || to == -1) { startTime = null; return; }
        if (startTime is not { } start)
        {
            startTime = Clock.RealNow;
            SetText(prevValue = from);
        }
        else if (Clock.RealNow >= start + duration)
        {
            play = false;
            SetText(to);
            if (autoremove) Remove();
        }
        else
        {
            var value = from + (long)((Clock.RealNow - start) / duration * (to - from));
            if (Math.Abs(value - prevValue) >= Least) SetText(prevValue = value);
        }
    }

    public void SetText(long amount)
    {
        var text = CoinsExtensions.MoneyToString(amount, forceRemoveCents ? 0 : 2);
        if (Get<IText>() is { } label) label.Text = showCurrencySymbol ? CoinsExtensions.AddCurrencySymbol(text) : text;
    }
}

/// <summary>Keeps a canvas so many places above the one around it.</summary>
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
        if (Get<Canvas>() is not { } own || (checkRecursive ? Node.Parent?.GetInParents<Canvas>() : Node.Parent?.Get<Canvas>()) is not { } outer) return;
        own.Sort(inheritSortingLayerID ? outer.SortingLayer : own.SortingLayer, outer.Order + layerToAdd);
    }
}

/// <summary>Makes a canvas stand out of the order of the tree wherever it is hung.</summary>
public class OverrideSortingBugFixer : Component
{
    protected override void OnEnable() => Apply();
    protected override void OnParentChanged() => Apply();
    void Apply() { if (Get<Canvas>() is { } canvas) canvas.OverrideSorting = true; }
}

/// <summary>Aims a burst of coins from another node at this one.</summary>
public class ParticleStreamAligner : Component
{
    const string ANIMATION_NAME = "targetedCoinsBurst";

    /// <summary>Seconds of the flight.</summary>
    public float movementTime = 1;

    /// <summary>How wide the place is where the coins begin.</summary>
    public float startingPointSize;
    public Particles? particleSystemToAdjust;
    public Node? startTransform;
    public Animator? animator;

    public void ApplyParticleSettings(Node start)
    {
        startTransform = start;
        ApplyParticleSettings();
    }

    public void ApplyParticleSettings()
    {
        if (particleSystemToAdjust is not { } stream || !startTransform.Exists()) return;
        var way = stream.Node.ToLocal(startTransform.WorldPosition);
        var distance = way.Length();
        (stream.Lifetime, stream.Speed, stream.Radius) = (movementTime, -distance / movementTime, distance);
        (stream.Direction, stream.Arc) = (MathF.Atan2(way.Y, way.X) * 180 / MathF.PI, distance > 0 ? MathF.Min(360, startingPointSize / distance * 180 / MathF.PI) : 360);
    }

    /// <summary>To be run as a routine; ends with the animation.</summary>
    public IEnumerator PlayParticleAnimation()
    {
        if (!animator.Exists()) yield break;
        animator.Play(ANIMATION_NAME);
        yield return Wait.Seconds(animator.ClipLength(ANIMATION_NAME));
    }
}
