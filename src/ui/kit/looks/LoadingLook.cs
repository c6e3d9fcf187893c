namespace Orb.Game.Kit;

/// <summary>How far something has come: a ball runs along a bar and shows the percentage.</summary>
public sealed class LoadingLook : Component
{
    const float Rim = 4;
    BarLook? bar;
    BallLook? ball;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => bar!.Value;
        set
        {
            bar!.Value = value;
            Arrange();
        }
    }

    public LoadingLook Build()
    {
        Kit.Piece(Node, "Rim", static (c, r) =>
        {
            c.Shadow(r, r.Height / 2, 5, 10, .5f);
            c.Round(r, r.Height / 2, Hue.SunLight, Hue.Brass);
        }, 16, "loading rim");
        bar = Kit.Bar(Node, 0).Inside(Rim, Rim, Rim, Rim);
        ball = Kit.Ball(Node, 1);
        return this;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (ball == null) return;
        float w = Node.Size.X - Rim * 2, h = Node.Size.Y, side = h * 1.42f;
        // The golden ball is kept for the end.
        ball.Number = bar!.Value >= 1 ? 0 : Math.Max(1, (int)(bar.Value * 100));
        ball.Centred(Rim + w * bar.Value, h / 2, side);
    }
}
