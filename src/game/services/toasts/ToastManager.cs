using System.Collections;
using System.Numerics;
using Orb.Bingo.Game;
using Orb.Bingo.IntroVideo;
using Orb.Bingo.RetentionCalendar;
using Orb.Common.Client.content;
using Orb.Framework.Core.Signals;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;
using Toasts = Orb.Framework.ToastNotifications.Managers;

namespace Orb.Bingo.Toast;

public abstract class ToastManagerBase : IToastManager
{
    /// <summary>Where notices come in, on the right below the header.</summary>
    const float Width = 332, Top = 80, Bottom = 400;

    /// <summary>Seconds for which a pointer rests there before they do.</summary>
    const double Calm = 1;

    /// <summary>
    /// Seconds on a new screen, or after the start, before they do. What belongs there, as the daily gift or a host who explains, comes
    /// meanwhile.
    /// </summary>
    const double Arrival = 2;

    readonly Toasts.IToastManager _toastManager;
    readonly Container _container;
    readonly Queue<Action> postponed = new();
    bool enabled = true;

    /// <summary>Counts those who have signed out: what was meant for one of them is nobody else's affair.</summary>
    int signOuts;
    (Vector2 Place, double Since) pointer;
    double arrived = double.MinValue;

    ToastColumn? column;

    /// <param name="most">This many are seen at once.</param>
    protected ToastManagerBase(Toasts.IToastManager toastManager, Container container, int most)
    {
        (_toastManager, _container) = (toastManager, container);
        toastManager.MaxToastCount = most;
        container.TryResolve<ISignalSubscriber>()?.Subscribe<ScreenChangeSignal>(OnScreenChange);
        SetupToastCanvas();
    }

    public CanvasRoot? ToastCanvasScaler { get; private set; }

    protected virtual void SetupToastCanvas()
    {
        if (World.Current.Root.Find("Toasts") is not { } canvas) return;
        ToastCanvasScaler = canvas.Get<CanvasRoot>();
        column = new Node("Column", canvas)
        { AnchorMin = default, AnchorMax = Vector2.One, Pivot = Vector2.One, SizeDelta = default, Scale = new(Size) }.Add<ToastColumn>();
        _toastManager.SetToastParent(column.Node);
    }

    protected virtual float Size => 1;

    /// <summary>How much higher or lower than their place they come in.</summary>
    protected virtual float Rest(bool inGame) => 0;

    ScreenGameBase? Game => _container.TryResolve<ScreenGameBase>();

    void OnScreenChange(ScreenChangeSignal signal) => arrived = Clock.RealNow;

    public void OpenToast<TOpenData>(TOpenData data) where TOpenData : IToastOpenData
    {
        var session = signOuts;
        if (!enabled) postponed.Enqueue(() => OpenToast(data));
        else if (MustWait) Routines.Run(Later());
        else
        {
            if (column != null) column.Rest = Rest(Game?.IsVisible == true);
            _toastManager.OpenToast(data);
        }

        IEnumerator Later()
        {
            yield return Wait.While(() => MustWait);
            if (session == signOuts) OpenToast(data);
        }
    }

    public void EnableToasters()
    {
        enabled = true;
        arrived = Clock.RealNow;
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
        signOuts++;
        DisableToasters();
        postponed.Clear();
    }

    /// <summary>
    /// The player has just come, a win is celebrated, the daily gift waits, a film runs, or a notice would cover what is about to be
    /// pressed.
    /// </summary>
    bool MustWait
        => Clock.RealNow < arrived + Arrival || Game?.IsWinAnimationCurrentlyPlaying == true || WindowLook.Celebrates
            || _container.TryResolve<IRetentionCalendarManager>()?.IsShown == true
            || _container.TryResolve<IIntroVideoManager>()?.IsShown == true || IsPointerBusy();

    bool IsPointerBusy()
    {
        if (column == null) return false;
        var place = World.Current.Input.Position;
        if (place != pointer.Place) pointer = (place, Clock.RealNow);
        var (area, at) = (column.Node.Rect, column.Node.ToLocal(place));
        return at.X > area.Right - Width && at.X < area.Right && area.Top - at.Y is > Top and < Bottom
            && Clock.RealNow < pointer.Since + Calm;
    }
}

public class ToastManagerMobile(Toasts.IToastManager toastManager, Container container)
    : ToastManagerBase(toastManager, container, most: 3);

/// <summary>
/// Large screens have room for one more. Notices are as wide as the column on the right, and nothing lies below them that is pressed:
/// they cover the chat's lines, or the scenery beside the lists of rooms.
/// </summary>
public class ToastManagerWeb(Toasts.IToastManager toastManager, Container container)
    : ToastManagerBase(toastManager, container, most: 4)
{
    const float BelowTabs = -36, BelowBanners = -226;

    protected override float Size => .8f;
    protected override float Rest(bool inGame) => inGame ? BelowTabs : BelowBanners;
}
