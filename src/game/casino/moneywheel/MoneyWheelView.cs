using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Casino.MoneyWheel;

/// <summary>The wheel, and the fields to stake on.</summary>
public class MoneyWheelView : CasinoGameView
{
    const float WheelX = 390, WheelY = 366, Radius = 226, Left = 744, Top = 96, Wide = 392, High = 558;
    const string ODDS_TEXT = ":1";

    readonly List<MoneyWheelFieldView> fields = [];
    WheelView wheel = null!;

    public override bool AllowAutoPlay => true;

    [ViewTemplate("Moneywheel/Moneywheel")]
    static Node Build()
    {
        var view = Build<MoneyWheelView>(new View(Mood.Night, 400, 560, 620, 1500, 300, 150));
        var table = view.Table;
        Kit.Piece(table, "Stand", static (c, r) => Helm.Stand(c, r), 10, "wheel stand").At(WheelX - 130, WheelY, 260, 308);
        view.wheel = WheelView.Build(table, view, WheelX, WheelY, Radius);
        var felt = Kit.Felt(table, "Bets").At(Left, Top, Wide, High);
        Kit.Text(felt, "", Fonts.Title.At(27), new Ink(Hue.SunLight, Edge: Hue.Sea900, EdgeWidth: 2.4f, Drop: 2), name: "Title")
            .At(24, 24, Wide - 48, 38).Localize("LB_MONEY_WHEEL_MINI_PLACE_YOUR_BETS_LABEL");
        const float gap = 12, w = (Wide - 60 - gap) / 2, h = (High - 104 - gap * 3) / 4;
        for (var i = 0; i < Helm.Bets.Length; i++)
        {
            // The fifth has a row of its own.
            var (row, column) = i < 4 ? (i / 2, i % 2) : i == 4 ? (2, 0) : (3, i - 5);
            view.fields.Add(MoneyWheelFieldView.Build(felt, i)
                .At(30 + column * (w + gap), 74 + row * (h + gap), i == 4 ? Wide - 60 : w, h));
        }
        view.scorePanel = ScorePanel.Build<MoneyWheelScorePanel>(table, WheelX, 630);
        return view.Node;
    }

    public override void Init(CasinoGame game)
    {
        base.Init(game);
        foreach (var field in fields) field.Clicked += ((MoneyWheel)game).ActivateField;
    }

    protected override void SetUpHUDActionsImpl()
    {
        CasinoHud.ActiveDealButton.SetText(Text("LB_CASINO_SPIN_BUTTON"));
        Bind(CasinoHud.View!.MoneyWheel.ClearButton, _casinoGame.Reset);
    }

    public WheelView GetWheelView() => wheel;
    public void PlaySound(string sound) => _casinoGame.PlaySound(sound);

    public void UpdatePayoutTable(short[] payouts)
    {
        for (var i = 0; i < Math.Min(fields.Count, payouts.Length); i++) fields[i].Show($"{payouts[i] - 1}", payouts[i] - 1 + ODDS_TEXT);
    }

    public void PlayButtonsSetInteractable(bool on)
    {
        foreach (var field in fields) field.SetInteractable(on);
        BetButtonsSetInteractable(on);
        if (Shows) CasinoHud.View!.MoneyWheel.ClearButton.Interactable = on;
    }

    public void ClearFields()
    {
        foreach (var field in fields) field.SetActivated(false);
    }
    public void SetFieldActivated(int index, bool on) => fields[index].SetActivated(on);
    public void UpdateTotalBet(string text)
    {
        if (Shows) CasinoHud.View!.MoneyWheel.TotalBetText.Text = text;
    }

    [ViewSample("Moneywheel/Moneywheel")]
    static void Sample(Node node)
    {
        var view = node.Get<MoneyWheelView>()!;
        var hud = view.Furnish(3, CasinoGameState.SELECTING);
        hud.ActiveDealButton.SetText(Text("LB_CASINO_SPIN_BUTTON"));
        hud.MoneyWheel.TotalBetText.Text = "1,000";
        view.UpdatePayoutTable([2, 3, 6, 11, 21, 41, 41]);
        view.SetFieldActivated(1, true);
        view.SetFieldActivated(4, true);
    }
}

/// <summary>One field: what it pays, and whether the player has staked on it.</summary>
public class MoneyWheelFieldView : RectTransformPanel
{
    Still ground = null!;
    Label title = null!, payout = null!;
    PictureLook coins = null!;
    Button button = null!;
    WheelOdds odds = null!;

    public event Action<int>? Clicked;

    public static MoneyWheelFieldView Build(Node parent, int index)
    {
        var field = new Node($"Bet{index}", parent).Add<MoneyWheelFieldView>();
        field.odds = Helm.Bets[index];
        field.Node.Add<HitArea>();
        field.button = field.Node.Add<Button>();
        field.button.Clicked += () => field.Clicked?.Invoke(index);
        field.ground = Kit.Piece(field.Node, "Ground", static (_, _) => { });
        var (dark, tone) = (field.odds.Dark, field.odds.Tone);
        var ink = dark
            ? new Ink(index == 6 ? Hue.SunLight : SKColors.White, Edge: tone.Darker(.6f), EdgeWidth: 2.6f, Drop: 2)
            : new Ink(Hue.Ink);
        field.title = Kit.Text(field.Node, $"{field.odds.To}", Fonts.Display.At(46), ink, name: "Title").Inside(0, 10, 0, 34);
        field.payout = Kit.Text(field.Node, "", Fonts.Strong, dark ? SKColors.White : Hue.Ink, name: "Payout").Inside(0, 72, 0, 10);
        field.coins = Kit.Icon(field.Node, "coins", shadow: true, name: "Coins");
        field.coins.Node.Dock(1, .5f, -10, 0, 48, 48);
        field.SetActivated(false);
        return field;
    }

    public void Show(string odds, string text) => (title.Text, payout.Text) = (odds, text);

    public void SetActivated(bool on)
    {
        var tone = odds.Tone;
        ground.Show((c, r) => Felt.Bet(c, r, tone, on), 22, ("bet field", tone, on));
        coins.Node.Active = on;
        foreach (var line in (Label[])[title, payout])
            (line.Node.OffsetMin, line.Node.OffsetMax) = (line.Node.OffsetMin, line.Node.OffsetMax with { X = on ? -44 : 0 });
    }

    public void SetInteractable(bool on)
    {
        button.Interactable = on;
        var tint = on ? SKColors.White : new SKColor(179, 179, 179);
        if (ground.Tint != tint) ground.Tint = tint;
    }
}

public class MoneyWheelScorePanel : ScorePanel
{
    public MoneyWheelScorePanel() => (textMessages[CasinoGameState.SELECTING], textMessages[CasinoGameState.MOVE]) =
        ("LB_MONEY_WHEEL_MINI_SELECT_MESSAGE", "LB_CASINO_SPIN_MESSAGE");

    public override void ShowMessage(CasinoGameState state, bool animateAway, bool forceShow = false, Action? callback = null,
        ScorePanelStyle style = ScorePanelStyle.MESSAGE, bool autoPlay = false)
    {
        if (state != CasinoGameState.MOVE || !autoPlay) base.ShowMessage(state, animateAway, forceShow, callback, style, autoPlay);
    }
}
