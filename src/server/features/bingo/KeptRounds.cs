namespace Orb.Server;

/// <summary>Keeps the rounds in which players have cards, so that a restarted server goes on with them.</summary>
public sealed class KeptRounds(Game game) : Feature(game)
{
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS bingo_rounds (
            id INTEGER PRIMARY KEY, room INTEGER NOT NULL, price INTEGER NOT NULL, start INTEGER NOT NULL, balls BLOB NOT NULL, pattern TEXT NOT NULL, bots TEXT NOT NULL,
            drawn INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS super_rounds (round INTEGER PRIMARY KEY REFERENCES bingo_rounds (id) ON DELETE CASCADE);
        CREATE TABLE IF NOT EXISTS bingo_cards (
            round INTEGER NOT NULL REFERENCES bingo_rounds (id) ON DELETE CASCADE, account INTEGER NOT NULL REFERENCES accounts (id), place INTEGER NOT NULL,
            numbers BLOB NOT NULL, payment TEXT NOT NULL, daubed INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (round, account, place)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS bingo_wins (
            round INTEGER NOT NULL REFERENCES bingo_rounds (id) ON DELETE CASCADE, prize TEXT NOT NULL, drawn INTEGER NOT NULL, winner INTEGER NOT NULL, name TEXT NOT NULL,
            places TEXT NOT NULL, cards INTEGER NOT NULL, coins INTEGER NOT NULL, PRIMARY KEY (round, prize, winner)) WITHOUT ROWID;
        """;

    /// <summary>A player has bought cards. It belongs to his booking.</summary>
    public void Keep(Round round, Account account, List<(int Place, BingoCard Card)> cards)
    {
        Db.Run("INSERT OR IGNORE INTO bingo_rounds (id, room, price, start, balls, pattern, bots) VALUES (@0, @1, @2, @3, @4, @5, @6)",
            round.Id, round.Room.Data.Port, round.Room.CardPrice,
            round.Room.RoundStart, Bytes(round.Balls), round.Pattern, string.Join(' ', round.Bots.Select(b => $"{b.Bot.Id}:{b.Cards}")));
        if (round.Super) Db.Run("INSERT OR IGNORE INTO super_rounds VALUES (@0)", round.Id);
        foreach (var (place, card) in cards)
            Db.Run("INSERT INTO bingo_cards (round, account, place, numbers, payment) VALUES (@0, @1, @2, @3, @4)", round.Id, account.Id,
                place, card.Numbers.Select(n => (byte)n).ToArray(), card.Payment.ToString());
        Game.Feature<Collections>().Keep(round, account, cards);
    }

    static byte[] Bytes(int[] balls) => [.. balls.Select(b => (byte)b)];

    public void KeepBalls(Round round) => Db.Run("UPDATE bingo_rounds SET balls = @1 WHERE id = @0", round.Id, Bytes(round.Balls));

    public void KeepDrawn(Round round, int drawn)
    {
        if (round.Hands.Count > 0) Db.Run("UPDATE bingo_rounds SET drawn = @1 WHERE id = @0", round.Id, drawn);
    }

    public void KeepDaub(Round round, Hand hand, int place, int daubed) =>
        Db.Run("UPDATE bingo_cards SET daubed = @3 WHERE round = @0 AND account = @1 AND place = @2", round.Id, hand.Account.Id, place,
            daubed);

    /// <summary>It belongs to the bookings of the winners.</summary>
    public void Keep(Round round, Win win)
    {
        foreach (var winner in win.Winners)
            Db.Run("INSERT INTO bingo_wins VALUES (@0, @1, @2, @3, @4, @5, @6, @7)", round.Id, win.Prize.ToString(), win.Drawn, winner.Id,
                winner.Name, string.Join(' ', winner.Cards), winner.Count, winner.Coins);
    }

    public void Forget(Round round)
    {
        if (round.Hands.Count > 0) Db.Run("DELETE FROM bingo_rounds WHERE id = @0", round.Id);
    }

    sealed record Row(long Id, int Room, long Price, long Start, byte[] Balls, string Pattern, List<(Bot Bot, int Cards)> Bots, int Drawn);

    List<Row>? unfinished;

    /// <summary>What an earlier server left unfinished.</summary>
    List<Row> Unfinished
    {
        get
        {
            if (unfinished != null) return unfinished;
            LeaveOutTheLost();
            return unfinished = Db.Rows("SELECT id, room, price, start, balls, pattern, bots, drawn FROM bingo_rounds ORDER BY id",
                r => new Row(r.GetInt64(0), r.GetInt32(1), r.GetInt64(2), r.GetInt64(3), (byte[])r[4], r.GetString(5),
                    [.. BotsOf(r.GetString(6))], r.GetInt32(7)));
        }
    }

    /// <summary>Damage may have taken accounts and left their cards and bets, which nobody can be paid for: the room would stand still.</summary>
    void LeaveOutTheLost()
    {
        foreach (string table in new[] { "bingo_cards", "bets", "bingo_treasures" })
            Db.Run($"DELETE FROM {table} WHERE account NOT IN (SELECT id FROM accounts)");
        Db.Run("DELETE FROM bingo_rounds WHERE id NOT IN (SELECT round FROM bingo_cards UNION SELECT round FROM bets)");
    }

    IEnumerable<(Bot, int)> BotsOf(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(b => b.Split(':'))
        .Select(b => (Bot: Game.Feature<Bots>().Find(int.Parse(b[0])), Cards: int.Parse(b[1]))).Where(b => b.Bot != null)
        .Select(b => (b.Bot!, b.Cards));

    /// <summary>The rooms' own players who have cards in these rounds. Players will look for them there.</summary>
    public IEnumerable<(Bot Bot, Room Room)> Companions => Unfinished
        .SelectMany(r => r.Bots.Select(b => (b.Bot, Game.Rooms.FirstOrDefault(room => room.Data.Port == r.Room))))
        .Where(c => c.Item2 != null)!;

    public Dictionary<Room, Round> Load()
    {
        var rounds = new Dictionary<Room, Round>();
        foreach (var row in Unfinished)
        {
            var room = Game.Rooms.FirstOrDefault(r => r.Data.Port == row.Room && r.CardPrice == row.Price && r.Balls == row.Balls.Length);
            if (room == null || rounds.ContainsKey(room))
            {
                PayBack(row);
                continue;
            }
            var round = rounds[room] = new Round(room, row.Id, [.. row.Balls.Select(b => (int)b)], row.Pattern)
            {
                Drawn = row.Drawn, Super = Db.Value<long>("SELECT COUNT(*) FROM super_rounds WHERE round = @0", row.Id) > 0,
                BetsSettled = row.Drawn > 0 && Db.Value<long>("SELECT COUNT(*) FROM bets WHERE round = @0", row.Id) == 0,
            };
            room.RoundStart = row.Start;
            round.Bots.AddRange(row.Bots.Select(b => (b.Bot, b.Cards, 0)));
            LoadCards(round);
            Game.Feature<Collections>().Restore(round);
            LoadWins(round);
        }
        return rounds;
    }

    /// <summary>The operator has changed the room: such a round can't go on.</summary>
    void PayBack(Row round)
    {
        var cards = Db.Rows("SELECT account FROM bingo_cards WHERE round = @0 AND payment <> @1", r => r.GetInt32(0), round.Id,
            nameof(Payment.Free));
        Db.Transaction(() =>
        {
            Game.Feature<Bets>().PayBack(round.Id);
            foreach (var hand in cards.GroupBy(c => c))
                Ledger.Book(Accounts.Find(hand.Key)!, "called-off:" + round.Id, [(Unit.Coins, hand.Count() * round.Price)]);
            Db.Run("DELETE FROM bingo_rounds WHERE id = @0", round.Id);
        });
    }

    void LoadCards(Round round)
    {
        foreach (var (id, place, numbers, payment, daubed) in Db.Rows(
            "SELECT account, place, numbers, payment, daubed FROM bingo_cards WHERE round = @0",
            r => (r.GetInt32(0), r.GetInt32(1), (byte[])r[2], r.GetString(3), r.GetInt32(4)), round.Id))
        {
            if (!round.Hands.TryGetValue(id, out var hand)) hand = round.Hands[id] = new Hand(Accounts.Find(id)!);
            var card = hand.Cards[place] = new BingoCard([.. numbers.Select(n => (sbyte)n)], daubed)
            { Payment = Enum.Parse<Payment>(payment) };
            if (round.Room.Rules.Auto)
                foreach (int ball in round.Balls[..round.Drawn])
                    if (card.Find(ball) is >= 0 and var cell)
                        card.Daub(cell);
        }
    }

    void LoadWins(Round round)
    {
        var winners = Db.Rows("SELECT prize, drawn, winner, name, places, cards, coins FROM bingo_wins WHERE round = @0", r => (
                Prize: Enum.Parse<Prize>(r.GetString(0)), Drawn: r.GetInt32(1),
                Winner: new Winner(r.GetInt32(2), r.GetString(3),
                    [.. r.GetString(4).Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)], r.GetInt32(5), r.GetInt64(6))),
            round.Id);
        foreach (var win in winners.GroupBy(w => (w.Prize, w.Drawn)))
            round.Wins.Add(new Win(win.Key.Prize, win.Key.Drawn, [.. win.Select(w => w.Winner)]));
    }
}
