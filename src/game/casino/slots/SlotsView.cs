using Orb.Bingo.Casino.Settings;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The screen of all machines: the current one with the control panel below it.</summary>
public class SlotsView : CasinoGameView
{
    ControlPanel? _controlPanel;
    Node? slotMachine;

    protected Node content => Table;
    public override bool AllowAutoPlay => false;

    [ViewTemplate("Slots/Core/Slots")]
    static Node Build() => Build<SlotsView>().Node;

    [ViewSample("Slots/Core/Slots")]
    static void Sample(Node node)
    {
        foreach (var part in new[] { "SlotsZuvoDude/SlotMachine", "Slots/common/hud_minigame" })
            Templates.FillSample(part, Templates.Build(part, node.Get<SlotsView>()!.Table)!);
        Templates.Build("header_minigame", node)!.Get<CasinoGameTopBarView>()!.Sample(CasinoUtils.GetTitle(CasinoSettings.Slots, 13));
    }

    public static SlotsView Create(Slots game)
    {
        var view = Features.Service<ISlotsFactory>().CreateSlots(null);
        view.Init(game);
        return view;
    }

    Slots Game => (Slots)_casinoGame;

    public void SetControlPanel(ControlPanel? panel)
    {
        if (panel == null) return;
        _controlPanel = panel;
        panel.View!.Node.SetParent(content);
        panel.View.Node.Active = slotMachine.Exists();
    }

    public void SetSlotMachine(AbstractSlotMachineView? machine)
    {
        slotMachine = machine?.Node;
        if (slotMachine != null)
        {
            slotMachine.SetParent(content);
            slotMachine.Stretch();
            (slotMachine.Scale, slotMachine.Index) = (System.Numerics.Vector2.One, 0);
        }
        if (_controlPanel != null) _controlPanel.View!.Node.Active = slotMachine != null;
    }

    protected override IWindowController? OpenHelpPage()
        => Game.OpenPayTable(new WindowSlotPaytableParameters { Parent = Node, LineStake = Game.SlotMachine?.LineStake ?? 0 });

    protected override void SetUpHUDActionsImpl() { }

    public void Leave()
    {
        HideHelpPage();
        slotMachine = null;
    }
}
