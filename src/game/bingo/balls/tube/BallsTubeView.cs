using Orb.Bingo.Sounds;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Balls.Tube;

/// <summary>The first ball of a round has come to rest.</summary>
public class FirstBallFinishedRollingSignal : Signal
{
    public BallView? Ball { get; set; }
    public override void Clear() => Ball = null;
}

/// <summary>
/// The last balls of the round. Each comes in at the right end and rolls to its neighbours; between the rounds a countdown stands there.
/// </summary>
public class BallsTubeView : RectTransformPanel
{
    protected virtual int BALLS_COUNT_ON_RAIL => 5;

    /// <summary>This many waiting balls come from a time when nobody looked.</summary>
    const int TooMany = 4;
    const float Gap = 9, End = 6, BetBall = 108, RingSize = 50;

    static readonly TextStyle words = Fonts.Heading;

    readonly List<BallView> balls = [];
    readonly Queue<int> ballsToSpawn = [];
    Node ballsHolder = null!, timerContainer = null!;
    Label message = null!;
    RingLook time = null!;
    int longest;

    /// <summary>Units at the left end that belong to the ball on which the player has bet.</summary>
    float betRoom;

    [Inject] readonly IBallsTubeFactory factory = null!;
    [Inject] readonly AssetBundleBingoSounds sounds = null!;
    [Inject] readonly ISignalSender signalSender = null!;

    public Node BetBallContainer { get; private set; } = null!;
    public Node BetButtonContainer { get; private set; } = null!;

    /// <summary>Balls with columns, whatever the current room plays.</summary>
    public bool Classic { get; set; }

    /// <summary>How many balls are at rest.</summary>
    public int LandedBallCount { get; private set; }
    public bool FirstBallHasDropped { get; private set; }
    public IReadOnlyList<BallView> Balls => balls;

    [ViewTemplate("BallTube")]
    static Node Build() => Build<BallsTubeView>();

    protected static Node Build<T>() where T : BallsTubeView, new()
    {
        var node = new Node("BallTube").Stretch();
        var view = node.Add<T>();
        var tube = Kit.Tube(node);
        view.ballsHolder = tube.Find("Balls")!;
        view.BetBallContainer = Kit.Group(tube, "BetBall").At(5, 5, 100, 52);
        view.timerContainer = Kit.Group(tube, "Timer");
        view.message = Kit.Text(view.timerContainer, "", words, Hue.Calm, Align.Left, "Message");
        view.time = Kit.Ring(view.timerContainer, "Time");
        view.BetButtonContainer = Kit.Group(tube, "BetButton").Dock(1, .5f, -16, 0, 132, 46);
        view.timerContainer.Active = false;
        view.ballsHolder.Stretch(left: End / 2, right: End / 2);
        return node;
    }

    // ---- balls

    public void AddBall(int number) => ballsToSpawn.Enqueue(number);

    /// <summary>Shows balls that were drawn before; nothing rolls.</summary>
    public void AddLastDrawnBalls(IReadOnlyList<int> numbers)
    {
        foreach (var number in numbers.TakeLast(BALLS_COUNT_ON_RAIL))
            Add(factory.GetBall(ballsHolder, GetBallRailPosition(LandedBallCount++), number, atRest: true));
    }

    public void Reset()
    {
        foreach (var ball in balls) Return(ball);
        balls.Clear();
        ballsToSpawn.Clear();
        (LandedBallCount, FirstBallHasDropped) = (0, false);
    }

    /// <summary>From one ball to the next.</summary>
    protected virtual float Step => BallView.Diameter + Gap;

    /// <summary>From the left end, or the ball on which the player has bet, to where new ones come in.</summary>
    protected float Room => Border + ballsHolder.Width / 2 - betRoom;

    float Border => ballsHolder.Width / 2 - BallView.Diameter * BallView.CallSize / 2 - End;
    float GetBallRailPosition(int place) => betRoom + Step * place - (ballsHolder.Width - Step) / 2;

    /// <summary>In a narrow tube balls rest where others would come in.</summary>
    bool IsNarrow => Border - GetBallRailPosition(BALLS_COUNT_ON_RAIL - 1) < Step;

