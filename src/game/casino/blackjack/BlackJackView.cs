using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.BlackJack;

/// <summary>The round table with the bank, the player's hands and the question of insurance.</summary>
public class BlackJackView : CasinoGameView
{
    const string COST_REPLACE = "<cost>";
    const float Middle = 667, HandY = 543, Apart = 170;

    Node insuranceOverlay = null!, arrow = null!, coins = null!;
    Label insuranceText = null!;
    Button yesInsuranceButton = null!, noInsuranceButton = null!;

    public BlackJackBankCardsManager Bank { get; private set; } = null!;

    /// <summary>Left and right; the right one is there after a split.</summary>
    public BlackJackCardsManager[] PlayerHands { get; private set; } = [];
    public override bool AllowAutoPlay => false;
    public bool AsksForInsurance => insuranceOverlay.Active;

    [ViewTemplate("Blackjack/Blackjack")]
    static Node Build()
    {
        var view = Build<BlackJackView>(new View(Mood.Night, 330, 470, 1010, 190, 300, 150));
        var table = view.Table;
        Kit.Art(table, "puffin").At(Middle - 106, 68, 212, 283);
        var card = Kit.Piece(table, "InWing", static (_, _) => { }).CardBack().Centred(748, 157, 54).Node;
        (card.SizeDelta, card.Rotation) = (new(54, 76), -16);
        Kit.Piece(table, "Felt", static (c, r) => Felt.Round(c), 40, "round table").At(0, 0, 1334, 750);
        for (var i = 5; i >= 0; i--) Kit.Piece(table, "Deck", static (_, _) => { }).CardBack().At(908 + i * 3, 262 + i * 2.4f, 100, 140);
        view.coins = Kit.Art(table, "coins-1").At(852, 446, 190, 152).Node;
        view.Bank = BlackJackCardsManager.Build<BlackJackBankCardsManager>(table, view, Middle, 332, 100, 140, 330, false, "Bank");
        view.PlayerHands = [Hand("Left"), Hand("Right")];
        view.arrow = Kit.Piece(table, "Turn", static (c, r) => Felt.Turn(c, r.MidX, r.MidY), 12, "turn").At(0, 0, 48, 40).Node;
        view.BuildInsurance(table);
        view.scorePanel = ScorePanel.Build<BlackJackScorePanel>(table, Middle, 424);
        view.Split(false);
        view.EndHand();
        return view.Node;

        BlackJackCardsManager Hand(string name)
            => BlackJackCardsManager.Build<BlackJackCardsManager>(table, view, Middle, HandY, 130, 182, 420, true, name);
    }

    void BuildInsurance(Node table)
    {
        insuranceOverlay = Kit.Piece(table, "Insurance", static (c, r) => Felt.Question(c, r), 44, "insurance").At(84, 336, 340, 240).Node;
        Kit.Title(insuranceOverlay, " ", 300, 230).Localize("LB_BLACKJACK_MINI_INSURANCE_TITLE");
        insuranceOverlay.Find("Title")!.AnchoredPosition = new(0, 18);
        Kit.Icon(insuranceOverlay, "lifebuoy", shadow: true).Centred(54, 94, 64);
        insuranceText = Kit.Paragraph(insuranceOverlay, "", Fonts.Body, Hue.Ink).At(100, 50, 224, 104);
        (insuranceText.Upright, insuranceText.Rich) = (Upright.Middle, true);
        yesInsuranceButton = Kit.Button(insuranceOverlay, "", ButtonHue.Green, name: "InsuranceYes").At(22, 164, 142, 54);
        noInsuranceButton = Kit.Button(insuranceOverlay, "", ButtonHue.Red, name: "InsuranceNo").At(176, 164, 142, 54);
        yesInsuranceButton.Caption().Localize("LB_BLACKJACK_MINI_INSURANCE_YES");
        noInsuranceButton.Caption().Localize("LB_BLACKJACK_MINI_INSURANCE_NO");
    }

    public override void Init(CasinoGame game)
    {
        base.Init(game);
        yesInsuranceButton.Clicked += ((BlackJack)game).YesInsurance;
        noInsuranceButton.Clicked += ((BlackJack)game).NoInsurance;
    }

    protected override void SetUpHUDActionsImpl()
    {
        var (game, controls) = ((BlackJack)_casinoGame, CasinoHud.View!.BlackJack);
        Bind(controls.DoubleButton, game.Double);
        Bind(controls.SplitButton, game.Split);
        Bind(controls.HitButton, game.Hit);
        Bind(controls.StandButton, game.Stand);
    }

    public void PlaySound(string sound) => _casinoGame.PlaySound(sound);

    // ---- buttons

    /// <summary>The bet stands, and the four moves take the place of the deal button.</summary>
    public void BeginHand()
    {
        Swap(true);
        GameButtonsSetInteractable(false);
    }

