namespace Orb.Common.Promotions;

public interface IPromotionsManager
{
    event Action<string>? OnPromotionSet;

    /// <summary>Milliseconds that are left.</summary>
    event Action<long>? OnTimedPromotionSet;

    bool CanShowOverlay { set; }
    void ShowGameLoadedPromotions();

    /// <summary>Takes the offer that was made to this player alone.</summary>
    void ClaimSaleOffer();
}
