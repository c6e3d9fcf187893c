using System.Numerics;
using Orb.Bingo.Bet;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Framework.Core.Pool;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Balls.Tube;

public class BallsTubeControllerWeb(IBallsManager ballsManager, IResultsScreenManager resultsScreenManager, IBetManager betManager,
    IGameManager gameManager, IBallsTubeFactory factory, BallsTubeConfig config)
    : BallsTubeController(ballsManager, resultsScreenManager, betManager, gameManager, factory, config)
{
    public void SetControlLineOffset(bool isControlLineVisible) => GetView<BallsTubeViewWeb>()?.SetControlLineOffset(isControlLineVisible);
}

/// <summary>The rail of eight balls. New ones come out of the canister's pipe at its right end.</summary>
public class BallsTubeViewWeb : BallsTubeView
{
    /// <summary>From the end of the rail into the pipe.</summary>
    const float Pipe = 64;
    const double PipeTime = .2;

    protected override int BALLS_COUNT_ON_RAIL => 8;

    /// <summary>They fill the rail, but for the next one.</summary>
    protected override float Step => Math.Max(base.Step, MathF.Floor(Room / (BALLS_COUNT_ON_RAIL + .5f)));

    [ViewTemplate("BallTube_windows")]
    static Node Build()
    {
        var node = Build<BallsTubeViewWeb>();
        // The bet lies above the machine.
        node.Get<BallsTubeViewWeb>()!.BetBallContainer.Add<Canvas>().Sort("Default", 2);
        return node;
    }

    protected override void Bring(BallView ball, float place, float size, Action landed)
        => ball.RollIn(Pipe, PipeTime, () => base.Bring(ball, place, size, landed));

    /// <summary>The buy line covers the rail: meanwhile the player's bet lies on the machine, where its button was.</summary>
    public void SetControlLineOffset(bool isControlLineVisible)
    {
        // One that still flies would end where it was to lie before.
        foreach (var ball in BetBallContainer.All<BetBall>()) ball.Land();
        if (isControlLineVisible) BetBallContainer.At(704, 176, 100, 52);
        else BetBallContainer.At(5, 5, 100, 52);
    }
}

/// <summary>Also has the balls that tumble in the canister.</summary>
public interface IBallsTubeFactoryWeb : IBallsTubeFactory
{
    Task<CanisterBall> GetCanisterBall(Node parent, int number);
    void ReturnCanisterBall(CanisterBall ball);
}

public class BallsTubeFactoryWeb : BallsTubeFactory, IBallsTubeFactoryWeb
{
    readonly ComponentExpandablePool<CanisterBall> _canisterBallViewPool;

    public BallsTubeFactoryWeb(Container container, IAddressableManager addressableManager, BallsTubeConfig config,
        IBingoRoomManager roomManager, IRuleSetManager ruleSetManager)
        : base(container, addressableManager, config, roomManager, ruleSetManager)
        => _canisterBallViewPool = new(() => CreateObject<CanisterBall>(CanisterBall.Template));

    public async Task<CanisterBall> GetCanisterBall(Node parent, int number)
    {
        var picture = await GetBallSprite(number);
        var ball = _canisterBallViewPool.Get()!;
        ball.Node.SetParent(parent);
        ball.SetColorSprite(picture);
        ball.Number = number;
        ball.ReInit();
        return ball;
    }

    public void ReturnCanisterBall(CanisterBall ball) => _canisterBallViewPool.Put(ball);
}

/// <summary>A ball in the canister; how it moves is up to <see cref="CanisterPhysics"/>.</summary>
public class CanisterBall : Component
{
    public const string Template = "Prefabs/bingo/web/game/top/canister_ball";
    public const float Radius = 15.8f;

    Still icon = null!;
    [NotCopied] Sprite? skin;
    [NotCopied] int _number;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var ball = new Node("canister_ball") { SizeDelta = new(Radius * 2) }.Add<CanisterBall>();
        ball.icon = ball.Node.Add<Still>();
        return ball.Node;
    }

    /// <summary>Units and degrees a second.</summary>
    public Vector2 Velocity { get; set; }
    public float AngularVelocity { get; set; }
    public Vector2 Position { get; set; }
    public float Turn { get; set; }

    public int Number
    {
        get => _number;
        set
        {
            _number = value;
            var picture = skin;
            icon.Show((c, r) =>
            {
                if (picture == null) Orb.Game.Kit.Recipes.Ball.Draw(c, r.MidX, r.MidY, r.Width / 2, value);
                else
                {
                    picture.Draw(c, r);
                    Orb.Game.Kit.Recipes.Ball.Face(c, r.MidX, r.MidY, r.Width / 2, value);
                }
            }, 8, ("canister ball", value, picture));
        }
    }

    public void SetColorSprite(Sprite? picture) => skin = picture;

    /// <summary>Falls in from anywhere near the middle.</summary>
    public void ReInit()
    {
        Position = new(47 - Random.Shared.Next(94), 33 - Random.Shared.Next(67));
        Velocity = new(0, -60 - 30 * Random.Shared.NextSingle());
        (AngularVelocity, Turn) = (50 - 100 * Random.Shared.NextSingle(), 0);
        Place();
    }

    public void Place() => (Node.AnchoredPosition, Node.Rotation) = (Position, Turn);
}
