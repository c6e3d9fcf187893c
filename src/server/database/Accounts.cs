using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>One player's account. Change it through <see cref="Accounts"/> alone, which writes it down first.</summary>
public sealed class Account
{
    public required int Id { get; init; }
    public required string Name { get; set; }
    public string? Email { get; set; }
    public bool Guest { get; set; }

    /// <summary>0 none, 1 member, 2 super member, until <see cref="MemberUntil"/>.</summary>
    public int Membership { get; set; }
    public long MemberUntil { get; set; }
    public Staff Staff { get; set; }
    public long Created { get; init; }
    public long BannedUntil { get; set; }
    public string? BanReason { get; set; }
    public string? StatusText { get; set; }
    public string? Showcase { get; set; }

    /// <summary>
    /// What he is while he plays; a super member is a member, too. A membership that ends meanwhile lasts until he leaves.
    /// </summary>
    public bool Vip => Membership > 0 && (HasTimeLeft || KeepsMembership);
    public bool SuperVip => Vip && Membership == 2;
    public bool HasTimeLeft => MemberUntil > Clock.Seconds;
    public bool KeepsMembership { get; internal set; }

    /// <summary>The client's name for the mark beside the player's name.</summary>
    public string Icon => SuperVip ? "svip" : Vip ? "vip" : "";
    public bool Banned => BannedUntil > Clock.Seconds;

    internal void Become(Account stored)
    {
        Name = stored.Name;
        Email = stored.Email;
        Guest = stored.Guest;
        Membership = stored.Membership;
        MemberUntil = stored.MemberUntil;
        Staff = stored.Staff;
        BannedUntil = stored.BannedUntil;
        BanReason = stored.BanReason;
        StatusText = stored.StatusText;
        Showcase = stored.Showcase;
    }
}

[Flags]
public enum Staff { None = 0, Admin = 1, Employee = 2 }

/// <summary>Accounts and the proofs of who owns them. Passwords and credentials are kept only as salted hashes.</summary>
public sealed class Accounts(Database db)
{
    /// <summary>The ids below belong to the rooms' own players.</summary>
    const int FirstId = 1001;
    const int CredentialsKept = 8, PasswordRounds = 210_000;

    readonly Dictionary<int, Account> known = [];

    public void Open() => db.Script($"""
        CREATE TABLE IF NOT EXISTS accounts (
            id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL UNIQUE COLLATE NOCASE, email TEXT COLLATE NOCASE, password TEXT,
            guest INTEGER NOT NULL, membership INTEGER NOT NULL DEFAULT 0, member_until INTEGER NOT NULL DEFAULT 0,
            staff INTEGER NOT NULL DEFAULT 0, created INTEGER NOT NULL, banned_until INTEGER NOT NULL DEFAULT 0, ban_reason TEXT,
            status_text TEXT, showcase TEXT);
        CREATE UNIQUE INDEX IF NOT EXISTS accounts_email ON accounts (email) WHERE email IS NOT NULL;
        INSERT OR IGNORE INTO sqlite_sequence (rowid, name, seq) SELECT 1, 'accounts', {FirstId - 1} WHERE NOT EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'accounts');
        CREATE TABLE IF NOT EXISTS credentials (
            account INTEGER NOT NULL REFERENCES accounts (id), salt BLOB NOT NULL, hash BLOB NOT NULL, issued INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS credentials_account ON credentials (account);
        CREATE TABLE IF NOT EXISTS settings (
            account INTEGER NOT NULL REFERENCES accounts (id), key TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (account, key)) WITHOUT ROWID;
        """);

    public Account? Find(int id) => known.GetValueOrDefault(id) ?? Read("id = @0", id);
    public Account? Find(string? name) => name == null ? null : Read("name = @0", name);
    public Account? FindByEmail(string? email) => string.IsNullOrEmpty(email) ? null : Read("email = @0", email);

    /// <summary>Those whose names begin so.</summary>
    public List<(int Id, string Name)> NamesLike(string start, int most) =>
        db.Rows("SELECT id, name FROM accounts WHERE name LIKE @0 ESCAPE '\\' ORDER BY name LIMIT @1", r => (r.GetInt32(0), r.GetString(1)),
            start.Replace("\\", "\\\\").Replace("%", "\\%").Replace("_", "\\_") + "%", most);

