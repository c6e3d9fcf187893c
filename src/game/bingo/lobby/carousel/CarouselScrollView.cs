using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

public class CarouselScrollView : RectTransformPanel, IDisposable
{
    const float Gap = 22;
    /// <summary>Cards that one press of an arrow passes.</summary>
    const int Step = 3;
    const double MoveTime = .55;

    public ScrollView scroll = null!;
    public Button previous = null!, next = null!;

    public ScrollView Scroll => scroll;
    public Vector2 ScrollPosition => scroll.Content!.AnchoredPosition;

    [ViewTemplate("Carousel/Scroll/ScrollContainer")]
    static Node Build()
    {
        var node = new Node("ScrollContainer").Stretch();
        var view = node.Add<CarouselScrollView>();
        var window = Kit.Group(node, "Cards");
        view.scroll = ScrollView.On(window, sideways: true);
        view.scroll.Elasticity = .12f;
        // Roofs and shadows reach over the cards.
        window.Get<ClipBox>()!.Pad(0, -12, 0, -12);
        var cards = view.scroll.Content!.Add<RowLayout>();
        (cards.Spacing, cards.Padding, cards.ChildAlignment) = (Gap, new(43, 43, 0, 0), Alignment.Left);
        view.scroll.Content.Add<FitContent>().Width = Fit.Preferred;
        view.previous = Kit.IconButton(node, "back", round: true, name: "Previous");
        view.previous.Node.Dock(0, .5f, 3, 13, 38, 38);
        view.next = Kit.IconButton(node, "next", round: true, name: "Next");
        view.next.Node.Dock(1, .5f, -3, 13, 38, 38);
        return node;
    }

    protected override void OnWake()
    {
        previous.Clicked += () => MoveBy(-Step);
        next.Clicked += () => MoveBy(Step);
        scroll.Changed += _ => UpdateArrows();
        UpdateArrows();
    }

    public void AddCard(Node card) => card.SetParent(scroll.Content);
    public void SetScrollPivot(Vector2 pivot) => scroll.Content!.Pivot = pivot;
    public void EnableScroll(bool enabled) => scroll.Enabled = enabled;

    /// <summary>Ends when the new cards have their places.</summary>
    public Task Arranged()
    {
        Orb.Engine.Layout.Rebuild(scroll.Content!);
        return Task.CompletedTask;
    }

    public void Deal() => UpdateArrows();

    float Hidden => Math.Max(0, scroll.Content!.Size.X - scroll.Viewport.Size.X);

    void UpdateArrows()
    {
        var scrolls = Hidden > 1;
        (previous.Node.Active, next.Node.Active) = (scrolls, scrolls);
        (previous.Interactable, next.Interactable) = (scroll.HorizontalPosition > .001f, scroll.HorizontalPosition < .999f);
    }

    void MoveBy(int cards)
    {
        if (scroll.Content!.Children is not [var first, ..]) return;
        var way = first.Size.X + Gap;
        var from = MathF.Round(scroll.HorizontalPosition * Hidden / way);
        _ = Move((from + cards) * way);
    }

    /// <summary>Shows the content from a place on, within its ends.</summary>
    Tween<float> Move(float to)
    {
        scroll.Stop();
        Tween.Kill(scroll);
        return Tween.To(() => scroll.HorizontalPosition, v => scroll.HorizontalPosition = v, Hidden == 0 ? 0 : Math.Clamp(to / Hidden, 0, 1), MoveTime).Ease(Ease.OutExpo).On(scroll);
    }

    public Vector2 GetScrollContentPosForIndex(Node card)
    {
        var content = scroll.Content!;
        var middle = content.ToLocal(card.ToWorld(card.Rect.Center)).X;
        return new(scroll.Viewport.Size.X / 2 - middle, content.AnchoredPosition.Y);
    }

    public IEnumerator MoveScrollToPosition(Vector2 to)
    {
        var content = scroll.Content!;
        var tween = Move(content.Pivot.X * content.Size.X - to.X);
        while (tween.Alive) yield return null;
    }

    public void Dispose() { if (!Destroyed) Node.Destroy(); }
}
