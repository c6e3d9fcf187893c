namespace Orb.Framework.WindowSystem;

/// <summary>Names of the layers, from the lowest to the highest. A window's canvas is sorted by the name of its layer.</summary>
public static class WindowLayer
{
    public const string Default = "Default", Screen = "Screen", PopUp = "PopUp", Dialog = "Dialog", Notification = "Notification",
        Tooltip = "Tooltip", System = "System", Debug = "Debug";

    /// <summary>Above the game, as a store of the device would be: what happens to the game leaves it alone.</summary>
    public const string Store = "Store";

    /// <summary>Above all windows: what shuts off input while they move, and the loader.</summary>
    public const string Foreground = "Foreground";
}

/// <summary>On a controller: the layer of its windows.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class WindowLayerAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <param name="IsChildOfPreviousLayer">Shares the stack of the layer before it; otherwise it begins a new one.</param>
public record WindowLayerSettings(string LayerName, bool IsChildOfPreviousLayer = true);

/// <summary>
/// The layers in their order and groups. System windows have a stack of their own: a window that opens during a wait
/// must not put the wait aside, from where it would come back for good.
/// </summary>
public class WindowSystemSettings
{
    public IReadOnlyList<WindowLayerSettings> LayersSettings { get; init; } =
    [
        new(WindowLayer.Default, false), new(WindowLayer.Screen), new(WindowLayer.PopUp), new(WindowLayer.Dialog),
        new(WindowLayer.Notification), new(WindowLayer.Tooltip),
        new(WindowLayer.System, false),
        new(WindowLayer.Store, false),
        new(WindowLayer.Debug, false),
    ];
}

public sealed class Layer(WindowLayerSettings settings)
{
    public WindowLayerSettings Settings => settings;
    public string Name => settings.LayerName;
    public int Order { get; set; }
    public override string ToString() => $"Layer: {Name}, Order: {Order}";
}

/// <summary>Layers whose windows stack on each other.</summary>
public sealed class LayerGroup
{
    public WindowTree Tree { get; } = new();
    public HashSet<Layer> Layers { get; } = [];
    public bool Contains(Layer layer) => Layers.Contains(layer);
}
