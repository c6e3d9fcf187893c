using Orb.Bingo.Bet;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Help;
using Orb.Bingo.Room;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Timers;
using R3;

namespace Orb.Bingo.Game.Lotto;

/// <summary>
/// All around the cards: the canister with its balls, the rail, the prizes of the round, what the player has won, and the countdown. The
/// canister's balls stand in <c>LottoPane.Canister.cs</c>, the looks in <c>LottoPane.Build.cs</c>.
/// </summary>
public partial class LottoPane : RectTransformPanel
{
    const string THEME_BACKGROUND = "LottoBackground", THEME_TIMERBACKGROUND = "LottoTimerBackground",
        THEME_CANISTERFRONT = "CanisterFront",
        THEME_LOTTOLOGO = "LottoLogo", THEME_ANIMATIONS = "LottoAnimations";

    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly ISessionWinningsManager _sessionWinnings = null!;
    [Inject] readonly IBallsManager _ballsManager = null!;
    [Inject] readonly IBetManager _betManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IHelpManager _helpManager = null!;
    [Inject] readonly GameManagerConfig _gameManagerConfig = null!;
    [Inject] readonly AssetBundleThemeGame _theme = null!;
    [Inject] readonly IBallsTubeFactoryWeb _ballsFactory = null!;

    [NotCopied] long totalBalance;
    [NotCopied] bool isGoldenBallEnabled;
    [NotCopied] IDisposable? _superBingoBalanceSubscription;

    /// <summary>The player wants to see which balls were drawn.</summary>
    public event Action? CanisterClick;

    /// <summary>Many rooms play one round together.</summary>
    bool IsTogether => _roomManager.GetCurrentRoom() is { } room && (room.IsPartyBingo || room.IsBingoMillionaire);

    public static LottoPane Create(Container container)
    {
        var node = Env.GetPrefab<LottoPane>("game/top/lotto")!.Node;
        container.InjectTree(node);
        var pane = node.Get<LottoPane>()!;
        pane.Init();
        return pane;
    }

    void Init()
    {
        canister.Clicked += () => CanisterClick?.Invoke();
        _superBingoBalanceSubscription = _superBingoManager.CurrentBalance.Subscribe(_ => ShowPot());
        infoHelp.Node.Active = Env.GetBoolean("ENABLE_HELP_INFO_LOTTO_PANE");
        infoHelp.Clicked += () => _helpManager.ShowDialog(0);
        infoPrize.Clicked += ()
            => prizeTooltip.Show(Env.GetString("LB_INFO_TITLE_TOOLTIP_LEFT"), Env.GetString("LB_INFO_TEXT_TOOLTIP_LEFT"));
        infoSuperBingo.Clicked += ()
            => superbingoTooltip.Show(Env.GetString("LB_INFO_TITLE_TOOLTIP_RIGHT"), _superBingoManager.GetExplanationMessageWithLimit());
        firstBallClock.TimeOut += HideFirstBallTimer;
        SetRoundConfig(false, false, false, false);
        _ballsManager.BallsCleared += HideBalls;
        _ballsManager.BallShown += AddBall;
        _ballsManager.AlreadyShownBallsSet += SetAlreadyPlayedBalls;
        _sessionWinnings.CurrentUserWonCoinsChanged += SetWinst;
        _gameManager.RoundStarts += OnSecond;
    }

    /// <summary>While the buy line covers the rail, no pipe leads to it.</summary>
    public void ShowPipe(bool shown) => pipe.Active = shown;

    /// <summary>The bet's button hangs on the machine.</summary>
    public void CreateBetButton() => _betManager.CreateBetButton(betButtonContainer);

    public void Dispose()
    {
        _superBingoBalanceSubscription?.Dispose();
        _ballsManager.BallsCleared -= HideBalls;
        _ballsManager.BallShown -= AddBall;
        _ballsManager.AlreadyShownBallsSet -= SetAlreadyPlayedBalls;
        _sessionWinnings.CurrentUserWonCoinsChanged -= SetWinst;
        _gameManager.RoundStarts -= OnSecond;
    }

    /// <summary>Where many rooms play together, the chest holds all the prizes of their round.</summary>
    void ShowRoom()
    {
        potName.Text = Text(IsTogether ? "LB_IN_POT" : "LB_SUPER_BINGO");
        ShowPot();
        SetWinst(_sessionWinnings.CurrentUserWonCoins);
        infoPrize.Node.Active = _experienceManager.GetLevelExperienceData().Level < Env.GetInt("ENABLE_INFO_LOTTO_PANE_LEVEL", 0);
        infoSuperBingo.Node.Active = Env.GetBoolean("ENABLE_SUPERBINGO_INFO") && !IsTogether;
    }

    // ---- prizes and amounts

    public void SetRoundConfig(bool colorBingo, bool diagonal, bool diagonalSplitting, bool goldenBall)
    {
        isGoldenBallEnabled = goldenBall;
        labels[BingoPrizeType.DiagonalX].Node.Active = diagonal && !diagonalSplitting;
        labels[BingoPrizeType.DiagonalLR].Node.Active = labels[BingoPrizeType.DiagonalRL].Node.Active = diagonal && diagonalSplitting;
        labels[BingoPrizeType.ColorBingo].Node.Active = colorBingo;
        ArrangePrizes();
        ShowRoom();
    }

