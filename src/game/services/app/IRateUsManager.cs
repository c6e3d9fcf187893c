namespace Orb.Bingo.RateUs;

public interface IRateUsManager
{
    void ShowRateUsPopup();
}
