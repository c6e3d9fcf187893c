using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

/// <summary>
/// The dice machine. Its bonus is a throw of five dice, which the server makes, and free spins pay as many times as symbols led to them.
/// </summary>
public sealed class DuziViZovuverSlotMachine : AbstractSlotMachine
{
    const int BONUS_SYMBOL = 9, NoPick = 255;

    readonly IWindowManager windows;
    int lastFreeSpinsMultiplier = -1;

    public DuziViZovuverSlotMachine(SSlotsConfig configuration, ControlPanel panel, Slots game, ICurrentUserCoinsManager coins,
        ISlotsFactory factory, SlotsConfig config, IWindowManager windows)
        : base(configuration, panel, game, coins, factory, config)
    {
        this.windows = windows;
        (lockBonusSymbolIndex, lockFreeSpinSymbolIndex) = (BONUS_SYMBOL, configuration.freeSpinSymbol);
    }

    static DuziViZovuverFactory Package => Features.Service<DuziViZovuverFactory>();

    protected override AbstractSlotMachineView CreateViewFromResources(SSlotsConfig configuration)
    {
        var made = Package.CreateSlotMachine(null);
        made.InitializeView(this);
        return made;
    }

    protected override void CreateModules(SSlotsConfig configuration)
    {
        FreeSpin = new DuziViZovuverFreeSpin(this, view!.Content);
        BonusGame = new DuziViZovuverBonusGame(this, view.Content);
        BigWin = Package.CreateBigWinOverlay(view.Content);
    }

    public override WindowSlotPayTableController? OpenPayTable(WindowSlotPaytableParameters parameters)
        => windows.Open<DuziViZovuverPayTableController>(parameters, enableBlocker: !Env.IsWebOrWindows);
    protected override Sprite? GetSymbolImage(int id) => view!.GetSprite($"symbols_duzivizovuver_{id:00}");

    public override void onReelStop(int reel)
    {
        if (!freeMode && !destroyed && reel >= 0 && currentMove is { stop: { } stop }) ShowMultiplier(reel, stop);
        base.onReelStop(reel);
    }

    void ShowMultiplier(int lastReel, sbyte[] stop)
    {
        var count = 0;
        for (var reel = 0; reel <= lastReel; reel++)
        {
            var strip = getCurrentReelSet()[reel]!;
            for (var row = 0; row < VisibleSymbolCount; row++)
                if (strip[(stop[reel] + row) % strip.Length] == cfg.freeSpinSymbol)
                    count++;
        }
        if (count <= 2 || count == lastFreeSpinsMultiplier) return;
        lastFreeSpinsMultiplier = count;
        ((DuziViZovuverFreeSpinView)FreeSpin!.View!).showFreeSpinsMultiplier(
            $"{Text("LB_MULTIPLIER")}: {count}x");
    }

    public override void finishMove()
    {
        base.finishMove();
        lastFreeSpinsMultiplier = -1;
    }

    public override void CloseMove()
    {
        if (currentMove is { bonus: true }) selectBonus(NoPick);
        base.CloseMove();
    }

    protected override void checkBonus()
    {
        if (destroyed) return;
        if (!currentMove!.bonus)
        {
            checkFreeMode();
            return;
        }
        LockBets();
        setEnabledSpinButton(false);
        selectBonus(NoPick);
        SlotsAnimations.bonuspickerEnter(null);
    }

    public override void setBonus(SSlotsBonus bonus)
    {
        if (destroyed) return;
        var won = bonus.values![bonus.selected];
        freeModeWinnings += won;
        BonusGame!.SetBonus(bonus.selected, bonus.values);
        AddWinnings(won);
    }

    public override void exitBonusMode()
    {
        if (!destroyed) SetLastWin();
        base.exitBonusMode();
    }
}
