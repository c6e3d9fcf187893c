using Orb.Bingo.Game.Balls.Tube;

namespace Orb.Bingo.Game.Lotto;

// Each ball is in one place: it waits, tumbles in the canister, or was drawn.
public partial class LottoPane
{
    const int MAX_CANISTER_BALL = 25, HighestNumber = 75;

    [NotCopied] readonly List<int> queueBalls = [], droppedBalls = [];

    /// <summary>
    /// Balls are made in the background: one that is ready only when the canister holds those of another round is
    /// dropped.
    /// </summary>
    [NotCopied] int filling;

    /// <summary>The drawing begins, or goes on.</summary>
    public void ShowBalls()
    {
        HideBalls();
        for (var number = isGoldenBallEnabled ? 0 : 1; number <= HighestNumber; number++)
            if (!_ballsManager.IsBallShown(number))
                queueBalls.Add(number);
        droppedBalls.AddRange(_ballsManager.PlayedBalls);
        for (var i = 0; i < MAX_CANISTER_BALL; i++) AddRandomBallToCanister().ReportFailure();
    }

    public void HideBalls()
    {
        filling++;
        queueBalls.Clear();
        droppedBalls.Clear();
        foreach (var ball in canisterBalls.Balls.ToArray()) TakeOut(ball);
    }

    async Task AddRandomBallToCanister()
    {
        if (queueBalls.Count == 0) return;
        var (now, at) = (filling, Random.Shared.Next(queueBalls.Count));
        var number = queueBalls[at];
        queueBalls.RemoveAt(at);
        var ball = await _ballsFactory.GetCanisterBall(canisterBalls.Node, number);
        if (now != filling || Destroyed || droppedBalls.Contains(number)) _ballsFactory.ReturnCanisterBall(ball);
        else canisterBalls.Add(ball);
    }

    void TakeOut(CanisterBall ball)
    {
        canisterBalls.Remove(ball);
        _ballsFactory.ReturnCanisterBall(ball);
    }

    public void AddBall(int number)
    {
        StopWins();
        HideFirstBallTimer();
        // Whoever comes back from a waiting panel finds the machine at work.
        if (canisterBalls.Balls.Count == 0 && queueBalls.Count == 0) ShowBalls();
        PutBallOutOfCanister(number);
    }

    /// <summary>The player has come in the middle of a round.</summary>
    public void SetAlreadyPlayedBalls(IReadOnlyList<int> numbers) => ShowBalls();

    void PutBallOutOfCanister(int number)
    {
        queueBalls.Remove(number);
        droppedBalls.Add(number);
        if (canisterBalls.Balls.FirstOrDefault(b => b.Number == number) is not { } ball) return;
        TakeOut(ball);
        AddRandomBallToCanister().ReportFailure();
    }
}
