using System.Xml.Linq;

namespace Orb.Server;

/// <param name="FirstTimedGift">Seconds, as all times here.</param>
/// <param name="Help">Coins.</param>
/// <param name="Links">Coins that a link with this gift id brings.</param>
public sealed record GiftsData(int FirstTimedGift, int TimedGift, int Help, int HelpEvery, Dictionary<string, int> Links);

/// <summary>Coins for nothing: every hour, and when there are none left. A new player is told of those that he brings.</summary>
public sealed class Gifts(Game game) : Feature(game)
{
    const int Refusal = 1901, Day = 86400;
    const string Given = "given", Failed = "failed";

    readonly GiftsData data = game.Content.Read<GiftsData>("gifts");

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS gifts (
            account INTEGER PRIMARY KEY REFERENCES accounts (id), welcomed INTEGER NOT NULL DEFAULT 0, next INTEGER NOT NULL DEFAULT 0, helped INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS gift_spins (account INTEGER PRIMARY KEY REFERENCES accounts (id), wheel INTEGER NOT NULL, amount INTEGER NOT NULL) WITHOUT ROWID;
        """;

    Gateway Gateway => Game.Feature<Gateway>();

    public override void Start() => Game.Feature<Rounds>().Ended += room =>
    {
        foreach (var player in Game.Players.Values.Where(p => p.Room == room && p.Loaded).ToList()) Help(player);
    };

    public override void Register(Answers on)
    {
        on.Player(Protocol.C_CLAIM_GIFT, Claim);
        on.PlainGet("/img/{name}.png", r => Game.Feature<Pictures>().Give("img/" + r.Route("name")));

        void Try(string name, string help, Action<Player, string[]> act) => on.Console(name, help, words =>
        {
            if (words.Length == 0
                || Game.Players.Values.FirstOrDefault(p => p.Name.Equals(words[0], StringComparison.OrdinalIgnoreCase)) is not
                { } player) return "Which player?";
            act(player, words[1..]);
            return "Done.";
        });
        Try("gift-in", "gift-in PLAYER SECONDS: when the next timed gift is due", (p, words) =>
        {
            Set(p.Account, "next", Clock.Seconds + int.Parse(words[0]));
            TellTimer(p);
        });
        Try("gift", "gift PLAYER COINS: a gift without a reason",
            (p, words) => Present(p, long.Parse(words[0]), "console:" + Guid.NewGuid()));
        Try("gift-spins", "gift-spins PLAYER WHEEL NUMBER: the next timed gift is so many spins of a wheel, as bonus", (p, words) =>
        {
            var wheel = Game.Feature<Wheels>().Find(words[0]) ?? throw new ArgumentException($"There is no wheel {words[0]}.");
            Db.Run("INSERT OR REPLACE INTO gift_spins VALUES (@0, @1, @2)", p.Id, wheel.Id, int.Parse(words[1]));
            TellTimer(p);
        });
        Try("gift-refused", "gift-refused PLAYER timed|welcome|other: what was to be given isn't", Refuse);
        Try("toast", "toast PLAYER TITLE | TEXT: an announcement at the edge of the screen", (p, words) =>
        {
            var parts = string.Join(' ', words).Split('|', StringSplitOptions.TrimEntries);
            p.Send(Notice(parts[0], parts.ElementAtOrDefault(1) ?? ""));
        });
    }

    // ---- what is known about a player

    long Get(Account account, string what) => Db.Value<long>($"SELECT {what} FROM gifts WHERE account = @0", account.Id);
    void Set(Account account, string what, long value)
        => Db.Run($"INSERT INTO gifts (account, {what}) VALUES (@0, @1) ON CONFLICT DO UPDATE SET {what} = excluded.{what}", account.Id,
            value);

    // ---- the welcome

    /// <summary>His coins came with the account. The client keeps the news until it has loaded.</summary>
    public override void SignedIn(Player player)
    {
        if (Content.Quiet || Clock.Seconds - player.Account.Created > Day) return;
        // The first game comes before the gift. Whoever ended the program meanwhile hasn't seen it.
        if (Get(player.Account, "welcomed") != 0 && !Game.Feature<Tutorials>().IsBeforeFirstGame(player.Account)) return;
        long coins = Content.Levels.StartCoins * Ledger.Coin;
        Gateway.Answer(player.Connection, 0, () => Set(player.Account, "welcomed", 1),
            Gift(player, "welcome", Given, coins, Math.Max(0, player.Balance(Unit.Coins) - coins), "WELCOME", "gift-welcome.png"));
    }

    XElement Gift(Player player, string type, string result, long coins, long before, string text, string picture) => Gateway.Action("gift",
        ("giftType", type), ("giftResult", result), ("playerBalance", before), ("credits", coins),
        ("headerText", Text(player.Connection, $"LB_SERVER_GIFT_{text}_HEADER")),
        ("giftName", Text(player.Connection, $"LB_SERVER_GIFT_{text}_NAME")),
        ("bodyText", Text(player.Connection, $"LB_SERVER_GIFT_{text}_TEXT")),
        ("headerImage", picture), ("giftImage", "gift.png"));

    // ---- by a link

    public override void Entered(Player player)
    {
        if (player.LinkedGift is not { Length: > 0 } id) return;
        if (data.Links.TryGetValue(id, out int coins)) Present(player, coins, "gift link:" + id);
        else Refuse(player, []);
    }

    // ---- every hour

    public override void Loaded(Player player)
    {
        TellTimer(player);
        Help(player);
    }

    /// <summary>Guests have no timed gifts.</summary>
    public void TellTimer(Player player)
    {
        if (!player.Account.Guest) Gateway.Answer(player.Connection, 0, Timer(player));
    }

    long Next(Account account)
    {
        long next = Get(account, "next");
        // A clock that was once ahead must not keep him waiting for years.
        if (next == 0 || next > Clock.Seconds + Math.Max(data.FirstTimedGift, data.TimedGift))
            Set(account, "next", next = Clock.Seconds + (next == 0 ? data.FirstTimedGift : data.TimedGift));
        return next;
    }

    XElement Timer(Player player) => Gateway.Action("timedGiftTimer", ("giftType", Spins(player.Account) == null ? "Timed" : "WofTimed"),
        ("remainingTimeNextClaim", Math.Max(0, Next(player.Account) - Clock.Seconds)));

    /// <summary>If the next timed gift isn't coins.</summary>
    (long Wheel, int Number)? Spins(Account account) => Db.Rows("SELECT wheel, amount FROM gift_spins WHERE account = @0",
        r => ((long, int)?)(r.GetInt64(0), r.GetInt32(1)), account.Id).SingleOrDefault();

    void Claim(Player player)
    {
        if (player.Account.Guest) return;
        if (Spins(player.Account) is var (wheel, number) && Next(player.Account) <= Clock.Seconds)
        {
            GiveSpins(player, wheel, number);
            return;
        }
        long due = Next(player.Account), before = player.Balance(Unit.Coins), coins = Game.Feature<Levels>().HourlyGift(player.Account);
        bool given = due <= Clock.Seconds && Ledger.Book(player.Account, "timed gift:" + due, [(Unit.Coins, coins)],
            () => Set(player.Account, "next", Clock.Seconds + data.TimedGift)) == Booked.Done;
        if (!given) TellTimer(player);
        else
            Gateway.Answer(player.Connection, Protocol.C_CLAIM_GIFT,
                Gateway.Action("gift", ("giftType", "Timed"), ("giftResult", Given), ("playerBalance", before), ("credits", coins),
                    ("dialogVersion", 2), ("updateBalance", true)), Timer(player));
    }

    void GiveSpins(Player player, long wheel, int number)
    {
        Db.Transaction(() =>
        {
            Set(player.Account, "next", Clock.Seconds + data.TimedGift);
            Db.Run("DELETE FROM gift_spins WHERE account = @0", player.Id);
            Game.Feature<Wheels>().Add(player.Account, wheel, number);
        });
        Gateway.Answer(player.Connection, Protocol.C_CLAIM_GIFT, Gateway.Action("gift", ("giftType", "WofTimed"), ("giftResult", Given),
            ("wheelId", wheel), ("quantity", number)), Timer(player));
        Game.Feature<Wheels>().Tell(player, wheel);
    }

    // ---- when there is nothing left

    /// <summary>Help that was given by a clock that was ahead is over.</summary>
    bool WasHelped(Account account) => Clock.Seconds - Get(account, "helped") is var ago && ago >= 0 && ago < data.HelpEvery;

    /// <summary>For whoever can't pay a card where he sits, not even with what he has put aside, and has none for free.</summary>
    void Help(Player player)
    {
        long before = player.Balance(Unit.Coins), coins = data.Help * Ledger.Coin,
            price = player.Joined ? player.Room!.CardPrice : Content.Rules.RuleSets.Min(r => r.Price) * Ledger.Coin;
        bool free = player.Joined
            ? Game.Feature<Buying>().HasFreeCard(player.Account, player.Room!)
            : Game.Feature<Vouchers>().HasAny(player.Account);
        if (Content.Quiet || free || before + player.Balance(Unit.Savings) >= price || WasHelped(player.Account)) return;
        if (Ledger.Book(player.Account, "help:" + Clock.Seconds, [(Unit.Coins, coins)], () => Set(player.Account, "helped", Clock.Seconds))
            != Booked.Done) return;
        Gateway.Answer(player.Connection, 0, Gateway.Action("gift", ("giftType", "outOfCoinsGift"), ("giftResult", Given),
            ("playerBalance", before), ("credits", coins),
            ("giftImage", "/coins.png"), ("bodyText", Text(player.Connection, "LB_SERVER_GIFT_HELP_TEXT")), ("updateBalance", true)));
    }

    /// <param name="key">What it is for: nobody gets it twice.</param>
    void Present(Player player, long number, string key)
    {
        long before = player.Balance(Unit.Coins), coins = number * Ledger.Coin;
        if (Ledger.Book(player.Account, key, [(Unit.Coins, coins)]) != Booked.Done)
        {
            Refuse(player, []);
            return;
        }
        var gift = Gift(player, "surprise", Given, coins, before, "SURPRISE", "news-treasure.png");
        gift.Add(new XElement("updateBalance", true));
        Gateway.Answer(player.Connection, 0, gift);
    }

    void Refuse(Player player, string[] what) => Gateway.Answer(player.Connection, 0, what.FirstOrDefault() switch
    {
        "welcome" => Gift(player, "welcome", Failed, 0, 0, "REFUSED", "gift-none.png"),
        "timed" => Refused(),
        _ => Gift(player, "surprise", Failed, 0, 0, "REFUSED", "gift-none.png"),
    });

    static XElement Refused()
    {
        var action = Gateway.Action("gift", ("giftType", "Timed"), ("giftResult", Failed), ("showErrorMessage", 1),
            ("errorTextId", Refusal));
        action.Add(new XElement("errorVar", new XElement("key", "minutes"), new XElement("value", 12), new XElement("type", "string")));
        return action;
    }
}
