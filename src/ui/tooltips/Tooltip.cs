using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.view;
using Orb.Common.Util;

namespace Orb.Common.Client.gui;

/// <summary>Explains something once the pointer has rested on it for a while.</summary>
public class Tooltip : SimplePresenter<TooltipView>
{
    const float Rest = 3;

    Node? target;
    Delay? waiting;

    /// <summary>It also shows itself after a while if the pointer is not near at all: that's how new things are pointed out.</summary>
    public Tooltip(string text, Node target)
    {
        ActionPerformed();
        SetTarget(target);
        Hide();
        SetText(text);
    }

    protected override TooltipView CreateView(params object?[] parameters) => TooltipView.Create();

    public void SetTarget(Node? target)
    {
        if (target == this.target) return;
        if (this.target.Live()?.Get<PointerEnterExitDispatcher>() is { } former)
        {
            former.OnEnter -= mouseEntered;
            former.OnExit -= mouseExited;
        }
        this.target = target;
        if (!target.Exists()) return;
        var pointer = target.GetOrAdd<PointerEnterExitDispatcher>();
        pointer.OnEnter += mouseEntered;
        pointer.OnExit += mouseExited;
    }

    public void SetText(string text) => View.Live()?.SetText(text);
    public void Show()
    {
        if (target.Exists()) View.Live()?.Show(target);
    }
    public void Hide() => View.Live()?.Hide();

    public void ActionPerformed() => waiting = Delay.Call(Rest, Show, real: false);

    public void mouseEntered(PointerEvent e)
    {
        if (waiting is not { Pending: true }) ActionPerformed();
    }

    public void mouseExited(PointerEvent e)
    {
        Hide();
        waiting?.Cancel();
    }
}
