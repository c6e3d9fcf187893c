using Orb.Bingo.AutoOpen;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.IAP;

/// <summary>Keeps the catalogue, and knows when to fetch it again.</summary>
public abstract class IAPManagerBase : IIAPManagerBase
{
    readonly IInGameProductsProxy _inGameProductsProxy;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IAPConfig _config;
    protected readonly ISignalSubscriber SignalSubscriber;
    protected readonly List<OrbaltProduct> _products = [], _disabledProducts = [];

    protected IAPManagerBase(IInGameProductsProxy inGameProductsProxy, IMessageSubscriber messageSubscriber,
        ISignalSubscriber signalSubscriber, IAPConfig config)
    {
        _inGameProductsProxy = inGameProductsProxy;
        _messageSubscriber = messageSubscriber;
        SignalSubscriber = signalSubscriber;
        _config = config;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        SignalSubscriber.Subscribe<InGameProductsUpdatedSignal>(UpdateProductsCallback);
    }

    public Action<IReadOnlyList<OrbaltProduct>>? ProductsUpdated { get; set; }
    public IReadOnlyList<OrbaltProduct> Products => _products;
    public IReadOnlyList<OrbaltProduct> DisabledProducts => _disabledProducts;

    public string GetLocalPrice(string? productId) => GetProductById(productId)?.ProductMetadata?.LocalizedPriceString ?? "";
    public void UpdateInGameProducts() => _inGameProductsProxy.UpdateInGameProducts();
    protected OrbaltProduct? GetProductById(string? id) => _products.Find(p => p.Definition.Id == id);

    protected virtual void OnLoaded(SLoadedSync message)
    {
        if (message.IsReloading ? _config.EnableInGameProductsRoomJumpRefetch : !message.Reconnection) UpdateInGameProducts();
    }

    public virtual void Purchase(string productId, int promotionId, bool triggeredByShop) { }

    protected virtual void UpdateProductsCallback(InGameProductsUpdatedSignal signal)
    {
        _products.Clear();
        _disabledProducts.Clear();
        _products.AddRange(signal.Products ?? []);
        _disabledProducts.AddRange(signal.DisabledProducts ?? []);
    }

    public virtual void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        SignalSubscriber.UnsubscribeAll(this);
    }
}