    Account? Read(string condition, object value)
    {
        if (Stored(condition, value) is not { } account) return null;
        // One object for one account: who is playing and who is looked up see the same.
        if (known.TryGetValue(account.Id, out var first)) return first;
        Remember(account);
        return known[account.Id] = account;
    }

    Account? Stored(string condition, object value) =>
        db.Rows(
            $"SELECT id, name, email, guest, membership, member_until, staff, created, banned_until, ban_reason, status_text, showcase FROM accounts WHERE {condition}",
            Read, value).SingleOrDefault();

    /// <summary>It changes with the present transaction, and back if that fails.</summary>
    void Remember(Account account) => db.IfTakenBack(() =>
    {
        if (Stored("id = @0", account.Id) is { } before) account.Become(before);
        else known.Remove(account.Id);
    });

    static Account Read(SqliteDataReader row) => new()
    {
        Id = row.GetInt32(0), Name = row.GetString(1), Email = row.IsDBNull(2) ? null : row.GetString(2), Guest = row.GetBoolean(3),
        Membership = row.GetInt32(4), MemberUntil = row.GetInt64(5), Staff = (Staff)row.GetInt32(6), Created = row.GetInt64(7),
        BannedUntil = row.GetInt64(8), BanReason = row.IsDBNull(9) ? null : row.GetString(9),
        StatusText = row.IsDBNull(10) ? null : row.GetString(10), Showcase = row.IsDBNull(11) ? null : row.GetString(11),
    };

    public Account CreateGuest(string name)
    {
        db.Run("INSERT INTO accounts (name, guest, created) VALUES (@0, 1, @1)", name, Clock.Seconds);
        return Find(name)!;
    }

    public void Rename(Account account, string name) => Set(account, "name", name, () => account.Name = name);
    public void SetEmail(Account account, string email) => Set(account, "email", email, () => account.Email = email);
    public void SetStatusText(Account account, string? text) => Set(account, "status_text", text, () => account.StatusText = text);
    public void SetShowcase(Account account, string? text) => Set(account, "showcase", text, () => account.Showcase = text);
    public void SetStaff(Account account, Staff staff) => Set(account, "staff", (int)staff, () => account.Staff = staff);

    /// <summary>The player can come back without this client.</summary>
    public void EndGuest(Account account) => Set(account, "guest", 0, () => account.Guest = false);

    public void SetMembership(Account account, int level, long until) => db.Transaction(() =>
    {
        Set(account, "member_until", until, () => account.MemberUntil = until);
        Set(account, "membership", level, () => account.Membership = level);
    });

    public void Ban(Account account, long until, string? reason) => db.Transaction(() =>
    {
        Set(account, "ban_reason", reason, () => account.BanReason = reason);
        Set(account, "banned_until", until, () => account.BannedUntil = until);
    });

    void Set(Account account, string column, object? value, Action then)
    {
        db.Run($"UPDATE accounts SET {column} = @0 WHERE id = @1", value, account.Id);
        Remember(account);
        then();
    }

    /// <summary>Turns a guest into a full account.</summary>
    public void Register(Account account, string? name, string email, string passwordHash)
    {
        db.Run("UPDATE accounts SET name = @0, email = @1, password = @2, guest = 0 WHERE id = @3", name ?? account.Name, email,
            passwordHash, account.Id);
        Remember(account);
        (account.Name, account.Email, account.Guest) = (name ?? account.Name, email, false);
    }

    public void SetPassword(Account account, string passwordHash) => Set(account, "password", passwordHash, () => { });
    public string? PasswordHash(Account account) => db.Value<string>("SELECT password FROM accounts WHERE id = @0", account.Id);

    static readonly TaskScheduler half = new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default,
        Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler;

