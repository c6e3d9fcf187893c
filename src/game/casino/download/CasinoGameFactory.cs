using Orb.Bingo.Factories;

namespace Orb.Bingo.Casino;

/// <summary>The content of one game, which may have to be fetched before it opens.</summary>
public interface ICasinoGameFactory : IFactoryBase
{
    int GameId { get; }
    int SlotId { get; }

    /// <summary>Loads what the game needs before it is played.</summary>
    Task PreloadAssets();
}

public abstract class CasinoGameFactory(Container container, IAddressableManager addressableManager)
    : FactoryBase(container, addressableManager), ICasinoGameFactory
{
    public abstract int GameId { get; }
    public abstract int SlotId { get; }

    public virtual Task PreloadAssets() => Task.CompletedTask;
}
