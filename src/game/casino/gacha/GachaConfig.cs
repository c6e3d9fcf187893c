using Orb.Framework.Configs.Configs;

namespace Orb.Common.Gacha;

/// <summary>Prices are gems. What differs by the kind of chest is asked of <see cref="GachaManager"/>.</summary>
public class GachaConfig : Config
{
    [Config(Name = "ENABLE_GACHA")] public bool EnableGacha { get; set; } = true;

    /// <summary>For each minute that a chest needn't wait.</summary>
    [Config(Name = "GACHA_CHEST_UNLOCK_PRICE_ONE_MIN")] public double GachaChestUnlockPriceOneMin { get; set; } = 1;
    [Config(Name = "GACHA_CHEST_UNLOCK_PRICE_WOOD_MIN")] public double GachaChestUnlockPriceWoodMin { get; set; } = 5;
    [Config(Name = "GACHA_CHEST_UNLOCK_PRICE_SILVER_MIN")] public double GachaChestUnlockPriceSilverMin { get; set; } = 10;
    [Config(Name = "GACHA_CHEST_UNLOCK_PRICE_GOLD_MIN")] public double GachaChestUnlockPriceGoldMin { get; set; } = 15;
    [Config(Name = "GACHA_CHEST_UNLOCK_BOOST_PRICE_WOOD")] public int GachaChestUnlockBoostPriceWood { get; set; } = 5;
    [Config(Name = "GACHA_CHEST_UNLOCK_BOOST_PRICE_SILVER")] public int GachaChestUnlockBoostPriceSilver { get; set; } = 10;
    [Config(Name = "GACHA_CHEST_UNLOCK_BOOST_PRICE_GOLD")] public int GachaChestUnlockBoostPriceGold { get; set; } = 15;

    /// <summary>This many chests may unlock or wait for it.</summary>
    [Config(Name = "GACHA_MAX_ACTIVE_CHESTS")] public int GachaMaxActiveChests { get; set; } = 1;
    [Config(Name = "GACHA_MAX_ACTIVE_CHESTS_VIP")] public int GachaMaxActiveChestsVip { get; set; } = 2;
    [Config(Name = "GACHA_MAX_ACTIVE_CHESTS_SVIP")] public int GachaMaxActiveChestsSVip { get; set; } = 3;
    [Config(Name = "GACHA_ITEM_CHUNK_COEFF")] public int GachaItemChunkCoeff { get; set; } = 2;
    [Config(Name = "GACHA_CHEST_PRIZE_COUNT_WOOD")] public int GachaChestPrizeCountWood { get; set; }
    [Config(Name = "GACHA_CHEST_PRIZE_COUNT_SILVER")] public int GachaChestPrizeCountSilver { get; set; }
    [Config(Name = "GACHA_CHEST_PRIZE_COUNT_GOLD")] public int GachaChestPrizeCountGold { get; set; }
    [Config(Name = "GACHA_BONUS_CHEST_PRICE_WOOD")] public int GachaBonusChestPrizeWood { get; set; }
    [Config(Name = "GACHA_BONUS_CHEST_PRICE_SILVER")] public int GachaBonusChestPrizeSilver { get; set; }
    [Config(Name = "GACHA_BONUS_CHEST_PRICE_GOLD")] public int GachaBonusChestPrizeGold { get; set; }
}
