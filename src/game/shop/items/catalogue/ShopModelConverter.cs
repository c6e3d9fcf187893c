using Orb.Framework.Inventory;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Data.Localization;
using Orb.Framework.Shop.Data.Raw;
using Product = com.orbalt.common.nio.cmd.SGameShopProducts.Product;

namespace Orb.Framework.Shop.Data.Localization
{
    /// <summary>Makes the key of a text from the number under which the server knows it.</summary>
    public interface ILocalizationKeyResolver<in TId>
    {
        bool Resolve(IShopEntity entity, TId keyId, out string key);
    }

    public interface INameKeyResolver : ILocalizationKeyResolver<long>;

    public interface IDescriptionKeyResolver : ILocalizationKeyResolver<long>;
}

namespace Orb.Framework.Shop.Data.Conversion
{
    /// <summary>Makes the shop's graph from the server's flat list, and follows its changes.</summary>
    public class ShopModelConverter(IShopModel model, EntityFactory factory)
    {
        readonly Dictionary<long, Product> products = [];

        /// <summary>The model reads it, too: changes are seen there at once.</summary>
        readonly Dictionary<long, IShopEntity> entities = [];

        public void Convert(Product[]? rootCategories, IReadOnlyCollection<Product>? all)
        {
            products.Clear();
            entities.Clear();
            if (rootCategories is not { Length: > 0 }) OrbLog.LogWarning(ShopLogType.DataConversion, "root categories is null or empty");
            if (all is not { Count: > 0 }) OrbLog.LogWarning(ShopLogType.DataConversion, "products is null or empty");
            foreach (var product in (rootCategories ?? []).Concat(all ?? [])) products[product.id] = product;
            var root = factory.CreateRoot();
            foreach (var category in rootCategories ?? []) AddNode(category, root);
            model.Init(root, entities);
        }

        void AddNode(Product product, IShopEntity parent)
        {
            var known = entities.TryGetValue(product.id, out var entity);
            if (!known) entities[product.id] = entity = factory.Create(product);
            Link(parent, entity!);
            if (known) return;
            foreach (var id in product.children ?? [])
                if (products.TryGetValue(id, out var child)) AddNode(child, entity!);
                else Miss(id, product.id);
        }

        /// <summary>One product that the server forgot costs nobody the others.</summary>
        static void Miss(long id, long parent)
            => OrbLog.LogWarning(ShopLogType.DataConversion, "There is no product {0}, which {1} names", id, parent);

        /// <summary>Products that were added are seen as soon as an updated one names them.</summary>
        public void Update(IReadOnlyList<Product>? added, IReadOnlyList<Product>? updated, long[]? removed)
        {
            foreach (var id in removed ?? [])
            {
                products.Remove(id);
                if (!entities.Remove(id, out var entity)) continue;
                foreach (var parent in entity.Parents) parent.Children.Remove(entity);
                entity.Parents.Clear();
            }
            // What is already known is only brought up to date.
            Product[] fresh = [.. (added ?? []).Where(p => !entities.ContainsKey(p.id)).DistinctBy(p => p.id)];
            foreach (var product in fresh) (products[product.id], entities[product.id]) = (product, factory.Create(product));
            foreach (var product in fresh) Relink(product);
            foreach (var product in (added ?? []).Except(fresh).Concat(updated ?? []))
            {
                if (!entities.TryGetValue(product.id, out var entity))
                {
                    Miss(product.id, 0);
                    continue;
                }
                products[product.id] = product;
                factory.UpdateEntity(entity, product);
                Relink(product);
            }
        }

        void Relink(Product product)
        {
            var (entity, wanted) = (entities[product.id], product.children ?? []);
            foreach (var child in entity.Children.Where(c => !wanted.Contains(c.Id)).ToArray())
            {
                entity.Children.Remove(child);
                child.Parents.Remove(entity);
            }
            foreach (var id in wanted)
                if (entity.Children.Exists(c => c.Id == id)) continue;
                else if (entities.TryGetValue(id, out var child)) Link(entity, child);
                else Miss(id, product.id);
        }

        static void Link(IShopEntity parent, IShopEntity child)
        {
            parent.Children.Add(child);
            child.Parents.Add(parent);
        }
    }

