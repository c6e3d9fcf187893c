using Orb.Game.Kit;

namespace Orb.Framework.WindowSystem;

/// <summary>The veil below the active window.</summary>
public sealed class Blocker : Component, IBlocker
{
    Canvas _canvas = null!;
    DimLook _image = null!;
    BlockerConfig _config = new();
    Tween? fade;

    [ViewTemplate(WindowManagerFactory.BackgroundBlockerPath)]
    static Node Build()
    {
        var node = new Node("BackgroundBlocker").Stretch();
        var blocker = node.Add<Blocker>();
        blocker._canvas = node.Add<Canvas>();
        blocker._image = Kit.Dim(node, "Image");
        return node;
    }

    public void ApplyConfig(BlockerConfig config) => _config = config;

    /// <summary>Lies directly under the windows of a layer and over all lower ones.</summary>
    public void SetActive(bool active, string layer = WindowLayer.Default)
    {
        fade?.Kill();
        _image.HitTarget = active;
        // Out of sight it must not count as a veil, below which nothing moves.
        _image.Node.Active = active;
        _canvas.Sort(active ? layer : _canvas.SortingLayer, -1);
        if (active) fade = _image.FadeTo(_config.Alpha, _config.AnimationTime);
        else _image.Alpha = 0;
    }
}

/// <summary>Shuts off all input while windows move. Several may move at once: it goes with the last of them.</summary>
public sealed class ForegroundBlocker : Component
{
    readonly HashSet<object> users = [];

    [ViewTemplate(WindowManagerFactory.ForegroundBlockerPath)]
    static Node Build()
    {
        var node = new Node("ForegroundBlocker") { Active = false }.Stretch();
        node.Add<ForegroundBlocker>();
        node.Add<Canvas>().Sort(WindowLayer.Foreground, 0);
        node.Add<HitArea>();
        return node;
    }

    public void SetActive(object user, bool active)
    {
        if (active) users.Add(user);
        else users.Remove(user);
        Node.Active = users.Count > 0;
    }
}
