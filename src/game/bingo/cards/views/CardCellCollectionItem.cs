using System.Collections;
using System.Numerics;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>A piece of something to collect, which hides behind a number and leaps up when that is daubed.</summary>
public sealed class CardCellCollectionItem : Component
{
    /// <summary>Above the rest of the screen.</summary>
    const int SortingOrder = 2900;

    /// <summary>In large cells it grows less, or it would cover half the card: units of the screen.</summary>
    const float Usual = 62;

    /// <summary>How far the last piece grows.</summary>
    const float Completed = 2.6f;
    static CardCellCollectionItem? _prefab;

    Animator animator = null!;
    Picture collectionItem = null!;
    Label collectText = null!, number = null!;
    Node sign = null!, place = null!;
    ParticleFlyPath flyPath = null!;
    [NotCopied] Routine? _collectCoroutine;
    [NotCopied] CardCellView _presenter = null!;

    public bool Leaping => _collectCoroutine is { Running: true };

    [ViewTemplate("Classic/0/CardCellCollectionItem")]
    static Node Make()
    {
        var node = new Node("CardCellCollectionItem").Stretch();
        var item = node.Add<CardCellCollectionItem>();
        item.place = Kit.Group(node, "Place");
        var leaping = Kit.Group(item.place, "Leap");
        var rays = Kit.Piece(leaping, "Rays",
            static (c, r) => Orb.Game.Kit.Recipes.Stage.Beams(c, r.MidX, r.MidY, r.Width * .92f, 14, Hue.Hex(0xFFF0B0).A(.95f)), 40,
            "find rays").Node;
        item.collectionItem = CardCellDauber.Square(leaping, "Item").Add<Picture>();
        (item.collectionItem.KeepAspect, item.collectionItem.WashTone) = (true, Hue.Hex(0xF4FFFC));
        item.number = Kit.Text(node, "", Fonts.Amount.At(27), Hue.Ink, name: "Number");
        item.sign = Kit.Sign(node, "Count", 9, bolts: false).Dock(.5f, 0, 0, -12, 62, 28);
        item.collectText = Kit.Text(item.sign, "", Fonts.Strong, Hue.SunLight);
        rays.Active = item.sign.Active = false;
        item.animator = node.Add<Animator>();
        item.animator.State("CardCellCollectionItem_idle");
        AddLeap("CardCellCollectionItem_collected", 1.9f).Fade(node, Ease.InQuad, (0, 1), (1.08, 1), (1.33, 0));
        AddLeap("CardCellCollectionItem_completed", Completed).Fade(node, Ease.InQuad, (0, 1), (1.57, 1), (1.82, 0));
        AddLeap("CardCellCollectionItem_completed_web", Completed);
        item.flyPath = node.Add<ParticleFlyPath>();
        (item.flyPath.time, item.flyPath.easing) = (.7f, Curve.Straight((0, 0), (.3, .12), (1, 1)));
        item.animator.State("CardCellCollectionItem_scale_out", item.flyPath.time).Active(item.number.Node, false)
            .Scale(leaping, Ease.InQuad, (0, Completed), (item.flyPath.time, .6f));
        return node;

        Animator.Pose AddLeap(string name, float size) => item.animator.State(name, size * .7)
            .Active(rays).Active(item.sign).Active(item.number.Node, false)
            .Scale(leaping, Ease.OutBack, (0, 1), (.35, size), (size * .7, size));
    }

    public static CardCellCollectionItem Create(Node parent, CardCellView presenter)
    {
        _prefab ??= Templates.Build("Classic/0/CardCellCollectionItem")!.Get<CardCellCollectionItem>()!;
        _prefab.CreatePool(0);
        var item = _prefab.Spawn(default, parent);
        item._presenter = presenter;
        return item;
    }

    /// <summary>Lies in its cell, as a pale shade.</summary>
    public void Show(Action<Picture> applyImage, int value)
    {
        number.Text = value.ToString();
        applyImage(collectionItem);
        (collectionItem.Wash, collectionItem.Unclipped) = (1, false);
        (place.Scale, place.AnchoredPosition) = (new(1), default);
        if (Leaping) animator.Play("CardCellCollectionItem_idle");
        _collectCoroutine?.Stop();
    }

    public void PlayCollectEffect(string text) => Leap("CardCellCollectionItem_collected", text, default);

    /// <param name="home">Where the finished thing flies to, in the world; zero when it just fades.</param>
    public void PlayCompleteEffect(string text, Vector2 home)
        => Leap(home == default ? "CardCellCollectionItem_completed" : "CardCellCollectionItem_completed_web", text, home);

    void Leap(string state, string text, Vector2 home)
    {
        Node.GetOrAdd<Canvas>().Sort("Default", SortingOrder);
        collectText.Text = text;
        sign.Width = Math.Max(62, Kit.Measure(text, Fonts.Strong) + 24);
        collectionItem.Wash = 0;
        // Up, so that its count doesn't hide it.
        (place.Scale, place.AnchoredPosition) = (new(MathF.Min(1, Usual / SeenWidth)), new(0, Node.Height * .28f));
        animator.Play(state);
        _collectCoroutine?.Stop();
        _collectCoroutine = StartRoutine(End(home));
    }

    float SeenWidth => Node.GetInParents<CanvasRoot>() is { Node: var canvas }
        ? Node.WorldBounds.Width / canvas.WorldBounds.Width * canvas.Width
        : Usual;

    IEnumerator End(Vector2 home)
    {
        yield return null;
        yield return animator.Over;
        if (home != default)
        {
            collectionItem.Unclipped = true;
            animator.Play("CardCellCollectionItem_scale_out");
            yield return flyPath.Launch(place, place.WorldPosition, home);
        }
        _collectCoroutine = null;
        _presenter.OnCollectionItemCollect();
    }

    public void Release()
    {
        _collectCoroutine?.Stop();
        animator.Play("CardCellCollectionItem_idle");
        Get<Canvas>()?.Remove();
        this.Recycle(changeParent: true);
    }

    /// <summary>Hidden in its cell, and found.</summary>
    [ViewSample("Classic/0/CardCellCollectionItem")]
    static void Sample(Node view)
    {
        var canvas = view.Parent!;
        var found = Templates.Build("Classic/0/CardCellCollectionItem", CardCellDauber.SampleCell(canvas, 740))!;
        view.SetParent(CardCellDauber.SampleCell(canvas, 520, treasure: true));
        foreach (var item in (CardCellCollectionItem[])[view.Get<CardCellCollectionItem>()!, found.Get<CardCellCollectionItem>()!])
            item.Show(picture => picture.Sprite = Pictures.Get("icons/anchor"), 44);
        var (shown, text) = (found.Get<CardCellCollectionItem>()!, "3/5");
        shown.collectText.Text = text;
        shown.collectionItem.Wash = 0;
        shown.sign.Active = true;
        shown.number.Node.Active = false;
    }
}
