using System.Globalization;
using System.Security.Cryptography;

namespace Orb.Server;

/// <param name="FreeEvery">Seconds between two free spins.</param>
public sealed record WheelsData(int FreeEvery, List<WheelData> Wheels);

/// <param name="Name">By which the client chooses looks and products.</param>
/// <param name="DoubleWheel">On which a win of this one can be doubled.</param>
public sealed record WheelData(long Id, long Type, string Name, List<SectorData> Sectors, long DoubleWheel = 0);

public enum SectorBonus { None = 0, Respin = 1, DoubleOrNothing = 2, Spins = 4 }

/// <param name="Spins">As "2:1": one spin of the second wheel.</param>
public sealed record SectorData(
    int Weight,
    long Coins = 0,
    SectorBonus Bonus = SectorBonus.None,
    string? Spins = null,
    WOFSectorType Kind = WOFSectorType.credits);

/// <summary>
/// The wheels of fortune. A spin is written down with its outcome before the client hears of it, and paid when the client has shown
/// it; what was interrupted is paid after the next sign-in.
/// </summary>
public sealed class Wheels(Game game) : Feature(game)
{
    const int FreeType = 2, FirstGiftType = 12, Refused = -1, None = -1;
    static readonly TimeSpan afterPurchase = TimeSpan.FromMilliseconds(300);

    readonly WheelsData data = game.Content.Read<WheelsData>("wheels");
    readonly Queue<int> next = [];

    /// <param name="Sector">Its place on the wheel.</param>
    /// <param name="Doubled">Where the other wheel stopped, once the player has staked his win.</param>
    sealed record Turn(long Id, long Wheel, int Sector, int? Doubled);

