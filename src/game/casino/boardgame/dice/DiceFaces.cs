using System.Numerics;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>
/// Where the six values are on a die. The index of a face is its value less one; opposite faces make seven.
/// </summary>
public static class DiceFaces
{
    /// <summary>The direction of each face, and the two edges along which its pips stand.</summary>
    static readonly (Vector3 Out, Vector3 Right, Vector3 Down)[] faces =
    [
        (Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        (Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitY), (-Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY),
        (-Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitY), (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
    ];

    /// <summary>
    /// For each landed face and each wanted one: the turn of the picture that brings the wanted one there.
    /// </summary>
    static readonly Quaternion[,] turns = Turns();

    public static IReadOnlyList<(Vector3 Out, Vector3 Right, Vector3 Down)> All => faces;
    public static Quaternion Turn(int landed, int wanted) => turns[landed, wanted];

    /// <summary>The face on top, and how nearly it lies flat: 1 is level.</summary>
    public static (int Face, float Level) Top(Quaternion rotation)
    {
        var (top, level) = (0, float.MinValue);
        for (var i = 0; i < faces.Length; i++)
            if (Vector3.Transform(faces[i].Out, rotation).Y is var height && height > level)
                (top, level) = (i, height);
        return (top, level);
    }

    static Quaternion[,] Turns()
    {
        var all = new Quaternion[6, 6];
        for (var landed = 0; landed < 6; landed++)
            for (var wanted = 0; wanted < 6; wanted++)
                all[landed, wanted] = Between(faces[wanted].Out, faces[landed].Out, faces[wanted].Right);
        return all;
    }

    /// <param name="side">Around it a face turns to the opposite one.</param>
    static Quaternion Between(Vector3 from, Vector3 to, Vector3 side)
    {
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));
        var axis = Vector3.Cross(from, to);
        return Quaternion.CreateFromAxisAngle(axis == Vector3.Zero ? side : axis, angle);
    }
}
