using System.Collections;
using System.Numerics;
using Orb.Bingo.CardSkin;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Vibration;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>
/// A card as it is seen in one place. It shows what its <see cref="Presenter"/> tells it and never decides anything. The parts are
/// built for a card 300 units wide, or 504 with nine columns, and grow with it.
/// </summary>
public abstract class CardView : RectTransformPanel
{
    /// <summary>Words on smaller cards are left out.</summary>
    protected const float LeastReadable = .65f;

    /// <summary>Seconds after which a free card that was dealt out of sight opens.</summary>
    const double FREE_CARD_DELAY = 1;

    protected CardLook look = null!;
    protected CanvasGroup canvasGroup = null!;

    /// <summary>Everything, so that it can jump; and what grows with the card.</summary>
    protected Node jumping = null!, body = null!, greyCardContainer = null!;

    protected OfferLook buyFace = null!, voucherFace = null!, lockedFace = null!;
    Node flyStartPos = null!;
    CardCellView?[] cells = [];

    [NotCopied] CardState _stateBeforeLock;
    [NotCopied] CardWin? cardWinAnimation;
    [NotCopied] CardExperienceTrail? xpParticle;
    [NotCopied] Particles? splash;
    [NotCopied] FreeCardView? _freeCard;
    [NotCopied] bool _unlockFreeCardWhenSeen;

    public ViewType ViewType { get; private set; }
    public CardState CurrentState { get; protected set; }

    /// <summary>The number of the skin that it wears; 0 before the first one.</summary>
    public int CurrentSkin { get; private set; }

    /// <summary>For what is shown over all cells.</summary>
    public Node WinAnimationContainer { get; private set; } = null!;
    public Button BuyButton => buyFace.Button!;
    public Button VoucherButton => voucherFace.Button!;

    /// <summary>Whom it shows. Set before <see cref="Init"/>.</summary>
    [field: NotCopied] public Card Presenter { get; set; } = null!;

    // ---- making

    protected static T Build<T>(string name, int columns, int rows) where T : CardView, new()
    {
        var node = new Node(name).Stretch();
        var view = node.Add<T>();
        view.canvasGroup = node.Add<CanvasGroup>();
        view.Build(columns, rows);
        return view;
    }

    protected virtual void Build(int columns, int rows)
    {
        jumping = Kit.Group(Node, "Card");
        body = Kit.Group(jumping, "Body");
        // Nobody keeps up with the balls by going through all numbers of all cards.
        body.Add<KeyGrid>();
        look = Kit.BingoCard(body, columns, rows);
        cells = new CardCellView?[columns * rows];
        for (var i = 0; i < cells.Length; i++)
            if (columns > 5 || i != cells.Length / 2)
                cells[i] = CardCellView.Build(look.Cells[i]);
        buyFace = Face("Buy").Build(Orb.Game.Kit.CardState.Buy, "-", "0");
        voucherFace = Face("Voucher").Build(Orb.Game.Kit.CardState.Voucher, "x1", "0");
        lockedFace = Face("Locked").Build(Orb.Game.Kit.CardState.Locked, note: "-");
        greyCardContainer = Kit.Piece(body, "Grey", static (c, r) => c.Round(r, 18, Hue.Hex(0x8FA6B0).A(.5f)), key: "grey card").Node;
        greyCardContainer.Active = false;
        WinAnimationContainer = Kit.Group(body, "Win");
        flyStartPos = new Node("Start", body) { SizeDelta = Vector2.Zero };
        Fit();
    }

    OfferLook Face(string name)
    {
        var face = Kit.Group(look.Face, name).Add<OfferLook>();
        face.Node.Active = false;
        return face;
    }

    protected override void OnWake() => Fit();
    protected override void OnRectChanged() => Fit();

    protected virtual void Fit()
    {
        var width = look.Columns > 5 ? 504f : 300;
        var scale = Node.Size.X / width;
        if (scale <= 0) return;
        body.Pivot = new(0, 1);
        body.Place(0, 0, width, Node.Size.Y / scale);
        body.Scale = new(scale);
        foreach (var offer in body.All<OfferLook>(inactive: true)) offer.Brief = scale < LeastReadable;
    }

