using System.Numerics;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Bingo.Game;

/// <summary>The screen on which bingo is played.</summary>
public abstract class ScreenGameBase : Presenter<RectTransformPanel>, IScreenBase
{
    [Inject] protected ContentPane ContentPane { get; private set; } = null!;

    public virtual bool Initialized { get; protected set; }
    public virtual bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true, Node.InWorld: true };

    /// <summary>Makes the view, once.</summary>
    public virtual void Init() => Initialized = true;

    public virtual void Show() => ContentPane.ShowScreen(MainScreenType.GAME);
    public virtual void OnShow() { }
    public virtual void Hide() { }

    /// <summary>The round is over and its prizes are shown.</summary>
    public virtual bool IsResultScreenVisible => false;

    // Where rewards fly to, in the world; zero while there is no such place.
    public virtual Vector2 CoinsFlightPoint => default;
    public virtual Vector2 HourlyGiftPoint => default;
    public virtual Vector2 UnlockPoint => default;

    /// <summary>Shows the player's new level.</summary>
    public virtual void UpdateUserPanelLevel() { }

    public virtual string TrackerPhaseName => "";
    public virtual bool IsWinAnimationCurrentlyPlaying => false;

    public virtual void Clear() { }
    public virtual void PostReloadingActions() { }
    public virtual void SetBingoColor(int color) { }
    public virtual void SetSBLimitIntoExplanationDialog() { }

    /// <summary>Covers the screen while a room is being entered.</summary>
    public virtual void SetLoadingScreenVisibility(bool visible) { }

    /// <summary>The panel of results waits for its time, in rooms without a pause between two rounds.</summary>
    public virtual bool IsWaitingForResultScreen => false;
    public virtual void HideFinalScreen(bool resetCards) { }

    public virtual void ShowGamePanel() { }
    public virtual void CheckShowFirstBallDelayTimer() { }
    public virtual void ShowShoppingPanel() { }
    public virtual void StartShoppingTimer() { }
    public virtual void ShowWaitingForPlayersPanel() { }
    public virtual void ShowWaitingForNextRoundPanel(int seconds) { }
    public virtual void ShowWaitingForSuperBingoPanel() { }
    public virtual void ShowWaitingForResultPanelHide() { }
    public virtual void ExtraBingoRound(Msg m) { }
    public virtual void Disco(Msg m) { }
}
