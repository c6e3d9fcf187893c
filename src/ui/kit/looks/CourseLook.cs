using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// A way at sea that many sail together: a boat where they are, and a mark for each goal. The marks stand at equal distances; what belongs
/// to them hangs on <see cref="Mark"/>. About 844 × 176.
/// </summary>
public sealed class CourseLook : Component
{
    public const float MarkWidth = 124;
    const float Water = 128, Left = 246, Right = 64;

    readonly List<Node> marks = [];
    BarLook bar = null!;
    Node boat = null!, sea = null!;
    float value;

    public CourseLook Build()
    {
        Kit.Piece(Node, "Sea", static (c, r) => Outlook.Bay(c, r), 12, "course");
        bar = Kit.Bar(Node, 0, Hue.Mint).Inside(Left, Water - 8, Right, 0);
        sea = Kit.Group(Node, "Marks");
        boat = Kit.Piece(Node, "Boat", static (c, r) => Recipes.Sail.Draw(c, r.MidX, r.Bottom - 14, .66f, Hue.Hex(0x2380CF)), 6,
            "course boat").Node;
        Arrange();
        return this;
    }

    /// <summary>Takes all marks away and sets this many new ones.</summary>
    public void SetMarks(int count)
    {
        foreach (var mark in marks) mark.Destroy();
        marks.Clear();
        for (var i = 0; i < count; i++) marks.Add(new Node("Mark" + (i + 1), sea));
        Arrange();
    }

    public Node Mark(int index) => marks[index];

    /// <summary>How many marks the boat has passed, with its part of the way to the next one.</summary>
    public float Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            Tween.Kill(this);
            if (!Node.ActiveInTree) Sail(value);
            else Tween.To(() => this.value, Sail, value, 1.2).Ease(Ease.InOutQuad).RealTime().On(this);
        }
    }

    void Sail(float to)
    {
        value = to;
        Arrange();
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (boat == null) return;
        var (way, share) = (Node.Size.X - Left - Right, marks.Count == 0 ? 0 : value / marks.Count);
        bar.At(Left, Water - 8, MathF.Max(0, way), 16);
        bar.Value = share;
        boat.Place(Left + way * Math.Clamp(share, 0, 1) - 32, Water - 68, 64, 84);
        for (var i = 0; i < marks.Count; i++) marks[i].Place(Left + way * (i + 1) / marks.Count - MarkWidth / 2, 0, MarkWidth, Node.Size.Y);
    }
}
