using Orb.Framework.Purchasing.Core;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Framework.Purchasing.Core
{
    /// <param name="purchaseHandlers">They buy through this service themselves, and can only be made after it.</param>
    public class PurchaseService(IPurchaser purchaser, Lazy<IReadOnlyList<IPurchaseHandler>> purchaseHandlers)
        : IPurchaseService, IPurchaserListener
    {
        public IReadOnlyList<IProduct>? Products { get; private set; }

        public void Initialize(IReadOnlyList<IProductDefinition> products) => purchaser.Initialize(products, this);
        public void Purchase(string productId) => purchaser.BeginPurchase(productId);
        public void UpdateProducts(IReadOnlyList<IProductDefinition> products) => purchaser.UpdateProducts(products);
        public void Complete(string productId) => purchaser.CompletePurchase(productId);

        public virtual void InitializationSucceed(IReadOnlyList<IProduct> products)
        {
            OrbLog.Log(LogType.Purchasing, "Purchaser initialization succeed, products: {0}",
                string.Join(",", products.Select(p => p.Definition.Id)));
            Products = products;
        }

        public virtual void InitializationFailed(string reason)
        {
            Products = null;
            OrbLog.LogError(LogType.Purchasing, "Purchaser initialization failed: {0}", reason);
        }

        public virtual void UpdateProducts(IReadOnlyList<IProduct> products)
            => OrbLog.Log(LogType.Purchasing, "Purchaser updated products");

        public virtual void PurchaseStarted(IProduct product)
        {
            Tell(h => h.PurchaseStarted(product));
            if (!IsSold(product)) OnPurchaseStarted(product);
        }

        public virtual void PurchaseProcessed(IProduct? product, string receipt, string transactionId)
        {
            Tell(h => h.PurchaseProcessed(product, receipt, transactionId));
            if (!IsSold(product)) OnPurchaseProcessed(product, receipt, transactionId);
        }

        public virtual void PurchaseCompleted(IProduct product, string transactionId)
        {
            Tell(h => h.PurchaseCompleted(product, transactionId));
            if (!IsSold(product)) OnPurchaseCompleted(product, transactionId);
        }

        public virtual void PurchaseFailed(IProduct? product, string reason)
        {
            Tell(h => h.PurchaseFailed(product, reason));
            if (!IsSold(product)) OnPurchaseFailed(product, reason);
        }

        public virtual void PurchaseVerification(bool success, string transactionId)
        {
            Tell(h => h.PurchaseVerification(success, transactionId));
            OnPurchaseVerification(success, transactionId);
        }

        bool IsSold(IProduct? product) => product != null && purchaseHandlers.Value.Any(h => h.Sells(product));

        /// <summary>Somebody's failure keeps nobody else from hearing what was paid.</summary>
        void Tell(Action<IPurchaseHandler> tell)
        {
            foreach (var handler in purchaseHandlers.Value)
                try { tell(handler); }
                catch (Exception e) { OrbLog.LogException(e); }
        }

        protected virtual void OnPurchaseCompleted(IProduct product, string transactionId) { }
        protected virtual void OnPurchaseStarted(IProduct product) { }
        protected virtual void OnPurchaseFailed(IProduct? product, string reason) { }
        protected virtual void OnPurchaseProcessed(IProduct? product, string receipt, string transactionId) { }
        protected virtual void OnPurchaseVerification(bool success, string transactionId) { }
    }
}

namespace Orb.Bingo.IAP
{
    /// <summary>The one service through which both shops sell. Its events come after the purchase handlers have heard.</summary>
    public interface IPurchaseService : Framework.Purchasing.Core.IPurchaseService
    {
        event Action<IReadOnlyList<IProduct>>? Initialized;
        event Action<string>? InitializeFailed;
        event Action<IReadOnlyList<IProduct>>? UpdateProductsEvent;
        event Action<IProduct>? PurchaseStartedEvent;

        /// <summary>With the transaction's id.</summary>
        event Action<IProduct, string>? PurchaseCompletedEvent;

        /// <summary>With the reason.</summary>
        event Action<IProduct?, string>? PurchaseFailedEvent;

        /// <summary>With the receipt and the transaction's id.</summary>
        event Action<IProduct?, string, string>? PurchaseProcessedEvent;
        event Action<bool, string>? PurchaseVerified;
    }

    public class PurchaseService(IPurchaser purchaser, Lazy<IReadOnlyList<IPurchaseHandler>> purchaseHandlers)
        : Framework.Purchasing.Core.PurchaseService(purchaser, purchaseHandlers), IPurchaseService
    {
        public event Action<IReadOnlyList<IProduct>>? Initialized;
        public event Action<string>? InitializeFailed;
        public event Action<IReadOnlyList<IProduct>>? UpdateProductsEvent;
        public event Action<IProduct>? PurchaseStartedEvent;
        public event Action<IProduct, string>? PurchaseCompletedEvent;
        public event Action<IProduct?, string>? PurchaseFailedEvent;
        public event Action<IProduct?, string, string>? PurchaseProcessedEvent;
        public event Action<bool, string>? PurchaseVerified;

        public override void InitializationSucceed(IReadOnlyList<IProduct> products)
        {
            base.InitializationSucceed(products);
            Initialized?.Invoke(products);
        }

        public override void InitializationFailed(string reason)
        {
            base.InitializationFailed(reason);
            InitializeFailed?.Invoke(reason);
        }

        public override void UpdateProducts(IReadOnlyList<IProduct> products)
        {
            base.UpdateProducts(products);
            UpdateProductsEvent?.Invoke(products);
        }

        protected override void OnPurchaseStarted(IProduct product) => PurchaseStartedEvent?.Invoke(product);
        protected override void OnPurchaseCompleted(IProduct product, string transactionId)
            => PurchaseCompletedEvent?.Invoke(product, transactionId);
        protected override void OnPurchaseFailed(IProduct? product, string reason) => PurchaseFailedEvent?.Invoke(product, reason);
        protected override void OnPurchaseProcessed(IProduct? product, string receipt, string transactionId)
            => PurchaseProcessedEvent?.Invoke(product, receipt, transactionId);
        protected override void OnPurchaseVerification(bool success, string transactionId)
            => PurchaseVerified?.Invoke(success, transactionId);
    }
}
