namespace Orb.Framework.WindowSystem;

public sealed class WindowData : IWindowData
{
    static int last;

    WindowData(int id, Layer layer) => (Id, Layer) = (id, layer);

    public int Id { get; }
    public Layer Layer { get; }

    public static WindowData Create(Layer layer) => new(++last, layer);
    public override string ToString() => $"(ID: {Id}) ({Layer})";
}

public sealed class WindowOpenInfo(Layer layer, IWindowController controller) : IWindowOpenInfo
{
    public IWindowController Controller => controller;
    public IWindowManipulation WindowManipulation { get; } = (IWindowManipulation)controller;
    public IWindowData Data { get; } = WindowData.Create(layer);
    public IWindowParameters? Parameters { get; init; }
    public bool EnableBlocker { get; init; }
}
