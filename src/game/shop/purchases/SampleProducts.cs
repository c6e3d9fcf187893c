using Orb.Bingo.Shop.Mobile;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Bingo.IAP;

/// <summary>What a catalogue could offer, for views that are looked at alone.</summary>
static class SampleProducts
{
    static readonly (string Image, int Amount, string Price)[] piles =
    [
        ("coins_small", 2200, "€1.99"), ("coins_medium", 6000, "€4.99"), ("coins_large", 13_000, "€9.99"),
        ("coins_xlarge", 28_000, "€19.99"), ("coins_huge", 75_000, "€49.99")
    ];

    /// <summary>Five piles for a member; the second one is on sale.</summary>
    public static OrbaltProduct[] Coins =>
    [
        .. piles.Select((pile, i) =>
        {
            var (product, sale) = (New(OrbaltPurchaseType.Coins, pile.Price, pile.Amount * 100), i == 1 ? 25 : 0);
            product.TotalAmount = pile.Amount * (170 + sale);
            product.DisplayBonus = $"+{70 + sale}%";
            product.MostPopular = i == 2;
            product.BestDeal = i == 4;
            (product.TierBonus, product.VipOrSuperVipBonus) = (new(20, pile.Amount * 20, 0), new(50, pile.Amount * 50, 0));
            if (sale > 0) product.CampaignOrTierCampaignBonus = new(sale, pile.Amount * sale, 0);
            product.SetProductImageIdentifier(pile.Image);
            return product;
        })
    ];

    public static OrbaltProduct[] Cards
        => [Pack("€1.99", 10, 0, 50), Pack("€4.99", 24, 4, 100), Pack("€9.99", 42, 12, 500, "€11.99", "+25%")];

    public static OrbaltProduct[] Boosters => [Booster("€4.99", 300, 14), Booster("€14.99", 1000, 30)];

    /// <summary>Of the silver, golden and diamond wheel.</summary>
    public static OrbaltProduct[] Spins => [Spin("€1.99", "silver"), Spin("€4.99", "golden"), Spin("€9.99", "diamond")];

    /// <summary>For a week, and for a month.</summary>
    public static OrbaltProduct[] Memberships(OrbaltPurchaseType type)
        => [Membership(type, "€4.99", 7, 2500), Membership(type, "€14.99", 30, 15_000)];

    static OrbaltProduct New(OrbaltPurchaseType type, string price, long amount) =>
        new(new ProductDefinition(price), new ProductMetadata(price, "", "", "EUR", 0))
        { Type = type, OriginalAmount = amount, TotalAmount = amount };

    static OrbaltProduct Pack(string price, int count, int free, int stake, string? before = null, string? bonus = null)
    {
        var product = New(OrbaltPurchaseType.BingoCards, price, count);
        product.IncludesFreeAmount = free;
        product.Stake = stake;
        product.OriginalPrice = before;
        product.DisplayBonus = bonus;
        return product;
    }

    static OrbaltProduct Booster(string price, int coins, int days)
    {
        var product = New(OrbaltPurchaseType.Deals, price, coins * 100);
        product.TickDuration = 1;
        product.TickDurationType = TickDurationType.Days;
        product.Duration = days;
        product.DurationType = DurationType.Days;
        return product;
    }

    static OrbaltProduct Spin(string price, string wheel)
    {
        var product = New(OrbaltPurchaseType.WheelOfFortune, price, 0);
        product.WheelTypeRaw = wheel;
        return product;
    }

    static OrbaltProduct Membership(OrbaltPurchaseType type, string price, int days, int coins)
    {
        var product = New(type, price, 0);
        (product.Text, product.BonusProducts) = ($"{days} {BaseBoosterShopItemView.GetDynamicDurationType(days, "days")}",
            [new() { Type = OrbaltPurchaseType.Coins, TotalAmount = coins * 100 }]);
        return product;
    }
}
