using Orb.Bingo.Login;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Url;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Guest;

/// <summary>What the windows for guests are opened with; each reads what it needs.</summary>
public class WindowLoginAbstractParameters : IWindowParameters
{
    public string? SuggestedName { get; set; }
    public string? AvatarUrl { get; set; }
    public bool IsFacebookLogin { get; set; }

    /// <summary>Whoever closes the window is asked whether to sign out.</summary>
    public bool LogoutOnClose { get; set; }
    public bool RegisterWithUsername { get; set; }

    /// <summary>What the player wanted, and why it needs an account; without it the window praises accounts in general.</summary>
    public string? Reason { get; set; }
    public string? Title { get; set; }

    /// <summary>He wants none.</summary>
    public Action? Declined { get; set; }
}

public class WindowLoginAbstractModel : ParameterizedWindowModel<WindowLoginAbstractParameters>;

/// <summary>Base of the windows for guests: they send something and wait for the answer.</summary>
[WindowLayer(WindowLayer.PopUp)]
public abstract class WindowLoginAbstractController<TView> : WindowController<TView, WindowLoginAbstractModel>
    where TView : class, IWindowView
{
    [Inject] protected readonly GuestConfig _guestConfig = null!;
    [Inject] protected readonly IUrlManager _urlManager = null!;
    [Inject] protected readonly IMessageSubscriber _messageSubscriber = null!;
    bool _waiting;

    protected override void OnApplyView(TView view)
    {
        base.OnApplyView(view);
        _messageSubscriber.Subscribe<SQueryLoginSync>(OnNewConnection);
        Reset();
    }

    protected override void OnCloseView(TView view)
    {
        base.OnCloseView(view);
        _messageSubscriber.UnsubscribeAll(this);
        if (_waiting) StopWaiting();
    }

    /// <summary>What was asked on the one before remains without an answer: the player may ask again.</summary>
    void OnNewConnection(SQueryLoginSync message)
    {
        if (_waiting) StopWaiting();
    }

    public virtual bool IsWaiting() => _waiting;

    public virtual void StartWaiting()
    {
        if (WindowManager.ForceOpen<WindowWaitingController>() is { } window) window.GivenUp += Reset;
        _waiting = true;
    }

    public virtual void StopWaiting()
    {
        WindowManager.CloseWindows(WindowLayer.System);
        _waiting = false;
    }

    public virtual void Reset()
    {
        if (_waiting) StopWaiting();
    }

    public void TermsOfUse() => _urlManager.OpenURL(_guestConfig.TermsAndConditionsUrl);
}
