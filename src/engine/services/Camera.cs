using SkiaSharp;

namespace Orb.Engine;

/// <summary>The machine's camera, while somebody looks through it.</summary>
public interface ICamera : IDisposable
{
    /// <summary>What it sees, or null when nothing has come since the last call.</summary>
    SKImage? Next();

    /// <summary>Nothing will come: the system forbids it, or another program has the camera.</summary>
    bool Refused { get; }
}

/// <summary>Takes photos. The window sets both; without one there is no camera.</summary>
public static class Camera
{
    public static Func<bool> Exists { get; set; } = static () => false;
    public static Func<ICamera?> Open { get; set; } = static () => null;
}
