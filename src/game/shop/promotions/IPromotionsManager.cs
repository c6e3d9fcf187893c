namespace Orb.Common.Promotions;

public interface IPromotionsManager
{
    event Action<string>? OnPromotionSet;

    /// <summary>Milliseconds that are left.</summary>
    event Action<long>? OnTimedPromotionSet;

    bool CanShowOverlay { set; }
    void ShowGameLoadedPromotions();

    /// <summary>Asks the server what is offered now.</summary>
    void SendUpdatePromotionsRequest();

    /// <summary>Takes the offer that was made to this player alone.</summary>
    void ClaimSaleOffer();
}
