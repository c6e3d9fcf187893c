namespace Orb.Framework.Inventory
{
    /// <summary>What bundles consist of, and what is paid for them.</summary>
    public enum MerchandiseType
    {
        Unknown = 0, Container = 1, PlayMoney = 2, RealMoney = 3, GameItem = 4, CollectableComponent = 5, Voucher = 6, Membership = 7,
        PurchaseProgression = 8, DailyProgression = 9, LevelProgression = 10, Chest = 11, Mission = 12, Experience = 13,
        RandomCollectableComponent = 14,
        RandomGameItem = 15, MissionPoints = 16, NpcFriendshipExp = 17, WheelOfFortuneSpin = 18, CustomizationGroup = 19, Achievement = 20,
        Statistic = 21,
    }

    public interface IBundleContentItem
    {
        MerchandiseType Type { get; set; }

        /// <summary>The item's own id, or the kind of play money.</summary>
        long ExternalItemId { get; set; }
        long Amount { get; set; }
    }
}

namespace Orb.Framework.Shop
{
    public enum ShopLogType { DataConversion = 0, InGameShop = 1, InputData = 2, Purchasing = 3 }
}

namespace Orb.Framework.Shop.Data.Raw
{
    /// <summary>How the server sorts its products.</summary>
    public static class ProductType
    {
        public const int Category = 1, Merchandise = 2, Price = 3, Requirement = 4;
    }

    public static class CategoryType
    {
        public const int GameShop = 1, Stakes = 2, Gifts = 3, Rewards = 4, Achievements = 5;
    }
}

namespace Orb.Framework.Shop.Data.Entities.Types
{
    public static class PlayMoneyType
    {
        public const long Coins = 2, Energy = 5, Gems = 6, Tokens = 7, Stamp = 8, Booklet = 9;
    }
}

namespace Orb.Framework.Shop.Data.Entities
{
    public enum PriceSelectionType { Unknown = 0, Any = 1, First = 2, None = 3 }
}

namespace Orb.Framework.Shop.Data.Configuration
{
    public interface IShopConfig
    {
        /// <summary>Marks the category with all that is sold in the game's own shop.</summary>
        int InGameShopCategoryType { get; }
    }

    public class ShopConfig : IShopConfig
    {
        public int InGameShopCategoryType { get; set; }
    }
}

namespace Orb.Framework.Shop.Data.Entities.Unknown
{
    public interface IUnknownProduct : IShopEntity;
}
