using Orb.Framework.ToastNotifications.ExternalData;
using R3;

namespace Orb.Framework.ToastNotifications.Toast;

/// <summary>What the manager does with a notice.</summary>
public interface IToastManipulator
{
    void Open<TOpenData>(IToastView view, TOpenData openData) where TOpenData : IToastOpenData;
}

/// <summary>
/// The life of a notice: it comes in, makes room for newer ones, and goes when its time is over or the player has had enough.
/// </summary>
public abstract class ToastController<TView, TModel, TOpenData> : IToastController, IToastManipulator
    where TView : class, IToastView where TModel : ToastModel<TOpenData>, new() where TOpenData : IToastOpenData
{
    CompositeDisposable subscriptions = [];
    bool lifetimeOver;

    public event Action<IToastController>? InitializedEvent, OnCloseEvent;
    public event Action? OnAnimEndEvent;

    protected TView? View { get; private set; }
    protected TModel Model { get; } = new();

    public IToastOpenData OpenData => Model.OpenData;
    public float ViewHeight => View?.Height ?? 0;
    public ToastState GetState() => Model.State.Value;
    public bool IsAnimating() => GetState() is not (ToastState.Opened or ToastState.Closed);

    void IToastManipulator.Open<T>(IToastView view, T openData)
    {
        Model.SetInputData((TOpenData)(object)openData);
        View = (TView)view;
        view.ApplyModel(Model);
        OnApplyView(View);
        Model.State.Value = ToastState.PreparationForOpening;
    }

    public void SetOrder(int newOrder, float totalOffset)
    {
        View?.SetOrder(newOrder, totalOffset);
        Model.State.Value = ToastState.ChangingOrder;
    }

    public void Close()
    {
        if (GetState() is ToastState.Closing or ToastState.Closed) return;
        if (View != null) OnCloseView(View);
        Model.State.Value = ToastState.Closing;
        OnCloseEvent?.Invoke(this);
    }

    /// <summary>The view is there and follows the model. Fill the model before you call the base: the notice's time starts there.</summary>
    protected virtual void OnApplyView(TView view)
    {
        if (!Model.IsImmortal)
        {
            var timer = Delay.Call(Model.LifeTime, OnLifetimeOver);
            subscriptions.Add(Disposable.Create(timer.Cancel));
        }
        subscriptions.Add(view.GetSwipeController().IsDragActive.Skip(1).Subscribe(OnDrag));
        view.PreparedForOpeningEvent += OnPreparedForOpeningEvent;
        view.ToastClickEvent += OnClick;
        view.ToastChangeActiveFinishedEvent += OnChangeActiveEvent;
        view.ToastChangeOrderFinishedEvent += OnChangeOrderEvent;
    }

    protected virtual void OnCloseView(TView view)
    {
        subscriptions.Dispose();
        subscriptions = [];
        view.PreparedForOpeningEvent -= OnPreparedForOpeningEvent;
        view.ToastClickEvent -= OnClick;
        view.ToastChangeOrderFinishedEvent -= OnChangeOrderEvent;
    }

    protected virtual void OnPreparedForOpeningEvent()
    {
        Model.State.Value = ToastState.Opening;
        InitializedEvent?.Invoke(this);
    }

    protected virtual void OnChangeOrderEvent() => ComeToRest(ToastState.Opened);

    protected virtual void OnChangeActiveEvent(bool active)
    {
        if (!active && View != null) View.ToastChangeActiveFinishedEvent -= OnChangeActiveEvent;
        ComeToRest(active ? ToastState.Opened : ToastState.Closed);
    }

    void ComeToRest(ToastState state)
    {
        Model.State.Value = state;
        OnAnimEndEvent?.Invoke();
    }

    void OnLifetimeOver()
    {
        lifetimeOver = true;
        if (View?.GetSwipeController().IsDragActive.Value != true) Close();
    }

    /// <summary>The notice stays under the finger. Let go, it closes or glides back.</summary>
    void OnDrag(bool active)
    {
        var (swipe, move) = (View!.GetSwipeController(), View.GetMoveController());
        if (active) move.Stop();
        else if (lifetimeOver || swipe.DragDelta > Model.NeededSwipeDelta) Close();
        else move.Reset();
    }

    void OnClick()
    {
        Model.ClickEvent?.Invoke(this);
        Close();
    }
}
