using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.IAP;
using Orb.Bingo.Javascript.Response;
using Orb.Bingo.LiveBingo;
using Orb.Common.Banners;
using Orb.Common.Game;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;
using Data = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Orb.Bingo.Campaigns;

public enum LogType { Campaigns = 0 }

public class CampaignsConfig : Config
{
    /// <summary>Asks again after every <see cref="CampaignsEndOfRoundCount"/> rounds.</summary>
    [Config(Name = "ENABLE_CAMPAIGNS_END_OF_ROUND_REFETCH")] public bool EnableCampaignsEndOfRoundRefetch { get; set; }
    [Config(Name = "CAMPAIGNS_END_OF_ROUNDS_COUNT")] public int CampaignsEndOfRoundCount { get; set; } = 1;
    [Config(Name = "ENABLE_CAMPAIGNS_RELOAD_ON_POST_RELOADING")] public bool EnableCampaignsPostReloadingRefetch { get; set; } = true;

    /// <summary>Seconds from the end of a campaign until it is asked what comes next.</summary>
    [Config(Name = "CAMPAIGNS_UPDATE_BY_TIME_RANGE")] public int CampaignsUpdateByTimeRange { get; set; } = 5;

    /// <summary>Seconds between two requests that nobody forces.</summary>
    [Config(Name = "CAMPAIGNS_COOLDOWN_PERIOD")] public int CampaignsCooldownPeriod { get; set; } = 5;

    /// <summary>Milliseconds from the end of a sale until the shop's products are fetched.</summary>
    [Config(Name = "REFRESH_PRODUCTS_AFTER_SALE_DELAY")] public int RefreshSaleDelay { get; set; } = 4;
}

public class CampaignsManager : ICampaignsManager, IClearable, IDisposable
{
    const string UpdateEvent = "updateCampaigns";

    readonly IIAPManagerMobile _purchases;
    HashSet<SaleFeatureType> _onSale = [];
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly CampaignsProxy _campaignsProxy;
    readonly IMessageSubscriber _messageSubscriber;
    readonly CampaignsConfig _campaignsConfig;
    readonly IJavascriptResponseManager _javascriptResponseManager;
    readonly TimerPool _timerPool;

    readonly List<Campaign> _campaigns = [];
    readonly List<Feature> _features = [];
    long _lastUpdateTime;
    int _roundCounter;
    bool _gameLoaded;
    ITimer? _saleTimer;
    Delay? _refetch;

    public CampaignsManager(IIAPManagerMobile purchases, ICurrentUserMembershipManager membershipManager, ISignalSender signalSender,
        ISignalSubscriber signalSubscriber, CampaignsProxy campaignsProxy,
        IMessageSubscriber messageSubscriber, CampaignsConfig campaignsConfig, IJavascriptResponseManager javascriptResponseManager,
        TimerPool timerPool)
    {
        _purchases = purchases;
        _membershipManager = membershipManager;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _campaignsProxy = campaignsProxy;
        _messageSubscriber = messageSubscriber;
        _campaignsConfig = campaignsConfig;
        _javascriptResponseManager = javascriptResponseManager;
        _timerPool = timerPool;
        _purchases.ProductsUpdated += OnProductsUpdated;
        _campaignsProxy.OnCampaignsRequestSucceed += OnCampaigns;
        _signalSubscriber.Subscribe<RoundResultSignal>(OnRoundResult);
        _javascriptResponseManager.EventDispatched += OnPageEvent;
        _membershipManager.CurrentUserMembershipChanged += OnMembershipChanged;
        _messageSubscriber.Subscribe<SJoinSuccessfulSync>(OnJoined);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose()
    {
        _purchases.ProductsUpdated -= OnProductsUpdated;
        _campaignsProxy.OnCampaignsRequestSucceed -= OnCampaigns;
        _signalSubscriber.UnsubscribeAll(this);
        _javascriptResponseManager.EventDispatched -= OnPageEvent;
        _membershipManager.CurrentUserMembershipChanged -= OnMembershipChanged;
        _messageSubscriber.UnsubscribeAll(this);
    }

    public event Action<IReadOnlyList<Campaign>, IReadOnlyList<Feature>>? FeaturesUpdated;
    public event Action<SaleFeatureType>? SaleEnded;

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    public void Clear()
    {
        (_lastUpdateTime, _roundCounter, _gameLoaded) = (0, 0, false);
        _campaigns.Clear();
        _features.Clear();
        _onSale = [];
    }

    // ---- when to ask

    public void UpdateCampaigns(bool forced)
    {
        if (!_gameLoaded)
        {
            OrbLog.Log(LogType.Campaigns, "Request skipped because game is not fully loaded yet!");
            return;
        }
        if (forced || (Now - _lastUpdateTime) / 1000 >= _campaignsConfig.CampaignsCooldownPeriod)
        {
            _lastUpdateTime = Now;
            _signalSender.SendEmpty<CampaignsRequest>();
        }
        UpdateSaleTimer();
    }

    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products) => UpdateCampaigns(forced: false);
    void OnMembershipChanged(Membership.Membership membership) => UpdateCampaigns(forced: true);
    void OnJoined(SJoinSuccessfulSync message) => UpdateCampaigns(forced: false);
    void OnPageEvent(string name, Data data)
    {
        if (name == UpdateEvent) UpdateCampaigns(forced: false);
    }

