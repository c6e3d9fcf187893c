using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Game.Card;

/// <summary>A card of 75 balls. Beside a big card, the small ones choose which of them is shown big.</summary>
public class CardMobileView : CardView
{
    /// <summary>Seconds between the jumps of neighbours.</summary>
    const double BOUNCE_GAP = .05;
    const float LargestTag = 1.2f;

    /// <summary>How large the bell is, and how far it reaches over the card's edge: the letter below it stays free.</summary>
    protected virtual (float Size, float Overhang) Bell => (42, 12);

    protected AlmostWinOutline almostWinOutline = null!;
    Button toggleSelector = null!;
    [NotCopied] bool dark;
    Node overlayDarkContainer = null!, chosenFrame = null!;
    Node? bell;

    [ViewTemplate("Classic/0/Card")]
    static Node Make() => Build<CardMobileView>("Card", 5, 5).Node;

    public static CardMobileView Create(CardView template, Card presenter, Node parent, ViewType viewType)
    {
        var view = (CardMobileView)template.Spawn(default, parent);
        view.Presenter = presenter;
        view.Init(viewType);
        view.Name = $"Card_{presenter.Id} ({viewType})";
        return view;
    }

    protected override void Build(int columns, int rows)
    {
        base.Build(columns, rows);
        almostWinOutline = look.Node.Add<AlmostWinOutline>();
        var at = greyCardContainer.Index;
        overlayDarkContainer = Kit.Piece(body, "Dark", static (c, r) => c.Round(r, 18, Hue.Sea950.A(.42f)), key: "dark card").Node;
        chosenFrame = Kit.Piece(body, "Chosen", static (c, r) => BingoCard.Chosen(c, r), 24, "chosen card").Node;
        bell = Kit.Piece(body, "Bell", static (c, r) => BingoCard.Bell(c, r), 8, "card bell").Node;
        toggleSelector = Kit.Group(body, "Select").Add<Button>();
        toggleSelector.Node.Add<HitArea>();
        foreach (var node in (Node[])[overlayDarkContainer, chosenFrame, bell, toggleSelector.Node])
            (node.Active, node.Index) = (false, ++at);
    }

    /// <summary>
    /// Bell and sign are as large on a big card as on a small one: they mustn't reach the prizes above, nor the panel
    /// beside the cards.
    /// </summary>
    protected override void Fit()
    {
        base.Fit();
        if (body.Scale.X <= 0) return;
        look.TagSize = body.Scale.X < LeastReadable ? 0 : MathF.Min(1, LargestTag / body.Scale.X);
        if (bell == null) return;
        var size = MathF.Min(Bell.Size, Bell.Size / body.Scale.X);
        bell.Dock(1, 1, Bell.Overhang / body.Scale.X - size / 2, -size * .08f, size, size).Pivot = new(.5f);
    }

    public override void SetCardState(CardState state, bool playBounceAnimation)
    {
        if (state == CurrentState) return;
        if (state == CardState.TOGGLE)
        {
            ShowFace(null, Orb.Game.Kit.CardState.Play, true);
            SetUnlockFreeCardAnimation(state);
            CurrentState = state;
            SetDarkOverlay(true);
        }
        else
        {
            base.SetCardState(state, playBounceAnimation);
            SetDarkOverlay(false);
            if (state == CardState.RESULT) CheckAndApplyGray(false);
        }
        toggleSelector.Node.Active = state is CardState.TOGGLE or CardState.RESULT;
        SetCellsToDaubWarning(Presenter.CellsToDaub);
        if (playBounceAnimation && ActiveAndEnabled) Bounce();
    }

    /// <summary>A card that is dealt lands with more weight than an offer.</summary>
    void Bounce()
    {
        Tween.Kill(jumping);
        jumping.Scale = new(1);
        var from = CurrentState is CardState.AUTO or CardState.MANUAL ? .7f : .92f;
        Tween.Call(Presenter.Id * BOUNCE_GAP, () => jumping.Pop(from, .32)).RealTime().On(jumping);
    }

