namespace Orb.Bingo.IAP;

/// <summary>What is sold for money.</summary>
public enum OrbaltPurchaseType { None = 0, Coins = 1, VIP = 2, SuperVIP = 3, SecondaryCurrency = 4, BingoCards = 5, Deals = 6, WheelOfFortune = 7 }

/// <summary>How much more the player gets for money at present, in percent.</summary>
public interface IIAPSaleManager
{
    event Action<OrbaltPurchaseType, int>? SaleUpdated;
    int GetCurrentSale(OrbaltPurchaseType type);
}
