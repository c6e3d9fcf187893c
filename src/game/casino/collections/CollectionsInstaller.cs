using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Collections;

public class CollectionsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CollectionsManager>();
        Container.BindWindow<WindowCollectionsInventoryController>("dialogs/collectionsInventory/WindowCollectionsView");
        Container.BindWindow<WindowFindRoomController>("dialogs/findRoom/WindowFindRoomView");
    }
}
