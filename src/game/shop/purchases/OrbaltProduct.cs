using System.Globalization;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Bingo.IAP;

public enum LogType { IAP = 0, IAPUWP = 1 }

/// <summary>What is sold for money. <see cref="Deals"/> are coin boosters.</summary>
public enum OrbaltPurchaseType
{
    None = 0, Coins = 1, VIP = 2, SuperVIP = 3, SecondaryCurrency = 4, BingoCards = 5, Deals = 6, WheelOfFortune = 7
}

public enum TickDurationType { Minutes = 0, Hours = 1, Days = 2, Months = 3, Years = 4 }

public enum DurationType { Minutes = 0, Hours = 1, Days = 2, Weeks = 3, Months = 4, Years = 5 }

/// <summary>Amounts are in hundredths of a coin.</summary>
public record Bonus(int Percentage, long Amount, long Total);

/// <summary>What comes along with a membership; amounts in hundredths of a coin.</summary>
public class BonusProduct
{
    public OrbaltPurchaseType Type { get; init; }
    public long TotalAmount { get; init; }
    public long OriginalAmount { get; init; }
    public string? ImageIdentifier { get; init; }
}

/// <summary>An offer of the coins shop: what there is comes from the operator's catalogue, what it costs from the store.</summary>
public class OrbaltProduct : IProduct
{
    static readonly string[] images =
    [
        "coins_small", "coins_medium", "coins_large", "coins_xlarge", "coins_huge", "coins_sack", "coins_xxlarge", "coins_xxxlarge",
        "coins_xxxxlarge", "coins_xxxxxlarge", "", "",
        "secondarycurrency_small", "secondarycurrency_medium", "secondarycurrency_large", "secondarycurrency_xlarge",
        "secondarycurrency_huge", "secondarycurrency_sack",
        "secondarycurrency_xxlarge", "secondarycurrency_xxxlarge", "secondarycurrency_xxxxlarge", "secondarycurrency_xxxxxlarge",
    ];

    /// <summary>Pictures of the memberships.</summary>
    public const int SuperVipImage = 10, VipImage = 11;
    const int GoldenWheelImage = 12;

    public OrbaltProduct() : this(null!) { }
    public OrbaltProduct(IProductDefinition definition) : this(definition, Framework.Purchasing.Core.Products.ProductMetadata.Empty) { }
    public OrbaltProduct(IProductDefinition definition, IProductMetadata? metadata)
        => (Definition, ProductMetadata) = (definition, metadata);

    public IProductDefinition Definition { get; set; }

    /// <summary>Without texts until the store has answered.</summary>
    public IProductMetadata? ProductMetadata { get; set; }

    /// <summary>The catalogue's own id.</summary>
    public string ProductId { get; set; } = "";
    public OrbaltPurchaseType Type { get; set; }

    /// <summary>An amount, the name of a membership, how long it lasts.</summary>
    public string Text { get; set; } = "";
    public bool BestDeal { get; set; }
    public bool MostPopular { get; set; }
    public Bonus? TierBonus { get; set; }
    public Bonus? VipOrSuperVipBonus { get; set; }
    public Bonus? CampaignOrTierCampaignBonus { get; set; }

    /// <summary>The members' bonus is the one for super members.</summary>
    public bool IsSVipBonus { get; set; }
    public List<BonusProduct>? BonusProducts { get; set; }

    /// <summary>Of a bingo card, in whole coins.</summary>
    public int Stake { get; set; }

    /// <summary>This many of the cards are free.</summary>
    public int IncludesFreeAmount { get; set; }
    public string WheelTypeRaw { get; set; } = "";

    /// <summary>How often a booster gives coins.</summary>
    public TickDurationType TickDurationType { get; set; }
    public int TickDuration { get; set; }
    public DurationType DurationType { get; set; }
    public int Duration { get; set; }

    public bool Enabled { get; set; } = true;

    /// <summary>A booster that is shown, but can't be bought now.</summary>
    public bool Hidden { get; set; }

    /// <summary>What it cost before.</summary>
    public string? OriginalPrice { get; set; }

    /// <summary>With all bonuses, in hundredths of a coin; bingo cards are counted singly.</summary>
    public long TotalAmount { get; set; }
    public long OriginalAmount { get; set; }

    /// <summary>As "+25%".</summary>
    public string? DisplayBonus { get; set; }

    /// <summary>It is there for an offer to this player alone, and never listed.</summary>
    public bool IsPromotionOnly { get; set; }

    /// <summary>The number of its picture; -1 when the catalogue names none.</summary>
    public int ProductImageId { get; private set; } = -1;

    public bool HasDisplayBonus => DisplayBonus is not (null or "" or "0%" or "+0%");
    public bool HasCampaignBonus => CampaignOrTierCampaignBonus is { Percentage: > 0 };
    public string CampaignBonusString => CampaignOrTierCampaignBonus?.Percentage.ToString(CultureInfo.InvariantCulture) ?? "";

    public void SetProductImageIdentifier(int index) => ProductImageId = index;

    /// <summary>An unknown name changes nothing.</summary>
    public void SetProductImageIdentifier(string name)
    {
        if (name != "" && Array.IndexOf(images, name) is >= 0 and var index) ProductImageId = index;
        else if (Type == OrbaltPurchaseType.WheelOfFortune && WheelTypeRaw == nameof(WOFType.golden)) ProductImageId = GoldenWheelImage;
    }

    public override string ToString() => $"{ProductId} - [{Type} - {TotalAmount} && {Stake}]";
}
