using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Daubers;
using Orb.Framework.Core.Signals;
using Orb.Framework.Inventory;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using Orb.Framework.Shop.Signals;
using R3;
using ShopItem = Orb.Framework.Shop.Data.Entities.IItem;

namespace Orb.Bingo.GameItemsShop;

/// <summary>Finds in the shop's catalogue what is sold of one kind.</summary>
public abstract class ShopCategoryManager
{
    protected ShopCategoryManager(IShopModel shopModel, IShopService shopService, ISignalSubscriber signalSubscriber)
    {
        ShopModel = shopModel;
        shopService.Initialized.Skip(1).Subscribe(_ => UpdateShop());
        signalSubscriber.Subscribe<ShopUpdatedSignal>(_ => UpdateShop());
        // Made after the catalogue has come.
        if (shopModel.InGameShopCategory != null) UpdateShop();
    }

    protected IShopModel ShopModel { get; }

    /// <summary>Its subcategories are the sections of the shop; null until the server has told.</summary>
    public ICategory? ShopCategory { get; set; }

    /// <summary>By which the server knows the kind.</summary>
    protected abstract int Type { get; }

    protected void UpdateShop()
    {
        if (ShopModel.InGameShopCategory is { } shop) ShopCategory = shop.Subcategories.FirstOrDefault(c => c.Type == Type);
        else OrbLog.LogError(LogType.GameItemShop, "InGameShopCategory is null!");
    }

    IEnumerable<IBundle> All => ShopCategory?.Subcategories.SelectMany(c => c.Bundles) ?? [];

    /// <param name="missing">What the log says when there is no catalogue.</param>
    protected IBundle? Find(int itemId, string missing)
    {
        if (ShopCategory == null) OrbLog.LogError(LogType.GameItemShop, missing, itemId);
        return All.FirstOrDefault(b => b.Items.Any(i => i.ExternalItemId == itemId));
    }

    /// <summary>The neighbours of a bundle in the shop, and round at its ends. Only bundles of a single item can be seen closely.</summary>
    public IBundle? GetNextBundle(IBundle bundle) => Beside(bundle, 1);
    public IBundle? GetPreviousBundle(IBundle bundle) => Beside(bundle, -1);

    IBundle? Beside(IBundle bundle, int step)
    {
        if (ShopCategory == null)
        {
            OrbLog.LogError(LogType.GameItemShop, "DaubersShopCategory is null! Cant find bundle {0}", bundle.Id);
            return null;
        }
        IBundle[] shown = [.. All.Where(b => b.IsBundleVisible() && b.IsSingleItem())];
        if (shown.Length == 0) return null;
        var at = Array.FindIndex(shown, b => b.Id == bundle.Id);
        return at < 0 ? shown[step > 0 ? 0 : ^1] : shown[(at + step + shown.Length) % shown.Length];
    }
}

public class DaubersShopCategoryManager(
    IShopModel shopModel,
    IShopService shopService,
    ISignalSubscriber signalSubscriber,
    IDaubersManager daubersManager) : ShopCategoryManager(shopModel, shopService, signalSubscriber)
{
    protected override int Type => 200300;
    public IBundle? GetBundleByDauberId(int id) => Find(id, "DaubersShopCategory is null! Cant find dauber {0}");
    public IDauber? GetDauberByItem(ShopItem item)
        => item.Type == MerchandiseType.GameItem ? daubersManager.GetDauber(item.ExternalItemId) : null;
}

public class CardSkinsShopCategoryManager(
    IShopModel shopModel,
    IShopService shopService,
    ISignalSubscriber signalSubscriber,
    ICardSkinsManager cardSkinsManager) : ShopCategoryManager(shopModel, shopService, signalSubscriber)
{
    protected override int Type => 200200;
    public IBundle? GetBundleByCardSkinId(int id) => Find(id, "CardSkinsShopCategory is null! Cant find cardSkin {0}");
    public ICardSkin? GetCardSkinByItem(ShopItem item)
        => item.Type == MerchandiseType.GameItem ? cardSkinsManager.GetCardSkin(item.ExternalItemId) : null;
}

public class AvatarFramesShopCategoryManager(
    IShopModel shopModel,
    IShopService shopService,
    ISignalSubscriber signalSubscriber,
    IAvatarFrameManager avatarFrameManager) : ShopCategoryManager(shopModel, shopService, signalSubscriber)
{
    protected override int Type => 200100;
    public IBundle? GetBundleByAvatarFrameId(int id) => Find(id, "AvatarFramesShopCategory is null! Cant find avatarFrame {0}");
    public IAvatarFrame? GetAvatarFrameByItem(ShopItem item)
        => item.Type == MerchandiseType.GameItem ? avatarFrameManager.GetAvatarFrame(item.ExternalItemId) : null;
}
