using System.Numerics;

namespace Orb.Framework.ToastNotifications.MoveControllers;

public interface IMoveController
{
    /// <summary>It has come in (true) or gone.</summary>
    event Action<bool>? OnSetActiveEvent;
    event Action? OnChangeOrderEndEvent;

    /// <summary>It has glided back after a drag.</summary>
    event Action? OnDragEndEvent;

    void PrepareForOpening();
    void Open();
    void Close();
    void SetOrder(int order, float totalOffset);

    /// <summary>Stays where it is.</summary>
    void Stop();

    /// <summary>Glides to where it was going last.</summary>
    void Reset();
}

/// <summary>Moves a notice in and out and to its place among the others.</summary>
public abstract class MoveController : Component, IMoveController
{
    protected const float ChangeActiveAnimDuration = .5f, ChangeOrderAnimDuration = .4f;
    static readonly Vector2 outOfSight = new(100_000);

    [NotCopied] Tween? move;
    [NotCopied] Vector2 reference;

    public event Action<bool>? OnSetActiveEvent;
    public event Action? OnChangeOrderEndEvent, OnDragEndEvent;

    /// <summary>Where the notice was built.</summary>
    protected Vector2 OpenedPosition { get; private set; }

    protected override void OnWake()
    {
        OpenedPosition = Node.AnchoredPosition;
        Node.AnchoredPosition = outOfSight;
        Node.Active = false;
    }

    public void PrepareForOpening() => Node.Active = true;

    public void Open()
    {
        Node.AnchoredPosition = GetClosedPosition();
        Move(GetOpenedPosition(), ChangeActiveAnimDuration, OnOpenFinish);
    }

    public void Close() => Move(GetClosedPosition(), ChangeOrderAnimDuration, OnCloseFinish);
    public void SetOrder(int order, float totalOffset)
        => Move(GetOrderPosition(order, totalOffset), ChangeOrderAnimDuration, OnChangeOrderFinish);
    public void Reset() => Move(reference, ChangeActiveAnimDuration, OnDragFinish);
    public void Stop() => move?.Kill();

    protected abstract Vector2 GetOpenedPosition();
    protected abstract Vector2 GetClosedPosition();
    protected abstract Vector2 GetOrderPosition(int order, float totalOffset);

    protected virtual void OnOpenFinish() => OnSetActiveEvent?.Invoke(true);
    protected virtual void OnChangeOrderFinish() => OnChangeOrderEndEvent?.Invoke();
    protected virtual void OnDragFinish() => OnDragEndEvent?.Invoke();

    protected virtual void OnCloseFinish()
    {
        Node.Active = false;
        OnSetActiveEvent?.Invoke(false);
    }

    /// <summary>Replaces a running move, whose end is then told to nobody.</summary>
    void Move(Vector2 to, float seconds, Action ended)
    {
        Stop();
        reference = to;
        move = Node.MoveTo(to, seconds).Ease(Ease.OutCubic).RealTime().OnComplete(ended);
    }
}

public class DefaultMoveController : MoveController
{
    const float ChangeActiveDelta = 480, HeightPadding = 10;

    protected override Vector2 GetOpenedPosition() => OpenedPosition;
    protected override Vector2 GetClosedPosition() => new(OpenedPosition.X + ChangeActiveDelta, Node.AnchoredPosition.Y);
    protected override Vector2 GetOrderPosition(int order, float totalOffset)
        => new(OpenedPosition.X, OpenedPosition.Y - totalOffset - HeightPadding * order);
}
