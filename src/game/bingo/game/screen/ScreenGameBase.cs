using System.Globalization;
using System.Numerics;
using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Prizes;
using Orb.Bingo.Room;
using Orb.Bingo.Sounds;
using Orb.Bingo.SuperBingo;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Game;

/// <summary>
/// The screen on which bingo is played. It shows one panel at a time, as the round goes on; the end of a round stands in
/// <c>ScreenGameBase.Wins.cs</c>. What only one presentation has is added by the class derived for it.
/// </summary>
public abstract partial class ScreenGameBase : Presenter<GamePanelBaseView>, IScreenBase, IInitializable, IDisposable
{
    const string DEFAULT_BACKGROUND_PATH = "game/", SCREEN_ANIMATION = "Animations";

    [Inject] protected readonly IGameManager _gameManager = null!;
    [Inject] protected readonly IBingoRoomManager _roomManager = null!;
    [Inject] protected readonly ICardsPanelManager _cardsPanelManager = null!;
    [Inject] protected readonly IPrizesManager _prizesManager = null!;
    [Inject] protected readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] protected readonly IWindowManager _windowManager = null!;
    [Inject] protected readonly IRoundSetup _roundSetup = null!;
    [Inject] protected readonly IFreeCardsManager _freeCardsManager = null!;
    [Inject] protected readonly ICollectionsManager _collectionsManager = null!;
    [Inject] protected readonly ICurrentUserExperienceWindowManager _experienceWindowManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly AssetBundleBingoSounds _bingoSounds = null!;
    [Inject] readonly GameManagerConfig _gameManagerConfig = null!;

    string? currentThemeId, currentPanelBackground, currentScreenBackground;
    bool bingoNotice = true, patternNotice = true;

    [Inject] protected ContentPane ContentPane { get; private set; } = null!;

    public event Action? OnHide;

    protected virtual string SCREEN_BACKGROUND => "Background";

    /// <summary>What is shown while cards are sold.</summary>
    protected virtual IGamePanelComponent SalePanel => _cardsPanelManager;

    public IGamePanelComponent? ActivePanel { get; protected set; }
    public virtual bool Initialized { get; protected set; }
    public virtual bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true, Node.InWorld: true };

    public virtual void Initialize()
    {
        _roundSetup.Add(RoundStep.FreeCards, SetRoundConfig);
        _messageSubscriber.Subscribe<SHighlightPatternSync>(HighlightPattern);
        _messageSubscriber.Subscribe<SShoppingWillStartInSync>(WaitingForNextRound);
        _messageSubscriber.Subscribe<SWaitingForSuperBingoRoundSync>(WaitForSuperBingo);
        SubscribeToWins();
    }

    public virtual void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _resultsScreenManager.OnAcceptedRoundResult -= OnAcceptedRoundResult;
    }

    // ---- the screen

    /// <summary>Elsewhere the round goes on in silence.</summary>
    protected void MuteGameSounds(bool mute)
    {
        _soundManager.SetMuted(mute, AudioGroup.SfxBingo);
        _soundManager.SetMuted(mute, AudioGroup.Announcement);
    }

    protected abstract GamePanelBaseView CreateView();

    /// <summary>Makes the view with its panels, once.</summary>
    public virtual void Init()
    {
        view = CreateView();
        _cardsPanelManager.Init();
        Initialized = true;
        _experienceWindowManager.TryShowLpsLevelUpDialog();
    }

    public virtual void Show() => ContentPane.ShowScreen(MainScreenType.GAME);
    public virtual void OnShow() => UpdateTheme();

    public virtual void Hide()
    {
        OnHide?.Invoke();
        ForceStopWinAnimations();
    }

    /// <summary>Covers the screen while a room is being entered.</summary>
    public virtual void SetLoadingScreenVisibility(bool visible) { }

    // Where rewards fly to, in the world; zero while there is no such place.
    public virtual Vector2 CoinsFlightPoint => default;
    public virtual Vector2 HourlyGiftPoint => default;
    public virtual Vector2 LevelPoint => default;
    public virtual Vector2 UnlockPoint => default;
    public virtual Vector2 CollectionPoint => default;

    /// <summary>Shows the player's new level.</summary>
    public virtual void UpdateUserPanelLevel() { }
    public virtual string TrackerPhaseName => "";

    // For presentations that have a use for them.
    public virtual void Clear() { }
    public virtual void PostReloadingActions() { }
    public virtual void SetBingoColor(int color) { }
    public virtual void SetSBLimitIntoExplanationDialog() { }
    public virtual void ShowExplanationWinnersDialog() { }
    public virtual void StartShoppingTimer() { }
    public virtual void HideFinalScreen(bool resetCards) { }
    public virtual void Disco(Msg m) { }

    // ---- panels

    protected virtual void ShowComponentPanel(IGamePanelComponent panel, bool forceUpdate = false)
    {
        if (panel != ActivePanel || forceUpdate)
        {
            if (ActivePanel != null && panel != ActivePanel && ContentPane.IsScreenGameVisible)
                ScreenFade.Begin(World.Current, static () => false);
            ActivePanel?.Hide();
            ActivePanel = panel;
            panel.Show();
            OrbLog.Log(LogType.Game, "Showing GamePanelComponent {0}", panel.GetType().Name);
        }
        UpdateTheme();
    }

    /// <summary>Cards are for sale.</summary>
    public virtual void ShowShoppingPanel()
    {
        _prizesManager.ResetPrizes();
        ShowComponentPanel(SalePanel);
        _collectionsManager.HideDialogShare();
        if (_windowManager.GetActiveWindow()?.Controller is not WindowLevelUpController && _roomManager.GetCurrentRoom() is { } room)
            _experienceWindowManager.TryShowHigherRoomDialog(room.JoinPrice, room.MaxLevel, room.MinLevel);
    }

    /// <summary>Balls are drawn. Whoever has no card may still look on.</summary>
    public virtual void ShowGamePanel()
    {
        CheckShowFirstBallDelayTimer();
        ShowComponentPanel(_gameManager.BoughtCardsCount.Value > 0 ? _cardsPanelManager : SalePanel);
    }

    public virtual void CheckShowFirstBallDelayTimer() { }
    public virtual void ShowWaitingForPlayersPanel() { }
    public virtual void ShowWaitingForNextRoundPanel(int seconds) { }
    public virtual void ShowWaitingForSuperBingoPanel() => ShowWaitingForPlayersPanel();

    /// <summary>The round is over, and perhaps its results follow.</summary>
    public virtual void ShowWaitingForResultPanelHide() { }

    protected virtual void WaitingForNextRound(SShoppingWillStartInSync m)
    {
        if (Env.GetInt("NEXT_ROUND_COOLDOWN", 10) <= 0 || IsWinAnimationCurrentlyPlaying || m.Seconds <= 0) return;
        _gameManager.SetTimer(m.Seconds, start: false, isShoppingStarted: false);
        ShowWaitingForNextRoundPanel(m.Seconds);
    }

    void WaitForSuperBingo(SWaitingForSuperBingoRoundSync m)
    {
        if (Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_END) Env.GetClient().SetState(Protocol.STATE_GAME_ENTRANCE);
        HideFinalScreen(resetCards: false);
        ShowWaitingForSuperBingoPanel();
    }

    // ---- a new round

    Task SetRoundConfig(RoundConfigSync m)
    {
        _freeCardsManager.SetFreeCardCondition(m.FreeCardsPackSize, m.FreeCardsPerPack);
        SetLoadingScreenVisibility(false);
        if (m.HowManyTimesSameCardCanBeDealed >= 0) Env.Put("HOW_MANY_TIMES_SAME_CARD_CAN_BE_DEALED", m.HowManyTimesSameCardCanBeDealed);
        ForceStopWinAnimations();
        return Task.CompletedTask;
    }

    protected virtual void RoundReset()
    {
        _gameManager.BoughtCardsCount.OnNext(0);
        bingoNotice = patternNotice = true;
        Env.GetClient().PersonalRoundResultMsg = null;
        ResetWins();
        _cardsPanelManager.SetCardsClickable(true);
    }

    /// <summary>One card has come close; the player hears it the first time.</summary>
    void HighlightPattern(SHighlightPatternSync m)
    {
        var isPattern = m.Pattern?.Contains('0') == true;
        ref var notice = ref isPattern ? ref patternNotice : ref bingoNotice;
        if (notice) _bingoSounds.PlayGameSound(isPattern ? "pattern_2_balls_left" : "bingo_3_balls_left");
        notice = false;
    }

    // ---- the room's theme

    protected virtual void UpdateTheme()
    {
        var theme = (_roomManager.GetCurrentRoom()?.ThemeId ?? 0).ToString(CultureInfo.InvariantCulture);
        if (theme != currentThemeId) (currentThemeId, currentPanelBackground, currentScreenBackground) = (theme, null, null);
        if (ActivePanel is not { } panel) return;
        if (panel.Background != currentPanelBackground)
        {
            currentPanelBackground = panel.Background;
            var folder = string.IsNullOrEmpty(panel.DefaultThemeBackgroundPath)
                ? DEFAULT_BACKGROUND_PATH
                : panel.DefaultThemeBackgroundPath;
            panel.UpdateBackground(panel.Background, folder, _gameManagerConfig.EnableRoomThemeLoad);
            panel.UpdateAnimations(panel.Animation, _gameManagerConfig.EnableRoomThemeLoad);
        }
        var screen = string.IsNullOrEmpty(panel.ScreenGameBackground) ? SCREEN_BACKGROUND : panel.ScreenGameBackground;
        if (screen == currentScreenBackground) return;
        currentScreenBackground = screen;
        view!.UpdateBackground(screen, DEFAULT_BACKGROUND_PATH);
        view.UpdateAnimations(string.IsNullOrEmpty(panel.ScreenGameAnimation) ? SCREEN_ANIMATION : panel.ScreenGameAnimation);
    }
}
