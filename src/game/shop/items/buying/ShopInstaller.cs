using Orb.Framework.Purchasing.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Shop.Data.Conversion;
using Orb.Framework.Shop.IAP.PlatformStoreParameters;
using Orb.Framework.Shop.Messages;
using Orb.Framework.Shop.Rest;

namespace Orb.Framework.Shop.IAP
{
    /// <summary>Tells the store with each catalogue what pays for bundles.</summary>
    public class PurchasingInitializer(Lazy<IPurchaseService> purchaseService, IMessageSubscriber messageSubscriber)
        : IInitializable, IDisposable
    {
        public void Initialize() => messageSubscriber.Subscribe<GameShopProductsSync>(OnProducts);
        public void Dispose() => messageSubscriber.UnsubscribeAll(this);

        void OnProducts(GameShopProductsSync m)
        {
            if (m.RealmoneyPrices is not { } tiers) return;
            ProductDefinition[] products =
                [.. tiers.Where(t => t.store == PlatformStoreId.Value).Select(t => new ProductDefinition(t.externalProduct ?? ""))];
            // The coins shop registers all products, its own as well; a shorter list mustn't take their place.
            if (purchaseService.Value.Products is not { } known || products.Any(p => !known.Any(k => k.Definition.Id == p.Id)))
                purchaseService.Value.Initialize(products);
        }
    }
}

namespace Orb.Framework.Shop.Installers
{
    /// <summary>
    /// The game shop without any goods; whoever runs it says which category is his. The order counts: each hears a new catalogue after
    /// those before it.
    /// </summary>
    public class ShopInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<ShopModel>();
            Container.Bind<ShopModelConverter>();
            Container.Bind<EntityFactory>();
            Container.Bind<PriceResolver>();
            Container.Bind<ShopService>();
            Container.Bind<IAP.PurchasingInitializer>();
            Container.Bind<PaymentsProxy>();
        }
    }
}
