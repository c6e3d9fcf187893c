using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.GameItemsShop;

/// <summary>Opens the shop of daubers, card skins and avatar frames, at an item or a category if one is given.</summary>
public interface IGameItemsShopManager
{
    bool IsLockedByLevel { get; }
    bool HasSaleBanners { get; }

    /// <summary>Opens it once the current windows have closed.</summary>
    void DeferredOpenShop(IWindowParameters? parameters = null);
    void ShowShopDauber(int? id);
    void ShowShopDaubersCategory(int? id);
    void ShowShopCardSkin(int? id);
    void ShowCardSkinsShopCategory(int? id);
    void ShowShopAvatarFrame(int? id);
    void ShowShopAvatarFramesCategory(int? id);

    /// <summary>Asks the player, unless it is free, and buys it with coins.</summary>
    void BuyBundle(IBundle bundle);

    /// <param name="playMoneyType">With which kind of play money. Where the bundle has no price in it, it is bought for real money, if it
    /// has such a price.</param>
    void BuyBundle(IBundle bundle, long playMoneyType);

    /// <summary>Shows it large, beside the shelves.</summary>
    void OpenDetailedView(IBundle bundle);
}
