using Orb.Bingo.Backgrounds;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Shop;

public class ShopConfig : Config, IBackgroundConfig
{
    /// <summary>Which of the two shop windows opens.</summary>
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP")] public bool EnableFullScreenShop { get; set; }

    /// <summary>Seconds until a purchase without an answer is asked about again.</summary>
    [Config(Name = "PAYMENT_TIMEOUT")] public int PaymentTimeOut { get; set; } = 60000;

    // ---- what there is

    /// <summary>The tab of offers, in the classic window that of coin boosters.</summary>
    [Config(Name = "SHOP_DEALS_ENABLE")] public bool DealsEnabled { get; set; } = true;
    [Config(Name = "SHOP_DEALS_NEW_FLAG")] public bool EnableShopDealsNewFlag { get; set; }
    [Config(Name = "ENABLE_CAMPAIGNS_IN_SHOP_DEALS")] public bool EnableCampaignsInDeals { get; set; }
    [Config(Name = "ENABLE_SHOP_WOF_PAGE")] public bool WofPageEnabled { get; set; } = true;
    [Config(Name = "ENABLE_MOBILE_FULL_SCREEN_SHOP_BINGO_CARDS_FREE_STICKER")]
    public bool EnableMobileFullScreenShopBingoCardsFreeStickers { get; set; } = true;

    /// <summary>Coins can be asked how they add up.</summary>
    [Config(Name = "ENABLE_PAYMENT_SUMMARY")] public bool EnablePaymentSummary { get; set; }

    /// <summary>Which advantages of members are told, from 1 to 5.</summary>
    [Config(Name = "VIP_ADVANTAGES_ENABLED")] public List<int> VipAdvantagesEnabled { get; set; } = [1, 2, 3, 5];
    [Config(Name = "S_VIP_ADVANTAGES_ENABLED")] public List<int> SVipAdvantagesEnabled { get; set; } = [1, 2, 3, 4, 5];

    // ---- the full-screen window

    [Config(Name = "ENABLE_MOBILE_SHOP_BACKGROUND")] public bool BackgroundEnabled { get; set; }
    [Config(Name = "FULL_SCREEN_MOBILE_SHOP_BACKGROUND")] public int BackgroundId { get; set; } = 88;
    [Config(Name = "FULL_SCREEN_MOBILE_SHOP_SALE_BACKGROUND")] public int SaleBackgroundId { get; set; } = 89;
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP_SALE_TOP_BANNER")] public bool EnableShopSaleTopBanner { get; set; } = true;
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP_VOUCHERS_INDICATOR")] public bool EnableVouchersIndicator { get; set; }
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP_BOOKLETS_INDICATOR")] public bool EnableBookletsIndicator { get; set; }
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP_MEMBERSHIP_INDICATOR")] public bool EnableMembershipIndicator { get; set; }
    [Config(Name = "ENABLE_SHOP_COIN_BOOSTER_STATUS")] public bool EnableCoinBoosterIndicator { get; set; }
    [Config(Name = "ENABLE_SHOP_SCROLL_ARROWS")] public bool EnableShopScrollArrows { get; set; }

    /// <summary>This many offers pass by with each press of an arrow.</summary>
    [Config(Name = "SCROLL_BUTTON_DEVIATION_CLICK")] public int ScrollButtonDeviationClick { get; set; } = 3;

    /// <summary>Seconds after a purchase until the player's record, or his offers, are fetched again.</summary>
    [Config(Name = "FULL_SCREEN_SHOP_REFRESH_USER_DATA_TIMER")] public int RefreshUserDataTimer { get; set; } = 2;
    [Config(Name = "FULL_SCREEN_SHOP_REFRESH_PROMOTIONS_TIMER")] public int RefreshPromotionsTimer { get; set; } = 4;
}
