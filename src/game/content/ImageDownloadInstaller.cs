using Orb.Framework.Core.AssetDownloading.Cache;
using Orb.Framework.Core.AssetDownloading.DownloadTextures;

namespace Orb.Bingo.ImageLoader;

/// <summary>Keeps the pictures that were fetched from the web.</summary>
public class DefaultCacheSystem : CacheSystem
{
    protected override string FolderNameForAssets => "Images";
}

public class ImageDownloadInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DefaultCacheSystem>().OnlyFor<LoaderTextureSystem>();
        Container.Bind<LoaderTextureSystem>();
    }
}
