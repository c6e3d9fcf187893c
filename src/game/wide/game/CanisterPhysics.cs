using System.Numerics;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Lotto;

/// <summary>Lets balls tumble within a circle: they fall, strike each other and the glass, and the glass never lets them rest.</summary>
public sealed class CanisterPhysics : Component
{
    const float Glass = 98, Gravity = 240, Bounce = .86f, Restless = 190, Fastest = 300, Roll = 57.3f / CanisterBall.Radius;

    /// <summary>Seconds after which balls lie still for players who want no such motion.</summary>
    const float Settling = 2.5f;

    readonly List<CanisterBall> balls = [];
    float stirred;

    public IReadOnlyList<CanisterBall> Balls => balls;

    public void Add(CanisterBall ball)
    {
        balls.Add(ball);
        stirred = Settling;
    }

    public void Remove(CanisterBall ball)
    {
        balls.Remove(ball);
        stirred = Settling;
    }

    protected override void OnFixedUpdate()
    {
        if (balls.Count == 0 || !Lively.On && stirred <= 0) return;
        var step = World.Current.FixedDelta;
        stirred -= step;
        foreach (var ball in balls)
        {
            ball.Velocity = Limit(ball.Velocity - new Vector2(0, Gravity * step));
            ball.Position += ball.Velocity * step;
            ball.Turn += ball.AngularVelocity * step;
        }
        for (var i = 0; i < balls.Count; i++)
            for (var j = i + 1; j < balls.Count; j++)
                Strike(balls[i], balls[j]);
        foreach (var ball in balls)
        {
            StrikeGlass(ball);
            ball.Place();
        }
    }

    static Vector2 Limit(Vector2 v) => Vector2.Clamp(v, new(-Fastest), new(Fastest));

    static void Strike(CanisterBall a, CanisterBall b)
    {
        var way = b.Position - a.Position;
        var distance = way.Length();
        const float least = CanisterBall.Radius * 2;
        if (distance >= least) return;
        // Two in the same place part somehow.
        var normal = distance > .01f ? way / distance : Vector2.UnitX;
        var apart = normal * ((least - distance) / 2);
        a.Position -= apart;
        b.Position += apart;
        var speed = Vector2.Dot(a.Velocity - b.Velocity, normal);
        if (speed <= 0) return;
        var push = normal * (speed * (1 + Bounce) / 2);
        a.Velocity -= push;
        b.Velocity += push;
        (a.AngularVelocity, b.AngularVelocity) = (b.AngularVelocity * Bounce, a.AngularVelocity * Bounce);
    }

    void StrikeGlass(CanisterBall ball)
    {
        var distance = ball.Position.Length();
        const float most = Glass - CanisterBall.Radius;
        if (distance <= most) return;
        var normal = ball.Position / distance;
        ball.Position = normal * most;
        var speed = Vector2.Dot(ball.Velocity, normal);
        if (speed <= 0) return;
        var along = ball.Velocity - normal * speed;
        // The air that blows from below throws them up again.
        var back = Lively.On && normal.Y < -.5f ? MathF.Max(speed * Bounce, Restless) : speed * Bounce;
        ball.Velocity = Limit(along - normal * back);
        ball.AngularVelocity = (along.X * normal.Y - along.Y * normal.X) * Roll;
    }
}
