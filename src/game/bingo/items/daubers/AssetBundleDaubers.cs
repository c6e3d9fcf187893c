using Orb.Bingo.AssetBundles;

namespace Orb.Bingo.Daubers;

public interface IAssetBundleDaubers
{
    /// <summary>Hands over the marks of all daubers, or null.</summary>
    void GetDaubersAtlas(DauberSize size, Action<SpriteAtlas?> callback);
}

public class AssetBundleDaubers : AssetBundleBase, IAssetBundleDaubers
{
    const string Folder = "daubers/", Bundle = "daubers";

    [Inject] readonly DaubersConfig _config = null!;
    [Inject] readonly Container _container = null!;

    public AssetBundleDaubers()
    {
        basePath = Folder;
        DauberPictures.Offer(Folder + Bundle);
    }

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public void GetDaubersAtlas(DauberSize size, Action<SpriteAtlas?> callback)
    {
        if (!_config.Enable)
        {
            callback(null);
            return;
        }
        BundleName = Bundle;
        LoadAsset<SpriteAtlas>((atlas, _) => callback(atlas), "daubers" + size);
    }

    public override async Task Preload()
    {
        await PreloadDependencies(Bundle);
        await PreloadBundle<SpriteAtlas>(Bundle);
    }

    public override Task PreloadAssets(float timeout) => _container.Resolve<DaubersManager>().PreSetImages();
}

public class DaubersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AssetBundleDaubers>().Lazy();
        Container.Bind<DaubersManager>();
    }
}
