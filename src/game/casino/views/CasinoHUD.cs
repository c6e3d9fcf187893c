using Orb.Common.Client;
using Orb.Common.Util;

namespace Orb.Bingo.Casino;

/// <summary>The counter with bet and buttons. There is one, which serves the games in turn.</summary>
public class CasinoHUD : SimplePresenter<CasinoHUDView>
{
    static CasinoHUD? shared;

    /// <summary>Made when the first game needs it, and again when its view has gone with the screens.</summary>
    public static CasinoHUD Shared => shared is { View.Destroyed: false } ? shared : shared = new CasinoHUD();

    public event Action<bool>? OnAutoPlayButtonPressed;

    CasinoHUD() => View!.AutoPlay.AutoPlayEnabler.OnAutoPlayNewState += on => OnAutoPlayButtonPressed?.Invoke(on);

    protected override CasinoHUDView CreateView(params object?[] parameters) => Env.GetPrefab<CasinoHUDView>("hud/hud", onlyLoad: true)!;

    public Button ActiveDealButton => View!.ActiveDealButton;
    public bool IsIn(Node parent) => View!.Node.Parent == parent;

    public void ShowInMinigame(Node parent, int gameId, bool autoPlay)
    {
        OnAutoPlayButtonPressed = null;
        View!.CleanListeners();
        View.ShowIn(parent, gameId, autoPlay);
    }

    public void SetAutoPlayState(bool on) => View!.SetAutoPlayState(on);
    public void Hide() => View!.Node.Active = false;
}