    /// <summary>Darkens a small card that isn't the one shown big.</summary>
    public void SetDarkOverlay(bool isDark)
    {
        dark = isDark;
        chosenFrame.Active = !isDark && CurrentState == CardState.TOGGLE;
        ShowDarkness();
    }

    /// <summary>Nothing dims a card that is nearly won.</summary>
    void ShowDarkness() => overlayDarkContainer.Active = dark && !look.Almost;

    /// <summary>What a press on the small card does.</summary>
    public void SetupToggle(Action<Card> chosen) => toggleSelector.Clicked = () =>
    {
        if (CurrentState is CardState.MANUAL or CardState.TOGGLE) chosen(Presenter);
    };

    public override void SetCellsToDaubWarning(bool cellsToDaub)
    {
        cellsToDaub &= CurrentState is CardState.MANUAL or CardState.TOGGLE;
        if (bell!.Active == cellsToDaub) return;
        bell.Active = cellsToDaub;
        if (cellsToDaub) bell.ScaleTo(1, .3).From(new(.2f)).Ease(Ease.OutBack).RealTime();
    }

    /// <summary>Whether a sign above the card tells how many balls are missing.</summary>
    protected virtual bool HasSign => true;

    public override void MakeHighlight(bool[][] pattern)
    {
        var missing = almostWinOutline.Make(pattern);
        look.Tag = missing == 0 || !HasSign ? "" : BallsToGo(missing);
        ShowDarkness();
    }

    public override void ClearHighlight()
    {
        almostWinOutline.Clear();
        look.Tag = "";
        ShowDarkness();
    }

    protected static string BallsToGo(int rest)
        => rest == 1 ? Text("LB_1_BALL_TO_GO") : Text("LB_N_BALLS_TO_GO", new KeyValuePair("count", rest.ToString()));

    public override void Release()
    {
        toggleSelector.Clicked = null;
        Tween.Kill(jumping);
        jumping.Scale = new(1);
        base.Release();
    }

    [ViewSample("Classic/0/Card")]
    static void Sample(Node view) => Sample(view, "Classic/0/Card", SampleRound.Cards(8), 4, 300, 291);

    /// <summary>In play, nearly won and small beside a big one, then what empty places offer.</summary>
    private protected static void Sample(Node view, string template, SampleCard[] cards, int columns, float width, float height)
    {
        for (var i = 0; i < cards.Length; i++)
        {
            var node = i == 0 ? view : Templates.Build(template, view.Parent!)!;
            cards[i].CreateView(node, ViewType.Regular);
            node.At(30 + i % columns * (width + 24), 50 + i / columns * (height + 40), width, height);
        }
        cards[0].Deal();
        cards[1].Deal(daubed: cell => cell / cards[1].ColumnCount == 1 && cell % cards[1].ColumnCount != 3)
            .HighlightPattern([.. Enumerable.Range(0, 5).Select(_ => new[] { false, true, false, false, false })]);
        cards[2].Deal(CardState.TOGGLE).CheckAndApplyGray(Card.REST_INDICATOR_CARD_TO_DAUB);
        cards[3].SetCardState(CardState.BUY, playBounceAnimation: false);
        cards[4].SetCardState(CardState.VOUCHER, playBounceAnimation: false);
        cards[4].UpdateVoucherAmount(3);
        cards[5].SetCardState(CardState.FREE, playBounceAnimation: false);
        cards[5].Views[ViewType.Regular].UpdateFreeCardsLeftText($"5+1 {Text("LB_FREE")}");
        cards[6].SetCardState(CardState.HIDDEN, playBounceAnimation: false);
        cards[7].Deal(CardState.TOGGLE);
        ((CardMobileView)cards[7].Views[ViewType.Regular]).SetDarkOverlay(false);
    }
}
