using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>What a player can own a number of. The names are in the database.</summary>
public enum Unit { Coins, Experience, Stamps, Booklets, Savings }

public enum Booked { Done, Before, NotEnough }

/// <summary>
/// Every change of a balance. A booking has a key of its own: however often it is asked for, it counts once;
/// and all its changes count, or none.
/// </summary>
public sealed class Ledger(Database db)
{
    /// <summary>Coins travel and are kept in ten-thousandths.</summary>
    public const long Coin = Protocol.COIN;

    public void Open() => db.Script("""
        CREATE TABLE IF NOT EXISTS balances (
            account INTEGER NOT NULL REFERENCES accounts (id), unit TEXT NOT NULL, amount INTEGER NOT NULL CHECK (typeof(amount) = 'integer'),
            PRIMARY KEY (account, unit)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS bookings (
            account INTEGER NOT NULL REFERENCES accounts (id), key TEXT NOT NULL, changes TEXT NOT NULL, time INTEGER NOT NULL,
            PRIMARY KEY (account, key)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS statistics (
            account INTEGER NOT NULL REFERENCES accounts (id), id INTEGER NOT NULL, value INTEGER NOT NULL, PRIMARY KEY (account, id)) WITHOUT ROWID;
        """);

    public long Balance(Account account, Unit unit)
        => db.Value<long>("SELECT amount FROM balances WHERE account = @0 AND unit = @1", account.Id, unit.ToString());

    /// <param name="key">What the booking is for, as "level-up:12".</param>
    /// <param name="with">Further changes of the database that belong to it.</param>
    public Booked Book(Account account, string key, (Unit Unit, long Amount)[] changes, Action? with = null)
    {
        try
        {
            return db.Transaction(() =>
            {
                string text = string.Join(' ', changes.Select(c => $"{c.Unit}{c.Amount:+0;-0}"));
                if (db.Run("INSERT OR IGNORE INTO bookings VALUES (@0, @1, @2, @3)", account.Id, key, text, Clock.Seconds) == 0)
                    return Booked.Before;
                foreach (var (unit, amount) in changes) Change(account, unit, amount);
                with?.Invoke();
                return Booked.Done;
            });
        }
        catch (NotEnoughException) { return Booked.NotEnough; }
    }

    /// <summary>For balances that were lost: they are the sum of all that was booked.</summary>
    /// <param name="sound">Account and unit of those that weren't.</param>
    internal static void Recount(SqliteConnection db, HashSet<string> sound)
    {
        var sums = new Dictionary<(long Account, Unit Unit), long>();
        using (var read = db.CreateCommand())
        {
            read.CommandText = "SELECT account, changes FROM bookings";
            using var row = read.ExecuteReader();
            while (row.Read())
                foreach (string change in row.GetString(1).Split(' ', StringSplitOptions.RemoveEmptyEntries))
                {
                    int sign = change.IndexOfAny(['+', '-']);
                    if (sign < 0 || !Enum.TryParse<Unit>(change.AsSpan(0, sign), out var unit)
                        || !long.TryParse(change.AsSpan(sign), out long amount)) continue;
                    var key = (row.GetInt64(0), unit);
                    sums[key] = sums.GetValueOrDefault(key) + amount;
                }
        }
        foreach (var ((account, unit), sum) in sums)
        {
            if (sound.Contains($"{account}{unit}")) continue;
            using var write = db.CreateCommand();
            write.CommandText = "INSERT INTO balances VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET amount = excluded.amount";
            foreach (var (i, value) in new object[] { account, unit.ToString(), Math.Max(0, sum) }.Index())
                write.Parameters.AddWithValue("@" + i, value);
            write.ExecuteNonQuery();
        }
    }

    void Change(Account account, Unit unit, long amount)
    {
        long balance = checked(Balance(account, unit) + amount);
        if (balance < 0) throw new NotEnoughException();
        db.Run("INSERT INTO balances VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET amount = excluded.amount", account.Id, unit.ToString(),
            balance);
    }

    sealed class NotEnoughException : Exception;

    public long Statistic(Account account, int id)
        => db.Value<long>("SELECT value FROM statistics WHERE account = @0 AND id = @1", account.Id, id);
    public Dictionary<int, long> Statistics(Account account) =>
        db.Rows("SELECT id, value FROM statistics WHERE account = @0", r => (Id: r.GetInt32(0), Value: r.GetInt64(1)), account.Id)
            .ToDictionary(s => s.Id, s => s.Value);

    public void SetStatistic(Account account, int id, long value) =>
        db.Run("INSERT INTO statistics VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET value = excluded.value", account.Id, id, value);
}
