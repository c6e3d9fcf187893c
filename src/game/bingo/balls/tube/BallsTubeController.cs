using Orb.Bingo.Bet;
using Orb.Bingo.ResultScreen;
using Orb.Common.Client;
using Orb.Common.Util;

namespace Orb.Bingo.Game.Balls.Tube;

/// <summary>Lets the tube follow the round.</summary>
public class BallsTubeController : Presenter<BallsTubeView>, IBallsTubeManager, IBallsTubeTimer, IDisposable
{
    readonly IBallsManager _ballsManager;
    readonly IResultsScreenManager _resultsScreenManager;
    readonly IBetManager _betManager;
    readonly IGameManager _gameManager;
    readonly IBallsTubeFactory _factory;
    readonly BallsTubeConfig _config;
    int _called = -1;

    public BallsTubeController(IBallsManager ballsManager, IResultsScreenManager resultsScreenManager, IBetManager betManager,
        IGameManager gameManager, IBallsTubeFactory factory, BallsTubeConfig config)
    {
        _ballsManager = ballsManager;
        _resultsScreenManager = resultsScreenManager;
        _betManager = betManager;
        _gameManager = gameManager;
        _factory = factory;
        _config = config;
        _ballsManager.BallShown += AddBall;
        _ballsManager.BallsCleared += ClearBalls;
        _ballsManager.AlreadyShownBallsSet += AddLastDrawnBalls;
        _resultsScreenManager.OnAcceptedRoundResult += ClearBalls;
        _betManager.BetSet += SetBetBall;
    }

    public void Dispose()
    {
        HideTimer();
        _ballsManager.BallShown -= AddBall;
        _ballsManager.BallsCleared -= ClearBalls;
        _ballsManager.AlreadyShownBallsSet -= AddLastDrawnBalls;
        _resultsScreenManager.OnAcceptedRoundResult -= ClearBalls;
        _betManager.BetSet -= SetBetBall;
    }

    public void CreateBallsTubeView(Node container)
    {
        // There is one tube, wherever the current game is played.
        view.Live()?.Node.Destroy();
        view = _factory.CreateBallsTubeView(container);
        _betManager.CreateBetBall(view.BetBallContainer);
        _betManager.CreateBetButton(view.BetButtonContainer);
    }

    void AddBall(int number)
    {
        view?.AddBall(number);
        HideTimer();
    }

    void AddLastDrawnBalls(IReadOnlyList<int> balls)
    {
        if (_config.DisplayAlreadyShownBallsOnJoin) view?.AddLastDrawnBalls(balls);
    }
    public void ClearBalls() => view?.Reset();

    /// <summary>Shows what was drawn while nobody looked.</summary>
    public void CatchUp()
    {
        if (!_gameManager.Playing) return;
        ClearBalls();
        view?.AddLastDrawnBalls(_ballsManager.PlayedBalls);
    }

    void SetBetBall(bool enable) => view?.SetBetBall(enable);

    public void ShowTimer(string message, bool start)
    {
        _gameManager.RoundStarts -= SetTime;
        _gameManager.RoundStarts += SetTime;
        view?.ShowTimer(message);
        if (start) _gameManager.StartTimer();
        SetTime(_gameManager.TimeLeft);
    }

    public void HideTimer()
    {
        _gameManager.RoundStarts -= SetTime;
        view.Live()?.HideTimer();
    }

    void SetTime(int seconds)
    {
        view?.SetTime(seconds);
        // The same second can be told more than once.
        if (_called != seconds) _gameManager.TryPlaySoundOnTime(seconds);
        _called = seconds;
    }
}

public class BallsTubeInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<BallsTubeFactoryWeb>().Lazy();
            Container.Bind<BallsTubeControllerWeb>().Lazy();
            return;
        }
        Container.Bind<BallsTubeFactory>().Lazy();
        Container.Bind<BallsTubeController>();
    }
}
