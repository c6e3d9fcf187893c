using Orb.Framework.Core.Signals;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Purchasing.Store;

namespace Orb.Bingo.IAP.UWP;

/// <summary>Buys in the store of a desktop. There a purchase is over only when the store has said so.</summary>
public class Purchaser(IAppStore store, ISignalSender signalSender) : Framework.Purchasing.EngineIap.Purchaser(store, signalSender)
{
    protected override Enum Log => LogType.IAPUWP;

    protected override void FulfillConsumable(IProduct product, StoreArticle article)
    {
        // By the time of the answer the article may have been bought once more.
        var transaction = article.TransactionId;
        Store.Confirm(article, () => Listener.PurchaseCompleted(product, transaction));
    }
}
