using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Framework.UI.Dialog;

/// <summary>How a dialog was left. Close: by the button in its corner or by a click beside it. None: by anything else.</summary>
public enum DialogButton { None = 0, Close = 1, First = 2, Second = 3, Third = 4 }

/// <summary>
/// A message with up to three buttons that tells once how it was left. Sign-in uses it; the game itself asks with its confirmation window.
/// </summary>
[WindowLayer(WindowLayer.Dialog)]
public class DialogController : WindowController<DialogView, DialogModel>
{
    IDisposable? _modelStateSubscription;
    Action<DialogButton>? _resultCallback;
    bool _closedByButton;

    public void SetResultCallback(Action<DialogButton>? callback) => _resultCallback = callback;

    protected override void OnApplyView(DialogView view)
    {
        _modelStateSubscription = Model.State.Subscribe(state =>
        {
            if (state == WindowState.Close && !_closedByButton) _resultCallback?.Invoke(DialogButton.None);
        });
        view.ButtonClicked += OnButtonClicked;
    }

    void OnButtonClicked(DialogButton button)
    {
        _closedByButton = true;
        _resultCallback?.Invoke(button);
        Close();
    }

    protected override void OnDispose()
    {
        _modelStateSubscription?.Dispose();
        _resultCallback = null;
    }
}

public class DialogModel : ParameterizedWindowModel<DialogParameters>;

public class DialogInstaller : Installer
{
    public override void InstallBindings() => Container.BindWindow<DialogController>("UI/DialogConfirm.prefab");
}
