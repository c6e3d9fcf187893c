using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Bet;

public class WindowBetParameters : IWindowParameters
{
    /// <summary>Seconds until the balls come.</summary>
    public int Time { get; set; }
    public required BetTypeConfig BetConfig { get; set; }
    public bool NinetyBall { get; set; }
}

public class WindowBetModel : ParameterizedWindowModel<WindowBetParameters>;

/// <summary>The player names the first ball.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowBetController : WindowController<WindowBetView, WindowBetModel>
{
    public enum BingoColor { B = 0, I = 1, N = 2, G = 3, O = 4 }

    [Inject] readonly IBetManager _betManager = null!;
    [Inject] readonly IBetFactory _betFactory = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;

    public WindowBetButton? CurrentBetButton { get; private set; }

    BetTypeConfig Offer => Model.Parameters.BetConfig;
    long Stake => Offer.bets is [var stake, ..] ? stake : 0;

    protected override void OnApplyView(WindowBetView view)
    {
        _gameManager.RoundStarts += OnTime;
        view.OnConfirmBetClicked += Confirm;
        view.OnBetButtonSelected += Select;
        view.BetBall = _betFactory.CreateBetBall(view.BetBallHolder);
        view.ShowBet(CurrentBetButton);
    }

    protected override void OnCloseView(WindowBetView view) => _gameManager.RoundStarts -= OnTime;

    void OnTime(int seconds)
    {
        View?.SetTime(seconds);
        if (seconds <= 0) Close();
    }

    /// <summary>Pressed again, it is put back.</summary>
    void Select(WindowBetButton button)
    {
        OrbLog.Log(LogType.BingoBet, "DialogBet ButtonSelectBet - Id: {0}", button.Id);
        SetCurrent(button == CurrentBetButton ? null : button);
    }

    void SetCurrent(WindowBetButton? button)
    {
        if (CurrentBetButton.Live() is { } before) before.Selected = false;
        CurrentBetButton = button;
        if (button != null) button.Selected = true;
        View?.ShowBet(button);
    }

    void Confirm()
    {
        if (CurrentBetButton is not { } bet || View is not { } view) return;
        OrbLog.Log(LogType.BingoBet, "DialogBet ButtonConfirmBet - type: {0}, bets: {1}, id: {2}", Offer.type, Stake, bet.Id);
        view.SetWaiting();
        _betManager.ConfirmBet(bet.Id, bet.Color, view.BetBallHolder.WorldPosition, view.BetBallHolder.Size);
        var spent = _signalSender.GetSignal<CoinsSpentSignal>();
        (spent.Price, spent.ContentType) = (Stake, "bingobet");
        _signalSender.Send(spent);
        var message = _messageNotifySender.GetMessage<CBingoBetMakeBetNotify>();
        (message.Type, message.Stake, message.Value) = (Offer.type, Stake, (sbyte)bet.Id);
        _messageNotifySender.Send(message);
    }

    /// <summary>Shows the bet that the server has accepted.</summary>
    public void Setup(sbyte type, int value)
    {
        Offer.type = type;
        if (CurrentBetButton?.Id != value) SetCurrent(View?.BetButtons.FirstOrDefault(b => b.Id == value));
    }
}

/// <summary>One number that can be bet on.</summary>
public class WindowBetButton : Component
{
    Still image = null!;
    bool selected;

    public int Id { get; private set; }
    public WindowBetController.BingoColor Color { get; private set; }
    public Button Button { get; private set; } = null!;

    public bool Selected
    {
        get => selected;
        set
        {
            if (selected == value) return;
            selected = value;
            Draw();
        }
    }

    public static WindowBetButton Build(Node parent, int id, bool plain)
    {
        var look = new Node($"Bet{id}", parent).Add<WindowBetButton>();
        (look.Id, look.Color) = (id, plain ? WindowBetController.BingoColor.B : (WindowBetController.BingoColor)Ball.Column(id));
        look.Node.Add<HitArea>();
        look.Button = look.Node.Add<Button>();
        look.Button.LooksChanged += control => look.Node.Scale = new(control.State == ControlState.Pressed ? .93f : 1);
        look.image = Kit.Piece(look.Node, "Image", static (_, _) => { });
        look.Draw();
        return look;
    }

    void Draw()
    {
        var (id, column, on) = (Id, (int)Color, selected);
        image.Show((c, r) => NumberTile.Draw(c, r, id, column, on), 16, ("bet", id, column, on));
        if (on) Node.Index = int.MaxValue;
    }
}

public class WindowBetView : WindowView<WindowBetModel>
{
    const float Width = 700, Numbers = 42, Foot = 92;

    Button confirmBetButton = null!;
    Caption betPriceText = null!, rewardValueText = null!;
    RingLook time = null!;
    Node board = null!;
    int longest;

    public event Action? OnConfirmBetClicked;
    public event Action<WindowBetButton>? OnBetButtonSelected;

    public List<WindowBetButton> BetButtons { get; } = [];
    public Node BetBallHolder { get; private set; } = null!;
    public BetBall? BetBall { get; set; }

