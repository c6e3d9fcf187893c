using System.Numerics;
using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Keno;

/// <summary>The board with its eighty fields, what the hits pay, and the glass with the balls.</summary>
public class KenoView : CasinoGameView
{
    const int Columns = 10, Rows = 8, MostPicks = 10, RowsAboveBird = 4;
    const float BoardLeft = 262, BoardTop = 82, BoardWide = 952, BoardHigh = 574, Gap = 5;

    readonly List<KenoPaytableItemView> paytable = [];
    readonly List<KenoFieldView> fields = [];
    KenoBallsView tube = null!;
    Node payPanel = null!, bird = null!;

    public override bool AllowAutoPlay => true;

    [ViewTemplate("Keno/KenoLive")]
    static Node Build()
    {
        var view = Build<KenoView>(new View(Mood.Night, 330, 500, 160, 1150, 300, 150));
        var table = view.Table;
        view.bird = Kit.Art(table, "puffin").At(26, 404, 202, 269).Node;
        view.BuildPays(table);
        Kit.Piece(table, "Board", static (c, r) => BingoCard.Frame(c, r, 1.25f, Orb.Game.Kit.CardSkin.Sky, awning: false), 30, "keno board")
            .At(BoardLeft, BoardTop, BoardWide, BoardHigh);
        const float w = (BoardWide - 24 - Gap * (Columns - 1)) / Columns, h = (BoardHigh - 62 - Gap * (Rows - 1)) / Rows;
        for (var i = 0; i < Columns * Rows; i++)
            view.fields.Add(KenoFieldView.Build(table, i)
                .At(BoardLeft + 12 + i % Columns * (w + Gap), BoardTop + 50 + i / Columns * (h + Gap), w, h));
        view.tube = KenoBallsView.Build(table, view);
        view.scorePanel = ScorePanel.Build<KenoScorePanel>(table, BoardLeft + BoardWide / 2, BoardTop + 26);
        return view.Node;
    }

    void BuildPays(Node table)
    {
        payPanel = Kit.Piece(table, "Pays", static (c, r) =>
        {
            Orb.Game.Kit.Recipes.Panel.Sea(c, r, 20, .96f);
            c.Rim(r, 20, 2.5f, Hue.SunLight, Hue.Brass);
        }, 22, "keno pays").Node;
        Kit.Text(payPanel, "", Fonts.Strong, Hue.CreamSoft, Align.Left, "Hits").At(22, 12, 90, 26).Localize("LB_KENO_CLUB_MINI_HITS_LABEL");
        Kit.Text(payPanel, "", Fonts.Strong, Hue.CreamSoft, Align.Right, "Payout").At(112, 12, 98, 26)
            .Localize("LB_KENO_CLUB_MINI_PAYOUT_LABEL");
        for (var i = 0; i < MostPicks; i++) paytable.Add(KenoPaytableItemView.Build(payPanel, i));
        Arrange();
    }

    /// <summary>The most expensive row is the uppermost.</summary>
    void Arrange()
    {
        var shown = paytable.Where(r => r.Node.Active).Reverse().ToArray();
        payPanel.At(14, 92, 232, 58 + shown.Length * 61);
        payPanel.Active = shown.Length > 0;
        bird.Active = shown.Length <= RowsAboveBird;
        for (var i = 0; i < shown.Length; i++) shown[i].Node.At(12, 46 + i * 61, 208, 54);
    }

    public override void Init(CasinoGame game)
    {
        base.Init(game);
        var keno = (Keno)game;
        tube.OnResetTubeDone += keno.ResetTubeDone;
        foreach (var field in fields) field.Clicked += keno.FieldClicked;
        UpdatePaytable([], 0);
    }

