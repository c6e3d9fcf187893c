using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.GameItems;
using Orb.Framework.Inventory;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Data.Entities.Types;
using static Orb.Common.Client.Features;
using Required = Orb.Framework.Shop.Data.Constraints.Membership;

namespace Orb.Bingo.GameItemsShop;

/// <summary>What the server says of a bundle, by the types of its tags.</summary>
public enum BundleTag
{
    SPECIAL_DEAL = 1, LIMITED_SALE = 2, FREE = 3, BEST_VALUE = 4, MOST_POPULAR = 5, BEST_PRICE = 6, EVENT = 7, FACEBOOK_ONLY = 8,
    COLLECTION_REWARD = 9, GACHA = 10,
    EVENT_2 = 11, EVENT_3 = 12, BOOSTER = 13, SALE = 14, HIDDEN = 15,

    /// <summary>Seen only by those who have it.</summary>
    SECRET = 16,
}

public static class BundleExtensions
{
    static bool Has(ITaggedEntity entity, params ReadOnlySpan<BundleTag> tags)
    {
        foreach (var tag in entity.Tags ?? [])
            if (tags.Contains((BundleTag)tag.Type))
                return true;
        return false;
    }

    public static bool IsHidden(this ITaggedEntity entity) => Has(entity, BundleTag.HIDDEN);
    public static bool IsSecret(this ITaggedEntity entity) => Has(entity, BundleTag.SECRET);
    public static bool IsCollectionReward(this ITaggedEntity entity) => Has(entity, BundleTag.COLLECTION_REWARD);
    public static bool IsBooster(this ITaggedEntity entity) => Has(entity, BundleTag.BOOSTER);
    public static bool IsEvent(this ITaggedEntity entity) => Has(entity, BundleTag.EVENT, BundleTag.EVENT_2, BundleTag.EVENT_3);

    static SGameShopProducts.Constraint? First(IConstrainableEntity entity, ConstraintType type)
        => entity.Constraints?.FirstOrDefault(c => c?.type == type);
    public static long GetMinimumRequiredMembership(this IConstrainableEntity entity) => First(entity, ConstraintType.membership)?.min ?? 0;
    public static long RequiredMinLevel(this IConstrainableEntity entity) => First(entity, ConstraintType.level)?.min ?? long.MinValue;
    public static long RequiredMaxLevel(this IConstrainableEntity entity) => First(entity, ConstraintType.level)?.max ?? long.MaxValue;

    public static bool IsBundleVisible(this IBundle bundle)
    {
        if (bundle.IsSecret() && !(bundle.Items.FirstOrDefault() is { } item
                && Service<IGameItemsManager>().IsItemOwned((int)item.ExternalItemId)) || bundle.IsHidden()) return false;
        return (Required)bundle.GetMinimumRequiredMembership() switch
        {
            Required.Admin => Is(Flags.Admin),
            Required.Employee => Is(Flags.Employee),
            _ => true,
        };

        static bool Is(Flags flag) => Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(flag);
    }

    // ---- prices; -1 for a currency in which the bundle has none, 0 when it is free

    /// <summary>A price without anything to pay is one in every currency.</summary>
    public static IPrice? GetPrice(this IBundle bundle, long playMoneyType) => bundle.Prices.FirstOrDefault(p
        => p.Items.All(i => i.Type == MerchandiseType.PlayMoney && i.ExternalItemId == playMoneyType));
    public static IPrice? GetBookletPrice(this IBundle bundle) => bundle.GetPrice(PlayMoneyType.Booklet);
    public static long GetPriceValue(this IBundle bundle, long playMoneyType) => Sum(bundle.GetPrice(playMoneyType));
    public static long GetCoinsPriceValue(this IBundle bundle) => bundle.GetPriceValue(PlayMoneyType.Coins);
    public static long GetBookletPriceValue(this IBundle bundle) => bundle.GetPriceValue(PlayMoneyType.Booklet);
    public static long GetMoneyPriceValue(this IBundle bundle)
        => Sum(bundle.Prices.FirstOrDefault(p => p.Items.All(i => i.Type == MerchandiseType.RealMoney)));
    public static long GetCoinsOriginalPriceValue(this IBundle bundle) => Before(bundle.GetPrice(PlayMoneyType.Coins));
    public static long GetBookletOriginalPriceValue(this IBundle bundle) => Before(bundle.GetBookletPrice());

    static long Sum(IPrice? price) => price?.Items.Sum(i => i.Amount) ?? -1;
    static long Before(IPrice? price) => price?.Items.Sum(i => i.OriginalAmount) ?? -1;

    public static bool IsSingleItem(this IBundle bundle) => bundle.Items.Take(2).Count() == 1;

    /// <summary>Coins, unless it is sold for booklets alone.</summary>
    public static long Currency(this IBundle bundle) => bundle.GetCoinsPriceValue() < 0 && bundle.GetBookletPriceValue() >= 0
        ? PlayMoneyType.Booklet
        : PlayMoneyType.Coins;
}

public static class CategoryExtensions
{
    public static bool IsCategoryVisible(this ICategory category) => category.Bundles.Any(b => b.IsBundleVisible());
}
