namespace Orb.Bingo.Casino.Slots;

public sealed class DuziViZovuverFactory(Container container, IAddressableManager addressableManager)
    : SlotMachineFactory<DuziViZovuverSlotMachineView, DuziViZovuverBonusGameView, DuziViZovuverFreeSpinView>(container, addressableManager)
{
    protected override string FeatureName => "SlotsDuziViZovuver";
    public override int SlotId => 3;
}

public sealed class DuziViZovuverSlotMachineView : AbstractSlotMachineView
{
    public static readonly SlotTheme Theme = new(3, 5, "symbols_duzivizovuver_",
        ["crown", "seven", "lighthouse", "crab", "starfish", "bell", "casino", "lifebuoy", "anchor", "dice", "star"],
        new Dictionary<int, string> { [0] = "LB_SLOTS_WILD", [9] = "LB_SLOTS_BONUS", [10] = "LB_SLOTS_FREE_SPIN" },
        "LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_3_VALUES_");

    [ViewTemplate("SlotsDuziViZovuver/SlotMachine")]
    static Node Build() => Theme.Build<DuziViZovuverSlotMachineView>("DiceSlots");

    [ViewTemplate("SlotsDuziViZovuver/BigWinOverlay")]
    static Node BuildBigWin() => BigWinAnimationView.Build();
}
