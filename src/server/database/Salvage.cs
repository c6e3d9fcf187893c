using System.Buffers.Binary;
using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>
/// Copies what can be read of a damaged database. A table is read from the front up to the damage and from the end back to it;
/// what lies between comes from an older sound copy, so that nothing returns that was deleted elsewhere.
/// </summary>
static class Salvage
{
    const int Corrupt = 11, NoDatabase = 26;

    /// <param name="copy">An older sound copy, or a file that isn't there.</param>
    /// <param name="tell">Hears of each table that isn't whole.</param>
    public static void Run(string damaged, string copy, string to, Action<string> tell)
    {
        // Each file has a connection of its own: damage in an attached one would undo the whole transaction.
        using var older = File.Exists(copy) ? Open(copy) : null;
        if (older != null && Schema(damaged) == null && Schema(copy) != null) MendFirstPage(damaged, copy);
        using var old = Open(damaged);
        var schema = Schema(damaged) ?? Schema(copy);
        if (schema == null)
        {
            tell("everything");
            return;
        }
        HashSet<string>? soundBalances = null;
        using var made = Open(to);
        using var all = made.BeginTransaction();
        foreach (string sql in schema.Where(IsTable)) Do(made, sql);
        foreach (string table in Names(made, "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")) Copy(table);
        foreach (string sql in schema.Where(s => !IsTable(s))) Do(made, sql);
        // What was paid since the copy was made stands in the bookings.
        if (soundBalances != null) Ledger.Recount(made, soundBalances);
        all.Commit();

        void Copy(string table)
        {
            string[] keys = Names(made, $"SELECT name FROM pragma_table_info('{table}') WHERE pk > 0 ORDER BY pk");
            bool hasRowId = Names(made, $"SELECT wr FROM pragma_table_list('{table}') WHERE schema = 'main'") is ["0"];
            if (hasRowId) keys = ["rowid"];
            string key = string.Join(", ", keys), columns =
                string.Join(", ", Names(made, $"SELECT name FROM pragma_table_info('{table}')").Prepend("rowid").Skip(hasRowId ? 0 : 1));
            string select = $"SELECT {key}, {columns} FROM {table}";
            if (Read(old, table, columns, keys.Length, $"{select} ORDER BY {key}", out var first)) return;
            Read(old, table, columns, keys.Length, $"{select} ORDER BY {string.Join(", ", keys.Select(k => k + " DESC"))}", out var last);
            if (table == "balances") soundBalances = [.. Names(made, "SELECT account || unit FROM balances")];
            int filled = 0;
            if (older != null)
            {
                string Side(string sign, object[]? at, char name)
                    => at == null ? "1" : $"({key}) {sign} ({string.Join(", ", at.Select((_, i) => $"@{name}{i}"))})";
                int before = Count(table);
                Read(older, table, columns, keys.Length, $"{select} WHERE {Side(">", first, 'f')} AND {Side("<", last, 'l')}", out _, first, last);
                filled = Count(table) - before;
            }
            tell($"{table}: {filled} rows of {Count(table)} are from the older copy");
        }

        int Count(string table) => int.Parse(Names(made, $"SELECT count(*) FROM {table}")[0]);

        // False when it came upon damage; then the last key before it.
        bool Read(SqliteConnection from, string table, string columns, int keys, string sql, out object[]? at, params object[]?[] bounds)
        {
            at = null;
            int count = columns.Split(", ").Length;
            using var insert = made.CreateCommand();
            insert.CommandText = $"INSERT OR IGNORE INTO {table} ({columns}) VALUES ({string.Join(", ", Enumerable.Range(0, count).Select(i => "@" + i))})";
            for (int i = 0; i < count; i++) insert.Parameters.Add(new SqliteParameter { ParameterName = "@" + i });
            using var select = from.CreateCommand();
            select.CommandText = sql;
            for (int side = 0; side < bounds.Length; side++)
                for (int i = 0; i < bounds[side]?.Length; i++) select.Parameters.AddWithValue($"@{"fl"[side]}{i}", bounds[side]![i]);
            try
            {
                using var row = select.ExecuteReader();
                while (row.Read())
                {
                    for (int i = 0; i < count; i++) insert.Parameters[i].Value = row.GetValue(keys + i);
                    insert.ExecuteNonQuery();
                    at = [.. Enumerable.Range(0, keys).Select(row.GetValue)];
                }
                return true;
            }
            catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase) { return false; }
        }
    }

    /// <summary>It tells where the tables begin, and is the same for as long as there are no new ones.</summary>
    static void MendFirstPage(string damaged, string copy)
    {
        byte[] header = new byte[100];
        using (var from = File.OpenRead(copy)) from.ReadExactly(header);
        byte[] page = new byte[BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(16)) is 1 ? 65536 : BinaryPrimitives.ReadUInt16BigEndian(header.AsSpan(16))];
        using (var from = File.OpenRead(copy)) from.ReadExactly(page);
        using var into = File.OpenWrite(damaged);
        BinaryPrimitives.WriteInt32BigEndian(page.AsSpan(28), (int)(into.Length / page.Length));
        into.Write(page);
    }

    static bool IsTable(string sql) => sql.StartsWith("CREATE TABLE", StringComparison.OrdinalIgnoreCase);

    static SqliteConnection Open(string file)
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, ForeignKeys = false }.ToString());
        opened.Open();
        return opened;
    }

    static string[]? Schema(string file)
    {
        if (!File.Exists(file)) return null;
        try
        {
            using var db = Open(file);
            return Names(db, "SELECT sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'") is { Length: > 0 } some ? some : null;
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
