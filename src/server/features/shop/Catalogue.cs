using System.Globalization;
using System.Xml.Linq;

namespace Orb.Server;

/// <summary>A product that is sold for money.</summary>
/// <param name="Type">As the client's catalogue names it; a bundle belongs to the game shop and has no place there.</param>
/// <param name="Price">In euros.</param>
/// <param name="Amount">Whole coins, of each day for a booster; or cards.</param>
/// <param name="Extra">Percent that everybody gets on top.</param>
/// <param name="Stake">Price of one card.</param>
/// <param name="Free">This many of the cards are free.</param>
/// <param name="Coins">What comes along with a membership.</param>
/// <param name="Hidden">Shown, but not for sale.</param>
/// <param name="Wheel">Whose spins these are.</param>
public sealed record ProductData(
    string Id,
    string Type,
    decimal Price,
    long Amount = 0,
    int Extra = 0,
    int Stake = 0,
    int Free = 0,
    int Days = 0,
    long Coins = 0,
    string? Image = null,
    string? Flag = null,
    decimal OldPrice = 0,
    bool Hidden = false,
    string? Wheel = null)
{
    public const string Money = "playmoney", Cards = "bingo_card", Vip = "vip", SuperVip = "svip", Booster = "deal", Bundle = "bundle", Spin = "wof_spin";
}

/// <summary>What the coins shop shows, with everything that this player gets on top.</summary>
public sealed class Catalogue(Game game) : Feature(game)
{
    const int VipBonus = 50, SuperVipBonus = 100;

    /// <summary>Seconds for which the player may think about what he has seen.</summary>
    const int Patience = 600;

    readonly Dictionary<int, (long Until, Dictionary<string, Goods> Goods)> seen = [];

    /// <summary>Percent more coins, or cards, while there is a sale for a player.</summary>
    public Func<Account?, string, int> SaleOf { get; set; } = (_, _) => 0;

    public override void Register(Answers on)
    {
        on.Get("/scripts/payment/inapp/getproducts.php", r =>
        {
            var account = int.TryParse(r.Query("userId"), out int id) ? Accounts.Find(id) : null;
            if (account != null) seen[id] = (Clock.Seconds + Patience, Content.Products.ToDictionary(p => p.Id, p => GoodsOf(p, account)));
            return Reply.Xml(new XElement("products",
                Content.Products.Where(p => p.Type != ProductData.Bundle).Select(p => Describe(p, account, r.Query("lang")))));
        });
        Game.Feature<Users>().Own(on.Get, "/users/{id:int}/shop/settings",
            (_, _) => Reply.Json(new { ExternalIDs = Content.Products.Select(p => p.Id) }));
        on.Console("sale", "sale coins|cards PERCENT: that much more for everybody, from their next look at the shop", words =>
        {
            var (type, percent, others) = (words[0] == "cards" ? ProductData.Cards : ProductData.Money, int.Parse(words[1]), SaleOf);
            SaleOf = (account, t) => t == type ? percent : others(account, t);
            return $"{percent}% more.";
        });
    }

    static int MemberBonus(Account? account) => account switch { { SuperVip: true } => SuperVipBonus, { Vip: true } => VipBonus, _ => 0 };

    int ExtraOf(ProductData p, Account? account) => p.Extra + MemberBonus(account) + SaleOf(account, p.Type);

    public Goods GoodsOf(ProductData p, Account? account) => p.Type switch
    {
        ProductData.Money => new(Coins: p.Amount * (100 + ExtraOf(p, account)) / 100),
        ProductData.Cards => new(Cards: (int)(p.Amount * (100 + SaleOf(account, p.Type)) / 100), Stake: p.Stake),
        ProductData.Vip => new(Coins: p.Coins, Membership: 1, Days: p.Days),
        ProductData.SuperVip => new(Coins: p.Coins, Membership: 2, Days: p.Days),
        ProductData.Booster => new(Daily: p.Amount, Days: p.Days),
        ProductData.Spin => new(Wheel: p.Wheel, Spins: 1),
        _ => new(),
    };

    /// <summary>
    /// What the player gets if he buys now. A sale may end while he looks at the shelf: what he has seen there counts, if it is more.
    /// </summary>
    public Goods Promised(ProductData p, Account account)
    {
        var now = GoodsOf(p, account);
        return seen.TryGetValue(account.Id, out var last) && last.Until > Clock.Seconds && last.Goods.GetValueOrDefault(p.Id) is { } then
            && (then.Coins > now.Coins || then.Cards > now.Cards)
                ? then
                : now;
    }

