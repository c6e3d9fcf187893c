using System.Globalization;

namespace Orb.Server;

/// <summary>Hands out what was paid in the store: each purchase once, however often it is asked for.</summary>
public sealed class Payments(Game game) : Feature(game)
{
    /// <summary>For whom a paid bundle of the game shop waits, by the token that the client brings with its order.</summary>
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS payment_tokens (
            token TEXT PRIMARY KEY, purchase TEXT NOT NULL UNIQUE REFERENCES purchases (id), account INTEGER NOT NULL, bundle INTEGER NOT NULL) WITHOUT ROWID;
        """;

    /// <summary>
    /// What an offer to one player holds, if it has this number and sells this product; otherwise the product's own goods count.
    /// </summary>
    public Func<Account, int, ProductData, Goods?> OfferedGoods { get; set; } = (_, _, _) => null;

    /// <summary>The player has got what he paid for; with the number of the offer, or none.</summary>
    public event Action<Account, Purchase, int?>? Credited;

    public override void Register(Answers on) => on.Post("/payments", Take);

    Reply Take(WebRequest r)
    {
        if (Game.Feature<Users>().Owner(r) is not { } account) return Users.NoAccess;
        string? id = r.Form("productID");
        if (r.Form("userID") != account.Id.ToString(CultureInfo.InvariantCulture)
            || Game.Feature<Store>().Check(r.Form("receipt")) is not { } purchase
            || purchase.Account != account.Id || purchase.Product != id || Content.Products.Find(p => p.Id == id) is not { } product)
            return Reply.Json(new { result = false, productID = id, error = "The receipt is not valid" });
        if (long.TryParse(r.Form("gameShopBundleID"), out long bundle))
            return Reply.Json(new { result = true, productID = id, paymentToken = TokenFor(purchase, bundle) });
        if (product.Type == ProductData.Bundle) return Reply.Json(new { result = false, productID = id, error = "The bundle is missing" });
        int? offer = int.TryParse(r.Form("personalPromotionID"), out int number) ? number : null;
        HandOut(account, purchase, offer is { } o && OfferedGoods(account, o, product) is { } offered ? offered : purchase.Goods, offer);
        return Reply.Json(new { result = true, productID = id });
    }

    void HandOut(Account account, Purchase purchase, Goods goods, int? offer)
    {
        var booked = Ledger.Book(account, KeyOf(purchase), [(Unit.Coins, goods.Coins * Ledger.Coin)], () =>
        {
            Game.Feature<Store>().SetCredited(purchase);
            if (goods.Cards > 0) Game.Feature<Vouchers>().Change(account, VoucherType.stake_all, goods.Stake * Ledger.Coin, goods.Cards);
            if (goods.Spins > 0) Game.Feature<Wheels>().Add(account, Game.Feature<Wheels>().Find(goods.Wheel)!.Id, goods.Spins);
            if (goods.Daily > 0) Game.Feature<Boosters>().Add(account, purchase.Id, goods.Daily, goods.Days);
            else if (goods.Membership > 0) Game.Feature<Memberships>().Extend(account, goods.Membership, goods.Days);
        });
        if (booked != Booked.Done) return;
        if (goods.Daily > 0) Game.Feature<Boosters>().Pay(account);
        if (goods.Spins > 0) Game.Feature<Wheels>().TellBought(account);
        if (Game.Players.GetValueOrDefault(account.Id) is { } player) Tell(player, goods);
        Credited?.Invoke(account, purchase, offer);
    }

    void Tell(Player player, Goods goods)
    {
        if (goods.Coins > 0) Game.Feature<PlayerList>().TellBalances(player);
        if (goods.Cards > 0) Game.Feature<Vouchers>().Tell(player, VoucherType.stake_all, goods.Stake * Ledger.Coin);
        if (goods.Membership == 0) return;
        Game.Feature<Memberships>().Tell(player);
        player.Send(new SWebCommand { cmd = """{"action":"reloadActiveMemberships"}""" });
    }

    static string KeyOf(Purchase purchase) => "payment:" + purchase.Id;

    // ---- bundles of the game shop, which the game server hands out

    string TokenFor(Purchase purchase, long bundle)
    {
        Db.Run("INSERT OR IGNORE INTO payment_tokens VALUES (@0, @1, @2, @3)", Secrets.New(), purchase.Id, purchase.Account, bundle);
        return Db.Value<string>("SELECT token FROM payment_tokens WHERE purchase = @0", purchase.Id)!;
    }

    /// <summary>
    /// The bundle that a token pays for this player, and what was bought in the store for it. A client that lost its notes may name another
    /// one.
    /// </summary>
    public (long Bundle, string Product)? PaidWith(Account account, string? token) => token == null
        ? null
        : Db.Rows("SELECT bundle, product FROM payment_tokens t JOIN purchases p ON p.id = t.purchase WHERE token = @0 AND t.account = @1",
            r => ((long, string)?)(r.GetInt64(0), r.GetString(1)), token, account.Id).SingleOrDefault();

    /// <summary>Hands out what such a token pays, once.</summary>
    /// <param name="give">Changes of the database that belong to it.</param>
    public Booked Redeem(Account account, string token, (Unit Unit, long Amount)[] changes, Action give)
    {
        var purchase = Game.Feature<Store>().Find(Db.Value<string>("SELECT purchase FROM payment_tokens WHERE token = @0", token)!)!;
        return Ledger.Book(account, KeyOf(purchase), changes, () =>
        {
            Game.Feature<Store>().SetCredited(purchase);
            give();
        });
    }
}
