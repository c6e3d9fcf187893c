using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Game.Lotto;

public partial class LottoPane
{
    /// <summary>The middle of the glass, below the header.</summary>
    const float MachineX = 1137, MachineY = 140;
    const float Left = 12, Right = 1014, PrizesTop = 114, PrizeHeight = 55, PrizeGap = 9, TubeHeight = 62;

    static readonly (BingoPrizeType Type, string Text)[] prizes =
    [
        (BingoPrizeType.Horizontal, "LB_HORIZONTAL"), (BingoPrizeType.Vertical, "LB_VERTICAL"), (BingoPrizeType.DiagonalLR, "LB_DIAGONAL"),
        (BingoPrizeType.DiagonalRL, "LB_DIAGONAL"), (BingoPrizeType.DiagonalX, "LB_DIAGONAL"),
        (BingoPrizeType.ColorBingo, "LB_COLOR_BINGO"),
        (BingoPrizeType.Pattern, "LB_PATTERN"), (BingoPrizeType.Bingo, "LB_BINGO"),
    ];

    readonly Dictionary<BingoPrizeType, ExLabel> labels = [];
    Node machine = null!, pipe = null!, betButtonContainer = null!, firstBallHolder = null!, themeContainer = null!,
        animationsThemeContainer = null!,
        canisterFrontThemeContainer = null!, lottoLogoThemeContainer = null!, pot = null!;
    Button canister = null!, infoHelp = null!, infoPrize = null!, infoSuperBingo = null!;
    CanisterPhysics canisterBalls = null!;
    Caption winst = null!;
    BarLook superBingoFill = null!;
    LottoTooltip prizeTooltip = null!, superbingoTooltip = null!;
    StopWatch stopWatch = null!;
    MegaBingoScreen megaBingoScreen = null!;
    Particles fireworks = null!;
    AlarmClock firstBallClock = null!;
    Label firstBallText = null!, potName = null!, superBingo = null!;

    /// <summary>The rail, as tall as the tube of phones and scaled to its place.</summary>
    public Node BallsTubeContainer { get; private set; } = null!;

    /// <summary>Covers the rail while cards are sold.</summary>
    public Node ControlLineContainer { get; private set; } = null!;

    [ViewTemplate("game/top/lotto_windows")]
    static Node Build()
    {
        var node = new Node("lotto").Stretch();
        var pane = node.Add<LottoPane>();
        pane.themeContainer = Kit.Group(node, "Theme");
        pane.lottoLogoThemeContainer = Kit.Group(node, "Logo");
        pane.animationsThemeContainer = Kit.Group(node, "Animations");
        pane.BuildWinnings(node);
        pane.BuildRail(node);
        pane.BuildPrizes(node);
        pane.BuildSuperBingo(node);
        pane.BuildMachine(node);
        pane.prizeTooltip = LottoTooltip.Build(node, 700, 178, 300);
        pane.superbingoTooltip = LottoTooltip.Build(node, 948, 336, 300);
        pane.fireworks = Kit.Confetti(Kit.Group(node, "Fireworks").At(MachineX, MachineY, 0, 0));
        return node;
    }

    static Button Info(Node parent, string name, float x, float y)
        => Kit.IconButton(parent, "info", ButtonHue.DarkBlue, round: true, fill: .8f, name: "Info" + name).Centred(x, y, 30);

    void BuildWinnings(Node node)
    {
        var sign = Kit.Sign(node, "Winnings", 16, bolts: false).At(86, 29, 136, 74);
        Kit.Text(sign, "", Fonts.Label, Hue.Sea200).At(10, 9, 116, 21).Localize("LB_WINNINGS");
        winst = Kit.Caption(sign, "coin", "0", Fonts.Amount.At(25), Hue.SunLight, iconSize: 28, gap: 5, name: "Amount").At(11, 31, 114, 36);
    }

    void BuildRail(Node node)
    {
        const float x = 232, y = 29, height = 74, scale = height / TubeHeight;
        // It comes out from behind the rail's round end.
        pipe = Kit.Piece(node, "Pipe", static (c, r) => Canister.Pipe(c, r), 16, "canister pipe")
            .At(Right - 40, 36, MachineX - 60 - Right + 40, 60).Node;
        BallsTubeContainer = new Node("Rail", node) { Pivot = new(0, 1) }.At(x, y, (Right - x) / scale, TubeHeight);
        BallsTubeContainer.Scale = new(scale);
        ControlLineContainer = Kit.Group(node, "ControlLine").At(x, y, Right - x, height);
    }

    void BuildPrizes(Node node)
    {
        var strip = Kit.Group(node, "Prizes");
        foreach (var (type, text) in prizes) labels[type] = ExLabel.Build(strip, type, text);
        ArrangePrizes();
        infoPrize = Info(node, "Prizes", Right - 4, PrizesTop + 2);
    }

