/*
 * Draws the backdrop of the sign-in and keeps track of the window in front of it. The presenter
 * hears from the window system which window is active and stores it in the model; the view answers
 * by showing or hiding the back button and scaling the logo. Error texts come from the login
 * manager or from InvalidInputErrorSignal, pass through the model's Error and end on the paper
 * sheet below the form. A change of login state, another window in front or a press on Back wipes
 * them.
 */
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
    /// <summary>
    /// Empty means no error, and the view then hides the sheet.
    /// </summary>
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

    /// <summary>
    /// Covers a presenter that is disposed without its view having closed; state is null when it
    /// was never opened.
    /// </summary>
    protected override void OnDispose() => state?.Dispose();

    void ShowError(string text) => Model.Error.Value = text;
    void OnInvalidInput(InvalidInputErrorSignal signal) => ShowError(signal.ErrorMessage);

    void OnActiveWindowChanged(IWindowController? window)
    {
        // A dialog does not count as the window in front, so Back still aims at the form beneath
        // it. Going from form to dialog and back to the form changes nothing at either step, and
        // the error stays readable.
        if (window is DialogController || window == Model.CurrentPresenter.Value) return;
        Model.CurrentPresenter.Value = window;
        Model.Error.Value = "";
    }

    void Back()
    {
        Model.Error.Value = "";
        // With no window in front, Back only clears the error.
        if (Model.CurrentPresenter.Value is { } window) WindowManager.Close(window);
    }
}

/// <summary>The pier, with the host and the game's name above whichever window stands on the boardwalk.</summary>
public class LoginHolderView : WindowView<LoginHolderModel>
{
    /// <summary>Where the windows stand.</summary>
    public const float FormWidth = 430, FormLeft = 667 - FormWidth / 2, Foot = 676;
    /// <summary>
    /// Upper bound for the width of the error sheet, whatever the length of the text.
    /// </summary>
    const float WidestError = 500;

    Button _buttonBack = null!;
    Label _textError = null!;
    Node logo = null!;
    IWindowController? main;
    [NotCopied] readonly CompositeDisposable bindings = [];

    public event Action? BackEvent;

    [ViewTemplate("Login/LoginHolder.prefab")]
    static Node Build()
    {
        var view = Build<LoginHolderView>();
        Kit.Scenery(view.Node, Game.Kit.View.Login);
        view.logo = new Node("Logo", view.Node).At(667, 22, 0, 0);
        Kit.Logo(view.logo, 0, 0, .86f);
        Kit.Art(view.Node, "puffin").At(FormLeft - 208, 446, 204, 272);
        view._buttonBack = Kit.IconButton(view.Node, "back", ButtonHue.Blue, () => view.BackEvent?.Invoke(), name: "Back")
            .At(15, 15, 52, 52);
        view._buttonBack.Node.Add<EscapeKey>();
        var sheet = Kit.Paper(view.Node, "Error");
        view._textError = Kit.Paragraph(sheet, "", Fonts.Strong, Hue.Danger).Inside(20, 2, 20, 2);
        (view._textError.Align, view._textError.Upright, view._textError.Even) = (Align.Center, Upright.Middle, true);
        return view.Node;
    }

    protected override void OnApplyModel(LoginHolderModel model)
    {
        bindings.Add(model.CurrentPresenter.Subscribe(window =>
        {
            // Keeps the first main window that comes to the front; for other windows the cast
            // gives null and main stays as it was.
            main ??= window as LoginMainPresenter;
            // Back makes sense only while the main window is minimized behind another. The state
            // is read just when the window in front changes, and the pattern is false while main
            // is null.
            _buttonBack.Node.Active = main is LoginMainPresenter { State: WindowState.Minimize };
            // It makes room for the highest window.
            logo.ScaleTo(window is CreateOrbaltUserPresenter ? .72f : 1, .25).Ease(Ease.OutQuad).RealTime();
        }));
        // A reactive property hands its current value to a new subscriber, so the empty starting
        // text hides the sheet at once.
        bindings.Add(model.Error.Subscribe(ShowError));
    }

    void ShowError(string text)
    {
        _textError.Text = text;
        var sheet = _textError.Node.Parent!;
        sheet.Active = text != "";
        if (text == "") return;
        // The sheet fits its text and stays centred on x = 667, the middle of the forms. A text
        // 156 wide gives a sheet of 200 that starts at 567; one 600 wide is held at 500 and starts
        // at 417. Its top at 688 lies 12 below the foot of the forms.
        var width = MathF.Min(Kit.Measure(text, _textError.Style) + 44, WidestError);
        sheet.At(667 - width / 2, 688, width, 50);
    }

    protected override void OnDestroyEvent() => bindings.Dispose();

    [ViewSample("Login/LoginHolder.prefab")]
    static void Sample(Node node) => Show(node);
}
