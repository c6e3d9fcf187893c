using System.Collections;
using Orb.Bingo.Collections;
using Orb.Bingo.Http;
using Orb.Bingo.Timer;
using Orb.Common.Banners;
using Orb.Common.CallToAction;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Clearable;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Campaigns.ShopBanner;

public enum LogType { CampaignsShopBanner = 0 }

/// <summary>A campaign's picture above the offers of the shop.</summary>
public class ShopBannerFeature : Feature
{
    public override FeatureType Type => FeatureType.ShopBanner;
    public int TimeLeft { get; init; }
    public string ImageURL { get; init; } = "";
    public string Name { get; init; } = "";
    public bool ShowTimer { get; init; }
    public int UrgentTime { get; init; }
    public string ImagesetName { get; init; } = "";
    public CampaignsResponse.CallToAction? CallToAction { get; init; }

    public override string ToString() =>
        $"{base.ToString()}, timeLeft: {TimeLeft}, image: {ImageURL}, name: {Name}, showTimer: {ShowTimer}, urgentTime: {UrgentTime}, imagesetName: {ImagesetName}";
}

public record ShopBannerModel(ShopBannerFeature Feature) : BannerModel(0, Feature.ImageURL, Feature.CallToAction?.buttonAction, false)
{
    /// <summary>Seconds until the campaign ends.</summary>
    public int TimeLeft { get; set; } = Feature.TimeLeft;
    public bool ShowTimer => Feature.ShowTimer;

    /// <summary>From this many seconds on the countdown is urgent.</summary>
    public int UrgentTime => Feature.UrgentTime;
}

/// <summary>Counts the banners of the shop down.</summary>
public interface IShopBannersManager
{
    event Action? OnBannersUpdated;

    /// <summary>With each second; urgent and done come once for each banner.</summary>
    event Action<ShopBannerModel>? OnTickSecond, OnTickUrgentSecond, OnTickDone;
    IReadOnlyList<ShopBannerModel> BannerModels { get; }

    /// <summary>Each of them with a view of its own, which belongs to the caller.</summary>
    List<ShopBannerController> Create(IReadOnlyList<ShopBannerModel> models);
}

public class ShopBannerManagerMobile : IShopBannersManager, IClearable, IDisposable
{
    readonly ICampaignsManager _campaignsManager;
    readonly BannerConfig _bannerConfig;
    readonly CollectionsConfig _collectionsConfig;
    readonly IAssetDownloader<Sprite> _loader;
    readonly ICallToActionManager _actions;
    readonly Routine _countdown;
    readonly List<ShopBannerModel> _models = [];

    public ShopBannerManagerMobile(ICampaignsManager campaignsManager, BannerConfig bannerConfig, CollectionsConfig collectionsConfig,
        IAssetDownloader<Sprite> loader, ICallToActionManager actions)
    {
        _campaignsManager = campaignsManager;
        _bannerConfig = bannerConfig;
        _collectionsConfig = collectionsConfig;
        _loader = loader;
        _actions = actions;
        _campaignsManager.FeaturesUpdated += OnFeatures;
        _countdown = Routines.Run(CountDown());
    }

    public void Dispose()
    {
        _campaignsManager.FeaturesUpdated -= OnFeatures;
        _countdown.Stop();
    }

    public event Action? OnBannersUpdated;
    public event Action<ShopBannerModel>? OnTickSecond, OnTickUrgentSecond, OnTickDone;
    public IReadOnlyList<ShopBannerModel> BannerModels => _models;

    void OnFeatures(IReadOnlyList<Campaign> campaigns, IReadOnlyList<Feature> features)
    {
        ShopBannerFeature[] banners = [.. features.OfType<ShopBannerFeature>()];
        if (!_bannerConfig.EnableBanners || banners.Length == 0) return;
        _models.Clear();
        _models.AddRange(banners.Select(b => new ShopBannerModel(b)));
        OnBannersUpdated?.Invoke();
    }

    public void Clear()
    {
        _models.Clear();
        OnBannersUpdated?.Invoke();
    }

