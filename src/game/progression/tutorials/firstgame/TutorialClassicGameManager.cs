using System.Collections;
using Orb.Bingo.Card;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Analytics.UserSession.FTUE;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Window.Confirmation;
using Orb.Bingo.Winners;
using Orb.Common.CurrentUser;
using Orb.Common.Gift.Welcome;
using Orb.Common.SoundEngine;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using SLoadedSync = Orb.Common.Client.SLoadedSync;

namespace Orb.Bingo.Tutorial.ClassicGame;

public enum LogType { TutorialClassicGame = 0 }

/// <summary>
/// Plays the first game with a new player by a script: the real panels, and messages as if a server had sent them. Where he does
/// nothing, a hand shows what to do, and then the game does it itself.
/// </summary>
public class TutorialClassicGameManager : ITutorialClassicGameManager, IClearable
{
    const int ConfirmationWidth = 600;

    /// <summary>A line is celebrated in less time than a newcomer needs for what the host says.</summary>
    const double ReadingTime = 3;

    // Halves are steps in which the hand points.
    const float Idle = 0, Welcome = 1, Buying = 2, BuyingHand = 2.5f, Bought = 3, Daubing = 4, DaubingHand = 4.5f, DaubingDiagonal = 5,
        DiagonalHand = 5.5f, WonDiagonal = 6, DaubingBingo = 7, BingoHand = 7.5f, WonBingo = 8, Completed = 9, Over = 10;

    static readonly OrderedDictionary<int, string> _stepToEventSubType = new()
    {
        [0] = "tutorial_start", [1] = "welcome", [2] = "buy_fake_card", [4] = "daub_card", [5] = "win_diagonal", [7] = "win_bingo",
        [9] = "tutorial_complete",
    };

    [Inject] readonly TutorialClassicGameConfig _config = null!;
    [Inject] readonly TutorialClassicGameUserConfig _userConfig = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IMessageSyncSender _syncSender = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly Lazy<ICardsPanelManager> _cardsPanelManager = null!;
    [Inject] readonly Lazy<ILeaveRoomManagerMobile> _leaveRoomManager = null!;
    [Inject] readonly Lazy<IWelcomeGiftManager> _welcomeGiftManager = null!;
    [Inject] readonly Lazy<ITutorialSessionTrackingManager> _sessionTracking = null!;

    WindowTutorialClassicGameController? _tutorialRoom;
    FirstGameCard _card = new();
    Action? _resumeAction;
    float _currentStep;
    bool _onPause, _daubedAutomatic, _wonDiagonalAutomatic, _wonBingoAutomatic;
    long _won;

    /// <summary>What still waits from an earlier run has nothing to do with this one.</summary>
    int _run;

    public bool TutorialRunning { get; private set; }

    public bool CanStartTutorial => _config.Enabled && _experienceManager.GetLevelExperienceData().Level <= 1
        && !_userConfig.GameCoreTutorialCompleted.Value;

    // ---- start and end

    public void StartTutorial()
    {
        if (TutorialRunning) return;
        TutorialRunning = true;
        _run++;
        _currentStep = Idle;
        _card = new();
        _onPause = false;
        _resumeAction = null;
        _won = 0;
        _daubedAutomatic = _wonDiagonalAutomatic = _wonBingoAutomatic = false;
        _leaveRoomManager.Value.CanShowPopup = false;
        _leaveRoomManager.Value.LeaveRoomTriggered += OnLeaveRoomClick;
        _soundManager.SetMuted(false, AudioGroup.Announcement);
        _signalSubscriber.Subscribe<BuyCardsSignal>(BoughtCards);
        _signalSubscriber.Subscribe<WelcomeGiftReceivedSignal>(OnGiftReceived);
        _messageSubscriber.Subscribe<CScratchNotify>(Scratched);
        _messageSubscriber.Subscribe<SUpdateCardSync>(CardUpdated);
        _messageSubscriber.Subscribe<SLoadedSync>(OnReloaded);
        _tutorialRoom = _windowManager.Open<WindowTutorialClassicGameController>();
        if (_tutorialRoom == null)
        {
            StopTutorial(skip: true);
            return;
        }
        _tutorialRoom.ShowEndEvent += OnRoomShown;
        _tutorialRoom.Gone += OnRoomGone;
    }

