using Orb.Game.Kit;

namespace Orb.Framework.WindowSystem;

/// <summary>The veil below the active window. It waits a moment for windows without a frame: most waits are over before.</summary>
public sealed class Blocker : Component, IBlocker
{
    const double Patience = .5;

    Canvas _canvas = null!;
    DimLook _image = null!;
    BlockerConfig _config = new();
    bool _wanted;
    double _since;

    [ViewTemplate(WindowManagerFactory.BackgroundBlockerPath)]
    static Node Build()
    {
        var node = new Node("BackgroundBlocker").Stretch();
        var blocker = node.Add<Blocker>();
        blocker._canvas = node.Add<Canvas>();
        blocker._image = Kit.Dim(node, "Image");
        blocker._image.Alpha = 0;
        return node;
    }

    public void ApplyConfig(BlockerConfig config) => _config = config;

    /// <summary>Lies directly under the windows of a layer and over all lower ones.</summary>
    public void SetActive(bool active, string layer = WindowLayer.Default)
    {
        if (active && !_wanted) _since = Clock.RealNow;
        _wanted = active;
        _image.HitTarget = active;
        if (!active) return;
        _image.Node.Active = true;
        _canvas.Sort(layer, -1);
    }

    protected override void OnUpdate()
    {
        var (now, end) = (_image.Alpha, _wanted ? _config.Alpha : 0);
        if (_wanted && now == 0 && !WindowLook.Any && Clock.RealNow - _since < Patience) return;
        if (now != end)
        {
            // The window has already gone when the veil goes.
            var step = _config.Alpha * Clock.RealDelta / MathF.Max(_config.AnimationTime, .01f);
            _image.Alpha = now < end ? MathF.Min(end, now + step) : MathF.Max(end, now - step * 2);
        }
        // Out of sight it must not count as a veil, below which nothing moves.
        else if (!_wanted) _image.Node.Active = false;
    }
}

/// <summary>Shuts off all input while windows move. Several may move at once: it goes with the last of them.</summary>
public sealed class ForegroundBlocker : Component, IPassingCover
{
    readonly Dictionary<object, bool> users = [];

    /// <summary>All windows that move are about to go.</summary>
    public bool Leaves => users.Values.All(static leaves => leaves);

    [ViewTemplate(WindowManagerFactory.ForegroundBlockerPath)]
    static Node Build()
    {
        var node = new Node("ForegroundBlocker") { Active = false }.Stretch();
        node.Add<ForegroundBlocker>();
        node.Add<Canvas>().Sort(WindowLayer.Foreground, 0);
        node.Add<HitArea>();
        return node;
    }

    public void SetActive(object user, bool active, bool leaves = false)
    {
        if (active) users[user] = leaves;
        else users.Remove(user);
        Node.Active = users.Count > 0;
    }
}
