using Orb.Common.Game;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>The icon of the side games' tab. It says so while a slot machine spins by itself.</summary>
public class CasinoGamesHeader : GamePanelHeader, IDisposable
{
    readonly IDisposable subscription;

    public CasinoGamesHeader(GamePanelHeaderView view, ICasinoManager manager) : base(view)
    {
        var _autoSpinText = Kit.Badge(view.Node, Text("LB_AUTO"), -20, -3);
        subscription = manager.IsAutoSpinEnabled.Subscribe(on => _autoSpinText.Node.Active = on);
    }

    public void SetVisible(bool visible) => View!.Visible = visible;
    public void Dispose() => subscription.Dispose();
}