    /// <summary>Begins to show a card, each time it comes from the pool.</summary>
    public virtual void Init(ViewType viewType)
    {
        Node.Stretch();
        ViewType = viewType;
        BuyButton.Clicked = VoucherButton.Clicked = Presenter.BuyCard;
        BuyButton.Caption().Text = VoucherButton.Caption().Text = Presenter.CardPrice;
        buyFace.Text.Text = Presenter.BuyCardLabel;
        SetWaitingText(Text("LB_PLEASE_WAIT").Replace('\n', ' '));
        CurrentState = CardState.NONE;
        canvasGroup.BlocksInput = true;
    }

    protected virtual void SetWaitingText(string text) => lockedFace.Note!.Text = text;

    // ---- state

    public virtual void SetCardState(CardState state, bool playBounceAnimation)
    {
        if (state == CurrentState) return;
        switch (state)
        {
            case CardState.AUTO or CardState.MANUAL: ShowFace(null, Orb.Game.Kit.CardState.Play, state == CardState.MANUAL); break;
            case CardState.TOGGLE: break;
            case CardState.RESULT: SetCardClickable(false); break;
            case CardState.BUY: ShowFace(buyFace, Orb.Game.Kit.CardState.Buy, true); break;
            case CardState.VOUCHER: ShowFace(voucherFace, Orb.Game.Kit.CardState.Voucher, true); break;
            case CardState.HIDDEN or CardState.LOCKED: ShowFace(lockedFace, Orb.Game.Kit.CardState.Locked, false); break;
            case CardState.FREE:
                ShowFace(null, Orb.Game.Kit.CardState.Free, false);
                _freeCard = Presenter.ShowFreeCard(body, _freeCard.Live());
                Fit();
                break;
            default: OrbLog.LogError(LogType.Card, "Wrong mode: " + state); break;
        }
        if (state is not (CardState.AUTO or CardState.MANUAL or CardState.TOGGLE or CardState.RESULT)) greyCardContainer.Active = false;
        SetUnlockFreeCardAnimation(state);
        CurrentState = state;
    }

    protected void ShowFace(OfferLook? face, Orb.Game.Kit.CardState state, bool clickable)
    {
        look.State = state;
        foreach (var one in (OfferLook[])[buyFace, voucherFace, lockedFace]) one.Node.Active = one == face;
        SetCardClickable(clickable);
    }

    public void SetCardClickable(bool clickable) => canvasGroup.BlocksInput = clickable;

    /// <summary>Covers the card until it is unlocked. One that is locked already stays as it is.</summary>
    public void Lock()
    {
        if (CurrentState == CardState.LOCKED) return;
        _stateBeforeLock = CurrentState;
        SetCardState(CardState.LOCKED, true);
    }

    public void Unlock()
    {
        if (CurrentState == CardState.LOCKED) SetCardState(_stateBeforeLock, true);
    }

    public virtual void UpdateWithVouchers(int vouchers) => voucherFace.Text.Text = "x" + vouchers;

    /// <summary>How many balls the card still needs.</summary>
    public virtual void UpdateRestLabel(int rest) { }

    /// <summary>Nothing waits to be daubed: the card steps back behind the others.</summary>
    public void CheckAndApplyGray(bool grayScale, bool animated = false)
    {
        if (greyCardContainer.Active == grayScale) return;
        greyCardContainer.Active = grayScale;
        if (grayScale && animated) greyCardContainer.FadeTo(1, .25).From(0).RealTime();
    }

    /// <summary>A drawn number waits on this card.</summary>
    public virtual void SetCellsToDaubWarning(bool cellsToDaub) { }

    public CardCellView? CellAt(int index) => cells.ElementAtOrDefault(index);

    // ---- skin

