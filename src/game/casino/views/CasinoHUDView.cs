using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

/// <summary>Bet and buttons at the foot of a side game. Each game has a layout of its own, and all share the bet.</summary>
public class CasinoHUDView : RectTransformPanel
{
    const float High = 82, Left = 412, Right = 1316, Top = 17, Tall = 54;

    public sealed class CommonControls
    {
        public Button IncreaseBetButton = null!, DecreaseBetButton = null!, MaxBetButton = null!, DealButton = null!;
        public Caption BetText = null!;
    }

    public sealed class AutoPlayControls
    {
        public Node AutoPlayContainer = null!;
        public Button DealAutoPlayButton = null!, AutoPlayStop = null!;
        public AutoPlayEnabler AutoPlayEnabler = null!;
    }

    public sealed class KenoControls
    {
        public Button ExtraBallButton = null!, QuickPickButton = null!, CollectButton = null!, ClearButton = null!;
        public Node CollectButtonContainers = null!;
    }

    public sealed class BlackJackControls
    {
        public Button DoubleButton = null!, SplitButton = null!, HitButton = null!, StandButton = null!;
        public Node GameButtonsContainer = null!;
    }

    public sealed class HiLoControls
    {
        public Button CollectButton = null!;
        public Caption PossibleWinText = null!;
        public Label PossibleWinLabel = null!;
    }

    public sealed class MoneyWheelControls
    {
        public Caption TotalBetText = null!;
        public Button ClearButton = null!;
    }

    public CommonControls Common { get; } = new();
    public AutoPlayControls AutoPlay { get; } = new();
    public KenoControls Keno { get; } = new();
    public BlackJackControls BlackJack { get; } = new();
    public HiLoControls HiLo { get; } = new();
    public MoneyWheelControls MoneyWheel { get; } = new();

    /// <summary>What each game has besides the bet and the deal button, by its number.</summary>
    readonly Dictionary<int, Node> layouts = [];

    /// <summary>Holds the buttons that begin a round.</summary>
    public Node DealButtonContainer { get; private set; } = null!;
    public float SlideDuration { get; set; } = .5f;
    public Button ActiveDealButton { get; private set; } = null!;