    public override void Start() => Game.Thread.Every(TimeSpan.FromSeconds(Patience), () =>
    {
        foreach (var (id, _) in seen.Where(s => s.Value.Until < Clock.Seconds).ToList()) seen.Remove(id);
    });

    XElement Describe(ProductData p, Account? account, string? language)
    {
        var goods = GoodsOf(p, account);
        var product = new XElement("product", new XElement("type", p.Type), new XElement("externalId", p.Id));
        if (p.Image != null) product.Add(new XElement("imageIdentifier", p.Image));
        if (p.Flag != null) product.Add(new XElement("flag", p.Flag));
        if (p.OldPrice > 0) product.Add(new XElement("originalPrice", Price(p.OldPrice, language)));
        switch (p.Type)
        {
            case ProductData.Money:
                Amounts(goods.Coins * 100, p.Amount * 100);
                product.Add(new XElement("displayBonus", $"+{ExtraOf(p, account)}%"), Bonuses(p, account));
                break;
            case ProductData.Cards:
                Amounts(goods.Cards, p.Amount);
                product.Add(new XElement("stake", p.Stake), new XElement("includesFreeAmount", p.Free),
                    new XElement("displayBonus", $"+{SaleOf(account, p.Type)}%"));
                break;
            case ProductData.Booster:
                Amounts(p.Amount * 100, p.Amount * 100);
                product.Add(Time("tickDuration", 1), Time("duration", p.Days));
                if (p.Hidden) product.Add(new XElement("hidden", 1));
                break;
            case ProductData.Spin: product.Add(new XElement("wheelType", p.Wheel)); break;
            default:
                product.Add(Time("duration", p.Days),
                    new XElement("description", Text(language, "LB_SERVER_DAYS").Replace("<days>", Number(p.Days))));
                if (p.Coins > 0)
                    product.Add(new XElement("bonusProducts", new XElement("bonusProduct",
                        new XElement("type", ProductData.Money), new XElement("totalAmount", p.Coins * 100),
                        new XElement("originalAmount", p.Coins * 100))));
                break;
        }
        return product;

        void Amounts(long total, long original)
            => product.Add(new XElement("totalAmount", total), new XElement("originalAmount", original));
    }

    static XElement Time(string name, int days) => new(name, new XElement("type", "days"), new XElement("value", days));

    /// <summary>How the coins add up.</summary>
    XElement Bonuses(ProductData p, Account? account)
    {
        var (bonuses, sum) = (new XElement("bonuses"), p.Amount * 100);
        foreach (var (type, percent) in new[]
            {
                ("tier_bonus", p.Extra), (account?.SuperVip == true ? "supervip" : "vip", MemberBonus(account)),
                ("campaign", SaleOf(account, p.Type))
            })
        {
            if (percent == 0) continue;
            long amount = p.Amount * percent;
            bonuses.Add(new XElement("bonus", new XElement("type", type), new XElement("bonusPercentage", percent),
                new XElement("bonusAmount", amount), new XElement("subTotal", sum += amount)));
        }
        return bonuses;
    }

    /// <summary>What the store calls a product. How many coins or cards there are depends on the day and on the player.</summary>
    public string Title(ProductData p, string? language)
    {
        if (Content.Items.Find(i => i.Store == p.Id) is { } item) return Text(language, $"{item.Name}");
        var key = p.Type switch
        {
            ProductData.Money => "LB_SERVER_STORE_COINS",
            ProductData.Cards => "LB_SERVER_STORE_CARDS",
            ProductData.Vip => "LB_SERVER_STORE_VIP",
            ProductData.SuperVip => "LB_SERVER_STORE_SVIP",
            ProductData.Booster => "LB_SERVER_STORE_BOOSTER",
            ProductData.Spin => $"LB_SERVER_STORE_SPIN_{p.Wheel!.ToUpperInvariant()}",
            _ => "LB_SERVER_STORE_BUNDLE",
        };
        return Text(language, key).Replace("<amount>", Number(p.Amount)).Replace("<days>", Number(p.Days));
    }

    static string Number(long value) => value.ToString("#,##0", CultureInfo.InvariantCulture);

    /// <summary>As stores write it in the player's language.</summary>
    static string Price(decimal price, string? language) => language is null or "en"
        ? $"€{price.ToString("0.00", CultureInfo.InvariantCulture)}"
        : price.ToString("0.00", CultureInfo.GetCultureInfo(language)) + " €";
}
