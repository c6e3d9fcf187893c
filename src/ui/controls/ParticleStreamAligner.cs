using System.Collections;

namespace Orb.Common.Client.gui.scripts;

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
        (stream.Direction, stream.Arc) = (MathF.Atan2(way.Y, way.X) * 180 / MathF.PI,
            distance > 0 ? MathF.Min(360, startingPointSize / distance * 180 / MathF.PI) : 360);
    }

    /// <summary>To be run as a routine; ends with the animation.</summary>
    public IEnumerator PlayParticleAnimation()
    {
        if (!animator.Exists()) yield break;
        animator.Play(ANIMATION_NAME);
        yield return Wait.Seconds(animator.ClipLength(ANIMATION_NAME));
    }
}
