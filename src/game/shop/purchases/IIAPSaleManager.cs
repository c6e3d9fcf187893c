using Orb.Framework.Clearable;

namespace Orb.Bingo.IAP;

/// <summary>How much more the player gets for money at present, in percent.</summary>
public interface IIAPSaleManager : IDisposable, IClearable
{
    event Action<OrbaltPurchaseType, int>? SaleUpdated;
    int GetCurrentSale(OrbaltPurchaseType type);
}
