using System.Numerics;

namespace Orb.Framework.Core;

/// <summary>Keeps a panel clear of notches and rounded corners. With zero offsets it fills the safe area exactly.</summary>
public class SafeAreaAutoFitContainer : Component
{
    Box _lastSafeArea;
    Vector2 _lastScreenSize;

    public bool ApplyToX { get; set; } = true;
    public bool ApplyToY { get; set; } = true;
    public bool CheckEveryUpdate { get; set; }
    public bool EnableLogging { get; set; }

    protected override void OnWake() => ApplyIfNeeded();
    protected override void OnRectChanged() => ApplyIfNeeded();
    protected override void OnUpdate()
    {
        if (CheckEveryUpdate) ApplyIfNeeded();
    }

    void ApplyIfNeeded()
    {
        if (Node.World is not { } world) return;
        var (area, screen) = (world.SafeArea, world.Screen);
        if (area == _lastSafeArea && screen == _lastScreenSize) return;
        (_lastSafeArea, _lastScreenSize) = (area, screen);
        if (!ApplyToX) area = area with { X = 0, Width = screen.X };
        if (!ApplyToY) area = area with { Y = 0, Height = screen.Y };
        (Node.AnchorMin, Node.AnchorMax) = (area.Min / screen, area.Max / screen);
        if (EnableLogging)
            OrbLog.Log(LogType.Core,
                "SafeAreaAutoFitContainer: Safe area applied to {0}: x={1}, y={2}, w={3}, h={4} on full extents w={5}, h={6}",
                Node.Name, area.X, area.Y, area.Width, area.Height, screen.X, screen.Y);
    }
}
