/*
 * Connects the shared slot machine to this game's view, free spins, bonus game and pay table. The
 * view is made by the factory, the modules are placed into its content, and bonus answers go on to
 * the bonus game.
 */
using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The machine of the hen house. In its bonus game the player looks for eggs in nine drawers.</summary>
public sealed class ZuvoDudeSlotMachine(
    SSlotsConfig configuration,
    ControlPanel panel,
    Slots game,
    ICurrentUserCoinsManager coins,
    ISlotsFactory factory,
    SlotsConfig config,
    IWindowManager windows)
    : AbstractSlotMachine(configuration, panel, game, coins, factory, config)
{
    static ZuvoDudeFactory Package => Features.Service<ZuvoDudeFactory>();

    /// <summary>
    /// Hides the base property with a narrower type; it is null when there is no move or the move
    /// is of another kind.
    /// </summary>
    public new SSlotsMove02? CurrentMove => currentMove as SSlotsMove02;
    protected override bool AutoMoveBonusGame => false;

    protected override AbstractSlotMachineView CreateViewFromResources(SSlotsConfig configuration)
    {
        var made = Package.CreateSlotMachine(null);
        made.InitializeView(this);
        return made;
    }

    protected override void CreateModules(SSlotsConfig configuration)
    {
        // All modules are placed in the view's content, so the view must exist before this runs.
        FreeSpin = new ZuvoDudeFreeSpin(this, view!.Content);
        BonusGame = new ZuvoDudeBonusGame(this, view.Content);
        BigWin = Package.CreateBigWinOverlay(view.Content);
    }

    public override WindowSlotPayTableController? OpenPayTable(WindowSlotPaytableParameters parameters)
        => windows.Open<ZuvoDudePayTableController>(parameters, enableBlocker: !Env.IsWebOrWindows);
    /// <summary>
    /// Ids are padded to two digits: 7 asks for symbols_zuvodude_07.
    /// </summary>
    protected override Sprite? GetSymbolImage(int id) => view!.GetSprite($"symbols_zuvodude_{id:00}");

    public override void setBonus(SSlotsBonus bonus)
    {
        if (destroyed) return;
        // The last pick adds its prize in here, so the last win is set only afterwards.
        BonusGame!.SetBonus(bonus.selected, bonus.values!);
        SetLastWin();
    }
}
