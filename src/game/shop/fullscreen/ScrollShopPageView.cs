using Orb.Framework.Core.MVC;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop.Mobile;

public interface IScrollShopPageModel : IShopPageModel
{
    int ItemsCount { get; set; }

    /// <summary>This many offers pass by with each press of an arrow.</summary>
    int Deviation { get; set; }
}

public class ScrollShopPageModel : Model, IScrollShopPageModel
{
    public int ItemsCount { get; set; }
    public int Deviation { get; set; }
}

/// <summary>A row of offers that can be longer than the screen is wide, with an arrow at each end.</summary>
public abstract class ScrollShopPageView<TModel> : ShopPageView<TModel> where TModel : class, IScrollShopPageModel
{
    const float Speed = 6.5f, Near = .001f, LeftEnd = .003f, RightEnd = .999f;

    Button _leftButton = null!, _rightButton = null!;
    ScrollView _scrollRect = null!;
    [NotCopied] float? _expectedScrollbarValue;

    protected override float Room => _scrollRect.Viewport.Size.X - Margin * 2;

    protected static TView BuildScroll<TView>() where TView : ScrollShopPageView<TModel>, new()
    {
        var view = Build<TView>();
        view._scrollRect = ScrollView.On(view.Items.Stretch(left: 50, right: 50), sideways: true);
        view.Items = view._scrollRect.Content!;
        view._leftButton = Arrow("back", 6, left: true);
        view._rightButton = Arrow("next", 1290, left: false);
        return view;

        Button Arrow(string icon, float x, bool left) => Kit
            .IconButton(view.Node, icon, ButtonHue.DarkBlue, () => view.OnArrowClick(left), round: true, name: icon).At(x, 245, 38, 38);
    }

    /// <summary>After offers have come or gone.</summary>
    public void Show(TModel model, ShopConfig config, int count)
    {
        (model.ItemsCount, model.Deviation) = (count, config.ScrollButtonDeviationClick);
        if (config.EnableShopScrollArrows) EnableArrows();
        else DisableArrows();
        Arrange();
    }

    public void EnableArrows() => _scrollRect.Changed = at =>
    {
        ShowOffers();
        ShowArrows(at.X);
    };

    public void DisableArrows()
    {
        _scrollRect.Changed = _ => ShowOffers();
        _leftButton.Node.Active = _rightButton.Node.Active = false;
    }

    public override void Arrange()
    {
        base.Arrange();
        foreach (var item in All) item.AnchoredPosition += new System.Numerics.Vector2(Margin, 0);
        Items.SizeDelta = new(Math.Max(Width, Room) + Margin * 2, 0);
        _scrollRect.Changed?.Invoke(_scrollRect.Position);
    }

    /// <summary>The shadows and ribbons of those out of sight would reach in, and end at a hard edge.</summary>
    void ShowOffers()
    {
        foreach (var item in All) item.GetOrAdd<CanvasGroup>().Alpha = IsVisible(item) ? 1 : 0;
    }

    /// <summary>There are none while everything is in sight.</summary>
    void ShowArrows(float at)
    {
        _leftButton.Node.Active = _rightButton.Node.Active = Width > Room + 1;
        (_leftButton.Interactable, _rightButton.Interactable) = (at > LeftEnd, at < RightEnd);
    }

    void OnArrowClick(bool left)
    {
        var edge = left ? All.FindIndex(IsVisible) : All.FindLastIndex(IsVisible);
        _expectedScrollbarValue = Aim(Math.Max(0, edge), left, Model!.Deviation, Model.ItemsCount);
    }

    /// <summary>Where the row has to stand after a press, from 0 to 1.</summary>
    /// <param name="from">The offer in sight that is nearest to the arrow.</param>
    public static float Aim(int from, bool left, int deviation, int count)
    {
        var target = Math.Min(left ? from - deviation + 1 : from + deviation - 1, count - 1);
        return target <= 0 ? 0 : target == count - 1 ? 1 : (float)target / count;
    }

    /// <summary>One that only touches the edge isn't.</summary>
    bool IsVisible(Node item)
    {
        var view = _scrollRect.Viewport;
        return view.ToLocal(item.ToWorld(item.Rect.Max)).X > view.Rect.Min.X + 1
            && view.ToLocal(item.ToWorld(item.Rect.Min)).X < view.Rect.Max.X - 1;
    }

    protected override void OnLateUpdate()
    {
        if (_expectedScrollbarValue is not { } wanted) return;
        var rest = wanted - _scrollRect.HorizontalPosition;
        if (_scrollRect.Dragging || Math.Abs(rest) <= Near) _expectedScrollbarValue = null;
        if (!_scrollRect.Dragging)
            _scrollRect.HorizontalPosition = Math.Abs(rest) <= Near
                ? wanted
                : _scrollRect.HorizontalPosition + rest * (1 - MathF.Exp(-Clock.RealDelta * Speed));
    }
}
