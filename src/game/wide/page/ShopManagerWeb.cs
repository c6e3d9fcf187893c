using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Game;
using Orb.Bingo.Javascript.Request;
using Orb.Common.Promotions;
using Orb.Common.SoundEngine;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop.Web
{
    public interface IShopManagerWeb : IShopManagerBase;

    /// <summary>The shop is a part of the hosting page.</summary>
    public class ShopManagerWeb(
        IPromotionsManager promotionsManager,
        IWindowManager windowManager,
        ISoundManager soundManager,
        ISignalSender signalSender,
        IGameManager gameManager,
        ICurrentUserExperienceManager experienceManager,
        ICurrentUserCoinsManager coinsManager,
        ICurrentUserStatisticsManager statisticsManager,
        IJavascriptRequestManager requestManager,
        CoinsConfig coinsConfig) : ShopManagerBase(promotionsManager, windowManager, soundManager, signalSender, gameManager,
        experienceManager,
        coinsManager, statisticsManager), IShopManagerWeb
    {
        public override void ShowShop(ShopTab tab)
        {
            base.ShowShop(tab);
            requestManager.CallJsFunction($"Orb.Shop.open('{tab.GetServerValue()}')");
        }

        public override void ShowWallet() => requestManager.CallJsFunction($"showBankOverview({coinsConfig.BankCurrency})");

        /// <summary>Offers for this player come first.</summary>
        public override async void ShowShopOutOfMoney(string? trackEvent, string? parameters)
        {
            base.ShowShopOutOfMoney(trackEvent, parameters);
            try
            {
                if (!await PromotionsManager.ActivatePersonalPromotionsWithHook(DeliveryHookType.outOfCoins))
                    requestManager.CallJsFunction($"showOutOfCoins({parameters})");
            }
            catch (Exception e) { OrbLog.LogException(e); }
        }
    }
}

namespace Orb.Bingo.Campaigns.ShopBanner.Web
{
    /// <summary>The page shows banners of its own.</summary>
    public class ShopBannerManagerWeb : IShopBannersManager, IClearable, IDisposable
    {
        public event Action? OnBannersUpdated { add { } remove { } }
        public event Action<ShopBannerModel>? OnTickSecond { add { } remove { } }
        public event Action<ShopBannerModel>? OnTickUrgentSecond { add { } remove { } }
        public event Action<ShopBannerModel>? OnTickDone { add { } remove { } }

        public IReadOnlyList<ShopBannerModel> BannerModels => [];
        public List<ShopBannerController> Create(IReadOnlyList<ShopBannerModel> models) => [];
        public void Clear() { }
        public void Dispose() { }
    }
}
