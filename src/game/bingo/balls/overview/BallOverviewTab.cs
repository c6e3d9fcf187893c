using Orb.Bingo.Factories;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client;
using Orb.Common.Game;
using R3;

namespace Orb.Bingo.Game.Balls.Overview;

/// <summary>The tab beside the cards that lists all numbers, with those drawn so far.</summary>
public class BallOverviewTab : IGamePanelTab
{
    readonly IBallsManager _ballsManager;
    readonly IBallsOverviewFactory _ballsOverviewFactory;
    readonly Node _container;
    BallOverviewTabView? _view;
    int _made;

    public BallOverviewTab(IBallsManager ballsManager, IGameManager gameManager, IBallsOverviewFactory factory, Node container)
    {
        (_ballsManager, _ballsOverviewFactory, _container) = (ballsManager, factory, container);
        ballsManager.AlreadyShownBallsSet += SetBalls;
        ballsManager.BallShown += AddBall;
        ballsManager.BallsCleared += Clear;
        gameManager.GameMode.Select(mode => mode == GameMode.NinetyBall).DistinctUntilChanged()
            .Subscribe(ninety => CreateView(ninety).ReportFailure());
    }

    /// <summary>One for each number, in ascending order.</summary>
    public IReadOnlyList<BallOverviewItem> Items { get; private set; } = [];

    /// <summary>The container is shown and hidden for us.</summary>
    public void SetActive(bool enabled) { }

    async Task CreateView(bool ninety)
    {
        var mine = ++_made;
        _view?.Node.Destroy();
        (_view, Items) = (null, []);
        var view = await _ballsOverviewFactory.CreateBallOverview(ninety, _container);
        var items = await view.CreateItems(parent => _ballsOverviewFactory.CreateBallOverviewItem(ninety, parent));
        // The room may have changed again in the meantime.
        if (mine != _made)
        {
            view.Node.Destroy();
            return;
        }
        (_view, Items) = (view, items);
        SetBalls(_ballsManager.PlayedBalls);
    }

    /// <summary>The golden ball has no number to be marked.</summary>
    void AddBall(int number)
    {
        if (number <= 0) return;
        var item = Items.ElementAtOrDefault(number - 1);
        item?.Mark(true);
        _view?.HighlightNumber(item);
    }

    void SetBalls(IReadOnlyList<int> numbers)
    {
        Clear();
        foreach (var number in numbers) AddBall(number);
    }

    void Clear()
    {
        foreach (var item in Items) item.Mark(false);
        _view?.HighlightNumber(null);
    }
}

public interface IBallsOverviewFactory
{
    Task<BallOverviewTabView> CreateBallOverview(bool ninety, Node parent);
    Task<BallOverviewItem> CreateBallOverviewItem(bool ninety, Node parent);
}

public class BallsOverviewFactory(Container container, IAddressableManager addressableManager)
    : FactoryBase(container, addressableManager), IBallsOverviewFactory
{
    protected override string FeatureName => "BallsOverview";

    public Task<BallOverviewTabView> CreateBallOverview(bool ninety, Node parent)
        => Create<BallOverviewTabView>("BallsOverview", ninety, parent);
    public Task<BallOverviewItem> CreateBallOverviewItem(bool ninety, Node parent)
        => Create<BallOverviewItem>("NumberBallOverview", ninety, parent);

    async Task<T> Create<T>(string name, bool ninety, Node parent) where T : Component
    {
        var view = await LoadAssetAsync<T>(name, ninety ? "NinetyBall" : "Classic", "0")
            ?? throw new InvalidOperationException($"There is no view \"{name}\".");
        view.Node.SetParent(parent);
        return view;
    }
}

/// <summary>Puts the tab beside the cards.</summary>
public class BallsOverviewFeature(IBallsManager ballsManager, IGameManager gameManager, IBallsOverviewFactory factory) : ISidePanelFeature
{
    public TabType Tab => TabType.BallOverview;
    public IGamePanelTab CreateTab(GamePanelHeaderView header, Node container)
        => new BallOverviewTab(ballsManager, gameManager, factory, container);
}

public class BallsOverviewInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<BallsOverviewWebFactory>().Lazy();
            return;
        }
        Container.Bind<BallsOverviewFactory>().Lazy();
        Container.Bind<BallsOverviewFeature>().Lazy();
    }
}
