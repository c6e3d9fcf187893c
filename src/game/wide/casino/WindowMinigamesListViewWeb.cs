using Orb.Bingo.Layout;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Game.Kit;
using View = Orb.Game.Kit.View;

namespace Orb.Bingo.Casino;

/// <summary>
/// A frame to the right of the round, which holds the posters or the game that is played. Put aside, only its bar is left, and the game
/// in it goes on.
/// </summary>
public class WindowMinigamesListViewWeb : WindowMinigamesListView
{
    const float Width = 1106, Bar = 40, Edge = 8, Margin = 8, BarWidth = SideHolderView.Width - 16, AutoSize = 24;
    const float Height = Bar + (Width - 2 * Edge) * ContentPaneWebView.PhoneHeight / ContentPaneWebView.PhoneWidth + Edge;

    Node frame = null!, frameContainer = null!, list = null!, auto = null!;
    CanvasGroup content = null!;
    Label title = null!;
    Button maximizeButton = null!, minimizeButton = null!;
    [NotCopied] CasinoGameView? game;

    public event Action? Resized;

    public bool IsMinimized => maximizeButton.Node.Active;

    [ViewTemplate("MiniGamesListView_windows")]
    static Node Build()
    {
        var node = new Node("MiniGamesList").Stretch();
        var view = node.Add<WindowMinigamesListViewWeb>();
        view.frame = Kit.Sign(node, "Window", 18, bolts: false);
        view.frame.Get<Still>()!.HitTarget = true;
        view.frame.Add<Flattened>();
        view.BuildBar();
        view.frameContainer = Kit.Group(view.frame, "Frame").Inside(Edge, Bar, Edge, Edge);
        view.frameContainer.Add<ClipBox>();
        view.content = view.frameContainer.Add<CanvasGroup>();
        view.frameContainer = Kit.Group(view.frameContainer, "Content");
        ScaledBox.On(view.frameContainer, ContentPaneWebView.PhoneWidth, ContentPaneWebView.PhoneHeight);
        view.BuildList();
        view.Fit(minimized: false);
        return node;
    }

    void BuildBar()
    {
        Kit.Icon(frame, "casino").Centred(26, Bar / 2 + 1, 26);
        title = Kit.Text(frame, "", Fonts.Strong, Hue.Cream, Align.Left, "Title");
        auto = Kit.Icon(frame, "respin", name: "Auto").Node.Dock(1, 1, -82, -9, AutoSize, AutoSize);
        auto.Active = false;
        CloseWindowButton = Kit.IconButton(frame, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close");
        CloseWindowButton.Node.Dock(1, 1, -8, -6, 30, 30);
        minimizeButton = Kit.IconButton(frame, "minus", clicked: PutAside, round: true, name: "Minimize");
        maximizeButton = Kit.IconButton(frame, "full-screen", clicked: Maximize, round: true, name: "Maximize");
        foreach (var button in (Button[])[minimizeButton, maximizeButton]) button.Node.Dock(1, 1, -44, -6, 30, 30);
    }

    void BuildList()
    {
        list = Kit.Group(frameContainer, "List");
        Kit.Scenery(list, View.Casino);
        var background = Kit.Group(list, "Background");
        Kit.Lights(list, 0, 26);
        Fill(background, Kit.Group(list, "Games").At(49, 96, 1236, 566));
        Arrange();
    }

    public override void Arrange() => Arrange(new(291, 271), 24);

    protected override void OnApplyModel(WindowMinigamesListModel model) => title.Text = Text("LB_CASINO_CASINO_TITLE");

    protected override void OnShowBeginEvent() => Appear();
    protected override void OnMinimizeBeginEvent() => Cue.Give("ui/window_close");

    void Appear()
    {
        Cue.Give("ui/window_open");
        Tween.Kill(frame);
        frame.Scale = new(.92f);
        frame.ScaleTo(1, .22).Ease(Ease.OutBack);
    }

    /// <summary>Whoever came by key goes on in the window.</summary>
    protected override void OnShowEndEvent()
    {
        if (Selection.ByKey && game == null) Selection.Select(list.GetInChildren<Button>()?.Node);
    }

    // ---- Escape puts the window aside: a press too many ends no game

    protected override bool Closes(Key key) => false;
    protected override void OnStartEvent() => Node.World!.Input.UnusedKey += OnKey;
    protected override void OnDestroyEvent() => World.Current.Input.UnusedKey -= OnKey;

    /// <summary>What is open beside or over the game comes first.</summary>
    void OnKey(KeyEvent e)
    {
        if (e.Key == Key.Escape && !e.Repeat) Delay.Call(0, () => e.Used = e.Used || minimizeButton.Live()?.ClickByKey() == true);
    }

    // ---- the game in the frame

    public void ShowGame(CasinoGameView view, string name)
    {
        if (game != view) ReleaseGame();
        game = view;
        game.AddParent(frameContainer, true);
        list.Active = false;
        title.Text = name;
    }

    /// <summary>Nobody should forget a machine that spins by itself.</summary>
    public void ShowAuto(bool on) => auto.Active = on;

    /// <summary>Games outlive their window.</summary>
    public void ReleaseGame()
    {
        game.Live()?.AddParent(Env.ParentlessRoot, false);
        game = null;
        list.Active = true;
        title.Text = Text("LB_CASINO_CASINO_TITLE");
    }

    protected override void Close()
    {
        ReleaseGame();
        base.Close();
    }

    // ---- its size

    public void Maximize() => Resize(minimized: false);
    public void PutAside() => Resize(minimized: true);

    void Resize(bool minimized)
    {
        if (minimized == IsMinimized) return;
        Fit(minimized);
        Appear();
        if (Selection.ByKey) Selection.Select((minimized ? maximizeButton : minimizeButton).Node);
        Resized?.Invoke();
    }

    void Fit(bool minimized)
    {
        (maximizeButton.Node.Active, minimizeButton.Node.Active) = (minimized, !minimized);
        // What isn't seen goes on all the same.
        (content.Alpha, content.BlocksInput) = (minimized ? 0 : 1, !minimized);
        var (width, height) = minimized ? (BarWidth, Bar) : (Width, Height);
        frame.Dock(1, 0, -Margin, Margin, width, height);
        title.At(46, 2, width - 136 - AutoSize, Bar - 2);
    }

    [ViewSample("MiniGamesListView_windows")]
    static void Sample(Node node) => Show(node);
}
