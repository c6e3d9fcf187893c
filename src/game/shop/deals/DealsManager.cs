using Orb.Bingo.Campaigns;
using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop.Mobile;
using Orb.Common.CallToAction;
using Orb.Common.Promotions;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;

namespace Orb.Bingo.Deals;

public enum LogType { Deals = 0 }

/// <summary>What is offered for a time, to everybody or to this player alone.</summary>
public class Deal
{
    /// <summary>0 for what a campaign offers to everybody; then <see cref="CampaignId"/> has a value.</summary>
    public int PromotionId { get; init; }
    public int CampaignId { get; init; }
    public string? Name { get; init; }
    public string? ImagePath { get; init; }

    /// <summary>In Unix seconds.</summary>
    public long EndDate { get; init; }
    public Action? CallToAction { get; init; }
    public int Priority { get; init; }
    public string? ButtonText { get; init; }

    /// <summary>In the place of a countdown.</summary>
    public string? HeaderButtonText { get; init; }
    public string? Price { get; set; }

    /// <summary>What the player gets.</summary>
    public string? VirtualCurrency { get; init; }
    public string? Stake { get; init; }
    public Promotion.EType PromotionType { get; init; }

    /// <summary>With a place for the store's price.</summary>
    public string? PriceText { get; init; }
    public string? PricePointId { get; init; }

    /// <summary>Its button would only close the picture.</summary>
    public bool OnlyCloseAction { get; init; }
}

public interface IDealsManager
{
    event Action? DealsUpdated;

    /// <summary>Those of campaigns first, then the player's own ones by their priority.</summary>
    IReadOnlyList<Deal> GetDeals();

    /// <summary>Null when the picture can't be had.</summary>
    Task<Sprite?> LoadDealImage(string? path);
}

public class DealsConfig : Config
{
    [Config(Name = "ENABLE_FULL_SCREEN_PROMOTION")] public bool IsFullScreenPromotionEnabled { get; set; }
    [Config(Name = "ENABLE_FULL_SCREEN_DIALOG_CLOSE_ALL")] public bool IsFullScreenCloseAllEnabled { get; set; }
    [Config(Name = "FULL_SCREEN_PROMOTION_CLOSE_BUTTON_TIMER")] public int FullScreenCloseButtonShowTimer { get; set; }
    [Config(Name = "FULL_SCREEN_PROMOTION_BACKGROUND")] public int FullScreenBackground { get; set; } = 72;
    [Config(Name = "ENABLE_FULL_SCREEN_PROMOTION_BACKGROUND_CHANGE")] public bool IsFullScreenBackgroundChangeEnabled { get; set; }
}

/// <summary>Lists the offers of campaigns and those to the player alone, each until its end.</summary>
public class DealsManager : IDealsManager, IClearable, IDisposable
{
    readonly IPromotionsManager _promotionsManager;
    readonly ICampaignsOverlayManager _overlayManager;
    readonly IAssetDownloader<Sprite> _loader;
    readonly IIAPManagerMobile _purchases;
    readonly ICallToActionManager _actions;
    readonly ISignalSender _signalSender;
    readonly TimerPool _timerPool;
    readonly List<Deal> _deals = [];
    ITimer? _expiry;

    public DealsManager(IPromotionsManager promotionsManager, ICampaignsOverlayManager overlayManager, IAssetDownloader<Sprite> loader,
        IIAPManagerMobile purchases, ICallToActionManager actions,
        ISignalSender signalSender, TimerPool timerPool)
    {
        _promotionsManager = promotionsManager;
        _overlayManager = overlayManager;
        _loader = loader;
        _purchases = purchases;
        _actions = actions;
        (_signalSender, _timerPool) = (signalSender, timerPool);
        _promotionsManager.PromotionsUpdated += OnPromotions;
        _overlayManager.CampaignOverlaysUpdated += OnOverlays;
    }

    public void Dispose()
    {
        _promotionsManager.PromotionsUpdated -= OnPromotions;
        _overlayManager.CampaignOverlaysUpdated -= OnOverlays;
        Release();
    }

