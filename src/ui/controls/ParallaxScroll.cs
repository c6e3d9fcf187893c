using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.ugui;

namespace Orb.Common.Client.gui.scripts;

/// <summary>
/// Moves layers of pictures at their own speeds while a scroll view goes sideways; two pictures of a layer follow each other forever.
/// </summary>
public class ParallaxScroll : RectTransformPanel
{
    /// <param name="Speed">Screens for the whole way of the scroll view.</param>
    /// <param name="Width">Of one picture; its own, unless it is given.</param>
    public sealed record Layer(Node[] Items, float Speed, float? Width = null);

    /// <summary>A picture that moves inside its own rectangle, by at most this many of its widths.</summary>
    public sealed record Pattern(Picture Picture, float MaximumAddition);

    public ScrollView? scrollBar;
    public Layer[] rectTransformLayers = [];
    public Pattern[] materialLayers = [];
    Vector2 cachedScroll;

    float ScreenWidth => Node.GetInParents<CanvasRoot>()?.Node.Width ?? Node.Width;

    protected override void OnStart()
    {
        if (!scrollBar.Exists()) return;
        foreach (var pattern in materialLayers) pattern.Picture.Offset = default;
        scrollBar.Changed += MoveLayers;
    }

    protected override void OnDestroy()
    {
        if (scrollBar.Exists()) scrollBar.Changed -= MoveLayers;
    }

    public void MoveLayers(Vector2 position)
    {
        var delta = cachedScroll.X - position.X;
        foreach (var layer in rectTransformLayers)
            foreach (var item in layer.Items)
            {
                item.AnchoredPosition += new Vector2(delta * layer.Speed * ScreenWidth, 0);
                CheckPosition(item, layer.Width ?? item.Width, delta > 0 ? 1 : -1);
            }
        foreach (var pattern in materialLayers) pattern.Picture.Offset = new(position.X * pattern.MaximumAddition, 0);
        cachedScroll = position;
    }

    /// <summary>What has left the screen on one side comes in on the other, behind its twin.</summary>
    public void CheckPosition(Node item, float width, int direction)
    {
        var limit = direction * width;
        var place = item.LocalPosition.X + ScreenWidth / 2;
        if (direction > 0 ? place >= limit : place <= limit) item.AnchoredPosition -= new Vector2(2 * limit, 0);
    }
}

/// <summary>Tells when the player has pulled a list down at its top and let go, and can hold the list there until work is done.</summary>
public class ScrollOutOfBoundsNotifier : Component, IDragEnd
{
    ScrollView? scroll;
    float decelerationRate;

    /// <summary>Given what stops the list and what lets it go again; the steps returned are run.</summary>
    public event Func<Action, Action, IEnumerator>? OnReachedUpperBound;

    public void Reset() => OnReachedUpperBound = null;

    protected override void OnStart()
    {
        scroll = Node.GetInChildren<ScrollView>(inactive: true);
        decelerationRate = scroll?.Deceleration ?? 0;
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (scroll.Exists() && scroll.VerticalPosition >= 1 && OnReachedUpperBound is { } handler) Routines.Run(handler(stop, complete));
    }

    void stop()
    {
        if (!scroll.Exists()) return;
        scroll.Deceleration = 0;
        scroll.Stop();
    }

    void complete()
    {
        if (scroll.Exists()) scroll.Deceleration = decelerationRate;
    }
}
