namespace Orb.Server;

/// <summary>Whom the players ignore, and in what. Clients hide it themselves; here it is kept.</summary>
public sealed class IgnoreLists(Game game) : Feature(game)
{
    const int Most = 50;

    /// <summary>Friend requests, private chat, chat of the game and of the lobby.</summary>
    const int AllKinds = Requests | 2 | 8 | 16;
    public const int Requests = 1;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS ignored (
            account INTEGER NOT NULL REFERENCES accounts (id), player INTEGER NOT NULL, kinds INTEGER NOT NULL, PRIMARY KEY (account, player));
        """;

    public override void Register(Answers on)
    {
        on.Player<CIgnore>(Protocol.C_IGNORE, Change);
        on.Player(Protocol.C_STOP_IGNORE_ALL, player =>
        {
            Db.Run("DELETE FROM ignored WHERE account = @0", player.Id);
            player.Send(new Msg.Int(Protocol.S_STOP_IGNORE_ALL, Most));
        });
    }

    public List<SBuddyList.Ignore> Of(int account) =>
    [
        .. Db.Rows("SELECT player, kinds FROM ignored WHERE account = @0 ORDER BY rowid",
                r => (Id: r.GetInt32(0), Kinds: r.GetInt32(1)), account)
            .Select(i => new SBuddyList.Ignore { uid = i.Id, name = NameOf(i.Id), attributes = i.Kinds }).Where(i => i.name != null)
    ];

    public bool Ignores(int account, int player, int kind) =>
        (Db.Value<int>("SELECT kinds FROM ignored WHERE account = @0 AND player = @1", account, player) & kind) != 0;

    string? NameOf(int id) => Accounts.Find(id)?.Name ?? Game.Feature<Bots>().Find(id)?.Name;

    int IdOf(CIgnore m) => m.uid > 0 ? m.uid : Accounts.Find(m.name)?.Id ?? Game.Feature<Bots>().Find(m.name ?? "")?.Id ?? 0;

    void Change(Player player, CIgnore m)
    {
        int id = IdOf(m), wish = Math.Abs((long)m.attributes) is <= AllKinds and var kinds ? (int)kinds & AllKinds : 0;
        if (id == player.Id || wish == 0) return;
        if (NameOf(id) is not { } name)
        {
            player.Send(new Msg.Int(Protocol.S_NO_SUCH_PLAYER, id));
            return;
        }
        int before = Db.Value<int>("SELECT coalesce(max(kinds), 0) FROM ignored WHERE account = @0 AND player = @1", player.Id, id);
        int total = Db.Value<int>("SELECT count(*) FROM ignored WHERE account = @0", player.Id),
            now = m.attributes > 0 ? before | wish : before & ~wish;
        bool staff = Accounts.Find(id) is { Staff: not Staff.None };
        if (m.attributes > 0 && (staff || before == 0 && total >= Most))
        {
            player.Send(new Msg.Bool(Protocol.S_DENIED_IGNORE, staff));
            return;
        }
        if (now == 0) Db.Run("DELETE FROM ignored WHERE account = @0 AND player = @1", player.Id, id);
        else Db.Run("INSERT INTO ignored VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET kinds = excluded.kinds", player.Id, id, now);
        total += (now == 0 ? 0 : 1) - (before == 0 ? 0 : 1);
        player.Send(new SIgnore { uid = id, name = name, attributes = now, total = (short)total, max = Most, changes = now - before });
    }
}
