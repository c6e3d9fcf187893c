using Microsoft.Data.Sqlite;

namespace Orb.Server;

/// <summary>
/// The server's SQLite file. A transaction is on the disk's side of the process when it returns, so whatever was
/// answered after it survives the end of the process at any moment.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>What SQLite keeps beside a file belongs to it.</summary>
    static readonly string[] parts = ["", "-wal", "-shm", "-journal"];

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly Stack<Action> takenBack = [];
    SqliteTransaction? transaction;

    public Database(string file)
    {
        connection = (IsLost(file) ? null : Open(file)) ?? OpenAnew(file);
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        Run("PRAGMA foreign_keys = ON");
        Script("CREATE TABLE IF NOT EXISTS pulse (beat INTEGER NOT NULL); INSERT INTO pulse SELECT 0 WHERE NOT EXISTS (SELECT 1 FROM pulse)");
    }

    /// <summary>False while the disk is full. What happens by itself waits until it can be written down.</summary>
    public bool CanWrite
    {
        get
        {
            try { return Run("UPDATE pulse SET beat = 1 - beat") > 0; }
            catch (SqliteException) { return false; }
        }
    }

    /// <summary>A failed disk or a virus scanner has taken the accounts, and left their copy.</summary>
    static bool IsLost(string file) => IsEmpty(file) && !IsEmpty(CopyOf(file));
    static bool IsEmpty(string file) => new FileInfo(file) is not { Exists: true, Length: > 0 };

    /// <summary>Null when the file is damaged.</summary>
    static SqliteConnection? Open(string file)
    {
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            opened.Open();
            using var check = opened.CreateCommand();
            check.CommandText = "PRAGMA integrity_check(1)";
            if (check.ExecuteScalar() is "ok") return opened;
        }
        catch (SqliteException e) when (Salvage.IsDamage(e)) { }
        catch
        {
            opened.Dispose();
            throw;
        }
        opened.Dispose();
        return null;
    }

    /// <summary>
    /// What can be read goes on; the damaged file stays for whoever can repair the rest. It also keeps its place until the new one
    /// is whole: if anything comes between, the next start begins again.
    /// </summary>
    static SqliteConnection OpenAnew(string file)
    {
        string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}", work = file + ".work", made = file + ".made";
        OrbLog.LogError(ServerLog.Server, "The accounts are damaged. What is left of them is kept as {0}", aside);
        try
        {
            Delete(work);
            Delete(made);
            foreach (string part in parts)
                if (File.Exists(file + part)) File.Copy(file + part, work + part);
            Salvage.Run(work, CopyOf(file), made, lost => OrbLog.LogError(ServerLog.Server, "Not whole: {0}", lost));
            foreach (string part in parts[1..])
                if (File.Exists(file + part)) Files.Patiently(() => File.Move(file + part, aside + part, true));
            Files.Patiently(() =>
            {
                if (File.Exists(made) && File.Exists(file)) File.Replace(made, file, aside);
                else if (File.Exists(made)) File.Move(made, file);
                else if (File.Exists(file)) File.Move(file, aside, true);
            });
        }
        finally
        {
            // A full disk needs the room.
            Delete(work);
            Delete(made);
        }
        return Open(file) ?? throw new IOException("No database can be made at " + file);
    }

    static void Delete(string file)
    {
        foreach (string part in parts) Files.Patiently(() => File.Delete(file + part));
    }

    static string CopyOf(string file) => file + ".copy";

    /// <summary>Keeps a sound copy beside the file. It runs in the background: the game goes on meanwhile.</summary>
    public static void KeepCopy(string file)
    {
        if (IsEmpty(file)) return; // it must not take its copy along
        string made = CopyOf(file) + ".new";
        try
        {
            Delete(made);
            using (var from = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString()))
            using (var to = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = made, Pooling = false }.ToString()))
            {
                from.Open();
                to.Open();
                from.BackupDatabase(to);
            }
            // Damaged pages are copied as they are.
            using var check = Open(made);
            if (check == null) return;
            check.Close();
            Files.Patiently(() => File.Move(made, CopyOf(file), true));
        }
        finally { Delete(made); }
    }

    /// <summary>Runs one statement; its values are @0, @1 and so on. Gives the number of rows changed.</summary>
    public int Run(string sql, params object?[] values) => Command(sql, values).ExecuteNonQuery();

    /// <summary>The first column of the first row, or the type's default.</summary>
    public T? Value<T>(string sql, params object?[] values)
    {
        object? value = Command(sql, values).ExecuteScalar();
        return value is null or DBNull ? default : (T)Convert.ChangeType(value, typeof(T));
    }

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        var rows = new List<T>();
        using var reader = Command(sql, values).ExecuteReader();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>Runs several statements that have no values.</summary>
    public void Script(string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>All of the work or none of it, also inside another transaction: whoever catches the failure there keeps the rest.</summary>
    public T Transaction<T>(Func<T> work)
    {
        if (transaction is { } outer) return Part(outer, work);
        transaction = connection.BeginTransaction();
        try
        {
            T result = work();
            transaction.Commit();
            takenBack.Clear();
            return result;
        }
        finally
        {
            transaction.Dispose(); // takes back whatever wasn't committed
            transaction = null;
            TakeBack(0);
        }
    }

    T Part<T>(SqliteTransaction outer, Func<T> work)
    {
        const string Start = "part";
        int before = takenBack.Count;
        outer.Save(Start);
        try { return work(); }
        catch
        {
            outer.Rollback(Start);
            TakeBack(before);
            throw;
        }
        finally { outer.Release(Start); }
    }

    void TakeBack(int rest)
    {
        while (takenBack.Count > rest) takenBack.Pop()();
    }

    /// <summary>For whoever remembers what the present transaction has changed: a full disk is noticed only when it ends.</summary>
    public void IfTakenBack(Action forget)
    {
        if (transaction != null) takenBack.Push(forget);
    }

    public void Transaction(Action work) => Transaction(() =>
    {
        work();
        return true;
    });

    SqliteCommand Command(string sql, object?[] values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = "@" + i });
            commands[sql] = command;
        }
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        command.Transaction = transaction;
        return command;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
    }
}