    /// <summary>Dresses the card. What isn't ready leaves it as it is.</summary>
    public virtual void SetSkinPrefab(CardSkinView? skin)
    {
        if (skin is not { IsReady: true })
        {
            OrbLog.LogWarning(LogType.Card, "Can't set {0} => Will keep current skin: {1}",
                skin == null ? "Null skin" : skin.Name + ": it is not ready!", CurrentSkin);
            return;
        }
        (look.Skin, CurrentSkin) = (skin.Skin!, skin.Id);
    }

    // ---- nearly won

    /// <param name="pattern">By column, then row: the cells that will have won.</param>
    public virtual void MakeHighlight(bool[][] pattern) { }
    public virtual void ClearHighlight() => look.Almost = false;

    // ---- the last free card

    public void UpdateFreeCardsLeftText(string text) => _freeCard.Live()?.UpdateFreeCardsLeftText(text);

    /// <summary>A free card that is dealt opens; one that nobody sees does so when it is seen.</summary>
    protected void SetUnlockFreeCardAnimation(CardState state)
    {
        if (state == CardState.FREE || CurrentState != CardState.FREE || !_freeCard.Exists()) return;
        if (!Presenter.Bought) DestroyFreeCard();
        else if (ActiveAndEnabled) PlayUnlockFreeCardAnimation();
        else _unlockFreeCardWhenSeen = true;
    }

    void PlayUnlockFreeCardAnimation()
    {
        _unlockFreeCardWhenSeen = false;
        _freeCard.Live()?.PlayUnlockFreeCardAnimation();
    }

    public void DestroyFreeCard()
    {
        _freeCard.Live()?.Destroy();
        _freeCard = null;
    }

    protected override void OnEnable()
    {
        if (_unlockFreeCardWhenSeen) StartRoutine(UnlockLater());
    }

    IEnumerator UnlockLater()
    {
        yield return Wait.Seconds(FREE_CARD_DELAY);
        if (_unlockFreeCardWhenSeen) PlayUnlockFreeCardAnimation();
    }

    // ---- effects

    /// <summary>Drops of paint fly from a cell, over its neighbours.</summary>
    public void Splash(Node cell, SkiaSharp.SKColor tone) => (splash ??= Kit.Splash(body)).Splash(cell, tone);

    /// <summary>Shows a prize over the card; to be run as a routine.</summary>
    public IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<CardCell?> cells, string prize,
        IVibrationManager vibration)
    {
        // The sign of the prize before may still hang there: it goes by itself.
        var mark = cardWinAnimation = cardWinAnimation.Live() ?? CardWin.Create(WinAnimationContainer);
        var stays = false;
        try
        {
            yield return mark.PlayWinAnimation(type, winValue, cells, prize, vibration);
            stays = mark.Lingers;
        }
        finally
        {
            if (!stays && cardWinAnimation == mark) ReleaseWin();
        }
    }

    void ReleaseWin()
    {
        cardWinAnimation.Live()?.Release();
        cardWinAnimation = null;
    }

    /// <summary>The card's experience flies to where the player's level is shown.</summary>
    public void LaunchExperienceFlight(Vector2 levelPoint)
    {
        ReleaseTrail();
        // Among the cards it would count as one of their pages.
        var above = Node.GetInParents<CardLayout.CardLayout>()?.Node ?? Node.Parent?.Parent ?? Node;
        xpParticle = Presenter.CardFactory.LoadCardExperienceTrail(above);
        xpParticle.LaunchExperienceFlight(levelPoint, flyStartPos, Presenter.SignalSender);
    }

    void ReleaseTrail()
    {
        if (xpParticle is { Destroyed: false, Flying: true }) xpParticle.Release();
        xpParticle = null;
    }

    /// <summary>Gives back all that it holds, before it goes back itself.</summary>
    public virtual void Release()
    {
        ClearHighlight();
        DestroyFreeCard();
        ReleaseTrail();
        ReleaseWin();
        _unlockFreeCardWhenSeen = false;
    }
}
