using System.Globalization;

namespace Orb.Server;

/// <param name="Product">What the store sells it as.</param>
/// <param name="Coins">Whole coins, or <paramref name="Cards"/>, in the place of what the product usually brings.</param>
/// <param name="Rest">Days after its end until it comes again.</param>
public sealed record OfferData(int Id, string Product, int Hours, int Rest, string[] Hooks, long Coins = 0, int Cards = 0);

/// <summary>Offers to one player alone, each for a time. He can take it once.</summary>
public sealed class Offers(Game game) : Feature(game)
{
    const int Hour = 3600, Day = 86400;

    /// <summary>Seconds for which somebody who is just paying still gets what he was promised.</summary>
    const int Grace = Hour;

    /// <summary>Whoever has said no needn't be asked again: the offer waits in the shop.</summary>
    static readonly HashSet<string> statuses = ["trigger", "click", "forward", "decline", "buy", "abort"], unasked = ["now", "endOfRound"];

    List<OfferData> offers = [];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS offers (
            account INTEGER NOT NULL REFERENCES accounts (id), offer INTEGER NOT NULL, until INTEGER NOT NULL, status TEXT NOT NULL DEFAULT '',
            declined INTEGER NOT NULL DEFAULT 0, bought INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (account, offer)) WITHOUT ROWID;
        """;

    sealed record Given(OfferData Data, long Until, bool Declined, bool Bought)
    {
        public string Tag => $"{Data.Id}-{Until}";
    }

    public override void Register(Answers on)
    {
        offers = Content.Read<List<OfferData>>("offers");
        Game.Feature<Users>().Own(on.Get, "/users/{id:int}/personalpromotions", (account, _) =>
            Reply.Json(new
            {
                personalPromotions = Of(account).Where(o => !o.Bought && o.Until > Clock.Seconds).Select((o, i) => Describe(account, o, i))
            }));
        Game.Feature<Users>().Own(on.Put, "/users/{id:int}/personalpromotions/{offer:int}", SetStatus);
    }

    public override void Start()
    {
        var payments = Game.Feature<Payments>();
        payments.OfferedGoods = (account, id, product)
            => Find(account, id) is { Bought: false } offer && offer.Data.Product == product.Id && offer.Until + Grace > Clock.Seconds
                ? new Goods(offer.Data.Coins, offer.Data.Cards, product.Stake)
                : null;
        payments.Credited += (account, purchase, offer) =>
        {
            if (offer is { } id && Find(account, id)?.Data.Product == purchase.Product)
                Db.Run("UPDATE offers SET bought = 1 WHERE account = @0 AND offer = @1", account.Id, id);
        };
    }

    Given? Find(Account account, int id) => offers.Find(o => o.Id == id) is { } data
        ? Db.Rows("SELECT until, declined, bought FROM offers WHERE account = @0 AND offer = @1",
            r => new Given(data, r.GetInt64(0), r.GetBoolean(1), r.GetBoolean(2)), account.Id, id).SingleOrDefault()
        : null;

    /// <summary>Each offer begins when the player is asked for the first time, or has had his rest.</summary>
    IEnumerable<Given> Of(Account account)
    {
        if (Game.Feature<Campaigns>().LeavesInPeace(account)) return [];
        return Db.Transaction(() => offers.ConvertAll(data =>
        {
            long until = Clock.Seconds + data.Hours * Hour;
            // One that would last longer is of a clock that was once ahead.
            if (Find(account, data.Id) is { } given && given.Until + data.Rest * Day > Clock.Seconds
                && given.Until <= until) return given;
            Db.Run("INSERT OR REPLACE INTO offers (account, offer, until) VALUES (@0, @1, @2)", account.Id, data.Id,
                until);
            return Find(account, data.Id)!;
        }));
    }

    Reply SetStatus(Account account, WebRequest r)
    {
        if (r.Form("status") is not { } status || !statuses.Contains(status) || Find(account, int.Parse(r.Route("offer"))) is not { } offer
            || offer.Tag != r.Form("trackingTag")) return Reply.NotFound;
        Db.Run("UPDATE offers SET status = @0, declined = max(declined, @1) WHERE account = @2 AND offer = @3", status, status == "decline",
            account.Id, offer.Data.Id);
        return Reply.Json(new { });
    }

    object Describe(Account account, Given offer, int place)
    {
        var (data, language) = (offer.Data, Game.Feature<Users>().Language(account));
        bool cards = data.Cards > 0;
        return new
        {
            id = data.Id, trackingTag = offer.Tag, priority = place + 1, remainingTime = offer.Until - Clock.Seconds,
            pricepointID = data.Product,
            deliveryHook = data.Hooks.Where(h => !offer.Declined || !unasked.Contains(h)),
            layoutSettings = new
            {
                priceText = "<price>", buttonText = Text(language, "LB_OFFER_BUY"),
                image = Game.Feature<Campaigns>().Picture(cards ? "offercards" : "offer", language),
                virtualCurrency = new
                {
                    currencyType = cards ? "bingo_card" : "coin", currency = Text(language, cards ? "LB_OFFER_CARDS" : "LB_OFFER_COINS"),
                    amount = (cards ? data.Cards : data.Coins).ToString("#,##0", CultureInfo.InvariantCulture),
                    stake = $"{Content.Products.Find(p => p.Id == data.Product)!.Stake}",
                },
            },
        };
    }
}
