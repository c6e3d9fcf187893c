using Orb.Common.Chat;

namespace Orb.Server;

/// <summary>Who may not write in the chat, and until when. A silence outlives sign-outs and restarts.</summary>
public sealed class Silences(Game game) : Feature(game)
{
    const long LongestSilence = 10L * 365 * 24 * 3600 * 1000;
    const int MaxReason = 200;

    /// <param name="Until">In Unix milliseconds.</param>
    /// <param name="Languages">One bit for each language; 0 for all.</param>
    sealed record Silence(int Id, int Account, long Until, long Length, string Reason, bool Stealth, long Languages);

    readonly Dictionary<int, Silence> all = [];

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS silences (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account INTEGER NOT NULL REFERENCES accounts (id), until INTEGER NOT NULL, length INTEGER NOT NULL,
            reason TEXT NOT NULL, stealth INTEGER NOT NULL, languages INTEGER NOT NULL);
        """;

    public override void Start()
    {
        foreach (var silence in Db.Rows("SELECT id, account, until, length, reason, stealth, languages FROM silences",
            r => new Silence(r.GetInt32(0), r.GetInt32(1), r.GetInt64(2), r.GetInt64(3), r.GetString(4), r.GetBoolean(5), r.GetInt64(6))))
            all[silence.Id] = silence;
        Game.Thread.Every(TimeSpan.FromSeconds(1), EndOld);
    }

    static long BitOf(string language) => language switch
    {
        "nl" => 1,
        "de" => 2,
        "en" => 4,
        "es" => 8,
        "fr" => 16,
        "it" => 32,
        "pt" => 64,
        "int" => 128,
        _ => 0
    };

    /// <param name="language">That of the channel; none for private talks, which every silence forbids.</param>
    public bool IsSilenced(Account account, string? language) => all.Count > 0
        && all.Values.Any(s
            => s.Account == account.Id && s.Until > Clock.Milliseconds
            && (s.Languages == 0 || language == null || (s.Languages & BitOf(language)) != 0));

    public void Add(Account account, long milliseconds, string? reason, bool stealth = false, long languages = 0)
    {
        reason = ChatText.Clean(reason ?? "", MaxReason);
        long length = Math.Clamp(milliseconds, 1000, LongestSilence), until = Clock.Milliseconds + length;
        int id = (int)Db.Value<long>(
            "INSERT INTO silences (account, until, length, reason, stealth, languages) VALUES (@0, @1, @2, @3, @4, @5) RETURNING id",
            account.Id, until, length, reason, stealth, languages);
        var silence = all[id] = new Silence(id, account.Id, until, length, reason, stealth, languages);
        if (Game.Players.GetValueOrDefault(account.Id) is { } player) Tell(player, silence, again: false);
    }

    /// <summary>Ends all silences of a player.</summary>
    public void End(Account account)
    {
        foreach (var silence in all.Values.Where(s => s.Account == account.Id).ToList()) End(silence);
    }

    void EndOld()
    {
        if (all.Count == 0) return;
        foreach (var silence in all.Values.Where(s => s.Until <= Clock.Milliseconds).ToList()) End(silence);
    }

    void End(Silence silence)
    {
        Db.Run("DELETE FROM silences WHERE id = @0", silence.Id);
        all.Remove(silence.Id);
        Game.Players.GetValueOrDefault(silence.Account)?.Send(new Msg.Int(Protocol.S_STOP_SILENCE, silence.Id));
    }

    public override void SignedIn(Player player)
    {
        foreach (var silence in all.Values.Where(s => s.Account == player.Id)) Tell(player, silence, again: true);
    }

    static void Tell(Player player, Silence silence, bool again) => player.Send(new SSilenced2
    {
        banId = silence.Id, timeRemaining = Math.Max(0, silence.Until - Clock.Milliseconds), timeLimit = silence.Length,
        reason = silence.Reason,
        stealthMode = silence.Stealth, stillSilenced = again, lang = silence.Languages,
    });
}