    protected override void OnUpdate()
    {
        if (ballsToSpawn.Count == 0) return;
        if (ballsToSpawn.Count >= TooMany)
        {
            Reset();
            return;
        }
        if (balls.Count > LandedBallCount && balls[^1].X >= 0 && Border - balls[^1].X < Step)
        {
            balls[^1].Hurry();
            return;
        }
        var narrow = IsNarrow;
        if (narrow && LandedBallCount == BALLS_COUNT_ON_RAIL) PushOut();
        var place = GetBallRailPosition(Math.Min(balls.Count, BALLS_COUNT_ON_RAIL));
        var ball = factory.GetBall(ballsHolder, narrow ? place : Border, ballsToSpawn.Dequeue(), atRest: false);
        Add(ball);
        Bring(ball, place, narrow ? 1 : BallView.CallSize, () => Land(ball));
    }

    /// <summary>Shows a new ball to everybody and rolls it to its place.</summary>
    protected virtual void Bring(BallView ball, float place, float size, Action landed) => ball.Enter(place, size, landed);

    void Add(BallView ball)
    {
        if (Classic) ball.Show(ball.Number, plain: false);
        if (balls.Count > 0) balls[^1].Latest = false;
        ball.Latest = true;
        balls.Add(ball);
    }

    void Land(BallView ball)
    {
        if (++LandedBallCount > BALLS_COUNT_ON_RAIL) PushOut();
        else
            for (var i = LandedBallCount - 2; i >= 0; i--)
                balls[i].Knock((LandedBallCount - 2 - i) * .02);
        if (ball != balls[0]) sounds.PlayGameSound("rolling_ball_stop", 1, 1, int.MaxValue);
        if (FirstBallHasDropped) return;
        FirstBallHasDropped = true;
        var signal = signalSender.GetSignal<FirstBallFinishedRollingSignal>();
        signal.Ball = ball;
        signalSender.Send(signal);
    }

    /// <summary>The oldest ball makes room, and the others move up.</summary>
    void PushOut()
    {
        var oldest = balls[0];
        balls.RemoveAt(0);
        oldest.Vanish(() => Return(oldest));
        LandedBallCount--;
        for (var i = 0; i < LandedBallCount; i++) balls[i].Move(GetBallRailPosition(i));
    }

    void Return(BallView ball)
    {
        if (!ball.Exists()) return;
        ball.Stop();
        ball.Latest = false;
        factory.ReturnBall(ball);
    }

    /// <summary>Makes room for the ball on which the player has bet, or takes it back; the others move over.</summary>
    public void SetBetBall(bool enable)
    {
        betRoom = enable ? BetBall : 0;
        for (var i = 0; i < balls.Count; i++) balls[i].Move(GetBallRailPosition(Math.Min(i, BALLS_COUNT_ON_RAIL)));
    }

    // ---- the countdown

    public void ShowTimer(string text)
    {
        message.Text = text;
        longest = 0;
        var width = words.Measure(text);
        var left = (Node.Width - width - 16 - RingSize) / 2;
        message.At(left, 0, width + 1, Node.Height);
        time.At(left + width + 16, (Node.Height - RingSize) / 2, RingSize, RingSize);
        timerContainer.Active = true;
    }

    public void HideTimer() => timerContainer.Active = false;

    public void SetTime(int seconds)
    {
        longest = Math.Max(longest, seconds);
        time.Show(seconds, longest);
    }

    /// <summary>With balls, and below it with the countdown.</summary>
    [ViewSample("BallTube")]
    static void Sample(Node view)
    {
        var countdown = Templates.Build("BallTube", view.Parent!)!;
        view.Place(238, 8, 580, 62);
        countdown.Place(238, 108, 580, 62);
        SampleRound.Services().InjectTree(view);
        view.Get<BallsTubeView>()!.AddLastDrawnBalls([12, 63, 0, 38, 51]);
        countdown.Get<BallsTubeView>()!.ShowTimer(Text("LB_SHOPPING_RAUND_WILL_START_IN"));
        countdown.Get<BallsTubeView>()!.SetTime(14);
    }
}
