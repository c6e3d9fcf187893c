using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.GameItemsShop;

/// <summary>The tab by which a kind of items is chosen.</summary>
public class CategoryToggle : Toggle
{
    public void Init(string title) => Node.GetInChildren<Caption>(true)!.Text = title;
    public void SetSelectedView() => On = true;
    public void SetNonSelectedView() => SetWithoutEvent(false);
}

/// <summary>
/// The shelves of one kind of items: a strip with sections side by side, and below it a row of pictures that lead to them.
/// </summary>
public abstract class ItemsCategoryView : RectTransformPanel
{
    /// <summary>Of the way that is left, after a second nearly all.</summary>
    const float Speed = 6.3f, Near = .001f, LeftEnd = .003f, RightEnd = .999f;

    Button left = null!, right = null!;
    Strip scroll = null!;
    CategoryToggle toggle = null!;
    float? expected;

    /// <summary>The player has pressed a section's picture. It stays the chosen one until the shelves move for another reason.</summary>
    bool chosen;

    public event Action<ScrollView>? OnScrollValueChange;
    public event Action? ToggleCategoryClicked;

    public SubCategoryToggleManager SubCategoryToggleManager { get; private set; } = null!;
    public Node SubCategoryHolder => scroll.Content!;
    protected abstract string CategoryTitle { get; }
    ItemsCategoryModel? Model { get; set; }

    /// <summary>The player's own hand ends any movement.</summary>
    sealed class Strip : ScrollView
    {
        public Action? Taken;
        public override void OnDragBegin(PointerEvent e)
        {
            Taken?.Invoke();
            base.OnDragBegin(e);
        }
        public override void OnScroll(PointerEvent e)
        {
            Taken?.Invoke();
            base.OnScroll(e);
        }
    }

    public static T Build<T>(Node parent, CategoryToggle toggle) where T : ItemsCategoryView, new()
    {
        var node = new Node(typeof(T).Name, parent).Stretch();
        var view = node.Add<T>();
        var inside = Kit.ShelfWall(node);
        inside.Parent!.Stretch(bottom: 56);
        inside.Add<ClipBox>();
        inside.Add<HitArea>();
        var content = new Node("Shelves", inside) { AnchorMin = default, AnchorMax = new(0, 1), Pivot = new(0, 1), SizeDelta = default };
        content.Add<RowLayout>().ControlWidth = false;
        content.Add<FitContent>().Width = Fit.Preferred;
        view.scroll = inside.Add<Strip>();
        (view.scroll.Content, view.scroll.Horizontal, view.scroll.Vertical) = (content, true, false);
        view.scroll.Changed = _ => view.OnScroll();
        view.scroll.Taken = () => (view.expected, view.chosen) = (null, false);

        var bar = Kit.Sea(node, "Sections", 23, .95f);
        bar.AnchorMin = default;
        bar.AnchorMax = new(1, 0);
        bar.Pivot = new(.5f, 0);
        bar.SizeDelta = new(0, 46);
        bar.AnchoredPosition = default;
        view.left = Kit.IconButton(bar, "back", ButtonHue.DarkBlue, () => view.Step(-1), round: true, name: "Left");
        view.left.Node.Dock(0, .5f, 6, 0, 38, 38);
        view.right = Kit.IconButton(bar, "next", ButtonHue.DarkBlue, () => view.Step(1), round: true, name: "Right");
        view.right.Node.Dock(1, .5f, -6, 0, 38, 38);
        view.SubCategoryToggleManager = SubCategoryToggleManager.Build(bar);
        view.SubCategoryToggleManager.ToggleSubCategoryClicked += _ => view.chosen = true;
        view.toggle = toggle;
        return view;
    }

    public void ApplyModel(ItemsCategoryModel model)
    {
        Model = model;
        toggle.Init(CategoryTitle);
        toggle.Changed -= OnToggle;
        toggle.Changed += OnToggle;
    }

    void OnToggle(bool on)
    {
        if (on) ToggleCategoryClicked?.Invoke();
    }

    public void Show()
    {
        Node.Active = true;
        chosen = false;
        toggle.SetSelectedView();
    }

    public void Hide()
    {
        Node.Active = false;
        toggle.SetNonSelectedView();
    }

    public void EnableTabToggle(bool on) => toggle.Node.Active = on;
    public void ForceUpdateScrollValue() => OnScroll();

    // ---- moving

    /// <summary>What there is to scroll.</summary>
    float Hidden => SubCategoryHolder.Size.X - scroll.Viewport.Size.X;

    void Step(int direction)
    {
        chosen = false;
        if (Hidden > 0) expected = Math.Clamp(scroll.HorizontalPosition + direction * scroll.Viewport.Size.X / Hidden, 0, 1);
    }

    /// <param name="alignment">Where the item is to stand: 0 at the left edge, 1 at the right one.</param>
    public void SetScrollToItem(Node item, float alignment, bool instant)
    {
        // While the window opens, the items have no places yet.
        Engine.Layout.Rebuild(SubCategoryHolder);
        if (Hidden <= 0) return;
        var from = SubCategoryHolder.ToLocal(item.ToWorld(item.Rect.Min)).X;
        var place = Math.Clamp((from - (scroll.Viewport.Size.X - item.Size.X) * alignment) / Hidden, 0, 1);
        expected = instant ? null : place;
        if (instant) scroll.HorizontalPosition = place;
    }

    /// <summary>Moves no further than it takes to see the whole item.</summary>
    public void Reveal(Node item)
    {
        chosen = false;
        Engine.Layout.Settle();
        var (window, bounds) = (scroll.Viewport.WorldBounds, item.WorldBounds);
        if (bounds.Min.X < window.Min.X) SetScrollToItem(item, .05f, false);
        else if (bounds.Max.X > window.Max.X) SetScrollToItem(item, .95f, false);
    }

    protected override void OnLateUpdate()
    {
        if (expected is not { } goal) return;
        var way = goal - scroll.HorizontalPosition;
        if (MathF.Abs(way) <= Near) expected = null;
        scroll.HorizontalPosition += MathF.Abs(way) <= Near ? way : way * (1 - MathF.Exp(-Clock.RealDelta * Speed));
    }

    void OnScroll()
    {
        OnScrollValueChange?.Invoke(scroll);
        var at = scroll.HorizontalPosition;
        if (!chosen && PageInView(at) is >= 0 and var page) SubCategoryToggleManager.SetSelectedSubCategoryByIndex(page, false);
        (left.Interactable, right.Interactable) = (Hidden > 1 && at > LeftEnd, Hidden > 1 && at < RightEnd);
    }

    /// <summary>The first and the last section at the ends, between them the one in the middle; -1 for none.</summary>
    int PageInView(float at)
    {
        if (Model is not { SubCategories: var sections } || sections.Count == 0) return -1;
        var edge = Hidden > 1 ? 1 / Hidden : 1;
        if (at < edge) return 0;
        if (at > 1 - edge) return sections.Count - 1;
        var middle = scroll.Viewport.WorldBounds.Center.X;
        return sections.FindIndex(s => s.Shelf is { } shelf && shelf.WorldBounds.Min.X <= middle && middle < shelf.WorldBounds.Max.X);
    }
}

public sealed class DaubersCategoryView : ItemsCategoryView
{
    protected override string CategoryTitle => Text("LB_DAUBERS");
}

public sealed class CardSkinsCategoryView : ItemsCategoryView
{
    protected override string CategoryTitle => Text("LB_CARDSKINS");
}

public sealed class AvatarFramesCategoryView : ItemsCategoryView
{
    protected override string CategoryTitle => Text("LB_AVATAR_FRAMES");
}