    public class EntityFactory
    {
        static readonly int highestMerchandise = Enum.GetValues<MerchandiseType>().Max(t => (int)t);

        [Inject(Optional = true)] readonly INameKeyResolver? _nameKeyResolver = null;
        [Inject(Optional = true)] readonly IDescriptionKeyResolver? _descriptionKeyResolver = null;

        public IRoot CreateRoot() => new Root();
        public IShopEntity CreateUnknownProduct(Product product) => new UnknownProduct(product.id);
        public ICategory CreateCategory(Product product) => Filled(new Category(product.id), product);
        public IBundle CreateBundle(Product product) => Filled(new Bundle(product.id), product);
        public IItem CreateItem(Product product) => Filled(new Entities.Item(product.id), product);
        public IPrice CreatePrice(Product product) => Filled(new Price(product.id), product);
        public IRequirement CreateRequirement(Product product) => Filled(new Requirement(product.id), product);

        public IShopEntity Create(Product product)
        {
            var (type, subtype) = (product.info?.type ?? 0, product.info?.subtype ?? 0);
            switch (type)
            {
                case ProductType.Category: return CreateCategory(product);
                case ProductType.Merchandise:
                    return subtype == (int)MerchandiseType.Container ? CreateBundle(product) : CreateItem(product);
                case ProductType.Price:
                    if (subtype != (int)MerchandiseType.Container)
                        OrbLog.LogError(ShopLogType.DataConversion,
                            "Gameshop price with id {0} not marked as container, client doesn't support simple prices", product.id);
                    return CreatePrice(product);
                case ProductType.Requirement: return CreateRequirement(product);
                default:
                    OrbLog.LogError(ShopLogType.DataConversion,
                        "Unexpected product type in game shop product {{ id: {0}, type: {1}, subtype: {2} }}", product.id, type, subtype);
                    return CreateUnknownProduct(product);
            }
        }

        T Filled<T>(T entity, Product product) where T : IShopEntity
        {
            UpdateEntity(entity, product);
            return entity;
        }

        /// <summary>The entity stays of its kind.</summary>
        public void UpdateEntity(IShopEntity entity, Product product)
        {
            if (entity is not (ICategory or IBundle or AmountEntity or IPrice))
                throw new ArgumentException($"{entity.GetType().Name} entity type is unsupported");
            if (product.info is not { } info) return;
            if (entity is DescribedEntity d)
            {
                d.NameKey = Key(_nameKeyResolver, entity, info.name);
                d.DescriptionKey = Key(_descriptionKeyResolver, entity, info.description);
                d.Tags = info.tags == null
                    ? null
                    : [.. info.tags.OrderBy(t => t.sortWeight).Select(t => new Entities.Tag(t.type, t.value, t.sortWeight))];
                d.BackgroundId = info.background;
                d.IconId = info.icon;
                d.ViewType = info.viewType;
                d.AssetBundleId = info.assetBundleId;
            }
            ((ISortableEntity)entity).SortWeight = info.sortWeight;
            ((IConstrainableEntity)entity).Constraints = product.constraint;
            switch (entity)
            {
                case ICategory category: category.Type = info.subtype; break;
                case IBundle bundle: (bundle.PurchaseLimit, bundle.Lifetime) = (product.purchaseLimit, product.lifetime); break;
                case AmountEntity item:
                    item.Type = info.subtype >= 0 && info.subtype <= highestMerchandise
                        ? (MerchandiseType)info.subtype
                        : MerchandiseType.Unknown;
                    if (item.Type != (MerchandiseType)info.subtype)
                        OrbLog.LogError(ShopLogType.DataConversion, "Merchandise type not defined {0} in product {1}", info.subtype,
                            product.id);
                    (item.ExternalItemId, item.Amount, item.OriginalAmount) = (info.externalProductId, info.value, info.originalValue);
                    break;
            }
        }

        static string? Key(ILocalizationKeyResolver<long>? resolver, IShopEntity entity, long id)
        {
            if (resolver == null) return null;
            resolver.Resolve(entity, id, out var key);
            return key;
        }
    }
}