    public event Action? DealsUpdated;

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    public void Clear()
    {
        _deals.Clear();
        Release();
        DealsUpdated?.Invoke();
    }

    void OnOverlays(IReadOnlyList<OverlayFeature> overlays)
    {
        _deals.RemoveAll(d => d.CampaignId > 0);
        _deals.InsertRange(0, overlays.Select(Make));
        Tell();
    }

    void OnPromotions(IReadOnlyList<Promotion> promotions)
    {
        _deals.RemoveAll(d => d.PromotionId > 0);
        _deals.AddRange(promotions.OrderBy(p => p.priority).Select(Make));
        Tell();
    }

    Deal Make(OverlayFeature overlay)
    {
        LoadDealImage(overlay.OverlayImage).ReportFailure();
        return new()
        {
            CampaignId = overlay.CampaignId, Name = overlay.OverlayName, ImagePath = overlay.OverlayImage, EndDate = overlay.EndDate,
            ButtonText = overlay.CallToAction?.buttonText,
            OnlyCloseAction = overlay.CallToAction?.buttonAction?.closeOverlay == "",
            CallToAction = () =>
            {
                _actions.PerformAction(overlay.CallToAction?.buttonAction);
                CampaignsOverlayManager.Report(_signalSender, overlay, TrackingLogType.Accept);
            },
        };
    }

    Deal Make(Promotion offer)
    {
        LoadDealImage(offer.layoutSettings?.image).ReportFailure();
        return new()
        {
            PromotionId = offer.id, ImagePath = offer.layoutSettings?.image, EndDate = Now + offer.remainingTime, Priority = offer.priority,
            ButtonText = offer.layoutSettings?.buttonText,
            HeaderButtonText = offer.headerButtonText, VirtualCurrency = offer.virtualCurrency, Stake = offer.stake.ToString(),
            PromotionType = offer.type,
            PriceText = offer.layoutSettings?.priceText, PricePointId = offer.pricepointID, Price = offer.price,
            CallToAction = () =>
            {
                _promotionsManager.SendSetStatusSignal(offer.id, "forward", offer.trackingTag);
                _purchases.Purchase(offer.pricepointID ?? "", offer.id, triggeredByShop: false);
            },
        };
    }

    void Tell()
    {
        WaitForEnd();
        DealsUpdated?.Invoke();
    }

    // ---- their end

    void WaitForEnd()
    {
        var now = Now;
        if (_deals.Where(d => d.EndDate > now).Select(d => d.EndDate).DefaultIfEmpty().Min() is not (> 0 and var end))
        {
            Release();
            return;
        }
        _expiry ??= _timerPool.Get();
        // The timer follows the server's clock, and these times the device's.
        _expiry.StartTimer(Epoch.Current + end - now, Expire);
    }

    void Release()
    {
        if (_expiry != null) _timerPool.Put(_expiry);
        _expiry = null;
    }

    void Expire()
    {
        var now = Now;
        _deals.RemoveAll(d => d.EndDate <= now);
        Tell();
    }

    // ---- for the shop

    public IReadOnlyList<Deal> GetDeals()
    {
        foreach (var deal in _deals.Where(d => d.PromotionId > 0))
            deal.Price = deal.PriceText?.Replace("<price>", _purchases.GetLocalPrice(deal.PricePointId));
        return [.. _deals];
    }

    public async Task<Sprite?> LoadDealImage(string? path)
    {
        if (string.IsNullOrEmpty(path)) return null;
        var result = await _loader.Download(path);
        if (!result.Success)
            OrbLog.LogWarning(LogType.Deals, "Failed to download deal image. Path = {0}, error: {1}", path, result.ErrorMessage);
        return result.Data;
    }
}

public class DealsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DealsManager>();
        Container.BindShopPage<Shop.Mobile.Deals.DealsShopPageController>(Shop.ShopTab.Deals, Shop.Mobile.Deals.DealsShopPageView.Template);
    }
}
