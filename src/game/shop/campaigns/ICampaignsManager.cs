namespace Orb.Bingo.Campaigns;

public enum SaleFeatureType { Unknown = 0, Coins = 1, Diamonds = 2, Cards = 3 }

/// <summary>Sales for a time.</summary>
public interface ICampaignsManager
{
    event Action<SaleFeatureType>? SaleEnded;
    bool IsSaleActive(SaleFeatureType feature);
    void UpdateCampaigns(bool forced);
}
