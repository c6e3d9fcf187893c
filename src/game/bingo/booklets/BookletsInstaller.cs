using Orb.Common.Chat.Command;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Booklets;

public class ChatCommandOpenBookletsInventory(IWindowManager _windowManager)
    : ChatCommand(["obi", "openBookletsInventory"], ["/obi", "/openBookletsInventory"], "Opens booklets inventory.", Flags.Admin)
{
    protected override void Run(string[] words) => _windowManager.Open<WindowBookletsInventoryController>();
}

public class ChatCommandOpenBookletsInventoryWelcome(IWindowManager _windowManager)
    : ChatCommand(["obiw", "openBookletsInventoryWelcome"], ["/obiw", "/openBookletsInventoryWelcome"],
        "Opens booklets inventory welcome window.", Flags.Admin)
{
    protected override void Run(string[] words) => _windowManager.Open<WindowBookletWelcomeController>();
}

public class BookletsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BookletsManager>();
        Container.BindWindow<WindowBookletsInventoryController>(WindowBookletsInventoryView.Template);
        Container.BindWindow<WindowBookletWelcomeController>(WindowBookletWelcomeView.Template);
    }
}

public class BookletsChatCommandInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandOpenBookletsInventory>().Lazy();
        Container.Bind<ChatCommandOpenBookletsInventoryWelcome>().Lazy();
    }
}
