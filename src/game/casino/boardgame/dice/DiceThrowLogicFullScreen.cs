using System.Collections;
using System.Numerics;
using Orb.Game.Kit;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>
/// Throws two dice as chance will have it, and turns each picture so that the server's value lies on top at the end of
/// just this way.
/// </summary>
public class DiceThrowLogicFullScreen
{
    const float MAX_SPAWN_RADIUS = 5, MIN_FORCE_MULT = 50, MAX_FORCE_MULT = 100, CENTER_TARGET_UP_OFFSET = 22;
    const float DICE_SPACING = 2, DICE_MOVEMENT_SPEED = 25, DICE_ROTATION_SPEED = 255;

    static readonly Vector3 END_POSITION = new(0, 3, 7);

    /// <summary>How far the left and the right die are turned at the end, in degrees.</summary>
    static readonly float[] endTurns = [22, -34];

    static bool warm;
    readonly List<DiceUI> _diceDataList = [];
    DiceTable? _container;

    public void SetContainer(DiceTable table)
    {
        _container = table;
        _diceDataList.Clear();
        if (warm) return;
        // The first throw takes ten times as long as all others.
        warm = true;
        var (stage, start) = (table.Stage, table.Start);
        Task.Run(() => AnimationRecorder.Throw(stage, () => Begin(start))).ReportFailure();
    }

    /// <summary>The table takes its dice along.</summary>
    public void Dispose()
    {
        _container = null;
        _diceDataList.Clear();
    }

    public async Task Throw(int die1, int die2, CancellationToken token)
    {
        if (_container is not { } table) return;
        var (stage, start) = (table.Stage, table.Start);
        var recording = await Task.Run(() => AnimationRecorder.Throw(stage, () => Begin(start)), token);
        token.ThrowIfCancellationRequested();
        foreach (var old in _diceDataList) old.Live()?.Node.Destroy();
        _diceDataList.Clear();
        int[] wanted = [die1 - 1, die2 - 1];
        for (var d = 0; d < wanted.Length; d++)
        {
            var die = table.Add("6Dice_" + d);
            // A value that no die has leaves the face on which it fell.
            if (wanted[d] is >= 0 and < 6) die.Turn = DiceFaces.Turn(recording.Landed[d], wanted[d]);
            _diceDataList.Add(die);
        }
        Cue.Give("sfx_duzi_vi_zovuver_bonus_dice_spin");
        await Pause.Run(Play(recording), token);
        await Pause.Run(MoveToEnd(recording.Landed), token);
    }

    static InitialState Begin(Vector3 start)
    {
        var random = Random.Shared;
        Vector3 offset;
        do offset = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
        while (offset.LengthSquared() > 1);
        var from = start + offset * MAX_SPAWN_RADIUS;
        var way = Vector3.Normalize(new Vector3(0, CENTER_TARGET_UP_OFFSET, 0) - from);
        return new InitialState(from, Quaternion.CreateFromYawPitchRoll(Angle(), Angle(), Angle()),
            way * (MIN_FORCE_MULT + random.NextSingle() * (MAX_FORCE_MULT - MIN_FORCE_MULT)),
            new(random.Next(50), random.Next(50), random.Next(50)));

        float Angle() => random.NextSingle() * MathF.Tau;
    }

    IEnumerator Play(Recording recording)
    {
        for (var i = 0; i < recording.Length; i++)
        {
            for (var d = 0; d < _diceDataList.Count; d++) _diceDataList[d].Show(recording.Frames[d][i]);
            _container?.Sort(_diceDataList[0], _diceDataList[1]);
            yield return Wait.FixedStep;
        }
    }

    /// <summary>Slides the dice side by side, where they can be read at a glance.</summary>
    IEnumerator MoveToEnd(int[] landed)
    {
        var left = _diceDataList[1].Pose.Position.X < _diceDataList[0].Pose.Position.X ? 1 : 0;
        var moves = _diceDataList.Select((die, d) =>
        {
            var side = d == left ? -AnimationRecorder.DICE_SIZE / 2 : AnimationRecorder.DICE_SIZE / 2 + DICE_SPACING;
            var to = new RecordedFrame(END_POSITION + new Vector3(side, 0, 0),
                Straighten(die.Pose.Rotation, landed[d], endTurns[d == left ? 0 : 1]));
            var turn = 2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(die.Pose.Rotation, to.Rotation)), 0, 1)) * 180
                / MathF.PI;
            return (Die: die, From: die.Pose, To: to,
                Time: Math.Max(Vector3.Distance(die.Pose.Position, to.Position) / DICE_MOVEMENT_SPEED,
                    turn / DICE_ROTATION_SPEED));
        }).ToArray();
        double begun = Clock.Now, time = moves.Max(m => m.Time);
        for (double at = 0; at < time;)
        {
            yield return null;
            at = Clock.Now - begun;
            foreach (var (die, from, to, seconds) in moves)
            {
                var part = (float)Ease.OutCubic.At(seconds > 0 ? Math.Min(1, at / seconds) : 1);
                die.Show(new(Vector3.Lerp(from.Position, to.Position, part),
                    Quaternion.Slerp(from.Rotation, to.Rotation, part)));
            }
        }
    }

    /// <summary>The nearest way to lie level and turned by an angle, on any of the four sides.</summary>
    static Quaternion Straighten(Quaternion rotation, int face, float degrees)
    {
        var (up, right, _) = DiceFaces.All[face];
        var tilted = Vector3.Transform(up, rotation);
        var axis = Vector3.Cross(tilted, Vector3.UnitY);
        if (axis.LengthSquared() > 1e-10f)
            rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(tilted.Y, -1, 1)))
                * rotation;
        var side = Vector3.Transform(right, rotation);
        var off = (MathF.Atan2(side.Z, side.X) * 180 / MathF.PI - degrees) % 90;
        if (off > 45) off -= 90;
        if (off < -45) off += 90;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, off * MathF.PI / 180) * rotation;
    }
}
