using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The plain machine: three reels, and as many lines as the player wants to pay for.</summary>
public sealed class MiniSlotMachine(
    SSlotsConfig configuration,
    ControlPanel panel,
    Slots game,
    ICurrentUserCoinsManager coins,
    ISlotsFactory factory,
    SlotsConfig config,
    IWindowManager windows)
    : AbstractSlotMachine(configuration, panel, game, coins, factory, config)
{
    public override bool UseLines => true;
    protected override void CreateModules(SSlotsConfig configuration) { }

    protected override AbstractSlotMachineView CreateViewFromResources(SSlotsConfig configuration)
    {
        var made = Features.Service<MiniSlotFactory>().CreateSlotMachine(null);
        made.InitializeView(this);
        return made;
    }

    public override WindowSlotPayTableController? OpenPayTable(WindowSlotPaytableParameters parameters)
        => windows.Open<MiniSlotPayTableController>(parameters, enableBlocker: !Env.IsWebOrWindows);
    protected override Sprite? GetSymbolImage(int id) => view!.GetSprite($"symbols_classicslot_{id:00}");

    long Stake => controlPanel.GetBet() * controlPanel.GetLines();
    protected override bool HaveEnoughMoney() => CurrentUserCoinsManager.GetCoins() - Stake >= 0;

    protected override Msg createMove(long bet)
    {
        Spend(Stake);
        return new CSlotsMoveMini(bet, (sbyte)controlPanel.GetLines());
    }
}