    /// <summary>The prizes of the round share the width.</summary>
    void ArrangePrizes()
    {
        var shown = labels.Values.Where(l => l.Node.Active).ToArray();
        var width = (Right - Left + PrizeGap) / shown.Length - PrizeGap;
        for (var i = 0; i < shown.Length; i++) shown[i].At(Left + i * (width + PrizeGap), PrizesTop, width, PrizeHeight);
    }

    void BuildSuperBingo(Node node)
    {
        var paper = pot = Kit.Paper(node, "SuperBingo", 18).At(1028, 300, 220, 168);
        Kit.Piece(paper, "Rays", static (c, r) =>
        {
            c.ClipRound(r, 16);
            Stage.Rays(c, r.MidX, r.Top + 50, 240, 16, Hue.Sun.A(.16f));
        }, key: "super bingo rays").Inside(2, 2, 2, 2);
        Kit.Icon(paper, "chest", shadow: true).Centred(110, 44, 70);
        potName = Kit.Text(paper, "", Fonts.Subtitle.At(20), Hue.Ink).At(8, 79, 204, 26);
        superBingo = Kit.Text(paper, "", Fonts.Strong, Hue.Ink, name: "Amount");
        superBingoFill = Kit.Bar(paper, 0).At(16, 133, 188, 20);
        infoSuperBingo = Info(paper, "SuperBingo", 196, 25);
        ArrangePot(filled: true);
    }

    /// <summary>An amount without a bar takes the bar's room, too.</summary>
    void ArrangePot(bool filled)
    {
        superBingoFill.Node.Active = filled;
        superBingo.Style = filled ? Fonts.Strong : Fonts.Amount.At(27);
        superBingo.At(8, 105, 204, filled ? 24 : 46);
    }

    void BuildMachine(Node node)
    {
        megaBingoScreen = MegaBingoScreen.Build(node);
        megaBingoScreen.Node.Active = false;
        machine = Kit.Group(node, "Machine");
        var glass = Kit.Canister(machine).At(MachineX - 111, MachineY - 111, 222, 222);
        canisterBalls = glass.Find("Balls")!.Add<CanisterPhysics>();
        glass.Add<HitArea>();
        canister = glass.Add<Button>();
        canisterFrontThemeContainer = Kit.Group(glass, "Front");
        stopWatch = StopWatch.Build(machine).Centred(MachineX, MachineY, 178);
        firstBallHolder = Kit.Sign(machine, "FirstBall", 16, bolts: false).At(MachineX - 104, MachineY - 52, 208, 104);
        firstBallText = Kit.Paragraph(firstBallHolder, "", Fonts.Label, Hue.Cream, Align.Center).At(10, 12, 188, 42);
        firstBallText.Upright = Upright.Middle;
        firstBallClock = firstBallHolder.Add<BingoAlarmClock>();
        firstBallClock.text = Kit.Text(firstBallHolder, "", Fonts.Amount, Hue.Calm).At(10, 54, 188, 38);
        firstBallHolder.Active = false;
        infoHelp = Info(machine, "Help", 1232, 238);
        betButtonContainer = Kit.Group(node, "Bet").At(MachineX - 66, 250, 132, 46);
    }

    [ViewTemplate("game/LottoBackground_windows"), ViewTemplate("game/LottoTimerBackground_windows")]
    static Node BuildBackground()
    {
        var node = new Node("LottoBackground").Stretch();
        Kit.Piece(node, "Light", static (c, r) =>
        {
            c.Light(r.MidX, r.Bottom - 150, 170, Hue.SunLight.A(.35f));
            using var shade = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.35f) };
            c.DrawOval(r.MidX, r.Bottom - 16, 98, 13, shade);
        }, 80, "host light").At(1018, 500, 240, 346);
        Kit.Art(node, "puffin").At(1019, 516, 237, 316);
        return node;
    }

    [ViewSample("game/top/lotto_windows")]
    static void Sample(Node node)
    {
        node.At(0, 44, 1260, 856);
        var pane = node.Get<LottoPane>()!;
        Templates.Build("game/LottoBackground", pane.themeContainer);
        pane.labels[BingoPrizeType.DiagonalX].Node.Active = pane.labels[BingoPrizeType.ColorBingo].Node.Active = false;
        pane.ArrangePrizes();
        foreach (var label in pane.labels.Values) label.SetPot(1_200_000);
        Templates.Build("BallTube", pane.BallsTubeContainer);
        for (var i = 0; i < 25; i++)
        {
            var ball = Templates.Build(Balls.Tube.CanisterBall.Template, pane.canisterBalls.Node)!.Get<Balls.Tube.CanisterBall>()!;
            ball.Number = i * 3 + 1;
            ball.ReInit();
            pane.canisterBalls.Add(ball);
        }
        (pane.winst.Text, pane.potName.Text) = ("1,860", Text("LB_SUPER_BINGO"));
        pane.ShowPot(184_000_000, 250_000_000);
        pane.stopWatch.SetVisible(false);
    }
}
