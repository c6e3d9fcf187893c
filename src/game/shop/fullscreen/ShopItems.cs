using Orb.Bingo.Coins;
using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;

namespace Orb.Bingo.Shop.Mobile;

/// <summary>An offer on a page.</summary>
public abstract class ShopItemView : Component
{
    /// <summary>The player wants to buy this product of the store.</summary>
    public event Action<string>? BuyButtonClicked;

    protected void Buy(OrbaltProduct product) => BuyButtonClicked?.Invoke(product.Definition.Id);

    /// <summary>The catalogue counts in hundredths of a coin.</summary>
    protected static string Money(long hundredths) => CoinsExtensions.MoneyToString(hundredths * 100);

    protected static string Price(OrbaltProduct product) => product.ProductMetadata?.LocalizedPriceString ?? "";
}

/// <summary>Makes offers from their templates.</summary>
public class ShopItemFactory(Container container) : Factory(container)
{
    public T Create<T>(string template, Node parent) where T : ShopItemView => CreateObject<T>(template, parent);
}

/// <summary>A page with offers from the catalogue. They are made again whenever that changes.</summary>
public abstract class ProductsPageController<TView, TModel> : Controller<TView, TModel>, IFullScreenShopTabController
    where TView : ShopPageView<TModel> where TModel : class, IModel, new()
{
    [Inject] protected readonly IIAPManagerMobile _iapManager = null!;
    [Inject] protected readonly ShopConfig _shopConfig = null!;
    [Inject] readonly ShopItemFactory _itemFactory = null!;
    readonly List<ShopItemView> _items = [];

    public abstract ShopTab ShopPageType { get; }

    protected int ItemsCount => _items.Count;

    protected abstract void AddItems(TView view);

    protected override void OnApplyView(TView? view)
    {
        Fill(view!);
        _iapManager.ProductsUpdated += OnProductsUpdated;
    }

    protected override void OnCloseView(TView view)
    {
        _iapManager.ProductsUpdated -= OnProductsUpdated;
        Clear();
        view.Dispose();
    }

    protected void Rebuild() => World.Current.Input.WhenLetGo(MakeAnew);

    void MakeAnew()
    {
        if (View is not { Destroyed: false } view) return;
        Clear();
        Fill(view);
    }

    void Fill(TView view)
    {
        AddItems(view);
        view.Tell(_iapManager.Products.Count > 0 ? "" : Text("LB_STORE_CLOSED"));
    }

    protected T Add<T>(string template, Node parent) where T : ShopItemView
    {
        var item = _itemFactory.Create<T>(template, parent);
        item.BuyButtonClicked += Purchase;
        _items.Add(item);
        return item;
    }

    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products) => Rebuild();

    void Purchase(string productId)
    {
        if (!Env.IsReconnecting()) _iapManager.Purchase(productId, promotionId: -1, triggeredByShop: true);
    }

    void Clear()
    {
        foreach (var item in _items)
            if (!item.Destroyed)
                item.Node.Destroy();
        _items.Clear();
    }
}
