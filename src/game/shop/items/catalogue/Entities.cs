using Orb.Framework.Inventory;

namespace Orb.Framework.Shop.Data.Entities;

/// <summary>A node of the shop's catalogue. It may hang below several others.</summary>
public interface IShopEntity
{
    long Id { get; }
    List<IShopEntity> Children { get; }
    List<IShopEntity> Parents { get; }
}

public interface INamedEntity
{
    /// <summary>Keys of texts.</summary>
    string? NameKey { get; set; }
    string? DescriptionKey { get; set; }
}

public interface IVisualEntity
{
    long IconId { get; set; }
    long BackgroundId { get; set; }
    int ViewType { get; set; }
    int AssetBundleId { get; set; }
}

/// <summary>Smaller weights come first.</summary>
public interface ISortableEntity
{
    int SortWeight { get; set; }
}

public interface ITaggedEntity
{
    ITag[]? Tags { get; set; }
}

/// <summary>Not for everybody.</summary>
public interface IConstrainableEntity
{
    SGameShopProducts.Constraint?[]? Constraints { get; set; }
}

public interface ITag : ISortableEntity
{
    int Type { get; }
    string? Value { get; }
}

public interface IRoot : IShopEntity
{
    IEnumerable<ICategory> Categories { get; }
}

public interface ICategory : IShopEntity, INamedEntity, IVisualEntity, ISortableEntity, ITaggedEntity, IConstrainableEntity
{
    int Type { get; set; }
    IEnumerable<IBundle> Bundles { get; }
    IEnumerable<ICategory> Subcategories { get; }
}

/// <summary>What is bought at once.</summary>
public interface IBundle : IShopEntity, INamedEntity, IVisualEntity, ISortableEntity, ITaggedEntity, IConstrainableEntity
{
    /// <summary>What the buyer gets, from nested bundles as well.</summary>
    IEnumerable<IItem> Items { get; }

    /// <summary>He pays one of them.</summary>
    IEnumerable<IPrice> Prices { get; }
    SGameShopProducts.PurchaseLimit? PurchaseLimit { get; set; }
    SGameShopProducts.Lifetime? Lifetime { get; set; }
}

public interface IItem : IShopEntity, IBundleContentItem, IConstrainableEntity, ISortableEntity
{
    /// <summary>Before a discount.</summary>
    long OriginalAmount { get; set; }
}

public interface IPrice : IShopEntity, IConstrainableEntity, ISortableEntity
{
    /// <summary>All of this is paid.</summary>
    IEnumerable<IItem> Items { get; }

    /// <summary>All of this must be there, and stays.</summary>
    IEnumerable<IRequirement> Requirements { get; }
}

public interface IRequirement : IShopEntity, IBundleContentItem, IConstrainableEntity, ISortableEntity
{
    long OriginalAmount { get; set; }
}

public abstract class ShopEntity(long id) : IShopEntity
{
    public long Id => id;
    public List<IShopEntity> Children { get; } = [];
    public List<IShopEntity> Parents { get; } = [];

    protected IEnumerable<T> Sorted<T>() where T : ISortableEntity => Children.OfType<T>().OrderBy(c => c.SortWeight);
}

public class Root() : ShopEntity(-1), IRoot
{
    public IEnumerable<ICategory> Categories => Children.OfType<ICategory>();
}

/// <summary>What categories and bundles have in common.</summary>
public abstract class DescribedEntity(long id)
    : ShopEntity(id), INamedEntity, IVisualEntity, ISortableEntity, ITaggedEntity, IConstrainableEntity
{
    public string? NameKey { get; set; }
    public string? DescriptionKey { get; set; }
    public long IconId { get; set; }
    public long BackgroundId { get; set; }
    public int ViewType { get; set; }
    public int AssetBundleId { get; set; }
    public int SortWeight { get; set; }
    public ITag[]? Tags { get; set; }
    public SGameShopProducts.Constraint?[]? Constraints { get; set; }
}

public class Category(long id) : DescribedEntity(id), ICategory
{
    public int Type { get; set; }
    public IEnumerable<IBundle> Bundles => Sorted<IBundle>();
    public IEnumerable<ICategory> Subcategories => Sorted<ICategory>();
}

public class Bundle(long id) : DescribedEntity(id), IBundle
{
    public SGameShopProducts.PurchaseLimit? PurchaseLimit { get; set; }
    public SGameShopProducts.Lifetime? Lifetime { get; set; }
    public IEnumerable<IPrice> Prices => Sorted<IPrice>();
    public IEnumerable<IItem> Items => Content(this).OrderBy(i => i.SortWeight);

    static IEnumerable<IItem> Content(IShopEntity bundle)
        => bundle.Children.OfType<IItem>().Concat(bundle.Children.OfType<IBundle>().SelectMany(Content));
}

public class Price(long id) : ShopEntity(id), IPrice
{
    public SGameShopProducts.Constraint?[]? Constraints { get; set; }
    public int SortWeight { get; set; }
    public IEnumerable<IItem> Items => Sorted<IItem>();
    public IEnumerable<IRequirement> Requirements => Sorted<IRequirement>();
}

/// <summary>So much of something.</summary>
public abstract class AmountEntity(long id) : ShopEntity(id), IBundleContentItem, IConstrainableEntity, ISortableEntity
{
    public MerchandiseType Type { get; set; }
    public long ExternalItemId { get; set; }
    public long Amount { get; set; }
    public long OriginalAmount { get; set; }
    public SGameShopProducts.Constraint?[]? Constraints { get; set; }
    public int SortWeight { get; set; }
}

public class Item(long id) : AmountEntity(id), IItem;

public class Requirement(long id) : AmountEntity(id), IRequirement;

public record Tag(int Type, string? Value, int SortWeight) : ITag
{
    public int SortWeight { get; set; } = SortWeight;
}

/// <summary>Of a kind that this client doesn't know.</summary>
public class UnknownProduct(long id) : ShopEntity(id), Unknown.IUnknownProduct;