    public void SetPotBalance(SPotBalanceSync pots)
    {
        foreach (var (type, label) in labels)
            label.SetPot(type == BingoPrizeType.ColorBingo ? pots.BalanceColorBingo : First(type));
        totalBalance = pots.Balances.Values.Sum(b => b is [var amount, ..] ? amount : 0);
        megaBingoScreen.SetBalance(totalBalance);
        ShowPot();

        long First(BingoPrizeType type) => pots.Balances.GetValueOrDefault(type) is [var amount, ..] ? amount : 0;
    }

    void ShowPot()
    {
        if (IsTogether) ShowPot(totalBalance, 0);
        else ShowPot(_superBingoManager.CurrentBalance.Value, _roomManager.GetCurrentRoom()?.JackpotLimit ?? 0);
        // Not every room saves for a super bingo.
        pot.Active = IsTogether || _roomManager.GetCurrentRoom() is not { JackpotLimit: <= 0 };
    }

    /// <param name="limit">With which a super bingo begins; 0 for a pot that isn't filled up.</param>
    void ShowPot(long amount, long limit)
    {
        superBingo.Text = CoinsExtensions.MoneyToString(amount) + (limit > 0 ? $" / {CoinsExtensions.MoneyToString(limit)}" : "");
        ArrangePot(filled: limit > 0);
        if (limit > 0) superBingoFill.Value = MathF.Min(1, (float)amount / limit);
    }

    void SetWinst(long amount) => winst.Text = CoinsExtensions.MoneyToString(amount, 2, optionalCents: true);

    public void Win(BingoPrizeType type, bool playerWon)
    {
        if (playerWon && Env.GetBoolean("ENABLE_FIREWORKS")) Orb.Game.Kit.Kit.Celebrate(fireworks, 90);
        if (labels.TryGetValue(type == BingoPrizeType.ExtraBingo ? BingoPrizeType.Bingo : type, out var label)) label.SetAnimated(true);
    }

    public void ShowWinners(SWinnersSync m)
    {
        if (labels.TryGetValue(m.Type, out var label)) label.SetWinners(m.Winners);
    }

    void StopWins()
    {
        foreach (var label in labels.Values) label.SetAnimated(false);
    }

    // ---- countdowns

    /// <summary>Cards are sold.</summary>
    public void ShowTimer()
    {
        if (IsTogether) UpdateBackground(withMegaBingo: true);
        stopWatch.SetVisible(!megaBingoScreen.Node.Active);
        stopWatch.SetTime(_gameManager.TimeLeft);
    }

    public void HideTimer() => stopWatch.SetVisible(false);

    void OnSecond(int seconds)
    {
        stopWatch.SetTime(seconds);
        if (IsTogether) megaBingoScreen.UpdateTime(seconds);
    }

    public void ShowFirstBallTimer(int seconds, string message)
    {
        firstBallHolder.Active = true;
        firstBallClock.TotalTime = seconds;
        firstBallClock.StartTimer();
        firstBallText.Text = message;
        UpdateBackground(withMegaBingo: false);
    }

    void HideFirstBallTimer() => firstBallHolder.Active = false;

    public void Clear()
    {
        StopWins();
        prizeTooltip.Node.Active = superbingoTooltip.Node.Active = false;
        foreach (var label in labels.Values) label.SetWinners([]);
        HideBalls();
        HideTimer();
        HideFirstBallTimer();
    }

    // ---- the room's theme

    [NotCopied] readonly Dictionary<Node, (int Turn, Node? Shown)> themed = [];

    public void UpdateTheme()
    {
        UpdateBackground(withMegaBingo: true);
        if (_gameManagerConfig is not { EnableRoomThemeLoad: true }) return;
        if (_gameManagerConfig.EnableThemeAnimations) Load(THEME_ANIMATIONS, animationsThemeContainer);
        Load(THEME_CANISTERFRONT, canisterFrontThemeContainer);
        Load(THEME_LOTTOLOGO, lottoLogoThemeContainer);
    }

    void UpdateBackground(bool withMegaBingo)
    {
        var room = _roomManager.GetCurrentRoom();
        var waits = withMegaBingo && IsTogether && room.StartTime + room.ShoppingSeconds - Epoch.Current >= 1;
        megaBingoScreen.Node.Active = waits;
        machine.Active = !waits;
        if (waits) megaBingoScreen.ShowRoom(room.IsPartyBingo);
        Load(waits ? THEME_TIMERBACKGROUND : THEME_BACKGROUND, themeContainer);
    }

    /// <summary>What the theme has of this name, else the game's own.</summary>
    void Load(string name, Node container)
    {
        var turn = themed.GetValueOrDefault(container).Turn + 1;
        Put(null);
        if (_gameManagerConfig.EnableRoomThemeLoad)
            _theme.LoadPrefab((found, _) =>
            {
                // A late one may belong to a room that the player has left.
                if (found != null && !Destroyed && themed[container].Turn == turn) Put(found);
            }, name);

        void Put(Node? view)
        {
            themed.GetValueOrDefault(container).Shown?.Destroy();
            var shown = view?.Clone() ?? Templates.Build("game/" + name);
            shown?.SetParent(container);
            themed[container] = (turn, shown);
        }
    }
}
