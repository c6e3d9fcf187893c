using Orb.Bingo.Casino.Download;
using Orb.Bingo.Casino.Settings;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main.casino;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using R3;
using SLoadedSync = Orb.Bingo.AutoOpen.SLoadedSync;

namespace Orb.Bingo.Casino;

public enum LogType { Casino = 0 }

/// <summary>
/// Leads into the side games and out of them. One presenter of each game lives for good. Games open in the window of their list, beside
/// the running round.
/// </summary>
public class CasinoManager : ICasinoManager, IClearable, IDisposable
{
    const double PauseBeforeShow = .1, Surprise = .5;

    [Inject] readonly CasinoConfig _casinoConfig = null!;
    [Inject] protected ContentPane Pane { get; private set; } = null!;
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICasinoDownloadManager _casinoDownloadManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _bingoRoomsFilterManager = null!;
    [Inject] readonly IBingoRoomManager _bingoRoomManager = null!;
    [Inject] protected readonly IWindowManager _windowManager = null!;
    [Inject] protected readonly ICurrentUserExperienceWindowManager _currentUserExperienceWindowManager = null!;
    [Inject] readonly ISoundManager _soundManager = null!;

    readonly Container _container;
    readonly ISignalSubscriber _signals;
    readonly IMessageSubscriber _messages;
    readonly Dictionary<int, CasinoGame> _games = [];
    IReadOnlyList<ICasinoGameConfig>? _configs;
    WindowMinigamesListController? _miniGamesListController;

    public CasinoManager(Container container, ISignalSubscriber signals, IMessageSubscriber messages)
    {
        (_container, _signals, _messages) = (container, signals, messages);
        signals.Subscribe<ShowUnlockDialogSignal>(ShowUnlockDialogs);
        messages.Subscribe<SLoadedSync>(OnLoaded);
        signals.Subscribe<ScreenChangeSignal>(OnScreenChange);
    }

    public virtual void Dispose()
    {
        _signals.UnsubscribeAll(this);
        _messages.UnsubscribeAll(this);
    }

    public event Action? CloseCasinoWindow;
    public CasinoGame? CurrentGame { get; private set; }
    public bool GameStarted => CurrentGame != null;
    public bool IsPutAside => Window is { IsMinimized: true };
    public int CurrentGameId { get; private set; }
    public int CurrentSlotId { get; private set; }
    public ReactiveProperty<bool> IsAutoSpinEnabled { get; } = new(false);

    int Level => _currentUserExperienceManager.GetLevelExperienceData().Level;

    // ---- which games there are

    /// <summary>Any other machine is taken for the mini machine.</summary>
    protected ICasinoGameConfig? GetCasinoGameConfig(int gameId, int slotId)
    {
        _configs ??= _container.All<ICasinoGameConfig>();
        if (gameId != CasinoSettings.Slots) slotId = 0;
        else if (slotId is not (3 or 13)) slotId = 14;
        return _configs.FirstOrDefault(c => c.GameId == gameId && c.SubTypeId == slotId);
    }

    public bool HasGame(int gameId, int slotId)
        => Binding(gameId) != null && GetCasinoGameConfig(gameId, slotId) is { IsSupportedByPlatform: true };
    CasinoGameBinding? Binding(int gameId) => _container.All<CasinoGameBinding>().FirstOrDefault(b => b.GameId == gameId);

    public bool IsLockedByLevel => Level < _casinoConfig.EnableCasinoGamesMinLevel;

    public bool IsGameLockedByLevel(int gameId, int slotId) =>
        _casinoConfig.EnableCasinoGamesLockedByLevel && GetCasinoGameConfig(gameId, slotId) is { UnlockLevel: >= 2 and var unlock }
        && Level < unlock;

    // ---- opening

    public async Task<bool> TryShowCasinoGame(int gameId, int slotId = 0, CancellationTokenSource? cancellation = null)
    {
        if (!HasGame(gameId, slotId)) return Refuse("IsCasinoGameSupportedByPlatform");
        if (IsGameLockedByLevel(gameId, slotId))
        {
            ShowLockedDialog(gameId, slotId);
            return false;
        }
        if (!await _casinoDownloadManager.DownloadGame(gameId, slotId)) return Refuse("DownloadGame");
        if (cancellation is { IsCancellationRequested: true }) return false;
        await _casinoDownloadManager.PrepareGameForPlaySession(gameId, slotId);
        await Pause(PauseBeforeShow);
        if (cancellation is { IsCancellationRequested: true } || !GoToPlace()) return false;
        Show(gameId, slotId);
        return true;

        bool Refuse(string reason)
        {
            OrbLog.Log(LogType.Casino, LogLevel.Debug, "{0} = false, gameId:{1} slotsTypeId:{2}", reason, gameId, slotId);
            return false;
        }
    }

