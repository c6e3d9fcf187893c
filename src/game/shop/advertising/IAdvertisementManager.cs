namespace Orb.Bingo.Advertisement;

public interface IAdvertisementManager
{
    /// <summary>At the start of the program.</summary>
    void InitAdvertisement();

    /// <summary>Once the game has loaded.</summary>
    void Init();
}
