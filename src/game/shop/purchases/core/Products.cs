namespace Orb.Framework.Purchasing.Core
{
    public enum LogType { Purchasing = 0 }
}

namespace Orb.Framework.Purchasing.Core.Products
{
    public enum ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2 }

    public interface IProductDefinition
    {
        /// <summary>The store's id.</summary>
        string Id { get; }
        ProductType Type { get; }
    }

    /// <summary>What the store says of a product, in the player's language and currency.</summary>
    public interface IProductMetadata
    {
        string LocalizedPriceString { get; }
        string LocalizedTitle { get; }
        string LocalizedDescription { get; }
        string IsoCurrencyCode { get; }
        decimal LocalizedPrice { get; }
    }

    /// <summary>Something that is sold for real money.</summary>
    public interface IProduct
    {
        IProductDefinition Definition { get; }
        IProductMetadata? ProductMetadata { get; }
    }

    public record ProductDefinition(string Id, ProductType Type = ProductType.Consumable) : IProductDefinition;

    public record ProductMetadata(
        string LocalizedPriceString,
        string LocalizedTitle,
        string LocalizedDescription,
        string IsoCurrencyCode,
        decimal LocalizedPrice) : IProductMetadata
    {
        public static ProductMetadata Empty { get; } = new("", "", "", "", 0);
    }

    public record Product(IProductDefinition Definition, IProductMetadata? ProductMetadata) : IProduct;
}
