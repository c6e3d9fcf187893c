using System.Collections;
using System.Globalization;
using System.Numerics;
using Orb.Bingo.AutoOpen;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Shows which card to buy, until one is bought.</summary>
public class TutorialBuyFirstCard(
    ITutorialManager manager,
    Quiet quiet,
    ScreenGameBase _screenGame,
    GameUserConfig _userConfig,
    ITutorialClassicGameManager _firstGame) : TutorialBingoBase(manager, quiet)
{
    public const string OPERATE_BUY_CARDS = "buyCards";
    const int DEFAULT_CARD_NUMBER = 1;
    const double Patience = 1.5;

    int cardNumber;
    bool pressed;
    IGamePanelComponent? panel;

    public override bool MustRestartAfterReconnection => true;
    public override string Trigger => TutorialEventBingo.ON_FIRST_BUY_ROUND.Name;

    /// <summary>The explained first game has an arrow of its own.</summary>
    public override bool CanStart => !_userConfig.FirstCardBoughtAlready.Value && !_firstGame.TutorialRunning
        && Env.GetBoolean("ENABLE_TUTORIAL_BUY_FIRST_CARD_ARROW");
    public override bool NeedInputBlocked { get; set; }

    // ---- the cards of a presentation

    protected virtual Type TargetPanelType => typeof(CardsPanelManager);
    protected virtual int GetCardsCount() => Views?.Count ?? 0;

    /// <summary>Its tip nearly touches the button: the price on it stays free.</summary>
    protected virtual void Place(Node arrow)
    {
        if (Views?.ElementAtOrDefault(cardNumber)?.BuyButton.Node is not { } button) return;
        arrow.WorldPosition = button.ToWorld(new(button.Rect.Center.X, button.Rect.Top));
        arrow.AnchoredPosition += new Vector2(0, TutorialObjectArrow.Reach);
    }

    protected virtual IEnumerable<Button> BuyButtons => (Views ?? []).SelectMany(v => new[] { v.BuyButton, v.VoucherButton });

    static IReadOnlyList<CardView>? Views => ObjectToOperate<IReadOnlyList<CardView>>(OPERATE_BUY_CARDS);
    protected int CardNumber => cardNumber;

    /// <summary>A card that is locked hides its button and leaves it as it was.</summary>
    bool OnSale => BuyButtons.Any(b => b is { Interactable: true, Node.ActiveInTree: true });

    void AddListenersToCards()
    {
        foreach (var button in BuyButtons) button.Clicked += ButtonBuyPressed;
    }

    void RemoveListenersFromCards()
    {
        foreach (var button in BuyButtons) button.Clicked -= ButtonBuyPressed;
    }

    void ButtonBuyPressed() => pressed = true;

    /// <summary>There are other ways to buy than the buttons on the cards.</summary>
    bool Bought => pressed || _userConfig.FirstCardBoughtAlready.Value;

    // ---- the arrow

    protected override TutorialObjectArrow TutorialArrow
    {
        get
        {
            var arrow = base.TutorialArrow;
            Place(arrow.Node);
            return arrow;
        }
    }

    void Hide()
    {
        pressed = true;
        HideObjects();
    }

    protected override IEnumerator StartTutorialStepImpl(TutorialStep step)
    {
        if (GetCardsCount() is var count && count == 0)
        {
            FinishTutorial(bySkip: false, checkShowDialogs: true);
            yield break;
        }
        pressed = false;
        AddListenersToCards();
        _screenGame.OnHide += Hide;
        try
        {
            while (!TargetPanelType.IsInstanceOfType(_screenGame.ActivePanel) && !pressed) yield return null;
            panel = _screenGame.ActivePanel;
            if (panel != null) panel.OnHide += Hide;
            yield return Wait.Seconds(Patience);
            if (pressed) yield break;
            cardNumber = DEFAULT_CARD_NUMBER;
            if (int.TryParse(step.settings!.GetValueOrDefault("CardNumber"), CultureInfo.InvariantCulture, out var number) && number > 0
                && number <= count) cardNumber = number - 1;
            cardNumber = Math.Min(cardNumber, count - 1);
            // Between the rounds there is nothing to press.
            while (!Bought && !OnSale) yield return null;
            if (Bought) yield break;
            yield return base.StartTutorialStepImpl(step);
            while (!Bought)
            {
                SetArrowShown(OnSale);
                yield return null;
            }
        }
        finally
        {
            RemoveListenersFromCards();
            _screenGame.OnHide -= Hide;
            if (panel != null) panel.OnHide -= Hide;
            panel = null;
        }
    }
}

/// <summary>On phones the stall sells the cards.</summary>
public class TutorialBuyFirstCardPhone(
    ITutorialManager manager,
    Quiet quiet,
    ScreenGameBase screenGame,
    GameUserConfig userConfig,
    ITutorialClassicGameManager firstGame) : TutorialBuyFirstCard(manager, quiet, screenGame, userConfig, firstGame)
{
    static IReadOnlyList<BuyCardItemView> Items
        =>
        [
            .. (ObjectToOperate<IReadOnlyList<BuyCardItemView>>(OPERATE_BUY_CARDS) ?? []).Where(i
                => i is { Destroyed: false, Node.Active: true })
        ];

    protected override Type TargetPanelType => typeof(BuyCardsManagerMobile);
    protected override int GetCardsCount() => Items.Count;
    protected override void Place(Node arrow)
    {
        if (Items.ElementAtOrDefault(CardNumber)?.Node is { } card) arrow.WorldPosition = card.ToWorld(card.Rect.Center);
    }

    protected override IEnumerable<Button> BuyButtons => Items.Select(i => i.BuyButton);
}
