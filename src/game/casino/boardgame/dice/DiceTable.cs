using System.Numerics;
using Orb.Game.Kit;
using SkiaSharp;
using DrawnDice = Orb.Game.Kit.Recipes.Dice;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>
/// The table over the board on which dice fall, seen from above at an angle. Its node has the size of the screen;
/// distances on the table
/// are counted from a point of it.
/// </summary>
public class DiceTable : Component
{
    /// <summary>Canvas units for one unit of the table.</summary>
    const float Scale = 17, Tilt = 34 * MathF.PI / 180;

    /// <summary>So much of a die may lean over the edge of the screen.</summary>
    const float Margin = 3;

    static readonly float sin = MathF.Sin(Tilt), cos = MathF.Cos(Tilt);
    Vector2 origin;

    /// <summary>Whence the dice are thrown.</summary>
    public Vector3 Start { get; private set; }

    public static DiceTable Build(Node parent, Vector2 origin, Vector3 start)
    {
        var table = Kit.Group(parent, "Dice").Add<DiceTable>();
        (table.origin, table.Start) = (origin, start);
        return table;
    }

    /// <summary>The walls stand where the screen ends.</summary>
    public DiceStage Stage
    {
        get
        {
            float left = -origin.X / Scale, right = (Node.Size.X - origin.X) / Scale, deep = Scale * cos;
            return new(left + Margin, right - Margin, (origin.Y - Node.Size.Y) / deep + Margin,
                origin.Y / deep - Margin);
        }
    }

    internal static Vector3 Look(Vector3 v) => new(v.X, -v.Z * cos - v.Y * sin, v.Y * cos - v.Z * sin);

    Vector2 ToCanvas(Vector3 place)
    {
        var seen = Look(place) * Scale;
        return new(origin.X + seen.X, -(origin.Y + seen.Y));
    }

    public DiceUI Add(string name) => Kit.Group(Node, name).Add<DiceUI>().Build(this);

    /// <summary>What is nearer to the player covers the rest.</summary>
    public void Sort(DiceUI first, DiceUI second)
    {
        var (back, front) = Look(first.Pose.Position).Z > Look(second.Pose.Position).Z
            ? (second, first)
            : (first, second);
        if (back.Node.Index > front.Node.Index) front.Node.Index = back.Node.Index;
    }

    internal void Place(Node node, Vector3 at)
    {
        (node.AnchorMin, node.AnchorMax) = (new(0, 1), new(0, 1));
        node.AnchoredPosition = ToCanvas(at);
    }

    internal static float SizeOf(float length) => length * Scale;
}

/// <summary>One die in space, with its shadow on the table.</summary>
public class DiceUI : Component
{
    DiceTable table = null!;
    Still shadow = null!;
    Body body = null!;

    /// <summary>Turns the picture against the body, so that another face lies on top.</summary>
    public Quaternion Turn { get; set; } = Quaternion.Identity;
    public RecordedFrame Pose { get; private set; }

    internal DiceUI Build(DiceTable on)
    {
        table = on;
        var size = DiceTable.SizeOf(AnimationRecorder.DICE_SIZE);
        shadow = Kit.Piece(Node, "Shadow", static (c, r) => c.Light(r.MidX, r.MidY, r.Width / 2, Hue.Sea950.A(.75f)), 0,
            "dice shadow");
        body = new Node("Body", Node).Add<Body>();
        (shadow.Node.Size, body.Node.Size) = (new(size * 1.9f, size * 1.25f), new(size * 1.8f));
        return this;
    }

    public void Show(RecordedFrame pose)
    {
        Pose = pose;
        table.Place(shadow.Node, pose.Position with { Y = 0 });
        shadow.Alpha = Math.Clamp(1 - pose.Position.Y / 30, .1f, 1);
        table.Place(body.Node, pose.Position);
        body.Rotation = pose.Rotation * Turn;
    }

    sealed class Body : Graphic
    {
        Quaternion rotation;

        public Quaternion Rotation
        {
            set
            {
                if (rotation == value) return;
                rotation = value;
                Repaint();
            }
        }

        protected override void Paint(SKCanvas canvas, SKSize size)
            => DrawnDice.Draw(canvas, size.Width / 2, size.Height / 2, size.Width / 1.8f, DiceFaces.All.Select((f, i)
                => (i + 1, Seen(f.Out), Seen(f.Right), Seen(f.Down))));

        Vector3 Seen(Vector3 v) => DiceTable.Look(Vector3.Transform(v, rotation));
    }
}
