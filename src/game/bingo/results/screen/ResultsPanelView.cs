using Orb.Bingo.Coins;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>The page with the player's own winnings, the round in numbers, the winners of each prize and the jackpot.</summary>
public class ResultsPanelView : RectTransformPanel
{
    const float Left = 342, Gap = 16, PotHeight = 66;
    const double CountUp = 2, BingoCountUp = 4.5;

    readonly Label[] summary = new Label[5];
    TriumphLook triumph = null!;
    Node winnersContainer = null!, superBingoContainer = null!;
    BarLook superBingoSlider = null!;
    Button superBingoExplanationButton = null!;

    public event Action? SuperBingoExplanationClicked;

    public bool SuperBingoExplanationEnabled
    {
        set
        {
            superBingoExplanationButton.Node.Active = value;
            superBingoSlider.Inside(76, 34, value ? 66 : 18, 9);
        }
    }

    public WinnersPanelPhoneView WinnersPanel { get; private set; } = null!;

    /// <summary>Counts what the player has won.</summary>
    public Tween? Count { get; private set; }

    [ViewTemplate("resultscreen/ResultsPanel")]
    static Node Build()
    {
        var node = new Node("Results").Stretch();
        var view = node.Add<ResultsPanelView>();
        view.triumph = Kit.Triumph(node).At(0, 0, Left, 318);
        view.BuildSummary(Kit.Paper(node, "Summary").At(0, 332, Left, 222));
        view.winnersContainer = Kit.Group(node, "Prizes");
        view.WinnersPanel = Templates.Build("resultscreen/WinnersPanelPhone", view.winnersContainer)!.Get<WinnersPanelPhoneView>()!;
        view.BuildJackpot(node);
        return node;
    }

    void BuildSummary(Node sheet)
    {
        string[] keys = ["LB_BALLS_DRAWN", "LB_TIME_ELAPSED", "LB_TOTAL_PLAYERS", "LB_CARDS_BOUGHT", "LB_NUMBERS_MARKED"];
        Kit.Text(sheet, "", Fonts.Strong, Hue.Ink, Align.Left, "Title").At(16, 7, Left - 32, 24).Localize("LB_ROUND_SUMMARY");
        for (var i = 0; i < keys.Length; i++)
        {
            var row = Kit.Piece(sheet, keys[i], (c, r) => { }).At(7, 33 + i * 36.4f, Left - 14, 36.4f);
            if (i % 2 == 0) row.Show(static (c, r) => c.Round(r, 6, Hue.Paper200.A(.75f)), 0, "summary row");
            Kit.Text(row.Node, "", Fonts.Label, Hue.InkSoft, Align.Left, "Key").Inside(9, 0, 110).Localize(keys[i]);
            summary[i] = Kit.Text(row.Node, "", Fonts.Label, Hue.Ink, Align.Right, "Value").Inside(200, 0, 9);
        }
    }

    void BuildJackpot(Node node)
    {
        superBingoContainer = Kit.Sign(node, "SuperBingo", 16, bolts: false);
        Kit.Icon(superBingoContainer, "chest", shadow: true).Centred(38, PotHeight / 2, 52);
        Kit.Text(superBingoContainer, "", Fonts.Strong, Hue.Cream, Align.Left, "Title").Inside(76, 9, 66, 35)
            .Localize("LB_SUPER_BINGO_JACKPOT");
        superBingoSlider = Kit.Bar(superBingoContainer, 0, textSize: 14).Inside(76, 34, 66, 9);
        superBingoExplanationButton = Kit.IconButton(superBingoContainer, "info", clicked: () => SuperBingoExplanationClicked?.Invoke(),
            round: true, fill: .8f, name: "Explanation");
        superBingoExplanationButton.Node.Dock(1, .5f, -16, 0, 40, 40);
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (superBingoContainer == null) return;
        winnersContainer.Stretch(Left + Gap, superBingoContainer.Active ? PotHeight + 7 : 0);
        superBingoContainer.Place(Left + Gap, Node.Size.Y - PotHeight, Node.Size.X - Left - Gap, PotHeight);
    }