    /// <summary>A new bet can be made. The last cards stay to be looked at.</summary>
    public void EndHand()
    {
        Point(null);
        InsuranceOverlaySetActive(false);
        Swap(false);
        DealButtonSetInteractable(true);
    }

    void Swap(bool plays)
    {
        if (!Shows) return;
        CasinoHud.View!.DealButtonContainer.Active = !plays;
        CasinoHud.View.BlackJack.GameButtonsContainer.Active = plays;
        BetButtonsSetInteractable(!plays);
    }

    public void GameButtonsSetInteractable(bool on) => Let(on, on, on);
    public void LetPlay(bool canDouble, bool canSplit) => Let(true, canDouble, canSplit);

    void Let(bool play, bool canDouble, bool canSplit)
    {
        if (!Shows) return;
        var controls = CasinoHud.View!.BlackJack;
        controls.HitButton.Interactable = play;
        controls.StandButton.Interactable = play;
        controls.DoubleButton.Interactable = canDouble;
        controls.SplitButton.Interactable = canSplit;
    }

    // ---- hands

    public void ResetHands()
    {
        Bank.Reset();
        foreach (var hand in PlayerHands) hand.Reset();
        Split(false);
        Point(null);
    }

    /// <summary>Two hands lie side by side.</summary>
    public void Split(bool on)
    {
        coins.Active = !on;
        PlayerHands[0].Place(on ? Middle - Apart : Middle, HandY, on ? 250 : 420);
        PlayerHands[1].Place(Middle + Apart + 30, HandY, 250);
        PlayerHands[1].MarkPlace(on);
    }

    public void Point(int hand) => Point(PlayerHands[hand]);

    /// <summary>The arrow shows whose turn it is.</summary>
    public void Point(BlackJackCardsManager? hand)
    {
        arrow.Active = hand != null;
        if (hand != null) arrow.AnchoredPosition = hand.Middle with { Y = hand.Middle.Y + hand.High / 2 + 26 };
    }

    public void InsuranceOverlaySetActive(bool active, string price = "")
    {
        if (active) insuranceText.Text = Text("LB_BLACKJACK_MINI_INSURANCE_MESSAGE").Replace(COST_REPLACE, price);
        if (insuranceOverlay.Active == active) return;
        insuranceOverlay.Active = active;
        if (active) insuranceOverlay.ScaleTo(1, .28).From(new(.86f)).Ease(Ease.OutBack);
    }

    // ---- what the game says

    BlackJackScorePanel Panel => (BlackJackScorePanel)scorePanel!;

    public void ShowInsurance(bool bankHasBlackjack, Action callback) => Panel.Say(
        bankHasBlackjack ? "LB_BLACKJACK_MINI_INSURANCE_WON_MESSAGE" : "LB_BLACKJACK_MINI_INSURANCE_LOSE_MESSAGE", callback);
    public void ShowPush(Action callback) => Panel.Say("LB_BLACKJACK_MINI_PUSH_MESSAGE", callback);
    public void ShowBlackjack(Action callback) => Panel.Say("LB_BLACKJACK_MINI_YOU_HAVE_BLACKJACK_MESSAGE", callback, ScorePanelStyle.WIN);
    public void ShowTotalWin(long winnings, Action callback) => Panel.ShowTotalWin(winnings, callback);

    [ViewSample("Blackjack/Blackjack")]
    static void Sample(Node node)
    {
        var view = node.Get<BlackJackView>()!;
        view.Furnish(5).DealButtonContainer.Active = false;
        view.StartRoutine(view.Bank.Draw(new(CardData.Suit.SPADES, 14, 11), false));
        view.StartRoutine(view.Bank.DrawClosed(false));
        view.StartRoutine(view.PlayerHands[0].Draw(new(CardData.Suit.HEARTS, 13, 10), false));
        view.StartRoutine(view.PlayerHands[0].Draw(new(CardData.Suit.CLUBS, 7), false));
        view.Point(0);
        view.InsuranceOverlaySetActive(true, "250");
    }
}

public class BlackJackScorePanel : ScorePanel
{
    /// <summary>What follows must come, so the words are shown even if they are already there.</summary>
    public void Say(string key, Action callback, ScorePanelStyle style = ScorePanelStyle.MESSAGE)
        => ShowMessage(Text(key), true, true, callback, style);

    public void ShowTotalWin(long winnings, Action callback)
    {
        if (winnings > 0)
            ShowMessage(CasinoUtils.GetMoneyWon(Text("LB_BLACKJACK_MINI_TOTAL_WIN_MESSAGE"), Money(winnings)), true, true, callback,
                ScorePanelStyle.WIN);
        else callback();
    }
}
