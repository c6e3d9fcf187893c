using System.Numerics;
using Orb.Game.Kit;

namespace Orb.Bingo.Booklets;

/// <summary>
/// Turns from the booklet that is being filled to the full ones. There are three views: the middle one is seen,
/// the others come in from the sides.
/// </summary>
public class BookletSwipe : Component, IDragBegin, IDrag, IDragEnd
{
    /// <summary>Of the width: a shorter pull springs back.</summary>
    const float _dragThreshold = .2f;
    const double Turn = .35;

    Booklet[] booklets = [];
    Node strip = null!;
    long price, stamps, count;
    float grabbed;
    bool turning;

    /// <summary>Behind the booklets.</summary>
    public Node Background { get; private set; } = null!;

    public Button LeftButton { get; private set; } = null!;
    public Button RightButton { get; private set; } = null!;

    /// <summary>0 is the booklet in progress, then come the full ones.</summary>
    public int CurrentOpenedBookletIndex { get; private set; }

    public static BookletSwipe Build(Node parent)
    {
        var stage = Kit.Stage(parent, "Booklets");
        stage.Get<Still>()!.HitTarget = true;
        var swipe = stage.Add<BookletSwipe>();
        swipe.LeftButton = Arrow("back", 0, 8, -1);
        swipe.RightButton = Arrow("next", 1, -8, 1);
        return swipe;

        Button Arrow(string icon, float side, float dx, int by)
        {
            var button = Kit.IconButton(stage, icon, ButtonHue.DarkBlue, () => swipe.Go(by), round: true, name: icon);
            button.Node.Dock(side, .5f, dx, 0, 46, 46);
            return button;
        }
    }

    /// <summary>Once the stage has its size.</summary>
    public BookletSwipe Fill()
    {
        var window = Kit.Group(Node, "Window").Inside(4, 4, 4, 4);
        window.Index = 0;
        window.Add<ClipBox>();
        Background = Kit.Group(window, "Background");
        strip = Kit.Group(window, "Strip");
        booklets =
        [
            .. Enumerable.Range(-1, 3).Select(side => Booklet.Build(Kit.Group(strip).At(side * Wide, 0, Wide, Node.Size.Y - 8), "Booklet"))
        ];
        return this;
    }

    float Wide => Node.Size.X - 8;

    public void Show(long newPrice, long newStamps, long newCount)
    {
        (price, stamps, count) = (newPrice, newStamps, newCount);
        if (CurrentOpenedBookletIndex > count) CurrentOpenedBookletIndex = 0;
        foreach (var booklet in booklets) booklet.SetBookletPrice((int)price);
        if (!turning) Settle();
    }

    void Settle()
    {
        strip.AnchoredPosition = Vector2.Zero;
        for (var i = 0; i < 3; i++)
        {
            var index = CurrentOpenedBookletIndex + i - 1;
            booklets[i].Node.Active = index >= 0 && index <= count;
            booklets[i].SetStampsAmount(index == 0 ? stamps : price);
        }
        (LeftButton.Interactable, RightButton.Interactable) = (CurrentOpenedBookletIndex > 0, CurrentOpenedBookletIndex < count);
        LeftButton.Node.Active = RightButton.Node.Active = count > 0;
    }

    bool Can(int by) => CurrentOpenedBookletIndex + by >= 0 && CurrentOpenedBookletIndex + by <= count;

    void Go(int by)
    {
        if (turning || !Can(by)) return;
        CurrentOpenedBookletIndex += by;
        Slide(-by * Wide);
    }

    void Slide(float to)
    {
        turning = true;
        strip.MoveTo(new Vector2(to, 0), Turn).Ease(Ease.OutQuad).RealTime().OnComplete(() =>
        {
            turning = false;
            Settle();
        });
    }

    public void OnDragBegin(PointerEvent e) => grabbed = e.Position.X;

    public void OnDrag(PointerEvent e)
    {
        if (turning || count == 0) return;
        var by = Pulled(e);
        strip.AnchoredPosition = new(Can(by > 0 ? -1 : 1) ? by : by * .25f, 0);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (turning || count == 0) return;
        var by = Pulled(e);
        if (Math.Abs(by) >= Wide * _dragThreshold && Can(by > 0 ? -1 : 1)) Go(by > 0 ? -1 : 1);
        else Slide(0);
    }

    float Pulled(PointerEvent e) => Node.ToLocal(e.Position).X - Node.ToLocal(new Vector2(grabbed, e.Position.Y)).X;
}
