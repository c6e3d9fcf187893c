using Orb.Framework.Shop.Data.Configuration;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Data.Raw;

namespace Orb.Framework.Shop;

/// <summary>All that the game server sells.</summary>
public interface IShopModel
{
    IRoot? Root { get; }
    IEnumerable<ICategory> RootCategories { get; }

    /// <summary>Where the game's own shop hangs.</summary>
    ICategory? InGameShopRootCategory { get; }
    ICategory? InGameShopCategory { get; }

    bool TryGetEntity(long id, out IShopEntity? entity);
    bool TryGetEntity<T>(long id, out T? entity) where T : class, IShopEntity;
    void Init(IRoot root, IReadOnlyDictionary<long, IShopEntity> entities);
}

public class ShopModel(IShopConfig config) : IShopModel
{
    IReadOnlyDictionary<long, IShopEntity>? entities;

    public IRoot? Root { get; private set; }
    public IEnumerable<ICategory> RootCategories => Root?.Categories ?? [];
    public ICategory? InGameShopRootCategory { get; private set; }
    public ICategory? InGameShopCategory { get; private set; }

    public bool TryGetEntity(long id, out IShopEntity? entity) => (entity = entities?.GetValueOrDefault(id)) != null;
    public bool TryGetEntity<T>(long id, out T? entity) where T : class, IShopEntity
        => (entity = entities?.GetValueOrDefault(id) as T) != null;

    public void Init(IRoot root, IReadOnlyDictionary<long, IShopEntity> all)
    {
        (Root, entities) = (root, all);
        ICategory[] shops = [.. RootCategories.Where(c => c.Type == CategoryType.GameShop).OrderByDescending(c => c.Children.Count)];
        foreach (var shop in shops)
            if (shop.Subcategories.FirstOrDefault(c => c.Type == config.InGameShopCategoryType) is { } found)
            {
                (InGameShopRootCategory, InGameShopCategory) = (shop, found);
                return;
            }
        OrbLog.LogWarning(ShopLogType.InGameShop, "In-Game Shop category not found by id {0}", config.InGameShopCategoryType);
        InGameShopRootCategory = shops.FirstOrDefault();
    }
}
