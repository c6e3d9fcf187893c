using Orb.Bingo.Sounds;
using Orb.Bingo.SuperBingo;

namespace Orb.Bingo.Game.Balls;

/// <summary>Keeps what the server draws. Numbers are taken as they come: 0 is the golden ball.</summary>
public class BallsManager : IBallsManager
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly List<int> _playedBalls = [];

    [Inject] readonly AssetBundleBingoSounds _sounds = null!;

    public BallsManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<SJoinSuccessfulSync>(OnJoin);
        _messageSubscriber.Subscribe<SShoppingSync>(OnShopping);
        _messageSubscriber.Subscribe<SWaitingForSuperBingoRoundSync>(OnWaitingForSuperBingo);
        _messageSubscriber.Subscribe<SBallsSync>(OnBalls);
        _messageSubscriber.Subscribe<SBallSync>(OnBall);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    public event Action? BallsCleared;
    public event Action<IReadOnlyList<int>>? AlreadyShownBallsSet;
    public event Action<int>? BallShown;

    public IReadOnlyList<int> PlayedBalls => _playedBalls;
    public bool IsBallShown(int number) => _playedBalls.Contains(number);

    void OnJoin(SJoinSuccessfulSync m) => Clear();
    void OnShopping(SShoppingSync m) => Clear();
    void OnWaitingForSuperBingo(SWaitingForSuperBingoRoundSync m) => Clear();

    void Clear()
    {
        _playedBalls.Clear();
        BallsCleared?.Invoke();
    }

    /// <summary>They were drawn while the player was away, so nobody calls them.</summary>
    void OnBalls(SBallsSync m)
    {
        if (m.Balls is not [var balls, ..]) return;
        Clear();
        foreach (var ball in balls) _playedBalls.Add(ball);
        AlreadyShownBallsSet?.Invoke(_playedBalls);
    }

    void OnBall(SBallSync m)
    {
        int number = m.Ball;
        _playedBalls.Add(number);
        if (number != 0) _sounds.PlayAnnouncementBallSound(number);
        BallShown?.Invoke(number);
    }
}

public class BallsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<BallsManager>();
}
