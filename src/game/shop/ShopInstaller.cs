using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop;

public class ShopInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ShopManagerMobile>();
        Container.BindWindow<WindowShopController>("PaymentDialog/ShopWindow");
        Container.BindWindow<WindowFreeCoinsController>("PaymentDialog/FreeCoinsView");
        Container.BindWindow<WindowPaymentPopupController>("PaymentDialog/PaymentPopupView");
        Container.BindWindow<WindowPaymentSummaryController>("PaymentDialog/PaymentSummaryView");
        Container.BindWindow<WindowReceivedPaymentController>("PaymentDialog/ReceivedPaymentView");
    }
}
