namespace Orb.Common.Promotions;

public interface IPromotionsManager
{
    bool CanShowOverlay { set; }
    void ShowGameLoadedPromotions();

    /// <summary>Takes the offer that was made to this player alone.</summary>
    void ClaimSaleOffer();
}
