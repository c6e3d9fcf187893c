using System.Globalization;

namespace Orb.Bingo.IAP;

public class IAPSaleManager : IIAPSaleManager
{
    readonly IIAPManagerBase _iapManager;
    readonly Dictionary<OrbaltPurchaseType, int> _currentSales = [];

    public IAPSaleManager(IIAPManagerBase iapManager)
    {
        _iapManager = iapManager;
        _iapManager.ProductsUpdated += OnProductsUpdated;
    }

    public event Action<OrbaltPurchaseType, int>? SaleUpdated;

    public int GetCurrentSale(OrbaltPurchaseType type) => _currentSales.GetValueOrDefault(type);
    public void Clear() => _currentSales.Clear();
    public void Dispose() => _iapManager.ProductsUpdated -= OnProductsUpdated;

    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products)
    {
        foreach (var group in products.GroupBy(p => p.Type).ToArray())
        {
            var sale = group.Max(SaleOf);
            if (_currentSales.TryGetValue(group.Key, out var before) && before == sale) continue;
            _currentSales[group.Key] = sale;
            SaleUpdated?.Invoke(group.Key, sale);
        }
    }

    static int SaleOf(OrbaltProduct product) => product.Type switch
    {
        OrbaltPurchaseType.Coins => product.CampaignOrTierCampaignBonus?.Percentage ?? 0,
        OrbaltPurchaseType.BingoCards => int.TryParse(product.DisplayBonus?.Replace("+", "").Replace("%", ""), NumberStyles.Integer,
            CultureInfo.InvariantCulture, out var percent)
            ? percent
            : 0,
        _ => 0,
    };
}
