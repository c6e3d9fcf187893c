using Orb.Framework.Core.AssetDownloading.Cache;

namespace Orb.Framework.Core.AssetDownloading.DownloadTextures;

/// <summary>Pictures from the web.</summary>
public sealed class LoaderTextureSystem(ICacheSystem cacheSystem) : AssetDownloader<Sprite>(cacheSystem)
{
    public override bool UseCache => true;

    protected override DownloadDataResult<Sprite> Download(byte[] data, string url) =>
        Sprite.Decode(url, data) is { } picture ? new(picture, true) : DownloadDataResult<Sprite>.Failed("This is no picture: " + url);
}
