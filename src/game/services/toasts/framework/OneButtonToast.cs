using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Framework.ToastNotifications.Toast.OneButtonToast;

public class OneButtonToastModel<TOpenData> : ToastModel<TOpenData> where TOpenData : OneButtonToastOpenData
{
    public Action? ButtonClickEvent { get; private set; }

    public override void SetInputData(TOpenData openData)
    {
        base.SetInputData(openData);
        ButtonClickEvent = openData.ButtonClickEvent;
    }
}

public abstract class OneButtonToastView<TModel> : ToastView<TModel> where TModel : class, IToastModel
{
    /// <summary>Beside the one that covers the notice.</summary>
    protected Button? ActionButton { get; set; }

    public event Action? ButtonClickEvent;

    protected override void AddListeners()
    {
        base.AddListeners();
        if (ActionButton != null) ActionButton.Clicked += OnButtonClick;
    }

    protected override void RemoveListeners()
    {
        base.RemoveListeners();
        if (ActionButton != null) ActionButton.Clicked -= OnButtonClick;
    }

    void OnButtonClick() => ButtonClickEvent?.Invoke();
}

/// <summary>A notice with one button.</summary>
public abstract class OneButtonToastController<TView, TModel, TOpenData> : ToastController<TView, TModel, TOpenData>
    where TView : OneButtonToastView<TModel> where TModel : OneButtonToastModel<TOpenData>, new() where TOpenData : OneButtonToastOpenData
{
    protected override void OnApplyView(TView view)
    {
        base.OnApplyView(view);
        view.ButtonClickEvent += OnViewButtonClick;
    }

    protected override void OnCloseView(TView view)
    {
        base.OnCloseView(view);
        view.ButtonClickEvent -= OnViewButtonClick;
    }

    protected abstract void OnButtonClick();

    void OnViewButtonClick()
    {
        Model.ButtonClickEvent?.Invoke();
        OnButtonClick();
    }
}
