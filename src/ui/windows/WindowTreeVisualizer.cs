using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Framework.WindowSystem;

/// <summary>Shows on the screen which windows are open, hidden or waiting. For developers.</summary>
public interface IWindowSystemDiagnostics
{
    void ShowWindowTreeVisualization();
    void HideWindowTreeVisualization();
}

public class WindowSystemDiagnostics(Container _container) : IWindowSystemDiagnostics
{
    WindowTreeVisualizer? _visualizer;

    public void ShowWindowTreeVisualization()
    {
        if (_visualizer.Exists())
        {
            _visualizer.Node.Active = true;
            return;
        }
        var node = new Node("WindowTreeVisualizer");
        node.Add<CanvasRoot>().Depth = 1000;
        _visualizer = node.Add<WindowTreeVisualizer>();
        _container.Inject(_visualizer);
        node.SetParent(World.Current.Root);
    }

    public void HideWindowTreeVisualization() => _visualizer.Live()?.Node.Active = false;
}

public sealed class WindowTreeVisualizer : Graphic
{
    const float NodeWidth = 230, NodeHeight = 60, NodeDistance = 30, EdgeWidth = 2;

    [Inject] readonly WindowManager _windowManager = null!;
    readonly List<Button> _choices = [];
    WindowTree? _selectedTree;

    protected override void OnWake()
    {
        Kit.Button(Node, "SHOW HIERARCHY", ButtonHue.Gray, Choose, size: 14).At(10, 10, 150, 50);
        Kit.Button(Node, "HIDE HIERARCHY", ButtonHue.Gray, Clear, size: 14).At(10, 70, 150, 50);
    }

    /// <summary>One button for each group that has a window.</summary>
    void Choose()
    {
        Clear();
        foreach (var group in _windowManager.GetLayerGroups())
            if (group.Tree.Root.FirstChild != null)
                _choices.Add(Kit
                    .Button(Node, "Layer " + group.Layers.First().Name, ButtonHue.DarkBlue, () => _selectedTree = group.Tree, size: 14)
                    .At(160, 10 + _choices.Count * 60, 200, 50));
    }

    void Clear()
    {
        foreach (var button in _choices) button.Node.Destroy();
        _choices.Clear();
        _selectedTree = null;
        Repaint();
    }

    protected override void OnUpdate()
    {
        if (_selectedTree != null) Repaint();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (_selectedTree == null) return;
        canvas.DrawRect(new(10, 130, size.Width - 10, size.Height - 10), new SKPaint { Color = Hue.Sea950.WithAlpha(179) });
        var row = 0;
        Paint(canvas, _selectedTree.Root, 0, ref row);
    }

    /// <summary>Those on a window stand on its right, those of one place in a column.</summary>
    static SKPoint Paint(SKCanvas canvas, WindowTreeNode node, int column, ref int row)
    {
        var at = new SKPoint(20 + column * (NodeWidth + NodeDistance), 140 + row * (NodeHeight + NodeDistance));
        using var line = new SKPaint { Color = Hue.Cream, StrokeWidth = EdgeWidth };
        using var face = new SKPaint { Color = Hue.Paper100 };
        SKPoint? above = null;
        foreach (var child in node.Children)
        {
            if (above != null) row++;
            var next = Paint(canvas, child, column + 1, ref row);
            if (above is { } a) canvas.DrawLine(a.X + NodeWidth / 2, a.Y + NodeHeight, a.X + NodeWidth / 2, next.Y, line);
            else canvas.DrawLine(at.X + NodeWidth, at.Y + NodeHeight / 2, next.X, at.Y + NodeHeight / 2, line);
            above = next;
        }
        canvas.DrawRect(new(at.X, at.Y, at.X + NodeWidth, at.Y + NodeHeight), face);
        var text = node.Parent == null ? ["Root"] : node.ToString().Split('\n');
        for (var i = 0; i < text.Length; i++) canvas.Write(text[i], at.X + 8, at.Y + 18 + i * 17, Fonts.Label.At(14), Hue.Ink);
        return at;
    }
}
