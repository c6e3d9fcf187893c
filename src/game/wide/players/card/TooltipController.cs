using Orb.Common.Client;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.view;

namespace Orb.Bingo.Tooltips;

/// <summary>Explains a control once the pointer has rested on it.</summary>
public sealed class TooltipController
{
    const int _delayShowTooltip = 1;

    readonly TooltipView _view = Env.GetPrefab<TooltipView>("overlays/tooltip", onlyLoad: true)!;
    Delay? _trackerEvent;
    Node? _target;

    public void Show(Node target, string text)
    {
        _target = target;
        _view.SetText(text);
        var pointer = target.GetOrAdd<PointerEnterExitDispatcher>();
        pointer.OnEnter += OnEnter;
        pointer.OnExit += OnExit;
        World.Current.Input.AnyPress += OnExit;
    }

    void OnEnter(PointerEvent e) => _trackerEvent ??= Delay.Call(_delayShowTooltip, () =>
    {
        if (_target.Exists() && _target.ActiveInTree) _view.Show(_target);
    });

    /// <summary>A press has understood, too.</summary>
    void OnExit(PointerEvent e) => Hide();

    void Hide()
    {
        _trackerEvent?.Cancel();
        _trackerEvent = null;
        if (_view.Exists()) _view.Hide();
    }

    public void OnCloseView()
    {
        Hide();
        World.Current.Input.AnyPress -= OnExit;
        if (_view.Exists()) _view.Node.Destroy();
        if (!_target.Exists() || _target.Get<PointerEnterExitDispatcher>() is not { } pointer) return;
        pointer.OnEnter -= OnEnter;
        pointer.OnExit -= OnExit;
    }
}
