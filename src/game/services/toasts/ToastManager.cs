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

    public void OpenToast<TOpenData>(TOpenData data) where TOpenData : IToastOpenData
    {
        if (enabled) _toastManager.OpenToast(data);
        else postponed.Enqueue(() => _toastManager.OpenToast(data));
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
    public ToastManagerMobile(Toasts.IToastManager toastManager) : base(toastManager) => toastManager.MaxToastCount = 3;
}