    /// <summary>Where passwords are hashed: whoever tries many leaves the others half of the machine.</summary>
    public static Task<T> FewAtOnce<T>(Func<T> work)
        => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, half);

    /// <summary>Slow on purpose: never call it on the game's thread, but by <see cref="FewAtOnce"/>.</summary>
    public static string HashPassword(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return Convert.ToBase64String(salt) + ":" + Convert.ToBase64String(Derive(password, salt));
    }

    /// <summary>As slow, for unknown players too.</summary>
    public static bool IsPassword(string password, string? hash)
    {
        string[] parts = (hash ?? "AAAAAAAAAAAAAAAAAAAAAA==:").Split(':');
        byte[] derived = Derive(password, Convert.FromBase64String(parts[0]));
        return CryptographicOperations.FixedTimeEquals(derived, Convert.FromBase64String(parts[1]));
    }

    static byte[] Derive(string password, byte[] salt)
        => Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, PasswordRounds, HashAlgorithmName.SHA256, 32);

    /// <summary>A new random credential, with which the client signs in from now on. Only its hash stays here.</summary>
    public string Issue(Account account)
    {
        string credential = Secrets.New();
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        db.Transaction(() =>
        {
            db.Run("INSERT INTO credentials (account, salt, hash, issued) VALUES (@0, @1, @2, @3)", account.Id, salt,
                Hash(credential, salt), Clock.Seconds);
            db.Run(
                "DELETE FROM credentials WHERE account = @0 AND rowid NOT IN (SELECT rowid FROM credentials WHERE account = @0 ORDER BY rowid DESC LIMIT @1)",
                account.Id, CredentialsKept);
        });
        return credential;
    }

    /// <summary>Whoever got in before needs the password now.</summary>
    public void Revoke(Account account) => db.Run("DELETE FROM credentials WHERE account = @0", account.Id);

    /// <summary>The same, but for the client that asks for it.</summary>
    public void RevokeOthers(Account account, string credential) => db.Run("DELETE FROM credentials WHERE account = @0 AND rowid <> @1",
        account.Id, Row(account, credential));

    /// <summary>Nobody signs in by it any more; its name stays taken.</summary>
    public void Close(Account account) => db.Transaction(() =>
    {
        Revoke(account);
        db.Run("UPDATE accounts SET email = NULL, password = NULL WHERE id = @0", account.Id);
        Remember(account);
        account.Email = null;
    });

    public bool Owns(Account account, string? credential) => !string.IsNullOrEmpty(credential) && Row(account, credential) != 0;

    /// <summary>0 when the account has no such credential.</summary>
    long Row(Account account, string credential) =>
        db.Rows("SELECT rowid, salt, hash FROM credentials WHERE account = @0",
                r => (Row: r.GetInt64(0), Salt: (byte[])r[1], Hash: (byte[])r[2]), account.Id)
            .FirstOrDefault(c => CryptographicOperations.FixedTimeEquals(Hash(credential, c.Salt), c.Hash)).Row;

    /// <summary>By name or e-mail address: players may type either.</summary>
    public Account? FindByLogin(string? login) => Find(login) ?? FindByEmail(login);

    /// <summary>The account that the credential opens.</summary>
    public Account? SignIn(string? login, string? credential)
        => FindByLogin(login) is { } account && Owns(account, credential) ? account : null;

    // The credential is random and long: one round is enough, and signing in stays quick.
    static byte[] Hash(string credential, byte[] salt) => SHA256.HashData([.. salt, .. Encoding.UTF8.GetBytes(credential)]);

    public Dictionary<string, string> Settings(Account account) =>
        db.Rows("SELECT key, value FROM settings WHERE account = @0", r => (Key: r.GetString(0), Value: r.GetString(1)), account.Id)
            .ToDictionary(s => s.Key, s => s.Value);

    /// <summary>Characters of all his settings.</summary>
    public long SettingsSize(Account account)
        => db.Value<long>("SELECT sum(length(key) + length(value)) FROM settings WHERE account = @0", account.Id);

    public void SetSetting(Account account, string key, string? value)
    {
        if (string.IsNullOrEmpty(value)) db.Run("DELETE FROM settings WHERE account = @0 AND key = @1", account.Id, key);
        else db.Run("INSERT INTO settings VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET value = excluded.value", account.Id, key, value);
    }
}
