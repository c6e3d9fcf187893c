using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.scripts;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.ContextMenu;

public class ContextMenuParametersBase : IParameters
{
    /// <summary>What the menu is about; it opens beside it.</summary>
    public required Node Target { get; init; }

    /// <summary>On what the view hangs.</summary>
    public required Node ViewParent { get; init; }
}

public class ContextMenuModelBase<TParameters> : Model where TParameters : ContextMenuParametersBase
{
    public TParameters Parameters { get; private set; } = null!;

    public override void SetParameters(IParameters? parameters)
    {
        if (parameters is TParameters mine) Parameters = mine;
    }
}

/// <summary>Something that looks different while its menu is open.</summary>
public interface IMenuTarget
{
    void MarkAsTarget(bool on);
}

/// <summary>A small sheet that opens beside something and goes when the player presses elsewhere.</summary>
public abstract class ContextMenuViewBase<TModel, TParameters> : View<TModel> where TModel : ContextMenuModelBase<TParameters>, new()
    where TParameters : ContextMenuParametersBase
{
    public event Action? ClickOutside;

    protected Animator? Animator { get; set; }
    protected Node Background { get; set; } = null!;
    protected HideIfClickedOutside? HideScript { get; set; }

    /// <summary>The usual sheet. Content hangs on <see cref="Background"/>.</summary>
    protected static TView Build<TView>(float width, float height) where TView : ContextMenuViewBase<TModel, TParameters>, new()
    {
        var node = new Node(typeof(TView).Name) { SizeDelta = new(width, height) };
        var view = node.Add<TView>();
        view.Background = Kit.Paper(node, "Background");
        view.Background.Get<Still>()!.HitTarget = true;
        view.HideScript = node.Add<HideIfClickedOutside>();
        view.Animator = node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        view.Animator.RealTime = true;
        view.Animator.State("Closed", .1).Fade(view.Background, 0, Ease.InQuad);
        view.Animator.State("Open", .16).Fade(view.Background, 1).Scale(view.Background, Ease.OutBack, (0, .9f), (.16, 1));
        return view;
    }

    protected virtual void SignOnActions()
    {
        UnsignActions();
        if (HideScript != null) HideScript.OnClickedOutside += OnPressOutside;
    }

    protected virtual void UnsignActions()
    {
        if (HideScript != null) HideScript.OnClickedOutside -= OnPressOutside;
    }

    /// <summary>Whether a selected control belongs to the menu though it hangs elsewhere.</summary>
    public virtual bool HasMenuObject(Node? selected) => false;

    protected virtual void SetPosition() { }

    /// <summary>A line of the sheet that can be pressed. The view gives it its place.</summary>
    protected Button Row(string icon, string text, Action clicked)
    {
        var node = Kit.Group(Background, icon);
        var light = Kit.Piece(node, "Light", static (c, r) => c.Round(r, 10, Hue.Paper300.A(.55f)), 0, "light").Inside(6, 4, 6, 4).Node;
        var line = Kit.Piece(node, "Line", static (c, r) => c.Round(r, 0, Hue.Paper300), 0, "line").Node;
        (line.AnchorMin, line.AnchorMax, line.SizeDelta) = (new(0, 1), Vector2.One, new(-24, 1.5f));
        var caption = Kit.Caption(node, icon, "", Fonts.Strong, Hue.Ink, Align.Left, 32, 13).Inside(17, 0, 8);
        if (text != "") caption.Localize(text);
        node.Add<HitArea>();
        var button = node.Add<Button>();
        button.LooksChanged += control => light.Active = control.State is ControlState.Hover or ControlState.Pressed;
        light.Active = false;
        button.Clicked = clicked;
        return button;
    }

    /// <summary>A node's rectangle as the menu's parent sees it.</summary>
    protected Box Area(Node node)
    {
        var (low, high) = (Node.Parent!.ToLocal(node.ToWorld(new(node.Rect.Left, node.Rect.Bottom))),
            Node.Parent.ToLocal(node.ToWorld(new(node.Rect.Right, node.Rect.Top))));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>Right of the target or, without room there, left of it; never over the edge of the parent.</summary>
    protected void StandBesideTarget(float gap = 8)
    {
        var (area, target, size) = (Node.Parent!.Rect, Area(Model!.Parameters.Target), Node.Size);
        var x = target.Right + gap + size.X <= area.Right ? target.Right + gap : target.Left - gap - size.X;
        var corner = Vector2.Clamp(new(x, (target.Bottom + target.Top - size.Y) / 2), new(area.Left, area.Bottom),
            Vector2.Max(new(area.Left, area.Bottom), new(area.Right - size.X, area.Top - size.Y)));
        Node.LocalPosition = corner + size * Node.Pivot;
    }

    internal IEnumerator ShowAnimation()
    {
        SignOnActions();
        Node.Active = true;
        SetPosition();
        // Whoever has opened it by key goes on in it.
        if (Selection.ByKey && Node.GetInChildren<Button>() is { } first) Selection.Select(first.Node);
        yield return Play(true);
    }

    internal IEnumerator HideAnimation()
    {
        UnsignActions();
        yield return Play(false);
        Node.Active = false;
    }

    Wait? Play(bool open)
    {
        Animator?.Set("Open", open);
        return Animator?.Over;
    }

    void OnPressOutside() => ClickOutside?.Invoke();
}

public interface IContextMenuController
{
    /// <summary>False once the screen on which the view hung has gone.</summary>
    bool HasView { get; }
    void ShowView();
    void HideView();
    void UpdateView(ContextMenuParametersBase parameters);
}

/// <summary>Shows and hides its menu. What is asked while the menu is still moving is done afterwards.</summary>
public abstract class ContextMenuControllerBase<TView, TModel, TParameters> : Controller<TView, TModel>, IContextMenuController
    where TView : ContextMenuViewBase<TModel, TParameters>
    where TModel : ContextMenuModelBase<TParameters>, new()
    where TParameters : ContextMenuParametersBase
{
    bool? wanted;

    protected bool IsOpened { get; private set; }
    protected bool IsAnimating { get; private set; }

    public bool HasView => View.Exists();
    public virtual void ShowView() => Turn(true);
    public virtual void HideView() => Turn(false);

    public virtual void UpdateView(ContextMenuParametersBase parameters)
    {
        Model.SetParameters(parameters);
        View!.ApplyModel(Model);
    }

    protected virtual void SignOnActions()
    {
        UnsignActions();
        View!.ClickOutside += OnClickOutside;
    }

    protected virtual void UnsignActions() => View!.ClickOutside -= OnClickOutside;

    protected virtual void OnClickOutside()
    {
        var selected = Selection.Current;
        if (selected != View!.Node && !View.HasMenuObject(selected)) HideView();
    }

    void Turn(bool show)
    {
        if (!View.Exists()) return;
        if (IsAnimating)
        {
            wanted = show;
            return;
        }
        if (show || IsOpened) Routines.Run(Move(show));
    }

    IEnumerator Move(bool show)
    {
        if (show) SignOnActions();
        else UnsignActions();
        (IsOpened, IsAnimating, wanted) = (show, true, null);
        yield return show ? View!.ShowAnimation() : View!.HideAnimation();
        IsAnimating = false;
        if (wanted is { } next) Turn(next);
    }
}
