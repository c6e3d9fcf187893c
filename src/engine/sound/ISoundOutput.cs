namespace Orb.Engine;

/// <summary>What makes sounds audible. Without one, everything runs on silently and ends on time.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Null while it isn't ready yet.</summary>
    ISoundLine? Start(AudioClip clip, short[] samples, int loops, float gain, float pitch);
}

/// <summary>One sound on its way to the loudspeaker.</summary>
public interface ISoundLine
{
    void Set(float gain, float pitch);

    /// <summary>Called in each frame; false once all has been heard.</summary>
    bool Run();
    void Stop();
}
