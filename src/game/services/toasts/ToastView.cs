using Orb.Framework.ToastNotifications.ExternalData;
using R3;

namespace Orb.Bingo.Toast;

public interface IToastView : Framework.ToastNotifications.Toast.IToastView
{
    ToastViewElements ViewElements { set; }
}

/// <summary>Shows a model in the common look of all notices.</summary>
public class ToastView<TModel, TOpenData> : Framework.ToastNotifications.Toast.ToastView<TModel>, IToastView
    where TModel : ToastModel<TOpenData> where TOpenData : IToastOpenData
{
    [NotCopied] readonly CompositeDisposable subscriptions = [];
    ToastViewElements elements = null!;

    public event Action? ButtonGreenClickEvent, ButtonRedClickEvent, ButtonCloseClickEvent;

    public ToastViewElements ViewElements
    {
        get => elements;
        set => (elements, ToastButton) = (value, value.ToastButton);
    }

    /// <summary>For a view of its own, as a player's picture, where others have an icon.</summary>
    public Node TakeIconPlace() => elements.TakeIconPlace();

    protected override void AddListeners()
    {
        base.AddListeners();
        Show(Model.TitleText, text => elements.Title.Text = text);
        Show(Model.DescriptionText, text => elements.Description.Text = text);
        Show(Model.Icon, elements.SetIcon);
        Show(Model.IconRaw, elements.SetIconRaw);
        Show(Model.RedButtonText, text => elements.RedButtonText.Text = text);
        Show(Model.GreenButtonText, text => elements.GreenButtonText.Text = text);
        Show(Model.RedButtonEnabled, on => Switch(elements.RedButton, OnRedClick, on));
        Show(Model.GreenButtonEnabled, on => Switch(elements.GreenButton, OnGreenClick, on));
        elements.CloseButton.Clicked += OnCloseClick;
    }

    protected override void RemoveListeners()
    {
        base.RemoveListeners();
        subscriptions.Dispose();
        elements.CloseButton.Clicked -= OnCloseClick;
        elements.GreenButton.Clicked -= OnGreenClick;
        elements.RedButton.Clicked -= OnRedClick;
    }

    void Show<T>(ReactiveProperty<T> value, Action<T> show) => subscriptions.Add(value.Subscribe(v =>
    {
        show(v);
        elements.Arrange();
    }));

    void Switch(Button button, Action click, bool on)
    {
        button.Node.Active = on;
        button.Clicked -= click;
        if (on) button.Clicked += click;
        elements.ButtonsContainer.Active = elements.GreenButton.Node.Active || elements.RedButton.Node.Active;
    }

    void OnCloseClick() => ButtonCloseClickEvent?.Invoke();
    void OnRedClick() => ButtonRedClickEvent?.Invoke();
    void OnGreenClick() => ButtonGreenClickEvent?.Invoke();
}
