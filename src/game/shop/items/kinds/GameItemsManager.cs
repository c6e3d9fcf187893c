using Orb.Common.Client;

namespace Orb.Bingo.GameItems;

public interface IGameItemsManager
{
    /// <summary>Whether the signed-in player has it.</summary>
    bool IsItemOwned(int itemId);
}

public class GameItemsManager : IGameItemsManager
{
    public bool IsItemOwned(int itemId) => Env.GetCollections().getItemUnlockTime(itemId) > 0;
}

public class GameItemsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<GameItemsManager>().Lazy();
}
