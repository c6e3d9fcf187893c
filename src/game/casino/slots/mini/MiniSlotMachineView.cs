using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Casino.Slots;

public sealed class MiniSlotMachineView : AbstractSlotMachineView
{
    public static readonly SlotTheme Theme = new(14, 3, "symbols_classicslot_",
        ["seven", "bell", "crab", "starfish", "lighthouse", "cone", "lifebuoy", "casino", "anchor"],
        new Dictionary<int, string>(), "LB_GUIDE_MINISLOTS_VALUES_");

    public Label[] winLineAmount = [];

    [ViewTemplate("Slots/MiniSlot/slot_machine")]
    static Node Build() => Theme.Build<MiniSlotMachineView>("MiniSlots");

    protected override void InitializeViewImpl(AbstractSlotMachine machine)
    {
        foreach (var text in winLineAmount) text.Text = "";
    }
}

public sealed class MiniSlotFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public MiniSlotMachineView CreateSlotMachine(Node? parent)
        => CreateObject<MiniSlotMachineView>(resources.GetPrefabPath("Slots/MiniSlot/slot_machine") ?? "Slots/MiniSlot/slot_machine",
            parent);
}

public sealed class MiniSlotPayTableController : WindowSlotPayTableController
{
    [ViewTemplate("Slots/paytables/paytable_slot14")]
    static Node Build() => WindowSlotPaytableView.Build("LB_SLOTS_MINI_TITLE", MiniSlotsPaytablePrizesPageView.Build,
        SlotsPaytablePayLinesPageView.With(3, 27));
}

public sealed class MiniSlotsPaytablePrizesPageView : SlotsPaytablePrizesPageView
{
    internal static PayTablePageView Build(Node node) => Build<MiniSlotsPaytablePrizesPageView>(node, MiniSlotMachineView.Theme);

    public override void SetText(ILocalizationManager localization)
    {
        prizeDescriptionText.Text = Clean(localization, "LB_GUIDE_MINISLOTS");
        SetSymbolTexts("LB_GUIDE_MINISLOTS_VALUES_", localization);
    }
}