    /// <summary>What the client knows since it has signed in.</summary>
    sealed class Told
    {
        /// <summary>Of a spin that an earlier connection left unfinished. One that turns now would end if it were named.</summary>
        public bool Unfinished;
    }

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS wheel_spins (
            account INTEGER NOT NULL REFERENCES accounts (id), wheel INTEGER NOT NULL, amount INTEGER NOT NULL CHECK (amount >= 0),
            PRIMARY KEY (account, wheel)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS wheel_free (account INTEGER PRIMARY KEY REFERENCES accounts (id), next INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS wheel_turns (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL UNIQUE REFERENCES accounts (id),
            wheel INTEGER NOT NULL, sector INTEGER NOT NULL, doubled INTEGER);
        """;

    WheelData Free => data.Wheels.Find(w => w.Type == FreeType)!;
    WheelData? Find(long wheel) => data.Wheels.Find(w => w.Id == wheel && w.Sectors.TrueForAll(s => s.Kind == WOFSectorType.credits));
    public WheelData? Find(string? name) => data.Wheels.Find(w => w.Name == name);
    static bool IsGift(WheelData wheel) => wheel.Type >= FirstGiftType;
    SectorData SectorOf(Turn turn) => Find(turn.Wheel)!.Sectors[turn.Sector];

    public override void Register(Answers on)
    {
        on.Player<CWOFSpin>(Protocol.C_WHEEL_OF_FORTUNE_SPIN, Spin);
        on.Refusal(Protocol.C_WHEEL_OF_FORTUNE_SPIN, (from, m) => Answer(from.Player!, ((CWOFSpin)m).wheelId, Refused));
        on.Player<CWOFSpinFinished>(Protocol.C_WHEEL_OF_FORTUNE_SPIN_FINISHED, Finished);
        on.Player(Protocol.C_WHEEL_OF_FORTUNE_REQ_SETTINGS, player =>
        {
            TellWheels(player);
            TellSpins(player);
        });
        on.Console("wheel", "wheel SECTOR…: where the next wheels stop, from 0 clockwise", words =>
        {
            foreach (string word in words) next.Enqueue(int.Parse(word));
            return "Done.";
        });
        on.Console("spins", "spins PLAYER WHEEL NUMBER: gives spins of a wheel, such as silver", words =>
        {
            if (Online(words[0]) is not { } player || Find(words[1]) is not { } wheel) return "Which player, which wheel?";
            Add(player.Account, wheel.Id, int.Parse(words[2]));
            Tell(player, wheel.Id);
            return "Done.";
        });
        on.Console("spin-in", "spin-in PLAYER SECONDS: when the next free spin is due", words =>
        {
            if (Online(words[0]) is not { } player) return "Which player?";
            SetFree(player.Account, Clock.Seconds + int.Parse(words[1]));
            TellSpins(player);
            return "Done.";
        });
    }

    Player? Online(string name) => Game.Players.Values.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    // ---- what a player can spin

    /// <summary>Gives spins. As a part of a booking it belongs to that. Tell the player afterwards.</summary>
    public void Add(Account account, long wheel, int number) =>
        Db.Run("INSERT INTO wheel_spins VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET amount = amount + excluded.amount", account.Id, wheel,
            number);

    /// <summary>How many spins of this wheel he has now. A gift wheel opens by itself.</summary>
    public void Tell(Player player, long wheel) => player.Send(new SWOFUpdate { wheelId = wheel, spins = Count(player.Account, wheel) });

    /// <summary>After a purchase: the client opens the wheel as soon as it knows. Before that it has to end the purchase.</summary>
    public void TellBought(Account account) => Game.Thread.After(afterPurchase, () =>
    {
        if (Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } player) TellSpins(player);
    });

    long Kept(Account account, long wheel)
        => Db.Value<long>("SELECT amount FROM wheel_spins WHERE account = @0 AND wheel = @1", account.Id, wheel);
    long Count(Account account, long wheel) => Kept(account, wheel) + (wheel == Free.Id && FreeIn(account) <= 0 ? 1 : 0);

    /// <summary>What a clock that was once ahead has put off for longer than ever is due now.</summary>
    long FreeIn(Account account)
    {
        long left = Db.Value<long>("SELECT next FROM wheel_free WHERE account = @0", account.Id) - Clock.Seconds;
        return left > data.FreeEvery ? 0 : left;
    }

    void SetFree(Account account, long time)
        => Db.Run("INSERT INTO wheel_free VALUES (@0, @1) ON CONFLICT DO UPDATE SET next = excluded.next", account.Id, time);

    void Take(Account account, long wheel)
    {
        if (wheel == Free.Id && FreeIn(account) <= 0) SetFree(account, Clock.Seconds + data.FreeEvery);
        else Db.Run("UPDATE wheel_spins SET amount = amount - 1 WHERE account = @0 AND wheel = @1", account.Id, wheel);
    }

    // ---- what the client is told

    /// <summary>It waits for the wheels before it shows the lobby.</summary>
    public override void Loaded(Player player) => TellWheels(player);

    void TellWheels(Player player) => player.Send(new SWOFSettings
    {
        gameId = Protocol.GAME_ID_BINGO,
        wheels = data.Wheels.ConvertAll(w => (WOFWheel?)new WOFWheel
        {
            id = w.Id, gameId = Protocol.GAME_ID_BINGO, type = w.Type, sortId = (int)w.Id, assetName = w.Name,
            doubleOrNothingWheelId = w.DoubleWheel,
            sectors = w.Sectors.Select((s, i) => new WOFSector
            {
                id = SectorId(w, i), gameId = Protocol.GAME_ID_BINGO, wheelType = w.Name, sortId = (sbyte)i, type = s.Kind,
                value = s.Coins * Ledger.Coin, subtype = s.Spins, weight = (short)s.Weight, bonusType = (int)s.Bonus,
            }).ToDictionary(s => (long)s.id),
        }),
    });

    static int SectorId(WheelData wheel, int place) => (int)wheel.Id * 100 + place;

    void TellSpins(Player player)
    {
        var (account, told) = (player.Account, player.Note<Told>());
        var unfinished = told.Unfinished ? null : Open(account);
        told.Unfinished = true;
        long freeIn = FreeIn(account);
        player.Send(new SWOFSpins
        {
            spins = data.Wheels.Select(w => KeyValuePair.Create(w.Id, Count(account, w.Id))).Where(s => s.Value > 0 || s.Key == Free.Id)
                .ToDictionary(),
            lastSpinWheelId = unfinished?.Wheel ?? None,
            lastSpinSectorId = unfinished == null ? None : SectorId(Find(unfinished.Wheel)!, unfinished.Sector),
            nextFreeSpinCountdownSec = freeIn > 0 ? (int)freeIn : None,
        });
    }

    // ---- spinning

    Turn? Open(Account account) => Db.Rows("SELECT id, wheel, sector, doubled FROM wheel_turns WHERE account = @0",
        r => new Turn(r.GetInt64(0), r.GetInt64(1), r.GetInt32(2), r.IsDBNull(3) ? null : r.GetInt32(3)), account.Id).SingleOrDefault();

    int Stop(WheelData wheel)
    {
        if (next.TryDequeue(out int place) && place >= 0 && place < wheel.Sectors.Count) return place;
        int at = RandomNumberGenerator.GetInt32(wheel.Sectors.Sum(s => s.Weight));
        return wheel.Sectors.FindIndex(s => (at -= s.Weight) < 0);
    }

    void Spin(Player player, CWOFSpin m)
    {
        var (account, open) = (player.Account, Open(player.Account));
        player.Note<Told>().Unfinished = true;
        if (m.doubleOrNothing)
        {
            Double(player, m.wheelId, open);
            return;
        }
        bool again = open?.Wheel == m.wheelId && SectorOf(open).Bonus == SectorBonus.Respin;
        if (Find(m.wheelId) is not { } wheel || !again && Count(account, wheel.Id) < 1)
        {
            Answer(player, m.wheelId, Refused);
            return;
        }
        if (!again && open != null) Pay(player, open);
        int sector = Stop(wheel);
        Db.Transaction(() =>
        {
            // Whoever spins again gives up what he had won.
            if (again) Db.Run("DELETE FROM wheel_turns WHERE account = @0", account.Id);
            else Take(account, wheel.Id);
            Db.Run("INSERT INTO wheel_turns (account, wheel, sector) VALUES (@0, @1, @2)", account.Id, wheel.Id, sector);
        });
        Answer(player, wheel.Id, Open(account)!.Id, SectorId(wheel, sector), again: wheel.Sectors[sector].Bonus == SectorBonus.Respin);
    }

    /// <summary>The player stakes what he has won, once.</summary>
    void Double(Player player, long wheel, Turn? open)
    {
        if (open is not { Doubled: null } || open.Wheel != wheel || SectorOf(open).Bonus != SectorBonus.DoubleOrNothing)
        {
            Answer(player, wheel, Refused);
            return;
        }
        var other = DoubleWheelOf(open);
        int sector = Stop(other);
        Db.Run("UPDATE wheel_turns SET doubled = @0 WHERE id = @1", sector, open.Id);
        Answer(player, wheel, open.Id, SectorId(other, sector), doubled: true);
    }

    WheelData DoubleWheelOf(Turn turn) => data.Wheels.Find(w => w.Id == Find(turn.Wheel)!.DoubleWheel)!;

    void Answer(Player player, long wheel, long spin, int sector = None, bool again = false, bool doubled = false)
        => player.Send(new SWOFSpin
        {
            wheel = Find(wheel)?.Name ?? "", wheelId = wheel, spinID = spin, sectorID = sector,
            spinsLeft = (int)Count(player.Account, wheel), respinLeft = (sbyte)(again ? 1 : 0), doubleOrNothing = doubled,
        });

    // ---- paying

    /// <summary>The client has shown it, or hears after an interruption that something is left, and needn't know the number.</summary>
    void Finished(Player player, CWOFSpinFinished m)
    {
        bool interrupted = string.IsNullOrEmpty(m.wheel);
        if (Open(player.Account) is not { } turn || turn.Id != m.spinID && !interrupted) return;
        // Nobody has seen this wheel stop.
        if (Pay(player, turn) is > 0 and var coins && interrupted)
            player.Send(Notice(Text(player.Connection, "LB_SERVER_WHEEL_PAID_TITLE"),
                Text(player.Connection, "LB_SERVER_WHEEL_PAID").Replace("<coins>", coins.ToString("N0", CultureInfo.InvariantCulture))));
        // The way to the wheel counts down to the next free spin.
        if (turn.Wheel == Free.Id) TellSpins(player);
    }

    /// <returns>The coins that he gets.</returns>
    long Pay(Player player, Turn turn)
    {
        var (account, sector) = (player.Account, SectorOf(turn));
        int times = turn.Doubled is not { } place ? 1 : DoubleWheelOf(turn).Sectors[place].Kind switch
        {
            WOFSectorType.doubleReward => 2,
            WOFSectorType.even => 1,
            _ => 0,
        };
        long[] spins = sector.Spins is { } text ? [.. text.Split(':').Select(long.Parse)] : [];
        Ledger.Book(account, "wheel:" + turn.Id, [(Unit.Coins, sector.Coins * Ledger.Coin * times)], () =>
        {
            Db.Run("DELETE FROM wheel_turns WHERE id = @0", turn.Id);
            if (spins is [var wheel, var number]) Add(account, wheel, (int)number);
        });
        Game.Feature<PlayerList>().TellBalances(player);
        // The client takes a gift wheel that it knows for one with spins, and opens it with the next news.
        if (IsGift(Find(turn.Wheel)!) && Count(account, turn.Wheel) == 0) TellSpins(player);
        if (spins is [var won, _]) Tell(player, won);
        return sector.Coins * times;
    }
}