    /// <summary>It also comes back from behind other windows.</summary>
    void OnRoomShown(IWindowController room)
    {
        if (TutorialRunning && _currentStep == Idle) StartWelcome();
    }

    public void StopTutorial(bool skip)
    {
        if (!TutorialRunning)
        {
            OrbLog.LogWarning(LogType.TutorialClassicGame, "Can't stop tutorial. It is not is running.");
            return;
        }
        if (skip)
        {
            var signal = _signalSender.GetSignal<ClassicGameTutorialSkippedSignal>();
            signal.EventSubType = GetCurrentStepLabel();
            _signalSender.Send(signal);
        }
        else _signalSender.SendEmpty<ClassicGameTutorialCompletedSignal>();
        _userConfig.GameCoreTutorialCompleted.Value = true;
        End();
        _sessionTracking.Value.PrepareTutorialSessionTracking(skip);
        _signalSender.SendEmpty<ClassicGameTutorialStepPassedSignal>();
    }

    void End()
    {
        _currentStep = Over;
        TutorialRunning = false;
        _onPause = false;
        _resumeAction = null;
        _run++;
        _leaveRoomManager.Value.CanShowPopup = true;
        _leaveRoomManager.Value.LeaveRoomTriggered -= OnLeaveRoomClick;
        _soundManager.SetMuted(true, AudioGroup.Announcement);
        _signalSubscriber.Unsubscribe<BuyCardsSignal>(BoughtCards);
        _signalSubscriber.Unsubscribe<WelcomeGiftReceivedSignal>(OnGiftReceived);
        _messageSubscriber.Unsubscribe<CScratchNotify>(Scratched);
        _messageSubscriber.Unsubscribe<SUpdateCardSync>(CardUpdated);
        _messageSubscriber.Unsubscribe<SLoadedSync>(OnReloaded);
        _tutorialRoom?.EndGame();
        _tutorialRoom = null;
    }

    /// <summary>The player has signed out or was sent away: he finds the game again at his next sign-in.</summary>
    public void Clear()
    {
        if (!TutorialRunning) return;
        CloseRoom();
        End();
    }

    void CloseRoom()
    {
        if (_tutorialRoom is not { } room) return;
        room.Gone -= OnRoomGone;
        room.Close();
    }

    /// <summary>Somebody else has closed the room. The player must get on all the same.</summary>
    void OnRoomGone()
    {
        if (TutorialRunning) StopTutorial(skip: true);
    }

    void CompleteTutorial(IWindowController dialog) => Leave(skip: false);
    void SkipTutorial() => Leave(skip: true);

    void Leave(bool skip)
    {
        if (!TutorialRunning) return;
        // First of all: whatever comes next would lie on the room, and close with it.
        CloseRoom();
        StopTutorial(skip);
    }

    string GetCurrentStepLabel()
    {
        var index = (int)_currentStep;
        foreach (var (step, label) in _stepToEventSubType)
            if (index >= 0 && index <= step)
                return label;
        OrbLog.LogWarning(LogType.TutorialClassicGame, "Can't get label from incorrect index: " + index);
        return "";
    }

    // ---- leaving

