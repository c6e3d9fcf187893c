namespace Orb.Server;

public sealed record AdvertsData(HashSet<string> Places, int Coins, int Length, int Pause);

/// <summary>
/// Pays for adverts that were watched to the end: one at a time, after the pause, and never sooner than one can watch it.
/// </summary>
public sealed class Adverts(Game game) : Feature(game)
{
    /// <summary>Seconds by which clocks may differ.</summary>
    const int Tolerance = 2, TicketLife = 600;

    sealed record Ticket(Account Account, string Place, long Begin);

    readonly Dictionary<string, Ticket> tickets = [];
    AdvertsData data = null!;

    /// <summary>The pause counts for all places together.</summary>
    public override string Tables
        => "CREATE TABLE IF NOT EXISTS adverts (account INTEGER PRIMARY KEY REFERENCES accounts (id), watched INTEGER NOT NULL)";

    public override void Register(Answers on)
    {
        data = Content.Read<AdvertsData>("adverts");
        var users = Game.Feature<Users>();
        users.Own(on.Get, "/users/{id:int}/rewards/video", (account, r) => Reply.Json(new
        {
            rewards = data.Places.Contains(r.Query("placementID") ?? "")
                ? (object[])
                [
                    new
                    {
                        id = 1, rewardType = "coins", rewardValue = data.Coins, availableIn = Left(account), defaultCooldown = Left(account)
                    }
                ]
                : [],
        }));
        users.Own(on.Post, "/users/{id:int}/rewards/video/tickets", Begin);
        users.Own(on.Post, "/users/{id:int}/rewards/video/watched",
            (account, r) => Reply.Json(new { result = Pay(account, r.Form("ticket")) }));
        on.Console("advert", "advert NAME: the next video is there at once", words =>
        {
            Db.Run("DELETE FROM adverts WHERE account = (SELECT id FROM accounts WHERE name = @0)", words[0]);
            return "The client finds out when it asks again.";
        });
    }

    /// <summary>Adverts may come after the rounds of every room.</summary>
    public override void Parameters(Player? player, IDictionary<string, string> values) =>
        values["ENABLE_INTERSTITIAL_AD_PORTS_ON_ROUND_END"] = string.Join(',', Game.Addresses.RoomPorts);

    /// <summary>Seconds until the next one. What was watched by a clock that was ahead is over.</summary>
    long Left(Account account)
    {
        long ago = Clock.Seconds - Db.Value<long>("SELECT coalesce(max(watched), 0) FROM adverts WHERE account = @0", account.Id);
        return ago < -Tolerance ? 0 : Math.Max(0, data.Pause - ago);
    }

    Reply Begin(Account account, WebRequest r)
    {
        if (r.Form("placementID") is not { } place || !data.Places.Contains(place) || Left(account) > 0) return Reply.NotFound;
        // Whoever begins another one has left the one before.
        foreach (var (old, _) in tickets.Where(t => t.Value.Account == account || t.Value.Begin + TicketLife < Clock.Seconds).ToList())
            tickets.Remove(old);
        string ticket = Secrets.New();
        tickets[ticket] = new(account, place, Clock.Seconds);
        return Reply.Json(new { ticket, seconds = data.Length });
    }

    bool Pay(Account account, string? id)
    {
        if (id == null || !tickets.TryGetValue(id, out var ticket) || ticket.Account != account
            || Clock.Seconds - ticket.Begin < data.Length - Tolerance) return false;
        tickets.Remove(id);
        if (Left(account) > 0) return false;
        bool paid = Ledger.Book(account, "advert:" + id, [(Unit.Coins, data.Coins * Ledger.Coin)], () =>
            Db.Run("INSERT OR REPLACE INTO adverts VALUES (@0, @1)", account.Id, Clock.Seconds)) == Booked.Done;
        if (paid && Game.Players.GetValueOrDefault(account.Id) is { Room: not null } player)
            Game.Feature<PlayerList>().TellBalances(player);
        return paid;
    }
}
