using System.Numerics;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Shop;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Game;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit.Recipes;
using R3;
using BingoColor = Orb.Bingo.Bet.WindowBetController.BingoColor;

namespace Orb.Bingo.Bet;

public class BetManager : IBetManager
{
    const int NoBet = -1;

    readonly BetConfig config;
    readonly IBetFactory factory;
    readonly IGameManager round;
    readonly IWindowManager windows;
    readonly ICurrentUserExperienceManager experience;
    readonly ILocalizationManager texts;
    readonly ISignalSubscriber signals;
    readonly IMessageSubscriber messages;
    readonly IDisposable cards;

    [Inject] readonly Lazy<IShopManagerBase> shop = null!;

    BingoBetConfig? offer;
    WindowBetController? window;
    BetButton? button;
    BetBall? ball;
    (int Id, BingoColor Color, Vector2 Position, Vector2 FrameSize) current = (NoBet, default, default, default);
    bool confirmedByButton, accepted;

    public BetManager(BetConfig config, IBetFactory factory, IGameManager round, IWindowManager windows,
        ICurrentUserExperienceManager experience, ILocalizationManager texts,
        ISignalSubscriber signals, IMessageSubscriber messages)
    {
        this.config = config;
        this.factory = factory;
        this.round = round;
        this.windows = windows;
        this.experience = experience;
        this.texts = texts;
        this.signals = signals;
        this.messages = messages;
        signals.Subscribe<ShowUnlockDialogSignal>(ShowUnlocked);
        signals.Subscribe<ScreenChangeSignal>(OnScreenChange);
        signals.Subscribe<StateChangeSignal>(OnStateChange);
        signals.Subscribe<FirstBallFinishedRollingSignal>(OnFirstBall);
        signals.Subscribe<BetWinAnimationFinishedSignal>(OnWinnersShown);
        messages.Subscribe<SRoundConfigSync>(OnRoundConfig);
        messages.Subscribe<SNinetyBallRoundConfigSync>(OnRoundConfig);
        messages.Subscribe<SBingoBetBetAcceptedSync>(OnAccepted);
        messages.Subscribe<SBingoBetRefusedSync>(OnRefused);
        messages.Subscribe<SBingoBetWinnersSync>(OnWinners);
        messages.Subscribe<AutoOpen.SLoadedSync>(OnLoaded);
        messages.Subscribe<SRoundResultSync>(OnRoundResult);
        messages.Subscribe<SJoinSuccessfulSync>(OnJoined);
        cards = round.BoughtCardsCount.Subscribe(_ => UpdateAvailability());
        experience.LevelUp += OnLevelUp;
    }

    public void Dispose()
    {
        cards.Dispose();
        experience.LevelUp -= OnLevelUp;
        signals.UnsubscribeAll(this);
        messages.UnsubscribeAll(this);
    }

    public event Action<bool>? BetSet, BetAvailable, OnUnlockEvent;

    // ---- who may bet, and when

    int Level => experience.GetLevelExperienceData().Level;
    public bool IsLockedByLevel => config.UnlockLevel >= 2 && Level < config.UnlockLevel;

    BetTypeConfig? Offered => offer?.bets?.FirstOrDefault();
    internal bool IsBetAllowed
        => Env.GetClient().StateId != Protocol.STATE_GAME_YOU_MOVE && config.EnableBingoBet && Offered != null && !accepted;

    void UpdateAvailability() => BetAvailable?.Invoke(round.BoughtCardsCount.Value > 0 && IsBetAllowed && !confirmedByButton);

    void OnLevelUp(int level) => OnUnlockEvent?.Invoke(IsLockedByLevel);