    IEnumerator CountDown()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            foreach (var model in _models.ToArray())
            {
                model.TimeLeft--;
                Tell(OnTickSecond, model);
                if (model.TimeLeft == model.UrgentTime) Tell(OnTickUrgentSecond, model);
                if (model.TimeLeft > 0) continue;
                // Its campaign is over: the shop mustn't find it again.
                _models.Remove(model);
                Tell(OnTickDone, model);
                _campaignsManager.UpdateCampaigns(forced: false);
            }
        }
    }

    /// <summary>Nobody's failure stops the clock of the others.</summary>
    static void Tell(Action<ShopBannerModel>? listeners, ShopBannerModel model)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Safely.Call(() => listener(model));
    }

    public List<ShopBannerController> Create(IReadOnlyList<ShopBannerModel> models) =>
    [
        .. models.Where(m => !m.IsCollection || _collectionsConfig.Enable).Select(m
            => new ShopBannerController(m, Templates.Build("Shop/item_shop_banner")!.Get<ShopBannerView>()!, _loader, _actions))
    ];
}

public class ShopBannerController : IDisposable
{
    public ShopBannerController(ShopBannerModel model, ShopBannerView view, IAssetDownloader<Sprite> loader, ICallToActionManager actions)
    {
        (Model, View) = (model, view);
        view.EnableBannerImage(false);
        view.OnClick(() => actions.PerformAction(model.ButtonAction));
        view.SetTimer(model.ShowTimer, model.UrgentTime >= model.TimeLeft);
        view.UpdateTimer(model.TimeLeft);
        if (model.Img.StartsWith("http", StringComparison.Ordinal)) Fetch(loader);
        else OrbLog.LogWarning(LogType.CampaignsShopBanner, "Can't add image to shop banner");
    }

    public ShopBannerModel Model { get; }
    public ShopBannerView View { get; }

    async void Fetch(IAssetDownloader<Sprite> loader)
    {
        var picture = (await loader.Download(Model.Img.AddHttps())).Data;
        if (View.Destroyed) return;
        View.SetImageTexture(picture);
        View.EnableBannerImage(true);
    }

    public void Dispose()
    {
        if (!View.Destroyed) View.Node.Destroy();
    }
}

public class ShopBannerView : RectTransformPanel
{
    Button button = null!;
    PhotoLook picture = null!;
    Caption timer = null!;
    Node timerGround = null!;

    [ViewTemplate("Shop/item_shop_banner")]
    static Node Build()
    {
        var root = new Node("ShopBanner") { Size = new(900, 90) };
        var view = root.Add<ShopBannerView>();
        view.button = Kit.PhotoButton<Button>(root);
        view.picture = view.button.Node.Get<PhotoLook>()!;
        view.timerGround = Kit.Well(view.button.Node, "Timer", 16, Hue.Sea950.A(.8f));
        view.timerGround.Dock(1, .5f, -16, 0, 216, 34);
        view.timer = Kit.Caption(view.timerGround, "clock", "", Fonts.Strong, Hue.Calm, iconSize: 24).Inside(8, 0, 10);
        return root;
    }

    public void EnableBannerImage(bool on) => picture.Node.Active = on;
    public void OnClick(Action listener) => button.Clicked += listener;
    public void SetImageTexture(Sprite? image) => picture.Sprite = image;

    public void SetTimer(bool show, bool urgent)
    {
        timerGround.Active = show;
        timer.Ink = urgent ? Hue.Soon : Hue.Calm;
    }

    public void SetUrgentStatus() => timer.Ink = Hue.Soon;
    public void UpdateTimer(int seconds) => timer.Text = $"{Text("LB_BANNER_TIMER_ENDS_IN")} {Math.Max(0, seconds).ConvertToNotatedTime()}";

    [ViewSample("Shop/item_shop_banner")]
    static void Sample(Node node)
    {
        var view = node.Get<ShopBannerView>()!;
        view.SetImageTexture(CampaignPictures.ShopSale);
        view.SetTimer(true, false);
        view.UpdateTimer(7380);
    }
}

public class CampaignsShopBannerInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ShopBannerManagerMobile>();
}
