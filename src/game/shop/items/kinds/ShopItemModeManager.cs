using Orb.Bingo.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.GameItems;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Localization.Core;
using Orb.Framework.Shop.Data.Constraints;
using Orb.Framework.Shop.Data.Entities;

namespace Orb.Bingo.GameItemsShop;

/// <summary>What the player can do with an item.</summary>
public enum ShopItemMode
{
    NONE = 0, ACTIVE = 1, SELECT = 2, SELECT_FOR_VIP = 3, SELECT_FOR_SVIP = 4, BUY = 5, BUY_FOR_VIP = 6, BUY_FOR_SVIP = 7, INVITE = 8,

    /// <summary>It costs nothing.</summary>
    CLAIM = 9, LOCKED_BY_LEVEL = 10, LOCKED_BY_VIP = 11, LOCKED_BY_SVIP = 12, LOCKED_BY_COLLECTION = 13,
}

/// <summary>What is said of an item on a ribbon.</summary>
public enum RibbonType { None = 0, Event = 1, Collection = 2, Booster = 3, Vip = 4, SVip = 5 }

/// <summary>What a card of the shop shows.</summary>
public class ItemModel
{
    public string Title { get; set; } = "";
    public RibbonType ItemType { get; set; }
    public ShopItemMode ItemMode { get; set; }
    public long CoinsPrice { get; set; }
    public long BookletPrice { get; set; }
    public long CoinsPriceBeforeSale { get; set; }

    /// <summary>From which the player can have it; 0 for any.</summary>
    public long Level { get; set; }
}

/// <summary>What is shown of an item that is seen closely.</summary>
public class DetailedItemModel : ItemModel
{
    public string InfoLabel { get; set; } = "";
    public long BookletPriceBeforeSale { get; set; }

    /// <summary>In real money, as the store writes it; empty without one.</summary>
    public string MoneyPrice { get; set; } = "";
}

public class ShopItemModeManager(
    ICollectionsManager collectionsManager,
    ICurrentUserMembershipManager membershipManager,
    ICurrentUserExperienceManager experienceManager,
    IGameItemsManager gameItemsManager,
    ILocalizationManager localizationManager)
{
    const int Vip = 1, SVip = 2;

    /// <summary>So far the modes for owners lie below those for buyers.</summary>
    const int Owned = ShopItemMode.BUY - ShopItemMode.SELECT;

    /// <summary>As it is at this moment.</summary>
    public ShopItemMode GetItemMode(IBundle bundle, IGameItemExt item)
    {
        if (Env.GetCollections().IsItemActive(item.Data.id)) return ShopItemMode.ACTIVE;
        if (!bundle.IsMeetLevelConstraints(experienceManager.GetLevelExperienceData().Level)) return ShopItemMode.LOCKED_BY_LEVEL;
        var membership = membershipManager.CurrentUserMembership;
        ShopItemMode buy;
        if (item.NeedVip)
        {
            // Who is more than a member is one, too.
            if ((membership & (Flags.Vip | Flags.SVip)) == 0) return ShopItemMode.LOCKED_BY_VIP;
            buy = ShopItemMode.BUY_FOR_VIP;
        }
        else if (item.NeedSVip)
        {
            if (!membership.HasFlag(Flags.SVip)) return ShopItemMode.LOCKED_BY_SVIP;
            buy = ShopItemMode.BUY_FOR_SVIP;
        }
        else if (bundle.IsCollectionReward() && collectionsManager.GetCollectionByRewardItemId(item.Data.id) is { Completed: false })
            return ShopItemMode.LOCKED_BY_COLLECTION;
        else buy = ShopItemMode.BUY;
        if (gameItemsManager.IsItemOwned(item.Data.id)) return buy - Owned;
        return bundle.GetCoinsPriceValue() == 0 ? ShopItemMode.CLAIM : buy;
    }

    public RibbonType GetItemType(IBundle bundle, IGameItemExt item)
    {
        var requirement = item.Data.accountRequirement;
        return requirement <= 0 ? RibbonType.None
            : bundle.IsEvent() ? RibbonType.Event
            : bundle.IsCollectionReward() ? RibbonType.Collection
            : bundle.IsBooster() ? RibbonType.Booster
            : (requirement & Vip) != 0 ? RibbonType.Vip
            : (requirement & SVip) != 0 ? RibbonType.SVip : RibbonType.None;
    }

    /// <param name="typeLabelKey">What the item is: a dauber, a frame.</param>
    public string GetInfoLabel(IBundle bundle, IGameItemExt item, string typeLabelKey)
    {
        // How to get it is no news to its owner.
        var owned = gameItemsManager.IsItemOwned(item.Data.id);
        var key = GetItemType(bundle, item) switch
        {
            RibbonType.Event or RibbonType.Collection when owned => null,
            RibbonType.Event => "LB_INV_DETAILED_VIEW_ITEM_AVAILABLE_TIME",
            RibbonType.Collection => "LB_INV_DETAILED_VIEW_FINISH_COLLECTION_TO_UNLOCK_ITEM",
            RibbonType.Booster => "LB_INV_DETAILED_VIEW_PLAY_ITEM_TO_GET_PROGRESS",
            RibbonType.Vip => "LB_INV_DETAILED_VIEW_VIP_ACCESS_ITEM",
            RibbonType.SVip => "LB_INV_DETAILED_VIEW_SVIP_ACCESS_ITEM",
            _ => null,
        };
        return key == null
            ? ""
            : localizationManager.GetTextValue(key,
                new KeyValuePair("gameitemtype", localizationManager.GetTextValue(typeLabelKey)));
    }

    /// <summary>Fills in what cards and close views have in common.</summary>
    public T Describe<T>(T model, IBundle bundle, IGameItemExt item) where T : ItemModel
    {
        model.Title = localizationManager.GetTextValue("LB_" + item.Data.name);
        (model.ItemType, model.ItemMode) = (GetItemType(bundle, item), GetItemMode(bundle, item));
        (model.CoinsPrice, model.BookletPrice, model.CoinsPriceBeforeSale) = (bundle.GetCoinsPriceValue(), bundle.GetBookletPriceValue(),
            bundle.GetCoinsOriginalPriceValue());
        model.Level = bundle.GetRequiredLevelRange().Min ?? 0;
        return model;
    }
}
