using System.Collections;
using Orb.Framework.ToastNotifications.MoveControllers;
using Orb.Framework.ToastNotifications.Swipe;
using R3;

namespace Orb.Framework.ToastNotifications.Toast;

public interface IToastView
{
    /// <summary>It has its size.</summary>
    event Action? PreparedForOpeningEvent;
    event Action? ToastClickEvent;

    /// <summary>It has come in (true) or gone.</summary>
    event Action<bool>? ToastChangeActiveFinishedEvent;
    event Action? ToastChangeOrderFinishedEvent;

    float Height { get; }
    void Disable();
    void ApplyModel(IToastModel model);
    void SetOrder(int newOrder, float totalOffset);
    IMoveController GetMoveController();
    ISwipeController GetSwipeController();
}

/// <summary>What is seen of a notice. It follows the state of its model.</summary>
public abstract class ToastView<TModel> : Component, IToastView where TModel : class, IToastModel
{
    [NotCopied] readonly CompositeDisposable subscriptions = [];
    [NotCopied] IMoveController? moveController;
    [NotCopied] ISwipeController? swipeController;

    public event Action? PreparedForOpeningEvent, ToastClickEvent, ToastChangeOrderFinishedEvent;
    public event Action<bool>? ToastChangeActiveFinishedEvent;

    protected TModel Model { get; private set; } = null!;

    /// <summary>Covers the whole notice.</summary>
    protected Button? ToastButton { get; set; }

    public virtual float Height => Destroyed ? 0 : Node.Size.Y;
    public void Disable() => Node.Active = false;

    public IMoveController GetMoveController() => moveController ??= Get<IMoveController>() ?? Node.Add<DefaultMoveController>();
    public ISwipeController GetSwipeController() => swipeController ??= Get<ISwipeController>() ?? Node.Add<DefaultSwipeController>();

    public void ApplyModel(IToastModel model)
    {
        Model = (TModel)model;
        AddListeners();
    }

    public void SetOrder(int newOrder, float totalOffset)
    {
        GetMoveController().SetOrder(newOrder, totalOffset);
        Model.Order = newOrder;
    }

    protected virtual void AddListeners()
    {
        subscriptions.Add(Model.State.Subscribe(Follow));
        if (Model.IsClickable && ToastButton != null) ToastButton.Clicked += OnClick;
        var move = GetMoveController();
        move.OnSetActiveEvent += OnActiveChanged;
        move.OnChangeOrderEndEvent += OnMoved;
        // The finger may have interrupted a move that somebody waits for.
        move.OnDragEndEvent += OnMoved;
    }

    protected virtual void RemoveListeners()
    {
        subscriptions.Dispose();
        if (ToastButton != null) ToastButton.Clicked -= OnClick;
        var move = GetMoveController();
        move.OnSetActiveEvent -= OnActiveChanged;
        move.OnChangeOrderEndEvent -= OnMoved;
        move.OnDragEndEvent -= OnMoved;
    }

    void Follow(ToastState state)
    {
        switch (state)
        {
            case ToastState.PreparationForOpening:
                GetMoveController().PrepareForOpening();
                Routines.Run(PrepareForOpening());
                break;
            case ToastState.Opening:
                GetMoveController().Open();
                break;
            case ToastState.Closing when Destroyed:
                ToastChangeActiveFinishedEvent?.Invoke(false);
                break;
            case ToastState.Closing:
                GetMoveController().Close();
                break;
        }
    }

    protected virtual IEnumerator PrepareForOpening()
    {
        do yield return null;
        while (!Destroyed && Height < 1);
        if (Model.State.Value == ToastState.PreparationForOpening) PreparedForOpeningEvent?.Invoke();
    }

    void OnClick()
    {
        if (!GetSwipeController().IsDragActive.Value) ToastClickEvent?.Invoke();
    }

    void OnMoved() => ToastChangeOrderFinishedEvent?.Invoke();

    void OnActiveChanged(bool active)
    {
        if (!active)
        {
            RemoveListeners();
            Node.Destroy();
        }
        ToastChangeActiveFinishedEvent?.Invoke(active);
    }

    protected override void OnDestroy()
    {
        if (Model != null) Model.State.Value = ToastState.Closed;
    }
}
