using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Data.Localization;

namespace Orb.Bingo.GameItemsShop;

public class NameKeyResolver : INameKeyResolver
{
    public bool Resolve(IShopEntity entity, long keyId, out string key)
    {
        key = (entity is Category ? "LB_CATEGORY_NAME_" : "LB_") + keyId;
        return true;
    }
}

public class DescriptionKeyResolver : IDescriptionKeyResolver
{
    public bool Resolve(IShopEntity entity, long keyId, out string key)
    {
        key = "LB_DESCRIPTION_" + keyId;
        return true;
    }
}