    /// <summary>A limit of 0 means none: the room has no jackpot.</summary>
    public void ShowJackpot(long jackpot, long limit)
    {
        superBingoContainer.Active = limit > 0;
        if (limit > 0)
            (superBingoSlider.Value, superBingoSlider.Text) = ((float)((double)jackpot / limit),
                CoinsExtensions.MoneyToString(jackpot) + "/" + CoinsExtensions.MoneyToString(limit));
        Arrange();
    }

    public void Show(SRoundResultSync result, IReadOnlyList<BingoPrizeType> prizes, string me, bool animate = true)
    {
        var time = TimeSpan.FromSeconds(result.RoundTime);
        string[] values =
        [
            result.Balls.ToString(), $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}", result.TotalPlayers.ToString(),
            result.Cards.ToString(), result.Scratched.ToString()
        ];
        for (var i = 0; i < values.Length; i++) summary[i].Text = values[i];

        WinnersPanel.Show(result, prizes, me);
        if (result.Cards == 0) (triumph.Word, triumph.Said, triumph.Coins) = (Text("LB_ROUND_OVER"), Text("LB_PLAY_ALONG"), "");
        else ShowOwn([.. result.Players.Where(p => p.name == me && p.gainMoney > 0)], prizes, animate);
    }

    void ShowOwn(SRoundResult.Entry[] wins, IReadOnlyList<BingoPrizeType> prizes, bool animate)
    {
        if (wins.Length == 0)
        {
            (triumph.Word, triumph.Said, triumph.Coins) = (Text("LB_WELL_PLAYED"), Text("LB_BETTER_LUCK"), "");
            return;
        }
        var types = wins.Select(w => PrizeRows.Of(w.place)).ToList();
        var best = prizes.Where(types.Contains).Append(types[0]).First();
        var prize = new PrizesLocalizationManager(LocalizationManager.Instance).GetNonClassicBingoPrizeName(best, false);
        (triumph.Word, triumph.Said) = (Text("LB_CARD_HAS_WON", new KeyValuePair("prize", prize)), Text("LB_YOU_WON"));
        var coins = wins.Sum(w => w.gainMoney);
        triumph.Coins = CoinsExtensions.MoneyToString(coins);
        if (!animate) return;
        triumph.Play();
        Count = Tween.To(() => 0L, won => triumph.Coins = CoinsExtensions.MoneyToString(won), coins,
            best == BingoPrizeType.Bingo ? BingoCountUp : CountUp).Ease(Ease.OutCubic).On(triumph.Node);
    }

    [ViewSample("resultscreen/ResultsPanel")]
    static void Sample(Node view)
    {
        view.At(34, 166, 896, 554);
        var panel = view.Get<ResultsPanelView>()!;
        panel.Show(SampleResult, PrizeRows.Of(null), "Marlene", animate: false);
        panel.ShowJackpot(187_600_000, 250_000_000);
    }

    [ViewSample("resultscreen/WinnersPanelPhone")]
    static void Winners(Node view)
    {
        view.At(392, 166, 538, 554);
        view.Get<WinnersPanelPhoneView>()!.Show(SampleResult, PrizeRows.Of(null), "Marlene");
    }

    static SRoundResultSync SampleResult
    {
        get
        {
            SRoundResult.Entry Won(short place, string name, int coins, string? clan = null) => new()
            { place = place, name = name, gainMoney = coins * 10_000L, clanName = clan, clanAvatarId = (sbyte)(clan == null ? -1 : 1) };
            return new()
            {
                Balls = 58, RoundTime = 232, TotalPlayers = 226, Cards = 6, Scratched = 104,
                Players =
                [
                    Won(1, "Marlene", 1240, "Harbour Lights"), Won(2, "Captain_Bo", 360, "Harbour Lights"),
                    Won(64, "Marlene", 180, "Harbour Lights"),
                    Won(128, "Emma", 60), Won(128, "Felix", 60), Won(128, "Wim", 60), Won(8, "Tessa", 120, "Harbour Lights"),
                    Won(4, "Jonas", 120),
                ],
            };
        }
    }
}
