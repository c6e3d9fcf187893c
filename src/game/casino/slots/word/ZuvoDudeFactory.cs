/*
 * Ties the machine, bonus and free spin views to one factory with slot id 13, and holds the theme
 * from which the machine view and the pay table are built.
 */
namespace Orb.Bingo.Casino.Slots;

public sealed class ZuvoDudeFactory(Container container, IAddressableManager addressableManager)
    : SlotMachineFactory<ZuvoDudeSlotMachineView, ZuvoDudeBonusGameView, ZuvoDudeFreeSpinView>(container, addressableManager)
{
    protected override string FeatureName => "SlotsZuvoDude";
    public override int SlotId => 13;
}

public sealed class ZuvoDudeSlotMachineView : AbstractSlotMachineView
{
    /// <summary>
    /// The place of a name in the list is the symbol's id: 9 is "eggs", labelled as bonus, and 10
    /// is "star", labelled as free spin.
    /// </summary>
    public static readonly SlotTheme Theme = new(13, 5, "symbols_zuvodude_",
        ["gull", "seven", "helm", "cone", "collection", "crab", "bell", "casino", "lifebuoy", "eggs", "star"],
        new Dictionary<int, string> { [0] = "LB_SLOTS_WILD", [9] = "LB_SLOTS_BONUS", [10] = "LB_SLOTS_FREE_SPIN" },
        "LB_GUIDE_ZUVO_DUDE_SCREEN_4_VALUES_");

    [ViewTemplate("SlotsZuvoDude/SlotMachine")]
    static Node Build() => Theme.Build<ZuvoDudeSlotMachineView>("WordSlots");

    [ViewTemplate("SlotsZuvoDude/BigWinOverlay")]
    static Node BuildBigWin() => BigWinAnimationView.Build();
}
