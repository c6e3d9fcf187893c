using System.Collections;
using Orb.Bingo.Game;
using Orb.Framework.ToastNotifications.ExternalData;
using Toasts = Orb.Framework.ToastNotifications.Managers;

namespace Orb.Bingo.Toast;

public abstract class ToastManagerBase : IToastManager
{
    readonly Toasts.IToastManager _toastManager;
    readonly Queue<Action> postponed = new();
    bool enabled = true;

    protected ToastManagerBase(Toasts.IToastManager toastManager)
    {
        _toastManager = toastManager;
        SetupToastCanvas();
    }

    public CanvasRoot? ToastCanvasScaler { get; private set; }

    protected virtual void SetupToastCanvas()
    {
        if (World.Current.Root.Find("Toasts") is not { } canvas) return;
        ToastCanvasScaler = canvas.Get<CanvasRoot>();
        _toastManager.SetToastParent(canvas);
    }

    /// <summary>Something has the screen for itself, and notices wait for its end.</summary>
    protected virtual bool MustWait => false;

    public void OpenToast<TOpenData>(TOpenData data) where TOpenData : IToastOpenData
    {
        if (!enabled) postponed.Enqueue(() => OpenToast(data));
        else if (MustWait) Routines.Run(Later());
        else _toastManager.OpenToast(data);

        IEnumerator Later()
        {
            yield return Wait.While(() => MustWait);
            OpenToast(data);
        }
    }

    public void EnableToasters()
    {
        enabled = true;
        while (postponed.TryDequeue(out var open)) open();
    }

    public void DisableToasters()
    {
        _toastManager.ClearToastQueue();
        _toastManager.CloseToasts();
        enabled = false;
    }

    public void Clear()
    {
        DisableToasters();
        postponed.Clear();
    }
}

public class ToastManagerMobile : ToastManagerBase
{
    readonly Container _container;

    public ToastManagerMobile(Toasts.IToastManager toastManager, Container container) : base(toastManager)
    {
        _container = container;
        toastManager.MaxToastCount = 3;
    }

    /// <summary>A win is celebrated.</summary>
    protected override bool MustWait => _container.TryResolve<ScreenGameBase>()?.IsWinAnimationCurrentlyPlaying == true;
}