    void OnLoaded(SLoadedSync message)
    {
        if (!message.IsReloading && !message.Reconnection) _gameLoaded = true;
        else if (!_gameLoaded || !message.IsReloading || !_campaignsConfig.EnableCampaignsPostReloadingRefetch) return;
        UpdateCampaigns(forced: true);
    }

    void OnRoundResult(RoundResultSignal signal)
    {
        _roundCounter++;
        if (!_campaignsConfig.EnableCampaignsEndOfRoundRefetch || _roundCounter < _campaignsConfig.CampaignsEndOfRoundCount) return;
        _roundCounter = 0;
        UpdateCampaigns(forced: true);
    }

    // ---- what comes

    void OnCampaigns(CampaignsResponse answer)
    {
        _refetch?.Cancel();
        _campaigns.Clear();
        _features.Clear();
        foreach (var one in answer.campaigns ?? [])
        {
            if (one?.features == null) continue;
            var campaign = new Campaign { Id = one.id, TimeLeft = one.timeLeft, EndDate = one.endDate };
            if (campaign.TimeLeft < 1) continue;
            _campaigns.Add(campaign);
            _features.AddRange(Read(one, answer.defaultGameCurrency));
        }
        foreach (var campaign in _campaigns) OrbLog.Log(LogType.Campaigns, "{0}", campaign);
        foreach (var feature in _features) OrbLog.Log(LogType.Campaigns, "Feature {0}", feature);
        _campaigns.Sort((a, b) => a.TimeLeft.CompareTo(b.TimeLeft));
        if (_campaigns.Count > 0)
            _refetch = Delay.Call(_campaigns[0].TimeLeft + (double)_campaignsConfig.CampaignsUpdateByTimeRange,
                () => UpdateCampaigns(forced: true));
        UpdateSaleTimer();
        ShowLatestData();
    }

