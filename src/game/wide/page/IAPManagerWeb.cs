using Orb.Bingo.CurrentUser;
using Orb.Bingo.Javascript.Response;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Purchasing.Core.Products;
using Data = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Orb.Bingo.IAP;

/// <summary>The hosting page sells; the game only hears how it ended.</summary>
public interface IIAPManagerWeb : IIAPManagerBase;

/// <summary>One part of the page's catalogue has come.</summary>
public abstract class CataloguePartSignal : Signal
{
    public IReadOnlyList<OrbaltProduct>? Products { get; set; }
    public override void Clear() => Products = null;
}

public class InGameProductsCoinsCardsUpdatedSignal : CataloguePartSignal;

public class InGameProductsGameItemsUpdatedSignal : CataloguePartSignal;

public class IAPManagerWeb : IAPManagerBase, IIAPManagerWeb
{
    readonly IJavascriptResponseManager _javascriptResponseManager;
    readonly ISignalSender _signalSender;

    public event Action? PaymentCompleted, PaymentFailed, PaymentCanceled;

    public IAPManagerWeb(ISignalSubscriber signalSubscriber, ISignalSender signalSender,
        IJavascriptResponseManager javascriptResponseManager,
        IInGameProductsProxy inGameProductsProxy, IMessageSubscriber messageSubscriber, IAPConfig config)
        : base(inGameProductsProxy, messageSubscriber, signalSubscriber, config)
    {
        (_signalSender, _javascriptResponseManager) = (signalSender, javascriptResponseManager);
        _javascriptResponseManager.EventDispatched += OnPageEvent;
        SignalSubscriber.Subscribe<InGameProductsCoinsCardsUpdatedSignal>(Publish);
        SignalSubscriber.Subscribe<InGameProductsGameItemsUpdatedSignal>(Publish);
    }

    public override void Dispose()
    {
        base.Dispose();
        _javascriptResponseManager.EventDispatched -= OnPageEvent;
    }

    /// <summary>No part waits for the other.</summary>
    void Publish(CataloguePartSignal part)
    {
        var signal = _signalSender.GetSignal<InGameProductsUpdatedSignal>();
        signal.Products = part.Products;
        _signalSender.Send(signal);
    }

    protected override void UpdateProductsCallback(InGameProductsUpdatedSignal signal)
    {
        base.UpdateProductsCallback(signal);
        ProductsUpdated?.Invoke(Products);
    }

    void OnPageEvent(string name, Data data)
    {
        switch (name)
        {
            case "payment_succeeded": Tell("Payment succeeded! referenceID: {0}", PaymentCompleted); break;
            case "payment_failed": Tell("Payment failed! referenceID: {0}", PaymentFailed); break;
            case "payment_cancelled": Tell("Payment cancelled! referenceID: {0}", PaymentCanceled); break;
            case "payment_rejected":
                var reason = data.GetValueOrDefault("reason") as string;
                OrbLog.Log(LogType.IAP, LogLevel.Info, "Payment rejected! Reason: {0}, message: {1}", reason,
                    data.GetValueOrDefault("message") ?? "no message");
                if (reason is "product_expired" or "unknown") UpdateInGameProducts();
                break;
        }

        void Tell(string text, Action? listeners)
        {
            OrbLog.Log(LogType.IAP, LogLevel.Info, text, data.GetValueOrDefault("referenceID"));
            listeners?.Invoke();
        }
    }
}

public class InGameProductsResponse
{
    public class Entry
    {
        public string? id, type, price, wheelType;
    }

    public class Spins
    {
        public List<Entry>? packages;
    }

    public class Items
    {
        public Spins? wof_spin;
    }

    public class Groups
    {
        public Items? game_item;
    }

    public Groups? packages;
}

/// <summary>In a page the game itself offers only spins of the wheel.</summary>
public class InGameProductsProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy, IInGameProductsProxy
{
    const string Network = "CURRENT_SOCIALNETWORK";

    public void UpdateInGameProducts()
    {
        var parameters = Env.Exists(Network)
            ? new Dictionary<string, string?>
            { ["socialnetworkId"] = Env.GetString(Network), ["socialnetworkAppId"] = Env.GetString("FACEBOOK_APP_ID") }
            : null;
        GetRequestWithToken<InGameProductsResponse>($"users/{_currentUserManager.Id}/shop/packages/type/game_item/", parameters, null, Take,
            error => OrbLog.LogError(LogType.IAP, "InGame Products FAILED to fetch {0}, {1}", error.Code, error.Message));
    }

    void Take(InGameProductsResponse answer)
    {
        var signal = SignalSender.GetSignal<InGameProductsGameItemsUpdatedSignal>();
        signal.Products =
        [
            .. from entry in answer.packages?.game_item?.wof_spin?.packages ?? []
            where entry.type == "wof_spin"
            select new OrbaltProduct(new ProductDefinition(entry.id ?? ""), new ProductMetadata(entry.price ?? "", "", "", "", 0))
            {
                ProductId = entry.id ?? "", Type = OrbaltPurchaseType.WheelOfFortune, WheelTypeRaw = entry.wheelType ?? "",
            }
        ];
        SignalSender.Send(signal);
    }
}
