using Orb.Bingo.Http;
using Orb.Common.CallToAction;
using Orb.Framework.Core.AssetDownloading;

namespace Orb.Common.Banners;

public interface IBannerFactory
{
    /// <summary>Hands over null when there is no picture.</summary>
    void CreateBannerController(BannerModel model, Action<BannerController?> callback);
}

public class BannerFactory(BingoBannersLoader bundle, IAssetDownloader<Sprite> loader, ICallToActionManager actions) : IBannerFactory
{
    const string Template = "lobby/button_bingo_banner";

    /// <summary>What the names say about where and in which language the banner is shown.</summary>
    static readonly string[] marks =
        ["mobile_bingo_", "mobile_common_", "_en", "_fr", "_es", "_it", "_nl", "_de", "_pt", "_pl", "_ru", "_tr"];

    public static string Clean(string name) => marks.Aggregate(name, (rest, mark) => rest.Replace(mark, ""));

    public void CreateBannerController(BannerModel model, Action<BannerController?> callback)
    {
        if (model.Img.StartsWith("http", StringComparison.Ordinal))
        {
            callback(new BannerController(model, View(), null, loader, actions));
            OrbLog.Log(LogType.Banners, "banner was loaded by URL {0}", model.Img);
        }
        else
            bundle.Load(Clean(model.Img), picture =>
            {
                if (picture == null) OrbLog.LogWarning(LogType.Banners, "Can't add banner");
                else OrbLog.Log(LogType.Banners, "banner {0} was loaded from AB", picture);
                callback(picture == null ? null : new BannerController(model, View(), picture, loader, actions));
            });
    }

    static BannerView View() => Templates.Build(Template)!.Get<BannerView>()!;
}

public class BannerController : IDisposable
{
    public BannerController(BannerModel model, BannerView view, Sprite? picture, IAssetDownloader<Sprite> loader,
        ICallToActionManager actions)
    {
        (Model, View) = (model, view);
        view.EnableBanner(false);
        view.SetEffectEnabled(model.IsDeposit);
        view.OnClick(() => actions.PerformAction(model.ButtonAction));
        if (picture != null) Show(picture);
        else Fetch(loader);
    }

    public BannerModel Model { get; }
    public BannerView View { get; }

    async void Fetch(IAssetDownloader<Sprite> loader) => Show((await loader.Download(Model.Img.AddHttps(), useCache: false)).Data);

    void Show(Sprite? picture)
    {
        if (View.Destroyed) return;
        View.SetImage(picture);
        View.EnableBanner(true);
    }

    public void Dispose()
    {
        if (!View.Destroyed) View.Node.Destroy();
    }
}
