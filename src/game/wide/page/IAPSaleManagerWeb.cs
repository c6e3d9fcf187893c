using System.Globalization;
using Orb.Bingo.Campaigns;

namespace Orb.Bingo.IAP.Sale.Web;

public interface IIAPSaleManagerWeb : IIAPSaleManager;

/// <summary>The catalogue is the page's, so campaigns tell what is on sale.</summary>
public class IAPSaleManagerWeb : IIAPSaleManagerWeb
{
    readonly ICampaignsManager _campaignsManager;
    readonly Dictionary<OrbaltPurchaseType, int> _currentSales = [];

    public IAPSaleManagerWeb(ICampaignsManager campaignsManager)
    {
        _campaignsManager = campaignsManager;
        _campaignsManager.FeaturesUpdated += OnFeatures;
    }

    public event Action<OrbaltPurchaseType, int>? SaleUpdated;

    public int GetCurrentSale(OrbaltPurchaseType type) => _currentSales.GetValueOrDefault(type);
    public void Clear() => _currentSales.Clear();
    public void Dispose() => _campaignsManager.FeaturesUpdated -= OnFeatures;

    void OnFeatures(IReadOnlyList<Campaign> campaigns, IReadOnlyList<Feature> features)
    {
        foreach (var feature in features.OfType<SaleFeature>().Where(f => f.IsActive))
        {
            OrbaltPurchaseType? type = feature.SaleType switch
            {
                SaleFeatureType.Coins => OrbaltPurchaseType.Coins,
                SaleFeatureType.Cards => OrbaltPurchaseType.BingoCards,
                _ => null,
            };
            _ = int.TryParse(feature.Bonus.Replace("+", "").Replace("%", ""), NumberStyles.Integer, CultureInfo.InvariantCulture,
                out var sale);
            if (type is not { } sold || _currentSales.TryGetValue(sold, out var before) && before >= sale) continue;
            _currentSales[sold] = sale;
            SaleUpdated?.Invoke(sold, sale);
        }
    }
}