    protected override void SetUpHUDActionsImpl()
    {
        var (keno, controls) = ((Keno)_casinoGame, CasinoHud.View!.Keno);
        CasinoHud.ActiveDealButton.SetText(Text("LB_PLAY"));
        Bind(controls.ExtraBallButton, keno.ExtraBall);
        Bind(controls.QuickPickButton, keno.QuickPick);
        Bind(controls.CollectButton, keno.CollectButtonPressed);
        Bind(controls.ClearButton, keno.Reset);
    }

    // ---- the pay rows

    public void UpdatePaytable(double[] row, long bet)
    {
        for (var i = 0; i < paytable.Count; i++)
            paytable[i].UpdateView(i < row.Length && row[i] != 0 ? i + 1 : -1);
        Arrange();
        for (var i = 0; i < Math.Min(paytable.Count, row.Length); i++) paytable[i].Show((long)Math.Floor(row[i] * bet));
        ResetWinLineColors();
    }

    public void ResetWinLineColors()
    {
        foreach (var row in paytable) row.SetColor(false);
    }

    /// <summary>Lights run up to the row that pays, which stays lit.</summary>
    public void SetWinline(int payRowIndex)
    {
        for (var i = 0; i <= payRowIndex && i < paytable.Count; i++) paytable[i].Animate(i, stays: i == payRowIndex);
    }

    // ---- buttons

    public void SetButtonsInteractable(bool on)
    {
        if (!Shows) return;
        BetButtonsSetInteractable(on);
        DealButtonSetInteractable(on);
        CasinoHud.View!.Keno.ClearButton.Interactable = CasinoHud.View.Keno.QuickPickButton.Interactable = on;
    }

    public void SetCollectExtraButtonsActive() => Swap(true);
    public void SetDealButtonActive() => Swap(false);

    void Swap(bool collects)
    {
        if (!Shows) return;
        var (collect, deal) = (CasinoHud.View!.Keno.CollectButtonContainers, CasinoHud.View.DealButtonContainer);
        if (collect.Active == collects && deal.Active != collects) return;
        (collect.Active, deal.Active) = (collects, !collects);
        CasinoHud.View.Keno.ExtraBallButton.SetText(Offer(_casinoGame.Bet));
        var shown = collects ? collect : deal;
        shown.ScaleTo(1, .2).From(new(.8f)).Ease(Ease.OutBack);
    }

    /// <summary>Another ball costs another bet.</summary>
    static string Offer(long bet)
        => Text("LB_KENO_CLUB_MINI_EXTRA_BALL_BUTTON").Replace("<cost>", CoinsExtensions.MoneyToString(bet, 2, optionalCents: true));

    // ---- the board

    public void SetFieldActivated(int id, bool on) => fields[id].SetActivated(on);
    public int GetFieldsCount() => fields.Count;
    public KenoFieldView GetField(int index) => fields[index];
    public KenoBallsView GetKenoBallsView() => tube;
    public void PlaySound(string sound, int maxInstances = int.MaxValue) => _casinoGame.PlaySound(sound, maxInstances);

    /// <summary>The middle of a field on the table.</summary>
    public Vector2 PlaceOf(int field) => fields[field].Node.AnchoredPosition;

    public override void Reset()
    {
        foreach (var field in fields) field.SetActivated(false);
        DealButtonSetInteractable(false);
        ResetWinLineColors();
    }

    [ViewSample("Keno/KenoLive")]
    static void Sample(Node node)
    {
        var view = node.Get<KenoView>()!;
        view.Furnish(1, CasinoGameState.SELECTING).ActiveDealButton.SetText(Text("LB_PLAY"));
        view.UpdatePaytable([0, 1, 2, 5, 20, 100], 5_000_000);
        foreach (var field in new[] { 6, 16, 33, 46, 58, 70 }) view.SetFieldActivated(field, true);
        view.tube.ResetTube();
    }
}

/// <summary>One number of the board.</summary>
public class KenoFieldView : RectTransformPanel
{
    Still image = null!;
    Label text = null!;

    public event Action<int>? Clicked;