    internal static Task Pause(double seconds)
    {
        var over = new TaskCompletionSource();
        Delay.Call(seconds, over.SetResult);
        return over.Task;
    }

    void Show(int gameId, int slotId)
    {
        (CurrentGameId, CurrentSlotId) = (gameId, slotId);
        if (!_games.TryGetValue(gameId, out var game) || !game.View.Exists())
        {
            game = _games[gameId] = Binding(gameId)!.Create(_container, slotId);
            if (game is Slots.Slots slots) slots.AutoSpinToggledEvent += IsAutoSpinEnabled.OnNext;
        }
        if (gameId == CasinoSettings.Slots) game.setSubType(slotId);
        Follow(game, false);
        Follow(game, true);
        game.Initialize();
        game.Show();
    }

    void Follow(CasinoGame game, bool on)
    {
        game.ShowMinigamesEvent -= OpenGamesOverview;
        game.GameLoadedEvent -= OnGameLoaded;
        game.CloseButtonClicked -= OnCloseClicked;
        if (!on) return;
        game.ShowMinigamesEvent += OpenGamesOverview;
        game.GameLoadedEvent += OnGameLoaded;
        game.CloseButtonClicked += OnCloseClicked;
    }

    /// <summary>Brings the player to where games open. False when he can't go there.</summary>
    protected virtual bool GoToPlace()
    {
        if (Pane.IsScreenGameVisible) return true;
        _bingoRoomsFilterManager.JoinRoom(_bingoRoomManager.GetCurrentRoom(), needToSwitchRoom: false,
            hideGlassPane: true, callBackOnFalse: true);
        return Pane.IsScreenGameVisible;
    }

    protected virtual void OnGameLoaded() => _windowManager.CloseWindows("System");

    void OnCloseClicked(CasinoGame game)
    {
        game.CloseButtonClicked -= OnCloseClicked;
        CloseCasinoWindow?.Invoke();
    }

    public void StartGame(CasinoGame? game, CasinoScreenType? screen)
    {
        if (CurrentGame != game) CurrentGame?.Leave();
        CurrentGame = game;
        if (game == null) return;
        Env.GetClient().AddMsg(new CCasinoStartGame(game.GetGameId(), game.getSubType()));
        OrbLog.Log(LogType.Casino, "startCasinoGame {0}", CasinoSettings.CASINO_GAME_NAMES[game.GetGameId()]);
        ShowView(game, screen);
    }

    protected virtual void ShowView(CasinoGame game, CasinoScreenType? screen)
    {
        if (_miniGamesListController == null) OpenList();
        Window?.ShowGame(game);
    }

    public void ProcessMessage(Msg? message)
    {
        if (message != null) CurrentGame?.processMessage(message);
    }

    public void Leave()
    {
        if (EndGame()) _currentUserExperienceWindowManager.TryShowLpsLevelUpDialog();
    }

    bool EndGame()
    {
        if (CurrentGame is not { } game) return false;
        OrbLog.Log(LogType.Casino, "leaveCasinoGame {0}", CasinoSettings.CASINO_GAME_NAMES[game.GetGameId()]);
        game.Leave();
        Follow(game, false);
        CurrentGame = null;
        HideView();
        // However it ended: the round beside it is to be heard again.
        CloseCasinoWindow?.Invoke();
        return true;
    }

    /// <summary>The games stay; the next player begins them again.</summary>
    public void Clear()
    {
        EndGame();
        foreach (var game in _games.Values)
            if (game.View.Exists())
                game.Forget();
    }

    protected virtual void HideView() => Window?.ShowList();

    // ---- the list of games

    WindowMinigamesListControllerWeb? Window => _miniGamesListController as WindowMinigamesListControllerWeb;

    /// <summary>Also leads back to a game that the player has put aside.</summary>
    public virtual void OpenGamesOverview()
    {
        if (IsPutAside) Window!.Maximize();
        else if (CurrentGame != null) CurrentGame.Hide();
        else if (Window == null && GoToPlace()) OpenList();
    }

    protected void OpenList()
    {
        CloseList();
        var list = _miniGamesListController = CreateMiniGamesList();
        if (list == null) return;
        list.CloseButtonClicked += () => CloseCasinoWindow?.Invoke();
        list.OnCloseEvent += _ =>
        {
            if (_miniGamesListController != list) return;
            _miniGamesListController = null;
            OnListClosed();
        };
    }

    protected void CloseList() => _miniGamesListController?.Hide();

    protected virtual WindowMinigamesListController? CreateMiniGamesList()
        => _windowManager.Open<WindowMinigamesListControllerWeb>(enableBlocker: false);

