using System.Globalization;

namespace Orb.Server;

/// <summary>Coins that come every day for a while, the first ones at once. Whoever stays away finds them when he comes back.</summary>
public sealed class Boosters(Game game) : Feature(game)
{
    const int Day = 86400;

    sealed record Booster(string Id, long Amount, int Days, long Start)
    {
        public long End => Start + (long)Days * Day;

        /// <summary>Days that have begun.</summary>
        public int Begun => (int)Math.Clamp((Clock.Seconds - Start) / Day + 1, 0, Days);
    }

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS boosters (
            id TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), amount INTEGER NOT NULL, days INTEGER NOT NULL, start INTEGER NOT NULL,
            paid INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS boosters_account ON boosters (account);
        """;

    /// <summary>The first balance that the client hears already has them.</summary>
    public override int Order => -70;

    public override void Start()
    {
        // Bought while the clock was ahead: the next coins would come in years.
        Db.Run("UPDATE boosters SET start = @0 WHERE start > @0", Clock.Seconds);
        Game.Thread.Every(TimeSpan.FromMinutes(1), () =>
        {
            foreach (var player in Game.Players.Values.ToList()) Pay(player.Account);
        });
    }

    public override void SignedIn(Player player) => Pay(player.Account);

    /// <summary>As a part of the booking that it was paid with.</summary>
    /// <param name="amount">Coins of each day.</param>
    public void Add(Account account, string id, long amount, int days) =>
        Db.Run("INSERT INTO boosters (id, account, amount, days, start) VALUES (@0, @1, @2, @3, @4)", id, account.Id, amount, days,
            Clock.Seconds);

    List<Booster> Of(Account account, string condition) =>
        Db.Rows("SELECT id, amount, days, start FROM boosters WHERE account = @0 AND " + condition,
            r => new Booster(r.GetString(0), r.GetInt64(1), r.GetInt32(2), r.GetInt64(3)), account.Id);

    /// <summary>Gives what has fallen due.</summary>
    public void Pay(Account account)
    {
        bool paid = false;
        foreach (var booster in Of(account, "paid < days"))
            for (int day = Db.Value<int>("SELECT paid FROM boosters WHERE id = @0", booster.Id); day < booster.Begun; day++)
                paid |= Ledger.Book(account, $"booster:{booster.Id}:{day}", [(Unit.Coins, booster.Amount * Ledger.Coin)],
                    () => Db.Run("UPDATE boosters SET paid = @0 WHERE id = @1", day + 1, booster.Id)) == Booked.Done;
        if (paid && Game.Players.GetValueOrDefault(account.Id) is { Room: not null } player)
            Game.Feature<PlayerList>().TellBalances(player);
    }

    /// <summary>Those that still run, as the client's web service tells them.</summary>
    public object[] Describe(Account account) =>
    [
        .. Of(account, "1").Where(b => b.End > Clock.Seconds).Select(b => new
        {
            startDate = Date(b.Start), startDateUnix = b.Start, endDate = Date(b.End), endDateUnix = b.End, coinAmount = b.Amount,
            daysPassed = b.Begun, daysRemaining = b.Days - b.Begun, coinsClaimed = b.Begun * b.Amount,
            coinsRemaining = (b.Days - b.Begun) * b.Amount,
        })
    ];

    static string Date(long seconds)
        => DateTimeOffset.FromUnixTimeSeconds(seconds).ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);
}
