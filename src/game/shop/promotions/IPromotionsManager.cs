namespace Orb.Common.Promotions;

public interface IPromotionsManager
{
    bool CanShowOverlay { set; }
    void ShowGameLoadedPromotions();
}
