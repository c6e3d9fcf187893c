using Orb.Bingo.Shop.Mobile.Membership;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop.Mobile;

/// <summary>The full-screen shop and its pages.</summary>
public class FullScreenShopInstaller : Installer
{
    public const string Folder = "PaymentDialog/NewShopWindow/";

    public override void InstallBindings()
    {
        Container.BindWindow<FullScreenWindowShopController>(FullScreenWindowShopView.Template);
        Container.Bind<FullScreenShopTabManager>();
        Container.Bind<ShopItemFactory>();
        Container.BindShopPage<CoinsShopPageController>(ShopTab.Coins, CoinsShopPageView.Template);
        Container.BindShopPage<CardsShopPageController>(ShopTab.Cards, CardsShopPageView.Template);
        Container.BindShopPage<BoosterShopPageController>(ShopTab.Booster, BoostersShopPageView.Template);
        Container.BindShopPage<MembershipShopPageController>(ShopTab.Membership, MembershipShopPageView.Template);
        Container.BindShopPage<WheelsShopPageController>(ShopTab.Wheel, WheelsShopPageView.Template);
        Container.Bind<WheelShopItemManager>();
        Container.Bind<WheelShopItemFactory>();
        Container.Bind<WheelShopItemMapper>();
    }
}
