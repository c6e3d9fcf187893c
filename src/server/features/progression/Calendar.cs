using System.Xml.Linq;

namespace Orb.Server;

/// <summary>The numbers that clients know.</summary>
public enum DailyGift { Coins = 1, Cards, Spins, Stamps }

/// <param name="Price">Of the cards, in whole coins.</param>
/// <param name="Wheel">Of the spins.</param>
public sealed record DailyGiftPlan(DailyGift Type, int Amount, int Price = 0, string? Wheel = null);

/// <param name="Played">For whoever has played enough.</param>
public sealed record CalendarDay(DailyGiftPlan Gift, DailyGiftPlan Played);

/// <param name="Rounds">This many make the next gift greater.</param>
public sealed record CalendarPlan(int Rounds, List<CalendarDay> Days);

/// <summary>A gift for each day in a row on which a player comes back. Whoever misses one starts over.</summary>
public sealed class Calendar(Game game) : Feature(game)
{
    const int LostStreak = 1, BingoRounds = 1, MinutesOfDay = 1440;

    /// <param name="Streak">Days of this cycle that are claimed.</param>
    /// <param name="Claimed">The last day on which something was.</param>
    /// <param name="Rounds">How many the player had played by then.</param>
    sealed record Row(int Streak, int Claimed, long Rounds);

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS calendars (
            account INTEGER PRIMARY KEY REFERENCES accounts (id),
            streak INTEGER NOT NULL, claimed INTEGER NOT NULL, rounds INTEGER NOT NULL) WITHOUT ROWID;
        """;

    CalendarPlan Plan => Content.Calendar;
    int Today => Game.Feature<Missions>().Today.DayNumber;

    /// <summary>Seconds; one more than are left, so that no client comes too early.</summary>
    long UntilTomorrow => Game.Feature<Missions>().Begin(DateOnly.FromDayNumber(Today + 1)) - Clock.Seconds + 1;

    /// <summary>Sends the client to look at its calendar.</summary>
    public XElement[] Invitation => Content.Quiet || Plan.Days.Count == 0 ? [] : [Gateway.Action("calendargift")];

    // ---- when it is offered

    public override void Start()
    {
        Game.Feature<Missions>().DayBegan += () =>
        {
            foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList()) Offer(player);
        };
        Game.Feature<Rounds>().RoomLeft += player =>
        {
            if (Of(player.Account).Claimed == 0) Offer(player);
        };
    }

    public override void Loaded(Player player) => Offer(player);

    /// <summary>Not while there is nothing to take: players sign in again with each room.</summary>
    void Offer(Player player)
    {
        // Newcomers have seen enough windows: their first round comes before the first gift.
        if (Content.Tutorials && Played(player.Account) == 0) return;
        if (Invitation is { Length: > 0 } invitation && Of(player.Account).Claimed < Today)
            Game.Feature<Gateway>().Answer(player.Connection, 0, invitation);
    }

    public override void Register(Answers on)
    {
        var users = Game.Feature<Users>();
        users.Own(on.Get, "/users/{id:int}/claim-calendar",
            (account, _) => Reply.Json(new { claimcalendar = Describe(account) }));
        users.Own(on.Post, "/users/{id:int}/claim-calendar", Claim);
        on.Console("calendar",
            "calendar PLAYER DAYS: so many days of the calendar are claimed, and the next gift waits", words =>
            {
                if (Accounts.Find(words[0]) is not { } account) return "Which player?";
                Save(account, new Row(int.Parse(words[1]) % Plan.Days.Count, Today - 1, Of(account).Rounds));
                if (Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } player)
                    Game.Feature<Gateway>().Answer(player.Connection, 0, Gateway.Action("calendargift"));
                return "Done.";
            });
    }

    // ---- what a player has

    /// <summary>What was claimed by a clock that was ahead counts as claimed yesterday.</summary>
    Row Of(Account account) => Db.Rows("SELECT streak, claimed, rounds FROM calendars WHERE account = @0",
            r => new Row(r.GetInt32(0), r.GetInt32(1) > Today ? Today - 1 : r.GetInt32(1), r.GetInt64(2)), account.Id)
        .SingleOrDefault() ?? new Row(0, 0, 0);

    void Save(Account account, Row row) => Db.Run("INSERT OR REPLACE INTO calendars VALUES (@0, @1, @2, @3)",
        account.Id, row.Streak,
        row.Claimed, row.Rounds);

    bool Lost(Row row) => row.Streak > 0 && row.Claimed < Today - 1;
    long Played(Account account) => Ledger.Statistic(account, Protocol.STAT_PLAYED_ROUNDS);
    DailyGiftPlan Gift(Account account, Row row, int day)
        => Played(account) - row.Rounds >= Plan.Rounds ? Plan.Days[day].Played : Plan.Days[day].Gift;

    object? Describe(Account account)
    {
        if (Plan.Days.Count == 0) return null;
        var row = Of(account);
        object? lost = null;
        if (Lost(row))
        {
            // He hears of it once.
            lost = new { reason = LostStreak, priorStreak = row.Streak };
            Save(account, row = row with { Streak = 0 });
        }
        int played = (int)Math.Min(Played(account) - row.Rounds, Plan.Rounds);
        return new
        {
            id = 1, name = "Daily", currentStreak = row.Streak, streakReset = lost,
            calendarCurrentCooldownSec = row.Claimed < Today ? 0 : UntilTomorrow, calendarCooldownSec = UntilTomorrow,
            config = new
            {
                id = 1,
                streaks = Plan.Days.Select((day, i) => (day, i)).ToDictionary(d => (d.i + 1).ToString(), d => new
                {
                    status = d.i < row.Streak ? 2 : 0,
                    activityRequirement = new
                    {
                        intervalMinutes = MinutesOfDay, amountRequired = Plan.Rounds,
                        userProgress = d.i == row.Streak ? played : 0,
                        met = d.i == row.Streak && played >= Plan.Rounds, activityTypesBitmask = BingoRounds,
                    },
                    awards = new
                    {
                        activityRequirementsMet = Describe(d.day.Played),
                        activityRequirementsNotMet = Describe(d.day.Gift)
                    },
                }),
            },
        };
    }

    object Describe(DailyGiftPlan gift) => new
    {
        id = 1, externalID = 1, type = (int)gift.Type,
        settings = new
        {
            value = gift.Type == DailyGift.Cards ? gift.Price : 1, amount = gift.Amount,
            wheelID = Game.Feature<Wheels>().Find(gift.Wheel)?.Id ?? 0,
        },
    };

    // ---- what he takes

    /// <summary>What each player has claimed last since the server began.</summary>
    readonly Dictionary<int, (int Day, string Number, DailyGiftPlan Gift)> latest = [];

    Reply Claim(Account account, WebRequest request)
    {
        var row = Of(account);
        if (Lost(row)) row = row with { Streak = 0 };
        int day = row.Streak;
        // The answer was lost on its way, and he presses once more.
        if (row.Claimed == Today && latest.TryGetValue(account.Id, out var last)
            && last.Day == Today && last.Number == request.Form("streaknumber"))
            return Reply.Json(new { success = true, award = Describe(last.Gift) });
        if (row.Claimed >= Today || day >= Plan.Days.Count || request.Form("streaknumber") != (day + 1).ToString())
            return Reply.Json(new { success = false });
        var gift = Gift(account, row, day);
        // What was claimed is written down with the payment.
        Ledger.Book(account, "calendar:" + Guid.NewGuid(), gift.Type switch
        {
            DailyGift.Coins => [(Unit.Coins, gift.Amount * Ledger.Coin)],
            DailyGift.Stamps => [(Unit.Stamps, gift.Amount)],
            _ => [],
        }, () =>
        {
            if (gift.Type == DailyGift.Cards)
                Game.Feature<Vouchers>().Change(account, VoucherType.stake_all, gift.Price * Ledger.Coin, gift.Amount);
            if (gift.Type == DailyGift.Spins) Game.Feature<Wheels>().Add(account, Wheel(gift), gift.Amount);
            Save(account, new Row((day + 1) % Plan.Days.Count, Today, Played(account)));
        });
        latest[account.Id] = (Today, (day + 1).ToString(), gift);
        if (Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } player) Tell(player, gift);
        return Reply.Json(new { success = true, award = Describe(gift) });
    }

    long Wheel(DailyGiftPlan gift) => Game.Feature<Wheels>().Find(gift.Wheel)!.Id;

    void Tell(Player player, DailyGiftPlan gift)
    {
        if (gift.Type == DailyGift.Cards)
            Game.Feature<Vouchers>().Tell(player, VoucherType.stake_all, gift.Price * Ledger.Coin);
        if (gift.Type == DailyGift.Spins) Game.Feature<Wheels>().Tell(player, Wheel(gift));
        Game.Feature<PlayerList>().TellBalances(player);
    }
}
