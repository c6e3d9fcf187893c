using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>
/// Where a die is and how it lies. X leads to the right, Y up from the table, Z away from the player.
/// </summary>
public readonly record struct RecordedFrame(Vector3 Position, Quaternion Rotation);

/// <summary>How a die leaves the hand.</summary>
public readonly record struct InitialState(Vector3 Position, Quaternion Rotation, Vector3 Force, Vector3 Torque);

/// <summary>The table within its four walls.</summary>
public readonly record struct DiceStage(float Left, float Right, float Near, float Far);

/// <summary>A whole throw, one frame for each fixed step, with the faces on which the dice came to rest.</summary>
public sealed record Recording(RecordedFrame[][] Frames, int[] Landed)
{
    public int Length => Frames[0].Length;
}

/// <summary>
/// Throws dice in a small world of their own, ahead of showing it. It touches no scene and runs on any thread.
/// </summary>
public static class AnimationRecorder
{
    public const int MAX_FRAME_FOR_ANIMATION = 500, MIN_FRAME_WITHOUT_MOVEMENT = 15;
    public const float DICE_SIZE = 4;

    /// <summary>Hardly any throw needs a third one.</summary>
    const int Tries = 50;

    /// <summary>Distances are large for dice, so they must also fall faster.</summary>
    const float Gravity = 150, Step = .02f, WallHeight = 80, Wall = 10, Level = .999f, Still = .6f;

    /// <summary>Repeats until both dice lie flat: some lean on a wall or on each other, and a few never rest.</summary>
    public static Recording Throw(DiceStage stage, Func<InitialState> start, int dice = 2)
    {
        for (var i = 0; i < Tries; i++)
            if (Simulate(stage, [.. Enumerable.Range(0, dice).Select(_ => start())]) is { } recording)
                return recording;
        throw new InvalidOperationException($"No dice come to rest on {stage}.");
    }

    static Recording? Simulate(DiceStage stage, InitialState[] states)
    {
        using var world = new Jitter2.World { Gravity = new JVector(0, -Gravity, 0), AllowDeactivation = false };
        Build(world, stage);
        RigidBody[] dice = [.. states.Select(s => Add(world, s))];
        var frames = dice.Select(_ => new List<RecordedFrame>(MAX_FRAME_FOR_ANIMATION)).ToArray();
        var still = 0;
        for (var i = 0; i < MAX_FRAME_FOR_ANIMATION; i++)
        {
            for (var d = 0; d < dice.Length; d++) frames[d].Add(Read(dice[d]));
            still = Array.TrueForAll(dice, IsNotMoving) ? still + 1 : 0;
            if (still > MIN_FRAME_WITHOUT_MOVEMENT) return Finish(frames);
            world.Step(Step, multiThread: false);
        }
        return null;
    }

    /// <summary>The last frames, in which nothing moves, needn't be shown.</summary>
    static Recording? Finish(List<RecordedFrame>[] frames)
    {
        var landed = new int[frames.Length];
        for (var d = 0; d < frames.Length; d++)
        {
            (landed[d], var level) = DiceFaces.Top(frames[d][^1].Rotation);
            if (level < Level || frames[d][^1].Position.Y > DICE_SIZE * .6f) return null;
            frames[d].RemoveRange(frames[d].Count - MIN_FRAME_WITHOUT_MOVEMENT, MIN_FRAME_WITHOUT_MOVEMENT);
        }
        return new Recording([.. frames.Select(f => f.ToArray())], landed);
    }

    static bool IsNotMoving(RigidBody die)
        => die.Velocity.LengthSquared() < Still * Still && die.AngularVelocity.LengthSquared() < Still * Still;

    static void Build(Jitter2.World world, DiceStage s)
    {
        float wide = s.Right - s.Left + Wall * 2, deep = s.Far - s.Near + Wall * 2, x = (s.Left + s.Right) / 2,
            z = (s.Near + s.Far) / 2;
        Box(new(x, -Wall / 2, z), new(wide, Wall, deep));
        Box(new(s.Left - Wall / 2, WallHeight / 2, z), new(Wall, WallHeight, deep));
        Box(new(s.Right + Wall / 2, WallHeight / 2, z), new(Wall, WallHeight, deep));
        Box(new(x, WallHeight / 2, s.Near - Wall / 2), new(wide, WallHeight, Wall));
        Box(new(x, WallHeight / 2, s.Far + Wall / 2), new(wide, WallHeight, Wall));

        void Box(JVector at, JVector size)
        {
            var body = world.CreateRigidBody();
            body.AddShape(new BoxShape(size));
            body.Position = at;
            body.MotionType = MotionType.Static;
            body.Friction = .5f;
            body.Restitution = .3f;
        }
    }

    static RigidBody Add(Jitter2.World world, InitialState state)
    {
        var die = world.CreateRigidBody();
        die.AddShape(new BoxShape(DICE_SIZE));
        var (p, q, v, w) = (state.Position, state.Rotation, state.Force, state.Torque);
        (die.Position, die.Orientation) = (new JVector(p.X, p.Y, p.Z), new JQuaternion(q.X, q.Y, q.Z, q.W));
        (die.Velocity, die.AngularVelocity) = (new JVector(v.X, v.Y, v.Z), new JVector(w.X, w.Y, w.Z));
        (die.Friction, die.Restitution, die.Damping) = (.5f, .35f, (.01f, .02f));
        return die;
    }

    static RecordedFrame Read(RigidBody die)
    {
        var (p, q) = (die.Position, die.Orientation);
        return new(new(p.X, p.Y, p.Z), new(q.X, q.Y, q.Z, q.W));
    }
}
