using Orb.Common.Client;
using Orb.Framework.Purchasing.Core.Proxy;
using Orb.Framework.Purchasing.EngineIap;
using Orb.Framework.Purchasing.Store;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.IAP;

public class IAPInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<StoreProxy>();
        Container.Bind<LocalStore>();
        Container.BindWindow<WindowStoreController>("Store/StoreSheet");

        Container.Bind<PurchaseVerificationProxy>();
        Container.Bind<PurchaseProxy>();
        if (Env.IsWebOrWindows) Container.Bind<UWP.Purchaser>();
        else Container.Bind<Purchaser>();
        Container.Bind<PurchaseService>();
        Container.Bind<InGameProductsXMLProxy>();
        Container.Bind<IAPManagerMobile>();
    }
}

public class IAPSaleInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<IAPSaleManager>();
}
