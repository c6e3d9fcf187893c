using System.Diagnostics.CodeAnalysis;
using Constraint = com.orbalt.common.nio.cmd.SGameShopProducts.Constraint;
using Lifetime = com.orbalt.common.nio.cmd.SGameShopProducts.Lifetime;
using Product = com.orbalt.common.nio.cmd.SGameShopProducts.Product;
using PurchaseLimit = com.orbalt.common.nio.cmd.SGameShopProducts.PurchaseLimit;

namespace Orb.Framework.Shop.Data.Conversion.EqualityComparers;

/// <summary>
/// Tells whether a product that the server has sent again is still the same. Each kind of record names the parts that count.
/// </summary>
public abstract class PartsEqualityComparer<T> : IEqualityComparer<T> where T : class
{
    const int Factor = 397;

    protected abstract object?[] Parts(T record);

    public bool Equals(T? x, T? y)
        => ReferenceEquals(x, y) || x != null && y != null && x.GetType() == y.GetType() && Parts(x).SequenceEqual(Parts(y));
    public int GetHashCode([DisallowNull] T record)
        => Parts(record).Aggregate(0, static (hash, part) => unchecked(hash * Factor) ^ (part?.GetHashCode() ?? 0));
}

public class ConstraintEqualityComparer : PartsEqualityComparer<Constraint>
{
    protected override object?[] Parts(Constraint c) => [c.type, c.min, c.max];
}

public class LifetimeEqualityComparer : PartsEqualityComparer<Lifetime>
{
    protected override object?[] Parts(Lifetime l) => [l.startDate, l.endDate];
}

public class PurchaseLimitEqualityComparer : PartsEqualityComparer<PurchaseLimit>
{
    protected override object?[] Parts(PurchaseLimit l) => [l.type, l.period, l.value, l.maxValue, l.resetDate];
}

public class ProductInfoEqualityComparer : PartsEqualityComparer<ProductInfo>
{
    protected override object?[] Parts(ProductInfo i) =>
    [
        i.name, i.description, i.icon, i.background, i.assetBundleId, i.viewType, i.type, i.subtype, i.externalProductId, i.value,
        i.originalValue, i.priceSelectionType, i.sortWeight, i.tags
    ];
}

/// <summary>The order of children and constraints doesn't count.</summary>
public class ProductEqualityComparer : PartsEqualityComparer<Product>
{
    static readonly ProductInfoEqualityComparer infos = new();
    static readonly PurchaseLimitEqualityComparer limits = new();
    static readonly LifetimeEqualityComparer lifetimes = new();
    static readonly ConstraintEqualityComparer constraints = new();

    /// <summary>A record within the product, compared by its own rule.</summary>
    sealed record Part<T>(T? Record, IEqualityComparer<T> Rule) where T : class
    {
        public bool Equals(Part<T>? other) => other != null && Rule.Equals(Record, other.Record);
        public override int GetHashCode() => Record == null ? 0 : Rule.GetHashCode(Record);
    }

    protected override object?[] Parts(Product p) =>
    [
        p.id, new Part<ProductInfo>(p.info, infos), new Part<PurchaseLimit>(p.purchaseLimit, limits),
        new Part<Lifetime>(p.lifetime, lifetimes),
        p.children?.Length, .. (p.children ?? []).Order().Cast<object>(),
        p.constraint?.Length,
        .. (p.constraint ?? []).OrderBy(c => c?.type).ThenBy(c => c?.min).ThenBy(c => c?.max)
        .Select(c => new Part<Constraint>(c, constraints)),
    ];
}
