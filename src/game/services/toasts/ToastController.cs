using Orb.Common.SoundEngine;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Bingo.Toast;

/// <summary>A kind of notice. Override <see cref="OnApplyView"/>: fill the model, then call the base.</summary>
public abstract class
    ToastController<TView, TModel, TOpenData> : Framework.ToastNotifications.Toast.ToastController<TView, TModel, TOpenData>
    where TView : ToastView<TModel, TOpenData> where TModel : ToastModel<TOpenData>, new() where TOpenData : IToastOpenData
{
    [Inject(Optional = true)] readonly ISoundManager? _soundManager = null;

    protected override void OnApplyView(TView view)
    {
        base.OnApplyView(view);
        view.ButtonCloseClickEvent += Close;
        view.ButtonRedClickEvent += ButtonRedClick;
        view.ButtonGreenClickEvent += ButtonGreenClick;
    }

    protected override void OnCloseView(TView view)
    {
        base.OnCloseView(view);
        view.ButtonCloseClickEvent -= Close;
        view.ButtonRedClickEvent -= ButtonRedClick;
        view.ButtonGreenClickEvent -= ButtonGreenClick;
    }

    protected override void OnPreparedForOpeningEvent()
    {
        if (Model.Sound is { } sound) _soundManager?.PlayGroupSound(AudioGroup.SfxMain, sound);
        base.OnPreparedForOpeningEvent();
    }

    /// <summary>For a picture that is still on its way: with its place kept, no text moves when it comes.</summary>
    protected async void ShowIcon(TView view, Task<Sprite?> picture)
    {
        view.TakeIconPlace();
        Model.Icon.Value = await picture;
    }

    protected virtual void ButtonRedClick() { }
    protected virtual void ButtonGreenClick() { }
}