    void OnLeaveRoomClick()
    {
        if (_onPause) return;
        _onPause = true;
        var window = _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = Text("LB_TUTORIAL_EXIT_CONFIRMATION_DESCRIPTION"), Width = ConfirmationWidth,
            Buttons =
            [
                new() { Label = Text("LB_CONTINUE") },
                new() { Label = Text("LB_EXIT"), Color = ConfirmationButtonColor.Red, Action = SkipTutorial },
            ],
        });
        // However it closes, the game goes on, but not before a wish to leave was heard.
        if (window == null) Resume();
        else window.OnCloseEvent += _ => Delay.Call(0, Resume);
    }

    void Resume()
    {
        _onPause = false;
        var due = _resumeAction;
        _resumeAction = null;
        due?.Invoke();
    }

    void GoOn(Action next)
    {
        if (_onPause) _resumeAction = next;
        else next();
    }

    // ---- the steps

    /// <summary>Goes on after a time, unless the player has been quicker.</summary>
    void Wait(int seconds, Action next) => Routines.Run(Waiting(seconds, next, _run, _currentStep));

    IEnumerator Waiting(int seconds, Action next, int run, float step)
    {
        yield return Engine.Wait.Seconds(seconds);
        if (run == _run && step == _currentStep) GoOn(next);
    }

    void Enter(float step, string? text = null)
    {
        _currentStep = step;
        if (text != null) _tutorialRoom!.CreateTooltip(Text(text));
        Point();
    }

    string Text(string key) => _localizationManager.GetTextValue(key);

    /// <summary>To what the player is to press now.</summary>
    void Point()
    {
        var room = _tutorialRoom!;
        room.StopPointing();
        if (_currentStep < Bought) room.ArrowPointAtBuyCard();
        if (_currentStep == BuyingHand) room.PointAtBuyCard();
        if (Drawn is not { } draw) return;
        SendNearlyWon(draw);
        room.CreateCellArrowPointer(draw.Cell);
        if (_currentStep is DaubingHand or DiagonalHand or BingoHand) room.CreateCellHandPointer(draw.Cell);
    }

    /// <summary>The ball that waits for the player.</summary>
    FirstGameCard.Draw? Drawn => _currentStep switch
    {
        Daubing or DaubingHand => FirstGameCard.First,
        DaubingDiagonal or DiagonalHand => FirstGameCard.Diagonal,
        DaubingBingo or BingoHand => FirstGameCard.Bingo,
        _ => null,
    };

    void StartWelcome()
    {
        _signalSender.SendEmpty<ClassicGameTutorialStartedSignal>();
        Enter(Welcome, "LB_TUTORIAL_TOOLTIP_WELCOME_MESSAGE");
        Wait(_config.TutorialWelcomeMessageTimer, () =>
        {
            Report<ClassicGameTutorialWelcomeStepSignal>(automatic: true);
            StartBuying();
        });
    }

    void StartBuying()
    {
        Enter(Buying, "LB_TUTORIAL_TOOLTIP_BUYING_MESSAGE");
        Wait(_config.TutorialBuyingTimerLimit, () =>
        {
            Enter(BuyingHand);
            Wait(_config.TutorialHandAnimationTimer, () =>
            {
                Report<ClassicGameTutorialBoughtFakeCardSignal>(automatic: true);
                StartCard();
            });
        });
    }

    void BoughtCards(BuyCardsSignal signal)
    {
        if (_currentStep >= Bought) return;
        if (_currentStep == Welcome) Report<ClassicGameTutorialWelcomeStepSignal>(automatic: true);
        Report<ClassicGameTutorialBoughtFakeCardSignal>(automatic: false);
        StartCard();
    }

    void StartCard()
    {
        // It wasn't one that he paid for.
        _gameUserConfig.FirstCardBoughtAlready.Value = false;
        SettingCard();
        _tutorialRoom!.ShowCardsPanel();
        _tutorialRoom.CloseTooltip();
        Enter(Bought);
        Wait(_config.TutorialDelayAfterBuyingCard, () =>
            StartDaubing(Daubing, _config.TutorialDaubingTimerLimit, () => _daubedAutomatic = true));
    }

    /// <summary>Draws the next ball. Whoever doesn't daub it sees the hand, and then the number daubed.</summary>
    void StartDaubing(float step, int limit, Action daubsItself)
    {
        Enter(step, "LB_TUTORIAL_TOOLTIP_DAUBING_MESSAGE");
        var draw = Drawn!;
        DrawBall(draw.Ball);
        Wait(limit, () =>
        {
            Enter(step + .5f);
            Wait(_config.TutorialHandAnimationTimer, () =>
            {
                daubsItself();
                _cardsPanelManager.Value.Scratch(draw.Row, draw.Column, FirstGameCard.Id);
            });
        });
    }

    /// <summary>What the server does in a real game.</summary>
    void Scratched(CScratchNotify request)
        => _syncSender.Send(new SUpdateCardSync { Id = request.CardId, X = request.X, Y = request.Y });

    void CardUpdated(SUpdateCardSync update)
    {
        if (Drawn is not { } draw || (update.X, update.Y) != (draw.Row, draw.Column)) return;
        _card.Daub(draw);
        switch (_currentStep)
        {
            case < DaubingDiagonal:
                Report<ClassicGameTutorialDaubedCardSignal>(_daubedAutomatic);
                StartDaubing(DaubingDiagonal, _config.TutorialDiagonalTimerLimit, () => _wonDiagonalAutomatic = true);
                break;
            case < WonDiagonal:
                Report<ClassicGameTutorialWonDiagonalSignal>(_wonDiagonalAutomatic);
                Enter(WonDiagonal, "LB_TUTORIAL_TOOLTIP_WINNING_DIAGONAL_MESSAGE");
                _cardsPanelManager.Value.ClearHighlight();
                FakeWinning(BingoPrizeType.DiagonalRL, (long)_tutorialRoom!.DiagonalPrize,
                    () => StartDaubing(DaubingBingo, _config.TutorialBingoTimerLimit, () => _wonBingoAutomatic = true));
                SendPots((long)_tutorialRoom.BingoPrize);
                break;
            case < WonBingo:
                Report<ClassicGameTutorialWonBingoSignal>(_wonBingoAutomatic);
                Enter(WonBingo, "LB_TUTORIAL_TOOLTIP_WINNING_BINGO_MESSAGE");
                FakeWinning(BingoPrizeType.Bingo, (long)_tutorialRoom!.BingoPrize, ShowCompleted);
                SendPots(0);
                break;
        }
    }

    void ShowCompleted()
    {
        _tutorialRoom!.CloseTooltip();
        Enter(Completed);
        if (_windowManager.Open<WindowTutorialClassicGameCompletedController>() is { } dialog) dialog.OnCloseEvent += CompleteTutorial;
        else Leave(skip: false);
    }

    void Report<T>(bool automatic) where T : ClassicGameTutorialAutomaticSignal
    {
        var signal = _signalSender.GetSignal<T>();
        signal.Automatic = automatic;
        _signalSender.Send(signal);
    }

    // ---- what a server would send, in new messages: those of the bus still hold what real rounds have brought

    void SettingCard() => _syncSender.Send(_card.Deal());
    void DrawBall(sbyte number) => _syncSender.Send(new SBallSync { Ball = number });

    void SendNearlyWon(FirstGameCard.Draw draw)
    {
        if (FirstGameCard.Prize(draw) is { } cells)
            _syncSender.Send(new SHighlightPatternSync { Id = FirstGameCard.Id, Pattern = cells });
    }

    void SendPots(long bingo) => _syncSender.Send(new SPotBalanceSync { Balances = new() { [BingoPrizeType.Bingo] = [bingo] } });

    void FakeWinning(BingoPrizeType type, long value, Action next)
    {
        _won += value;
        TakeOutOfGift(value);
        _syncSender.Send(new SWinnersSync
        { Type = type, Winners = [new() { Name = _currentUserManager.Me.Name, CoinsWon = value, NumOfCards = 1 }] });
        Routines.Run(Celebrate(type, value, next, _run));
    }

    /// <summary>The prizes come out of the welcome gift, which the player's coins contain already.</summary>
    void TakeOutOfGift(long value)
    {
        if (_welcomeGiftManager.Value.WelcomeGift is not { } gift) return;
        gift.Credits -= value;
        gift.PlayerBalance += value;
    }

    /// <summary>After a lost connection the server tells of the whole gift again.</summary>
    void OnGiftReceived(WelcomeGiftReceivedSignal signal) => TakeOutOfGift(_won);

    IEnumerator Celebrate(BingoPrizeType type, long value, Action next, int run)
    {
        // By itself: whatever happens to it, the game goes on.
        var animation = Routines.Run(_cardsPanelManager.Value.PlayWinAnimation(type, value, [FirstGameCard.Id], isInTutorial: true));
        yield return Engine.Wait.Seconds(ReadingTime);
        yield return animation;
        if (run == _run) GoOn(next);
    }

    /// <summary>After a lost connection all cards are gone.</summary>
    void OnReloaded(SLoadedSync message) => SetUpAgain(_run).ReportFailure();

    async Task SetUpAgain(int run)
    {
        await _tutorialRoom!.SetUpRound();
        if (run != _run || _currentStep is Idle or >= Completed) return;
        if (_currentStep >= Bought)
        {
            SettingCard();
            _tutorialRoom.ShowCardsPanel();
        }
        else _tutorialRoom.ShowBuyPanel();
        Point();
    }
}
