using System.Buffers.Binary;
using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>
/// Copies what can be read of a damaged database. A table is read from the front up to the damage and from the end back to it;
/// what lies between comes from an older sound copy, so that nothing returns that was deleted elsewhere.
/// </summary>
sealed class Salvage
{
    const int Corrupt = 11, NoDatabase = 26;

    // Each file has a connection of its own: damage in an attached one would undo the whole transaction.
    readonly SqliteConnection damaged, made;
    readonly SqliteConnection? older;
    readonly Action<string> tell;
    HashSet<string>? soundBalances;

    Salvage(SqliteConnection damaged, SqliteConnection? older, SqliteConnection made, Action<string> tell)
    {
        this.damaged = damaged;
        this.older = older;
        this.made = made;
        this.tell = tell;
    }

    /// <param name="copy">An older sound copy, or a file that isn't there.</param>
    /// <param name="tell">Hears of each table that isn't whole.</param>
    public static void Run(string damaged, string copy, string to, Action<string> tell)
    {
        // Windows lets nobody read the copy's file while it is open as a database.
        if (Schema(damaged) == null && Schema(copy) != null) MendFirstPage(damaged, copy);
        using var older = File.Exists(copy) ? Open(copy) : null;
        using var old = Open(damaged);
        if ((Schema(damaged) ?? Schema(copy)) is not { } schema)
        {
            tell("everything");
            return;
        }
        using var made = Open(to);
        new Salvage(old, older, made, tell).CopyAll(schema);
    }

    void CopyAll(string[] schema)
    {
        using var all = made.BeginTransaction();
        foreach (string sql in schema.Where(IsTable)) Do(made, sql);
        foreach (string name in Names(made, "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"))
            Copy(Describe(name));
        foreach (string sql in schema.Where(s => !IsTable(s))) Do(made, sql);
        // What was paid since the copy was made stands in the bookings.
        if (soundBalances != null) Ledger.Recount(made, soundBalances);
        all.Commit();
    }

    // ---- one table

    /// <param name="Keys">The columns by which its rows are found and ordered.</param>
    /// <param name="Columns">All that are copied.</param>
    sealed record Table(string Name, string[] Keys, string[] Columns)
    {
        public string Key => string.Join(", ", Keys);
        public string Select => $"SELECT {Key}, {string.Join(", ", Columns)} FROM {Name}";
        public string Insert => $"INSERT OR IGNORE INTO {Name} ({string.Join(", ", Columns)}) "
            + $"VALUES ({string.Join(", ", Columns.Select((_, i) => $"@{i}"))})";
    }

    Table Describe(string name)
    {
        string[] columns = Names(made, $"SELECT name FROM pragma_table_info('{name}')");
        return Names(made, $"SELECT wr FROM pragma_table_list('{name}') WHERE schema = 'main'") is ["0"]
            ? new(name, ["rowid"], ["rowid", .. columns])
            : new(name, Names(made, $"SELECT name FROM pragma_table_info('{name}') WHERE pk > 0 ORDER BY pk"), columns);
    }

    void Copy(Table table)
    {
        if (Read(damaged, table, $"{table.Select} ORDER BY {table.Key}", out var first)) return;
        Read(damaged, table, $"{table.Select} ORDER BY {string.Join(", ", table.Keys.Select(k => k + " DESC"))}", out var last);
        if (table.Name == "balances") soundBalances = [.. Names(made, "SELECT account || unit FROM balances")];
        int before = Count(table);
        if (older != null)
            Read(older, table, $"{table.Select} WHERE {Beyond(">", first, 'f')} AND {Beyond("<", last, 'l')}", out _, first, last);
        int now = Count(table);
        tell($"{table.Name}: {now - before} rows of {now} are from the older copy");

        string Beyond(string sign, object[]? bound, char name)
            => bound == null ? "1" : $"({table.Key}) {sign} ({string.Join(", ", bound.Select((_, i) => $"@{name}{i}"))})";
    }

    int Count(Table table) => int.Parse(Names(made, $"SELECT count(*) FROM {table.Name}")[0]);

    /// <summary>Copies the rows of a query. False when it came upon damage.</summary>
    /// <param name="last">The key of the last row before the damage.</param>
    /// <param name="bounds">Keys that the query names @f0, @f1 … and @l0, @l1 …</param>
    bool Read(SqliteConnection from, Table table, string sql, out object[]? last, params object[]?[] bounds)
    {
        last = null;
        using var insert = made.CreateCommand();
        insert.CommandText = table.Insert;
        for (int i = 0; i < table.Columns.Length; i++) insert.Parameters.Add(new SqliteParameter { ParameterName = "@" + i });
        using var select = from.CreateCommand();
        select.CommandText = sql;
        foreach (var (bound, name) in bounds.Zip("fl"))
            for (int i = 0; i < bound?.Length; i++) select.Parameters.AddWithValue($"@{name}{i}", bound[i]);
        try
        {
            using var row = select.ExecuteReader();
            while (row.Read())
            {
                for (int i = 0; i < table.Columns.Length; i++) insert.Parameters[i].Value = row.GetValue(table.Keys.Length + i);
                insert.ExecuteNonQuery();
                last = [.. Enumerable.Range(0, table.Keys.Length).Select(row.GetValue)];
            }
            return true;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase) { return false; }
    }

    // ---- files

    /// <summary>It tells where the tables begin, and is the same for as long as there are no new ones.</summary>
    static void MendFirstPage(string damaged, string copy)
    {
        byte[] header = new byte[100];
        using (var from = File.OpenRead(copy)) from.ReadExactly(header);
        int size = BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(16));
        byte[] page = new byte[size == 1 ? 65536 : size];
        using (var from = File.OpenRead(copy)) from.ReadExactly(page);
        using var into = File.OpenWrite(damaged);
        BinaryPrimitives.WriteInt32BigEndian(page.AsSpan(28), (int)(into.Length / page.Length));
        into.Write(page);
    }

    static bool IsTable(string sql) => sql.StartsWith("CREATE TABLE", StringComparison.OrdinalIgnoreCase);

    static SqliteConnection Open(string file)
    {
        var how = new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, ForeignKeys = false };
        var opened = new SqliteConnection(how.ToString());
        opened.Open();
        return opened;
    }

    static string[]? Schema(string file)
    {
        if (!File.Exists(file)) return null;
        try
        {
            using var db = Open(file);
            string[] all = Names(db, "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'");
            return all.Length > 0 ? all : null;
        }
        catch (SqliteException) { return null; }
    }

    static string[] Names(SqliteConnection db, string sql)
    {
        var names = new List<string>();
        using var command = db.CreateCommand();
        command.CommandText = sql;
        using var row = command.ExecuteReader();
        while (row.Read()) names.Add(row.GetString(0));
        return [.. names];
    }

    static void Do(SqliteConnection db, string sql)
    {
        using var command = db.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
