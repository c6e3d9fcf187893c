using SkiaSharp;

namespace Orb.Game.Kit;

// What belongs to the bingo game itself.
public static partial class Kit
{
    /// <summary>A card of five by five cells, or nine by three for 90 balls.</summary>
    public static CardLook BingoCard(Node parent, int columns = 5, int rows = 5, string name = "Card")
        => New<CardLook>(parent, name).Build(columns, rows);

    /// <summary>A drawn ball; 0 is the golden one.</summary>
    public static BallLook Ball(Node parent, int number, bool latest = false, string name = "Ball")
    {
        var ball = New<BallLook>(parent, name);
        (ball.Number, ball.Latest) = (number, latest);
        return ball;
    }

    /// <summary>A room of the lobby, 232 × 470 units.</summary>
    public static HutLook Hut(Node parent, string name = "Room")
    {
        var node = new Node(name, parent).Place(0, 0, Recipes.Hut.Width, Recipes.Hut.Height);
        return node.Add<HutLook>().Build();
    }

    /// <summary>The strip in which drawn balls come to rest. They hang on the node "Balls", below the shine of the glass.</summary>
    public static Node Tube(Node parent, string name = "Tube")
    {
        var tube = Piece(parent, name, static (c, r) => Recipes.Tube.Body(c, r), 18, "tube").Node;
        Group(tube, "Balls");
        Piece(tube, "Glass", static (c, r) => Recipes.Tube.Glass(c, r), 0, "tube glass");
        return tube;
    }

    /// <summary>One prize of the round, about 150 × 54.</summary>
    public static PrizeLook Prize(Node parent, string icon, string text, string pot, bool main = false, string name = "Prize")
        => New<PrizeLook>(parent, name).Build(icon, text, pot, main);

    /// <summary>The mark of a prize, over the card that has won it.</summary>
    public static WinLook Win(CardLook card, string prize, string coins, string name = "Win")
        => New<WinLook>(card.Node, name).Build(prize, coins);

    /// <summary>The stage for a new level, 592 × 280.</summary>
    public static StrikerLook Striker(Node parent, string name = "Striker")
        => New<StrikerLook>(parent, name).Build().At(0, 0, Recipes.Striker.Width, Recipes.Striker.Height);

    /// <summary>A boat full of coins and the rooms that play for it, 940 × 658.</summary>
    public static TreasureLook Treasure(Node parent, string name = "Treasure")
        => New<TreasureLook>(parent, name).Build().At(0, 0, Recipes.Treasure.Width, Recipes.Treasure.Height);

    /// <summary>The theatre of the live shows, 1334 × 750.</summary>
    public static LiveStageLook LiveStage(Node parent, string name = "LiveStage")
        => New<LiveStageLook>(parent, name).At(0, 0, Recipes.LiveStage.Width, Recipes.LiveStage.Height).Build();

    /// <summary>The card of one reward, 189 × 160.</summary>
    public static RewardLook Reward(Node parent, SKColor tone, Action<SKCanvas, float, float> art, string name = "Reward") =>
        new Node(name, parent).Place(0, 0, 189, 160).Add<RewardLook>().Build(tone, art);

    /// <summary>Paper snippets, thrown from the middle of the parent by <see cref="Celebrate"/>.</summary>
    public static Particles Confetti(Node parent, string name = "Confetti")
    {
        var confetti = New<Particles>(parent, name);
        (confetti.Shapes, confetti.Colours) = ([ParticleShapes.Strip, ParticleShapes.Strip, ParticleShapes.Disc],
            [Hue.Coral, Hue.Sun, Hue.Paper0, Hue.Mint, Hue.Hex(0xF07DB4), Hue.Hex(0x6DBFEF)]);
        confetti.Lifetime = (.9f, 1.2f);
        confetti.Speed = (120, 620);
        confetti.Size = (7, 11);
        confetti.Spin = (-360, 360);
        confetti.Gravity = 420;
        confetti.Drag = 2.2f;
        confetti.Flutter = 1.6f;
        confetti.RealTime = true;
        return confetti;
    }

    /// <summary>Paper snippets that sink from the whole width of the parent, slowly, as long as they play.</summary>
    public static Particles Drift(Node parent, string name = "Drift")
    {
        var drift = Confetti(parent, name);
        drift.Lifetime = (2.6f, 3.4f);
        drift.Speed = (60, 150);
        drift.Direction = 270;
        drift.Arc = 50;
        drift.Gravity = 60;
        drift.Drag = .6f;
        drift.Flutter = 1.1f;
        drift.Rate = 28;
        drift.Area = new(parent.Size.X, 0);
        return drift;
    }

    /// <summary>Small stars that light up all over their area, as long as they play.</summary>
    public static Particles Twinkle(Node parent, string name = "Twinkle")
    {
        var twinkle = new Node(name, parent) { SizeDelta = new(1) }.Add<Particles>();
        (twinkle.Shapes, twinkle.Colours) = ([ParticleShapes.Stars], [SkiaSharp.SKColors.White, Hue.SunLight]);
        twinkle.Lifetime = (.5f, .9f);
        twinkle.Speed = 0;
        twinkle.Size = (7, 15);
        twinkle.Spin = (-90, 90);
        twinkle.Rate = 20;
        twinkle.Growth = .2f;
        twinkle.Fading = .6f;
        twinkle.RealTime = true;
        return twinkle;
    }

    /// <summary>Throws confetti, unless the player has stopped such things.</summary>
    public static void Celebrate(this Particles confetti, int count = 60)
    {
        if (Lively.On) confetti.Burst(count);
    }
}
