using Orb.Bingo.Casino.Settings;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Client;
using Orb.Common.Client.content.screens.main.casino;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino;

public enum CasinoGameState
{
    LOADING, MOVE, MOVE_STARTED, DRAW, DRAW_STARTED, GAME_STARTED, GAME_FINISHED, EXTRA_BALL, SELECTING, COLLECTING, CLOSED
}

/// <summary>
/// The presenter of one side game. The server decides everything; the game sends what the player wants and shows what comes back.
/// The constructor calls <see cref="CreateView"/> and <see cref="SetStateImpl"/>: fields that these need are set where they are declared.
/// </summary>
public abstract partial class CasinoGame : Presenter<CasinoGameView>
{
    const double ENABLE_WAITSCREEN_AFTER_SECONDS = .4;

    readonly CasinoServices services;
    readonly int _gameId;
    int subType = -1;
    Tween? showWaitScreenTween;

    /// <summary>The game can be shown.</summary>
    public event Action? GameLoadedEvent;
    public event Action? ShowGameEvent;

    /// <summary>The player closes it.</summary>
    public event Action<CasinoGame>? CloseButtonClicked;
    public event Action? ShowMinigamesEvent;

    protected CasinoGame(CasinoServices services, int gameId)
    {
        (this.services, _gameId, ScreenType) = (services, gameId, CasinoSettings.Find(gameId)!.Screen);
        view = CreateView();
        view.AddAdditionalDialogs();
        balance = services.Coins.GetCoins();
        SetState(CasinoGameState.LOADING);
        services.Sounds.CreateGroup(AudioGroup.CasinoMain, 1, true);
        services.Coins.CoinsAmountChanged += _ => UpdatePlayerStats();
    }

    protected CasinoServices Services => services;
    public CasinoScreenType ScreenType { get; }
    public CasinoGameState CasinoGameState { get; private set; }

    /// <summary>What the running round has brought.</summary>
    public long Winnings { get; protected set; }
    protected bool gameInProgress, showing;

    public int GetGameId() => _gameId;
    public int getSubType() => subType;

    /// <summary>Another slot machine has a top bar of its own.</summary>
    public void setSubType(int value)
    {
        if (subType != value) View?.DestroyHeader();
        subType = value;
    }

    // ---- what a game is made of

    protected abstract CasinoGameView CreateView();

    protected TView Make<TView>(string template) where TView : CasinoGameView
    {
        var made = Env.GetPrefab<TView>(template, onlyLoad: true)!;
        made.Init(this);
        return made;
    }

    public abstract CasinoGameConfig CasinoGameConfig { get; }
    protected virtual bool UseCommonHUD => true;

    /// <summary>The game says itself when it is ready, by <see cref="InvokeGameLoadedEvent"/>.</summary>
    protected virtual bool HasDelayedLoading => false;
    protected virtual void SetStateImpl(CasinoGameState state) { }
    protected virtual void BetUpdated() { }

    /// <summary>Begins a round, or goes on with it.</summary>
    protected virtual void DealImpl() { }
    protected virtual void LeaveImpl() { }

    /// <summary>A move has begun, and the player waits for its end.</summary>
    public virtual bool IsBusy => gameInProgress || CasinoGameState is CasinoGameState.MOVE_STARTED or CasinoGameState.DRAW_STARTED
        or CasinoGameState.GAME_STARTED or CasinoGameState.EXTRA_BALL;

    // ---- coming and going

    public void Initialize()
    {
        if (!HasDelayedLoading) InvokeGameLoadedEvent();
    }

    public void InvokeGameLoadedEvent() => GameLoadedEvent?.Invoke();
    public void OnCloseButtonClicked() => CloseButtonClicked?.Invoke(this);
    public void ShowMinigames() => ShowMinigamesEvent?.Invoke();

    public virtual void Show()
    {
        AutoPlayOn = false;
        if (UseCommonHUD)
        {
            View!.ShowHUD(_gameId);
            // The buttons have only just come. Without its settings the game can't use them yet.
            if (CasinoGameState is CasinoGameState.LOADING or CasinoGameState.CLOSED) SetStateImpl(CasinoGameState.LOADING);
        }
        else View!.HideHUD();
        services.Manager.StartGame(this, ScreenType);
        UpdateBalance(services.Coins.GetCoins());
        View.HideHelpPage();
        showing = true;
        services.Sounds.SetMuted(false, AudioGroup.CasinoMain);
        UnlockBalance(true);
        View.SetTopBar();
        ShowGameEvent?.Invoke();
    }

    public virtual void Hide()
    {
        AutoPlayOn = gameInProgress = showing = false;
        services.Sounds.StopGroup(AudioGroup.MusicSlotMainNormal);
        services.Sounds.SetMuted(true, AudioGroup.CasinoMain);
        UnlockBalance(true);
        SetState(CasinoGameState.CLOSED);
        services.Manager.Leave();
    }

    /// <summary>The manager calls it, also when another game begins or the room changes.</summary>
    public void Leave()
    {
        AutoPlayOn = false;
        View.Live()?.HideHelpPage();
        showWaitScreenTween?.Kill();
        LeaveImpl();
    }

    /// <summary>The player is gone, and with him his bets and wins.</summary>
    public virtual void Forget()
    {
        gameInProgress = showing = isLocked = doubleMaxBet = false;
        (betIndex, Winnings, lastWin) = (0, 0, 0);
    }

    public virtual void Reset()
    {
        View!.UpdateBet(BetText);
        View.Reset();
    }

    public void SetState(CasinoGameState state)
    {
        CasinoGameState = state;
        SetStateImpl(state);
    }

    public void Deal() => DealImpl();
    internal void PlayRound() => DealImpl();

    // ---- the server

    /// <summary>Sends a message in the casino's envelope. The waiting window comes up only when the answer takes long.</summary>
    protected void addMsg(Msg msg, bool enableWaitScreen)
    {
        EnableWaitingDialog(enableWaitScreen);
        Env.GetClient().AddMsg(new CCasinoGameMsg { msg = msg });
    }

    public virtual void processMessage(Msg msg)
    {
        EnableWaitingDialog(false);
        if (msg.MessageId == CasinoProtocol.S_OPEN_WALLET) OpenWallet();
    }

    public void EnableWaitingDialog(bool enable)
    {
        showWaitScreenTween?.Kill();
        if (enable)
            showWaitScreenTween = TweenMax.delayedCall(ENABLE_WAITSCREEN_AFTER_SECONDS,
                () => services.Windows.ForceOpen<WindowWaitingController>());
        else services.Windows.CloseWindows("System");
    }

    // ---- for the games and their views

    public Orb.Framework.WindowSystem.IWindowManager Windows => services.Windows;

    protected void TellSpent(long price)
    {
        var signal = services.Signals.GetSignal<CoinsSpentSignal>();
        (signal.Price, signal.ContentType) = (price, "casinobet");
        services.Signals.Send(signal);
    }

    /// <summary>As loud as presses and reels.</summary>
    const float Level = .7f;

    /// <summary>These sounds are effects, though they have a group of their own.</summary>
    public void PlaySound(string sound, int maxInstances = int.MaxValue)
    {
        if (!services.Sounds.SfxMuted)
            services.Sounds.PlayGroupSound(AudioGroup.CasinoMain, sound, Level * services.Sounds.VolumeSfx,
                maxSimultaneousInstances: maxInstances);
    }
}
