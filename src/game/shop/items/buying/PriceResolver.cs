using Orb.Framework.Inventory;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.IAP;
using Orb.Framework.Shop.IAP.PlatformStoreParameters;
using Orb.Framework.Shop.Messages;

namespace Orb.Framework.Shop.IAP.PlatformStoreParameters
{
    /// <summary>How the server numbers this program's store.</summary>
    public static class PlatformStoreId
    {
        public const short Value = 2;
    }
}

namespace Orb.Framework.Shop.IAP
{
    public static class ShopIapExtensions
    {
        public static bool IsRealMoneyPrice(this IPrice? price) => price?.Items.Any(i => i.Type == MerchandiseType.RealMoney) == true;
        public static bool HasRealMoneyPrice(this IBundle? bundle) => bundle?.Prices.Any(p => p.IsRealMoneyPrice()) == true;
    }
}

namespace Orb.Framework.Shop
{
    /// <summary>Which price of a bundle counts, and which product of the store sells it.</summary>
    public interface IPriceResolver
    {
        bool TryResolvePrice(IBundle? bundle, out IPrice? price);
        bool TryGetStoreProductId(IBundle? bundle, out string? storeProductId);

        /// <summary>Whether a product of the store pays for bundles; the coins shop sells all others.</summary>
        bool SellsBundles(string? storeProductId);
    }

    public class PriceResolver(IMessageSubscriber messageSubscriber) : IPriceResolver, IInitializable, IDisposable
    {
        List<GameShopPriceTier>? tiers;

        public void Initialize() => messageSubscriber.Subscribe<GameShopProductsSync>(OnProducts);
        public void Dispose() => messageSubscriber.UnsubscribeAll(this);

        void OnProducts(GameShopProductsSync m)
        {
            if (m.RealmoneyPrices != null) tiers = [.. m.RealmoneyPrices];
        }

        public bool TryResolvePrice(IBundle? bundle, out IPrice? price) =>
            (price = bundle.HasRealMoneyPrice() ? bundle!.Prices.FirstOrDefault(p => Tier(p) != null) : bundle?.Prices.FirstOrDefault())
            != null;

        public bool TryGetStoreProductId(IBundle? bundle, out string? storeProductId) =>
            (storeProductId = TryResolvePrice(bundle, out var price) ? Tier(price!)?.externalProduct : null) != null;

        public bool SellsBundles(string? storeProductId)
            => tiers?.Exists(t => t.store == PlatformStoreId.Value && t.externalProduct == storeProductId) == true;

        GameShopPriceTier? Tier(IPrice price) =>
            price.Items.FirstOrDefault(i => i.Type == MerchandiseType.RealMoney) is { } money
                ? tiers?.Find(t => t.id == money.ExternalItemId && t.store == PlatformStoreId.Value)
                : null;
    }
}
