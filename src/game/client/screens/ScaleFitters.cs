using System.Numerics;
using Orb.Common.Client;

namespace Orb.Bingo.Layout;

/// <summary>Scales a node with its content as its parent is larger or smaller than a reference size.</summary>
public class AspectRatioScaleFitter : Component
{
    public Vector2 referenceResolution = new(1334, 750);
    public Node? rtToFitInside;
    public AspectMode aspectMode = AspectMode.InsideParent;
    public bool ignoreForWeb;

    protected override void OnStart()
    {
        if (ignoreForWeb && Env.IsWebOrWindows) return;
        rtToFitInside ??= Node.Parent;
        var scale = (rtToFitInside?.Size ?? referenceResolution) / referenceResolution;
        Node.Scale = new(aspectMode switch
        {
            AspectMode.WidthSetsHeight => scale.X,
            AspectMode.HeightSetsWidth => scale.Y,
            AspectMode.AroundParent => MathF.Max(scale.X, scale.Y),
            _ => MathF.Min(scale.X, scale.Y),
        });
    }
}

/// <summary>Makes a node smaller on tablets.</summary>
public class TabletScaleComponent : Component
{
    public float scaleValue = .7f;
    public Node? scalebleObject;

    /// <summary>Applies it on top of the scale that the node has.</summary>
    public bool fromBaseScale;

    protected override void OnStart()
    {
        var node = scalebleObject ?? Node;
        if (LayoutManager.IsTablet) node.Scale = fromBaseScale ? node.Scale * scaleValue : new(scaleValue);
    }
}

/// <summary>Scales a node outside the canvas as much as the screen is higher than the reference resolution.</summary>
public class RefToScreenScaler : Component
{
    protected override void OnStart()
        => Node.Scale *= World.Current.Screen.Y / Env.GetClient().parentBehaviour.MyCanvasScaler.ReferenceResolution.Y;
}