    /// <summary>The game in it goes with it.</summary>
    protected virtual void OnListClosed() => CurrentGame?.Hide();

    /// <summary>It belongs to the round.</summary>
    protected virtual void OnScreenChange(ScreenChangeSignal signal)
    {
        if (!Pane.IsScreenGameVisible) CloseList();
    }

    // ---- levels

    void ShowLockedDialog(int gameId, int slotId) => _windowManager.Open<WindowFeatureUnlockDialogController>(
        new WindowFeatureUnlockParameters
        {
            Title = CasinoUtils.GetTitle(gameId, slotId),
            Info = CasinoUtils.GetFeatureUnlockedAt(Text("LB_FEATURE_UNLOCKED_AT"), Text("LB_LEVEL_TEXT"),
                GetCasinoGameConfig(gameId, slotId)!.UnlockLevel, CasinoUtils.GetTitle(gameId, slotId)),
            ButtonConfirmText = Text("LB_OK"), IsUnlock = false,
        });

    void ShowUnlockDialogs(ShowUnlockDialogSignal signal)
    {
        if (!_casinoConfig.EnableCasinoGamesLockedByLevel) return;
        var level = _currentUserExperienceManager.GetLastClaimedLevel();
        var all = CasinoSettings.CASINO_GAME_NAMES.Keys.Select(id => (Game: id, Slot: 0))
            .Concat(CasinoSettings.SLOTS_GAME_NAMES.Keys.Select(id => (Game: CasinoSettings.Slots, Slot: id)));
        foreach (var (game, slot) in all)
            if (level > 1 && HasGame(game, slot) && GetCasinoGameConfig(game, slot)!.UnlockLevel == level)
                ShowUnlockDialog(CasinoUtils.GetTitle(game, slot));
    }

    void ShowUnlockDialog(string title) => _windowManager.DeferredOpen<WindowFeatureUnlockPopupController>(
        parameters: new WindowFeatureUnlockParameters
        {
            Title = Text("LB_FEATURE_UNLOCKED"),
            Info = CasinoUtils.GetFeatureUnlockedInfo(Text("LB_CASINO_GAME_UNLOCKED_INFO"), title),
            ButtonConfirmText = Text("LB_FEATURE_SHOW"),
            OnConfirm = () =>
            {
                _windowManager.CloseWindows("PopUp");
                OpenGamesOverview();
            },
        });

    // ---- sessions

    void OnLoaded(SLoadedSync message)
    {
        if (message.IsReloading && GameStarted)
        {
            Leave();
            TellOfLoss();
        }
        SetupGroupSound();
    }

    /// <summary>The player was about to press something else than what he finds there now.</summary>
    void TellOfLoss()
    {
        var input = World.Current.Input;
        input.Enabled = false;
        Delay.Call(Surprise, () => input.Enabled = true);
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        { Content = Text("LB_CASINO_CONNECTION_LOST"), Buttons = [new() { Label = Text("LB_OK") }] });
    }

    void SetupGroupSound()
    {
        foreach (var (group, parent) in (ReadOnlySpan<(AudioGroup, AudioGroup)>)
            [
                (AudioGroup.CasinoMain, AudioGroup.Root), (AudioGroup.MusicSlotMain, AudioGroup.MusicMain),
                (AudioGroup.MusicSlotBonus, AudioGroup.MusicMain),
                (AudioGroup.MusicSlotMainNormal, AudioGroup.MusicSlotMain), (AudioGroup.MusicSlotMainFreeSpins, AudioGroup.MusicMain),
                (AudioGroup.MusicSlotEnterSlot, AudioGroup.MusicSlotMain),
                (AudioGroup.MusicSlotBigWin, AudioGroup.MusicMain), (AudioGroup.MusicSlotBigWinEnding, AudioGroup.MusicSlotBigWin),
                (AudioGroup.MusicSlotBigWinStarting, AudioGroup.MusicSlotBigWin),
                (AudioGroup.SfxSlotMain, AudioGroup.SfxMain), (AudioGroup.SfxSlotReelSpin, AudioGroup.SfxSlotMain),
                (AudioGroup.SfxSlotReel, AudioGroup.SfxSlotMain),
                (AudioGroup.SfxSlotBonus, AudioGroup.SfxSlotMain), (AudioGroup.SfxSlotSymbol, AudioGroup.SfxSlotMain),
                (AudioGroup.SfxSlotAnticipation, AudioGroup.SfxSlotMain),
                (AudioGroup.SfxSlotBigWin, AudioGroup.SfxSlotMain),
            ]) _soundManager.CreateGroup(group, 1, true, parent);
    }
}
