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
    const int Steps = 25;

    public abstract int GameId { get; }
    public abstract int SlotId { get; }

    /// <summary>
    /// In bytes. All content comes with the program, so a package is only unpacked, once; the player sees how far it has come.
    /// </summary>
    protected virtual long PackageSize => 0;

    string Unpacked => "casino_package_" + FeatureName;

    public override async Task<long> GetFeatureDownloadSize()
        => await base.GetFeatureDownloadSize() + (Preferences.GetBool(Unpacked) ? 0 : PackageSize);

    public override async Task<bool> DownloadFeature(Action<DownloadStatus>? onProgress = null)
    {
        if (!await base.DownloadFeature()) return false;
        for (var step = 1; step <= Steps && PackageSize > 0; step++)
        {
            await CasinoManager.Pause(.08);
            onProgress?.Invoke(new(PackageSize, PackageSize * step / Steps, step == Steps));
        }
        Preferences.Set(Unpacked, true);
        return true;
    }

    public virtual Task PreloadAssets() => Task.CompletedTask;
}
