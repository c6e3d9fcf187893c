using Orb.Bingo.Window.Waiting;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>A paper stall under an awning in the middle of the login screen, with the host beside it.</summary>
public abstract class LoginScreenComponentViewPhone : RectTransformPanel, IAbstractLoginDialogView
{
    const float Middle = 667, Foot = 676;

    bool waiting;
    Node stall = null!;
    WindowWaitingController? _windowWaitingController;

    protected static T Build<T>(float width, float height, out Node stall) where T : LoginScreenComponentViewPhone, new()
    {
        var root = new Node(typeof(T).Name).Stretch();
        var view = root.Add<T>();
        Kit.Art(root, "puffin").At(Middle - width / 2 - 208, 446, 204, 272).Node.Add<GoesAlong>();
        stall = view.stall = Kit.Stall(root, awning: 38);
        view.SetHeight(width, height);
        return view;
    }

    /// <summary>The host speaks in windows, too, and can't be in two places.</summary>
    sealed class GoesAlong : Component
    {
        protected override void OnUpdate()
        {
            var (host, there) = (Node.Get<PictureLook>()!, WindowLook.Any ? 0 : 1);
            if (host.Alpha != there) host.Alpha = Math.Clamp(host.Alpha + (there == 0 ? -1 : 1) * Clock.RealDelta / .15f, 0, 1);
        }
    }

    /// <summary>Escape presses it, too.</summary>
    protected static Button BackButton(Node stall, Action clicked, float y)
    {
        var back = Kit.Button(stall, "", ButtonHue.DarkBlue, clicked, size: 18, name: "Back").At(115, y, 200, 44);
        back.Node.Add<EscapeKey>();
        return back;
    }

    /// <summary>A sign on the awning; it is as wide as its words need.</summary>
    protected static Label Title(Node stall)
    {
        var label = Kit.Title(stall, "", stall.Width);
        label.Node.Parent!.AnchoredPosition = new(0, 30);
        return label;
    }

    protected static void SetTitle(Label label, string words)
    {
        label.Text = words;
        label.Node.Parent!.Width = MathF.Min(Kit.Measure(words, label.Style) + 76, label.Node.Parent.Parent!.Width - 16);
    }

    /// <summary>It stands on the boardwalk, however high it is.</summary>
    protected void SetHeight(float width, float height) => stall.At(Middle - width / 2, Foot - height, width, height);

    /// <summary>Fills the view with texts. Its controls have their actions already.</summary>
    public virtual void Init() { }

    public virtual void Show()
    {
        Node.Active = true;
        Windows.AllWindowsClosedEvent -= OnWindowsClosed;
        Windows.AllWindowsClosedEvent += OnWindowsClosed;
        stall.GetOrAdd<CanvasGroup>().Interactive = true;
        stall.Scale = new(.92f);
        stall.ScaleTo(1, .28).Ease(Ease.OutBack).RealTime();
    }

    public void Hide()
    {
        Node.Active = false;
        Windows.AllWindowsClosedEvent -= OnWindowsClosed;
    }

    /// <summary>Whoever comes back from a window can type at once.</summary>
    void OnWindowsClosed()
    {
        if (Node.ActiveInTree && Selection.Current == null) FocusField();
    }

    protected virtual void FocusField() { }

    public bool IsShowing() => Node.Active;
    public bool IsWaiting() => waiting;

    public virtual void StartWaiting()
    {
        waiting = true;
        _windowWaitingController = Windows.ForceOpen<WindowWaitingController>();
        if (_windowWaitingController != null) _windowWaitingController.GivenUp += Reset;
    }

    public virtual void StopWaiting()
    {
        if (_windowWaitingController is { } window) Windows.Close(window);
        else Windows.CloseWindows(WindowLayer.System);
        (_windowWaitingController, waiting) = (null, false);
    }

    public virtual void Reset()
    {
        if (waiting) StopWaiting();
        stall.GetOrAdd<CanvasGroup>().Interactive = true;
    }

    /// <summary>The player is in. The dialog stays for a moment, but he needn't ask again.</summary>
    public void Finish() => stall.GetOrAdd<CanvasGroup>().Interactive = false;

    /// <summary>
    /// Whether the player wants to go to another field without the mouse. The Tab key leads on by itself once a field is chosen.
    /// </summary>
    protected bool WantsField => Node.World!.Input is var keys
        && (keys.KeyPressed(Key.Up) || keys.KeyPressed(Key.Down) || keys.KeyPressed(Key.Tab) && Selection.Current == null);
}
