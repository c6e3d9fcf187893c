using Orb.Framework.Shop.Data.Conversion;
using Product = com.orbalt.common.nio.cmd.SGameShopProducts.Product;

namespace Orb.Framework.Shop.Messages
{
    /// <summary>The whole catalogue.</summary>
    public class GameShopProductsSync : Message, IMessageSync
    {
        public Product[]? RootCategories, Products;

        /// <summary>What bundles cost in real money, in the products of each store.</summary>
        public List<GameShopPriceTier>? RealmoneyPrices;
        public override void Clear() => (RootCategories, Products, RealmoneyPrices) = (null, null, null);
    }

    /// <summary>The ids of what has changed; the model already has it.</summary>
    public class GameShopUpdateSync : Message, IMessageSync
    {
        public long[]? AddedProducts, RemovedProducts, UpdatedProducts;
        public override void Clear() => (AddedProducts, RemovedProducts, UpdatedProducts) = (null, null, null);
    }

    /// <summary>The player buys a bundle.</summary>
    public class GameShopBuyNotify : Message, IMessageNotify
    {
        public long ProductId, PriceId;

        /// <summary>Proves that it is paid for in real money.</summary>
        public string? PaymentToken;
        public long Source;
        public string? Location;
        public DeliveryType DeliveryType;

        public override void Clear()
        {
            ProductId = 0;
            PriceId = 0;
            PaymentToken = null;
            Source = 0;
            Location = null;
            DeliveryType = default;
        }
    }

    public class GameShopBuySync : Message, IMessageSync
    {
        public bool Success;
        public long ProductId, PriceId, Source;

        /// <summary>What has changed by it.</summary>
        public Product[]? Products;
        public GameShopBuyErrorInfo? ErrorInfo;

        public override void Clear()
        {
            Success = false;
            ProductId = 0;
            PriceId = 0;
            Source = 0;
            Products = null;
            ErrorInfo = null;
        }
    }

    public record GameShopBuyErrorInfo(int ErrorCode, string ErrorMessage);
}

namespace Orb.Framework.Shop.Messages.Handlers
{
    public class GameShopProductsSyncHandler() : PlatformSyncHandler<GameShopProductsSync, SGameShopProducts>(Protocol.S_GAME_SHOP_PRODUCTS)
    {
        protected override void Fill(GameShopProductsSync to, SGameShopProducts from)
            => (to.RootCategories, to.Products, to.RealmoneyPrices) = (from.rootCategories, from.products, from.realmoneyPrices);
    }

    public class GameShopUpdateSyncHandler(ShopModelConverter converter)
        : PlatformSyncHandler<GameShopUpdateSync, SGameShopUpdate>(Protocol.S_GAME_SHOP_UPDATE)
    {
        protected override void Fill(GameShopUpdateSync to, SGameShopUpdate from)
        {
            converter.Update(from.added, from.updated, from.removed);
            (to.AddedProducts, to.UpdatedProducts, to.RemovedProducts) = (Ids(from.added), Ids(from.updated), [.. from.removed ?? []]);
        }

        static long[] Ids(List<Product>? products) => [.. products?.Select(p => p.id) ?? []];
    }

    public class GameShopBuyNotifyHandler() : PlatformNotifyHandler<GameShopBuyNotify, CGameShopBuy>(Protocol.C_GAME_SHOP_BUY)
    {
        protected override void Fill(CGameShopBuy to, GameShopBuyNotify from)
        {
            to.productId = from.ProductId;
            to.priceId = from.PriceId;
            to.paymentToken = from.PaymentToken;
            to.source = from.Source;
            to.location = from.Location;
            to.deliveryType = from.DeliveryType;
        }
    }

    public class GameShopBuySyncHandler() : PlatformSyncHandler<GameShopBuySync, SGameShopBuy>(Protocol.S_GAME_SHOP_BUY)
    {
        static readonly string[] errors =
        [
            "", "NOT_AVAILABLE_PRODUCT", "ILLEGAL_OPERATION", "ILLEGAL_PRODUCT", "ILLEGAL_PRICE", "NOT_AVAILABLE_PRICE",
            "UNSUPPORTED_PRICE", "EMPTY_PRICE", "UNSUPPORTED_CURRENCY", "NOT_ENOUGH_MONEY", "INTERNAL_ERROR",
        ];

        protected override void Fill(GameShopBuySync to, SGameShopBuy from)
        {
            to.Success = from.reason == 0;
            to.ProductId = from.productId;
            to.PriceId = from.priceId;
            to.Source = from.source;
            to.Products = from.products;
            to.ErrorInfo = to.Success ? null : new(from.reason, errors.ElementAtOrDefault(from.reason) ?? "");
        }
    }
}
