using Orb.Framework.Core.Signals;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.UI.Signals;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.UI.Dialog;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Framework.Login.UI;

public class LoginHolderModel : WindowModel
{
    /// <summary>The window in front.</summary>
    public ReactiveProperty<IWindowController?> CurrentPresenter { get; } = new();
    public ReactiveProperty<string> Error { get; } = new("");
}

/// <summary>Lies behind the sign-in windows: leads back from one to the other, and says what went wrong.</summary>
[WindowLayer(WindowLayer.Default)]
public class LoginHolderPresenter : WindowController<LoginHolderView, LoginHolderModel>
{
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly ISharedLoginModel _sharedLoginModel = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    IDisposable? state;

    protected override void OnApplyView(LoginHolderView view) => view.BackEvent += Back;

    protected override void OnOpen()
    {
        state ??= _sharedLoginModel.State.Subscribe(_ => Model.Error.Value = "");
        _loginManager.ErrorOccurredEvent += ShowError;
        _signalSubscriber.Subscribe<InvalidInputErrorSignal>(OnInvalidInput);
        WindowManager.ActiveWindowChangedEvent += OnActiveWindowChanged;
    }

    protected override void OnCloseView(LoginHolderView view)
    {
        view.BackEvent -= Back;
        state?.Dispose();
        _loginManager.ErrorOccurredEvent -= ShowError;
        _signalSubscriber.Unsubscribe<InvalidInputErrorSignal>(OnInvalidInput);
        WindowManager.ActiveWindowChangedEvent -= OnActiveWindowChanged;
    }

    protected override void OnDispose() => state?.Dispose();

    void ShowError(string text) => Model.Error.Value = text;
    void OnInvalidInput(InvalidInputErrorSignal signal) => ShowError(signal.ErrorMessage);

    void OnActiveWindowChanged(IWindowController? window)
    {
        if (window is DialogController || window == Model.CurrentPresenter.Value) return;
        Model.CurrentPresenter.Value = window;
        Model.Error.Value = "";
    }

    void Back()
    {
        Model.Error.Value = "";
        if (Model.CurrentPresenter.Value is { } window) WindowManager.Close(window);
    }
}

public class LoginHolderView : WindowView<LoginHolderModel>
{
    Button _buttonBack = null!;
    Label _textError = null!;
    IWindowController? main;
    [NotCopied] readonly CompositeDisposable bindings = [];

    public event Action? BackEvent;

    [ViewTemplate("Login/LoginHolder.prefab")]
    static Node Build()
    {
        var view = Build<LoginHolderView>();
        Kit.Scenery(view.Node, Game.Kit.View.Login);
        Kit.Logo(view.Node, 667, 34, .6f);
        view._buttonBack = Kit.IconButton(view.Node, "back", ButtonHue.Blue, () => view.BackEvent?.Invoke(), name: "Back").At(15, 15, 52, 52);
        view._textError = Kit.Text(view.Node, "", Fonts.Label, Hue.Danger, Align.Center, "Error").At(267, 706, 800, 30);
        return view.Node;
    }

    protected override void OnApplyModel(LoginHolderModel model)
    {
        bindings.Add(model.CurrentPresenter.Subscribe(window =>
        {
            main ??= window as LoginMainPresenter;
            _buttonBack.Node.Active = main is LoginMainPresenter { State: WindowState.Minimize };
        }));
        bindings.Add(model.Error.Subscribe(text =>
        {
            _textError.Text = text;
            _textError.Node.Active = text != "";
        }));
    }

    protected override void OnDestroyEvent() => bindings.Dispose();

    [ViewSample("Login/LoginHolder.prefab")]
    static void Sample(Node node) => Show(node);
}
