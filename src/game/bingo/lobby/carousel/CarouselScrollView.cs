using System.Collections;
using System.Numerics;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

public class CarouselScrollView : RectTransformPanel, IDisposable
{
    const float CardWidth = 232, CardHeight = 470, Gap = 22;
    /// <summary>Cards that one press of an arrow passes.</summary>
    const int Step = 3;
    const double DealTime = .3, DealDelay = .05;

    public CardStrip scroll = null!;
    public Button previous = null!, next = null!;

    public CardStrip Scroll => scroll;
    public Vector2 ScrollPosition => scroll.Content!.AnchoredPosition;

    [ViewTemplate("Carousel/Scroll/ScrollContainer")]
    static Node Build()
    {
        var node = new Node("ScrollContainer").Stretch();
        var view = node.Add<CarouselScrollView>();
        var window = Kit.Group(node, "Cards");
        // Roofs and shadows reach over the cards.
        window.Add<ClipBox>().Pad(0, -12, 0, -12);
        window.Add<HitArea>();
        var content = new Node("Content", window)
        { AnchorMin = new(0, 0), AnchorMax = new(0, 1), Pivot = new(0, .5f), SizeDelta = default };
        var row = content.Add<RowLayout>();
        (row.Spacing, row.Padding, row.ChildAlignment) = (Gap, new(43, 43, 0, 0), Alignment.Left);
        content.Add<FitContent>().Width = Fit.Preferred;
        view.scroll = window.Add<CardStrip>();
        (view.scroll.Content, view.scroll.Horizontal, view.scroll.Vertical, view.scroll.Pitch) = (content, true, false, CardWidth + Gap);
        view.previous = Kit.IconButton(node, "back", round: true, name: "Previous");
        view.previous.Node.Dock(0, .5f, 3, 13, 38, 38);
        view.next = Kit.IconButton(node, "next", round: true, name: "Next");
        view.next.Node.Dock(1, .5f, -3, 13, 38, 38);
        return node;
    }

    protected override void OnWake()
    {
        previous.Clicked += () => scroll.Turn(-Step);
        next.Clicked += () => scroll.Turn(Step);
        scroll.Changed += _ => UpdateArrows();
        UpdateArrows();
        TutorialBase.AddObjectToOperate("roomListScroll", scroll);
    }

    void UpdateArrows()
    {
        var (place, hidden) = (scroll.Place, scroll.Hidden);
        (previous.Node.Active, next.Node.Active) = (hidden > 1, hidden > 1);
        (previous.Interactable, next.Interactable) = (place > 1, place < hidden - 1);
    }

    public void EnableScroll(bool enabled) => scroll.Enabled = enabled;
    public void SetScrollPivot(Vector2 pivot) => scroll.Content!.Pivot = pivot;

    // ---- cards

    /// <summary>
    /// Each card stands in a place of its own, where it can move without moving its neighbours. It can't be seen before it is dealt.
    /// </summary>
    public void AddCard(Node card)
    {
        var place = new Node("Place", scroll.Content) { SizeDelta = new(CardWidth, CardHeight) };
        var holder = new Node("Holder", place).Stretch();
        holder.Add<CanvasGroup>().Alpha = 0;
        card.SetParent(holder);
        card.Dock(.5f, .5f, 0, 0, CardWidth, CardHeight);
    }

    /// <summary>Takes away what the disposed cards have left.</summary>
    public void Clear()
    {
        scroll.Stop();
        StopRoutines();
        foreach (var place in scroll.Content!.Children.ToArray()) place.DestroyNow();
    }

    /// <summary>Gives all cards their places at once.</summary>
    public void Arrange() => Orb.Engine.Layout.Rebuild(scroll.Content!);

    /// <summary>The cards in sight come up one after the other.</summary>
    public void Deal()
    {
        UpdateArrows();
        var late = 0;
        foreach (var place in scroll.Content!.Children)
        {
            var holder = place.Children[0];
            if (!scroll.Viewport.WorldBounds.Overlaps(place.WorldBounds))
            {
                holder.Get<CanvasGroup>()!.Alpha = 1;
                continue;
            }
            var delay = late++ * DealDelay;
            holder.FadeTo(1, DealTime / 2).Delay(delay).RealTime();
            holder.AnchoredPosition = new(0, -36);
            holder.MoveYTo(0, DealTime).Delay(delay).Ease(Ease.OutBack).RealTime();
        }
        StartRoutine(PrepareHidden(late * DealDelay + DealTime));
    }

    /// <summary>Paints the cards out of sight bit by bit while nothing moves, or the first throw would stumble over them.</summary>
    IEnumerator PrepareHidden(double delay)
    {
        yield return Wait.RealSeconds(delay);
        foreach (var graphic in scroll.Content!.All<Graphic>().ToArray())
        {
            while (scroll.Moving || scroll.Dragging) yield return null;
            if (graphic.Exists() && Node.World!.Renderer.Prepare(graphic)) yield return null;
        }
    }

    // ---- moving

    public Vector2 GetScrollContentPosForIndex(Node card)
    {
        var content = scroll.Content!;
        var middle = content.ToLocal(card.ToWorld(card.Rect.Center)).X;
        return new(scroll.Viewport.Size.X / 2 - middle, content.AnchoredPosition.Y);
    }

    /// <summary>Ends when the content stands there, or as near as it can.</summary>
    public IEnumerator MoveScrollToPosition(Vector2 to)
    {
        scroll.Go(scroll.Content!.Pivot.X * scroll.Content.Size.X - to.X);
        while (scroll.Moving) yield return null;
    }

    public void Dispose()
    {
        if (!Destroyed) Node.Destroy();
    }
}
