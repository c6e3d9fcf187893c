using System.Globalization;
using Orb.Framework.Clearable;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Purchasing.Store;

/// <summary>
/// Stands in for a store on a desktop, which has none. No money moves, but everything else is as with a real one: the player is asked,
/// the server keeps the purchase, and it comes back until it is confirmed.
/// </summary>
public class LocalStore(StoreProxy proxy, IWindowManager windowManager, ILocalizationManager localizationManager) : IAppStore, IClearable
{
    /// <summary>Seconds for an answer of the store, and between two attempts to reach it.</summary>
    const double Patience = 12, Pause = 2;
    const int Attempts = 12, NotFound = 404;

    readonly List<StoreArticle> articles = [];

    /// <summary>What the store was told of. Whoever still waits for its answer stands beside the transaction.</summary>
    readonly Dictionary<string, Action?> confirmed = [];

    /// <summary>The transactions of the payments made here.</summary>
    readonly HashSet<string> paidHere = [];
    IStoreCustomer? customer;
    WindowStoreController? sheet;

    /// <summary>Answers to an earlier player, or to an earlier list of products, don't count.</summary>
    int player, opening;

    public string Name => "LocalStore";
    public IReadOnlyList<StoreArticle> Articles => articles;
    public bool IsAsking { get; private set; }

    public void Open(IReadOnlyList<IProductDefinition> products, IStoreCustomer newCustomer)
    {
        customer = newCustomer;
        Open(products, ++opening, first: true);
    }

    void Open(IReadOnlyList<IProductDefinition> products, int mine, bool first) => Load(products, replace: true, () =>
    {
        customer!.Opened();
        TakeUp(mine);
    }, (reason, message) =>
    {
        if (first) customer!.OpenFailed(reason, message);
        if (reason == StoreFailure.PurchasingUnavailable)
            Delay.Call(Patience, () =>
            {
                if (mine == opening) Open(products, mine, first: false);
            });
    });

    /// <summary>What was paid on an earlier day, or before the connection was lost.</summary>
    void TakeUp(int mine) => proxy.GetOpenPurchases(open =>
    {
        if (mine == opening) open.ForEach(Deliver);
    }, _ => Delay.Call(Patience, () =>
    {
        if (mine == opening) TakeUp(mine);
    }));

    public void Fetch(IReadOnlyList<IProductDefinition> products, Action done, Action<StoreFailure, string> failed)
        => Load(products, replace: false, done, failed);

    void Load(IReadOnlyList<IProductDefinition> products, bool replace, Action done, Action<StoreFailure, string> failed)
    {
        var mine = opening;
        var culture = localizationManager.CurrentCulture ?? CultureInfo.InvariantCulture;
        proxy.GetProducts(culture.TwoLetterISOLanguageName, items =>
        {
            if (mine != opening) return;
            var before = articles.ToArray();
            if (replace) articles.Clear();
            foreach (var item in items.Where(i => products.Any(p => p.Id == i.id)))
            {
                var old = before.FirstOrDefault(a => a.Id == item.id);
                if (old != null) articles.Remove(old);
                articles.Add(new StoreArticle(item.id,
                    new ProductMetadata(Price(item, culture), item.title, item.title, item.currency, item.price))
                {
                    Receipt = old?.Receipt ?? "", TransactionId = old?.TransactionId ?? "",
                });
            }
            if (articles.Count > 0 || products.Count == 0) done();
            else failed(StoreFailure.NoProductsAvailable, "");
        }, error =>
        {
            if (mine == opening) failed(StoreFailure.PurchasingUnavailable, error.Message ?? "");
        });
    }

    /// <summary>As it is written in the player's language.</summary>
    static string Price(StoreProxy.Item item, CultureInfo culture)
    {
        var format = (NumberFormatInfo)culture.NumberFormat.Clone();
        format.CurrencySymbol = item.currency switch { "EUR" => "€", "USD" => "$", "GBP" => "£", var other => other };
        return item.price.ToString("C2", format);
    }

    public void Buy(StoreArticle article)
    {
        var parameters = new WindowStoreParameters { Product = article.Metadata };
        parameters.Paid += () =>
        {
            IsAsking = false;
            Pay(new Payment(article, player));
        };
        parameters.Refused += reason =>
        {
            IsAsking = false;
            customer?.Failed(article, reason, "");
        };
        IsAsking = true;
        sheet = windowManager.Open<WindowStoreController>(parameters);
    }

    /// <summary>
    /// Without an answer nobody knows whether the payment has arrived: only the store can tell, and is asked until it does.
    /// </summary>
    sealed class Payment(StoreArticle article, int player)
    {
        public readonly StoreArticle Article = article;
        public readonly int Player = player;
        public readonly string Request = Guid.NewGuid().ToString("N");
        public int Attempts;
        public bool Ended;
    }

    void Pay(Payment payment)
    {
        var attempt = ++payment.Attempts;
        Delay? patience = null;
        patience = Delay.Call(Patience, Again);
        proxy.Pay(payment.Article.Id, payment.Request, paid =>
        {
            if (!End()) return;
            // A number that an earlier payment had: for this one, nothing arrives any more.
            if (!paidHere.Add(paid.transactionId) && confirmed.ContainsKey(paid.transactionId))
                customer?.Failed(payment.Article, StoreFailure.DuplicateTransaction, paid.transactionId);
            else Deliver(paid);
        }, error =>
        {
            if (error.HttpStatusCode == NotFound) Fail(StoreFailure.ProductUnavailable, error.Message);
            else Delay.Call(Pause, Again);
        });

        void Again()
        {
            if (attempt != payment.Attempts || payment.Ended || payment.Player != player) return;
            if (attempt < Attempts) Pay(payment);
            else Fail(StoreFailure.Unknown, "No answer");
        }

        void Fail(StoreFailure reason, string? message)
        {
            if (End()) customer?.Failed(payment.Article, reason, message ?? "");
        }

        bool End()
        {
            patience?.Cancel();
            if (payment.Ended || payment.Player != player) return false;
            return payment.Ended = true;
        }
    }

    void Deliver(StoreProxy.Paid paid)
    {
        if (confirmed.ContainsKey(paid.transactionId))
        {
            // The store hasn't heard it.
            Confirm(paid.transactionId);
            return;
        }
        var article = articles.Find(a => a.Id == paid.productId) ?? new StoreArticle(paid.productId, ProductMetadata.Empty);
        (article.Receipt, article.TransactionId) = (paid.receipt, paid.transactionId);
        customer?.Paid(article);
    }

    public void Confirm(StoreArticle article, Action? heard = null)
    {
        if (article.TransactionId == "") return;
        confirmed[article.TransactionId] = heard;
        Confirm(article.TransactionId);
    }

    void Confirm(string transaction)
    {
        var mine = player;
        proxy.Confirm(transaction, () =>
        {
            if (mine != player) return;
            var heard = confirmed[transaction];
            confirmed[transaction] = null;
            heard?.Invoke();
        }, error =>
        {
            // A refusal is an answer, too.
            if (error.HttpStatusCode != 0) return;
            Delay.Call(Patience, () =>
            {
                if (mine == player) Confirm(transaction);
            });
        });
    }

    /// <summary>The next player pays nothing for this one.</summary>
    public void Clear()
    {
        player++;
        opening++;
        articles.Clear();
        if (sheet?.IsOpen == true) sheet.Close();
        sheet = null;
    }
}
