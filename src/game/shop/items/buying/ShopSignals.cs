using Orb.Bingo.Logger.Network;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Shop.Messages;
using Product = com.orbalt.common.nio.cmd.SGameShopProducts.Product;

namespace Orb.Framework.Shop.Signals
{
    /// <summary>How a purchase has ended.</summary>
    public class BuyCompleteSignal : Signal
    {
        public bool Success { get; set; }

        /// <summary>The bundle; 0 when the store refused before there was one.</summary>
        public long ProductId { get; set; }
        public long PriceId { get; set; }
        public long Source { get; set; }
        public Product[]? Products { get; set; }
        public GameShopBuyErrorInfo? ErrorInfo { get; set; }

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

    /// <summary>Something was paid for in real money; for the statistics.</summary>
    public class IapPurchaseCompleteSignal : Signal
    {
        public float Revenue { get; set; }
        public string? Currency { get; set; }
        public string? ProductId { get; set; }

        public override void Clear() => (Revenue, Currency, ProductId) = (0, null, null);
    }

    /// <summary>The catalogue has changed; the ids of its products.</summary>
    public class ShopUpdatedSignal : Signal
    {
        public long[]? AddedProducts { get; set; }
        public long[]? RemovedProducts { get; set; }
        public long[]? UpdatedProducts { get; set; }

        public override void Clear() => (AddedProducts, RemovedProducts, UpdatedProducts) = (null, null, null);
    }
}

namespace Orb.Framework.Shop.Rest
{
    /// <summary>Shows the payment service what the store says was paid. The receipt is no matter for the log.</summary>
    public class PaymentRequest : HttpRequestSignal, IEmptyLogSignal
    {
        public string Receipt { get; set; } = "";
        public int Price { get; set; } = -1;
        public long PriceId { get; set; } = -1;
        public string Currency { get; set; } = "";

        /// <summary>The store's id.</summary>
        public string ProductID { get; set; } = "";
        public long GameShopBundleID { get; set; }

        public override void Clear()
        {
            Receipt = "";
            Price = -1;
            PriceId = -1;
            Currency = "";
            ProductID = "";
            GameShopBundleID = 0;
        }
    }

    public class PaymentResponse : HttpResponseSignal
    {
        public string? ProductID { get; set; }

        /// <summary>For this the game server hands out the bundle.</summary>
        public string? PaymentToken { get; set; }

        public override void Clear()
        {
            base.Clear();
            (ProductID, PaymentToken) = (null, null);
        }
    }
}
