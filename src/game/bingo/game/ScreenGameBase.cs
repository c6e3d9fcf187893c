namespace Orb.Bingo.Game;

/// <summary>The screen on which bingo is played.</summary>
public class ScreenGameBase
{
    public virtual string TrackerPhaseName => "";
    public virtual bool IsWinAnimationCurrentlyPlaying => false;

    public virtual void Clear() { }
    public virtual void PostReloadingActions() { }
    public virtual void SetBingoColor(int color) { }
    public virtual void SetSBLimitIntoExplanationDialog() { }

    /// <summary>Covers the screen while a room is being entered.</summary>
    public virtual void SetLoadingScreenVisibility(bool visible) { }

    public virtual void ShowGamePanel() { }
    public virtual void ShowShoppingPanel() { }
    public virtual void StartShoppingTimer() { }
    public virtual void ShowWaitingForPlayersPanel() { }
    public virtual void ShowWaitingForNextRoundPanel(int seconds) { }
    public virtual void ShowWaitingForSuperBingoPanel() { }
    public virtual void ShowWaitingForResultPanelHide() { }
    public virtual void ExtraBingoRound(Msg m) { }
    public virtual void Disco(Msg m) { }
}
