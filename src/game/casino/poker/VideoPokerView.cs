using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.VideoPoker;

/// <summary>The table with the pay rows and the hand.</summary>
public class VideoPokerView : CasinoGameView
{
    const char PAYOUT_NAME_CHARACTER_SPLITTER = ',';
    const float Left = 218, Wide = 898;

    readonly List<VideoPokerPaytableItemView> paytable = [];
    Node cardsContainer = null!;
    int callbacksCount;

    public List<VideoPokerCard> Cards { get; } = [];
    public override bool AllowAutoPlay => false;

    [ViewTemplate("Videopoker/videopoker")]
    static Node Build()
    {
        var view = Build<VideoPokerView>();
        Kit.Felt(view.Table).At(Left - 32, 96, Wide + 64, 604);
        const float gap = 8, w = (Wide - gap * 2) / 3, h = 50;
        for (var i = 0; i < (int)VideoPokerPrizes.Count; i++)
            view.paytable.Add(VideoPokerPaytableItemView.Build(view.Table, i).At(Left + i / 3 * (w + gap), 126 + i % 3 * (h + gap), w, h));
        view.cardsContainer = Kit.Group(view.Table, "Cards").At(Left + 2, 342, Wide, VideoPokerCard.Height);
        view.scorePanel = ScorePanel.Build<VideoPokerScorePanel>(view.Table, 667, 634);
        return view.Node;
    }

    public override void Init(CasinoGame game)
    {
        base.Init(game);
        var names = Text("LB_VIDEO_POKER_MINI_PAYTABLE").Split(PAYOUT_NAME_CHARACTER_SPLITTER);
        for (var i = 0; i < paytable.Count; i++) paytable[i].Init(names.ElementAtOrDefault(i)?.Trim() ?? "");
        for (var i = 0; i < VideoPoker.HAND_CARDS_COUNT; i++)
        {
            var card = new VideoPokerCard(i, cardsContainer);
            card.OnAnimationFinished += AnimationFinished;
            Cards.Add(card);
        }
    }

    protected override void SetUpHUDActionsImpl() { }

    /// <summary>The game hears once, after the last of them.</summary>
    public void Animate(CardData[] cards)
    {
        callbacksCount = 0;
        for (var i = 0; i < Cards.Count; i++) Cards[i].Animate(cards[i]);
    }

    void AnimationFinished()
    {
        if (++callbacksCount == Cards.Count) ((VideoPoker)_casinoGame).AnimationsFinished(false);
    }

    public void MarkWinning(CardData[] winning)
    {
        foreach (var card in Cards)
        {
            card.Winning = winning.Contains(card.CardInterface);
            card.ShowWinning();
        }
    }

    public void SetWinLine(VideoPokerPrizes prize)
    {
        for (var i = 0; i < paytable.Count; i++) paytable[i].SetActive(i == (int)prize);
    }

    public void UpdatePayTable(short[] values, long bet)
    {
        for (var i = 0; i < Math.Min(paytable.Count, values.Length); i++)
            paytable[i].UpdateValue(bet * values[i]);
    }

    public void SetButtonsInteractable(bool on)
    {
        BetButtonsSetInteractable(on);
        DealButtonSetInteractable(on);
    }

    public void SetCardsInteractable(bool on)
    {
        foreach (var card in Cards) card.SetInteractable(on);
    }
    public void SetCardsDisabled(bool on)
    {
        foreach (var card in Cards) card.SetDisabledState(on ? .65f : 1);
    }

    /// <summary>The cards that stay, with a gap for each of the others.</summary>
    public List<CardData?> GetCards() => [.. Cards.Select(c => c.Held ? c.CardInterface : null)];

    public override void Reset()
    {
        foreach (var card in Cards) card.Reset();
    }

    [ViewSample("Videopoker/videopoker")]
    static void Sample(Node node)
    {
        var view = node.Get<VideoPokerView>()!;
        view.Init(null!);
        node.Active = true;
        view.Furnish(2, CasinoGameState.DRAW);
        view.UpdatePayTable([500, 50, 25, 9, 6, 4, 3, 2, 1], 5_000_000);
        view.SetWinLine(VideoPokerPrizes.TwoPair);
        CardData[] hand =
        [
            new(CardData.Suit.HEARTS, 12), new(CardData.Suit.SPADES, 12), new(CardData.Suit.CLUBS, 4), new(CardData.Suit.DIAMONDS, 4),
            new(CardData.Suit.CLUBS, 9)
        ];
        for (var i = 0; i < hand.Length; i++)
        {
            view.Cards[i].Roll(hand[i]);
            view.Cards[i].Node.Scale = new(1);
            if (i < 4) view.Cards[i].Hold();
        }
    }
}

/// <summary>What one hand pays.</summary>
public class VideoPokerPaytableItemView : RectTransformPanel
{
    Still background = null!;
    Label nameText = null!;
    Caption value = null!;
    bool active;

    public static VideoPokerPaytableItemView Build(Node parent, int prize)
    {
        var row = new Node($"Pay{prize}", parent).Add<VideoPokerPaytableItemView>();
        row.background = Kit.PayRow(row.Node, "Ground");
        row.nameText = Kit.Text(row.Node, "", Fonts.Strong, Hue.Cream, Align.Left, "Name").Inside(16, 0, 112);
        row.value = Kit.Caption(row.Node, "coin", "0", Fonts.Button, Hue.SunLight, Align.Right, 25, 6, "Value").Inside(180, 0, 14);
        return row;
    }

    public void Init(string itemName) => nameText.Text = itemName;
    public void UpdateValue(long coins) => value.Text = CasinoUtils.Pay(coins, Fonts.Button, value.Node.Width - 31);

    public void SetActive(bool on)
    {
        if (active == on) return;
        active = on;
        background.Pay(on);
        nameText.Ink = on ? ButtonHue.Orange.Text : Hue.Cream;
        value.Ink = on ? ButtonHue.Orange.Text : Hue.SunLight;
        Tween.Kill(Node);
        if (on)
            new Sequence().Append(Node.ScaleTo(1.04f, .5).Ease(Ease.OutBack)).Append(Node.ScaleTo(1, .5).Ease(Ease.InBack).Delay(1))
                .On(Node);
        else Node.ScaleTo(1, .2).Ease(Ease.Linear);
    }
}

public class VideoPokerScorePanel : ScorePanel
{
    public VideoPokerScorePanel() => textMessages[CasinoGameState.DRAW] = "LB_VIDEO_POKER_MINI_SELECTING_MESSAGE";
}
