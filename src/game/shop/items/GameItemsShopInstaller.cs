using Orb.Bingo.Logger;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.Shop.Data.Configuration;
using Orb.Framework.Shop.Installers;
using Orb.Framework.Shop.Messages;

namespace Orb.Bingo.GameItemsShop;

/// <summary>The catalogue is long: only the fullest log has it.</summary>
public class LogFormatter
{
    public LogFormatter(ILoggerManager loggerManager, ILogFormatterResolver formatters)
    {
        if (loggerManager.CurrentMinLogLevel != LogLevel.Trace) formatters.SetEmptyFormatterFor<GameShopProductsSync>();
    }
}

public class GameItemsShopInstaller : Installer
{
    const int InGameShop = 200000;

    public override void InstallBindings()
    {
        Container.Bind<ShopItemModeManager>().Lazy();
        Container.Bind<AvatarFramesShopCategoryManager>().Lazy();
        Container.Bind<CardSkinsShopCategoryManager>().Lazy();
        Container.Bind<DaubersShopCategoryManager>().Lazy();
        Container.Bind<GameItemsShopManager>().Lazy();
        Container.Install<ShopInstaller>();
        Container.Bind<NameKeyResolver>().Lazy();
        Container.Bind<DescriptionKeyResolver>().Lazy();
        Container.BindInstance<IShopConfig>(new ShopConfig { InGameShopCategoryType = InGameShop });
        Container.Bind<WindowFactory>().Lazy();
        Container.Bind<WindowMapper>();
        Container.Bind<DauberItemFactory>().Lazy();
        Container.Bind<DauberItemViewFactory>().Lazy();
        Container.Bind<DaubersSubCategoryViewFactory>().Lazy();
        Container.Bind<CardSkinItemFactory>().Lazy();
        Container.Bind<CardSkinItemViewFactory>().Lazy();
        Container.Bind<CardSkinsSubCategoryViewFactory>().Lazy();
        Container.Bind<AvatarFrameItemFactory>().Lazy();
        Container.Bind<AvatarFrameItemViewFactory>().Lazy();
        Container.Bind<AvatarFramesSubCategoryViewFactory>().Lazy();
        Container.Bind<DetailedItemDauber>().Lazy();
        Container.Bind<DetailedItemCardSkin>().Lazy();
        Container.Bind<DetailedItemAvatarFrame>().Lazy();
        Container.Bind<LogFormatter>();
    }
}
