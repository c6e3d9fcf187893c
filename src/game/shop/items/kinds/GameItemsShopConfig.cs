using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.GameItemsShop;

public enum LogType
{
    GameItemShop = 0, GameItemShopDauber = 1, GameItemShopCollection = 2, GameItemShopCardSkins = 3, GameItemShopAvatarFrame = 4
}

public class GameItemsShopConfig : Config
{
    [Config(Name = "ENABLE_INVENTORY_DAUBER_TAB")] public bool DauberTabEnabled { get; set; } = true;
    [Config(Name = "ENABLE_INVENTORY_CARD_TAB")] public bool CardTabEnabled { get; set; }
    [Config(Name = "ENABLE_INVENTORY_AVATAR_TAB")] public bool AvatarTabEnabled { get; set; }
    [Config(Name = "ENABLE_INVENTORY_COINS_BUTTON")] public bool EnableCoinsButton { get; set; } = true;
    [Config(Name = "ENABLE_INVENTORY_BOOKLETS_BUTTON")] public bool EnableBookletsButton { get; set; }

    /// <summary>A picture of the operator's behind the shop, by its number.</summary>
    [Config(Name = "ENABLE_ITEM_SHOP_BACKGROUND")] public bool EnableItemShopBackground { get; set; }
    [Config(Name = "GAME_ITEMS_SHOP_THEME_BACKGROUND")] public int BackgroundId { get; set; } = 2;

    /// <summary>The shop opens from this level on.</summary>
    [Config(Name = "DAUBERS_UNLOCK_LEVEL")] public int UnlockLevel { get; set; } = 1;
}

/// <summary>An item seen closely, before it is bought.</summary>
public class DetailedViewConfig : Config
{
    [Config(Name = "ENABLE_INV_DETAILED_VIEW")] public bool DetailedViewEnabled { get; set; }
    [Config(Name = "ENABLE_DETAILED_VIEW_COINS_BUTTON")] public bool EnableCoinsButton { get; set; } = true;
    [Config(Name = "ENABLE_DETAILED_VIEW_BOOKLETS_BUTTON")] public bool EnableBookletsButton { get; set; }
}