    [ViewTemplate("hud/hud")]
    static Node Build()
    {
        var node = new Node("Hud") { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), SizeDelta = new(0, High) };
        var view = node.Add<CasinoHUDView>();
        Kit.Counter(node, name: "Ground").At(0, 0, 1334, High);
        var common = view.Common;
        common.DecreaseBetButton = Kit.IconButton(node, "minus", name: "LessBet").At(15, Top, Tall, Tall);
        common.BetText = Value(node, "LB_CASINO_BET_LABEL", "Bet");
        common.BetText.Node.Parent!.At(76, Top, 142, Tall);
        common.IncreaseBetButton = Kit.IconButton(node, "plus", name: "MoreBet").At(225, Top, Tall, Tall);
        common.MaxBetButton = Named(node, "LB_CASINO_MAX_BET_BUTTON", ButtonHue.DarkBlue, 17, "MaxBet").At(290, Top, 106, Tall);
        view.DealButtonContainer = Kit.Group(node, "DealButtons").At(Right - 330, Top - 2, 330, 56);
        view.ActiveDealButton = common.DealButton = Kit.Go(view.DealButtonContainer, " ", name: "Deal");
        view.BuildAutoPlay(view.DealButtonContainer);
        view.BuildKeno(view.Layout(1));
        view.BuildMoneyWheel(view.Layout(3));
        view.BuildHiLo(view.Layout(4));
        view.BuildBlackJack(view.Layout(5));
        return node;
    }

    static Caption Value(Node parent, string label, string name)
    {
        var value = Kit.Value(parent, "", "0", name: name);
        value.Node.Parent!.Find("Label")!.Get<Label>()!.Localize(label);
        return value;
    }

    static Button Named(Node parent, string key, ButtonHue hue, float size, string name, string icon = "")
    {
        var button = Kit.Button(parent, "", hue, icon: icon, size: size, name: name);
        button.Caption().Localize(key);
        return button;
    }

    Node Layout(int gameId) => layouts[gameId] = Kit.Group(Node, $"Game{gameId}");

    void BuildAutoPlay(Node parent)
    {
        AutoPlay.AutoPlayContainer = Kit.Group(parent, "AutoPlay");
        AutoPlay.DealAutoPlayButton = Kit.Go(AutoPlay.AutoPlayContainer, " ", " ", name: "Deal");
        AutoPlay.DealAutoPlayButton.Node.FindDeep("Hint")!.Get<Caption>()!.Localize("LB_CASINO_HOLD_AUTO_LABEL");
        AutoPlay.AutoPlayStop = Named(AutoPlay.AutoPlayContainer, "LB_CASINO_STOP_AUTO_LABEL", ButtonHue.Red, 24, "StopAuto");
        var enabler = AutoPlay.DealAutoPlayButton.Node.Add<AutoPlayEnabler>();
        enabler.StopButton = AutoPlay.AutoPlayStop;
        AutoPlay.AutoPlayEnabler = enabler;
    }

    void BuildKeno(Node parent)
    {
        Keno.QuickPickButton = Named(parent, "LB_CASINO_QUICK_PICK_BUTTON", ButtonHue.DarkBlue, 18, "QuickPick").At(Left, Top, 134, Tall);
        Keno.ClearButton = Named(parent, "LB_CASINO_CLEAR_PICK_BUTTON", ButtonHue.DarkBlue, 18, "Clear").At(558, Top, 96, Tall);
        Keno.CollectButtonContainers = Kit.Group(parent, "CollectButtons");
        Keno.ExtraBallButton = Kit.Button(Keno.CollectButtonContainers, " ", ButtonHue.Blue, icon: "ball", size: 23, name: "ExtraBall")
            .At(682, Top, 300, Tall);
        Keno.CollectButton = Named(Keno.CollectButtonContainers, "LB_CASINO_COLLECT_BUTTON", ButtonHue.Green, 23, "Collect", "coins")
            .At(996, Top, 320, Tall);
    }

    void BuildMoneyWheel(Node parent)
    {
        MoneyWheel.TotalBetText = Value(parent, "LB_CASINO_TOTAL_BET_LABEL", "TotalBet");
        MoneyWheel.TotalBetText.Node.Parent!.At(418, Top, 156, Tall);
        MoneyWheel.ClearButton = Named(parent, "LB_CASINO_CLEAR_PICK_BUTTON", ButtonHue.DarkBlue, 18, "Clear").At(590, Top, 116, Tall);
    }

    void BuildHiLo(Node parent)
    {
        HiLo.CollectButton = Named(parent, "LB_CASINO_COLLECT_BUTTON", ButtonHue.Green, 23, "Collect", "coins").At(684, Top, 290, Tall);
        HiLo.CollectButton.Node.Scale = default;
        var sign = Kit.Sign(parent, "PossibleWin", 16, bolts: false).At(497, -132, 340, 58);
        HiLo.PossibleWinLabel = Kit.Text(sign, "", Fonts.Strong, Hue.Cream, Align.Right, "Label").At(16, 0, 158, 58);
        HiLo.PossibleWinText = Kit.Caption(sign, "coin", "- -", Fonts.Amount, Hue.SunLight, Align.Left, 30, 7).At(186, 0, 146, 58);
    }

    void BuildBlackJack(Node parent)
    {
        var container = BlackJack.GameButtonsContainer = Kit.Group(parent, "GameButtons");
        BlackJack.DoubleButton = Move("LB_BLACKJACK_MINI_DOUBLE_BUTTON", "DoubleMove", ButtonHue.Blue, 0);
        BlackJack.SplitButton = Move("LB_BLACKJACK_MINI_SPLIT_BUTTON", "SplitMove", ButtonHue.Blue, 1);
        BlackJack.StandButton = Move("LB_BLACKJACK_MINI_STAND_BUTTON", "StandMove", ButtonHue.Red, 2);
        BlackJack.HitButton = Move("LB_BLACKJACK_MINI_HIT_BUTTON", "HitMove", ButtonHue.Green, 3);

        Button Move(string key, string name, ButtonHue hue, int place)
        {
            const float wide = (Right - Left - 36) / 4;
            return Named(container, key, hue, 23, name).At(Left + place * (wide + 12), Top, wide, Tall);
        }
    }

    Button[] Buttons =>
    [
        Common.IncreaseBetButton, Common.DecreaseBetButton, Common.MaxBetButton, Common.DealButton, AutoPlay.DealAutoPlayButton,
        Keno.ExtraBallButton, Keno.QuickPickButton, Keno.CollectButton,
        Keno.ClearButton, MoneyWheel.ClearButton, BlackJack.DoubleButton, BlackJack.SplitButton, BlackJack.HitButton, BlackJack.StandButton,
        HiLo.CollectButton,
    ];

    public void CleanListeners()
    {
        foreach (var button in Buttons) button.Clicked = null;
    }

    public void ShowIn(Node parent, int gameId, bool autoPlay)
    {
        // The new game has the bar come up again.
        Node.Active = false;
        Node.SetParent(parent);
        Node.Active = true;
        ResetCommonControls();
        EnableAutoplay(autoPlay);
        SetAutoPlayState(false);
        foreach (var (id, layout) in layouts) layout.Active = id == gameId;
    }

    void ResetCommonControls()
    {
        foreach (var b in (Button[])
            [Common.IncreaseBetButton, Common.DecreaseBetButton, Common.MaxBetButton, Common.DealButton, AutoPlay.DealAutoPlayButton])
        {
            b.Node.Active = b.Interactable = true;
            if (b == Common.DealButton || b == AutoPlay.DealAutoPlayButton) b.SetText(Text("LB_CASINO_DEAL_BUTTON"));
        }
        DealButtonContainer.Active = true;
        Keno.CollectButtonContainers.Active = false;
        DealButtonContainer.Scale = new(1);
    }

    void EnableAutoplay(bool enabled)
    {
        AutoPlay.AutoPlayContainer.Active = enabled;
        Common.DealButton.Node.Active = !enabled;
        ActiveDealButton = enabled ? AutoPlay.DealAutoPlayButton : Common.DealButton;
    }

    public void SetAutoPlayState(bool on)
    {
        AutoPlay.DealAutoPlayButton.Node.Active = !on;
        AutoPlay.AutoPlayStop.Node.Active = on;
    }

    protected override void OnEnable()
    {
        Tween.Kill(Node);
        Node.AnchoredPosition = new(0, -High);
        Node.MoveYTo(0, SlideDuration).Ease(Ease.InOutSine);
    }

    /// <summary>One for each game, and once more how keno hands over a win.</summary>
    [ViewSample("hud/hud")]
    static void Sample(Node node)
    {
        var stage = node.Parent!;
        for (var i = 0; i < 6; i++)
        {
            var hud = (i == 0 ? node : Templates.Build("hud/hud")!).Get<CasinoHUDView>()!;
            hud.ShowIn(Kit.Group(stage, "Place").At(0, 20 + i * 120, 1334, High), i % 5 + 1, i is 0 or 2);
            (hud.Common.BetText.Text, hud.MoneyWheel.TotalBetText.Text) = ("500", "1,500");
            hud.HiLo.PossibleWinLabel.Node.Parent!.Active = false;
            hud.HiLo.CollectButton.Node.Scale = new(1);
            (hud.DealButtonContainer.Active, hud.Keno.CollectButtonContainers.Active) = (i < 4, i == 5);
        }
    }
}
