using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.HiLo;

/// <summary>The deck between four guesses.</summary>
public class HiLoView : CasinoGameView
{
    HiLoCardsView hiloCardsView = null!;
    HiLoOptionButton highButton = null!, lowButton = null!, redButton = null!, blackButton = null!;

    public override bool AllowAutoPlay => false;

    [ViewTemplate("Hilo/Hilo")]
    static Node Build()
    {
        var view = Build<HiLoView>(new View(Mood.Night, 330, 470, 300, 1150, 300, 150));
        var table = view.Table;
        Kit.Art(table, "puffin").At(579, 66, 176, 235);
        Kit.Felt(table).At(112, 206, 1110, 554);
        view.highButton = Option(170, 246, "LB_HI_LOW_HIGHER", static (c, x, y) => Felt.Guess(c, x, y, false), "Higher");
        view.lowButton = Option(170, 386, "LB_HI_LOW_LOWER", static (c, x, y) => Felt.Guess(c, x, y, true), "Lower");
        view.redButton = Option(928, 246, "LB_HI_LOW_RED", static (c, x, y) => Felt.Suits(c, x, y, Suit.Hearts, Suit.Diamonds), "Red");
        view.blackButton = Option(928, 386, "LB_HI_LOW_BLACK", static (c, x, y) => Felt.Suits(c, x, y, Suit.Spades, Suit.Clubs), "Black");
        view.hiloCardsView = HiLoCardsView.Build(table);
        view.scorePanel = ScorePanel.Build<HiLoScorePanel>(table, 667, 634);
        return view.Node;

        HiLoOptionButton Option(float x, float y, string key, Action<SKCanvas, float, float> sign, string name)
            => HiLoOptionButton.Build(table, key, sign, name).At(x, y, 236, 122);
    }

    public override void Init(CasinoGame game)
    {
        base.Init(game);
        var hilo = (HiLo)game;
        highButton.Button.Clicked += hilo.Higher;
        lowButton.Button.Clicked += hilo.Lower;
        redButton.Button.Clicked += hilo.Red;
        blackButton.Button.Clicked += hilo.Black;
    }

    protected override void SetUpHUDActionsImpl() => Bind(CasinoHud.View!.HiLo.CollectButton, () => ((HiLo)_casinoGame).Collect(true));

    public HiLoCardsView GetCardsView() => hiloCardsView;
    HiLoOptionButton[] Options => [highButton, lowButton, redButton, blackButton];

    public void SetOptionButtonsInteractable(bool on)
    {
        foreach (var option in Options) option.Button.Interactable = on;
    }
    public void SetHighButtonInteractable(bool on) => highButton.Button.Interactable = on;
    public void SetLowButtonInteractable(bool on) => lowButton.Button.Interactable = on;

    public void SetOptionButtonsActive(HiLoSettings chosen)
    {
        highButton.SetButtonActive(chosen.higher);
        lowButton.SetButtonActive(chosen.lower);
        redButton.SetButtonActive(chosen.red);
        blackButton.SetButtonActive(chosen.black);
    }

    /// <summary>The collect button comes beside the deal button, which then goes on with the win.</summary>
    public void ActivateCollect(bool activate)
    {
        if (!Shows) return;
        var controls = CasinoHud.View!.HiLo;
        controls.CollectButton.Interactable = activate;
        controls.CollectButton.Node.Scale = new(activate ? 1 : 0);
        DealButtonSetInteractable(activate);
        controls.PossibleWinLabel.Text = Text(activate ? "LB_HI_LOW_MINI_COLLECT_LABEL" : "LB_HI_LOW_MINI_POSSIBLE_WIN_LABEL");
    }

    /// <summary>As the message names it, where there is room.</summary>
    public static string Sum(long coins) => CasinoUtils.Pay(coins, Fonts.Amount, 108);

    public void UpdatePossibleWinText(string text)
    {
        if (Shows) CasinoHud.View!.HiLo.PossibleWinText.Text = text;
    }
    public void ShowLuckyCoin(Action callback) => ((HiLoScorePanel)scorePanel!).ShowLuckyCoin(callback);
    public void ShowCollectMessage(long amount) => ((HiLoScorePanel)scorePanel!).ShowCollectMessage(amount);

    [ViewSample("Hilo/Hilo")]
    static void Sample(Node node)
    {
        var view = node.Get<HiLoView>()!;
        var hud = view.Furnish(4, CasinoGameState.SELECTING).HiLo;
        hud.CollectButton.Node.Scale = new(1);
        (hud.PossibleWinLabel.Text, hud.PossibleWinText.Text) = (Text("LB_HI_LOW_MINI_COLLECT_LABEL"), "1,000");
        view.highButton.SetButtonActive(true);
        view.hiloCardsView.DrawCard(new(CardData.Suit.HEARTS, 12), moveDirectly: true);
    }
}

/// <summary>One guess; a chosen one is sunk and golden.</summary>
public class HiLoOptionButton : Component
{
    Still rim = null!;
    Label text = null!;

    public Button Button { get; private set; } = null!;

    public static HiLoOptionButton Build(Node parent, string key, Action<SKCanvas, float, float> sign, string name)
    {
        var button = Kit.BareButton<Button>(parent, ButtonHue.DarkBlue, name: name);
        var look = button.Node.Get<ButtonLook>()!;
        look.Radius = 20;
        var option = button.Node.Add<HiLoOptionButton>();
        option.Button = button;
        option.rim = Kit.Piece(look.Face, "Chosen", static (c, r) => c.Rim(r, 20, 3.5f, Hue.Paper0), 4, "guess chosen");
        Kit.Piece(look.Face, "Sign", (c, r) => sign(c, r.MidX, r.MidY), 6, ("guess", name)).At(18, 16, 84, 84);
        option.text = Kit.Text(look.Face, "", Fonts.Heading.At(26), ButtonHue.DarkBlue.Ink, Align.Left).Inside(112, 0, 10);
        option.text.Localize(key);
        button.LooksChanged += _ => option.Write();
        option.SetButtonActive(false);
        return option;
    }

    public void SetButtonActive(bool active)
    {
        rim.Node.Active = active;
        Node.Get<ButtonLook>()!.Colour = active ? ButtonHue.Orange : ButtonHue.DarkBlue;
        Write();
    }

    void Write() => text.Ink = (!Button.Interactable ? ButtonHue.Off : rim.Node.Active ? ButtonHue.Orange : ButtonHue.DarkBlue).Ink;
}

public class HiLoScorePanel : ScorePanel
{
    const int LUCKY_COIN_INDEX = 3;

    public HiLoScorePanel() => textMessages[CasinoGameState.SELECTING] = "LB_HI_LOW_MINI_SELECTING_MESSAGE";

    protected override void Init()
    {
        base.Init();
        AddStyle("LuckyCoin", lit: true);
    }

    public void ShowCollectMessage(long amount) => ShowMessage(CasinoUtils.GetMoneyWon(Text("LB_HI_LOW_MINI_WIN_MESSAGE"), Money(amount)),
        animateAway: false, style: ScorePanelStyle.WIN);

    public void ShowLuckyCoin(Action callback)
        => Animate(texts[LUCKY_COIN_INDEX], Text("LB_HI_LOW_MINI_LUCKY_COIN_MESSAGE"), true, callback);
}