    public static KenoFieldView Build(Node table, int id)
    {
        var field = new Node($"Field{id + 1}", table).Add<KenoFieldView>();
        field.Node.Add<HitArea>();
        field.Node.Add<Button>().Clicked += () => field.Clicked?.Invoke(id);
        field.image = Kit.Piece(field.Node, "Ground", static (_, _) => { });
        field.text = Kit.Text(field.Node, $"{id + 1}", Fonts.Amount.At(25), Hue.Ink, name: "Number");
        field.SetActivated(false);
        return field;
    }

    public void SetActivated(bool on)
    {
        Show(on, false);
        text.Ink = on ? SkiaSharp.SKColors.White : Hue.Ink;
        text.Inside(top: on ? 1 : 0, bottom: on ? 0 : 2);
    }

    /// <summary>A pick that was drawn.</summary>
    public void Hit() => Show(true, true);

    void Show(bool picked, bool hit) => image.Show((c, r) =>
    {
        KenoBoard.Field(c, r, picked, hit);
        if (picked && !hit) BingoCard.Daub(c, r.MidX, r.MidY, r.Height * .44f);
    }, hit ? 14 : 2, ("keno field", picked, hit));
}

/// <summary>What this many hits pay.</summary>
public class KenoPaytableItemView : RectTransformPanel
{
    Still background = null!, ball = null!;
    Caption valueLabel = null!;
    int number;

    public static KenoPaytableItemView Build(Node parent, int index)
    {
        var row = new Node($"Pay{index}", parent).Add<KenoPaytableItemView>();
        row.background = Kit.PayRow(row.Node, "Ground");
        row.ball = Kit.Piece(row.Node, "Number", static (_, _) => { }).At(10, 7, 40, 40);
        row.valueLabel = Kit.Caption(row.Node, "coin", "", Fonts.Heading.At(22), Hue.SunLight, Align.Right, 28, 5, "Value")
            .Inside(54, 0, 12);
        return row;
    }

    public void UpdateView(int hits)
    {
        Node.Active = hits >= 0;
        number = hits;
    }

    public void Show(long coins) => valueLabel.Text = CasinoUtils.Pay(coins, Fonts.Heading.At(22), valueLabel.Node.Width - 33);

    public void SetColor(bool lit)
    {
        Tween.Kill(Node);
        Node.Scale = new(1);
        Light(lit);
    }

    void Light(bool lit)
    {
        background.Pay(lit);
        ball.Show((c, r) => KenoBoard.Ball(c, r.MidX, r.MidY, 20, Math.Max(0, number), lit), 8, ("keno ball", number, lit));
        valueLabel.Ink = lit ? ButtonHue.Orange.Text : Hue.SunLight;
    }

    public void Animate(int index, bool stays)
    {
        Tween.Kill(Node);
        new Sequence().Append(Node.ScaleTo(1 + .025f * index, .4).Ease(Ease.OutBack).Delay(.1 * index).OnStart(() => Light(true)))
            .Append(Node.ScaleTo(1, .25).Ease(Ease.Linear)).Call(() => Light(stays)).On(Node);
    }
}

public class KenoScorePanel : ScorePanel
{
    public KenoScorePanel()
    {
        textMessages[CasinoGameState.SELECTING] = "LB_KENO_CLUB_MINI_SELECTING_MESSAGE";
        textMessages[CasinoGameState.MOVE] = "LB_KENO_CLUB_MINI_PLAY_MESSAGE";
        textMessages[CasinoGameState.EXTRA_BALL] = "LB_KENO_CLUB_MINI_EXTRA_BALL_MESSAGE";
    }

    public override void ShowMessage(CasinoGameState state, bool animateAway, bool forceShow = false, Action? callback = null,
        ScorePanelStyle style = ScorePanelStyle.MESSAGE, bool autoPlay = false)
    {
        if (state != CasinoGameState.MOVE || !autoPlay) base.ShowMessage(state, animateAway, forceShow, callback, style, autoPlay);
    }
}
