using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Orb.Server;

/// <summary>What somebody gets for his money: amounts in whole coins, and cards of one price.</summary>
/// <param name="Membership">1 member, 2 super member, for this many <paramref name="Days"/>.</param>
/// <param name="Daily">Coins of a booster, on each of the days.</param>
/// <param name="Wheel">Of which wheel there are <paramref name="Spins"/>.</param>
public sealed record Goods(
    long Coins = 0,
    int Cards = 0,
    int Stake = 0,
    int Membership = 0,
    int Days = 0,
    long Daily = 0,
    string? Wheel = null,
    int Spins = 0);

/// <summary>A paid product. It stays open until the client confirms that it has been handed out.</summary>
public sealed record Purchase(string Id, int Account, string Product, Goods Goods, bool Credited);

/// <summary>
/// Stands in for a store that takes real money; no money moves. It keeps every purchase until the client confirms it. Whoever buys again
/// what he has paid and not got, because something was lost on the way, gets that first purchase and pays once.
/// </summary>
public sealed class Store(Game game) : Feature(game)
{
    public const string Currency = "EUR";
    const int MaxRequest = 100;

    byte[] key = [];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS purchases (
            id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), product TEXT NOT NULL, goods TEXT NOT NULL, time INTEGER NOT NULL,
            credited INTEGER NOT NULL DEFAULT 0, confirmed INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS purchases_open ON purchases (account) WHERE confirmed = 0;
        CREATE TABLE IF NOT EXISTS store_requests (account INTEGER NOT NULL, request TEXT NOT NULL, purchase TEXT NOT NULL REFERENCES purchases (id), PRIMARY KEY (account, request)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS store_key (value BLOB NOT NULL);
        """;

    public override void Start()
    {
        Db.Run("INSERT INTO store_key SELECT @0 WHERE NOT EXISTS (SELECT 1 FROM store_key)", RandomNumberGenerator.GetBytes(32));
        key = Db.Rows("SELECT value FROM store_key", r => (byte[])r[0]).Single();
    }

    public override void Register(Answers on)
    {
        on.Get("/store/products",
            r => Reply.Json(Content.Products.Select(p => new
            { id = p.Id, title = Game.Feature<Catalogue>().Title(p, r.Query("lang")), price = p.Price, currency = Currency })));
        Own(on.Get, "/store/purchases/open", (account, _) => Reply.Json(Open(account).Select(Describe)));
        Own(on.Post, "/store/purchases",
            (account, r) => r.Form("request") is not { Length: > MaxRequest }
                && Content.Products.Find(p => p.Id == r.Form("productId")) is { } product
                ? Reply.Json(Describe(Buy(account, product, r.Form("request"))))
                : Reply.NotFound);
        Own(on.Post, "/store/purchases/{purchase}/confirm",
            (account, r) => Reply.Json(new { result = Confirm(account, r.Route("purchase")) }));
    }

    void Own(Action<string, Func<WebRequest, Reply>> method, string path, Func<Account, WebRequest, Reply> answer) =>
        method(path, r => Game.Feature<Users>().Owner(r) is { } account ? answer(account, r) : Users.NoAccess);

    List<Purchase> Open(Account account) => Read("account = @0 AND confirmed = 0 ORDER BY time, id", account.Id);
    public Purchase? Find(string id) => Read("id = @0", id).SingleOrDefault();

    List<Purchase> Read(string condition, object value) => Db.Rows(
        $"SELECT id, account, product, goods, credited FROM purchases WHERE {condition}", r =>
            new Purchase(r.GetString(0), r.GetInt32(1), r.GetString(2), JsonSerializer.Deserialize<Goods>(r.GetString(3))!,
                r.GetBoolean(4)), value);

    /// <param name="request">A client that got no answer asks again with the same one.</param>
    Purchase Buy(Account account, ProductData product, string? request) => Db.Transaction(() =>
    {
        if (request != null
            && Db.Value<string>("SELECT purchase FROM store_requests WHERE account = @0 AND request = @1", account.Id, request) is
            { } known) return Find(known)!;
        var purchase = Open(account).Find(p => p.Product == product.Id);
        if (purchase is not { Credited: false })
        {
            // The last one lacks only the client's word.
            if (purchase != null) Confirm(account, purchase.Id);
            // What was promised holds, whatever is on offer when it is handed out.
            purchase = new Purchase(Guid.NewGuid().ToString("N"), account.Id, product.Id,
                Game.Feature<Catalogue>().Promised(product, account), false);
            Db.Run("INSERT INTO purchases (id, account, product, goods, time) VALUES (@0, @1, @2, @3, @4)", purchase.Id, account.Id,
                product.Id, JsonSerializer.Serialize(purchase.Goods), Clock.Seconds);
        }
        if (request != null) Db.Run("INSERT INTO store_requests VALUES (@0, @1, @2)", account.Id, request, purchase.Id);
        return purchase;
    });

    /// <summary>What hasn't been handed out stays open, whatever the client says.</summary>
    bool Confirm(Account account, string id)
        => Db.Run("UPDATE purchases SET confirmed = 1 WHERE id = @0 AND account = @1 AND credited = 1", id, account.Id) > 0;

    /// <summary>As a part of the booking that hands it out.</summary>
    public void SetCredited(Purchase purchase) => Db.Run("UPDATE purchases SET credited = 1 WHERE id = @0", purchase.Id);

    object Describe(Purchase purchase) => new { productId = purchase.Product, transactionId = purchase.Id, receipt = Sign(purchase) };

    string Sign(Purchase purchase)
    {
        string text = $"{purchase.Id}.{purchase.Account}.{purchase.Product}";
        return $"{text}.{Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text)))}";
    }

    /// <summary>The purchase that a receipt proves, or none.</summary>
    public Purchase? Check(string? receipt) =>
        receipt?.Split('.') is [var id, ..] && Find(id) is { } purchase
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Sign(purchase)), Encoding.UTF8.GetBytes(receipt))
            ? purchase
            : null;
}