    [ViewTemplate(BetFactory.Folder + "DialogBet")]
    static Node Build()
    {
        var view = Build<WindowBetView>("", Width + 48, 504);
        var body = view.Look.Content;
        Kit.Text(body, "", Fonts.Heading, Hue.Ink, Align.Left, "Question").At(0, 0, Width - 230, 38).Localize("LB_BET_SELECTION_TITLE");
        Kit.Text(body, "", Fonts.Label, Hue.InkSoft, Align.Right, "TimeText").At(Width - 250, 0, 192, 38).Localize("LB_BET_TIME_TITLE");
        view.time = Kit.Ring(body, "Time").At(Width - 50, -6, 50, 50);
        view.board = Kit.Group(body, "Numbers").At(0, Numbers + 8, Width, 270);

        var foot = Kit.Sign(body, "Foot", 18, bolts: false).At(-4, 420 - Foot, Width + 8, Foot);
        Kit.Piece(foot, "Berth", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 38, Hue.Sea950);
            c.Arc(r.Inset(3), 0, 360, 3, Hue.Sun);
        }, 0, "bet berth").At(12, 6, 80, 80);
        view.BetBallHolder = Kit.Group(foot, "BetBall").At(20, 11, 64, 64);
        view.betPriceText = Amount(112, "LB_BET_STAKE_TITLE");
        view.rewardValueText = Amount(252, "LB_BET_REWARD_TITLE");
        view.confirmBetButton = Kit.Button(foot, "", ButtonHue.Green, () => view.OnConfirmBetClicked?.Invoke(), size: 23, name: "Confirm")
            .At(Width - 262, 15, 254, 62);
        view.confirmBetButton.Caption().Localize("LB_CONFIRM_BETBUTTON_TEXT");
        return view.Node;

        Caption Amount(float x, string key)
        {
            Kit.Text(foot, "", Fonts.Label, Hue.Sea200, Align.Left).At(x, 12, 150, 24).Localize(key);
            return Kit.Caption(foot, "coin", "", Fonts.Amount.At(26), Hue.SunLight, Align.Left, 32).At(x, 38, 170, 40);
        }
    }

    protected override void OnApplyModel(WindowBetModel model)
    {
        Look.Title = Text("LB_BET_DIALOG_TITLE");
        var (offer, plain) = (model.Parameters.BetConfig, model.Parameters.NinetyBall);
        betPriceText.Text = CoinsExtensions.MoneyToString(offer.bets is [var stake, ..] ? stake : 0);
        rewardValueText.Text = CoinsExtensions.MoneyToString(offer.winnings is [var reward, ..] ? reward : 0);
        SetTime(model.Parameters.Time);
        confirmBetButton.Interactable = false;
        if (BetButtons.Count == 0) Fill(plain);
    }

    /// <summary>Columns lie as rows; where balls have none, there is one row more.</summary>
    void Fill(bool plain)
    {
        var (rows, left) = (plain ? 6 : 5, plain ? 0f : 43f);
        float step = (Width + 2 - left) / 15, pitch = (board.Height + 5) / rows;
        for (var row = 0; row < rows && !plain; row++)
        {
            var column = row;
            Kit.Piece(board, "Letter", (c, r) => Ball.Letter(c, r.MidX, r.MidY, 18, column), 6, ("bet letter", column))
                .At(0, row * pitch + (pitch - 6 - 36) / 2, 36, 36);
        }
        for (var number = 1; number <= rows * 15; number++)
        {
            var button = WindowBetButton.Build(board, number, plain);
            button.At(left + (number - 1) % 15 * step, (number - 1) / 15 * pitch, step - 2.5f, pitch - 6);
            button.Button.Clicked += () => OnBetButtonSelected?.Invoke(button);
            BetButtons.Add(button);
        }
    }

    public void SetTime(int seconds)
    {
        longest = Math.Max(longest, seconds);
        time.Show(seconds, longest);
    }

    public void ShowBet(WindowBetButton? bet)
    {
        confirmBetButton.Interactable = bet != null;
        if (bet != null) BetBall?.SelectBet(bet.Id, Model.Parameters.NinetyBall);
        else BetBall?.UnselectBet();
    }

    /// <summary>One bet is enough, however often the button is pressed.</summary>
    public void SetWaiting()
    {
        confirmBetButton.Interactable = false;
        foreach (var button in BetButtons) button.Button.Interactable = false;
    }

    [ViewSample(BetFactory.Folder + "DialogBet")]
    static void Sample(Node node)
    {
        Show(node, new WindowBetParameters { Time = 14, BetConfig = new() { bets = [1_000_000], winnings = [50_000_000] } });
        var view = node.Get<WindowBetView>()!;
        view.BetBall = Templates.Build(BetFactory.Folder + "BetBall", view.BetBallHolder)!.Get<BetBall>();
        view.BetButtons[43].Selected = true;
        view.ShowBet(view.BetButtons[43]);
    }
}
