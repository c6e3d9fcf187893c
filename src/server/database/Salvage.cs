using System.Buffers.Binary;
using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>
/// Copies what can be read of a damaged database. A table is read from the front up to the damage and from the end back to it;
/// what lies between comes from an older sound copy, so that nothing returns that was deleted elsewhere.
/// </summary>
sealed class Salvage
{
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

    /// <summary>Whether the file is to blame. Otherwise another try may go well, as when a disk is full.</summary>
    public static bool IsDamage(SqliteException e)
    {
        const int notUnderstood = 1, corrupt = 11, tooBig = 18, noDatabase = 26;
        return e.SqliteErrorCode is notUnderstood or corrupt or tooBig or noDatabase;
    }

    /// <param name="copy">An older sound copy, or a file that isn't there.</param>
    /// <param name="tell">Hears of each table that isn't whole.</param>
    public static void Run(string damaged, string copy, string to, Action<string> tell)
    {
        // Windows lets nobody read the copy's file while it is open as a database.
        if (Schema(damaged) == null && Schema(copy) != null) MendSchema(damaged, copy);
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
        // Indexes come before the rows: one that an older row would break stands against that row alone.
        foreach (string sql in schema.OrderBy(sql => !IsTable(sql))) Do(made, sql);
        // First of all the numbers that are taken: nobody gets what belonged to a lost account.
        const string numbers = "sqlite_sequence";
        foreach (string name in Names(made, $"""
            SELECT name FROM sqlite_master WHERE type = 'table' AND (name NOT LIKE 'sqlite_%' OR name = '{numbers}') ORDER BY name <> '{numbers}'
            """)) Copy(Describe(name));
        // What was paid since the copy was made is in the bookings.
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
                // A row that doesn't fit is damaged itself.
                if (insert.ExecuteNonQuery() == 0 && from == damaged) return false;
                last = [.. Enumerable.Range(0, table.Keys.Length).Select(row.GetValue)];
            }
            return true;
        }
        catch (SqliteException e) when (IsDamage(e)) { return false; }
    }

    // ---- files

    /// <summary>
    /// The pages that tell where the tables begin are the same for as long as there are no new ones. With them, a file that has lost its
    /// end can be read, too.
    /// </summary>
    static void MendSchema(string damaged, string copy)
    {
        const int fileHead = 100, pageCount = 28, branches = 5;
        using var from = File.OpenRead(copy);
        using var into = File.OpenWrite(damaged);
        byte[] header = new byte[fileHead];
        from.ReadExactly(header);
        int size = BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(16));
        if (size == 1) size = 65536;
        into.SetLength(Math.Max(into.Length, from.Length));
        Take(1);

        void Take(int number)
        {
            byte[] page = new byte[size];
            from.Position = into.Position = (number - 1L) * size;
            from.ReadExactly(page);
            if (number == 1) BinaryPrimitives.WriteInt32BigEndian(page.AsSpan(pageCount), (int)(into.Length / size));
            into.Write(page);
            var head = page.AsSpan(number == 1 ? fileHead : 0);
            if (head[0] != branches) return;
            Take(BinaryPrimitives.ReadInt32BigEndian(head[8..]));
            for (int i = BinaryPrimitives.ReadUInt16BigEndian(head[3..]); i > 0; i--)
                Take(BinaryPrimitives.ReadInt32BigEndian(page.AsSpan(BinaryPrimitives.ReadUInt16BigEndian(head[(10 + 2 * i)..]))));
        }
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
