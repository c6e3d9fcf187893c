using Orb.Bingo.AssetBundles;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Collections;
using Orb.Common.Client;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;

namespace Orb.Common.Banners;

public enum LogType { Banners = 0 }

public class BannerConfig : Config
{
    [Config(Name = "ENABLE_BANNERS")] public bool EnableBanners { get; set; }

    /// <summary>Positions of those that move.</summary>
    [Config(Name = "ENABLED_BANNER_ANIMATIONS")] public List<int> EnabledBannerAnimation { get; set; } = [];
}

public class BannersManager : IBannersManager, IClearable, IDisposable
{
    readonly ICampaignsManager _campaignsManager;
    readonly IBannerFactory _bannerFactory;
    readonly BannerConfig _bannerConfig;
    readonly CollectionsConfig _collectionsConfig;
    readonly List<BannerModel> _models = [];

    public BannersManager(ICampaignsManager campaignsManager, IBannerFactory bannerFactory, BannerConfig bannerConfig,
        CollectionsConfig collectionsConfig)
    {
        _campaignsManager = campaignsManager;
        _bannerFactory = bannerFactory;
        _bannerConfig = bannerConfig;
        _collectionsConfig = collectionsConfig;
        _campaignsManager.FeaturesUpdated += OnFeatures;
    }

    public void Dispose() => _campaignsManager.FeaturesUpdated -= OnFeatures;

    public event Action? OnBannersUpdated;

    public IReadOnlyList<BannerModel> AllowedBannerModels =>
        [.. _models.Where(m => (!m.IsCollection || _collectionsConfig.Enable) && !(m.IsMode && Env.IsWebOrWindows))];

    void OnFeatures(IReadOnlyList<Campaign> campaigns, IReadOnlyList<Feature> features)
    {
        if (!_bannerConfig.EnableBanners) return;
        BannerModel[] models =
        [
            .. features.OfType<BannerFeature>().Where(b => b.BannerImage != "" && b.CallToAction != null)
                .Select(b => new BannerModel(b.Position, b.BannerImage, b.CallToAction!.buttonAction,
                    _bannerConfig.EnabledBannerAnimation.Contains(b.Position))).OrderBy(b => b.Position)
        ];
        // The same ones needn't be made again: they would flicker.
        if (models.Length == 0 || Same(models, _models)) return;
        _models.Clear();
        _models.AddRange(models);
        OnBannersUpdated?.Invoke();
    }

    static bool Same(BannerModel[] some, List<BannerModel> others) =>
        some.Length == others.Count && some.Zip(others).All(p
            => p.First with { ButtonAction = null } == p.Second with { ButtonAction = null }
            && $"{p.First.ButtonAction}" == $"{p.Second.ButtonAction}");

    public void Clear()
    {
        _models.Clear();
        OnBannersUpdated?.Invoke();
    }

    public void Create(IReadOnlyList<BannerModel> models, Action<List<BannerController>> callback)
    {
        List<BannerController> made = [];
        var answers = 0;
        if (models.Count == 0) callback(made);
        foreach (var model in models)
            _bannerFactory.CreateBannerController(model, controller =>
            {
                if (controller != null) made.Add(controller);
                if (++answers == models.Count) callback(made);
            });
    }
}

/// <summary>The pictures for banners that the game brings itself.</summary>
public class BingoBannersLoader : AssetBundleBase
{
    const string BANNERS_FOLDER = "lobby/banners", Atlas = "banners";

    public BingoBannersLoader() => CampaignPictures.OfferBanners(BANNERS_FOLDER, Atlas);

    public void Load(string name, Action<Sprite?> callback)
    {
        BundleName = BANNERS_FOLDER;
        LoadAsset<SpriteAtlas>((atlas, _) => callback(atlas?.Find(name)), Atlas);
    }
}

public class BannersInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BingoBannersLoader>();
        Container.Bind<BannerFactory>();
        Container.Bind<BannersManager>();
    }
}
