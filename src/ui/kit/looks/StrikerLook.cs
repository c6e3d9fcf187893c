using System.Numerics;
using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// The stage on which a new level is celebrated: the golden ball shoots up and hits the star with the level. 592 × 280 units.
/// </summary>
public sealed class StrikerLook : Component
{
    const double Hit = .42;

    /// <summary>Seconds until everybody has seen the new level. The star goes on swinging.</summary>
    public const double Seen = .8;
    const float BallSize = 38;

    Particles? confetti, drift;
    readonly Node[] balloons = new Node[5];
    Node puffin = null!;

    /// <summary>The number in the star.</summary>
    public Label Level { get; private set; } = null!;

    /// <summary>Waits in the state "Ready"; "Strike" is the whole blow.</summary>
    public Animator Motion { get; private set; } = null!;

    /// <summary>The ball has hit the star.</summary>
    public Action? Struck { get; set; }

    public StrikerLook Build()
    {
        Kit.Piece(Node, "Stage",
            static (c, r) => Stage.Draw(c, r, () => Striker.Ground(c, r), light: new(r.MidX, r.Top + Striker.StarY + 2)), 24, "striker");
        var sky = Kit.Group(Node, "Sky").At(4, 4, Striker.Width - 8, Striker.Height - 8);
        sky.Add<ClipBox>();
        drift = Kit.Drift(Kit.Group(sky, "Top").At(0, -16, Striker.Width - 8, 4));
        confetti = Kit.Confetti(Kit.Group(Node, "Burst").At(Striker.StarX - 5, Striker.StarY - 5, 10, 10));
        puffin = Kit.Art(Node, "puffin-cheer").At(22, 60, 170, 219).Node;
        for (var i = 0; i < balloons.Length; i++)
        {
            var column = i;
            balloons[i] = Kit.Piece(Node, "Balloon", (c, r) => Striker.Balloon(c, r, column), 60, ("balloon", i)).Node;
            // They sway about the place where they are tied.
            (balloons[i].AnchorMin, balloons[i].AnchorMax, balloons[i].Pivot) = (new(0, 1), new(0, 1), new(.5f, 0));
            (balloons[i].SizeDelta, balloons[i].AnchoredPosition) = (new(160, 230), new(Striker.Width - 118, -Striker.Height + 16));
        }
        var ball = Kit.Ball(Node, 0).Centred(Striker.StarX, Striker.StarY + 92, BallSize).Node;
        var blow = Kit.Piece(Node, "Blow", static (c, r) => Striker.Blow(c, r), 30, "blow").Centred(Striker.StarX, Striker.StarY + 86, 120)
            .Node;
        var star = Kit.Piece(Node, "Star", static (c, r) => Portrait.LevelStar(c, r.MidX, r.MidY, Striker.StarRadius), 22, "striker star")
            .Centred(Striker.StarX, Striker.StarY, Striker.StarRadius * 2).Node;
        Level = Kit.Text(star, "", Fonts.Amount.At(61), ButtonHue.Orange.Text, name: "Level").Inside(22, 0, 22);

        Motion = Node.Add<Animator>();
        Motion.RealTime = true;
        Vector2 up = ball.AnchoredPosition, down = up - new Vector2(0, Striker.Foot - Striker.StarY - 92 - BallSize / 2);
        Motion.State("Ready").Move(ball, down).Scale(star, .8f).Fade(blow, 0);
        Motion.State("Strike", 1.3).Move(ball, Ease.OutQuad, (0, down), (Hit, up))
            .Scale(star, Ease.OutElastic, (0, .8f), (Hit, .8f), (1.3, 1))
            .Fade(blow, Ease.Linear, (0, 0), (Hit, 0), (Hit + .04, 1)).Scale(blow, Ease.OutQuad, (0, .6f), (Hit, .6f), (Hit + .2, 1))
            .Call(Hit, Celebrate);
        return this;
    }

    void Celebrate()
    {
        Struck?.Invoke();
        confetti!.Celebrate(110);
        if (Lively.On) drift!.Play(2);
        new Sequence().Append(puffin.MoveYTo(puffin.AnchoredPosition.Y + 16, .16).Ease(Ease.OutQuad))
            .Append(puffin.MoveYTo(puffin.AnchoredPosition.Y, .2).Ease(Ease.InQuad)).Loop(2).RealTime().On(puffin);
    }

    protected override void OnWake()
    {
        if (!Lively.On) return;
        for (var i = 0; i < balloons.Length; i++)
            balloons[i].TurnTo(1.6f, 1.7 + i * .13).From(-1.6f).Ease(Ease.InOutSine).PingPong().RealTime();
    }
}
