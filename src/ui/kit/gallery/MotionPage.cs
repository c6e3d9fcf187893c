using System.Numerics;

namespace Orb.Game.Kit.Gallery;

/// <summary>How things move and sound.</summary>
static class MotionPage
{
    [ViewTemplate("gallery/motion")]
    public static Node Build()
    {
        var page = Page.Teal("Motion");
        Eases(Page.Box(page, "Eases", 16, 16, 420, 400));
        Reel(Page.Box(page, "A spinning reel", 452, 16, 250, 400));
        Prizes(page, Page.Box(page, "Flights and confetti", 718, 16, 600, 400));
        Sounds(Page.Box(page, "Sounds", 16, 432, 1302, 302));
        return page;
    }

    static void Eases(Node box)
    {
        Ease[] eases =
            [Ease.Linear, Ease.InOutSine, Ease.OutQuad, Ease.InQuad, Ease.OutExpo, Ease.OutBack, Ease.OutElastic, Ease.OutBounce];
        for (var i = 0; i < eases.Length; i++)
        {
            var y = 44 + i * 43;
            Kit.Text(box, eases[i].ToString(), Fonts.Label, Hue.Cream, Align.Left).At(18, y, 100, 34);
            Kit.Well(box, radius: 17).At(120, y, 282, 34);
            var ball = Kit.Ball(box, 7 + i * 9).Centred(146, y + 17, 30);
            new Sequence().Append(ball.Node.MoveXTo(ball.Node.AnchoredPosition.X + 230, 1.4).Ease(eases[i])).Wait(.6).Loop().RealTime()
                .On(ball.Node);
        }
    }

    static void Reel(Node box)
    {
        string[] symbols = ["star", "bell", "crown", "heart", "anchor", "coins"];
        const float height = 92;
        var window = Kit.Well(box, "Window", 14, Hue.Paper100).At(65, 48, 120, height * 3);
        window.Add<ClipBox>();
        var strip = Kit.Group(window, "Strip");
        var shown = new List<SmearedPicture>();
        for (var i = 0; i < symbols.Length + 4; i++)
        {
            var symbol = new Node(symbols[i % 6], strip).Place(20, (i - 1) * height + 6, 80, 80).Add<SmearedPicture>();
            symbol.Sprite = Pictures.Get("icons/" + symbols[i % 6]);
            shown.Add(symbol);
        }
        float turned = 0, before = 0;
        var spin = Tween.To(() => 0f, v => turned = v, height * 24, 2.6).Ease(Ease.InOutCubic).OnStep(() =>
        {
            var speed = MathF.Abs(turned - before);
            before = turned;
            strip.AnchoredPosition = new(0, turned % (height * 6));
            foreach (var s in shown) s.Smear = speed < 4 ? 0 : MathF.Min(speed, 48);
        });
        new Sequence().Append(spin).Wait(1).Loop().RealTime().On(strip);
        Kit.Text(box, "Smeared while it is fast", Fonts.Label, Hue.CreamSoft).At(0, 350, 250, 24);
    }

    static void Prizes(Node page, Node box)
    {
        var chest = Kit.Icon(box, "chest", shadow: true).Centred(110, 270, 130);
        var purse = Kit.Pill(box, "coin", "0").At(400, 60, 180, 38);
        var confetti = Kit.Confetti(Kit.Group(box).At(250, 170, 200, 160));
        var flight = Kit.Flight(page);
        var coins = 0;
        Kit.Button(box, "Win", ButtonHue.Green, Win).At(40, 344, 140, 42);
        Kit.Button(box, "Celebrate", ButtonHue.Blue, () => confetti.Celebrate(90)).At(280, 344, 160, 42);
        new Sequence().Call(Win).Wait(1).Call(() => confetti.Celebrate(90)).Wait(2).Loop().RealTime().On(box);

        void Win()
        {
            chest.Node.ScaleTo(1, .5).From(new Vector2(1.2f, .85f)).Ease(Ease.OutElastic).RealTime();
            flight.Send("coin", chest.Node, purse.Node.Find("Icon")!, 10, () => purse.Text = $"{coins += 10:N0}");
        }
    }

    static void Sounds(Node box)
    {
        string[] names =
        [
            "audio/common/ui/press", "audio/common/ui/tab", "audio/common/ui/toggle_on", "audio/common/ui/toggle_off",
            "audio/common/ui/window_open", "audio/common/ui/window_close",
            "audio/common/ui/notice", "audio/common/ui/error", "audio/common/ui/card_bought", "audio/common/ui/coin_burst",
            "audio/common/ui/coin_tick", "audio/common/ui/countdown",
            "audio/common/ui/win_small", "audio/common/ui/win_medium", "audio/common/ui/win_large", "game/game_start",
            "game/scratchednumber_manual", "game/rolling_ball_stop",
            "balls/7", "balls_short/s42", "won_you/bingo", "win_animation/winanimation_BingoJingle", "wof/win", "audio/common/ui/ambience"
        ];
        for (var i = 0; i < names.Length; i++)
        {
            var name = names[i];
            Kit.Button(box, name[(name.LastIndexOf('/') + 1)..].Replace("winanimation_", ""), ButtonHue.DarkBlue,
                () => World.Current.Sounds.Play(name), size: 15).At(18 + i % 6 * 212, 46 + i / 6 * 62, 204, 50);
        }
    }
}
