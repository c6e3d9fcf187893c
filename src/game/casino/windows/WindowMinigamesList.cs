using System.Numerics;
using Orb.Bingo.Backgrounds;
using Orb.Bingo.Casino.Download;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

public class WindowMinigamesListModel : WindowModel;

/// <summary>The list of all side games.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowMinigamesListController : WindowController<WindowMinigamesListView, WindowMinigamesListModel>
{
    [Inject] protected readonly ICasinoManager _casinoManager = null!;
    [Inject] readonly ICasinoDownloadManager _downloadManager = null!;
    [Inject] readonly IReadOnlyList<ICasinoGameConfig> _configs = null!;
    [Inject] readonly CasinoConfig _config = null!;
    [Inject] readonly IAssetBundleBackgrounds _backgrounds = null!;
    CancellationTokenSource? _casinoGameLoadingToken;

    public event Action? CloseButtonClicked;

    public void Hide() => Close();

    protected override void OnApplyView(WindowMinigamesListView view)
    {
        OrbLog.Log(LogType.Casino, "showMinigamesList");
        view.ShowGameEvent += Open;
        _backgrounds.GetBackground(_config.BackgroundId, view.ShowBackground);
        view.CloseButtonClicked += OnCloseButtonClicked;
        ShowAvailability(view);
        _downloadManager.DownloadProgressChanged += OnProgress;
        foreach (var config in _configs) ShowDownload(view, config).ReportFailure();
    }

    protected void ShowAvailability(WindowMinigamesListView view)
    {
        foreach (var config in _configs)
            view.SetAvailabilityByLevel(config.GameId, config.SubTypeId,
                config.Enabled && _casinoManager.HasGame(config.GameId, config.SubTypeId),
                _casinoManager.IsGameLockedByLevel(config.GameId, config.SubTypeId));
        view.Arrange();
    }

    async Task ShowDownload(WindowMinigamesListView view, ICasinoGameConfig config)
    {
        if (await _downloadManager.GetGameDownloadSize(config.GameId, config.SubTypeId) > 0)
            view.GetButtonByGame(config.GameId, config.SubTypeId)?.SetDownloadViewActive(true);
    }

    protected override void OnCloseView(WindowMinigamesListView view)
    {
        _downloadManager.DownloadProgressChanged -= OnProgress;
        // The game that closes the list by coming up is past being called off.
        _casinoGameLoadingToken?.Cancel();
    }

    void OnCloseButtonClicked() => CloseButtonClicked?.Invoke();
    void OnProgress(int gameId, int slotId, DownloadStatus status)
        => View?.GetButtonByGame(gameId, slotId)?.ShowProgress(gameId, slotId, status);

    /// <summary>Another choice calls off the one before.</summary>
    void Open(int gameId, int slotId)
    {
        _casinoGameLoadingToken?.Cancel();
        _casinoGameLoadingToken = new CancellationTokenSource();
        _casinoManager.TryShowCasinoGame(gameId, slotId, _casinoGameLoadingToken).ReportFailure();
    }
}

public class WindowMinigamesListView : WindowView<WindowMinigamesListModel>
{
    const float Wide = 176, High = 136, Gap = 14, Edge = 10;
    const int Columns = 4;

    List<MinigameButton> _minigameButtons = [];
    Node _background = null!;

    public event Action<int, int>? ShowGameEvent;
    public event Action? CloseButtonClicked;

    [ViewTemplate("MiniGamesListView")]
    static Node Build()
    {
        var size = SizeFor(2);
        var view = Build<WindowMinigamesListView>(" ", size.X, size.Y);
        view.Fill(Kit.Group(view.Look.Content, "Background").Inside(-Edge, -Edge, -Edge, -Edge), view.Look.Content);
        view.Arrange();
        return view.Node;
    }

    protected void Fill(Node scenery, Node games)
    {
        _background = scenery;
        _background.Add<ClipBox>();
        _minigameButtons = MinigameButton.Build(games);
        foreach (var button in _minigameButtons) button.ButtonClickedEvent += (game, slot) => ShowGameEvent?.Invoke(game, slot);
    }

    protected override void OnApplyModel(WindowMinigamesListModel model) => Look.Title = Text("LB_CASINO_CASINO_TITLE");

    protected override void CloseButtonClickHandler()
    {
        CloseButtonClicked?.Invoke();
        base.CloseButtonClickHandler();
    }

    public void ShowBackground(BackgroundView view) => view.Fill(_background);
    public MinigameButton? GetButtonByGame(int gameId, int slotId) => _minigameButtons.Find(b => b.Is(gameId, slotId));
    public void SetAvailabilityByLevel(int gameId, int slotId, bool active, bool locked)
        => GetButtonByGame(gameId, slotId)?.SetAvailability(active, locked);

    public virtual void Arrange() => Look.Node.SizeDelta = SizeFor(Arrange(new(Wide, High), Gap));

    /// <summary>In two rows, or more when there are many games; each in the middle. Answers how many rows there are.</summary>
    protected int Arrange(Vector2 size, float gap)
    {
        var shown = _minigameButtons.Where(b => b.Node.Active).ToArray();
        var rows = Math.Max(2, (shown.Length + Columns - 1) / Columns);
        for (var row = 0; row < rows; row++)
        {
            var (first, next) = (Start(row), Start(row + 1));
            var left = (Columns - next + first) * (size.X + gap) / 2;
            for (var i = first; i < next; i++)
                shown[i].Node.Place(left + (i - first) * (size.X + gap), row * (size.Y + gap), size.X, size.Y);
        }
        return rows;

        int Start(int row) => (shown.Length * row + rows - 1) / rows;
    }

    static Vector2 SizeFor(int rows) => new(Columns * (Wide + Gap) - Gap + 48, rows * (High + Gap) - Gap + 88);

    [ViewSample("MiniGamesListView")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowMinigamesListView>()!;
        view.GetButtonByGame(6, 13)!.SetAvailability(true, true);
        view.GetButtonByGame(6, 3)!.SetDownloadViewActive(true);
        view.GetButtonByGame(6, 3)!.ShowProgress(6, 3, new(100, 60, false));
    }
}
