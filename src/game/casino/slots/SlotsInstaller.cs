using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The slot machines, which are one side game.</summary>
public class SlotsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SlotsFactory>();
        Container.Bind<Orb.Common.Chat.ChatCommandSetStops>().Lazy();
        Container.BindInstance(new CasinoGameBinding(Settings.CasinoSettings.Slots,
            static (container, machine) => container.Create<Slots>(machine)));
        Container.Bind<DuziViZovuverFactory>();
        Container.BindWindow<DuziViZovuverPayTableController>("SlotsDuziViZovuver/PayTable");
        Container.Bind<ZuvoDudeFactory>();
        Container.BindWindow<ZuvoDudePayTableController>("SlotsZuvoDude/PayTable");
        Container.Bind<MiniSlotFactory>();
        Container.BindWindow<MiniSlotPayTableController>("Slots/paytables/paytable_slot14");
        BindMachine<DuziViZovuverSlotMachine>(3);
        BindMachine<ZuvoDudeSlotMachine>(13);
        BindMachine<MiniSlotMachine>(14);
    }

    void BindMachine<T>(int slotId) where T : AbstractSlotMachine
        => Container.BindInstance(new SlotMachineBinding(slotId, static (container, arguments) => container.Create<T>(arguments)));
}
