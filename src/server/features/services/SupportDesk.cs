namespace Orb.Server;

/// <summary>Stands in for the operator's support desk: keeps what players write, and answers by itself after a while.</summary>
public sealed class SupportDesk(Game game) : Feature(game)
{
    const int MaxLength = 2000, MaxLines = 200;

    /// <summary>Seconds until the answer; for trying it out.</summary>
    public int AnswerAfter { get; set; } = 20;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS support (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), time INTEGER NOT NULL, own INTEGER NOT NULL,
            text TEXT NOT NULL, seen INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS support_by_account ON support (account);
        """;

    public override void Register(Answers on)
    {
        var users = Game.Feature<Users>;
        on.Get("/users/{id:int}/support", r => users().OwnerOfAddress(r) is { } account ? Tell(account, r.Query("read") != null) : Users.NoAccess);
        on.Post("/users/{id:int}/support", r => users().OwnerOfAddress(r) is { } account ? Take(account, r.Form("text")) : Users.NoAccess);
        on.Console("support", "support NAME TEXT: answers a player in his conversation with the support", words =>
        {
            if (words.Length < 2 || Accounts.Find(words[0]) is not { } account) return "There is no player of that name, or no text.";
            Add(account, own: false, string.Join(' ', words.Skip(1)));
            return "Done.";
        });
    }

    Reply Take(Account account, string? text)
    {
        text = text?.Trim();
        if (string.IsNullOrEmpty(text) || text.Length > MaxLength) return Reply.Json(new { result = false });
        Add(account, own: true, text);
        return Tell(account, read: true);
    }

    void Add(Account account, bool own, string text)
    {
        Db.Run("INSERT INTO support (account, time, own, text, seen) VALUES (@0, @1, @2, @3, @2)", account.Id, Clock.Seconds, own ? 1 : 0, text);
        Db.Run("DELETE FROM support WHERE account = @0 AND id NOT IN (SELECT id FROM support WHERE account = @0 ORDER BY id DESC LIMIT @1)",
            account.Id, MaxLines);
    }

    Reply Tell(Account account, bool read)
    {
        AnswerIfDue(account);
        if (read) Db.Run("UPDATE support SET seen = 1 WHERE account = @0", account.Id);
        var lines = Db.Rows("SELECT own, text, time, seen FROM support WHERE account = @0 ORDER BY id",
            r => (Own: r.GetInt32(0) == 1, Text: r.GetString(1), Time: r.GetInt64(2), Seen: r.GetInt32(3) == 1), account.Id);
        return Reply.Json(new
        {
            result = true, unread = lines.Count(l => !l.Seen), messages = lines.Select(l => new { own = l.Own, text = l.Text, time = l.Time })
        });
    }

    /// <summary>Whoever asks brings the answer about, so that none is lost when the server ends meanwhile.</summary>
    void AnswerIfDue(Account account)
    {
        var last = Db.Rows("SELECT own, time FROM support WHERE account = @0 ORDER BY id DESC LIMIT 1", r => (r.GetInt32(0), r.GetInt64(1)),
            account.Id);
        if (last is [(1, var time)] && Clock.Seconds - time >= AnswerAfter)
            Add(account, own: false, Text(Game.Feature<Users>().Language(account), "LB_SUPPORT_ANSWER").Replace("<name>", account.Name));
    }
}