    void ShowUnlocked(ShowUnlockDialogSignal signal)
    {
        if (config.UnlockLevel < 2 || experience.GetLastClaimedLevel() != config.UnlockLevel) return;
        windows.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters
        {
            Title = Text("LB_FEATURE_UNLOCKED"), Info = Text("LB_BINGO_BET_UNLOCKED_INFO"), ButtonConfirmText = Text("LB_OK"),
        });
    }

    void ShowLocked() => windows.Open<WindowFeatureUnlockDialogController>(new WindowFeatureUnlockParameters
    {
        Title = Text("LB_BINGO_BET"), ButtonConfirmText = Text("LB_OK"), IsUnlock = false,
        Info = Text("LB_FEATURE_UNLOCKED_AT").Replace("<level>", $"<b>{config.UnlockLevel}</b>")
            .Replace("<feature>", $"<b>{Text("LB_BINGO_BET")}</b>"),
    });

    string Text(string key) => texts.GetTextValue(key);

    // ---- the bet

    public BetButton CreateBetButton(Node holder)
    {
        button?.Dispose();
        button.Live()?.Node.Destroy();
        button = factory.CreateBetButton(holder);
        button.Init(this, config);
        return button;
    }

    public void CreateBetBall(Node holder)
    {
        ball.Live()?.Node.Destroy();
        ball = factory.CreateBetBall(holder);
        ball.SetHidden();
    }

    public void ShowDialogBet()
    {
        if (IsLockedByLevel) ShowLocked();
        else if (Offered is { } type)
            window = windows.Open<WindowBetController>(new WindowBetParameters
            { Time = round.TimeLeft, BetConfig = type, NinetyBall = IsNinetyBall });
    }

    bool IsNinetyBall => round.GameMode.Value == GameMode.NinetyBall;

    public void HideDialogBet() => current.Id = NoBet;

    public void ConfirmBet(int id, BingoColor color, Vector2 ballPosition, Vector2 frameSize)
    {
        current = (id, color, ballPosition, frameSize);
        confirmedByButton = true;
        BetAvailable?.Invoke(false);
    }

    void OnAccepted(SBingoBetBetAcceptedSync m)
    {
        accepted = true;
        window?.Setup(m.Type, m.Value);
        if (!confirmedByButton)
        {
            // A bet from before the connection was lost.
            (current.Id, current.Color) = (m.Value, IsNinetyBall ? BingoColor.B : (BingoColor)Ball.Column(m.Value));
            BetAvailable?.Invoke(false);
            CheckForSetBet();
            return;
        }
        BetSet?.Invoke(true);
        ball.Live()?.StartBet(current.Id, IsNinetyBall, current.Position, current.FrameSize, window != null, animate: true);
        CloseWindow();
    }

    void OnRefused(SBingoBetRefusedSync m)
    {
        confirmedByButton = false;
        current.Id = NoBet;
        CloseWindow();
        UpdateAvailability();
        if (m.Reason == BingoProtocol.S_BINGO_BET_NOT_ENOUGH_MONEY) shop.Value.ShowShopOutOfMoney(null, null);
    }

    void CloseWindow()
    {
        window?.Close();
        window = null;
    }

    /// <summary>Lays the ball of an accepted bet into the tube again.</summary>
    void CheckForSetBet()
    {
        if (accepted && current.Id > 0)
        {
            BetSet?.Invoke(true);
            ball.Live()?.StartBet(current.Id, IsNinetyBall, current.Position, current.FrameSize, isWindowOpen: false, animate: false);
            return;
        }
        BetSet?.Invoke(false);
        ball.Live()?.SetHidden();
    }

    // ---- the round

    void OnRoundConfig(RoundConfigSync m)
    {
        offer = m.BingoBetConfig;
        CheckForSetBet();
        UpdateAvailability();
    }

    void OnScreenChange(ScreenChangeSignal signal)
    {
        if (typeof(ScreenGameBase).IsAssignableFrom(signal.ScreenType)) CheckForSetBet();
    }

    /// <summary>With the first ball it is too late. The server may be quicker than the countdown in the window.</summary>
    void OnStateChange(StateChangeSignal signal)
    {
        if (signal.StateId != Protocol.STATE_GAME_YOU_MOVE) return;
        BetAvailable?.Invoke(false);
        CloseWindow();
    }

    void OnLoaded(AutoOpen.SLoadedSync m) => UpdateAvailability();
    void OnWinners(SBingoBetWinnersSync m)
    {
        if (ball.Live() is { } b) b.WinnersInfo = m.Clone();
    }
    void OnFirstBall(FirstBallFinishedRollingSignal signal)
    {
        if (accepted && signal.Ball is { } first) ball.Live()?.PlayResultAnimation(first);
    }

    void OnWinnersShown(BetWinAnimationFinishedSignal signal)
    {
        (confirmedByButton, accepted) = (false, false);
        BetSet?.Invoke(false);
    }

    void OnRoundResult(SRoundResultSync m) => Reset();
    void OnJoined(SJoinSuccessfulSync m) => Reset();

    public void Reset()
    {
        BetAvailable?.Invoke(false);
        ball.Live()?.Reset();
        (confirmedByButton, accepted) = (false, false);
    }
}