    /// <summary>One listener's failure is his own.</summary>
    public void ShowLatestData()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(FeaturesUpdated)) Safely.Call(() => listener(_campaigns, _features));
    }

    static IEnumerable<Feature> Read(CampaignsResponse.CampaignDTO campaign, string? ownCurrency)
    {
        var (id, features) = (campaign.id, campaign.features!);
        foreach (var (currency, sale) in features.sales ?? [])
            if (sale != null)
                yield return new SaleFeature
                {
                    CampaignId = id, SaleType = KindOf(currency, ownCurrency), Bonus = sale.bonusAmount ?? "", IsActive = sale.isSaleActive
                };
        foreach (var banner in Given(features.ingamebanner))
            yield return new BannerFeature
            {
                CampaignId = id, Position = int.TryParse(banner.position, out var position) ? position : 0,
                BannerImage = banner.image ?? "", CallToAction = banner.callToAction
            };
        foreach (var overlay in Given(features.ingameoverlay))
        {
            if (!Enum.TryParse<FrequencyType>(overlay.showFrequency, ignoreCase: true, out var frequency) || !Enum.IsDefined(frequency))
            {
                OrbLog.LogError(LogType.Campaigns, "Overlay {0} has an unknown frequency: {1}", overlay.overlayName, overlay.showFrequency);
                continue;
            }
            yield return new OverlayFeature
            {
                CampaignId = id, OverlayName = overlay.overlayName ?? "", OverlayImage = overlay.overlayImage ?? "",
                CallToAction = overlay.callToAction, HasClaimedCard = overlay.hasClaimedCard,
                ShowFrequency = frequency, EndDate = campaign.endDate, TimeLeft = campaign.timeLeft,
            };
        }
        if (features.livebingo is { } game)
            yield return new LiveBingoFeature
            {
                CampaignId = id, StartingTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(game.secondsToStart),
                CallToAction = game.callToAction
            };
        foreach (var banner in Given(features.shop?.banner))
            yield return new ShopBanner.ShopBannerFeature
            {
                CampaignId = id, TimeLeft = campaign.timeLeft, ImageURL = banner.imageURL ?? "", Name = banner.name ?? "",
                ShowTimer = banner.showTimer, UrgentTime = banner.urgentTime,
                ImagesetName = banner.imagesetName ?? "", CallToAction = banner.callToAction,
            };
    }

    static IEnumerable<T> Given<T>(T[]? records) => records?.Where(r => r != null) ?? [];

    static SaleFeatureType KindOf(string currency, string? ownCurrency) => currency switch
    {
        "coin" => SaleFeatureType.Coins,
        _ when currency == ownCurrency => SaleFeatureType.Coins,
        "rd_diamonds" => SaleFeatureType.Diamonds,
        "bingo_card" => SaleFeatureType.Cards,
        _ => SaleFeatureType.Unknown,
    };

    // ---- sales

    Campaign? CampaignOf(Feature feature) => _campaigns.Find(c => c.Id == feature.CampaignId);

    public long GetSaleCampaignEndTime(SaleFeatureType feature)
        => _features.OfType<SaleFeature>().FirstOrDefault(s => s.SaleType == feature) is { } sale ? CampaignOf(sale)?.EndDate ?? 0 : 0;
    public bool IsSaleActive(SaleFeatureType feature) => Epoch.Current < GetSaleCampaignEndTime(feature);

    /// <summary>Waits for the end of the sale that ends first.</summary>
    void UpdateSaleTimer()
    {
        _saleTimer ??= _timerPool.Get();
        _saleTimer.Reset();
        // By the clock that the timer follows, or an ended sale would end again and again.
        var now = Epoch.Current;
        var running = _features.OfType<SaleFeature>().Select(s => (s.SaleType, CampaignOf(s)?.EndDate)).Where(s => s.EndDate > now)
            .ToList();
        var begun = running.Exists(s => !_onSale.Contains(s.SaleType));
        _onSale = [.. running.Select(s => s.SaleType)];
        // The catalogue still has the prices of before.
        if (begun && _purchases.Products is { Count: > 0 }) _purchases.UpdateInGameProducts();
        if (running.Count == 0) return;
        var end = running.Min(s => s.EndDate!.Value);
        SaleFeatureType[] ending = [.. running.Where(s => s.EndDate == end).Select(s => s.SaleType).Distinct()];
        _saleTimer.StartTimer(end, () => OnSalesEnded(ending));
    }

    void OnSalesEnded(SaleFeatureType[] ended)
    {
        foreach (var sale in ended) SaleEnded?.Invoke(sale);
        UpdateSaleTimer();
        Delay.Call(_campaignsConfig.RefreshSaleDelay / 1000d, _purchases.UpdateInGameProducts);
    }
}

public class CampaignsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CampaignsProxy>();
        Container.Bind<CampaignsManager>();
        Container.BindWindow<WindowCampaignController>("CampaignWindow");
    }
}
