namespace Orb.Server;

/// <summary>Keeps the rounds in which players have cards, so that a restarted server goes on with them.</summary>
public sealed class KeptRounds(Game game) : Feature(game)
{
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS rounds (
            id INTEGER PRIMARY KEY, room INTEGER NOT NULL, start INTEGER NOT NULL, balls BLOB NOT NULL, pattern TEXT NOT NULL, bots TEXT NOT NULL, drawn INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS cards (
            round INTEGER NOT NULL REFERENCES rounds (id) ON DELETE CASCADE, account INTEGER NOT NULL REFERENCES accounts (id), place INTEGER NOT NULL,
            numbers BLOB NOT NULL, payment TEXT NOT NULL, daubed INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (round, account, place)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS wins (
            round INTEGER NOT NULL REFERENCES rounds (id) ON DELETE CASCADE, prize TEXT NOT NULL, drawn INTEGER NOT NULL, winner INTEGER NOT NULL, name TEXT NOT NULL,
            places TEXT NOT NULL, cards INTEGER NOT NULL, coins INTEGER NOT NULL, PRIMARY KEY (round, prize, winner)) WITHOUT ROWID;
        """;

    /// <summary>A player has bought cards. It belongs to his booking.</summary>
    public void Keep(Round round, Account account, List<(int Place, BingoCard Card)> cards)
    {
        Db.Run("INSERT OR IGNORE INTO rounds (id, room, start, balls, pattern, bots) VALUES (@0, @1, @2, @3, @4, @5)", round.Id, round.Room.Data.Port, round.Room.RoundStart,
            round.Balls.Select(b => (byte)b).ToArray(), round.Pattern, string.Join(' ', round.Bots.Select(b => $"{b.Bot.Id}:{b.Cards}")));
        foreach (var (place, card) in cards)
            Db.Run("INSERT INTO cards (round, account, place, numbers, payment) VALUES (@0, @1, @2, @3, @4)", round.Id, account.Id, place, card.Numbers.Select(n => (byte)n).ToArray(), card.Payment.ToString());
    }

    public void KeepDrawn(Round round)
    {
        if (round.Hands.Count > 0) Db.Run("UPDATE rounds SET drawn = @1 WHERE id = @0", round.Id, round.Drawn);
    }

    public void KeepDaub(Round round, Hand hand, int place, int daubed) =>
        Db.Run("UPDATE cards SET daubed = @3 WHERE round = @0 AND account = @1 AND place = @2", round.Id, hand.Account.Id, place, daubed);

    /// <summary>It belongs to the bookings of the winners.</summary>
    public void Keep(Round round, Win win)
    {
        if (round.Hands.Count == 0) return;
        foreach (var winner in win.Winners)
            Db.Run("INSERT INTO wins VALUES (@0, @1, @2, @3, @4, @5, @6, @7)", round.Id, win.Prize.ToString(), win.Drawn, winner.Id, winner.Name, string.Join(' ', winner.Cards), winner.Count, winner.Coins);
    }

    public void Forget(Round round)
    {
        if (round.Hands.Count > 0) Db.Run("DELETE FROM rounds WHERE id = @0", round.Id);
    }

    /// <summary>What an earlier server left unfinished.</summary>
    public Dictionary<Room, Round> Load()
    {
        var rounds = new Dictionary<Room, Round>();
        var rows = Db.Rows("SELECT id, room, start, balls, pattern, bots, drawn FROM rounds ORDER BY id",
            r => (Id: r.GetInt64(0), Room: r.GetInt32(1), Start: r.GetInt64(2), Balls: (byte[])r[3], Pattern: r.GetString(4), Bots: r.GetString(5), Drawn: r.GetInt32(6)));
        foreach (var row in rows)
        {
            var room = Game.Rooms.FirstOrDefault(r => r.Data.Port == row.Room);
            if (room == null) continue;
            var round = new Round(room, row.Id, [.. row.Balls.Select(b => (int)b)], row.Pattern) { Drawn = row.Drawn };
            room.RoundStart = row.Start;
            foreach (string[] bot in row.Bots.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(b => b.Split(':')))
                if (Game.Feature<Bots>().Find(int.Parse(bot[0])) is { } found) round.Bots.Add((found, int.Parse(bot[1]), 0));
            LoadCards(round);
            LoadWins(round);
            rounds[room] = round;
        }
        return rounds;
    }

    void LoadCards(Round round)
    {
        foreach (var (id, place, numbers, payment, daubed) in Db.Rows("SELECT account, place, numbers, payment, daubed FROM cards WHERE round = @0",
            r => (r.GetInt32(0), r.GetInt32(1), (byte[])r[2], r.GetString(3), r.GetInt32(4)), round.Id))
        {
            if (!round.Hands.TryGetValue(id, out var hand)) hand = round.Hands[id] = new Hand(Accounts.Find(id)!);
            var card = hand.Cards[place] = new BingoCard([.. numbers.Select(n => (sbyte)n)], daubed) { Payment = Enum.Parse<Payment>(payment) };
            if (round.Room.Rules.Auto)
                foreach (int ball in round.Balls[..round.Drawn])
                    if (card.Find(ball) is >= 0 and var cell) card.Daub(cell);
        }
    }

    void LoadWins(Round round)
    {
        var winners = Db.Rows("SELECT prize, drawn, winner, name, places, cards, coins FROM wins WHERE round = @0", r => (Prize: Enum.Parse<Prize>(r.GetString(0)), Drawn: r.GetInt32(1),
            Winner: new Winner(r.GetInt32(2), r.GetString(3), [.. r.GetString(4).Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)], r.GetInt32(5), r.GetInt64(6))), round.Id);
        foreach (var win in winners.GroupBy(w => (w.Prize, w.Drawn))) round.Wins.Add(new Win(win.Key.Prize, win.Key.Drawn, [.. win.Select(w => w.Winner)]));
    }
}
