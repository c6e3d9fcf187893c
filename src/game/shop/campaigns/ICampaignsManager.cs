namespace Orb.Bingo.Campaigns;

public enum SaleFeatureType { Unknown = 0, Coins = 1, Diamonds = 2, Cards = 3 }

/// <summary>The operator's campaigns: sales, banners, overlays and games for a time.</summary>
public interface ICampaignsManager
{
    /// <summary>
    /// The campaigns that run, the one that ends first at the beginning, and all that they bring along. The lists belong to the manager.
    /// </summary>
    event Action<IReadOnlyList<Campaign>, IReadOnlyList<Feature>>? FeaturesUpdated;
    event Action<SaleFeatureType>? SaleEnded;

    /// <summary>Tells everybody once more what is known.</summary>
    void ShowLatestData();

    /// <summary>Asks the operator; not forced, only if the last time is a while ago.</summary>
    void UpdateCampaigns(bool forced);

    /// <summary>In Unix seconds; 0 without a sale.</summary>
    long GetSaleCampaignEndTime(SaleFeatureType feature);
    bool IsSaleActive(SaleFeatureType feature);
}
