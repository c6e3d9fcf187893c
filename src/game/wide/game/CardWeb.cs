using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

public class CardWeb(CardsPanelManagerWeb panel, CardView prefab, int id) : Card(panel, prefab, id)
{
    protected override CardView MakeView(CardView prefab, Node parent, ViewType viewType)
        => CardMobileView.Create(prefab, this, parent, viewType);

    public override void SetCard(SSetCardSync m, bool isPatternEnabled)
    {
        base.SetCard(m, isPatternEnabled);
        SetCardState(GameManager.DaubingMode.Value == DaubingMode.AutoScratch ? CardState.AUTO : CardState.MANUAL, true);
        ClearHighlight();
    }
}

/// <summary>Below each card stands how many balls it still needs; offers say more than on a phone.</summary>
public class CardWebView : CardMobileView
{
    /// <summary>The line below the card, on one 300 units wide. Small cards have a larger one, or nobody could read it.</summary>
    const float Foot = 20, SmallFoot = 28, Small = .75f;

    /// <summary>Between the cards is room for it, and the letters stay free.</summary>
    protected override (float Size, float Overhang) Bell => (40, 16);

    Label togo = null!, bingoCardExtrachance = null!, bingoCardVoucherPrice = null!;
    Node _ballsToGoContainer = null!, lockedWaitingImage = null!, lockedCrossImage = null!;

    [ViewTemplate("Classic/0/Card_windows")]
    static Node Make() => Build<CardWebView>("Card", 5, 5).Node;

    protected override void Build(int columns, int rows)
    {
        base.Build(columns, rows);
        _ballsToGoContainer = new Node("ToGo", body);
        togo = Kit.Text(_ballsToGoContainer, "", Fonts.Label, new Ink(Hue.Cream, Edge: Hue.Sea900, EdgeWidth: 2));
        _ballsToGoContainer.Active = false;
        look.TagRise = 12;
        bingoCardExtrachance = Kit.Text(buyFace.Node, "", Fonts.Label, Hue.InkSoft, name: "ExtraChance").At(10, 4, 264, 20);
        // Beside the ticket: above it, low cards have no room.
        bingoCardVoucherPrice = Kit.Text(voucherFace.Node, "", Fonts.Label, Hue.InkSoft, Align.Left, "Price").Inside(194, 4, 4, 114);
        lockedWaitingImage = lockedFace.Node.Find("Icon")!;
        lockedCrossImage = Kit.Piece(lockedFace.Node, "Cross", static (c, r) =>
        {
            c.Line(r.Left + 9, r.Top + 9, r.Right - 9, r.Bottom - 9, 15, Hue.Sea600.A(.5f));
            c.Line(r.Right - 9, r.Top + 9, r.Left + 9, r.Bottom - 9, 15, Hue.Sea600.A(.5f));
        }, key: "card cross").Node.Dock(.5f, .5f, 0, 0, 84, 84);
        Fit();
    }

    protected override void Fit()
    {
        base.Fit();
        if (togo == null || body.Scale.X <= 0) return;
        var foot = IsSmall ? SmallFoot : Foot;
        body.Height = MathF.Max(0, body.Height - foot);
        _ballsToGoContainer.Dock(.5f, 0, 0, -foot, 290, foot);
        togo.Style = Fonts.Label.At(IsSmall ? 22 : 15);
        // There the ticket's picture takes its place.
        bingoCardVoucherPrice.Node.Active = !IsSmall;
    }

    public override void SetCardState(CardState state, bool playBounceAnimation)
    {
        if (state == CurrentState) return;
        switch (state)
        {
            case CardState.BUY or CardState.VOUCHER: ShowExtraChance(); break;
            case CardState.HIDDEN or CardState.LOCKED:
                (lockedCrossImage.Active, lockedWaitingImage.Active) = (state == CardState.HIDDEN, state == CardState.LOCKED);
                SetWaitingText(state == CardState.LOCKED ? Text("LB_PLEASE_WAIT").Replace('\n', ' ') : "");
                break;
        }
        base.SetCardState(state, playBounceAnimation);
        // What can't be bought any more steps back behind the cards that are played.
        if (state == CardState.RESULT) return;
        canvasGroup.Alpha = state == CardState.HIDDEN ? .5f : 1;
        _ballsToGoContainer.Active = state is CardState.AUTO or CardState.MANUAL;
    }

    /// <summary>The same card may be dealt to several players.</summary>
    void ShowExtraChance()
    {
        var dealt = Env.GetInt("HOW_MANY_TIMES_SAME_CARD_CAN_BE_DEALED", 0) >= 1;
        if (dealt) bingoCardExtrachance.Text = Text("LB_CARD_EXTRA_CHANCE");
        bingoCardExtrachance.Node.Active = dealt && Env.GetBoolean("ENABLE_BINGO_CARD_EXTRACHANCE_TEXT");
    }

    public override void UpdateRestLabel(int rest) => togo.Text = rest > 0 ? BallsToGo(rest) : "";

    bool IsSmall => body.Scale.X < Small;

    /// <summary>On small cards nobody could read it.</summary>
    protected override bool HasSign => !IsSmall;

    /// <summary>The sign says the same as the line below.</summary>
    public override void MakeHighlight(bool[][] pattern)
    {
        base.MakeHighlight(pattern);
        togo.Node.Active = look.Tag == "";
    }

    public override void ClearHighlight()
    {
        base.ClearHighlight();
        togo.Node.Active = true;
    }

    public override void UpdateWithVouchers(int vouchers)
    {
        base.UpdateWithVouchers(vouchers);
        bingoCardVoucherPrice.Text = Presenter.CardPrice;
        VoucherButton.Caption().Text = Text("LB_VOUCHER_PLAY");
    }

    [ViewSample("Classic/0/Card_windows")]
    static void Sample(Node view) => Sample(view, "Classic/0/Card_windows", SampleRound.Cards(8), 4, 326, 326);
}
